/*
 * Fills a tutorial page with its text and sample picture by passing two keys to the base class,
 * which supplies all of the behaviour.
 */
import type { Game as EngineGame } from 'engine/Game';
import { BaseCodeTutorialStep } from 'games/kovarra/component/code-redeem/BaseCodeTutorialStep';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** What a keycode looks like. */
export class CodeTutorialStep1 extends BaseCodeTutorialStep {
  constructor(game: EngineGame, shutdownSignal: ShutdownSignal) {
    super(game, shutdownSignal);
    this.fill('code_tutorial.1_look_out', 'codes-tutorial-sample1');
  }
}
