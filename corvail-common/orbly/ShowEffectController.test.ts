/*
 * Runs the controller against a stubbed bridge on fake timers. The stub files each handler under
 * its event's name, so a test plays the host by calling a handler itself. `trigger` starts an
 * effect and hands back a getter, which gives undefined as long as the promise is pending.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ShowEffectController, ShowEffectResult } from './ShowEffectController';

const names = [
  'SHOW_CONTROL_EFFECT_TRIGGER_FAILURE', 'SHOW_CONTROL_EFFECT_TRIGGER_SUCCESS', 'SHOW_CONTROL_SHOW_RUNNING',
  'SHOW_CONTROL_SHOW_RESETTING', 'SHOW_CONTROL_EFFECT_IN_RANGE',
];
type Handler = (message: { experienceName: string }) => void;

const handlers = new Map<string, Handler>();
const triggerEffect = vi.fn<() => Promise<unknown>>();
const subscribeToEvent = vi.fn<(event: string, handler: Handler) => Promise<unknown>>();
let controller: ShowEffectController;

/** Starts the trigger and tells what it has come to. */
function trigger(): () => ShowEffectResult | undefined {
  let outcome: ShowEffectResult | undefined;
  void controller.triggerEffect('lantern').then((result) => (outcome = result));
  return () => outcome;
}

beforeEach(() => {
  vi.useFakeTimers();
  for (const method of ['log', 'warn', 'error'] as const) vi.spyOn(console, method).mockImplementation(() => {});
  // The reset drops what an earlier test had the host do, such as never answering; by default the
  // host accepts at once.
  triggerEffect.mockReset().mockResolvedValue('accepted');
  subscribeToEvent.mockReset().mockImplementation(async (event, handler) => void handlers.set(event, handler));
  vi.stubGlobal('OrblyAPI', {
    subscribeToEvent,
    KBeacon: { events: Object.fromEntries(names.map((name) => [name, name])), sessionInit: async () => {}, triggerEffect },
  });
  controller = new ShowEffectController();
  controller.init();
});
afterEach(() => void vi.useRealTimers());

it.each([
  [names[0], ShowEffectResult.FAILURE], [names[1], ShowEffectResult.SUCCESS],
  [names[2], ShowEffectResult.IN_USE], [names[3], ShowEffectResult.IN_USE],
])('%s of its own effect ends the trigger with %d', async (event, result) => {
  const outcome = trigger();
  await vi.advanceTimersByTimeAsync(3000);
  // Every game in reach may get the message, so one that names another effect must leave this
  // trigger pending.
  handlers.get(event)?.({ experienceName: 'another' });
  await vi.advanceTimersByTimeAsync(0);
  expect(outcome()).toBeUndefined();
  handlers.get(event)?.({ experienceName: 'lantern' });
  await vi.advanceTimersByTimeAsync(0);
  expect(outcome()).toBe(result);
  // The outcome must also clear the local time-out, or it would still fire later.
  expect(vi.getTimerCount()).toBe(0);
});

describe('fails', () => {
  it('when no outcome comes within twice the time-out from the acceptance', async () => {
    triggerEffect.mockImplementation(() => new Promise((resolve) => void setTimeout(resolve, 4000)));
    const outcome = trigger();
    // The acceptance after 4000 ms starts the wait anew: 4000 + 2 × 5000 = 14,000 ms, so one
    // millisecond earlier the trigger is still open.
    await vi.advanceTimersByTimeAsync(13_999);
    expect(outcome()).toBeUndefined();
    await vi.advanceTimersByTimeAsync(1);
    expect(outcome()).toBe(ShowEffectResult.FAILURE);
    expect(console.warn).toHaveBeenCalledWith('OrblyAPI.ShowControl.triggerEffect forced local timeout');
  });

  it('when the host never answers', async () => {
    triggerEffect.mockReturnValue(new Promise(() => {}));
    const outcome = trigger();
    // Without an acceptance nothing restarts the wait, and it ends 10,000 ms after the call.
    await vi.advanceTimersByTimeAsync(10_000);
    expect(outcome()).toBe(ShowEffectResult.FAILURE);
  });

  it('when the host refuses, at once', async () => {
    triggerEffect.mockRejectedValue('out of range');
    const outcome = trigger();
    await vi.advanceTimersByTimeAsync(0);
    expect(outcome()).toBe(ShowEffectResult.FAILURE);
  });

  it('without asking, when there is no name or a subscription failed', async () => {
    controller.defaultShowEffectName = '';
    expect(await controller.triggerDefaultEffect()).toBe(ShowEffectResult.FAILURE);
    // Hits the first subscription of the second `init`; a single refusal is enough to bar all
    // effects.
    subscribeToEvent.mockRejectedValueOnce('refused');
    controller.init();
    // Lets the rejection arrive, since `init` returns before the flag is set.
    await vi.advanceTimersByTimeAsync(0);
    expect(await controller.triggerEffect('lantern')).toBe(ShowEffectResult.FAILURE);
    expect(triggerEffect).not.toHaveBeenCalled();
  });
});
