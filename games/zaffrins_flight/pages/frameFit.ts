import type { Game } from 'engine/Game';

/** The squarest screen, width to height, on which a page's pictures and buttons have their full size. */
const FRAME = 9 / 16;

/** How much smaller pictures and buttons are on a squarer screen, such as a tablet's. */
export const frameFit = ({ width, height }: Game): number => Math.min(1, FRAME / (width / height));
