/*
 * Shows a hole that is dark until `activateHatch` gives it lights and a physics body;
 * `deactivateHatch` takes both away again. `turnOffLights` only fades the lights and leaves the
 * body in place.
 */
import type { Body } from 'engine/Body';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { Point, Rectangle } from 'engine/geometry';

const LIGHTS_OFF_MS = 250;

/** One of the holes in the maze's floor. Only the lit one lets the alien in. */
export class Hatch extends Group {
  readonly hole: Sprite;
  /** What the alien has to reach; none while it is dark. */
  body?: Body;
  private lights?: Sprite;

  constructor(game: Game, x: number, y: number) {
    super(game);
    this.hole = this.add(new Sprite(game, x, y, 'hole', 0));
  }

  /**
   * In world coordinates, from the hole's upper left corner plus half its size.
   */
  get hatchCenter(): Point {
    const { x, y } = this.hole.worldPosition;
    return new Point(x + this.hole.width / 2, y + this.hole.height / 2);
  }

  activateHatch(): void {
    const { game, hole } = this;
    const lights = this.add(new Sprite(game, hole.centerX, hole.bottom, 'hatch-glowing'));
    lights.anchor.set(0.49, 0.89);
    lights.scale.set((2.5 * hole.width) / lights.naturalWidth);
    lights.animations.add('glow', null, 8, true).play();
    this.lights = lights;
    const { width, height } = hole;
    // Only the middle counts: in a hole 100 wide the body reaches from 30 to 70.
    this.body = game.physics.add(hole, { box: new Rectangle(0.3 * width, 0.3 * height, 0.4 * width, 0.4 * height) });
    hole.frame = 1;
  }

  /**
   * Can be called on a dark hatch too, as lights and body are each checked first.
   */
  deactivateHatch(): void {
    this.hole.frame = 0;
    this.lights?.destroy();
    this.lights = undefined;
    if (this.body) this.game.physics.remove(this.body);
    this.body = undefined;
  }

  turnOffLights(): void {
    if (this.lights) this.game.tweens.to(this.lights, { alpha: 0 }, { duration: LIGHTS_OFF_MS });
  }
}
