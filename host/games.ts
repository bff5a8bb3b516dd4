import { signal } from '@preact/signals';
import toys from './assets/games/brackwell_mania.svg';
import space from './assets/games/kovarra.svg';
import quiz from './assets/games/trivia_game.svg';
import book from './assets/games/zaffrins_flight.svg';

export interface GameCard {
  /** The game's folder. */
  readonly bundle: string;
  readonly name: string;
  readonly invitation: string;
  /** Its figures stand at the right, the words go before them. */
  readonly picture: string;
}

export const GAMES: readonly GameCard[] = [
  { bundle: 'zaffrins_flight', name: 'Zaffrin’s Flight', invitation: 'A storybook to page through together', picture: book },
  { bundle: 'kovarra', name: 'Kovarra', invitation: 'Build a rocket, win the race', picture: space },
  { bundle: 'brackwell_mania', name: 'Brackwell Devaz', invitation: 'Seven toys, seven games, one thief', picture: toys },
  { bundle: 'trivia_game', name: 'Trivia', invitation: 'What do you know about this land?', picture: quiz },
];

/** The bundles that can be played; null until the server has told. */
export const playable = signal<readonly string[] | null>(null);

export async function findPlayable(): Promise<void> {
  const response = await fetch('/playable.json');
  playable.value = await response.json();
}
