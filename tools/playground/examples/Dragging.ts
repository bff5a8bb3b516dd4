/*
 * Sets up one ball for each entry of `WAYS`, which holds its drag options. While a ball is
 * dragged, the basket's opacity tells whether letting go would count as a hit. On release the ball
 * either stays or glides back to its starting place.
 */
import type { DragOptions } from 'engine/Drag';
import { COLORS, LABEL } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

const WAYS: { label: string; color: number; drag: DragOptions }[] = [
  { label: 'free', color: COLORS.sky, drag: {} },
  { label: 'by its middle', color: COLORS.mint, drag: { centered: true } },
  { label: 'sideways', color: COLORS.sun, drag: { along: 'horizontal' } },
];

/** Objects follow the finger from the press on, each in its own way. */
export class Dragging extends Example {
  override show(): void {
    const basket = this.add.graphics(this.centerX, this.bottom - 140);
    basket.beginFill(COLORS.panel).lineStyle(6, COLORS.line).roundRect(-250, -120, 500, 240, 40);
    this.add.text(basket.x, basket.y, 'Drop here', LABEL).anchor.set(0.5);

    WAYS.forEach(({ label, color, drag }, index) => {
      const ball = this.add.image(220 + index * 320, this.top + 200, 'ball');
      ball.anchor.set(0.5);
      ball.scale.set(1.8);
      ball.tint = color;
      ball.add(this.make.text(0, 66, label, { ...LABEL, fontSize: 22 })).anchor.set(0.5, 0);
      // The numbers are copied before any drag, since `ball.x` and `ball.y` change with the
      // finger.
      const home = { x: ball.x, y: ball.y };

      ball.inputEnabled = true;
      ball.draggable = drag;
      // Lifts the dragged ball above the other balls and the basket.
      ball.events.onDragStart.add(() => ball.bringToTop());
      ball.events.onDragUpdate.add(() => (basket.alpha = isOver(ball.y) ? 1 : 0.6));
      ball.events.onDragStop.add(() => {
        // The last update may have left the basket at 0.6, so it is reset whether the ball hit or
        // not.
        basket.alpha = 1;
        if (!isOver(ball.y)) this.tweens.to(ball, home, { duration: 300 });
      });
    });
    // Only the height of the ball's middle counts, as its anchor is 0.5.
    const isOver = (y: number): boolean => y > basket.top;
    this.note('Several fingers can each drag one. What misses the basket goes home.');
  }
}
