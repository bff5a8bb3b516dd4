import { signal } from '@preact/signals';
import { Constants } from 'games/trivia_game/Constants';

/** Where the party is: the path in the page address's fragment. `visit` tells two visits of one path apart. */
export const place = signal({ path: Constants.ROUTE_HOME, visit: 0 });

function show(path: string): void {
  place.value = { path, visit: place.value.visit + 1 };
}

/** The game opens at the home card, whatever the address says. */
export function startNavigation(): void {
  replacePath(Constants.ROUTE_HOME);
  // For steps back and forward. The game's own steps are shown by the time their event comes.
  addEventListener('hashchange', () => {
    const path = location.hash.slice(1) || Constants.ROUTE_HOME;
    if (path !== place.value.path) show(path);
  });
}

/** Goes to a path. The path already shown is built anew. */
export function pushPath(path: string): void {
  location.hash = path;
  show(path);
}

/** Goes to a path and leaves no way back to the current one. */
export function replacePath(path: string): void {
  location.replace(`#${path}`);
  show(path);
}

/** Half a character, as a cut emoji leaves it, can't stand in an address. */
export const questionPath = (questionId: string): string =>
  Constants.ROUTE_QUESTION + encodeURIComponent(questionId.replace(/\p{Surrogate}/gu, '\ufffd'));
