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
  private readonly tickBounds: { readonly width: number; readonly height: number };

  /** `button` is the whole widget, to which the ticks' size refers; `indent` moves all ticks to the right. */
  constructor(button: DisplayObject, private readonly bar: DisplayObject, private readonly indent = 0) {
    super(button.game, null);
    this.tickBounds = { width: button.naturalWidth * 0.1, height: button.naturalHeight * 0.4 };
  }

  addTick(): void {
    const tick = this.add(new Sprite(this.game, 0, 0, 'selection_tick'));
    this.ticks.push(tick);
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
    const { game, tickBounds, ticks } = this;
    ticks.forEach((tick, index) => {
      // One that still swells would push the row aside.
      game.tweens.stopAllOf(tick);
      scaleToBounds(tick, tickBounds.width, tickBounds.height);
      tick.left = game.width * STEP * (index + 1) + this.indent;
      tick.centerY = 0;
    });
    this.centerX = this.bar.centerX;
  }
}
