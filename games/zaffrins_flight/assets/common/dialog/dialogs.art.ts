import type { Artwork } from 'tools/art/recipe';
import { cornerVines, plate, watermark, type Tint } from 'games/zaffrins_flight/art/frames';
import { FLAT, LIGHT, PAINTS, printed } from 'games/zaffrins_flight/art/paint';
import { cloud } from 'games/zaffrins_flight/art/scenery';
import { flyingShip } from 'games/zaffrins_flight/art/ship';
import { drawing } from 'tools/art/svg';

const IVORY: Tint = [
  [0.87, 0.78, 0.6],
  [1, 0.98, 0.92],
];

const panel = (width: number, height: number, ...print: string[]): string =>
  drawing(width, height, LIGHT, plate(0, 0, width, height, PAINTS.ivory[4]), ...print, cornerVines(width, height, 24));

/** Most questions are short: between them and the answers the flying boat drifts by, faint enough to write on. */
const drifting = (): string =>
  watermark(IVORY, cloud(270, 650, { scale: 0.9 }), flyingShip(486, 610, { scale: 0.32, angle: -5 }), cloud(706, 610, { scale: 0.7 }), cloud(550, 706, { scale: 0.7 }), cloud(424, 716, { scale: 0.58 }));

export default {
  'dialog_bg.png': () => printed(panel(972, 1040, drifting()), { print: FLAT }),
  'dialog_large.png': () => printed(panel(972, 900)),
} satisfies Artwork;
