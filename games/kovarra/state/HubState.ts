import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { GameController } from 'games/kovarra/logic/GameController';
import { showPlainly } from 'games/kovarra/state/showPlainly';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** The party's home: the rocket, the missions, and the way to the next minigame. */
export class HubState extends SpaceBaseState {
  override create(): void {
    void super.create();
    showPlainly(this, LocalizationManager.Instance.text('buttons.continue'), () => {
      GameController.Instance.startGame(GameController.Instance.getNextGame());
      void this.fadeToState(StateNames.NARRATIVE_BRIEFING);
    });
  }
}
