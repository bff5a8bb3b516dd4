import { afterEach, expect, it, vi } from 'vitest';
import { MotionUtil } from './MotionUtil';

const still = { x: 0, y: 0, z: 0 };
type Motion = { userAcceleration: typeof still; attitude: { roll: number } };

afterEach(() => void vi.useRealTimers());

it('knows after a second what the phone can tell', async () => {
  vi.useFakeTimers();
  const handlers = new Set<(motion: Motion) => void>();
  vi.stubGlobal('OrblyAPI', {
    gameEvents: { DEVICE_ON_MOTION_CHANGED: 'motion' },
    subscribeToEvent: async (_: string, handler: (motion: Motion) => void) => void handlers.add(handler),
    unsubscribeToEvent: async (_: string, handler: (motion: Motion) => void) => void handlers.delete(handler),
  });
  const probe = async (...motions: Motion[]): Promise<boolean[]> => {
    const ended = MotionUtil.checkGyroAvailability();
    expect([MotionUtil.isAccelerometerAvailable, MotionUtil.isGyroAvailable]).toEqual([false, false]);
    for (const motion of motions) for (const handler of handlers) handler(motion);
    await vi.advanceTimersByTimeAsync(1000);
    await ended;
    expect(handlers.size).toBe(0);
    return [MotionUtil.isAccelerometerAvailable, MotionUtil.isGyroAvailable];
  };

  expect(await probe({ userAcceleration: { ...still, z: -1 }, attitude: { roll: 0 } })).toEqual([true, false]);
  const tilted = { userAcceleration: still, attitude: { roll: 1.5 } };
  expect(await probe(tilted, { userAcceleration: still, attitude: { roll: 0 } })).toEqual([false, true]);
  expect(await probe()).toEqual([false, false]);
});
