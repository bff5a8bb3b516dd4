/*
 * Checks where the zoomed scene ends up and when the promises of both camera effects resolve, by
 * running game time in measured stretches.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Game } from 'engine/Game';
import { testGame } from 'engine/testing';
import { cameraShake, cameraZoom } from './CameraUtil';

let game: Game;
beforeEach(() => {
  game = testGame({ width: 800, height: 600 });
});
afterEach(() => game.destroy());

it('brings the focus to the middle, at once or over time', async () => {
  const scene = game.add.group();
  const place = (): number[] => [scene.x / game.width, scene.y / game.height, scene.scale.x, scene.scale.y];
  await cameraZoom(game, scene, 2, { x: 0.25, y: 0.5 });
  // x is 400 - 800 * 2 * 0.25 = 0, and y is 300 - 600 * 2 * 0.5 = -300, half a screen up.
  expect(place()).toEqual([0, -0.5, 2, 2]);
  // Not awaited yet: its tweens need the game time that runs below.
  const zoomed = cameraZoom(game, scene, 1, { x: 0.5, y: 0.5 }, 300);
  expect(place()).toEqual([0, -0.5, 2, 2]);
  await game.run(310);
  await zoomed;
  expect(place()).toEqual([0, 0, 1, 1]);
});

it('resolves when the shaking is over', async () => {
  const shake = vi.spyOn(game.camera, 'shake');
  const done = vi.fn();
  // The promise is left pending so that `done` can be checked shortly before and at the 200 ms.
  void cameraShake(game).then(done);
  expect(shake).toHaveBeenCalledWith(0.005, 200);
  await game.run(180);
  expect(done).not.toHaveBeenCalled();
  await game.run(20);
  expect(done).toHaveBeenCalled();
});
