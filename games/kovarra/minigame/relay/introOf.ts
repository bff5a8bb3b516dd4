import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { RelayGameLogic } from 'games/kovarra/minigame/relay/RelayGameLogic';

/** What a repair asks of the player whose turn it is. */
export function introOf(repair: string): string {
  return LocalizationManager.Instance.textWithReplacements(`relay.${repair}_intro`, { player_name: RelayGameLogic.Instance.currentPlayer });
}
