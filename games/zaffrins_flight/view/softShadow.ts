import { Graphics } from 'engine/display/Graphics';
import type { Game } from 'engine/Game';
import type { Rectangle } from 'engine/geometry';

const SHADOW_COLOR = 0x2a1608;
/** Seen as an even change, and few enough to be drawn in one go with the pictures: more would halt the first turn for a shader. */
const STRIPS = 48;

/** A shadow over an area that changes from its left edge, or its upper one, to the other: `darkness` takes 0 to 1. */
export function softShadow(game: Game, { x, y, width, height }: Rectangle, from: 'left' | 'top', darkness: (part: number) => number): Graphics {
  const shadow = new Graphics(game);
  for (let strip = 0; strip < STRIPS; strip++) {
    shadow.beginFill(SHADOW_COLOR, darkness((strip + 0.5) / STRIPS));
    if (from === 'left') shadow.rect(x + (width * strip) / STRIPS, y, width / STRIPS, height);
    else shadow.rect(x, y + (height * strip) / STRIPS, width, height / STRIPS);
  }
  return shadow.endFill();
}
