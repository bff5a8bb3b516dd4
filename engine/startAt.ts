import type { Game } from 'engine/Game';

/** A screen by its key, or with what it is started with. */
export type WantedState = string | readonly [key: string, ...args: unknown[]];

/** The first start after the loading screen goes to this screen instead. For development and tests. */
export function startAt({ state }: Game, wanted: WantedState): void {
  const [key, ...args] = typeof wanted === 'string' ? [wanted] : wanted;
  const start = state.start.bind(state);
  state.start = (asked, ...askedArgs) => {
    // Nothing is on yet: this is the loading screen itself.
    if (state.currentKey === null) return start(asked, ...askedArgs);
    state.start = start;
    start(key, ...args);
  };
}
