import { signal } from '@preact/signals';

export interface GameCard {
  readonly bundle: string;
  readonly name: string;
  readonly invitation: string;
}

export const GAMES: readonly GameCard[] = [
  { bundle: 'zaffrins_flight', name: 'Zaffrin’s Flight', invitation: 'A storybook to page through together' },
  { bundle: 'kovarra', name: 'Kovarra', invitation: 'Build a rocket, win the race' },
  { bundle: 'brackwell_mania', name: 'Brackwell Devaz', invitation: 'Seven toys, seven games, one thief' },
  { bundle: 'trivia_game', name: 'Trivia', invitation: 'What do you know about this land?' },
];

/** The bundles that can be played; null until the server has told. */
export const playable = signal<readonly string[] | null>(null);

export async function findPlayable(): Promise<void> {
  const response = await fetch('/playable.json');
  playable.value = await response.json();
}
