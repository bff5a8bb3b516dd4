import { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';
import { StateNames } from 'games/kovarra/StateNames';

/** A repair of the relay: press the switches that light up. */
export class SwitchesGameState extends RelayGameState {
  override init(): void {
    this.stateName = StateNames.GAME_RELAY_SWITCHES;
    super.init();
  }
}
