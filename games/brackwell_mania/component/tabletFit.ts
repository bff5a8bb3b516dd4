import type { Game } from 'engine/Game';

/** How much smaller than on phones something is that goes by the width: on squarer screens it would take up all the height. */
export const tabletFit = ({ width, height }: Game): number => Math.min(1, (9 * height) / (16 * width));
