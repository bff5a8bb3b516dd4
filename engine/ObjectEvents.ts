import type { DisplayObject } from 'engine/display/DisplayObject';
import { EngineSignal } from 'engine/EngineSignal';
import type { Pointer } from 'engine/Pointer';

export type ObjectSignal = EngineSignal<[object: DisplayObject, pointer: Pointer]>;

export type ObjectEventName =
  | 'onPress' | 'onRelease' | 'onReleaseOver' | 'onOver' | 'onOut' | 'onChildPress' | 'onChildRelease'
  | 'onDragStart' | 'onDragUpdate' | 'onDragStop';

/** What fingers do to one display object. A signal is made when it is first asked for: most objects never hear any. */
export class ObjectEvents {
  private readonly signals = new Map<ObjectEventName, ObjectSignal>();
  private disposed = false;

  get onPress(): ObjectSignal { return this.signal('onPress'); }
  /** The end of a press that this object took, wherever the finger lifts. */
  get onRelease(): ObjectSignal { return this.signal('onRelease'); }
  /** The same, but only with the finger still on the object. Comes after `onRelease`. */
  get onReleaseOver(): ObjectSignal { return this.signal('onReleaseOver'); }
  /** The mouse comes over the object, or the finger that holds it comes back. */
  get onOver(): ObjectSignal { return this.signal('onOver'); }
  get onOut(): ObjectSignal { return this.signal('onOut'); }
  /** A direct child took a press. The child comes as the object. */
  get onChildPress(): ObjectSignal { return this.signal('onChildPress'); }
  get onChildRelease(): ObjectSignal { return this.signal('onChildRelease'); }
  get onDragStart(): ObjectSignal { return this.signal('onDragStart'); }
  /** Each move of the dragging finger, its place at the press included. */
  get onDragUpdate(): ObjectSignal { return this.signal('onDragUpdate'); }
  get onDragStop(): ObjectSignal { return this.signal('onDragStop'); }

  get hasPressListeners(): boolean {
    return this.isHeard('onPress', 'onRelease', 'onReleaseOver');
  }

  get hasChildPressListeners(): boolean {
    return this.isHeard('onChildPress', 'onChildRelease');
  }

  send(name: ObjectEventName, object: DisplayObject, pointer: Pointer): void {
    this.signals.get(name)?.dispatch(object, pointer);
  }

  dispose(): void {
    this.disposed = true;
    for (const signal of this.signals.values()) signal.dispose();
  }

  private isHeard(...names: ObjectEventName[]): boolean {
    return names.some((name) => (this.signals.get(name)?.count ?? 0) > 0);
  }

  private signal(name: ObjectEventName): ObjectSignal {
    let signal = this.signals.get(name);
    if (!signal) {
      signal = new EngineSignal();
      if (this.disposed) signal.dispose();
      this.signals.set(name, signal);
    }
    return signal;
  }
}
