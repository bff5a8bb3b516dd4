/** One listener of a signal. `owner` is what it is called on; a `once` listener leaves the list before it runs. */
export interface Listener<A extends unknown[]> {
  readonly listener: (...args: A) => void;
  readonly owner?: object;
  readonly once: boolean;
}

interface Walk {
  next: number;
  end: number;
}

/**
 * The ordered list of listeners behind every kind of signal. It may be changed, dispatched again or disposed
 * while a dispatch goes on: nobody is skipped, and what was removed is not called.
 */
export class SignalCore<A extends unknown[], L extends Listener<A> = Listener<A>> {
  private list: L[] | null = [];
  private readonly walks: Walk[] = [];

  get active(): boolean {
    return this.list !== null;
  }

  /** In order of adding; empty once disposed. */
  get listeners(): readonly L[] {
    return this.list ?? [];
  }

  append(listener: L): void {
    this.list?.push(listener);
  }

  remove(listener: L): void {
    const index = this.list?.indexOf(listener) ?? -1;
    if (index < 0) return;
    this.list?.splice(index, 1);
    for (const walk of this.walks) {
      if (index < walk.next) walk.next--;
      if (index < walk.end) walk.end--;
    }
  }

  /**
   * `callsAdded`: listeners added on the way are called in this same dispatch rather than from the next one on. One that
   * throws stops neither the others nor the caller; its error reaches the page as an uncaught one.
   */
  dispatch(args: A, callsAdded: boolean): void {
    if (!this.list?.length) return;
    const walk: Walk = { next: 0, end: callsAdded ? Infinity : this.list.length };
    this.walks.push(walk);
    while (this.list && walk.next < Math.min(walk.end, this.list.length)) {
      const entry: L = this.list[walk.next++];
      if (entry.once) this.remove(entry);
      call(entry, args);
    }
    this.walks.splice(this.walks.indexOf(walk), 1);
  }

  /** For good: from now on nothing is kept and nothing is called. */
  dispose(): void {
    this.list = null;
  }
}

function call<A extends unknown[]>({ listener, owner }: Listener<A>, args: A): void {
  try {
    listener.apply(owner, args);
  } catch (error) {
    queueMicrotask(() => {
      throw error;
    });
  }
}
