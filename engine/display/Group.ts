import { Bounds, Container, Matrix } from 'pixi.js';
import { DisplayObject } from 'engine/display/DisplayObject';
import type { Game } from 'engine/Game';

const measured = new Bounds();
const unslanted = new Matrix();

/**
 * Holds other objects and is as large as the visible ones, the transparent included. Its edges are those of the real
 * box around them, after its own turn but without its own slant; an empty group is a point.
 */
export class Group extends DisplayObject {
  /** Without a parent it goes on the world; with null it goes nowhere yet. */
  constructor(game: Game, parent?: DisplayObject | null) {
    super(game, new Container());
    if (parent === undefined) game.world.add(this);
    else parent?.add(this);
  }

  /** The first child of this class that was killed, for use again. */
  firstDead<T extends DisplayObject>(kind: abstract new (...args: never[]) => T): T | null {
    return this.children.find((child): child is T => !child.alive && child instanceof kind) ?? null;
  }

  /**
   * Draws its children one after the other within that time, and not all with the next picture: letters and pictures
   * that are new take a while. For what lies behind something else yet.
   */
  drawInTurn(ms: number, delay = 0): void {
    this.children.forEach(({ pixi }, index, { length }) => {
      pixi.renderable = false;
      this.game.time.once(delay + (ms * index) / length, () => (pixi.renderable = pixi.alpha > 0));
    });
  }

  override get naturalWidth(): number {
    return this.measure(Matrix.IDENTITY).isValid ? measured.width : 0;
  }

  override get naturalHeight(): number {
    return this.measure(Matrix.IDENTITY).isValid ? measured.height : 0;
  }

  override measureInto(box: Bounds, from: Matrix): void {
    const matrix = new Matrix();
    for (const child of this.children) {
      if (!child.visible) continue;
      child.pixi.updateLocalTransform();
      child.measureInto(box, matrix.appendFrom(child.pixi.localTransform, from));
    }
  }

  protected override edges(): Bounds {
    const { x, y, pivot, scale, rotation } = this.pixi;
    unslanted.setTransform(x, y, pivot.x, pivot.y, scale.x, scale.y, rotation, 0, 0);
    if (!this.measure(unslanted).isValid) measured.set(x, y, x, y);
    return measured;
  }

  private measure(from: Matrix): Bounds {
    measured.clear();
    this.measureInto(measured, from);
    return measured;
  }
}
