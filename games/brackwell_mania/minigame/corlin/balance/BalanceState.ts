import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import type { Game as EngineGame } from 'engine/Game';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { StateNames } from 'games/brackwell_mania/StateNames';
import { GameBaseState } from 'games/brackwell_mania/state/GameBaseState';
import { showPlainly } from 'games/brackwell_mania/state/showPlainly';

/** The cowboy balances what he caught. */
export class BalanceState extends GameBaseState {
  /** `players`: in the order in which they play; `score`: from the parts before. */
  static startCorlinBalance(game: EngineGame, players: PartyPlayer[], score: number): void {
    game.state.start(StateNames.GAME_CORLIN_BALANCE, players, score);
  }

  override create(): void {
    void super.create();
    showPlainly(this, 'OK', () => {
      GameController.Instance.postScore(StateNames.GAME_CORLIN_LASSO, 1);
      void this.transitionTo(StateNames.RESULTS);
    });
  }
}
