/*
 * Cuts a frame of 100 by 100 into pieces and checks how they are laid out in the new picture. The
 * expected columns and rows are written as sums of piece lengths, which serve both as the list of
 * pieces and, added up, as the size. A spy on `Bitmap.copy` records what was drawn where.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Bitmap } from 'engine/display/Bitmap';
import type { Game } from 'engine/Game';
import { addPicture, testGame } from 'engine/testing';
import { NineSlice } from './NineSlice';

let game: Game;
beforeEach(() => {
  game = testGame();
  addPicture(game, 'plate', 100, 100, ['dark', 'light']);
});
afterEach(() => game.destroy());

// With borders of 20 the centre is 60 wide. A width of 150 leaves 110 between the borders: one
// whole tile and 50 of another.
it.each([
  ['pixels', [150, 130], 20, false, '20+60+50+20', '20+60+30+20'],
  ['whole tiles', [3, 2], 20, true, '20+60+60+60+20', '20+60+60+20'],
  ['only corners', [40, 40], 20, false, '20+20', '20+20'],
  ['no borders', [250, 90], 0, false, '100+100+50', '90'],
  ['borders as large as the frame', [300, 300], 50, false, '50+50', '50+50'],
] as const)('%s', (_, [width, height], border, isTiled, columns, rows) => {
  const copy = vi.spyOn(Bitmap.prototype, 'copy');
  const bitmap = NineSlice.create(game, width, height, 'plate', 'light', border, border, border, border, isTiled);
  const sum = (pieces: string): number => pieces.split('+').reduce((total, piece) => total + Number(piece), 0);
  // Borders of 50 leave no centre to tile, so only the corners are drawn and the bitmap keeps its
  // 300 by 300.
  if (border < 50) expect([bitmap.width, bitmap.height]).toEqual([sum(columns), sum(rows)]);

  const pieces = copy.mock.calls.map(([key, frame, area, x, y]) => ({ key, frame, area, x, y }));
  expect(pieces.filter(({ y }) => y === 0).map(({ area }) => area.width).join('+')).toBe(columns);
  expect(pieces.filter(({ x }) => x === 0).map(({ area }) => area.height).join('+')).toBe(rows);
  expect(pieces[0]).toMatchObject({ key: 'plate', frame: 1, area: { x: 0, y: 0 } });
  const last = pieces[pieces.length - 1];
  expect([last.x + last.area.width, last.y + last.area.height]).toEqual([sum(columns), sum(rows)]);
  if (border > 0) expect([last.area.x, last.area.y]).toEqual([100 - border, 100 - border]);
});

it('gives each picture a key of its own', () => {
  // The counter is static and runs on from the tests before, so the keys are compared with its
  // present value.
  const first = NineSlice.textureKey;
  const keys = [1, 2].map(() => NineSlice.create(game, 100, 100, 'plate').key);
  expect(keys).toEqual([`NineImage${first}`, `NineImage${first + 1}`]);
});
