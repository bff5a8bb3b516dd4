/*
 * Hands the base class the text and picture of a tutorial page and adds no behaviour of its own.
 */
import type { Game as EngineGame } from 'engine/Game';
import { BaseCodeTutorialStep } from 'games/kovarra/component/code-redeem/BaseCodeTutorialStep';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** What it is for. */
export class CodeTutorialStep4 extends BaseCodeTutorialStep {
  constructor(game: EngineGame, shutdownSignal: ShutdownSignal) {
    super(game, shutdownSignal);
    this.fill('code_tutorial.4_upgrade', 'codes-tutorial-sample4');
  }
}
