/*
 * Puts a plain set of handlers in place of the host's motion events, so that a test can play the
 * phone and see from the size of the set whether listeners were taken off again. The probe runs on
 * fake timers, since it waits on the wall clock, while steering runs on the clock of a test game.
 * The availability flags are static and outlive a test, so they are set or cleared before a test
 * relies on them.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { EngineSignal } from 'engine/EngineSignal';
import { testGame } from 'engine/testing';
import { MotionUtil } from './MotionUtil';

const still = { x: 0, y: 0, z: 0 };
type Motion = { userAcceleration: typeof still; attitude: { roll: number } };

const handlers = new Set<(motion: Motion) => void>();
const tell = (motion: Motion): void => handlers.forEach((handler) => handler(motion));

beforeEach(() => {
  handlers.clear();
  vi.stubGlobal('OrblyAPI', {
    gameEvents: { DEVICE_ON_MOTION_CHANGED: 'motion' },
    subscribeToEvent: async (_: string, handler: (motion: Motion) => void) => void handlers.add(handler),
    unsubscribeToEvent: async (_: string, handler: (motion: Motion) => void) => void handlers.delete(handler),
  });
});
afterEach(() => void vi.useRealTimers());

it('knows after a second what the phone can tell', async () => {
  vi.useFakeTimers();
  const probe = async (...motions: Motion[]): Promise<boolean[]> => {
    const ended = MotionUtil.checkGyroAvailability();
    // Starting a probe clears both flags before its first wait, so nothing is left from the probe
    // before.
    expect([MotionUtil.isAccelerometerAvailable, MotionUtil.isGyroAvailable]).toEqual([false, false]);
    motions.forEach(tell);
    await vi.advanceTimersByTimeAsync(1000);
    await ended;
    expect(handlers.size).toBe(0);
    return [MotionUtil.isAccelerometerAvailable, MotionUtil.isGyroAvailable];
  };

  expect(await probe({ userAcceleration: { ...still, z: -1 }, attitude: { roll: 0 } })).toEqual([true, false]);
  const tilted = { userAcceleration: still, attitude: { roll: 1.5 } };
  // A flag once raised stays up for the rest of the probe: the roll of 0 after 1.5 doesn't lower
  // it.
  expect(await probe(tilted, { userAcceleration: still, attitude: { roll: 0 } })).toEqual([false, true]);
  expect(await probe()).toEqual([false, false]);
  expect(await probe({} as Motion, { userAcceleration: still, attitude: { roll: NaN } })).toEqual([false, false]);
});

it('steers a screen until it ends, or the phone has told nothing usable for ten seconds of game time', async () => {
  const game = testGame();
  const [first, second] = [new EngineSignal<[]>(), new EngineSignal<[]>()];
  const [steer, lost] = [vi.fn(), vi.fn()];
  const flags = (): boolean[] => [MotionUtil.isAccelerometerAvailable, MotionUtil.isGyroAvailable];
  const tilted = { userAcceleration: still, attitude: { roll: 1.5 } };
  MotionUtil.isAccelerometerAvailable = MotionUtil.isGyroAvailable = true;
  MotionUtil.followGyro({ game, shutdownSignal: first }, steer, () => lost('ended'));
  first.dispatch();
  // The shutdown signal takes off only the motion handler; the repeating check ends with the
  // state, or 'ended' would be reported after ten seconds.
  game.time.endState();
  MotionUtil.followGyro({ game, shutdownSignal: second }, steer, () => lost('gyro'));
  MotionUtil.followAccelerometer({ game, shutdownSignal: second }, steer, () => lost('accelerometer'));
  await game.run(5000);
  tell(tilted);
  await game.run(4000);
  // At 9000 ms, none of these restarts the wait. The accelerometer, silent since 0, is given up by
  // 10200 ms, the pause not counted; the gyro, heard at 5000 ms, by 15200 ms.
  for (const nothing of [null, {}, { attitude: null }, { userAcceleration: still, attitude: { roll: 0 } }]) tell(nothing as Motion);
  expect(steer.mock.calls).toEqual([[tilted]]);
  game.pause();
  await game.run(60_000);
  game.resume();
  expect([lost.mock.calls, flags()]).toEqual([[], [true, true]]);
  await game.run(1200);
  expect(lost.mock.calls).toEqual([['accelerometer']]);
  await game.run(5000);
  expect(lost.mock.calls).toEqual([['accelerometer'], ['gyro']]);

  // The next screens begin without it, until the phone tells again.
  second.dispatch();
  expect(flags()).toEqual([false, false]);
  // Each loss left a listener of its own; both go once the two flags are up, and no steering
  // handler is left to hear this.
  tell(tilted);
  expect(flags()).toEqual([false, true]);
  tell({ userAcceleration: { ...still, x: 1 }, attitude: { roll: 0 } });
  expect([flags(), steer.mock.calls.length, handlers.size]).toEqual([[true, true], 1, 0]);
  game.destroy();
});
