import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { GameController } from 'games/kovarra/logic/GameController';
import { showPlainly } from 'games/kovarra/state/showPlainly';
import { SpaceGameBaseState } from 'games/kovarra/state/SpaceGameBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** One repair of the relay. */
export abstract class RelayGameState extends SpaceGameBaseState {
  override create(): void {
    void super.create();
    showPlainly(this, LocalizationManager.Instance.text('buttons.continue'), () => {
      this.endGame();
      void this.fadeToState(StateNames.GAME_RELAY_OUTRO);
    });
  }

  override postScore(isInterrupted: boolean): void {
    GameController.Instance.postMinigameScore(StateNames.GAME_RELAY_INTRO, 1);
  }
}
