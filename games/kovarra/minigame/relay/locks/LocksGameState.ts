import { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';
import { StateNames } from 'games/kovarra/StateNames';

/** A repair of the relay: stop the bars at the right moment. */
export class LocksGameState extends RelayGameState {
  override init(): void {
    this.stateName = StateNames.GAME_RELAY_LOCKS;
    super.init();
  }
}
