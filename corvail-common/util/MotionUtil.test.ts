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
    expect([MotionUtil.isAccelerometerAvailable, MotionUtil.isGyroAvailable]).toEqual([false, false]);
    motions.forEach(tell);
    await vi.advanceTimersByTimeAsync(1000);
    await ended;
    expect(handlers.size).toBe(0);
    return [MotionUtil.isAccelerometerAvailable, MotionUtil.isGyroAvailable];
  };

  expect(await probe({ userAcceleration: { ...still, z: -1 }, attitude: { roll: 0 } })).toEqual([true, false]);
  const tilted = { userAcceleration: still, attitude: { roll: 1.5 } };
  expect(await probe(tilted, { userAcceleration: still, attitude: { roll: 0 } })).toEqual([false, true]);
  expect(await probe()).toEqual([false, false]);
  expect(await probe({} as Motion, { userAcceleration: still, attitude: { roll: NaN } })).toEqual([false, false]);
});

it('tells a screen when the phone has told nothing usable for ten seconds of game time', async () => {
  const game = testGame();
  const cancel = new EngineSignal<[]>();
  const lost = vi.fn();
  const cancelled = vi.fn();
  void MotionUtil.gyroLost(game).then(() => lost('gyro'));
  void MotionUtil.accelerometerLost(game).then(() => lost('accelerometer'));
  MotionUtil.gyroLost(game, cancel).catch(cancelled);
  await game.run(5000);
  tell({ userAcceleration: still, attitude: { roll: 1.5 } });
  cancel.dispatch();
  await game.run(4000);
  tell({ userAcceleration: still, attitude: { roll: 0 } });
  game.pause();
  await game.run(60_000);
  game.resume();
  expect(lost).not.toHaveBeenCalled();
  await game.run(1200);
  expect(lost.mock.calls).toEqual([['accelerometer']]);
  await game.run(5000);
  expect(lost.mock.calls).toEqual([['accelerometer'], ['gyro']]);
  expect([cancelled.mock.calls.length, handlers.size]).toEqual([1, 0]);
  game.destroy();
});
