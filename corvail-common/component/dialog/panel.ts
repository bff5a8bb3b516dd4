import { type CancelSignal, PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { EngineSignal } from 'engine/EngineSignal';
import type { Tween } from 'engine/Tween';

/** The share of its way after which a panel looks arrived: whoever presses then means the button. */
const ALL_BUT_ARRIVED = 0.96;

/**
 * Waits until a dialog's panel has all but arrived and its answers count. Sooner, the panel and all on it are deaf: on
 * its way it passes the finger that asked for it, whose second tap would answer unread. The tween goes on to its end.
 * Cancelled, it stops where it stands.
 */
export async function bringIn(panel: DisplayObject, arrival: Tween, cancel?: CancelSignal): Promise<void> {
  panel.ignoresInput = true;
  const hasArrived = new EngineSignal<[]>();
  arrival.onUpdate.add(() => arrival.progress >= ALL_BUT_ARRIVED && hasArrived.dispatch());
  try {
    await PromiseUtil.signal(hasArrived, cancel);
  } catch (reason) {
    arrival.stop();
    throw reason;
  }
  panel.ignoresInput = false;
}

/** Waits until the panel has left. From the first moment on, its answers don't count any more. */
export async function takeAway(panel: DisplayObject, departure: Tween, cancel?: CancelSignal): Promise<void> {
  panel.ignoresInput = true;
  await PromiseUtil.tween2(departure, cancel);
}
