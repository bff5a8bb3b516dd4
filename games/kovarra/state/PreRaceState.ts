import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { showPlainly } from 'games/kovarra/state/showPlainly';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** Counts down to the race, and leads the party to the installation if there is one. */
export class PreRaceState extends SpaceBaseState {
  override init(): void {
    super.init(true, false);
  }

  override create(): void {
    void super.create();
    showPlainly(this, LocalizationManager.Instance.text('buttons.continue'), () => {
      void this.fadeToState(StateNames.DEVICE_RACE);
    });
  }
}
