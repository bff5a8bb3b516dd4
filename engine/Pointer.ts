import type { DisplayObject } from 'engine/display/DisplayObject';

/** One finger on the page, or the mouse. Its places are in the game's units, from the top left of the view. */
export class Pointer {
  x = 0;
  y = 0;
  pressX = 0;
  pressY = 0;
  isDown = false;
  /** Whether it is over the game's picture. */
  inside = false;
  /** What took its press, until the release has been told. */
  target: DisplayObject | null = null;

  constructor(readonly id: number) {}
}
