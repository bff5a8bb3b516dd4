/*
 * Lets balls fall under gravity and bounce off three staggered walls. show() builds the walls,
 * empties the list of balls and fills it through drop(), which a press calls as well. update()
 * then tests each listed body against the walls, so a ball meets them only because drop() pushes
 * its body; balls aren't tested against each other.
 */
import type { Body } from 'engine/Body';
import { COLORS } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

/** Boxes that fall, bounce, and are stopped by walls and by the edges of the view. */
export class PhysicsBoxes extends Example {
  private balls!: Body[];
  private walls!: Body[];

  override show(): void {
    this.walls = [0.3, 0.55, 0.8].map((height, index) => {
      // The odd index sets the middle wall at x 420 and the others at 100, so that the gaps
      // alternate.
      const wall = this.add.graphics(index % 2 ? 420 : 100, this.top + height * (this.bottom - this.top));
      wall.beginFill(COLORS.line).rect(0, 0, 560, 40);
      return this.physics.add(wall);
    });
    this.balls = [];
    for (let i = 0; i < 6; i++) this.drop(150 + i * 150, this.top + 60);
    this.input.onPress.add(({ x, y }) => this.drop(x, y));
    this.note('Press to drop a ball.');
  }

  override update(): void {
    for (const ball of this.balls) this.physics.collide(ball, this.walls);
  }

  private drop(x: number, y: number): void {
    const ball = this.add.image(x, y, 'ball');
    ball.anchor.set(0.5);
    ball.tint = this.game.random.pick([COLORS.coral, COLORS.sun, COLORS.mint, COLORS.sky]);
    const body = this.physics.add(ball, { bounce: 0.8, keptInside: 'both' });
    body.velocity.set(this.game.random.between(-400, 400), 0);
    body.gravity.set(0, 1800);
    this.balls.push(body);
  }
}
