import type { Graphics } from 'engine/display/Graphics';
import type { Rectangle } from 'engine/geometry';

const SHADOW_COLOR = 0x2a1608;
/** More can't be told from an even change. */
const STRIPS = 48;

/** Fills an area with a shadow that changes from its left edge, or its upper one, to the other: `darkness` takes 0 to 1. */
export function softShadow(shading: Graphics, { x, y, width, height }: Rectangle, from: 'left' | 'top', darkness: (part: number) => number): void {
  for (let strip = 0; strip < STRIPS; strip++) {
    shading.beginFill(SHADOW_COLOR, darkness((strip + 0.5) / STRIPS));
    if (from === 'left') shading.rect(x + (width * strip) / STRIPS, y, width / STRIPS, height);
    else shading.rect(x, y + (height * strip) / STRIPS, width, height / STRIPS);
  }
  shading.endFill();
}
