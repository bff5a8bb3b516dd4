/** Turns the progress of a tween, from 0 to 1, into how much of the way is done, which may leave that range. */
export type EasingFunction = (progress: number) => number;

interface Family {
  /** Starts slowly. */
  readonly In: EasingFunction;
  /** Ends slowly. */
  readonly Out: EasingFunction;
  readonly InOut: EasingFunction;
}

function family(In: EasingFunction): Family {
  const Out: EasingFunction = (t) => 1 - In(1 - t);
  // The first half runs In at double pace and half height, the second half Out on top of it. With
  // Quad, 0.25 gives In(0.5) / 2 = 0.125 and 0.75 gives (1 + Out(0.5)) / 2 = 0.875.
  return { In, Out, InOut: (t) => (t < 0.5 ? In(2 * t) / 2 : (1 + Out(2 * t - 1)) / 2) };
}

const OVERSHOOT = 1.70158;
const ELASTIC_PERIOD = 0.3;

/**
 * Four parabolas that meet at 1: at t = 2 / 2.75 the second gives 0.25 + 0.75 and the third 0.0625
 * + 0.9375.
 */
function bounceOut(t: number): number {
  if (t < 1 / 2.75) return 7.5625 * t * t;
  if (t < 2 / 2.75) return 7.5625 * (t - 1.5 / 2.75) ** 2 + 0.75;
  if (t < 2.5 / 2.75) return 7.5625 * (t - 2.25 / 2.75) ** 2 + 0.9375;
  return 7.5625 * (t - 2.625 / 2.75) ** 2 + 0.984375;
}

function elasticIn(t: number): number {
  // The formula alone would start at about -0.0005 instead of 0.
  if (t === 0 || t === 1) return t;
  return -(2 ** (10 * (t - 1))) * Math.sin(((t - 1 - ELASTIC_PERIOD / 4) * 2 * Math.PI) / ELASTIC_PERIOD);
}

export const Easing = {
  Linear: (t: number): number => t,
  Sine: family((t) => (t === 1 ? 1 : 1 - Math.cos((t * Math.PI) / 2))),
  Quad: family((t) => t ** 2),
  Cubic: family((t) => t ** 3),
  Quart: family((t) => t ** 4),
  Quint: family((t) => t ** 5),
  Expo: family((t) => (t === 0 ? 0 : 2 ** (10 * (t - 1)))),
  Circ: family((t) => 1 - Math.sqrt(1 - t * t)),
  Back: family((t) => t * t * (t + OVERSHOOT * (t - 1))),
  Bounce: family((t) => 1 - bounceOut(1 - t)),
  Elastic: family(elasticIn),
};
