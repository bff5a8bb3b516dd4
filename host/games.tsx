/*
 * Holds the cards of the games on offer and, apart from them, the list of bundles that can be
 * played. The cards are fixed when the module loads; the list is a signal that `findPlayable`
 * fills from the server, so views that read it are drawn again when the answer comes.
 */
import { signal } from '@preact/signals';
import type { ComponentChildren } from 'preact';

export interface GameCard {
  /** The game's folder. */
  readonly bundle: string;
  /**
   * Shown to people only; nothing is looked up by it, unlike `bundle`.
   */
  readonly name: string;
  readonly invitation: string;
  /**
   * A CSS background value, here a gradient from one dark or strong colour to another.
   */
  readonly background: string;
  /** Drawn in a square of 64 units. */
  readonly emblem: ComponentChildren;
}

/**
 * `bundle` must match the folder under `/games/` letter for letter, because the game's page reads
 * it back from its own path. The same text is handed to `gameStore` when saves are read or
 * written. The emblems are bare shapes without an `svg` element around them, so whoever shows one
 * has to supply it, with a view box of 64 by 64.
 */
export const GAMES: readonly GameCard[] = [
  {
    bundle: 'zaffrins_flight',
    name: 'Zaffrin’s Flight',
    invitation: 'A storybook to page through together',
    background: 'linear-gradient(120deg, #33502f, #5b4720)',
    emblem: (
      <>
        <path d="M32 16c-6-5-14-6-22-5v36c8-1 16 0 22 5 6-5 14-6 22-5V11c-8-1-16 0-22 5z" fill="#f6e7c6" />
        <path d="M32 16v36" stroke="#8a5a2b" stroke-width="2.5" />
        <path d="M16 20c4 0 7 1 10 2M16 28c4 0 7 1 10 2M38 30c3-1 6-2 10-2" stroke="#8a5a2b" stroke-width="2.5" stroke-linecap="round" />
        <path d="m43 12 2 5 5 1-4 3 1 6-4-3-5 3 2-6-4-3 5-1z" fill="#d9a441" />
      </>
    ),
  },
  {
    bundle: 'kovarra',
    name: 'Kovarra',
    invitation: 'Build a rocket, win the race',
    background: 'linear-gradient(120deg, #13294f, #0f5268)',
    emblem: (
      <>
        <path d="M32 6c9 8 12 18 10 32H22C20 24 23 14 32 6z" fill="#e9f3ff" />
        <path d="M22 30 12 42v8l11-6zM42 30l10 12v8l-11-6z" fill="#ff8a3c" />
        <circle cx="32" cy="24" r="5" fill="#2c6bd6" />
        <path d="M26 42h12c0 7-3 11-6 16-3-5-6-9-6-16z" fill="#ffd166" />
      </>
    ),
  },
  {
    bundle: 'brackwell_mania',
    name: 'Brackwell Devaz',
    invitation: 'Seven toys, seven games, one thief',
    background: 'linear-gradient(120deg, #b3262e, #8a3b12)',
    emblem: (
      <>
        <path d="M32 8 8 30h48z" fill="#ffd23f" />
        <path d="M32 8 22 30h20z" fill="#fff4d0" />
        <path d="M12 30h40v24H12z" fill="#fff4d0" />
        <path d="M12 30h10v24H12zM42 30h10v24H42z" fill="#2e86de" />
        <path d="M32 36c4 4 5 10 5 18H27c0-8 1-14 5-18z" fill="#7a1f2b" />
      </>
    ),
  },
  {
    bundle: 'trivia_game',
    name: 'Trivia',
    invitation: 'What do you know about this land?',
    background: 'linear-gradient(120deg, #0f6e5c, #1c4f7c)',
    emblem: (
      <>
        <rect x="18" y="8" width="32" height="44" rx="6" fill="#ffffff" opacity="0.45" transform="rotate(9 34 30)" />
        <rect x="14" y="10" width="32" height="44" rx="6" fill="#ffffff" />
        <path d="M24 27c0-5 3-8 7-8s7 3 7 7c0 5-7 6-7 11" stroke="#14806a" stroke-width="4.5" fill="none" stroke-linecap="round" />
        <circle cx="31" cy="45" r="2.8" fill="#14806a" />
      </>
    ),
  },
];

/** The bundles that can be played; null until the server has told. */
export const playable = signal<readonly string[] | null>(null);

/**
 * Replaces the whole list in one step. When the request fails or the body isn't JSON, the promise
 * rejects and `playable` keeps its earlier value, which is null at the first call.
 */
export async function findPlayable(): Promise<void> {
  const response = await fetch('/playable.json');
  playable.value = await response.json();
}
