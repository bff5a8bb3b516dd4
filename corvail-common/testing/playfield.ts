import type { Playfield } from 'corvail-common/testing/Hands';
import type { Launch } from 'corvail-common/testing/launch';
import { onScreen } from 'corvail-common/testing/screen';

/** A game launched by a unit test, for hands to play: hundreds of rounds take seconds. */
export const playfield = ({ game, raise }: Launch): Playfield => ({
  see: async (name) => {
    const box = onScreen(game, name)?.worldBounds;
    return box ? { x: box.centerX, y: box.centerY, width: box.width, height: box.height } : null;
  },
  press: async (finger, { x, y }) => game.input.press(finger, x, y),
  move: async (finger, { x, y }) => game.input.move(finger, x, y),
  release: async (finger, { x, y }) => game.input.release(finger, x, y),
  hold: async (motion) => raise(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, motion),
  run: (ms) => game.run(ms),
});
