import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { VoteButton } from 'games/zaffrins_flight/pages/component/VoteButton';
import { VoteTicks } from 'games/zaffrins_flight/pages/component/VoteTicks';

/** One of two big answers: a panel with the text, and a bar along its lower edge that collects the votes. */
export class LargeOptionButton extends VoteButton {
  readonly buttonImage: Sprite;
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

    const answer = this.add(bookText(game, text, { size: 40, wrap: width * 0.78, outlined: true, shadowed: true }));
    TextUtil.scaleDownTextToHeight(answer, panel.height * 0.88);
    answer.centerX = panel.centerX;
    answer.centerY = panel.centerY + panel.height * 0.044;

    this.tickGroup = this.add(new VoteTicks(this, this.buttonImage));
    this.tickGroup.x = panel.centerX;
    this.tickGroup.y = this.buttonImage.centerY;

    this.events.onChildRelease.add(() => this.select());
  }
}
