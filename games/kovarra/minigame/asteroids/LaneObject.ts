import type { Rectangle, PointLike } from 'engine/geometry';
import { Group } from 'engine/display/Group';
import type { AsteroidsShip } from 'games/kovarra/minigame/asteroids/AsteroidsShip';

/** Whatever travels in a lane, towards the ship. */
export abstract class LaneObject extends Group {
  /** Where it touches the ship, in its own units. */
  abstract readonly hitbox: Rectangle;

  /** It met the ship, at that place on the screen. Whoever calls takes it out of its lane. */
  abstract collision(ship: AsteroidsShip, intersectionPoint: PointLike): void | Promise<void>;

  /** Freezes it where it is. */
  abstract removeAnimations(): void;
}
