import { describe, expect, it } from 'vitest';
import codeFile from './code-redeem/codes.json';
import raceConfig from './json/race-config.json';
import planets from './map/map.json';
import levelFile from './minigame/pipe/levels.json';

interface Move {
  ship: number;
  startTime: number;
  duration: number;
  lane: number;
  place: number;
}

const moveFiles = import.meta.glob<Move[]>('./json/race-?.json', { import: 'default', eager: true });
const races = Object.keys(moveFiles).sort().map((file) => moveFiles[file]);

const distinct = (list: readonly unknown[]): number => new Set(list).size;

describe('pipe levels', () => {
  const [SINK, TAP, STRAIGHT, CORNER] = [0, 1, 2, 3];
  const SINK_PLACE = 3 * 5 + 2;
  const STEPS: Record<number, number> = { 0: -5, 90: 1, 180: 5, 270: -1 };
  const TAPS = [{ place: 4, angle: 180 }, { place: 6 * 5, angle: 0 }];

  interface Bend {
    place: number;
    type: number;
    angle: number;
  }

  const turned = (angle: number, by: number): number => (angle + by + 360) % 360;
  /** A corner opens at its angle and at the next side clockwise. */
  const angleOf = (from: number, to: number): number => (from === to ? from % 180 : turned(from, 270) === to ? turned(from, 180) : to);

  /** Every way from a tap to the sink that turning the tiles can make. */
  function waysFrom(tap: (typeof TAPS)[number], types: readonly number[]): Bend[][] {
    const ways: Bend[][] = [];
    const walk = (from: number, heading: number, way: Bend[]): void => {
      const place = from + STEPS[heading];
      const leavesSideways = heading % 180 === 90 && Math.floor(place / 5) !== Math.floor(from / 5);
      if (place === SINK_PLACE) return void ways.push(way);
      const type = types[place];
      if (leavesSideways || (type !== STRAIGHT && type !== CORNER) || way.some((bend) => bend.place === place)) return;
      for (const next of type === STRAIGHT ? [heading] : [turned(heading, 90), turned(heading, 270)]) {
        walk(place, next, [...way, { place, type, angle: angleOf(heading, next) }]);
      }
    };
    walk(tap.place, tap.angle, []);
    return ways;
  }

  it.each(levelFile.levels.map((level, index) => ({ ...level, name: `level ${index + 1}` })))('$name has one way from each tap, both equally long', ({ tiles, planets: goals }) => {
    const board = tiles.flat();
    expect(tiles.map((row) => row.length)).toEqual(Array(7).fill(5));
    expect(board[SINK_PLACE].type).toBe(SINK);
    const types = board.map(({ type }) => type);
    const ways = TAPS.map((tap) => {
      expect(board[tap.place]).toEqual({ type: TAP, angle: tap.angle });
      const [way, ...others] = waysFrom(tap, types);
      expect(others).toEqual([]);
      for (const { place, angle } of way) expect(board[place].angle, `tile ${place}`).toBe(angle);
      return way;
    });
    const [one, other] = ways.map((way) => [way.length, way.filter(({ type }) => type === CORNER).length]);
    expect(one).toEqual(other);
    expect(distinct(ways.flat().map(({ place }) => place))).toBe(2 * one[0]);

    const [first, second] = goals.map((id) => planets[id]);
    expect([first.specialId, second.specialId]).toEqual([0, 0]);
    for (const look of ['tint', 'texture', 'feature'] as const) expect(first[look]).not.toBe(second[look]);
  });
});

describe('race scripts', () => {
  /** Later two ships may be on their way to other places, and a move would end in a hop. */
  const LAST_START = 0.88;

  it.each(raceConfig.races)('race $id moves each ship in order and ends as it is placed', ({ id, placings }) => {
    const moves = races[id];
    const ships = placings.map((_, ship) => moves.filter((move) => move.ship === ship));
    expect(ships.flat()).toEqual(moves);
    for (const [first, ...rest] of ships) {
      // The party's rocket keeps the size of its first lane, and ships on odd lanes are smaller.
      expect([first.startTime, first.duration, first.lane % 2]).toEqual([0, 0, 0]);
      let free = 0;
      for (const { startTime, duration } of rest) {
        expect(startTime).toBeGreaterThanOrEqual(free - 1e-9);
        expect(startTime).toBeLessThanOrEqual(LAST_START);
        free = startTime + duration;
      }
      expect(free).toBeLessThanOrEqual(0.95 + 1e-9);
    }
    for (const { lane, place } of moves) expect([lane, place].every((value) => Number.isInteger(value) && value >= 1 && value <= 8)).toBe(true);
    expect(placings.map((ship) => ships[ship].at(-1)?.place)).toEqual([1, 2, 3, 4, 5, 6, 7, 8]);
    expect(placings[0]).toBe(id);
  });
});

it('has keycodes that no near miss and no lesson gives away', () => {
  /** The keypad's lesson taps these. */
  const SHOWN = [1, 6, 9, 11];
  const { codes } = codeFile;
  codes.forEach((code, index) => {
    expect([code.length, distinct(code)]).toEqual([4, 4]);
    expect(code.every((symbol) => Number.isInteger(symbol) && symbol >= 0 && symbol < 12)).toBe(true);
    for (const other of [SHOWN, ...codes.slice(0, index)]) {
      expect(code.filter((symbol, place) => symbol !== other[place]).length, `${code} and ${other}`).toBeGreaterThanOrEqual(3);
    }
  });
});

it('has planets that can be told apart, under names that fit their label', () => {
  expect(planets.map(({ id }) => id)).toEqual([...Array(69).keys()]);
  expect(distinct(planets.map(({ name }) => name))).toBe(69);
  for (const { name } of planets) expect(name.length).toBeLessThanOrEqual(12);
  const ordinary = planets.filter(({ specialId }) => specialId === 0);
  expect(distinct(ordinary.map(({ texture, feature }) => `${texture} ${feature}`))).toBe(ordinary.length);
});
