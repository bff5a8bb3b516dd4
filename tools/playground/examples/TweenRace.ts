/*
 * Runs one ball for each easing side by side, and below them a ship that goes there and back by
 * two chained tweens. The balls share the same distance and duration, so that only the easing
 * tells them apart.
 */
import { Easing } from 'engine/Easing';
import { COLORS, LABEL } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

const RACERS = {
  'Linear': Easing.Linear,
  'Sine.InOut': Easing.Sine.InOut,
  'Quad.In': Easing.Quad.In,
  'Cubic.Out': Easing.Cubic.Out,
  'Expo.InOut': Easing.Expo.InOut,
  'Back.Out': Easing.Back.Out,
  'Bounce.Out': Easing.Bounce.Out,
  'Elastic.Out': Easing.Elastic.Out,
};

/** One tween each way of easing, and some of what else a tween can do. */
export class TweenRace extends Example {
  override show(): void {
    // The 8 is the number of RACERS and has to change with it; 260 is kept free below for the ship
    // and the note. A height of 1000 gives rows of 92.5.
    const rowHeight = Math.min(110, (this.bottom - this.top - 260) / 8);
    Object.entries(RACERS).forEach(([name, easing], row) => {
      const y = this.top + (row + 0.5) * rowHeight;
      this.add.text(this.left, y, name, LABEL).anchor.set(0, 0.5);
      const ball = this.add.image(400, y, 'ball');
      ball.anchor.set(0.5);
      ball.scale.set(0.7);
      ball.tint = COLORS.sky;
      this.tweens.to(ball, { x: 820 }, { duration: 1400, easing, yoyo: true, repeat: Infinity, repeatDelay: 400 });
    });
    this.chain(this.bottom - 120);
    this.note('The ship goes round by a chain of tweens. Press it to freeze it, and again to let it go on.');
  }

  private chain(y: number): void {
    const ship = this.add.image(this.left + 100, y, 'ship');
    ship.anchor.set(0.5);
    ship.scale.set(0.6);
    const there = this.tweens.to(ship, { x: this.right - 100, angle: 90 }, { duration: 1200, easing: Easing.Quad.InOut, autoStart: false });
    const back = this.tweens.to(ship, { x: this.left + 100, angle: 0 }, { duration: 1200, easing: Easing.Quad.InOut, delay: 300, autoStart: false });
    // Each tween leads to the other, which makes a ring. Neither starts by itself, so that only
    // there.start() sets it going.
    there.chain(back).chain(there);
    there.start();
    ship.inputEnabled = true;
    ship.events.onPress.add(() => {
      // Speed 1 becomes 0, and 0 becomes 1 again. Both are switched together, so it doesn't matter
      // which of them is running.
      for (const tween of [there, back]) tween.speed = 1 - tween.speed;
    });
  }
}
