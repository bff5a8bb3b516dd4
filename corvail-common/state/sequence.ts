import type { BaseState } from 'corvail-common/state/BaseState';

/** Runs what a screen plays through, and ends it silently with the screen. A real error still reaches the page. */
export function playThrough(sequence: Promise<unknown>): void {
  sequence.catch((reason: unknown) => {
    if (reason !== undefined) throw reason;
  });
}

/** Gives what the step gives. When the screen has ended meanwhile, it rejects without a reason, as all waits do. */
export async function whileOpen<T>({ shutdownSignal }: Pick<BaseState, 'shutdownSignal'>, step: Promise<T>): Promise<T> {
  const result = await step;
  return shutdownSignal.disposed ? Promise.reject<T>() : result;
}
