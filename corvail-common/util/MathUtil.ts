import { chance } from 'corvail-common/util/chance';
import { Point, type Line } from 'engine/geometry';

interface Pair {
  x: number;
  y: number;
}

/** `max` itself is never drawn. */
export function getRandomArbitrary(min: number, max: number): number {
  return chance().between(min, max);
}

/** A whole number, both ends included. */
export function getRandomInt(min: number, max: number): number {
  return Math.floor(chance().real() * (max - min + 1)) + min;
}

/** From 0 to 1, most often about the middle; the more samples, the closer to it. */
export function normalRandom(samples = 7): number {
  let sum = 0;
  for (let i = 0; i < samples; i++) sum += chance().real();
  return sum / samples;
}

/** How far to turn, in degrees and by the shorter way, to get from one angle to the other. */
export function getShorterAngleDif(currentAngle: number, newAngle: number): number {
  const current = currentAngle < 0 ? currentAngle + 360 : currentAngle;
  const next = newAngle < 0 ? newAngle + 360 : newAngle;
  const difference = next - current;
  if (difference < -180) return difference + 360;
  if (difference > 180) return difference - 360;
  return difference;
}

export function base64ToByteArray(base64: string): Uint8Array {
  return Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
}

export function lerp2D(a: Pair, b: Pair, amount: number): Pair {
  return { x: a.x + (b.x - a.x) * amount, y: a.y + (b.y - a.y) * amount };
}

export class MathUtil {
  /** Whether n lies on the arc from a clockwise to b, both included. Equal bounds mean the whole circle. */
  static isAngleBetween(n: number, a: number, b: number): boolean {
    const angle = ((n % 360) + 360) % 360;
    const from = (3600000 + a) % 360;
    const to = (3600000 + b) % 360;
    return from < to ? from <= angle && angle <= to : from <= angle || angle <= to;
  }

  /** A distance beyond the line's ends goes on in its direction. */
  static getPointAlongLine(line: Line, distance: number): Point {
    const { x, y } = lerp2D(line.start, line.end, distance / line.length);
    return new Point(x, y);
  }
}
