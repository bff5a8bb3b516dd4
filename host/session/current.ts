/*
 * Keeps the one session that is open and feeds it the phone's motion. A game's page calls
 * `connectGame` as it loads, which clears away what the page before it left and returns the new
 * session as its line to the host.
 */
import { effect, signal } from '@preact/signals';
import { gameEvents } from '../bridge/names';
import type { GamePage } from '../bridge/line';
import { MOTION_INTERVAL_MS, readMotion } from '../devices/motion';
import { endCamera } from '../devices/camera';
import { clearReports } from '../reports';
import { GameSession } from './GameSession';
import { phone } from './phone';

/** The session of the game in the phone; each load of its page starts a new one. */
export const session = signal<GameSession | null>(null);

export function connectGame(page: GamePage): GameSession {
  clearReports();
  endCamera();
  // Whatever still waits for an answer from the earlier page gets null instead of waiting for
  // ever.
  phone.question.value?.answer(null);
  session.value = new GameSession(phone.game.value ?? '', page);
  return session.value;
}

export function endSession(): void {
  session.value = null;
  endCamera();
  phone.question.value?.answer(null);
}

// Runs again whenever the session changes, and the returned function first stops the timer of the
// one before.
effect(() => {
  const open = session.value;
  if (!open) return;
  const timer = setInterval(() => {
    // The sensors are read only for a game that listens.
    const motion = open.hears(gameEvents.DEVICE_ON_MOTION_CHANGED) && readMotion();
    if (motion) open.raise(gameEvents.DEVICE_ON_MOTION_CHANGED, motion);
  }, MOTION_INTERVAL_MS);
  return () => clearInterval(timer);
});
