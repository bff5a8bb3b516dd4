import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { GameController } from 'games/kovarra/logic/GameController';
import { showPlainly } from 'games/kovarra/state/showPlainly';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** The story at the beginning, and the choice of the queue. */
export class IntroState extends SpaceBaseState {
  override create(): void {
    void super.create();
    showPlainly(this, LocalizationManager.Instance.text('buttons.continue'), () => {
      GameController.Instance.state.ftueCompleted = true;
      void this.fadeToState(StateNames.HUB);
    });
  }
}
