// Each of these runs in a page before the page's own scripts.

/** A game's steps come only from whoever drives it, and its clock is its game time. The host's page goes on. */
export function stopTime(): void {
  // A frame has no address yet.
  if (window === top) return;
  window.requestAnimationFrame = () => 0;
  performance.now = () => globalThis.__GAME__?.time.now ?? 0;
}

/** What the quiz and the host leave to chance comes out alike. */
export function seedChance(seed: number): void {
  Math.random = () => (seed = (seed * 16807) % 2147483647) / 2147483647;
}
