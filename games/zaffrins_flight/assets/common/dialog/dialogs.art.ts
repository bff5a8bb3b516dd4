import type { Artwork } from 'tools/art/recipe';
import { cornerVines, plate } from 'tools/art/storybook/frames';
import { PAINTS, printed } from 'tools/art/storybook/paint';
import { drawing } from 'tools/art/svg';

const panel = (width: number, height: number): string => drawing(width, height, plate(0, 0, width, height, PAINTS.ivory[4]), cornerVines(width, height, 24));

export default {
  'dialog_bg.png': () => printed(panel(972, 1040)),
  'dialog_large.png': () => printed(panel(972, 900)),
} satisfies Artwork;
