/*
 * Checks the board's rules without a screen: small hand-made boards with known angles cover
 * turning, walking and cutting off a pipe, and the game's own level file shows that following the
 * hints leads both players to the sink.
 */
import { describe, expect, it } from 'vitest';
import levelFile from 'games/kovarra/assets/minigame/pipe/levels.json';
import { Coord, PipeLogic, PipeTileType as T, type TileData } from 'games/kovarra/minigame/pipes/PipeLogic';
import { Direction } from 'games/kovarra/minigame/pipes/Tile';

/** A board of these tiles at these angles, which are the right ones. */
function board(...rows: [type: T, angle: number][][]): PipeLogic {
  const logic = new PipeLogic();
  logic.parse({ difficulty: 1, tiles: rows.map((row) => row.map(([type, angle]): TileData => ({ type, angle }))) });
  // Parsing gives turnable tiles a random angle; this puts them right, so that the expected paths
  // are fixed.
  for (const tile of logic.grid.flat()) tile.angle = tile.correctAngle;
  return logic;
}

// A straight pipe opens the same sides after half a turn, so both 0 and 180 count as right; a
// corner fits at 0 alone.
it.each([
  [T.STRAIGHT, [[0, 180], [90, 270], [0, 180], [90, 270]], [true, false, true, false]],
  [T.CORNER, [[0, 90], [90, 180], [180, 270], [270, 0]], [true, false, false, false]],
])('a turnable tile %i opens its sides in turn and knows its place', (type, sides, correct) => {
  const logic = board([[type, 0]]);
  const [tile] = logic.grid[0];
  for (const turn of [0, 1, 2, 3]) {
    expect([[...tile.conduits].sort(), tile.atCorrectAngle()]).toEqual([[...sides[turn]].sort(), correct[turn]]);
    expect(logic.rotateTile(0, 0)).toBe(true);
  }
  expect(tile.angle).toBe(0);
  tile.canRotate = false;
  expect([logic.rotateTile(0, 0), tile.angle]).toEqual([false, 0]);
});

describe('a pipe', () => {
  it('ends in the sink, for both taps at once', () => {
    const logic = board([[T.TAP, 90], [T.STRAIGHT, 90], [T.SINK, 0], [T.TAP, 270]]);
    const paths = logic.getPaths();
    expect(paths.map((path) => [path.length, logic.isWinningPath(path)])).toEqual([[3, true], [2, true]]);
    expect([logic.getHint(0), logic.isWinningPath([])]).toEqual([null, false]);
  });

  it('may run from one tap into the other, which then sees it reversed', () => {
    const logic = board([[T.TAP, 90], [T.STRAIGHT, 90], [T.TAP, 270]]);
    const [one, other] = logic.getPaths();
    expect(one).toEqual([...other].reverse());
    expect(logic.isWinningPath(one)).toBe(false);
  });

  it('is cut off by turning the neighbour', () => {
    const logic = board([[T.SINK, 0], [T.CORNER, 180]]);
    // The corner faces the sink at 180 and still at 270, so two turns are needed: 180, 270, 0.
    logic.rotateTileAway(0, 0, Direction.RIGHT);
    expect([logic.grid[0][1].angle, logic.getConnectingTileTowards(new Coord(0, 0), Direction.RIGHT)]).toEqual([0, null]);
  });
});

it('solves every level by its hints alone', () => {
  for (const level of levelFile.levels) {
    const logic = new PipeLogic();
    logic.parse(level);
    for (const side of [0, 1]) {
      // The same tile comes back as the hint until it is right, so a corner may take three rounds.
      // The cap of 100 ends the loop on a level that can't be solved.
      for (let tile = logic.getHint(side), turns = 0; tile && turns < 100; tile = logic.getHint(side), turns++) tile.angle = (tile.angle + 90) % 360;
      expect(logic.isWinningPath(logic.getPath(side))).toBe(true);
    }
  }
});
