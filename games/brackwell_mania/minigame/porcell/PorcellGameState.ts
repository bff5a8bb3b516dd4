import { GameController } from 'games/brackwell_mania/logic/GameController';
import { StateNames } from 'games/brackwell_mania/StateNames';
import { GameBaseState } from 'games/brackwell_mania/state/GameBaseState';
import { showPlainly } from 'games/brackwell_mania/state/showPlainly';

/** Animal charades. */
export class PorcellGameState extends GameBaseState {
  override create(): void {
    void super.create();
    showPlainly(this, 'OK', () => {
      GameController.Instance.postScore(this.stateName, 1);
      void this.transitionTo(StateNames.RESULTS);
    });
  }
}
