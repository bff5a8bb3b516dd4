import { EngineSignal } from 'engine/EngineSignal';
import type { ShowControlMessage, BeaconEvents } from 'corvail-common/orbly/OrblyAPI';
import { startHostCall, tellHost } from 'corvail-common/orbly/callHost';
import { asJson } from 'corvail-common/util/asJson';

export enum ShowEffectResult {
  FAILURE,
  SUCCESS,
  /** The installation runs a show or makes itself ready for the next. */
  IN_USE,
}

const OUTCOMES: readonly (readonly [event: keyof BeaconEvents, result: ShowEffectResult])[] = [
  ['SHOW_CONTROL_EFFECT_TRIGGER_FAILURE', ShowEffectResult.FAILURE],
  ['SHOW_CONTROL_EFFECT_TRIGGER_SUCCESS', ShowEffectResult.SUCCESS],
  ['SHOW_CONTROL_SHOW_RUNNING', ShowEffectResult.IN_USE],
  ['SHOW_CONTROL_SHOW_RESETTING', ShowEffectResult.IN_USE],
];

/** Sets off the effects of an installation in the queue, one at a time, and learns what became of them. */
export class ShowEffectController {
  readonly showControlResult = new EngineSignal<[ShowEffectResult, ShowControlMessage]>();
  /** Once set, no effect can be triggered for the rest of the run. */
  isInitializeFailed = false;
  /** What `triggerDefaultEffect` sets off. */
  defaultShowEffectName?: string;

  /** Returns before the host has answered. */
  init(): void {
    console.log('[ShowEffectController] init()');
    for (const [event, result] of OUTCOMES) this.subscribe(event, result);
    this.openSession();
    // The host reports successes only to games that listen to this one too.
    tellHost(() => OrblyAPI.subscribeToEvent(OrblyAPI.KBeacon.events.SHOW_CONTROL_EFFECT_IN_RANGE, () => {}));
    console.log('[ShowEffectController] init() complete');
  }

  /** `init` does this; again only after a `shutdown` that turned out not to be the end. */
  openSession(): void {
    startHostCall(() => OrblyAPI.KBeacon.sessionInit()).then(
      (answer) => console.log(`OrblyAPI.KBeacon.sessionInit successfully called:\n${asJson(answer)}`),
      (error) => {
        console.error(`OrblyAPI.KBeacon.sessionInit error:\n${asJson(error)}`);
        this.isInitializeFailed = true;
      },
    );
  }

  shutdown(): void {
    startHostCall(() => OrblyAPI.KBeacon.sessionEnd()).then(
      (answer) => console.log(`OrblyAPI.KBeacon.sessionEnd successfully called:\n${asJson(answer)}`),
      (error) => console.error(`OrblyAPI.KBeacon.sessionEnd error:\n${asJson(error)}`),
    );
  }

  async triggerDefaultEffect(timeoutS = 5): Promise<ShowEffectResult> {
    if (!this.defaultShowEffectName) return ShowEffectResult.FAILURE;
    return this.triggerEffect(this.defaultShowEffectName, timeoutS);
  }

  /** Never rejects. Waits at most twice the host's own time-out, on the wall clock. */
  async triggerEffect(effectName: string, timeoutS = 5): Promise<ShowEffectResult> {
    console.log(`[ShowEffectController] triggerEffect() ${effectName}`);
    if (this.isInitializeFailed) return ShowEffectResult.FAILURE;

    return new Promise((resolve) => {
      let isOver = false;
      let timeout: ReturnType<typeof setTimeout> | undefined;
      const end = (result: ShowEffectResult): void => {
        if (isOver) return;
        isOver = true;
        clearTimeout(timeout);
        this.showControlResult.removeAll();
        resolve(result);
      };
      const startTimeout = (): void => {
        if (isOver) return;
        clearTimeout(timeout);
        timeout = setTimeout(() => {
          console.warn('OrblyAPI.ShowControl.triggerEffect forced local timeout');
          end(ShowEffectResult.FAILURE);
        }, timeoutS * 2000);
      };

      this.showControlResult.add((result, message) => {
        const name = message?.experienceName;
        console.log(`[ShowEffectController] triggerEffect() this.showControlResult.add(): ${result} ${name}`);
        if (name === effectName) end(result);
      });
      // Counts anew from the host's acceptance; a host that never answers is given up as well.
      startTimeout();
      startHostCall(() => OrblyAPI.KBeacon.triggerEffect(effectName, {}, timeoutS)).then(
        (answer) => {
          console.log(`OrblyAPI.KBeacon.triggerEffect successfully called:\n${asJson(answer)}`);
          startTimeout();
        },
        (error) => {
          console.error(`OrblyAPI.ShowControl.triggerEffect error:\n${String(error)}`);
          end(ShowEffectResult.FAILURE);
        },
      );
    });
  }

  private subscribe(event: keyof BeaconEvents, result: ShowEffectResult): void {
    const onEvent = (message: ShowControlMessage): void => {
      console.log(`OrblyAPI.KBeacon.events.${event} received:\n${asJson(message)}`);
      this.showControlResult.dispatch(result, message);
    };
    startHostCall(() => OrblyAPI.subscribeToEvent(OrblyAPI.KBeacon.events[event], onEvent)).then(
      (answer) => console.log(`OrblyAPI.subscribeToEvent(${event}) succeeded:\n${asJson(answer)}`),
      (error) => {
        console.error(`OrblyAPI.subscribeToEvent(${event}) failed:\n${asJson(error)}`);
        this.isInitializeFailed = true;
      },
    );
  }
}
