import type { Container } from 'pixi.js';
import type { Point2 } from 'engine/geometry';

/** The slant of an object, in radians: a positive x moves what lies further down to the left, where PixiJS moves it right. */
export class Skew implements Point2 {
  constructor(private readonly view: Container) {}

  get x(): number {
    return 0 - this.view.skew.x;
  }

  set x(value: number) {
    this.view.skew.x = -value;
  }

  get y(): number {
    return this.view.skew.y;
  }

  set y(value: number) {
    this.view.skew.y = value;
  }

  set(x: number, y = x): void {
    this.view.skew.set(-x, y);
  }
}
