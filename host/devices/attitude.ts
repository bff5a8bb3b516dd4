import type { DeviceMotionResult } from 'corvail-common/orbly/OrblyAPI';

/**
 * The phone's attitude from the browser's two angles, all in radians. Those jump where the phone is turned past a
 * right angle; these don't.
 */
export const attitude = ({ beta, gamma }: { beta: number; gamma: number }): DeviceMotionResult['attitude'] => ({
  roll: Math.atan2(Math.cos(beta) * Math.sin(gamma), Math.cos(beta) * Math.cos(gamma)),
  pitch: Math.asin(Math.sin(beta)),
});
