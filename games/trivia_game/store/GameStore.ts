import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { AssetSet } from 'games/trivia_game/model/AssetSet';

/** The location that the game runs for. */
export class GameStore {
  /** The location's look, a plain one when the host gave none. */
  readonly look: AssetSet;

  constructor(
    readonly name: string,
    readonly locationId: string,
    readonly assetSet: AssetSet | undefined,
    readonly strokeColor: string | undefined,
    readonly backgroundColor: string | undefined,
    readonly avatarBase64: string | null | undefined,
  ) {
    this.look = assetSet ?? new AssetSet([]);
  }

  titleText(): string {
    return LocalizationManager.Instance.textWithReplacements('global.triviaWithName', { name: this.name });
  }
}
