import type { DeviceMotionResult } from 'corvail-common/orbly/OrblyAPI';
import { tellHost } from 'corvail-common/orbly/callHost';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';

const PROBE_MS = 1000;

/** Finds out whether the phone tells how it is moved and held, so that a game can be steered by it. */
export class MotionUtil {
  static isAccelerometerAvailable = false;
  static isGyroAvailable = false;

  /** Listens for a second; the flags hold until the next probe. */
  static async checkGyroAvailability(): Promise<void> {
    MotionUtil.isAccelerometerAvailable = false;
    MotionUtil.isGyroAvailable = false;
    const onMotion = ({ userAcceleration, attitude }: DeviceMotionResult): void => {
      const { x, y, z } = userAcceleration;
      if (x !== 0 || y !== 0 || z !== 0) MotionUtil.isAccelerometerAvailable = true;
      if (attitude.roll !== 0) MotionUtil.isGyroAvailable = true;
    };
    tellHost(() => OrblyAPI.subscribeToEvent(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, onMotion));
    await PromiseUtil.realTime(PROBE_MS);
    tellHost(() => OrblyAPI.unsubscribeToEvent(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, onMotion));
  }
}
