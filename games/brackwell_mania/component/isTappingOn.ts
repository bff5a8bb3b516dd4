import type { Game } from 'engine/Game';

const PAUSE_MS = 400;

/** Whoever taps on and on would press what has just come under the finger, unread. To be asked during a press. */
export const isTappingOn = (game: Game, pauseMs = PAUSE_MS): boolean => game.input.pressGap < pauseMs;
