/*
 * Sizes a plate of three pieces by each join method and compares the middle and the whole with
 * worked-out lengths. The ends measure 60 and 40 and a tile 40, so a fresh plate is 140 long. The
 * middle is measured in the plate's own units, the whole in those of its parent.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import type { Game } from 'engine/Game';
import { addPicture, testGame } from 'engine/testing';
import { JoinMethod, ThreePieceImage } from './ThreePieceImage';

let game: Game;
beforeEach(() => {
  game = testGame();
  // As long across as along, so that one set serves both directions.
  addPicture(game, 'first', 60, 60);
  addPicture(game, 'middle', 40, 40);
  addPicture(game, 'last', 40, 40);
});
afterEach(() => game.destroy());

const { TILED_HORIZONTALLY, TILED_VERTICALLY, STRETCHED_HORIZONTALLY, STRETCHED_VERTICALLY } = JoinMethod;

it.each([
  [TILED_HORIZONTALLY, 1, 250, 0, 160, 260],
  [TILED_HORIZONTALLY, 1, 250, 10, 200, 300],
  [TILED_VERTICALLY, 0.5, 250, 0, 400, 250],
  // Its three tiles come out a hair longer than three.
  [TILED_HORIZONTALLY, 0.7, 154, 0, 120, 154],
  [STRETCHED_HORIZONTALLY, 1, 250, 0, 150, 250],
  [STRETCHED_VERTICALLY, 0.5, 250, 5, 420, 260],
  [STRETCHED_VERTICALLY, 1, 50, 0, 0, 100],
  [TILED_HORIZONTALLY, 1, 50, 0, 0, 100],
])('join %d at scale %d: %d + 2 x %d gives a middle of %d and a total of %d', (method, scale, size, padding, middle, total) => {
  const plate = new ThreePieceImage(game, ['first', 'middle', 'last'], method);
  const length = [TILED_HORIZONTALLY, STRETCHED_HORIZONTALLY].includes(method) ? 'width' : 'height';
  expect(plate[length]).toBe(140);
  plate.scale.set(scale);
  const extra = plate.add(game.make.group());
  // The detour over 1000 shows that a length does not build on the one before.
  plate.resize(1000);
  plate.resize(size, padding);
  expect(extra.exists).toBe(false);
  // At scale 0.5 the ends take 50 of 250; the other 200 are 400 in the plate's units.
  expect(plate.middlePiece[length]).toBeCloseTo(middle);
  expect(plate[length]).toBeCloseTo(total);
});
