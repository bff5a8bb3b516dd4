import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { GameController } from 'games/kovarra/logic/GameController';
import { showPlainly } from 'games/kovarra/state/showPlainly';
import { SpaceGameBaseState } from 'games/kovarra/state/SpaceGameBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** Two players charge energy balls and send them across. */
export class EnergyBallState extends SpaceGameBaseState {
  override create(): void {
    void super.create();
    showPlainly(this, LocalizationManager.Instance.text('buttons.continue'), () => {
      this.endGame();
      GameController.Instance.finishGame();
      void this.fadeToState(StateNames.NARRATIVE_DEBRIEFING);
    });
  }

  override postScore(isInterrupted: boolean): void {
    GameController.Instance.postMinigameScore(this.stateName, 1);
  }
}
