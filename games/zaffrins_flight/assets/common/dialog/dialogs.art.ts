import type { Artwork } from 'tools/art/recipe';
import { cornerVines, plate, watermark, type Tint } from 'games/zaffrins_flight/art/frames';
import { FLAT, LIGHT, PAINTS, printed } from 'games/zaffrins_flight/art/paint';
import { cloud } from 'games/zaffrins_flight/art/scenery';
import { drawing } from 'tools/art/svg';

const IVORY: Tint = [
  [0.87, 0.78, 0.6],
  [1, 0.98, 0.92],
];

const panel = (width: number, height: number, ...print: string[]): string =>
  drawing(width, height, LIGHT, plate(0, 0, width, height, PAINTS.ivory[4]), ...print, cornerVines(width, height, 24));

/** Clouds drift by between the question and the answers, low and faint enough for a question of four lines. */
const drifting = (): string => watermark(IVORY, cloud(270, 704, { scale: 0.8 }), cloud(706, 694, { scale: 0.6 }), cloud(500, 712, { scale: 0.7 }));

export default {
  'dialog_bg.png': () => printed(panel(972, 1040, drifting()), { print: FLAT }),
  'dialog_large.png': () => printed(panel(972, 900)),
} satisfies Artwork;
