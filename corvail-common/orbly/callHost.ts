import type { Game } from 'engine/Game';
import { cancellable, type CancelSignal } from 'corvail-common/util/cancellable';

export const HOST_TIMEOUT_MS = 10_000;
/** For answers that the party shouldn't notice waiting for: a grant, the end of a timing. */
export const SHORT_HOST_TIMEOUT_MS = 2_000;

let game: Game | undefined;
let silent = false;

/** Host calls are timed on the running game's clock, which stands still while the host shows a card of its own. */
export function useHostGame(running: Game): void {
  game = running;
}

export const hostGame = (): Game | undefined => game;

/** Whether the host left the last call that was waited for without any answer, a refusal included. */
export const isHostSilent = (): boolean => silent;

/**
 * Makes a host call that the game waits for. Whatever the host does, this settles: a call that throws rejects, an
 * answer that is no promise counts as it is, and no answer in time rejects. The cancel signal ends only the wait: the
 * call is made in any case.
 */
export function callHost<T>(call: () => T | Promise<T>, timeoutMs = HOST_TIMEOUT_MS, cancel?: CancelSignal): Promise<T> {
  const answer = startHostCall(call);
  answer.catch(() => {});
  return cancellable<T>(cancel, (end) => {
    const forget = after(timeoutMs, () => {
      silent = true;
      end(Promise.reject(new Error(`The host gave no answer in ${timeoutMs} ms.`)));
    });
    const settle = (): void => {
      silent = false;
      forget();
      end(answer);
    };
    answer.then(settle, settle);
    return forget;
  });
}

/** Makes a host call that no screen waits for, at once; a call that throws rejects like one that is refused. */
export async function startHostCall<T>(call: () => T | Promise<T>): Promise<T> {
  return call();
}

/** Makes a host call whose outcome changes nothing. */
export function tellHost(call: () => unknown): void {
  startHostCall(call).catch(() => {});
}

/** Until the first screen begins there is no game time, and the page's counts. Gives what takes the timer back. */
function after(ms: number, callback: () => void): () => void {
  if (game) {
    const event = game.time.onceLasting(ms, callback);
    return () => event.remove();
  }
  const timer = setTimeout(callback, ms);
  return () => clearTimeout(timer);
}
