import { Easing } from 'engine/Easing';
import type { DisplayObject } from 'engine/display/DisplayObject';

const SWELL_MS = 100;
const SETTLE_MS = 180;

/**
 * Has something new swell for a moment, about its middle, so that nobody taps again for it. `rest` is its usual scale,
 * for what may be tapped while it still swells.
 */
export function pop(object: DisplayObject, swell = 1.16, rest = object.scale.x): void {
  const { centerX, centerY } = object;
  object.game.tweens.sequence(object, [
    { values: { scale: rest * swell, centerX, centerY }, duration: SWELL_MS, easing: Easing.Quad.Out },
    { values: { scale: rest, centerX, centerY }, duration: SETTLE_MS, easing: Easing.Back.Out },
  ]);
}
