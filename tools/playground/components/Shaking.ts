/*
 * Runs endless tweens eased by `shake`: a flame under a ship flickers, and four wagons jolt up and
 * down. The wagons start with different slants, which a button hands on along the row. Jolting
 * moves a wagon's `y` and slanting its `skew`, so both tweens can run at once.
 */
import { shake } from 'corvail-common/extension/Easing';
import { Easing } from 'engine/Easing';
import { COLORS } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

/** The easing that makes things shake, and boxes slanted one after the other. */
export class Shaking extends Example {
  override show(): void {
    const ship = this.add.sprite(this.centerX, this.top + 40, 'ship');
    ship.anchor.set(0.5, 0);
    // The flame's base lies on its own origin, so scaling moves the tip and leaves the base at the
    // ship.
    const flame = this.add.graphics(this.centerX, this.top + 290).beginFill(COLORS.sun).polygon([-30, 0, 30, 0, 0, 140]);
    this.tweens.to(flame.scale, { x: 1.15 }, { duration: 200, yoyo: true, repeat: Infinity, easing: shake(50, 50) });
    this.tweens.to(flame.scale, { y: 0.01 }, { duration: 170, repeat: Infinity, easing: shake(0.2, 0.1) });

    const wagons = [0, 0, 0.15, 0.3].map((slant, index) => {
      const wagon = this.add.group();
      wagon.x = this.left + 20 + index * 240;
      wagon.y = this.centerY + 120;
      wagon.add(this.make.graphics().beginFill(COLORS.coral).rect(0, 0, 200, 160));
      wagon.add(this.make.graphics().beginFill(COLORS.cream).circle(50, 170, 26).circle(150, 170, 26));
      wagon.skew.set(slant, 0);
      const up = wagon.y - this.game.height * 0.015;
      // A random duration for each wagon keeps them from jolting in step.
      const duration = this.game.random.integer(100, 200);
      this.tweens.to(wagon, { y: up }, { duration, repeat: Infinity, easing: shake(0.1, 0.1) });
      return wagon;
    });
    this.button(this.centerX, this.bottom - 80, 'Next wagon', () => {
      // All slants are read before any tween starts. From 0, 0, 0.15, 0.3 the row goes to 0, 0.15,
      // 0.3, 0, the last wagon taking the first one's value.
      const slants = wagons.map((wagon) => wagon.skew.x);
      wagons.forEach((wagon, index) => {
        this.tweens.to(wagon.skew, { x: slants[(index + 1) % slants.length] }, { duration: 600, easing: Easing.Sine.InOut });
      });
    });
    this.note('The farther wagons are slanted.');
  }
}
