/*
 * Checks number, angle, time and timer helpers against tables of worked cases, chiefly at the
 * edges: both ends of a range, the step from 360 to 0 degrees, and the rounding to whole seconds.
 */
import { describe, expect, it } from 'vitest';
import { Line, Point } from 'engine/geometry';
import { MathUtil, base64ToByteArray, getRandomInt, getShorterAngleDif } from './MathUtil';
import { SimpleTimer } from './SimpleTimer';
import { TimeUtil } from './TimeUtil';

it('draws whole numbers with both ends', () => {
  const drawn = Array.from({ length: 200 }, () => getRandomInt(3, 5));
  expect(new Set(drawn)).toEqual(new Set([3, 4, 5]));
});

// The turn is signed and takes the short way through 0; from 0 to 180 it is positive.
it.each([[350, 10, 20], [10, 350, -20], [-90, 0, 90], [180, 90, -90], [0, 180, 180]])(
  'turns from %d to %d by %d', (from, to, turn) => expect(getShorterAngleDif(from, to)).toBe(turn));

// From 350 to 10 the range runs through 0, 370 counts as 10, and equal bounds let any angle in.
it.each([[5, 350, 10, true], [10, 350, 10, true], [20, 350, 10, false], [370, 0, 20, true], [123, 40, 40, true]])(
  '%d between %d and %d: %s', (n, a, b, expected) => expect(MathUtil.isAngleBetween(n, a, b)).toBe(expected));

it('follows a line beyond its end', () => {
  // The line is 50 long, so 25 is its middle and 100 twice its length.
  const line = new Line(new Point(0, 0), new Point(30, 40));
  expect(MathUtil.getPointAlongLine(line, 25)).toMatchObject({ x: 15, y: 20 });
  expect(MathUtil.getPointAlongLine(line, 100)).toMatchObject({ x: 60, y: 80 });
});

it('decodes bytes above 127', () => {
  expect([...base64ToByteArray('AP+AQQ==')]).toEqual([0, 255, 128, 65]);
});

it.each([[0, '0:00'], [500, '0:01'], [59499, '0:59'], [59500, '1:00'], [61000, '1:01'], [3600000, '60:00']])(
  '%d ms is %s', (ms, text) => expect(TimeUtil.toDigitalTime(ms)).toBe(text));

describe('SimpleTimer', () => {
  // Time left over is kept: 60 + 60 fires and leaves 20. Exactly 100 doesn't fire yet. After 350,
  // each update uses up one interval: 250, 160, 70.
  it.each([
    [[60, 60, 60, 60], '.x.x'],
    [[100, 1], '.x'],
    [[350, 10, 10, 10], 'xxx.'],
  ])('fed %j fires %s', (steps, expected) => {
    let fired = 0;
    const timer = new SimpleTimer(100, () => fired++);
    // Time before the start must not count, or the first step would fire already.
    timer.update(1000);
    timer.start();
    const pattern = steps.map((step) => {
      const before = fired;
      timer.update(step);
      return fired > before ? 'x' : '.';
    });
    expect(pattern.join('')).toBe(expected);
  });
});
