import { atlas, picture, sheet, type AtlasRecipe, type PictureOptions, type PictureRecipe, type SheetRecipe } from 'tools/art/recipe';
import { linear } from 'tools/art/svg';
import type { Ramps } from 'tools/art/render/colour';
import type { PrintStyle } from 'tools/art/render/print';

/** The storybook's paints, each from shadow to light. */
export const PAINTS = {
  ivory: ['#5d4930', '#917856', '#c6ab7e', '#e9d6ac', '#f8edd0', '#fffaec'],
  stone: ['#26262c', '#474b53', '#757a7e', '#a5a59a', '#d0cebc', '#f2eee0'],
  red: ['#4a1012', '#7a1a18', '#a62c24', '#c94a36', '#e27d5c', '#f3b898'],
  ember: ['#55210f', '#8f3d17', '#c2602a', '#e28742', '#f3b478', '#fbdfba'],
  gold: ['#5e3510', '#96601a', '#c98a2b', '#e6ad40', '#f5cc6c', '#fdeaae'],
  brown: ['#3a2012', '#5f3719', '#865430', '#ab794b', '#cfa375', '#ecd0a4'],
  moss: ['#22351a', '#3b5426', '#5b7a35', '#83a04c', '#b0c377', '#dbe2ad'],
  night: ['#101b34', '#20365a', '#3c5f87', '#6a92b0', '#a2c1cb', '#d8e6de'],
  plum: ['#2f1c38', '#51305a', '#7b4f80', '#a8749f', '#d09cc0', '#eec4de'],
} satisfies Ramps;

export type Paint = keyof typeof PAINTS;

export const INK = '#3a2314';

/** One width for every drawn outline, at the size at which the phone shows it. */
export const LINE = 5;
/** One radius for every corner that isn't sharp. */
export const CORNER = 22;

const STYLE: PrintStyle = { ink: INK, paints: PAINTS, lines: 0.9, hatching: 6 };

/** Without hatching, for small things that are read. */
export const FLAT: PrintStyle = { ...STYLE, hatching: 0 };

const options = (more: PictureOptions): PictureOptions => ({ colours: 64, print: STYLE, ...more });

/** Pictures printed the storybook's way. */
export const printed = (svg: string, more: PictureOptions = {}): PictureRecipe => picture(svg, options(more));
export const printedSheet = (frames: string[], more: PictureOptions = {}): SheetRecipe => sheet(frames, options(more));
export const printedAtlas = (frames: { name: string; svg: string }[], more: PictureOptions = {}): AtlasRecipe => atlas(frames, options(more));

/** A fill lit from the top left: `lit('red', 3)` is the red's fourth tone between its neighbours. Needs `LIGHT`. */
export const lit = (paint: Paint, tone: 1 | 2 | 3 | 4): string => `url(#${paint}${tone})`;

/** The gradients that `lit` names; one for each drawing. */
export const LIGHT = Object.entries(PAINTS)
  .flatMap(([name, tones]) =>
    [1, 2, 3, 4].map((tone) =>
      linear(
        `${name}${tone}`,
        [
          [0.05, tones[tone + 1]],
          [0.5, tones[tone]],
          [0.95, tones[tone - 1]],
        ],
        [0.1, 0, 0.9, 1],
      ),
    ),
  )
  .join('');
