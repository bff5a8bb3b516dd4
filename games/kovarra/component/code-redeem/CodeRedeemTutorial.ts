import { Group } from 'engine/display/Group';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { GameController } from 'games/kovarra/logic/GameController';

/** Shows, once in a game, what the codes in the queue are for. */
export class CodeRedeemTutorial extends Group {
  constructor(game: EngineGame, shutdownSignal: ShutdownSignal) {
    super(game);
  }

  async show(): Promise<void> {
    GameController.Instance.state.ftueCodeTutorial = true;
  }
}
