import type { Game } from 'engine/Game';

type Axes = 'both' | 'x' | 'y';

/** Which part of the world is seen. Fixed objects stay where they are, whatever it does. */
export class Camera {
  /** The place in the world that lies in the view's top left corner. */
  x = 0;
  y = 0;
  private reach = 0;
  private left = 0;
  private axes: Axes = 'both';

  constructor(private readonly game: Game) {}

  /** `intensity` is the largest move, as a fraction of the view. */
  shake(intensity: number, ms: number, axes: Axes = 'both'): void {
    this.reach = intensity;
    this.left = ms;
    this.axes = axes;
  }

  step(): void {
    const { width, height, world, time } = this.game;
    const shaking = this.left > 0;
    this.left -= time.elapsed;
    const dx = shaking && this.axes !== 'y' ? this.jolt(width) : 0;
    const dy = shaking && this.axes !== 'x' ? this.jolt(height) : 0;
    world.moveView(dx - this.x, dy - this.y);
  }

  endState(): void {
    this.x = this.y = this.left = 0;
  }

  private jolt(length: number): number {
    return this.game.random.between(-this.reach, this.reach) * length;
  }
}
