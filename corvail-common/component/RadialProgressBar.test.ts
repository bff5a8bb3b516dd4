/*
 * Lets both radial bars sweep in a test game and reads the result from their angles and drawn
 * bounds. The game is stepped once first, so that the arc is drawn before its width is read.
 * Sweeps are started without being awaited, because the test itself has to move the clock on with
 * `run`.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import type { Game } from 'engine/Game';
import { testGame } from 'engine/testing';
import { RadialCountdownBar } from './RadialCountdownBar';
import { RadialProgressBar } from './RadialProgressBar';

let game: Game;
beforeEach(() => {
  game = testGame();
});
afterEach(() => game.destroy());

it('grows from its start to the full circle', async () => {
  const bar = game.world.add(new RadialProgressBar(game, 0, 0, 0xffffff, 10, 100, -90));
  game.step();
  expect(bar.width).toBe(0);
  let isDone = false;
  void bar.loop(4000).then(() => (isDone = true));
  await game.run(1000);
  // A quarter, from the top to the right.
  expect(bar.angleMax).toBeCloseTo(0, 0);
  expect(bar.worldBounds.left).toBeGreaterThan(-6);
  expect(bar.worldBounds.right).toBeCloseTo(105, 0);
  expect(isDone).toBe(false);
  await game.run(3010);
  expect([bar.angleMax, isDone]).toEqual([270, true]);
  expect(bar.width).toBeCloseTo(210, 0);
});

it('empties a full ring, and starts a new sweep from where the old one stood', async () => {
  const bar = game.world.add(new RadialCountdownBar(game, 0, 0, 0xffffff, 10));
  game.step();
  expect(bar.width).toBeCloseTo(210, 0);
  void bar.loop(1000);
  await game.run(500);
  void bar.loop(1000);
  await game.run(500);
  // The first sweep stands at 180 after half its time; the second goes from there to 0, so half of
  // that leaves 90.
  expect(bar.angleMax).toBeCloseTo(90, -1);
  await game.run(510);
  expect(bar.angleMax).toBe(0);
});
