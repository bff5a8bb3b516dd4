import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { pop } from 'games/zaffrins_flight/view/pop';

/** From one tick's left edge to the next one's, as a part of the screen's width. */
const STEP = 0.025;

/** A row of ticks on a vote button, one a vote. It keeps itself in the middle of the button's bar. */
export class VoteTicks extends Group {
  /** Oldest first. */
  readonly ticks: Sprite[] = [];

  /** `button` is the whole widget, to which the ticks' size refers; `indent` moves all ticks to the right. */
  constructor(private readonly button: DisplayObject, private readonly bar: DisplayObject, private readonly indent = 0) {
    super(button.game, null);
  }

  addTick(): void {
    const { game, button, ticks } = this;
    const tick = new Sprite(game, 0, 0, 'selection_tick');
    scaleToBounds(tick, button.naturalWidth * 0.1, button.naturalHeight * 0.4);
    tick.left = game.width * STEP * (ticks.length + 1) + this.indent;
    tick.centerY = 0;
    ticks.push(this.add(tick));
    this.center();
    pop(tick, 1.8);
  }

  removeTick(): void {
    const newest = this.ticks.pop();
    if (!newest) return;
    newest.destroy();
    this.center();
  }

  center(): void {
    this.centerX = this.bar.centerX;
  }
}
