import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { showPlainly } from 'games/kovarra/state/showPlainly';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** Explains the relay, in which the phone goes round and everybody repairs something. */
export class RelayGameIntroState extends SpaceBaseState {
  override create(): void {
    void super.create();
    showPlainly(this, LocalizationManager.Instance.text('buttons.continue'), () => {
      void this.fadeToState(StateNames.GAME_RELAY_LOCKS);
    });
  }
}
