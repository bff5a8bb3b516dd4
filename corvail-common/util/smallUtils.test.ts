/*
 * Checks four small helpers: sizing boxes for a screen, finding objects left alive, resizing
 * polygon data and reading the page's address. Two of them keep state in their module, so their
 * tests import them on the spot, and the sizing test first clears the loaded modules. The
 * remaining tests work on the fresh game made before each one.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import { testGame } from 'engine/testing';
import { MemoryUtil } from './MemoryUtil';
import { PhysicsUtil } from './PhysicsUtil';

let game: Game;
beforeEach(() => {
  game = testGame();
});
afterEach(() => game.destroy());

// At 400 by 900 the ratios to 200 by 300 are 2 and 3. The smaller, 2, gives 200 * 0.5 * 2 = 200,
// and the limit of 1.5 makes that 150. Without a kept ratio the box is a plain share of the
// screen, and the limit has no effect.
it.each([
  [400, 300, [100, 75], [100, 75], [200, 75]],
  [400, 900, [150, 112.5], [200, 150], [200, 225]],
])('sizes a box for a screen of %d by %d', async (width, height, limited, unlimited, free) => {
  // Without this the second row would meet a LiquidScaler that the first had already initialized.
  vi.resetModules();
  const { LiquidScaler } = await import('./LiquidScaler');
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(LiquidScaler.getScaledSize(1, 1).width).toBe(0);
  expect(error).toHaveBeenCalledWith('LiquidScaler not initialized.');

  const screen = testGame({ width, height });
  LiquidScaler.init(screen, 200, 300, 1.5);
  // The second call must change nothing; the sizes below still follow from 200, 300 and 1.5.
  LiquidScaler.init(game, 1, 1, 1);
  expect(error).toHaveBeenLastCalledWith('LiquidScaler already initialized.');
  const sizes = [[true, true], [true, false], [false, true]].map(([keepRatio, useMax]) => LiquidScaler.getScaledSize(0.5, 0.25, keepRatio, useMax));
  expect(sizes.map((size) => [size.width, size.height])).toEqual([limited, unlimited, free]);
  screen.destroy();
});

it('finds what was left alive, but not what belongs to the game', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const signal = new EngineSignal();
  const label = game.add.text(0, 0, 'left');
  const click = game.sound.make('click');
  const owner = { stateName: 'Hub', game, world: game.world, count: 3, nothing: null, signal, label, click };
  signal.add(() => {});
  expect(MemoryUtil.checkAllDestroyed(owner)).toBe(false);
  // Warnings come in the order of the owner's properties; the game, its world, the number and the
  // null bring none.
  expect(warn.mock.calls).toEqual([
    ['Checking state Hub'], ["Signal not properly disposed. 'signal'", signal],
    ["Object not properly destroyed. 'label'", label], ["Sound not properly disposed. 'click'", click],
  ]);
  signal.dispose();
  label.destroy();
  click.destroy();
  expect(MemoryUtil.checkAllDestroyed(owner)).toBe(true);
});

it('keeps one shape in another size', () => {
  game.load.polygons('shapes', { rock: [{ shape: [1, 2, 3, 4] }], tree: [] });
  PhysicsUtil.resizePolygonData(game, 'shapes', 'large', 'rock', 2);
  expect(game.cache.polygons('large')).toEqual({ rock: [{ shape: [2, 4, 6, 8] }] });
  // The original numbers must survive, so the shape is copied before it is scaled.
  expect(game.cache.polygons('shapes')?.rock).toEqual([{ shape: [1, 2, 3, 4] }]);
  expect(() => PhysicsUtil.resizePolygonData(game, 'shapes', 'large', 'sea', 2)).toThrow('sea');
});

it('reads the address once, whatever stands in it', async () => {
  const { WebUtil } = await import('./WebUtil');
  // Splitting "x=1=2" at each "=" leaves "1" as the value, "+" isn't decoded to a space, and "%zz"
  // can't be decoded and stays.
  vi.stubGlobal('location', { search: '?a=1&a=2&b&x=1=2&s=a%20b+c&bad=%zz&__proto__=p&constructor=c' });
  const read = (key: string, index?: number) => WebUtil.getQueryFor(key, index);
  expect([read('a'), read('a', 1), read('b'), read('none'), read('x'), read('s'), read('bad')])
    .toEqual(['1', '2', undefined, null, '1', 'a b+c', '%zz']);
  expect([read('__proto__'), read('constructor'), read('toString')]).toEqual(['p', 'c', null]);
  // The first read has filled the module's params, so a new address goes unnoticed.
  vi.stubGlobal('location', { search: '?a=9' });
  expect(read('a')).toBe('1');
});
