import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';
import { showPlainly } from 'games/brackwell_mania/state/showPlainly';

/** The fairground, from which the party goes into its games. */
export class HubState extends BrackwellBaseState {
  override create(): void {
    void super.create();
    const controller = GameController.Instance;
    controller.state.ftueCompleted = true;
    BKMAnalyticsManager.Instance.onGameHub();
    showPlainly(this, 'PLAY', () => {
      const key = controller.getGameToPlayNext();
      controller.currentGameState = key;
      controller.state.forcedProgressionStep += 1;
      void this.fadeToState(key);
    });
  }
}
