/*
 * Supplies a text key and a picture key for one tutorial page; showing, waiting and hiding are
 * inherited.
 */
import type { Game as EngineGame } from 'engine/Game';
import { BaseCodeTutorialStep } from 'games/kovarra/component/code-redeem/BaseCodeTutorialStep';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** Where it is entered. */
export class CodeTutorialStep2 extends BaseCodeTutorialStep {
  constructor(game: EngineGame, shutdownSignal: ShutdownSignal) {
    super(game, shutdownSignal);
    this.fill('code_tutorial.2_press_code', 'codes-tutorial-sample2');
  }
}
