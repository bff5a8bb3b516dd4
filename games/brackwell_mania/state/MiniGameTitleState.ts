import { GameController } from 'games/brackwell_mania/logic/GameController';
import { StateNames } from 'games/brackwell_mania/StateNames';
import { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';
import { showPlainly } from 'games/brackwell_mania/state/showPlainly';

/** Names a minigame, and starts it. */
export class MiniGameTitleState extends BrackwellBaseState {
  override create(): void {
    void super.create();
    showPlainly(this, 'PLAY', () => void this.fadeToState(GameController.Instance.currentGameState ?? StateNames.HUB));
  }
}
