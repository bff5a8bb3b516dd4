import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import { Loader } from 'engine/Loader';
import { testGame } from 'engine/testing';
import { Signal } from 'corvail-common/component/Signal';
import { PromiseUtil, type CancelSignal } from './PromiseUtil';

/** What has become of a promise so far. */
function watch(promise: Promise<unknown>): { outcome: string } {
  const seen = { outcome: 'pending' };
  promise.then((value) => (seen.outcome = `resolved ${value}`), (reason) => (seen.outcome = `rejected ${reason}`));
  return seen;
}

const settle = (): Promise<void> => new Promise((resolve) => setImmediate(resolve));

let game: Game;
beforeEach(() => {
  game = testGame();
});
afterEach(() => game.destroy());

interface Wait {
  start(cancel?: CancelSignal): Promise<unknown>;
  end(): void | Promise<void>;
  value?: unknown;
}

const waits: Record<string, () => Wait> = {
  time: () => ({ start: (cancel) => PromiseUtil.time(game, 100, cancel), end: () => game.run(110) }),
  tween: () => {
    const thing = { x: 0 };
    const tween = game.tweens.to(thing, { x: 10 }, { duration: 100 });
    return { start: (cancel) => PromiseUtil.tween(game, tween, cancel), end: () => game.run(110) };
  },
  signal: () => {
    const signal = new EngineSignal();
    return { start: (cancel) => PromiseUtil.signal(signal, cancel), end: () => signal.dispatch(7, 8), value: 7 };
  },
  commonSignal: () => {
    const signal = new Signal<[string, string]>();
    return { start: (cancel) => PromiseUtil.commonSignal(signal, cancel), end: () => signal.dispatch('a', 'b'), value: 'a' };
  },
};

describe.each(Object.keys(waits))('%s', (name) => {
  it.each([['engine', () => new EngineSignal()], ['framework', () => new Signal()]])(
    'ends once, and lets an %s signal cancel it', async (_, makeCancel) => {
      const cancel = makeCancel();
      const heard = (): number => (cancel instanceof Signal ? cancel.bindings.length : cancel.count);

      const ended = waits[name]();
      const first = watch(ended.start(cancel));
      await settle();
      expect(first.outcome).toBe('pending');
      await ended.end();
      expect(heard()).toBe(0);
      cancel.dispatch();
      await settle();
      expect(first.outcome).toBe(`resolved ${ended.value}`);

      const cancelled = waits[name]();
      const second = watch(cancelled.start(cancel));
      cancel.dispatch();
      await cancelled.end();
      await settle();
      expect(second.outcome).toBe('rejected undefined');

      cancel.dispose();
      const late = watch(waits[name]().start(cancel));
      await settle();
      expect(late.outcome).toBe('rejected undefined');
    });
});

it('leaves a cancelled tween where it stands', async () => {
  const thing = { x: 0 };
  const cancel = new EngineSignal();
  PromiseUtil.tween2(game.tweens.to(thing, { x: 100 }, { duration: 1000 }), cancel).catch(() => {});
  await game.run(500);
  cancel.dispatch();
  const { x } = thing;
  await game.run(1000);
  expect(x).toBeGreaterThan(40);
  expect(thing.x).toBe(x);
});

it('raises no page error when nobody hears of a cancel', async () => {
  const errors = vi.fn();
  process.on('unhandledRejection', errors);
  const cancel = new EngineSignal();
  void PromiseUtil.time(game, 100, cancel);
  void PromiseUtil.sound(game.sound.play('none', { loop: true }), 0, cancel);
  cancel.dispatch();
  await settle();
  process.off('unhandledRejection', errors);
  expect(errors).not.toHaveBeenCalled();
});

it('keeps to its own clock while the game is paused', async () => {
  vi.useFakeTimers();
  const onGameClock = watch(PromiseUtil.time(game, 100));
  const onWallClock = watch(PromiseUtil.realTime(100));
  game.pause();
  game.step(20);
  await vi.advanceTimersByTimeAsync(100);
  expect([onGameClock.outcome, onWallClock.outcome]).toEqual(['pending', 'resolved undefined']);
  game.resume();
  game.step(20);
  await vi.advanceTimersByTimeAsync(0);
  expect(onGameClock.outcome).toBe('resolved undefined');
  vi.useRealTimers();
});

it('waits for no sound that is silent', async () => {
  await PromiseUtil.sound(null);
  await PromiseUtil.sound(game.sound.make('none'));
});

it('is done at once with a loader that has nothing to fetch', async () => {
  await PromiseUtil.load(new Loader(game));
});
