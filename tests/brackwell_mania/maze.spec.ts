/*
 * Steers the alien through the mazes of 'Game-hurlwings' by holding magnets, until the game is
 * over. In each round nextHold reads the state inside the page, searches the shortest way to the
 * hatch and names the magnets to hold; the test holds them, runs the game for a fixed time and
 * lets go. The ids it returns are indexes into BUTTONS, so both must keep the same order of
 * corners.
 */
import type { HurlwingsState } from 'games/brackwell_mania/minigame/hurlwing/HurlwingsState';
import { expect, test, type Play } from '../play';

/**
 * Both numbers are handed to the page as arguments, since a function evaluated there can't see
 * this module's constants.
 */
const OVER = 4;
const PLAYING = 3;
/** Where each magnet's button is. */
const BUTTONS = [[0.1, 0.04], [0.9, 0.04], [0.9, 0.96], [0.1, 0.96]] as const;
/**
 * How long one decision holds before the position and speed are read again.
 */
const HOLD_MS = 100;

/** Which magnets bring the alien on along the free cells, none while nobody can play; null at the end. */
const nextHold = (game: Play): Promise<number[] | null> => game.frame.evaluate(([over, playing]) => {
  const { controller, alien, currentHatch } = __GAME__.state.current as HurlwingsState;
  if (Number(controller.gameState) === over) return null;
  const goal = currentHatch?.body?.box;
  if (Number(controller.gameState) !== playing || !alien || !goal) return [];
  const { width, height } = __GAME__;
  const grid = controller.getCurrentLevel.obstacles;
  // Cells are numbered row * 10 + column, with 15 rows of 5% of the height starting at 15%. A
  // point at 0.35 of the width and 0.32 of the height is in row 3, column 3: cell 33. Points
  // outside are clamped to the edge.
  const cellOf = (x: number, y: number): number => Math.min(14, Math.max(0, Math.floor((y / height - 0.15) / 0.05))) * 10 + Math.min(9, Math.floor((x / width) * 10));
  // A cell above or below the grid has no row and counts as a wall.
  const isFree = (cell: number): boolean => ' S'.includes(grid[Math.floor(cell / 10)]?.[cell % 10] ?? '|');
  // From the hatch outwards: how many cells are left.
  const left = new Map([[cellOf(goal.centerX, goal.centerY), 0]]);
  // The column checks stop a step from wrapping round: 20 - 1 would be cell 19, at the far end of
  // the row above.
  const around = (cell: number): number[] => [cell - 10, cell + 10, ...(cell % 10 > 0 ? [cell - 1] : []), ...(cell % 10 < 9 ? [cell + 1] : [])];
  // A Map's loop also visits entries added while it runs, so this is a breadth-first search, and
  // the first count a cell gets is its shortest.
  for (const [cell, steps] of left) for (const next of around(cell)) if (isFree(next) && !left.has(next)) left.set(next, steps + 1);
  const { body, hatchCollision: { box: sensor } } = alien;
  const here = cellOf(body.box.centerX, body.box.centerY);
  // Walls and unreachable cells have no count and sort last as 999.
  const next = around(here).sort((one, other) => (left.get(one) ?? 999) - (left.get(other) ?? 999))[0];
  // Within one cell of the hatch the alien's sensor is aimed at the hatch itself; before that, its
  // body heads for the middle of the next cell. For cell 33 that is 0.35 of the width and 0.325 of
  // the height.
  const way = (left.get(here) ?? 999) <= 1
    ? { x: goal.centerX - sensor.centerX, y: goal.centerY - sensor.centerY }
    : { x: ((next % 10) + 0.5) * 0.1 * width - body.box.centerX, y: (0.175 + Math.floor(next / 10) * 0.05) * height - body.box.centerY };
  // The speed wanted is three times the distance, and the magnets make up the difference. With 50
  // to go at speed 30 the change is 120, so pull; at 130 it is 20, so let go; at 200 it is -50, so
  // brake.
  const [x, y] = [way.x * 3 - body.velocity.x, way.y * 3 - body.velocity.y].map((change) => (Math.abs(change) < 40 ? 0 : Math.sign(change)));
  const corners = [[-1, -1], [1, -1], [1, 1], [-1, 1]];
  // A pull straight to the right (1, 0) takes both right corners, 1 and 2; one up and to the right
  // (1, -1) takes corner 1 alone.
  return [0, 1, 2, 3].filter((id) => (x !== 0 || y !== 0) && (x === 0 || corners[id][0] === x) && (y === 0 || corners[id][1] === y));
}, [OVER, PLAYING]);

test('two players learn it, and pull the alien through mazes until their time is up', async ({ open }) => {
  test.slow();
  const game = await open('brackwell_mania', { party: ['Ada', 'Ben'], state: 'Game-hurlwings' });
  // The loop is stopped so that the game doesn't go on by itself while the next hold is being
  // worked out.
  await game.frame.evaluate(() => __GAME__['loop']?.stop());
  for (const label of ['common.ok', 'common.ready']) {
    await game.find(label);
    await game.run(500);
    // Both players have to confirm, each at their own end of the screen.
    for (const y of [0.075, 0.825]) await game.tapAt(0.5, y);
    await game.run(500);
  }
  await game.find('zorbo.hold');
  // An empty list is truthy and keeps the rounds going with nothing held; only null ends them.
  for (let held = await nextHold(game); held; held = await nextHold(game)) {
    const release = held.length > 0 ? await game.hold(...held.map((id) => BUTTONS[id])) : null;
    await game.run(HOLD_MS);
    await release?.();
  }
  await game.find("TIME'S UP!");
  await game.reach('Game-results');
  const { _minigameSaveData: [score] } = await game.saved<{ _minigameSaveData: { gameName: string; numPlays: number; scorePendingResultsScreen: number }[] }>();
  expect(score).toMatchObject({ gameName: 'Game-hurlwings', numPlays: 1 });
  expect(score.scorePendingResultsScreen).toBeGreaterThanOrEqual(3);
});
