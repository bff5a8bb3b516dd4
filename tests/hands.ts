import { play, type Hands, type Playfield } from 'corvail-common/testing/Hands';
import type { PointLike } from 'engine/geometry';
import type { Play } from './play';

/**
 * Plays an open game with human hands, one person for each function, all at the same time: see `Hands` for what they can
 * do. The game's own loop stands still meanwhile, so that a slow machine doesn't make the people clumsy.
 */
export async function playByHand(game: Play, seed: number, ...people: ((hands: Hands) => Promise<void>)[]): Promise<void> {
  await game.frame.evaluate(() => __GAME__['loop']?.stop());
  const touches = await game.page.context().newCDPSession(game.page);
  const width = await game.frame.evaluate(() => __GAME__.width);
  const box = await game.page.locator('iframe[title="Game"]').boundingBox();
  if (!box) throw new Error('The phone is not in sight');
  // Only the finger that it is about: the others stay where they are.
  const tell = (type: 'touchStart' | 'touchMove' | 'touchEnd') => async (id: number, { x, y }: PointLike): Promise<void> => {
    const touchPoints = [{ id, x: box.x + (x * box.width) / width, y: box.y + (y * box.width) / width }];
    await touches.send('Input.dispatchTouchEvent', { type, touchPoints });
  };
  const field: Playfield = {
    see: (name) => game.see(name),
    press: tell('touchStart'),
    move: tell('touchMove'),
    release: tell('touchEnd'),
    hold: (motion) => game.page.evaluate((reading) => host.hold(reading), motion),
    run: (ms) => game.run(ms),
  };
  try {
    await play(field, seed, ...people);
  } finally {
    await touches.detach();
    await game.frame.evaluate(() => __GAME__['loop']?.start()).catch(() => {});
  }
}
