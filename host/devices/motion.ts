import { signal } from '@preact/signals';
import type { DeviceMotionResult } from 'corvail-common/orbly/OrblyAPI';
import { settings } from '../settings';
import { attitude } from './attitude';

/** How often the phone tells its motion. */
export const MOTION_INTERVAL_MS = 20;

/** A reading of exactly 0 means to a game that the phone has no such sensor. */
const STILL = 1e-4;
const FLICK_MS = 150;
const FLICK_G = 1.2;
const GRAVITY = 9.81;
const RADIANS = Math.PI / 180;

/** The phone as the sliders hold it, in radians: upright before the forehead is a roll of π/2. */
export const held = { roll: signal(Math.PI / 2), pitch: signal(0) };

let flickPower = 0;
let flickUntil = 0;
let turned: { beta: number; gamma: number } | null = null;
let pushed = { x: 0, y: 0, z: 0 };

/** A flick of the wrist: away from the body throws, back towards it pulls. */
export function flick(direction: 'forward' | 'back'): void {
  flickPower = direction === 'forward' ? -FLICK_G : FLICK_G;
  flickUntil = performance.now() + FLICK_MS;
}

/** The phone's motion now, or null without sensors. */
export function readMotion(): DeviceMotionResult | null {
  if (settings.motion.value === 'none') return null;
  if (settings.motion.value === 'phone') return turned && reading(attitude(turned), pushed);
  const power = performance.now() < flickUntil ? flickPower : 0;
  return reading({ roll: held.roll.value, pitch: held.pitch.value }, { x: power, y: power, z: power });
}

/** Some phones tell nothing before they have asked, and ask only after a tap. */
export async function askForSensors(): Promise<void> {
  // Without https there is no such event at all.
  const motion = (globalThis as { DeviceMotionEvent?: { requestPermission?: () => Promise<string> } }).DeviceMotionEvent;
  await motion?.requestPermission?.().catch(() => 'denied');
}

addEventListener('deviceorientation', onTurn);
addEventListener('devicemotion', onPush);

function onTurn({ beta, gamma }: DeviceOrientationEvent): void {
  if (beta !== null && gamma !== null) turned = { beta: beta * RADIANS, gamma: gamma * RADIANS };
}

function onPush({ acceleration }: DeviceMotionEvent): void {
  const { x, y, z } = acceleration ?? {};
  pushed = { x: (x ?? 0) / GRAVITY, y: (y ?? 0) / GRAVITY, z: (z ?? 0) / GRAVITY };
}

const reading = (
  { roll, pitch }: DeviceMotionResult['attitude'],
  { x, y, z }: DeviceMotionResult['userAcceleration'],
): DeviceMotionResult => ({
  attitude: { roll: roll || STILL, pitch: pitch || STILL },
  userAcceleration: { x: x || STILL, y: y || STILL, z: z || STILL },
});
