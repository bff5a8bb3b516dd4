import { Body, type BodyOptions } from 'engine/Body';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Game } from 'engine/Game';
import { Point, type Rectangle } from 'engine/geometry';

/** So near counts as touching: what is pressed against a wall bounces back by less each step. */
const TOUCH = 1;

/** Moves boxes by their speed, holds them inside the view, and pushes them out of walls. */
export class Physics {
  private bodies: Body[] = [];

  constructor(private readonly game: Game) {}

  /** The body goes with its object. */
  add(object: DisplayObject, options?: BodyOptions): Body {
    const body = new Body(object, options);
    this.bodies.push(body);
    return body;
  }

  remove(body: Body): void {
    this.bodies = this.bodies.filter((other) => other !== body);
  }

  step(): void {
    if (this.bodies.some((body) => !body.object.exists)) this.bodies = this.bodies.filter((body) => body.object.exists);
    const seconds = this.game.time.elapsed / 1000;
    for (const body of this.bodies) {
      body.move(seconds);
      if (body.keptInside && !body.suspended) this.keepInside(body);
    }
  }

  /** Pushes the body out of the walls, which stand firm. True when it touched one. */
  collide(body: Body, walls: Body | readonly Body[]): boolean {
    if (!body.object.exists) return false;
    const { box } = body;
    const touched: { block: Rectangle; length: number }[] = [];
    for (const wall of walls instanceof Body ? [walls] : walls) {
      if (wall === body || !wall.object.exists) continue;
      const block = wall.box;
      const { x, y } = shared(box, block);
      if (x >= -TOUCH && y >= -TOUCH) touched.push({ block, length: Math.max(x, y) });
    }
    if (!body.suspended) {
      // The longest contact counts first: sliding along a row of walls, a body would otherwise catch where they join.
      touched.sort((one, other) => other.length - one.length);
      for (const { block } of touched) this.separate(body, block);
    }
    return touched.length > 0;
  }

  endState(): void {
    this.bodies = [];
  }

  private separate(body: Body, block: Rectangle): void {
    const { box } = body;
    const depth = shared(box, block);
    if (depth.x <= 0 || depth.y <= 0) return;
    // It leaves by the side on which it came in; where that isn't clear, by the shorter way.
    const cameByX = depth.x <= Math.abs(body.lastMove.x) + TOUCH;
    const cameByY = depth.y <= Math.abs(body.lastMove.y) + TOUCH;
    const byX = cameByX === cameByY ? depth.x < depth.y : cameByX;
    if (byX) body.push('x', box.centerX < block.centerX ? -depth.x : depth.x);
    else body.push('y', box.centerY < block.centerY ? -depth.y : depth.y);
  }

  private keepInside(body: Body): void {
    const { left, right, top, bottom } = body.box;
    const { width, height } = this.game;
    if (body.keptInside !== 'y') {
      if (left < 0) body.push('x', -left);
      else if (right > width) body.push('x', width - right);
    }
    if (body.keptInside !== 'x') {
      if (top < 0) body.push('y', -top);
      else if (bottom > height) body.push('y', height - bottom);
    }
  }
}

/** How far two boxes reach into each other on each axis; negative for a gap. */
function shared(a: Rectangle, b: Rectangle): Point {
  return new Point(Math.min(a.right, b.right) - Math.max(a.left, b.left), Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top));
}
