/** The scene that is built twice, on the engine and on bare PixiJS, to see what the engine costs. */
export const SPRITES = 500;
export const TWEENS = 50;
/** Each group holds so many sprites and, but for the last, the next group. */
export const SPRITES_PER_GROUP = 25;
/** A tween goes there and back in twice this time. */
export const TWEEN_MS = 1500;

/** Where a sprite stands in its group, and how it moves. */
export function placeOf(index: number): { x: number; y: number; spin: number } {
  return { x: (index * 197) % 900, y: (index * 331) % 1300, spin: ((index % 7) - 3) * 0.5 };
}

/** Groups sway, each a little in the one that holds it. */
export function swayAt(ms: number, depth: number): number {
  return Math.sin(ms / 700 + depth) * 6;
}
