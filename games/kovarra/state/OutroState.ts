import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { showPlainly } from 'games/kovarra/state/showPlainly';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** The end of the queue: each player gets a role for the ride. */
export class OutroState extends SpaceBaseState {
  override create(): void {
    void super.create();
    showPlainly(this, LocalizationManager.Instance.text('buttons.continue'), () => {
      void this.fadeToState(StateNames.HUB);
    });
  }
}
