import { Container, Matrix } from 'pixi.js';
import type { DisplayObject, TransformListener } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import type { Game } from 'engine/Game';

/** The root of everything that is drawn. */
export class World extends Group {
  /** What PixiJS draws: the world as the camera moved it. */
  readonly view = new Container();
  /** The objects that don't follow the camera's moves. */
  readonly fixed = new Set<DisplayObject>();
  /** The objects whose place somebody follows. */
  readonly followed = new Map<DisplayObject, TransformListener>();
  /** Objects have come, gone or changed places, or move by themselves now or no more. */
  hasChanged = true;
  /** Gathered only after a change, since going through all objects takes long. */
  private due: DisplayObject[] = [];

  constructor(game: Game) {
    super(game, null);
    this.view.addChild(this.pixi);
  }

  /** One step for all that moves by itself or has an `update` of its own. What the step adds waits for the next one. */
  override update(): void {
    if (this.hasChanged) {
      this.hasChanged = false;
      this.due = [];
      collect(this.children, this.due);
    }
    const isHere = (object: DisplayObject): boolean => !this.hasChanged || this.holds(object);
    for (const object of this.due) {
      if (object.runsItself && isHere(object)) object.advance(this.game.time.elapsed);
      if (object.hasUpdate && isHere(object)) object.update();
    }
    for (const [object, listener] of this.followed) {
      if (object.parent && this.holds(object)) listener(object.worldMatrix(new Matrix()), object.parent.worldMatrix(new Matrix()));
    }
  }

  /** Shows the world moved by so much; what is fixed to the camera stays where it is. */
  moveView(x: number, y: number): void {
    const { position } = this.view;
    const isAtHome = x === 0 && y === 0 && position.x === 0 && position.y === 0;
    if (isAtHome) return;
    position.set(x, y);
    for (const object of this.fixed) object.holdAgainst(x, y);
  }

  /** Empties the world, each object by its own `destroy`. */
  endState(): void {
    this.destroyChildren();
  }
}

function collect(objects: readonly DisplayObject[], due: DisplayObject[]): void {
  for (const object of objects) {
    if (object.children.length > 0) collect(object.children, due);
    if (object.hasUpdate || object.runsItself) due.push(object);
  }
}
