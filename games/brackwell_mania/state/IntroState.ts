import { StateNames } from 'games/brackwell_mania/StateNames';
import { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';
import { showPlainly } from 'games/brackwell_mania/state/showPlainly';

/** Shows how the game is played. */
export class IntroState extends BrackwellBaseState {
  override create(): void {
    void super.create();
    showPlainly(this, 'OK', () => void this.fadeToState(StateNames.HUB));
  }
}
