import type { Game } from 'engine/Game';
import type { DeviceMotionResult } from 'corvail-common/orbly/OrblyAPI';
import { tellHost } from 'corvail-common/orbly/callHost';
import { cancellable, type CancelSignal } from 'corvail-common/util/cancellable';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';

const PROBE_MS = 1000;
/** So long may a phone that is steered by its motion tell nothing. */
const PATIENCE_MS = 10_000;
const CHECK_MS = 100;

type Usable = (motion: DeviceMotionResult) => boolean;

/** Finds out whether the phone tells how it is moved and held, so that a game can be steered by it. */
export class MotionUtil {
  static isAccelerometerAvailable = false;
  static isGyroAvailable = false;

  /** Listens for a second; the flags hold until the next probe. */
  static async checkGyroAvailability(): Promise<void> {
    MotionUtil.isAccelerometerAvailable = false;
    MotionUtil.isGyroAvailable = false;
    const forget = onMotion((motion) => {
      if (tellsAcceleration(motion)) MotionUtil.isAccelerometerAvailable = true;
      if (tellsAttitude(motion)) MotionUtil.isGyroAvailable = true;
    });
    await PromiseUtil.realTime(PROBE_MS);
    forget();
  }

  /** Resolves once the phone has told nothing usable about how it is held for ten seconds of game time. */
  static gyroLost(game: Game, cancel?: CancelSignal): Promise<void> {
    return silence(game, tellsAttitude, cancel);
  }

  /** The same for how it is moved. */
  static accelerometerLost(game: Game, cancel?: CancelSignal): Promise<void> {
    return silence(game, tellsAcceleration, cancel);
  }
}

const tellsAttitude: Usable = (motion) => isReading(motion?.attitude?.roll);
const tellsAcceleration: Usable = (motion) => {
  const { x, y, z } = motion?.userAcceleration ?? {};
  return [x, y, z].some(isReading);
};

/** A phone without the sensor tells exactly 0. */
const isReading = (value: unknown): boolean => Number.isFinite(value) && value !== 0;

function silence(game: Game, isUsable: Usable, cancel?: CancelSignal): Promise<void> {
  return cancellable<void>(cancel, (end) => {
    let heardAt = game.time.now;
    const forget = onMotion((motion) => {
      if (isUsable(motion)) heardAt = game.time.now;
    });
    const check = game.time.repeat(CHECK_MS, () => {
      if (game.time.now - heardAt < PATIENCE_MS) return;
      release();
      end();
    });
    const release = (): void => {
      forget();
      check.remove();
    };
    return release;
  });
}

/** Gives what takes the handler off again. */
function onMotion(handler: (motion: DeviceMotionResult) => void): () => void {
  tellHost(() => OrblyAPI.subscribeToEvent(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, handler));
  return () => tellHost(() => OrblyAPI.unsubscribeToEvent(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, handler));
}
