import type { DeviceMotionResult } from 'corvail-common/orbly/OrblyAPI';
import { tellHost } from 'corvail-common/orbly/callHost';
import type { BaseState } from 'corvail-common/state/BaseState';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';

const PROBE_MS = 1000;
/** So long may a phone that steers a screen tell nothing. */
const PATIENCE_MS = 10_000;
const CHECK_MS = 100;

type Steered = Pick<BaseState, 'game' | 'shutdownSignal'>;
type Steer = (motion: DeviceMotionResult) => void;
type Usable = (motion: DeviceMotionResult) => boolean;

/** Finds out whether the phone tells how it is moved and held, and steers screens by it. */
export class MotionUtil {
  static isAccelerometerAvailable = false;
  static isGyroAvailable = false;

  /** Listens for a second. The flags then hold until a screen loses what steers it. */
  static async checkGyroAvailability(): Promise<void> {
    const forget = awaitReadings();
    await PromiseUtil.realTime(PROBE_MS);
    forget();
  }

  /**
   * Steers the screen by how the phone is held, until the screen ends. Once the phone has told nothing usable for ten
   * seconds of game time, `goOnWithout` is called instead, and until it tells something again the flags say so.
   */
  static followGyro(screen: Steered, steer: Steer, goOnWithout: () => void): void {
    follow(screen, tellsAttitude, steer, goOnWithout);
  }

  /** The same by how the phone is moved. */
  static followAccelerometer(screen: Steered, steer: Steer, goOnWithout: () => void): void {
    follow(screen, tellsAcceleration, steer, goOnWithout);
  }
}

const tellsAttitude: Usable = (motion) => isReading(motion?.attitude?.roll);
const tellsAcceleration: Usable = (motion) => {
  const { x, y, z } = motion?.userAcceleration ?? {};
  return [x, y, z].some(isReading);
};

/** A phone without the sensor tells exactly 0. */
const isReading = (value: unknown): boolean => Number.isFinite(value) && value !== 0;

function follow({ game, shutdownSignal }: Steered, isUsable: Usable, steer: Steer, goOnWithout: () => void): void {
  let heardAt = game.time.now;
  const forget = onMotion((motion) => {
    if (!isUsable(motion)) return;
    heardAt = game.time.now;
    steer(motion);
  });
  shutdownSignal.addOnce(forget);
  const check = game.time.repeat(CHECK_MS, () => {
    if (game.time.now - heardAt < PATIENCE_MS) return;
    check.remove();
    forget();
    awaitReadings();
    goOnWithout();
  });
}

/** Neither sensor counts as there until it tells something. Gives what ends the wait before that. */
function awaitReadings(): () => void {
  MotionUtil.isAccelerometerAvailable = MotionUtil.isGyroAvailable = false;
  const forget = onMotion((motion) => {
    MotionUtil.isAccelerometerAvailable ||= tellsAcceleration(motion);
    MotionUtil.isGyroAvailable ||= tellsAttitude(motion);
    if (MotionUtil.isAccelerometerAvailable && MotionUtil.isGyroAvailable) forget();
  });
  return forget;
}

/** Gives what takes the handler off again. */
function onMotion(handler: Steer): () => void {
  let isOn = true;
  tellHost(() => OrblyAPI.subscribeToEvent(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, handler));
  return () => {
    if (isOn) tellHost(() => OrblyAPI.unsubscribeToEvent(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, handler));
    isOn = false;
  };
}
