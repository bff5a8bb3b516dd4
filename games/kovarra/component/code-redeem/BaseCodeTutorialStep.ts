/*
 * Gives the tutorial's pages a common build and passes the press of their button on to whoever
 * waits for the page. A subclass calls `fill` to stack heading, sample picture and button from top
 * to bottom.
 */
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { KeycodePage } from 'games/kovarra/component/code-redeem/KeycodePage';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** A page of the code tutorial. */
export class BaseCodeTutorialStep extends KeycodePage {
  constructor(game: EngineGame, shutdownSignal: ShutdownSignal, descriptionText?: string, customScale?: boolean) {
    super(game, shutdownSignal, descriptionText, customScale);
    // Passed on once only, so further presses can't finish the page again.
    this.nextButton.onButtonClickedSignal.addOnce(() => this.onButtonClickedSignal.dispatch());
  }

  /** Until NEXT can be pressed, or the screen ends. */
  override async show(): Promise<void> {
    await super.show();
    // The button comes after the page itself, and not at all once the screen has ended.
    if (!this.isShutdown) await this.nextButton.show();
  }

  /** Gives the sample picture. */
  protected fill(textKey: string, picture: string): Sprite {
    const { width, height } = this.game;
    // On a screen 1000 high the gap is 20, and 40 above the button.
    const gap = height * 0.02;
    this.addHeading('code_tutorial.1_title', textKey, gap);
    const sample = new Sprite(this.game, 0, 0, picture);
    scaleToBounds(sample, width * 0.8, height * 0.5);
    this.addBelow(sample, gap);
    this.addNext(2 * gap);
    return sample;
  }
}
