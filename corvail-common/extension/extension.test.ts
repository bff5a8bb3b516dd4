/*
 * Checks how display objects are slanted, scaled and followed, and the easing that shakes them.
 * The first two tests build a child in a group, since the effect of a parent on what it holds is
 * the point.
 */
import { expect, it, vi } from 'vitest';
import { testGame } from 'engine/testing';
import { shake } from './Easing';

it('slants an object, and what it holds, to the left downwards', () => {
  const game = testGame();
  const group = game.add.group();
  const child = group.add(game.make.group());
  // The slant turns the downward axis and keeps its length: 100 down becomes -100 * sin(0.3) =
  // -29.55 across and 100 * cos(0.3) = 95.53 down.
  group.skew.set(0.3, 0);
  const { x, y } = child.toWorld({ x: 0, y: 100 });
  expect([x, y]).toEqual([expect.closeTo(-29.55, 2), expect.closeTo(95.53, 2)]);
  game.destroy();
});

it('tells where an object stands, its own scale counted twice, until it is gone', () => {
  const game = testGame();
  const group = game.add.group();
  const child = group.add(game.make.group());
  group.x = 100;
  child.scale.set(2, 3);
  expect(child.worldScale).toMatchObject({ x: 4, y: 9 });

  const listener = vi.fn();
  child.followTransform(listener);
  game.step();
  expect(listener).toHaveBeenCalledWith(
    expect.objectContaining({ a: 2, b: 0, c: 0, d: 3, tx: 100, ty: 0 }), expect.objectContaining({ a: 1, d: 1, tx: 100 }));
  group.destroy();
  game.step();
  expect(listener).toHaveBeenCalledTimes(1);
  game.destroy();
});

it.each([[50, 50], [0.1, 0.1], [0.2, 0.1]])('shakes visibly with %d and %d, and joins its repeats', (first, second) => {
  const easing = shake(first, second);
  // Only the ratio of the weights counts. Halfway, at step 6, both waves peak together and give
  // 0.6.
  const factors = Array.from({ length: 13 }, (_, step) => easing(step / 12));
  expect(factors[0]).toBeCloseTo(0);
  expect(factors[12]).toBeCloseTo(0);
  expect(Math.max(...factors)).toBeGreaterThan(0.4);
  expect(Math.max(...factors)).toBeLessThan(0.7);
});
