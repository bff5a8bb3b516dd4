/*
 * Checks the spawner's arithmetic, its rows, how items enter and leave the lanes, and a lane's
 * warning. Each test gets a fresh party, and build hangs a spawner with three lanes into its
 * table, so running the game for some milliseconds drives the spawner too.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { Asteroid } from 'games/kovarra/minigame/asteroids/Asteroid';
import { FuelCell } from 'games/kovarra/minigame/asteroids/FuelCell';
import { FuelCellPool } from 'games/kovarra/minigame/asteroids/FuelCellPool';
import { ItemSpawner } from 'games/kovarra/minigame/asteroids/ItemSpawner';
import { Lane } from 'games/kovarra/minigame/asteroids/Lane';
import { seatParty, type Party } from 'games/kovarra/testing';

let party: Party;

beforeEach(async () => {
  party = await seatParty();
});

function build(level: number): ItemSpawner {
  const { game, table } = party;
  const lanes = [0, 1, 2].map((index) => table.add.existing(new Lane(game, (index * game.height) / 3)));
  const spawner = new ItemSpawner(game, lanes, level, table.add.existing(new FuelCellPool(game)), table.shutdownSignal);
  // Without this the spawner's clock and row timer would stand still, however long the game runs.
  table.update = () => spawner.update();
  return spawner;
}

// Level 1 after 57 s: (57 + 15) / 120 = 0.6, which is step 3 and so 5 patterns. Beyond 1, as at
// level 2 after 130 s, the step stays at the last one and the warning time, 3000 - 2500 * 4 / 3,
// is held at 0.
it.each([
  [0, 0, 5 / 120, 2], [0, 19, 0.2, 4], [1, 57, 0.6, 5], [2, 0, 0.25, 4], [2, 90, 1, 7], [2, 130, 4 / 3, 7],
])('at level %d after %d s the difficulty is %d', (level, seconds, difficulty, patterns) => {
  const spawner = build(level);
  spawner['elapsed'] = seconds * 1000;
  const pick = vi.spyOn(party.game.random, 'pick');
  spawner.tryToSpawnRow();
  expect(spawner.difficulty).toBeCloseTo(difficulty);
  expect(spawner.warningTimeMS).toBeCloseTo(Math.max(0, 3000 - 2500 * difficulty));
  expect(spawner.itemTimeOnScreenMS).toBeCloseTo(Math.max(0, 4000 - 3000 * difficulty));
  expect(pick.mock.calls[0][0]).toHaveLength(patterns);
});

it('sends a row at once, with a fuel cell at most in it, and always leaves a lane free of asteroids', async () => {
  const spawner = build(2);
  const asteroids = vi.spyOn(spawner, 'spawnAsteroid');
  const stars = vi.spyOn(spawner, 'spawnStar');
  const rows: string[] = [];
  const spawn = spawner.tryToSpawnRow.bind(spawner);
  // Set on the instance, so the timer's call goes through it as well. An entry of '21' is a row
  // with two asteroids and a fuel cell.
  spawner.tryToSpawnRow = () => {
    const before = [asteroids.mock.calls.length, stars.mock.calls.length];
    spawn();
    rows.push(`${asteroids.mock.calls.length - before[0]}${stars.mock.calls.length - before[1]}`);
  };
  spawner.startSpawning();
  await party.game.run(20);
  expect(rows).toHaveLength(1);
  await party.game.run(80_000);
  expect(rows.slice(1).filter((row) => !/^[012][01]$/.test(row))).toEqual([]);
  expect(stars.mock.calls.length).toBeGreaterThan(20);
});

it('brings nothing that was only announced when a turn ends', async () => {
  const spawner = build(0);
  spawner.startSpawning();
  void spawner.spawnAsteroid(0);
  void spawner.spawnStar(1);
  await party.game.run(1000);
  spawner.stopSpawning();
  // Outlasts the 3 s warning and the delay that may follow it, at most about 1.5 s here.
  await party.game.run(6000);
  expect(spawner.lanes.flatMap((lane) => lane.laneObjects)).toEqual([]);
});

it('takes what has crossed the screen out of its lane', async () => {
  const spawner = build(2);
  spawner.startSpawning();
  spawner.tryToSpawnRow();
  // Only the timer stops: stopSpawning would also keep the items just announced from coming.
  spawner['timer'].stop();
  void spawner.spawnAsteroid(0);
  void spawner.spawnStar(2);
  // At difficulty 0.25 the warning takes 2375 ms and the delay at most 1219, so by 3694 ms all
  // items have come, while the earliest leaves only at 5625.
  await party.game.run(spawner.warningTimeMS + spawner.spawnTimeMS / 2 + 100);
  const kinds = spawner.lanes.flatMap((lane) => lane.laneObjects).map((item) => item.constructor);
  expect(kinds).toEqual(expect.arrayContaining([Asteroid, FuelCell]));
  await party.game.run(spawner.itemTimeOnScreenMS + 100);
  expect(spawner.lanes.flatMap((lane) => lane.laneObjects)).toEqual([]);
});

it('flashes a lane for the latest warning, while each asteroid keeps its own time', async () => {
  const [lane] = build(0).lanes;
  const ends: string[] = [];
  void lane.showWarning(3000).then(() => ends.push('first'));
  await party.game.run(500);
  void lane.showWarning(1000).then(() => ends.push('second'));
  // Now at 1550 ms: the second warning ended at 1500, the first lasts until 3000.
  await party.game.run(1050);
  expect([ends, lane['timer'].running]).toEqual([['second'], true]);
  await party.game.run(100);
  expect([lane['showsWarning'], lane['timer'].running]).toEqual([false, false]);
  await party.game.run(1400);
  expect(ends).toEqual(['second', 'first']);
});
