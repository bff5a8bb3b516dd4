import type { Game } from 'engine/Game';

const ANSWER_MS = 400;

/** Whoever taps on and on would answer a question before it can be read. To be asked during a press. */
export const isTappingOn = (game: Game): boolean => game.input.sincePress < ANSWER_MS;
