import type { DisplayObject } from 'engine/display/DisplayObject';
import { COLORS, LABEL } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

const CARDS = 9;
const CARD = { width: 260, height: 360, gap: 40 };
/** A finger that moved less has tapped. */
const TAP_DISTANCE = 30;

/** A strip that a finger drags sideways, gaps included, and whose cards can be tapped. */
export class CardStrip extends Example {
  override show(): void {
    // Without a picture it is a plain frame: it takes the presses for all that it holds.
    const strip = this.add.sprite(0, this.centerY - CARD.height / 2);
    const cards = Array.from({ length: CARDS }, (_, index) => strip.add(this.card(index)));
    strip.width = cards[CARDS - 1].right + CARD.gap;
    strip.height = CARD.height;
    strip.inputEnabled = true;
    strip.draggable = { along: 'horizontal' };

    const farthest = this.game.width - strip.width;
    strip.events.onDragUpdate.add(() => (strip.x = Math.min(0, Math.max(farthest, strip.x))));
    strip.events.onDragStop.add((_, { x, y, pressX }) => {
      const card = cards.find(({ worldBounds }) => worldBounds.contains(x, y));
      if (card && Math.abs(x - pressX) < TAP_DISTANCE) this.tweens.to(card, { top: -60 }, { duration: 150, yoyo: true });
    });
    this.note('Drag the strip, or tap a card.');
  }

  private card(index: number): DisplayObject {
    const card = this.make.graphics(CARD.gap + index * (CARD.width + CARD.gap), 0);
    card.beginFill(COLORS.panel).roundRect(0, 0, CARD.width, CARD.height, 30);
    card.add(this.make.image(CARD.width / 2, CARD.height / 2, index % 2 ? 'star' : 'ball')).anchor.set(0.5);
    card.add(this.make.text(CARD.width / 2, 20, index + 1, LABEL)).anchor.set(0.5, 0);
    return card;
  }
}
