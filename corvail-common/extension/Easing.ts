import type { EasingFunction } from 'engine/Easing';

/** Never the whole way: a flame that shrinks to nothing would go out. */
const FARTHEST = 0.6;

/**
 * Makes an object that is tweened again and again shake between its start and its target. The two numbers weigh a slow
 * sway against a fast tremble; both begin and end each run at rest, so that the repeats join.
 */
export function shake(first: number, second: number): EasingFunction {
  const sway = first / (first + second);
  return (progress) => {
    const slow = Math.sin(Math.PI * progress) ** 2;
    const fast = Math.sin(3 * Math.PI * progress) ** 2;
    return FARTHEST * (sway * slow + (1 - sway) * fast);
  };
}
