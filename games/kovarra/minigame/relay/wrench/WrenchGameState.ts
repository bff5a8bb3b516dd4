import { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';
import { StateNames } from 'games/kovarra/StateNames';

/** A repair of the relay: find the tool in the toolbox. */
export class WrenchGameState extends RelayGameState {
  override init(): void {
    this.stateName = StateNames.GAME_RELAY_WRENCH;
    super.init();
  }
}
