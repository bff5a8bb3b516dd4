import type { Game } from 'engine/Game';

/** A screen by its key, or with what it is started with. */
export type WantedState = string | readonly [key: string, ...args: unknown[]];

/** The first start after the loading screen goes to this screen instead, whether its key is in capitals or not. For development and tests. */
export function startAt(game: Game, wanted: WantedState): void {
  const { state } = game;
  const [name, ...args] = typeof wanted === 'string' ? [wanted] : wanted;
  const start = state.start.bind(state);
  state.start = (asked, ...askedArgs) => {
    // Nothing is on yet: this is the loading screen itself.
    if (state.currentKey === null) return start(asked, ...askedArgs);
    const keys = screensOf(game);
    const key = keys.find((each) => each.toLowerCase() === name.toLowerCase());
    if (key === undefined) throw new Error(`There is no screen "${name}", only ${keys.join(', ')}.`);
    state.start = start;
    start(key, ...args);
  };
}

/** The keys of all screens that a game has. */
export const screensOf = ({ state }: Game): string[] => [...new Set([...state['classes'].keys(), ...state['fetches'].keys()])];
