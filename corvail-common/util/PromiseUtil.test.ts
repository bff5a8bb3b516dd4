/*
 * Runs one script over a table of waits: each must stay pending until its source ends, let go of
 * the cancel signal once it has settled, and reject when cancelled. Outcomes are mostly read
 * through `watch`, which turns the state of a promise into a string, after `settle` or a run of
 * the game has let the callbacks happen. The tests after the table cover what is particular to
 * single waits, such as the clock they keep to, a missing source or a sound that doesn't play.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import { Loader } from 'engine/Loader';
import { SoundData } from 'engine/files/SoundData';
import { addPicture, testGame } from 'engine/testing';
import type { Tween } from 'engine/Tween';
import { Signal } from 'corvail-common/component/Signal';
import { PromiseUtil, type CancelSignal } from './PromiseUtil';

/** What has become of a promise so far. */
function watch(promise: Promise<unknown>): { outcome: string } {
  const seen = { outcome: 'pending' };
  // Handling the rejection here as well keeps a cancelled wait from counting as unhandled.
  promise.then((value) => (seen.outcome = `resolved ${value}`), (reason) => (seen.outcome = `rejected ${reason}`));
  return seen;
}

/**
 * An immediate runs only after the queue of promise callbacks is empty, so chains of several steps
 * have settled too.
 */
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

/**
 * Functions, because the script needs a source that hasn't ended for each of its three rounds.
 */
const waits: Record<string, () => Wait> = {
  time: () => ({ start: (cancel) => PromiseUtil.time(game, 100, cancel), end: () => game.run(110) }),
  tween: () => {
    const thing = { x: 0 };
    const tween = game.tweens.to(thing, { x: 10 }, { duration: 100 });
    return { start: (cancel) => PromiseUtil.tween(game, tween, cancel), end: () => game.run(110) };
  },
  animation: () => {
    addPicture(game, 'sheet', 10, 10, 6);
    const animation = game.add.sprite(0, 0, 'sheet').animations.add('all', null, 60).play();
    return { start: (cancel) => PromiseUtil.animation(animation, cancel), end: () => game.run(110) };
  },
  'animation of a destroyed sprite': () => {
    addPicture(game, 'sheet', 10, 10, 6);
    const sprite = game.add.sprite(0, 0, 'sheet');
    const animation = sprite.animations.add('all', null, 60).play();
    // Destroyed before the wait begins: the wait must still end rather than hang.
    sprite.destroy();
    return { start: (cancel) => PromiseUtil.animation(animation, cancel), end: () => game.run(110) };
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
      // The wait has already taken its listener off, so the dispatch that follows can't change the
      // outcome.
      expect(heard()).toBe(0);
      cancel.dispatch();
      await settle();
      expect(first.outcome).toBe(`resolved ${ended.value}`);

      const cancelled = waits[name]();
      const second = watch(cancelled.start(cancel));
      // Cancelled first, then the source ends as usual: the rejection stands, and it carries no
      // reason.
      cancel.dispatch();
      await cancelled.end();
      await settle();
      expect(second.outcome).toBe('rejected undefined');

      // A disposed signal can't announce a cancel any more, so a wait begun with it rejects at
      // once instead of running on.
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
  // Taken at the moment of the cancel, half way through the 1000 ms, and compared after time
  // enough for the tween to finish.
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
  // A playing sound races two waits on the same cancel signal, so both reject and the joined
  // promise with them.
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
  // Adds no time on the wall clock; it only lets the promise callbacks run.
  await vi.advanceTimersByTimeAsync(0);
  expect(onGameClock.outcome).toBe('resolved undefined');
  vi.useRealTimers();
});

it.each([undefined, NaN])('takes %s for no time at all', async (ms) => {
  const wait = watch(PromiseUtil.time(game, ms as number));
  await game.run(20);
  expect(wait.outcome).toBe('resolved undefined');
});

it('fails at once without a source, and leaves nothing behind', async () => {
  const cancel = new EngineSignal();
  // The missing tween throws while the wait is being set up; the caller gets that as a rejection,
  // not as an exception.
  await expect(PromiseUtil.tween2(undefined as unknown as Tween, cancel)).rejects.toThrow();
  expect(cancel.count).toBe(0);
});

it('waits for the end of sounds that play', async () => {
  const markers = { short: { start: 0, duration: 100 }, long: { start: 100, duration: 300 }, silent: { start: 400, duration: 900 } };
  game.cache.sounds.set('voices', new SoundData(1300, Promise.resolve(null), markers));
  const voices = game.sound.audioSprite('voices');
  const one = watch(PromiseUtil.sound(voices.play('short')));
  voices.play('long');
  const all = watch(PromiseUtil.audioSpriteMarkers(voices));
  const outcomes: string[] = [];
  // Checked at 80, 120, 240 and 320 ms: the short marker ends at 100, the long one at 300, and the
  // silent one isn't waited for, as it was never started.
  for (const ms of [80, 40, 120, 80]) {
    await game.run(ms);
    outcomes.push(`${one.outcome}, ${all.outcome}`);
  }
  expect(outcomes).toEqual([
    'pending, pending', 'resolved undefined, pending', 'resolved undefined, pending', 'resolved undefined, resolved undefined',
  ]);
});

// Nothing is asserted: a wait that never ended would run into the test's timeout.
it('waits for no sound that is silent', async () => {
  await PromiseUtil.sound(null);
  await PromiseUtil.sound(game.sound.make('none'));
});

it('is done at once with a loader that has nothing to fetch', async () => {
  await PromiseUtil.load(new Loader(game));
});
