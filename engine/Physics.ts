import { Body, type BodyOptions } from 'engine/Body';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Game } from 'engine/Game';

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
    let touched = false;
    for (const wall of walls instanceof Body ? [walls] : walls) {
      if (wall !== body && wall.object.exists && this.separate(body, wall)) touched = true;
    }
    return touched;
  }

  endState(): void {
    this.bodies = [];
  }

  private separate(body: Body, wall: Body): boolean {
    const box = body.box;
    const block = wall.box;
    const depthX = Math.min(box.right, block.right) - Math.max(box.left, block.left);
    const depthY = Math.min(box.bottom, block.bottom) - Math.max(box.top, block.top);
    if (depthX < -TOUCH || depthY < -TOUCH) return false;
    if (depthX <= 0 || depthY <= 0 || body.suspended) return true;
    // It leaves by the side on which it came in; where that isn't clear, by the shorter way.
    const cameByX = depthX <= Math.abs(body.lastMove.x) + TOUCH;
    const cameByY = depthY <= Math.abs(body.lastMove.y) + TOUCH;
    const byX = cameByX === cameByY ? depthX < depthY : cameByX;
    if (byX) body.push('x', box.centerX < block.centerX ? -depthX : depthX);
    else body.push('y', box.centerY < block.centerY ? -depthY : depthY);
    return true;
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
