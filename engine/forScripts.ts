import type { Game } from 'engine/Game';
import * as onScreen from 'engine/onScreen';
import { startAt, type WantedState } from 'engine/startAt';

declare global {
  /** The running game, at hand for tests and in the browser's console; not in what is shipped. */
  var __GAME__: Game;
  /** What can be seen of it. */
  var __SCREEN__: typeof onScreen;
}

/**
 * Hands a game to tests and to the browser's console. `?state=Hub` in the page's address opens that screen
 * after the loading screen, and `?state=["Race",3]` gives it something to start with; `?seed=7` decides all chance. Nothing
 * of this is shipped.
 */
export function openToScripts(game: Game): void {
  Object.assign(globalThis, { __GAME__: game, __SCREEN__: onScreen });
  if (typeof location === 'undefined') return;
  const wishes = new URLSearchParams(location.search);
  const seed = wishes.get('seed');
  if (seed) game.random.seed(Number(seed));
  const wanted = wishes.get('state');
  if (wanted) startAt(game, wanted.startsWith('[') ? (JSON.parse(wanted) as WantedState) : wanted);
}
