import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Game } from 'engine/Game';

/** The squarest screen, width to height, that is laid out as a phone's. */
const PHONE = 9 / 16;

/** How much smaller than on phones something is that goes by the width: on a tablet it would take up all the height. */
export const tabletFit = ({ width, height }: Game): number => Math.min(1, PHONE / (width / height));

/** The largest size, in proportion, that fits inside the box. */
export function scaleToBounds(object: DisplayObject, maxWidth: number, maxHeight: number, _isPicture?: boolean): void {
  scaleTo(object, Math.min(maxWidth / object.naturalWidth, maxHeight / object.naturalHeight));
}

/** The smallest size, in proportion, that covers the box. */
export function scaleToCover(object: DisplayObject, width: number, height: number): void {
  scaleTo(object, Math.max(width / object.naturalWidth, height / object.naturalHeight));
}

export function scaleToSingleBound(object: DisplayObject, width: number): void {
  scaleTo(object, width / object.naturalWidth);
}

function scaleTo(object: DisplayObject, scale: number): void {
  // An object with nothing to measure keeps its scale.
  if (Number.isFinite(scale)) object.scale.set(scale, scale);
}
