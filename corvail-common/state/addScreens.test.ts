/*
 * Checks that a lazily loaded module starts its single State class whatever else it exports, and
 * that a module with two of them is reported while the running screen stays on.
 */
import { expect, it, vi } from 'vitest';
import { State } from 'engine/State';
import { testGame } from 'engine/testing';
import { addScreens } from './addScreens';

class Hub extends State {}
class Race extends Hub {}

it('starts the one screen of a module', async () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const game = testGame();
  addScreens(game, {
    // The number and the arrow function, which has no prototype, are passed over.
    Hub: async () => ({ HUB_WIDTH: 3, Hub, drawHub: () => {} }),
    Both: async () => ({ Hub, Race }),
  });
  game.state.start('Hub');
  await game.run(50);
  expect(game.state.current).toBeInstanceOf(Hub);
  game.state.start('Both');
  await game.run(50);
  expect(game.state.currentKey).toBe('Hub');
  expect(error).toHaveBeenCalledWith(expect.stringContaining('"Both"'), expect.objectContaining({ message: expect.stringContaining('Hub, Race') }));
});
