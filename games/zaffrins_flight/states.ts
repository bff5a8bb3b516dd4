import type { Screens } from 'corvail-common/state/addScreens';

/** Every screen of the book game. */
export const states: Screens = {
  Load: () => import('games/zaffrins_flight/state/LoadingState'),
  BookState: () => import('games/zaffrins_flight/state/BookState'),
};
