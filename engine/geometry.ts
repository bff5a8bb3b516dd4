/** A place, or a pair of factors. */
export interface PointLike {
  x: number;
  y: number;
}

/** A pair of values of a display object, such as its scale: writing it changes the object at once. */
export interface Point2 extends PointLike {
  /** One value counts for both axes. */
  set(x: number, y?: number): void;
}

export class Point implements Point2 {
  constructor(public x = 0, public y = 0) {}

  set(x: number, y = x): void {
    this.x = x;
    this.y = y;
  }

  distanceTo(other: PointLike): number {
    return Math.hypot(other.x - this.x, other.y - this.y);
  }
}

export class Rectangle {
  constructor(public x = 0, public y = 0, public width = 0, public height = 0) {}

  get left(): number {
    return this.x;
  }

  get right(): number {
    return this.x + this.width;
  }

  get top(): number {
    return this.y;
  }

  get bottom(): number {
    return this.y + this.height;
  }

  get centerX(): number {
    return this.x + this.width / 2;
  }

  get centerY(): number {
    return this.y + this.height / 2;
  }

  contains(x: number, y: number): boolean {
    return x >= this.left && x <= this.right && y >= this.top && y <= this.bottom;
  }
}

export class Line {
  constructor(readonly start = new Point(), readonly end = new Point()) {}

  get length(): number {
    return this.start.distanceTo(this.end);
  }

  /** In radians, clockwise from the right. */
  get angle(): number {
    return Math.atan2(this.end.y - this.start.y, this.end.x - this.start.x);
  }
}

/** Whether two boxes meet; touching edges count. */
export function overlap(a: Rectangle, b: Rectangle): boolean {
  return a.left <= b.right && b.left <= a.right && a.top <= b.bottom && b.top <= a.bottom;
}

/** Whether a disc and a box meet; touching counts. */
export function circleOverlapsBox(center: PointLike, radius: number, box: Rectangle): boolean {
  const nearestX = Math.max(box.left, Math.min(center.x, box.right));
  const nearestY = Math.max(box.top, Math.min(center.y, box.bottom));
  return (center.x - nearestX) ** 2 + (center.y - nearestY) ** 2 <= radius ** 2;
}
