import { Bounds, type BoundsData, Container, Matrix } from 'pixi.js';
import { putAway } from 'engine/display/putAway';
import { Skew } from 'engine/display/Skew';
import { Point, type Point2, type PointLike, Rectangle } from 'engine/geometry';
import { ObjectEvents } from 'engine/ObjectEvents';
import type { Graphics } from 'engine/display/Graphics';
import type { DragOptions } from 'engine/Drag';
import type { Game } from 'engine/Game';

/** Maps x, y to a·x + c·y + tx, b·x + d·y + ty. */
export interface Transform {
  readonly a: number;
  readonly b: number;
  readonly c: number;
  readonly d: number;
  readonly tx: number;
  readonly ty: number;
}

/** Hears where an object and its parent stand on the world, in each step. */
export type TransformListener = (own: Transform, parent: Transform) => void;

const RADIANS = Math.PI / 180;
const NONE: readonly DisplayObject[] = [];

// Shared by all measuring, which is never under way twice.
const measured = new Bounds();
const matrix = new Matrix();

/**
 * Whatever can be seen, or holds what can be seen. It keeps a PixiJS object and writes straight through to it.
 * Size and edges are those of its own picture, and ignore its own turn; groups measure what they hold.
 */
export abstract class DisplayObject {
  name = '';
  /** False between `kill` and `revive`, and once destroyed. */
  alive = true;
  /** Deaf to fingers, with all below it. */
  ignoresInput = false;
  /** Takes presses in place of the picture's own box; in the object's own units. */
  hitArea: Rectangle | null = null;
  /** Takes presses only where its picture is opaque. */
  pixelPerfect = false;
  /** Its class has an `update` of its own. */
  readonly hasUpdate: boolean;
  /** Rises whenever input is switched off: a press that began before has been forgotten. */
  inputOffCount = 0;
  /** The same for dragging: a drag that began before has ended. */
  dragOffCount = 0;

  private movesItself = false;
  private above: DisplayObject | null = null;
  private below = NONE;
  private isGone = false;
  private takesInput = false;
  private drags: boolean | DragOptions = false;
  private degrees = 0;
  private slant: Skew | undefined;
  private signals: ObjectEvents | undefined;
  private maskedBy: Graphics | null = null;
  /** Stands between the parent's and this object's PixiJS object, and takes the camera's moves back. */
  private steady: Container | null = null;

  constructor(readonly game: Game, readonly pixi: Container) {
    this.hasUpdate = this.update !== DisplayObject.prototype.update;
  }

  get x(): number {
    return this.pixi.x;
  }

  set x(value: number) {
    this.pixi.x = value;
  }

  get y(): number {
    return this.pixi.y;
  }

  set y(value: number) {
    this.pixi.y = value;
  }

  /** Negative values mirror. */
  get scale(): Point2 {
    return this.pixi.scale;
  }

  /** The point, in the object's own units, that lies on x and y and about which it turns. */
  get pivot(): Point2 {
    return this.pixi.pivot;
  }

  get skew(): Point2 {
    return (this.slant ??= new Skew(this.pixi));
  }

  /** The part of the picture that lies on x and y, from 0 to 1. Without a picture of its own it has no effect. */
  get anchor(): Point2 {
    return new Point();
  }

  get alpha(): number {
    return this.pixi.alpha;
  }

  set alpha(value: number) {
    // PixiJS would draw what can't be seen. It goes through all that it draws again at such a change, so only when there is one.
    if ((value === 0) !== (this.pixi.alpha === 0)) this.pixi.renderable = value !== 0;
    this.pixi.alpha = value;
  }

  get visible(): boolean {
    return this.pixi.visible;
  }

  set visible(value: boolean) {
    this.pixi.visible = value;
  }

  get tint(): number {
    return Number(this.pixi.tint);
  }

  set tint(value: number) {
    this.pixi.tint = value;
  }

  /** In degrees, clockwise. */
  get angle(): number {
    return this.degrees;
  }

  set angle(value: number) {
    this.degrees = value;
    this.pixi.rotation = value * RADIANS;
  }

  /** In radians, clockwise. */
  get rotation(): number {
    return this.pixi.rotation;
  }

  set rotation(value: number) {
    this.degrees = value / RADIANS;
    this.pixi.rotation = value;
  }

  /** Shows only what lies under the graphics' shapes, at their own place on the world, on which they must be. */
  get mask(): Graphics | null {
    return this.maskedBy;
  }

  set mask(value: Graphics | null) {
    const former = this.maskedBy;
    former?.masked.delete(this);
    this.maskedBy = value?.exists && this.exists ? value : null;
    this.maskedBy?.masked.add(this);
    this.pixi.mask = this.maskedBy?.pixi ?? null;
    // PixiJS draws a mask as an ordinary shape again as soon as one object lets go of it.
    if (former && former.masked.size > 0) former.pixi.includeInBuild = false;
  }

  /** Size at scale 1. */
  get naturalWidth(): number {
    const box = this.ownBox();
    return box ? box.maxX - box.minX : 0;
  }

  get naturalHeight(): number {
    const box = this.ownBox();
    return box ? box.maxY - box.minY : 0;
  }

  /** Own size times scale, before the turn. Writing it changes the scale, and keeps a mirrored object mirrored. */
  get width(): number {
    return this.naturalWidth * Math.abs(this.pixi.scale.x);
  }

  set width(value: number) {
    const natural = this.naturalWidth;
    if (natural > 0) this.pixi.scale.x = (value / natural) * signOf(this.pixi.scale.x);
  }

  get height(): number {
    return this.naturalHeight * Math.abs(this.pixi.scale.y);
  }

  set height(value: number) {
    const natural = this.naturalHeight;
    if (natural > 0) this.pixi.scale.y = (value / natural) * signOf(this.pixi.scale.y);
  }

  get left(): number {
    return this.edges().minX;
  }

  set left(value: number) {
    this.x += value - this.left;
  }

  get right(): number {
    return this.edges().maxX;
  }

  set right(value: number) {
    this.x += value - this.right;
  }

  get top(): number {
    return this.edges().minY;
  }

  set top(value: number) {
    this.y += value - this.top;
  }

  get bottom(): number {
    return this.edges().maxY;
  }

  set bottom(value: number) {
    this.y += value - this.bottom;
  }

  get centerX(): number {
    const { minX, maxX } = this.edges();
    return (minX + maxX) / 2;
  }

  set centerX(value: number) {
    this.x += value - this.centerX;
  }

  get centerY(): number {
    const { minY, maxY } = this.edges();
    return (minY + maxY) / 2;
  }

  set centerY(value: number) {
    this.y += value - this.centerY;
  }

  /** In the world's units, as it stands now, drawn or not. */
  get worldPosition(): Point {
    return this.above ? this.above.toWorld(this) : new Point(this.x, this.y);
  }

  /** How much the world's axes grow in the object, times its own scale, which so counts twice. */
  get worldScale(): Point {
    const { a, b, c, d } = this.worldMatrix(matrix);
    return new Point(this.scale.x * Math.hypot(a, c), this.scale.y * Math.hypot(b, d));
  }

  /** Calls the listener after each step while the object is on the world; null ends it. */
  followTransform(listener: TransformListener | null, owner?: object): void {
    const { followed } = this.game.world;
    if (listener && this.exists) followed.set(this, (own, parent) => listener.call(owner, own, parent));
    else followed.delete(this);
  }

  /** The upright box on the world around the object as it is drawn, turned and slanted. */
  get worldBounds(): Rectangle {
    measured.clear();
    this.measureInto(measured, this.worldMatrix(matrix));
    if (!measured.isValid) {
      const { x, y } = this.worldPosition;
      return new Rectangle(x, y, 0, 0);
    }
    return new Rectangle(measured.minX, measured.minY, measured.width, measured.height);
  }

  /** The upright box on the world around a box in this object's own units. */
  boxOnWorld(area: Rectangle): Rectangle {
    measured.clear();
    measured.addFrame(area.left, area.top, area.right, area.bottom, this.worldMatrix(matrix));
    return new Rectangle(measured.minX, measured.minY, measured.width, measured.height);
  }

  /** From this object's own units to the world's. */
  toWorld(point: PointLike): Point {
    const { a, b, c, d, tx, ty } = this.worldMatrix(matrix);
    return new Point(a * point.x + c * point.y + tx, b * point.x + d * point.y + ty);
  }

  /** From the world's units to this object's own. */
  toLocal(point: PointLike): Point {
    return this.worldMatrix(matrix).applyInverse(point, new Point());
  }

  get fixedToCamera(): boolean {
    return this.steady !== null;
  }

  set fixedToCamera(value: boolean) {
    if (value === this.fixedToCamera || this.isGone) return;
    const { parent } = this.outerPixi;
    const index = parent ? parent.getChildIndex(this.outerPixi) : 0;
    this.outerPixi.removeFromParent();
    if (value) {
      this.steady = new Container();
      this.steady.addChild(this.pixi);
      this.game.world.fixed.add(this);
    } else {
      this.pixi.removeFromParent();
      this.steady = null;
      this.game.world.fixed.delete(this);
    }
    parent?.addChildAt(this.outerPixi, index);
  }

  get inputEnabled(): boolean {
    return this.takesInput;
  }

  set inputEnabled(value: boolean) {
    if (this.takesInput && !value) this.inputOffCount++;
    this.takesInput = value && !this.isGone;
  }

  /** Follows the finger that presses it. Stays as it is while input is off. */
  get draggable(): boolean | DragOptions {
    return this.drags;
  }

  set draggable(value: boolean | DragOptions) {
    if (this.drags && !value) this.dragOffCount++;
    this.drags = value;
  }

  get events(): ObjectEvents {
    if (!this.signals) {
      this.signals = new ObjectEvents();
      if (this.isGone) this.signals.dispose();
    }
    return this.signals;
  }

  get parent(): DisplayObject | null {
    return this.above;
  }

  /** In drawing order. A list that was read stays as it is when children come and go. */
  get children(): readonly DisplayObject[] {
    return this.below;
  }

  /** Puts it on top, in this object's frame, and takes it off its former parent. */
  add<T extends DisplayObject>(child: T): T {
    this.insert(child, this.below.length);
    return child;
  }

  addAt<T extends DisplayObject>(child: T, index: number): T {
    this.insert(child, index);
    return child;
  }

  /** Takes it off without destroying it. */
  remove(child: DisplayObject): void {
    if (child.above !== this) return;
    this.below = this.below.filter((other) => other !== child);
    child.above = null;
    this.game.world.hasChanged = true;
    child.outerPixi.removeFromParent();
  }

  removeChildren(): void {
    for (const child of this.below) this.remove(child);
  }

  destroyChildren(): void {
    for (const child of this.below) {
      child.destroy();
      this.remove(child);
    }
  }

  bringToTop(): void {
    this.above?.insert(this, this.above.below.length);
  }

  sendToBack(): void {
    this.above?.insert(this, 0);
  }

  /** Equal children keep their order. */
  sortChildren<T extends DisplayObject>(compare: (a: T, b: T) => number): void {
    const sorted = ([...this.below] as T[]).sort(compare);
    if (sorted.every((child, index) => child === this.below[index])) return;
    const first = this.pixi.children.length - sorted.length;
    this.below = sorted;
    this.game.world.hasChanged = true;
    sorted.forEach((child, index) => {
      if (this.pixi.children[first + index] !== child.outerPixi) this.pixi.setChildIndex(child.outerPixi, first + index);
    });
  }

  /** Whether the other is this object itself or lies anywhere below it. */
  holds(other: DisplayObject): boolean {
    for (let object: DisplayObject | null = other; object; object = object.above) if (object === this) return true;
    return false;
  }

  /** For classes to override: called each step while the object is on the world, visible or not, after its children's. */
  update(): void {}

  /** False once destroyed; what is still done with the object then does no harm. */
  get exists(): boolean {
    return !this.isGone;
  }

  /** Puts the object away for later use: hidden, and deaf to fingers. */
  kill(): void {
    this.alive = false;
    this.visible = false;
  }

  revive(): void {
    if (this.isGone) return;
    this.alive = true;
    this.visible = true;
  }

  /** Ends the object and all below it, each by its own `destroy`. */
  destroy(): void {
    if (this.isGone) return;
    this.isGone = true;
    this.alive = false;
    this.inputEnabled = false;
    this.destroyChildren();
    this.mask = null;
    this.signals?.dispose();
    this.game.tweens.forget(this);
    this.above?.remove(this);
    this.game.world.fixed.delete(this);
    this.game.world.followed.delete(this);
    putAway(this.pixi);
  }

  // What follows is the engine's own.

  /** Something moves by itself in it, such as its frames: `advance` is called each step while it is on the world. */
  get runsItself(): boolean {
    return this.movesItself;
  }

  set runsItself(value: boolean) {
    if (value !== this.movesItself) this.game.world.hasChanged = true;
    this.movesItself = value;
  }

  advance(_ms: number): void {}

  /** A finger held it, but its press was forgotten: nobody else hears of the end. */
  letGo(): void {}

  /** Its own picture's box in its own units, the anchor counted; null without anything to show. Read it at once: it may be shared. */
  ownBox(): BoundsData | null {
    return null;
  }

  /** Whether the picture's box holds a place that is given in the object's own units. */
  covers({ x, y }: PointLike): boolean {
    const box = this.ownBox();
    return box !== null && x >= box.minX && x < box.maxX && y >= box.minY && y < box.maxY;
  }

  /** Adds what counts of it to a box, seen through a matrix from its own units. */
  measureInto(box: Bounds, from: Matrix): void {
    const own = this.ownBox();
    if (own) box.addFrame(own.minX, own.minY, own.maxX, own.maxY, from);
  }

  /** The PixiJS object that stands in the parent's. */
  get outerPixi(): Container {
    return this.steady ?? this.pixi;
  }

  /** Moves an object that is fixed to the camera back by as much as the camera moved the world, once for all that it holds. */
  holdAgainst(x: number, y: number): void {
    if (!this.steady) return;
    this.steady.position.set(0, 0);
    if (!this.above || this.above.isHeldSteady) return;
    const { a, b, c, d } = this.above.worldMatrix(matrix);
    const area = a * d - b * c;
    if (area !== 0) this.steady.position.set((c * y - d * x) / area, (b * x - a * y) / area);
  }

  /** Fixed to the camera, by itself or with something above it. */
  get isHeldSteady(): boolean {
    return this.steady !== null || (this.above?.isHeldSteady ?? false);
  }

  /** From its own units to the world's. */
  worldMatrix(result: Matrix): Matrix {
    this.pixi.updateLocalTransform();
    result.copyFrom(this.pixi.localTransform);
    for (let object = this.above; object; object = object.above) {
      object.pixi.updateLocalTransform();
      result.prepend(object.pixi.localTransform);
    }
    return result;
  }

  /** Its box in the parent's frame. Shared: read it at once. */
  protected edges(): Bounds {
    const { x, y, scale, pivot } = this.pixi;
    const own = this.ownBox();
    if (!own) {
      measured.set(x, y, x, y);
      return measured;
    }
    const x0 = x + (own.minX - pivot.x) * scale.x;
    const x1 = x + (own.maxX - pivot.x) * scale.x;
    const y0 = y + (own.minY - pivot.y) * scale.y;
    const y1 = y + (own.maxY - pivot.y) * scale.y;
    measured.set(Math.min(x0, x1), Math.min(y0, y1), Math.max(x0, x1), Math.max(y0, y1));
    return measured;
  }

  private insert(child: DisplayObject, index: number): void {
    if (this.isGone || child.isGone || child.holds(this)) return;
    child.above?.remove(child);
    const first = this.pixi.children.length - this.below.length;
    const place = Math.max(0, Math.min(index, this.below.length));
    this.below = [...this.below.slice(0, place), child, ...this.below.slice(place)];
    child.above = this;
    this.game.world.hasChanged = true;
    this.pixi.addChildAt(child.outerPixi, first + place);
  }
}

/** -1 for mirrored, also when the scale has shrunk to nothing from there. */
function signOf(scale: number): number {
  return scale < 0 || Object.is(scale, -0) ? -1 : 1;
}
