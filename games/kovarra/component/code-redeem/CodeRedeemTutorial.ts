/*
 * Plays four pages in turn, each added, shown, left by its button, hidden and destroyed before the
 * next. The mark in the game state is set after the fourth, so a tutorial broken off earlier will
 * count as unseen.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Group } from 'engine/display/Group';
import type { Game as EngineGame } from 'engine/Game';
import type { BaseCodeTutorialStep } from 'games/kovarra/component/code-redeem/BaseCodeTutorialStep';
import { CodeTutorialStep1 } from 'games/kovarra/component/code-redeem/CodeTutorialStep1';
import { CodeTutorialStep2 } from 'games/kovarra/component/code-redeem/CodeTutorialStep2';
import { CodeTutorialStep3 } from 'games/kovarra/component/code-redeem/CodeTutorialStep3';
import { CodeTutorialStep4 } from 'games/kovarra/component/code-redeem/CodeTutorialStep4';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { GameController } from 'games/kovarra/logic/GameController';

/** Shows, once in a game, what the codes in the queue are for. */
export class CodeRedeemTutorial extends Group {
  readonly screens: readonly BaseCodeTutorialStep[];

  constructor(game: EngineGame, shutdownSignal: ShutdownSignal) {
    super(game);
    // All pages are built at once but join the group one at a time in show.
    this.screens = [CodeTutorialStep1, CodeTutorialStep2, CodeTutorialStep3, CodeTutorialStep4].map((Step) => new Step(game, shutdownSignal));
  }

  /** Ends with the last page. When the screen ends first, it never does. */
  async show(): Promise<void> {
    this.game.sound.play('intro-start');
    for (const step of this.screens) {
      this.add(step);
      await step.show();
      // The wait starts after show has ended, so a press has to come after the page is in place.
      await PromiseUtil.signal(step.onButtonClickedSignal);
      await step.hide();
      // A promise that never settles keeps the caller from going on as if the tutorial had been
      // read, and leaves the mark unset.
      if (step.isShutdown) return new Promise(() => {});
      step.destroy();
    }
    GameController.Instance.state.ftueCodeTutorial = true;
  }
}
