import type { DisplayObject } from 'engine/display/DisplayObject';
import { circleOverlapsBox, overlap, Point, Rectangle } from 'engine/geometry';

export interface BodyOptions {
  /** In the object's own units; its whole picture unless given. */
  box?: Rectangle;
  /** The disc in the middle of the box, as wide as the box, takes part in overlaps. */
  round?: boolean;
  /** Part of the speed that is left after a bump. */
  bounce?: number;
  /** The view's edges that hold it back. */
  keptInside?: 'x' | 'y' | 'both';
}

/** The part of a display object that bumps and flies. Speeds count in a parent that isn't scaled or turned. */
export class Body {
  /** Units a second. */
  readonly velocity = new Point();
  /** Added to the velocity each second. */
  readonly gravity = new Point();
  /** Taken off the velocity each second, down to a standstill. */
  readonly drag = new Point();
  readonly bounce: number;
  readonly keptInside: BodyOptions['keptInside'];
  /** Nothing moves it or holds it back, such as a finger that drags it; it keeps its speed for later. */
  suspended = false;
  /** How far the last step moved it. */
  readonly lastMove = new Point();
  private readonly area: Rectangle | undefined;
  private readonly round: boolean;

  constructor(readonly object: DisplayObject, { box, round = false, bounce = 0, keptInside }: BodyOptions = {}) {
    this.area = box;
    this.round = round;
    this.bounce = bounce;
    this.keptInside = keptInside;
  }

  /** On the world, as the object stands now. */
  get box(): Rectangle {
    return this.area ? this.object.boxOnWorld(this.area) : this.object.worldBounds;
  }

  /** Whether the two meet, touching included. Of two round ones, the other counts as its box. What is destroyed meets nothing. */
  overlaps(other: Body): boolean {
    if (!this.object.exists || !other.object.exists) return false;
    if (!this.round) return other.round ? other.overlaps(this) : overlap(this.box, other.box);
    const { centerX, centerY, width } = this.box;
    return circleOverlapsBox(new Point(centerX, centerY), width / 2, other.box);
  }

  move(seconds: number): void {
    this.lastMove.set(0, 0);
    if (this.suspended) return;
    const { velocity, gravity, drag, lastMove, object } = this;
    velocity.set(
      slowed(velocity.x + gravity.x * seconds, drag.x * seconds),
      slowed(velocity.y + gravity.y * seconds, drag.y * seconds),
    );
    lastMove.set(velocity.x * seconds, velocity.y * seconds);
    object.x += lastMove.x;
    object.y += lastMove.y;
  }

  /** Moves it out of the way, and turns its speed back when it went against that. */
  push(axis: 'x' | 'y', distance: number): void {
    this.object[axis] += distance;
    const speed = this.velocity[axis];
    if (speed * distance < 0) this.velocity[axis] = -speed * this.bounce;
  }
}

function slowed(speed: number, by: number): number {
  return Math.sign(speed) * Math.max(0, Math.abs(speed) - by);
}
