/*
 * Hands the two stores down the component tree through a context, which is null where no provider
 * stands above.
 */
import { createContext } from 'preact';
import type { GameStore } from 'games/trivia_game/store/GameStore';
import type { QuizStore } from 'games/trivia_game/store/QuizStore';

/** What every screen gets. */
export interface StoreProps {
  gameStore: GameStore;
  quizStore: QuizStore;
}

export const Stores = createContext<StoreProps | null>(null);
export const StoreProvider = Stores.Provider;
