import { scaleToBounds, tabletFit } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import type { Game } from 'engine/Game';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { VoteButton } from 'games/zaffrins_flight/pages/component/VoteButton';
import { VoteTicks } from 'games/zaffrins_flight/pages/component/VoteTicks';

/** One of two big answers: a panel with the text, and a bar along its lower edge that collects the votes. */
export class LargeOptionButton extends VoteButton {
  readonly buttonImage: Sprite;
  readonly answer: Text;
  readonly tickGroup: VoteTicks;

  constructor(game: Game, text: string) {
    super(game, null);
    const { width, height } = game;
    const panel = this.add(new Sprite(game, 0, 0, 'button-pattern-large'));
    scaleToBounds(panel, width * 0.83, height * 0.27);
    panel.inputEnabled = true;

    this.buttonImage = this.add(new Sprite(game, 0, 0, 'option-button-large'));
    scaleToBounds(this.buttonImage, width * 0.9, height * 0.1);
    this.buttonImage.centerX = panel.centerX;
    this.buttonImage.top = panel.bottom - panel.height * 0.05;
    this.buttonImage.inputEnabled = true;

    // Clear of the panel's corners, in the middle of what the bar leaves free.
    this.answer = this.add(bookText(game, text, { size: 40 / tabletFit(game), wrap: panel.width * 0.88, outlined: true, shadowed: true }));
    TextUtil.scaleDownTextToHeight(this.answer, panel.height * 0.8);
    this.answer.anchor.set(0.5);
    this.answer.x = panel.centerX;
    this.answer.y = (panel.top + this.buttonImage.top) / 2;

    this.tickGroup = this.add(new VoteTicks(this, this.buttonImage));
    this.tickGroup.x = panel.centerX;
    this.tickGroup.y = this.buttonImage.centerY;

    this.events.onChildRelease.add(() => this.select());
  }
}
