/*
 * Checks that a seed repeats its numbers, then counts how often each outcome comes up.
 */
import { expect, it } from 'vitest';
import { Random } from 'engine/Random';

it('gives the same chances for the same seed, all of them evenly', () => {
  const random = new Random(7);
  const first = [random.real(), random.real()];
  random.seed(7);
  expect([random.real(), random.real()]).toEqual(first);

  const counts = new Map<string, number>();
  const count = (what: string): void => void counts.set(what, (counts.get(what) ?? 0) + 1);
  for (let i = 0; i < 6000; i++) {
    count(`integer ${random.integer(-1, 1)}`);
    count(`pick ${random.pick(['a', 'b', 'c'])}`);
    count(`shuffle ${random.shuffle([1, 2, 3]).join('')}`);
  }
  // Three integers, three picks and six orders: none missing, none out of range.
  expect(counts.size).toBe(12);
  // A precision of 0.5 allows about 0.16 either way: 1684 to 2316 for 2000.
  for (const [what, times] of counts) expect(times / (what.startsWith('shuffle') ? 1000 : 2000), what).toBeCloseTo(1, 0.5);
});
