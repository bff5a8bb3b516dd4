import { EngineSignal } from 'engine/EngineSignal';

/** A signal of the whole screen, such as a press anywhere: when a state ends, it drops what that state listened with. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- as for every engine signal
export class ScreenSignal<A extends any[] = any[]> extends EngineSignal<A> {
  private readonly lasting = new WeakSet<object>();

  /** Stays across states, until it is removed. */
  addLasting(listener: (...args: A) => void, owner?: object): void {
    this.remove(listener, owner);
    const entry = { listener, owner, once: false };
    this.lasting.add(entry);
    this.core.append(entry);
  }

  endState(): void {
    for (const entry of [...this.core.listeners]) {
      if (!this.lasting.has(entry)) this.core.remove(entry);
    }
  }
}
