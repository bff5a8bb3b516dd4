import { DisplayObject } from 'engine/display/DisplayObject';
import type { Game } from 'engine/Game';
import type { PointLike } from 'engine/geometry';

// Fingers for tests. Places are in the game's units; several fingers at once have different numbers.

export function press(game: Game, x: number, y: number, finger = 1): void {
  game.input.press(finger, x, y);
}

export function move(game: Game, x: number, y: number, finger = 1): void {
  game.input.move(finger, x, y);
}

export function release(game: Game, x: number, y: number, finger = 1): void {
  game.input.release(finger, x, y);
}

/** A quick touch on a place, or on the middle of an object as it stands on the screen. */
export function tap(game: Game, target: DisplayObject | PointLike): void {
  let { x, y } = target;
  if (target instanceof DisplayObject) {
    const box = target.worldBounds;
    x = box.centerX;
    y = box.centerY;
  }
  press(game, x, y);
  release(game, x, y);
}
