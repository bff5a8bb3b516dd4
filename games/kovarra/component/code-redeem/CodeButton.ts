import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

/** Opens the keypad over a running minigame, and tells when it is open. */
export class CodeButton extends Group {
  readonly toggleCodeScreen = new EngineSignal<[isOpen: boolean]>();

  constructor(game: EngineGame, shutdownSignal: ShutdownSignal, buttonAssetTag?: string) {
    super(game);
    this.add(new Text(game, 0, 0, 'Code', { ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_SMALL })).anchor.set(0.5);
  }

  override destroy(): void {
    this.toggleCodeScreen.dispose();
    super.destroy();
  }
}
