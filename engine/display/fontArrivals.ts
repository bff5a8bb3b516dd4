import { CanvasTextMetrics } from 'pixi.js';

let arrivals = 0;

if (typeof document !== 'undefined') document.fonts?.addEventListener('loadingdone', fontArrived);

/** Rises whenever a font has arrived: what was measured before doesn't hold any more. */
export function fontArrivals(): number {
  return arrivals;
}

/** For a font that was added ready loaded: the page raises no event for it. */
export function fontArrived(): void {
  CanvasTextMetrics.clearMetrics();
  arrivals++;
}
