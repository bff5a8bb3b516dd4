import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { showPlainly } from 'games/kovarra/state/showPlainly';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** Accompanies the race that the installation shows. */
export class InstallationRaceInProgressState extends SpaceBaseState {
  override init(): void {
    super.init(true, false);
  }

  override create(): void {
    void super.create();
    showPlainly(this, LocalizationManager.Instance.text('buttons.continue'), () => {
      void this.fadeToState(StateNames.POST_RACE_PLACEMENT);
    });
  }
}
