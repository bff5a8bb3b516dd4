/*
 * Taps a button on a sliding panel at chosen moments and checks which taps count as answers. Each
 * test hands a tween from slide to bringIn or takeAway, leaves the promise pending, and steps the
 * engine's time with game.run so that taps fall before, during and after the move. Game, panel and
 * button are made anew for each test, while the listener is shared.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { Button } from 'engine/display/Button';
import { Group } from 'engine/display/Group';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import { addPicture, testGame } from 'engine/testing';
import { press, release, tap } from 'engine/testingInput';
import { bringIn, takeAway } from './panel';

let game: Game;
let panel: Group;
let button: Button;
const answered = vi.fn();

beforeEach(() => {
  game = testGame();
  addPicture(game, 'button', 1000, 1000);
  panel = new Group(game);
  button = panel.add(new Button(game, 0, 0, 'button'));
  // The mock outlives a single test, so calls left over from the last one would spoil the counts.
  answered.mockClear();
});

const slide = (x: number) => game.tweens.to(panel, { x }, { duration: 500, easing: Easing.Sine.Out });

it.each(['onPress', 'onReleaseOver'] as const)('counts answers at %s from the panel\'s arrival to its leaving, each time', async (event) => {
  button.events[event].add(answered);
  for (let showing = 1; showing <= 2; showing++) {
    panel.x = -1000;
    void bringIn(panel, slide(0));
    // After 350 of 500 ms the sine easing has covered sin(63°), about 0.89 of the way, which is
    // short of 0.96; 70 ms later it is at about 0.97.
    await game.run(350);
    tap(game, button);
    // Pressed too early, and lifted when answers count.
    press(game, 300, 300);
    await game.run(70);
    release(game, 300, 300);
    expect([panel.x < 0, answered.mock.calls.length]).toEqual([true, showing - 1]);
    tap(game, button);
    expect(answered).toHaveBeenCalledTimes(showing);
    void takeAway(panel, slide(900));
    tap(game, button);
    await game.run(600);
    tap(game, button);
    expect([panel.x, answered.mock.calls.length]).toEqual([900, showing]);
  }
});

it('is over when answers count, so that none comes before its owner waits for it', async () => {
  button.events.onPress.add(answered);
  panel.x = -1000;
  // Reads the count when bringIn resolves, which must be before the first tap that counts.
  const owner = bringIn(panel, slide(0)).then(() => answered.mock.calls.length);
  for (let ms = 0; ms < 500; ms += 20) {
    await game.run(20);
    tap(game, button);
  }
  await expect(owner).resolves.toBe(0);
  expect([panel.x, answered.mock.calls.length > 2]).toEqual([0, true]);
});

it('stops where it is when the screen ends', async () => {
  const shutdown = new EngineSignal();
  const arrival = bringIn(panel, slide(1000), shutdown);
  await game.run(100);
  shutdown.dispatch();
  await expect(arrival).rejects.toBeUndefined();
  // The stopped panel stays deaf, as bringIn lifts that only after an arrival.
  const { x } = panel;
  await game.run(500);
  expect([panel.x, panel.ignoresInput]).toEqual([x, true]);
});
