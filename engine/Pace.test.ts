/*
 * Feeds made-up picture times to `Pace` and checks the step counts it gives back: on steady
 * screens, at other rates and around long gaps.
 */
import { describe, expect, it } from 'vitest';
import { Pace } from 'engine/Pace';

/** Steps of each picture, on a screen of that rate whose pictures come early or late by up to `jitter` ms. */
function run(rate: number, jitter: number, seconds = 60): number[] {
  const pace = new Pace();
  return Array.from({ length: rate * seconds }, (_, i) => pace.stepsAt((i * 1000) / rate + jitter * Math.sin(i * i)));
}

describe('Pace', () => {
  it.each([[60, 0], [60, 5], [59.9, 5], [60.2, 5]])('gives each picture of a %d Hz screen one step with %d ms of jitter', (rate, jitter) => {
    expect(new Set(run(rate, jitter))).toEqual(new Set([1]));
  });

  it.each([30, 50, 75, 90, 120, 144])('keeps the game\'s speed on a %d Hz screen', (rate) => {
    const steps = run(rate, 1);
    expect(steps.reduce((a, b) => a + b) / (60 * 60)).toBeCloseTo(1, 2);
    const usual = 60 / rate;
    // The first picture is left out: with none before it, it gets one step, where 30 Hz needs two.
    expect(steps.slice(1).every((count) => count >= Math.floor(usual) && count <= Math.ceil(usual))).toBe(true);
  });

  it('catches up at most six steps, and none after a pause', () => {
    const pace = new Pace();
    // The gap of 1000 ms is worth some sixty steps. Six are given and at most half a one stays
    // owed, so 1033 gets one.
    const steps = [0, 17, 1017, 1033].map((time) => pace.stepsAt(time));
    expect(steps).toEqual([1, 1, 6, 1]);
    pace.restart();
    expect([5000, 5017].map((time) => pace.stepsAt(time))).toEqual([1, 1]);
  });
});
