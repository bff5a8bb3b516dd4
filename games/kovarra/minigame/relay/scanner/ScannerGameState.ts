import { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';
import { StateNames } from 'games/kovarra/StateNames';

/** A repair of the relay: find the planets with the scanner. */
export class ScannerGameState extends RelayGameState {
  override init(): void {
    this.stateName = StateNames.GAME_RELAY_SCANNER;
    super.init();
  }
}
