import { DisplayObject } from 'engine/display/DisplayObject';
import type { Game } from 'engine/Game';
import type { PointLike } from 'engine/geometry';
import { listInSight, onScreen } from 'engine/onScreen';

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

/** Taps the object of that text, name or picture, and lets game time pass. */
export async function tapOn(game: Game, name: string | RegExp, thenMs = 0): Promise<void> {
  const object = onScreen(game, name);
  if (!object) throw new Error(`There is no ${name} on the screen, only ${listInSight(game).join(' | ')}`);
  tap(game, object);
  await game.run(thenMs);
}
