import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { showPlainly } from 'games/kovarra/state/showPlainly';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** The places of all rockets after a race. */
export class PostRacePlacementState extends SpaceBaseState {
  override create(): void {
    void super.create();
    showPlainly(this, LocalizationManager.Instance.text('buttons.continue'), () => {
      void this.fadeToState(StateNames.POST_RACE_REVIEW);
    });
  }
}
