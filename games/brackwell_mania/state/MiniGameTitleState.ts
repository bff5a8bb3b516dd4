import { StateNames } from 'games/brackwell_mania/StateNames';
import { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';
import { showPlainly } from 'games/brackwell_mania/state/showPlainly';

/** Names a minigame, and starts it. */
export class MiniGameTitleState extends BrackwellBaseState {
  override create(): void {
    void super.create();
    showPlainly(this, 'OK', () => void this.fadeToState(StateNames.HUB));
  }
}
