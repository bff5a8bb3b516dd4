import type { DisplayObject } from 'engine/display/DisplayObject';
import type { PointLike } from 'engine/geometry';
import { placeOnWorld } from 'engine/hitTest';
import type { Pointer } from 'engine/Pointer';

/** How an object follows the finger that drags it. `true` stands for the defaults. */
export interface DragOptions {
  /** The object's middle jumps to the finger; otherwise it keeps the distance at which it was grabbed. */
  centered?: boolean;
  /** `none`: the object stays where it is and only tells where the finger goes. */
  along?: 'both' | 'horizontal' | 'none';
}

/** A resting finger trembles within so many units. */
const TREMBLE = 30;
const REST_MS = 1000;

/** One object that follows one finger, from the press on. It ends silently as soon as dragging is switched off. */
export class Drag {
  private readonly offCount: number;
  private readonly options: DragOptions;
  private offsetX = 0;
  private offsetY = 0;
  /** Where the finger was when it last went farther than it trembles. */
  private restPlace: PointLike = { x: 0, y: 0 };
  private restSince = 0;

  constructor(private readonly object: DisplayObject, private readonly pointer: Pointer) {
    this.offCount = object.dragOffCount;
    this.options = typeof object.draggable === 'object' ? object.draggable : {};
  }

  get isOn(): boolean {
    return this.object.exists && this.object.dragOffCount === this.offCount;
  }

  get isResting(): boolean {
    return this.object.game.time.now - this.restSince >= REST_MS;
  }

  start(): void {
    this.beginRest();
    this.tell('onDragStart');
    // Only now: who hears of the start may put the object somewhere else, such as into a group on top.
    const finger = this.fingerInParent();
    this.offsetX = this.object.x - finger.x;
    this.offsetY = this.object.y - finger.y;
    this.move();
  }

  move(): void {
    if (!this.isOn) return;
    if (Math.hypot(this.pointer.x - this.restPlace.x, this.pointer.y - this.restPlace.y) > TREMBLE) this.beginRest();
    this.follow();
    this.tell('onDragUpdate');
  }

  stop(): void {
    if (this.isOn) this.tell('onDragStop');
  }

  private beginRest(): void {
    const { x, y } = this.pointer;
    this.restPlace = { x, y };
    this.restSince = this.object.game.time.now;
  }

  private follow(): void {
    const { object, options } = this;
    const { centered = false, along = 'both' } = options;
    if (along === 'none') return;
    const finger = this.fingerInParent();
    if (centered) object.centerX = finger.x;
    else object.x = finger.x + this.offsetX;
    if (along === 'horizontal') return;
    if (centered) object.centerY = finger.y;
    else object.y = finger.y + this.offsetY;
  }

  private fingerInParent(): PointLike {
    const place = placeOnWorld(this.object, this.pointer);
    return this.object.parent?.toLocal(place) ?? place;
  }

  private tell(event: 'onDragStart' | 'onDragUpdate' | 'onDragStop'): void {
    this.object.events.send(event, this.object, this.pointer);
  }
}
