/*
 * Makes the text of the pipe level file by search. For each route length it pairs the ways of both
 * taps, fills the free tiles at random and keeps boards with one solution per player. Up to 500 of
 * them, picked by chance, are played in trials to see how long they take. From these pools a set
 * that fits the plan is improved by swapping one board at a time and comparing costs. One seeded
 * generator serves all these steps in turn, so an additional or reordered draw changes the result.
 */
import { Random } from 'engine/Random';
import {
  type Cell, COLUMNS, findRoutes, isTile, neighbour, numberOf, ROWS, type RouteTile, SINK_AT, TAPS, tilesOf, TileType, turned,
} from 'games/kovarra/tools/pipes/routes';
import type { Level } from 'games/kovarra/tools/pipes/TrialBoard';
import { tryLevel } from 'games/kovarra/tools/pipes/tryLevel';

/** Each level's difficulty, its two planets, and the tiles on each player's route. */
const PLAN: readonly (readonly [difficulty: number, planet1: number, planet2: number, length: number])[] = [
  [1, 0, 1, 6], [1, 2, 3, 6], [2, 6, 7, 8], [2, 10, 11, 8], [1, 12, 13, 6], [1, 14, 15, 6], [2, 20, 21, 8], [1, 22, 66, 6],
  [1, 24, 25, 6], [1, 34, 35, 6], [1, 36, 37, 6], [1, 38, 39, 6], [1, 40, 67, 6], [2, 42, 43, 8], [2, 44, 45, 10], [1, 46, 47, 6],
  [2, 48, 49, 10], [1, 50, 51, 6], [1, 54, 55, 6], [2, 56, 57, 10], [2, 58, 59, 10], [2, 60, 61, 10], [2, 62, 63, 12], [2, 64, 65, 12],
];
/** How long players who have to search should take, by the length of the routes: no level is a trap. */
const SECONDS: Readonly<Record<number, number>> = { 6: 14, 8: 16, 10: 19, 12: 20 };
const TRIALS = 24;
const MOST_BOARDS = 500;
const SEED = 24;
const ROUNDS = 80_000;

/**
 * One tap's route to the sink. Its tiles include neither of the two, and its name is the tap
 * followed by the cell numbers: tap 0 over cells 9 and 14 gives "09,14".
 */
interface Way {
  tiles: RouteTile[];
  name: string;
  /** The name of the same way seen from the other end. */
  mirrored: string;
  corners: number;
  /** From which side it reaches the sink. */
  side: number;
}

interface Board {
  ways: readonly [Way, Way];
  types: ReadonlyMap<number, TileType>;
  grid: string;
  /** How much more one player is led astray than the other. */
  uneven: number;
  /** How far it is from the time that it should take. */
  slow: number;
}

const sum = (numbers: readonly number[]): number => numbers.reduce((total, value) => total + value, 0);

const nameOf = (tap: number, numbers: readonly number[]): string => tap + numbers.join();

function waysOf(tap: number): Way[] {
  // 12 is the longest route in the plan; without a limit the search would also list ways that no
  // level can use.
  return findRoutes(tap, undefined, 12).map((route) => {
    const tiles = tilesOf(route);
    const numbers = tiles.map(({ cell }) => numberOf(cell));
    // Seen from the other end, cell n is 34 - n: the first cell of tap 0, 9, becomes 25, the first
    // cell of tap 1.
    return {
      tiles,
      name: nameOf(tap, numbers),
      mirrored: nameOf(1 - tap, numbers.map((number) => ROWS * COLUMNS - 1 - number)),
      corners: tiles.filter(({ type }) => type === TileType.CORNER).length,
      side: route[route.length - 1].heading,
    };
  });
}

/** How far the wrong ways at a route's corners lead before they end: what a player has to look through. */
function wrongWays(types: ReadonlyMap<number, TileType>, route: readonly RouteTile[]): number[] {
  // Counts the tiles on the longest way on from here. A straight keeps the heading, a corner tries
  // both turns, and each branch has its own set of seen cells, so that one does not block another.
  const follow = (cell: Cell, heading: number, seen: ReadonlySet<number>): number => {
    if (!isTile(cell) || seen.has(numberOf(cell))) return 0;
    const nowSeen = new Set(seen).add(numberOf(cell));
    const isStraight = types.get(numberOf(cell)) === TileType.STRAIGHT;
    const headings = isStraight ? [heading] : [turned(heading, 90), turned(heading, -90)];
    return 1 + Math.max(...headings.map((next) => follow(neighbour(cell, next), next, nowSeen)));
  };
  return route.flatMap(({ cell, type }, index) => {
    if (type !== TileType.CORNER) return [];
    const next = numberOf(route[index + 1]?.cell ?? SINK_AT);
    const right = [0, 90, 180, 270].find((side) => numberOf(neighbour(cell, side)) === next) ?? 0;
    // A corner can send the water to either of two opposite sides, so the wrong way is directly
    // opposite the right one.
    const wrong = turned(right, 180);
    return follow(neighbour(cell, wrong), wrong, new Set(route.slice(0, index + 1).map((tile) => numberOf(tile.cell))));
  }).filter((length) => length > 0);
}

/** Boards on which each player has exactly one way, both of that length and with equally many corners. */
function findBoards(ways: readonly Way[][], length: number, random: Random): Board[] {
  const boards: Board[] = [];
  for (const a of ways[0].filter(({ tiles }) => tiles.length === length)) {
    for (const b of ways[1].filter(({ corners, tiles }) => tiles.length === length && corners === a.corners)) {
      const own = new Map([...a.tiles, ...b.tiles].map(({ cell, type }) => [numberOf(cell), type]));
      // Fewer entries than tiles means that the two routes share a cell, which could not serve
      // both players.
      if (own.size < 2 * length) continue;
      // Rows 1 to 5 without the sink have 24 cells. Routes of 6 leave 12 free; routes of 12 leave
      // none, so such a pair gives at most one board.
      const free = Array.from({ length: 25 }, (_, index) => index + COLUMNS).filter((number) => number !== numberOf(SINK_AT) && !own.has(number));
      const tried = new Set<string>();
      for (let attempt = 0; attempt < 200; attempt++) {
        const types = new Map(own);
        for (const number of free) types.set(number, random.real() < 0.45 ? TileType.STRAIGHT : TileType.CORNER);
        // One digit per cell, in cell order: 2 for a straight, 3 for a corner. Reversing it gives
        // the board turned by 180 degrees, which the comparison of boards relies on.
        const grid = [...types].sort(([x], [y]) => x - y).map(([, type]) => type).join('');
        if (tried.has(grid)) continue;
        tried.add(grid);
        // This search allows up to 24 tiles, as many as there are to turn, so a long detour also
        // counts as a second solution.
        if ([0, 1].some((tap) => findRoutes(tap, (cell) => types.get(numberOf(cell))).length !== 1)) continue;
        const wrong = [wrongWays(types, a.tiles), wrongWays(types, b.tiles)];
        // Wrong ways of 3 and 2 tiles against a single one of 4 give |5 - 4| + 2 * |2 - 1| = 3.
        const uneven = Math.abs(sum(wrong[0]) - sum(wrong[1])) + 2 * Math.abs(wrong[0].length - wrong[1].length);
        boards.push({ ways: [a, b], types, grid, uneven, slow: 0 });
      }
    }
  }
  return boards;
}

function levelOf({ ways, types }: Board, planets: readonly number[], difficulty: number): Level {
  // Only route tiles have an angle that matters; the fillers get 0.
  const angles = new Map(ways.flatMap(({ tiles }) => tiles).map(({ cell, angle }) => [numberOf(cell), angle]));
  const tileAt = (number: number): { type: TileType; angle: number } => {
    const tap = TAPS.find(({ at }) => numberOf(at) === number);
    if (tap) return { type: TileType.TAP, angle: tap.angle };
    if (number === numberOf(SINK_AT)) return { type: TileType.SINK, angle: 0 };
    return { type: types.get(number) ?? TileType.NULL, angle: angles.get(number) ?? 0 };
  };
  const row = (index: number) => Array.from({ length: COLUMNS }, (_, column) => tileAt(numberOf([index, column])));
  return { planets, difficulty, tiles: Array.from({ length: ROWS }, (_, index) => row(index)) };
}

async function howSlow(board: Board, seconds: number): Promise<number> {
  const times: number[] = [];
  for (let seed = 1; seed <= TRIALS; seed++) times.push(await tryLevel(levelOf(board, [], 0), seed));
  // The mean's distance from the target, plus what the slowest trial takes beyond twice the
  // target. For 14 seconds, a mean of 17 and a maximum of 30 give 3 + 2 = 5.
  return Math.abs(sum(times) / TRIALS - seconds) + Math.max(0, Math.max(...times) - 2 * seconds);
}

/** The tiles in which two boards differ, also seen from the other end. */
function difference(grid: string, other: string): number {
  const count = (tiles: readonly string[]): number => [...grid].filter((type, index) => type !== tiles[index]).length;
  return Math.min(count([...other]), count([...other].reverse()));
}

/** Of a whole set: nobody gets a way twice, no two boards look alike, none is unfair. */
function costOf(boards: readonly Board[]): number {
  let cost = 0;
  const used = new Map<string, number>();
  const sides = new Map<string, number>();
  for (const { ways, uneven, slow } of boards) {
    for (const { name } of ways) {
      // Each repetition costs more than the one before: a way used three times adds 0 + 150 + 300.
      cost += 150 * (used.get(name) ?? 0);
      used.set(name, (used.get(name) ?? 0) + 1);
    }
    const [a, b] = ways;
    const side = `${a.side}/${b.side}`;
    cost += 0.5 * (sides.get(side) ?? 0);
    sides.set(side, (sides.get(side) ?? 0) + 1);
    // Looking at the corners of one way is enough, since both ways of a board have equally many.
    cost += uneven + 2 * slow + (a.tiles.length > 8 ? 3 * Math.max(0, 6 - a.corners) : 0) + (a.mirrored === b.name ? 12 : 0);
  }
  // Each pair is compared once. Boards that differ in 5 tiles cost 9, those that differ in 8 or
  // more cost nothing.
  boards.forEach((board, index) => boards.slice(0, index).forEach((other) => {
    cost += Math.max(0, 8 - difference(board.grid, other.grid)) ** 2;
  }));
  return cost;
}

function textOf({ planets, difficulty, tiles }: Level): string {
  const rows = tiles.map((row) => `      ${JSON.stringify(row)}`).join(',\n');
  return `    {"planets": ${JSON.stringify(planets)}, "difficulty": ${difficulty}, "tiles": [\n${rows}\n    ]}`;
}

/** Chooses the boards of all levels out of thousands. */
export async function makePipeLevels(): Promise<Record<string, string>> {
  const random = new Random(SEED);
  const ways = [waysOf(0), waysOf(1)];
  const pools = new Map<number, Board[]>();
  for (const [length, seconds] of Object.entries(SECONDS)) {
    // Sorting by random keys shuffles the boards, so that the cut below does not favour the ways
    // that were found first.
    const order = findBoards(ways, Number(length), random).map((board) => ({ board, at: random.real() })).sort((x, y) => x.at - y.at);
    const boards = order.slice(0, MOST_BOARDS).map(({ board }) => board);
    for (const board of boards) board.slow = await howSlow(board, seconds);
    pools.set(Number(length), boards);
  }
  const anyBoard = (length: number): Board => random.pick(pools.get(length) ?? []);

  let best = PLAN.map(([, , , length]) => anyBoard(length));
  let least = costOf(best);
  for (let round = 0; round < ROUNDS; round++) {
    const changed = Math.floor(random.real() * PLAN.length);
    const boards = [...best];
    // The new board comes from the pool of the same length, so the set keeps to the plan.
    boards[changed] = anyBoard(PLAN[changed][3]);
    const cost = costOf(boards);
    // A worse set is sometimes accepted, to get out of a dead end, but ever more rarely. A cost
    // higher by 20 passes with a chance of about 37% at the start and 2% halfway. So the set in
    // hand may cost more than an earlier one.
    if (cost > least && random.real() >= Math.exp((least - cost) / (20 * (1 - round / ROUNDS) ** 2 + 0.01))) continue;
    best = boards;
    least = cost;
  }
  const levels = best.map((board, index) => levelOf(board, PLAN[index].slice(1, 3), PLAN[index][0]));
  return { 'minigame/pipe/levels.json': `{\n  "levels": [\n${levels.map(textOf).join(',\n')}\n  ]\n}\n` };
}
