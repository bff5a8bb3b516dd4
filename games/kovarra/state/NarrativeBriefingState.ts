import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { GameController } from 'games/kovarra/logic/GameController';
import { showPlainly } from 'games/kovarra/state/showPlainly';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';

/** Says what the next minigame is about, and starts it. */
export class NarrativeBriefingState extends SpaceBaseState {
  override create(): void {
    void super.create();
    showPlainly(this, LocalizationManager.Instance.text('buttons.continue'), () => {
      void this.fadeToState(GameController.Instance.activeGameState);
    });
  }
}
