import { SignalCore, type Listener } from 'engine/SignalCore';

/** One listener of a `Signal`, as it was added; `remove` takes it off again. */
export class SignalBinding<A extends unknown[] = unknown[]> implements Listener<A> {
  constructor(
    readonly listener: (...args: A) => void,
    readonly context: object | undefined,
    readonly signal: Signal<A>,
    readonly addOnce = false,
  ) {}

  get owner(): object | undefined {
    return this.context;
  }

  get once(): boolean {
    return this.addOnce;
  }

  remove(): void {
    this.signal.removeBinding(this);
  }
}

/**
 * The framework's own events. Unlike an engine signal it keeps every addition, the same listener included, and a
 * listener that is added during a dispatch is called in that same dispatch.
 */
export class Signal<A extends unknown[] = unknown[]> {
  private readonly core = new SignalCore<A, SignalBinding<A>>();

  get active(): boolean {
    return this.core.active;
  }

  get bindings(): readonly SignalBinding<A>[] {
    return this.core.listeners;
  }

  /** Gives nothing once the signal is disposed. */
  add(listener: (...args: A) => void, context?: object): SignalBinding<A> | undefined {
    return this.bind(new SignalBinding(listener, context, this));
  }

  addOnce(listener: (...args: A) => void, context?: object): SignalBinding<A> | undefined {
    return this.bind(new SignalBinding(listener, context, this, true));
  }

  removeBinding(binding: SignalBinding<A>): void {
    this.core.remove(binding);
  }

  dispatch(...args: A): void {
    this.core.dispatch(args, true);
  }

  dispose(): void {
    this.core.dispose();
  }

  private bind(binding: SignalBinding<A>): SignalBinding<A> | undefined {
    if (!this.active) return undefined;
    this.core.append(binding);
    return binding;
  }
}
