import { scaleToBounds, tabletFit } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { VoteButton } from 'games/zaffrins_flight/pages/component/VoteButton';
import { VoteTicks } from 'games/zaffrins_flight/pages/component/VoteTicks';

/** One of several answers: a bar with the text, followed by the votes. Its origin is the bar's middle. */
export class OptionButton extends VoteButton {
  readonly image: Sprite;
  /** Holds the label too, so that label and ticks stay in the middle together. */
  readonly tickGroup: VoteTicks;

  constructor(game: EngineGame, text: string) {
    super(game, null);
    const { width, height } = game;
    this.image = this.add(new Sprite(game, 0, 0, 'option-button-large'));
    this.image.anchor.set(0.5);
    scaleToBounds(this.image, width * 0.875, height * 0.2);
    this.image.inputEnabled = true;
    this.image.events.onPress.add(() => this.select());

    this.tickGroup = this.add(new VoteTicks(this, this.image, width * -0.02));
    const label = bookText(game, text.toUpperCase(), { size: 26 / tabletFit(game), color: Game.TEXT_COLOR_YELLOW, wrap: this.image.width * 0.71 });
    label.anchor.set(1, 0.5);
    TextUtil.scaleDownTextToHeight(label, this.image.height * 0.85);
    this.tickGroup.add(label);
    this.tickGroup.center();
  }

  set selected(value: boolean) {
    this.image.frame = value ? 1 : 0;
  }

  setTicks(count: number): void {
    const wanted = Math.max(0, count);
    while (this.tickCount < wanted) this.addTick();
    while (this.tickCount > wanted) this.removeTick();
  }
}
