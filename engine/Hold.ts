import type { DisplayObject } from 'engine/display/DisplayObject';
import { Drag } from 'engine/Drag';
import { isOver } from 'engine/hitTest';
import type { Pointer } from 'engine/Pointer';

/** One press that an object took, until the finger lifts. Once the object's input was switched off, nothing more comes of it. */
export class Hold {
  private readonly offCount: number;
  private drag: Drag | null = null;
  private isInside = true;

  constructor(readonly object: DisplayObject, private readonly pointer: Pointer) {
    this.offCount = object.inputOffCount;
  }

  get isOn(): boolean {
    const { object } = this;
    if (!object.exists || object.inputOffCount !== this.offCount) return false;
    for (let above: DisplayObject | null = object; above; above = above.parent) if (above.ignoresInput) return false;
    return true;
  }

  get isDragging(): boolean {
    return this.isOn && (this.drag?.isOn ?? false);
  }

  /** Nobody waits for the finger: it drags nothing or has come to rest, and the object isn't there to be pressed. */
  get isIdle(): boolean {
    if (!this.isOn) return true;
    if (this.drag?.isOn) return this.drag.isResting;
    const { events, parent } = this.object;
    return !events.hasPressListeners && !parent?.events.hasChildPressListeners;
  }

  /** `mayDrag`: no other finger drags the object already. */
  press(mayDrag: boolean): void {
    if (!this.isOn) return;
    const { object, pointer } = this;
    const { parent } = object;
    object.events.send('onPress', object, pointer);
    parent?.events.send('onChildPress', object, pointer);
    if (!mayDrag || !object.draggable || !this.isOn) return;
    this.drag = new Drag(object, pointer);
    this.drag.start();
  }

  move(): void {
    if (!this.isOn) return;
    const { object, pointer } = this;
    this.drag?.move();
    const isInside = isOver(object, pointer);
    if (isInside === this.isInside) return;
    this.isInside = isInside;
    object.events.send(isInside ? 'onOver' : 'onOut', object, pointer);
  }

  /** `isCancelled`: the browser took the finger away. */
  release(isCancelled: boolean): void {
    const { object, pointer } = this;
    if (!this.isOn) {
      object.letGo();
      return;
    }
    const { parent } = object;
    const isInside = !isCancelled && isOver(object, pointer);
    this.drag?.stop();
    object.events.send('onRelease', object, pointer);
    if (isInside) object.events.send('onReleaseOver', object, pointer);
    parent?.events.send('onChildRelease', object, pointer);
  }
}
