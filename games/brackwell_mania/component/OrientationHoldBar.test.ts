/*
 * Traces the hold bar through one run on a seated party's game, feeding it raised motion events
 * and letting the game run for set times: no progress before the start, half a fill, a full drain,
 * a second fill, the reset and the unsubscribing.
 */
import { expect, it, vi } from 'vitest';
import { OrientationHoldBar } from 'games/brackwell_mania/component/OrientationHoldBar';
import { seatParty } from 'games/brackwell_mania/testing';

it('fills while the phone is upright, drains while it isn\'t, and lets go of the host', async () => {
  const { game, table, host, raise } = await seatParty();
  const bar = table.add.existing(new OrientationHoldBar(game));
  const isFull = vi.fn();
  bar.alignmentComplete.add(isFull);
  const hold = (roll: number): void => raise(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, { attitude: { roll, pitch: 0, yaw: 0 } } as never);
  hold(100 / 65);
  await game.run(1000);
  expect(bar.progress).toBe(0);
  bar.start();
  await game.run(2000);
  expect(bar.progress).toBeCloseTo(0.5, 1);
  // Gives a tilt of 85 - 100 = -15, which no longer counts as upright; draining 0.5 at 10,000 ms
  // for the whole bar takes about 5000 ms.
  hold(85 / 65);
  await game.run(5100);
  expect([bar.progress <= 0, isFull.mock.calls.length]).toEqual([true, 0]);
  hold(1.5);
  await game.run(4100);
  expect(isFull).toHaveBeenCalledTimes(1);
  bar.stop();
  expect(bar.progress).toBe(0);
  const listening = host.unsubscribeToEvent.mock.calls.length;
  bar.destroy();
  expect(host.unsubscribeToEvent.mock.calls.length).toBe(listening + 1);
});
