import type { Clock } from 'engine/Clock';

export const HOST_TIMEOUT_MS = 10_000;
/** For answers that the party shouldn't notice waiting for: a grant, the end of a timing. */
export const SHORT_HOST_TIMEOUT_MS = 2_000;

let clock: Clock | undefined;

/** Host calls are timed on the game's clock, which stands still while the host shows a card of its own. */
export function useHostClock(gameClock: Clock): void {
  clock = gameClock;
}

/**
 * Makes a host call that the game waits for. Whatever the host does, this settles: a call that throws rejects, an
 * answer that is no promise counts as it is, and no answer in time rejects.
 */
export async function callHost<T>(call: () => T | Promise<T>, timeoutMs = HOST_TIMEOUT_MS): Promise<T> {
  let forget = (): void => {};
  const silence = new Promise<never>((_, reject) => {
    const timer = clock?.onceLasting(timeoutMs, () => reject(new Error(`The host gave no answer in ${timeoutMs} ms.`)));
    forget = () => timer?.remove();
  });
  try {
    return await Promise.race([call(), silence]);
  } finally {
    forget();
  }
}

/** Makes a host call that no screen waits for, at once; a call that throws rejects like one that is refused. */
export async function startHostCall<T>(call: () => T | Promise<T>): Promise<T> {
  return call();
}

/** Makes a host call whose outcome changes nothing. */
export function tellHost(call: () => unknown): void {
  startHostCall(call).catch(() => {});
}
