/*
 * Stacks a heading, a picture and a tally down a page, then shows the next button at once and
 * passes its presses on through the page's own signal.
 */
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { KeycodePage } from 'games/kovarra/component/code-redeem/KeycodePage';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** Celebrates a code that the party has found. */
export class RedeemCodeSuccessDialog extends KeycodePage {
  constructor(game: EngineGame, found: number, total: number, shutdownSignal: ShutdownSignal) {
    super(game, shutdownSignal);
    const { width, height } = game;
    this.addHeading('code_redeem.success', 'code_redeem.you_have_gained_part');
    const picture = new Sprite(game, 0, 0, 'boost-symbol');
    scaleToBounds(picture, width * 0.5, height * 0.25);
    this.addBelow(picture);
    // With 2 found of 5 this reads 2 / 5.
    this.addBelow(this.makeText(`${found} / ${total}`));
    this.addNext(height * 0.02);
    // Stays subscribed, so a second press is passed on as well.
    this.nextButton.onButtonClickedSignal.add(() => this.onButtonClickedSignal.dispatch());
    void this.nextButton.show();
  }
}
