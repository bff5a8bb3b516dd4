import { SignalCore, type Listener } from 'engine/SignalCore';

/** What the engine reports by: the same function and owner is kept only once, and what a dispatch adds waits for the next. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- a signal without declared values takes any listener
export class EngineSignal<A extends any[] = any[]> {
  protected readonly core = new SignalCore<A>();

  get count(): number {
    return this.core.listeners.length;
  }

  get disposed(): boolean {
    return !this.core.active;
  }

  /** The listener is called on its owner, when it has one. */
  add(listener: (...args: A) => void, owner?: object): void {
    if (!this.has(listener, owner)) this.core.append({ listener, owner, once: false });
  }

  addOnce(listener: (...args: A) => void, owner?: object): void {
    if (!this.has(listener, owner)) this.core.append({ listener, owner, once: true });
  }

  has(listener: (...args: A) => void, owner?: object): boolean {
    return this.find(listener, owner) !== undefined;
  }

  remove(listener: (...args: A) => void, owner?: object): void {
    const found = this.find(listener, owner);
    if (found) this.core.remove(found);
  }

  /** All listeners, or only those of one owner. */
  removeAll(owner?: object): void {
    for (const entry of [...this.core.listeners]) {
      if (owner === undefined || entry.owner === owner) this.core.remove(entry);
    }
  }

  dispatch(...args: A): void {
    this.core.dispatch(args, false);
  }

  dispose(): void {
    this.core.dispose();
  }

  private find(listener: (...args: A) => void, owner?: object): Listener<A> | undefined {
    return this.core.listeners.find((entry) => entry.listener === listener && entry.owner === owner);
  }
}
