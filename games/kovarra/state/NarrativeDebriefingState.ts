import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { showPlainly } from 'games/kovarra/state/showPlainly';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** Shows what a minigame has brought. */
export class NarrativeDebriefingState extends SpaceBaseState {
  override create(): void {
    void super.create();
    showPlainly(this, LocalizationManager.Instance.text('buttons.continue'), () => {
      void this.fadeToState(StateNames.HUB);
    });
  }
}
