import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { Point, type PointLike } from 'engine/geometry';

/** A loose thing, which belongs to one place on its poster. */
export class PosterDraggable extends Sprite {
  /** Its scale in the tray, and that at which it is as large as on the poster. */
  trayScale = 1;
  posterScale = 1;
  private home = new Point();

  /** `id`: its place in the poster's list; `destinationPos`: in shares of the poster. */
  constructor(game: Game, tag: string, readonly id: number, readonly destinationPos: PointLike) {
    super(game, 0, 0, tag);
    this.inputEnabled = true;
  }

  /** Where it lies in the tray, and goes back to. Setting it puts it there. */
  get snapPoint(): Point {
    return this.home;
  }

  set snapPoint({ x, y }: PointLike) {
    this.home = new Point(x, y);
    this.x = x;
    this.y = y;
  }
}
