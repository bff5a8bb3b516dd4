import { CanvasTextMetrics } from 'pixi.js';

let arrivals = 0;
let known = -1;

/** Rises whenever a font has arrived: what was measured before doesn't hold any more. */
export function fontArrivals(): number {
  const fonts = typeof document === 'undefined' ? undefined : document.fonts;
  if (!fonts) return 0;
  if (known < 0) fonts.addEventListener('loadingdone', forget);
  // A font that is added ready loaded raises no event.
  if (fonts.size !== known) {
    known = fonts.size;
    forget();
  }
  return arrivals;
}

function forget(): void {
  CanvasTextMetrics.clearMetrics();
  arrivals++;
}
