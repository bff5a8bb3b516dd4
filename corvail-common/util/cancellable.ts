import type { EngineSignal } from 'engine/EngineSignal';
import { Signal } from 'corvail-common/component/Signal';

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- whatever a signal carries, only that it fires counts here
type AnySignal = EngineSignal | Signal<any[]>;

/** Ends waits before their time, as a rule a screen's `shutdownSignal`. */
export type CancelSignal = AnySignal;

/**
 * A wait that rejects, without a reason, when the cancel signal fires or has ended before. `start` begins the wait and
 * gives what lets go of it again.
 */
export function cancellable<T>(
  cancel: CancelSignal | undefined,
  start: (end: (value: T | Promise<T>) => void) => () => void,
): Promise<T> {
  return quiet(new Promise<T>((resolve, reject) => {
    if (cancel && !isLive(cancel)) {
      reject();
      return;
    }
    let release = (): void => {};
    const ignoreCancel = cancel && listenOnce(cancel, () => {
      release();
      reject();
    });
    try {
      // The source may end within `start`, as a loader does that has nothing to fetch.
      release = start((value) => {
        ignoreCancel?.();
        resolve(value);
      });
    } catch (error) {
      ignoreCancel?.();
      reject(error);
    }
  }));
}

/** A wait that nobody listens to any more may be cancelled without an error on the page. */
export function quiet<T>(promise: Promise<T>): Promise<T> {
  promise.catch(() => {});
  return promise;
}

/** Gives what takes the listener off again. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- as above
export function listenOnce(signal: AnySignal, listener: (...values: any[]) => void): () => void {
  if (signal instanceof Signal) {
    const binding = signal.addOnce(listener);
    return () => binding?.remove();
  }
  signal.addOnce(listener);
  return () => signal.remove(listener);
}

function isLive(signal: AnySignal): boolean {
  return signal instanceof Signal ? signal.active : !signal.disposed;
}
