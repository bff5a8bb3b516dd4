import { RATE } from './waves';

/** Loudness of the loudest 400 ms in LUFS, of a click that of its loudest 100 ms. Every reward is louder than every click. */
export const LEVELS = { reward: -16, hit: -20, move: -23, click: -26, loop: -30 };

export type Level = keyof typeof LEVELS;

type Biquad = [number, number, number, number, number];

/** The two filters of loudness measuring: a head that hears heights better, and ears that hear little of the lows. */
const HEARING: Biquad[] = [
  [1.5308412300498355, -2.6509799951536985, 1.1690790799210682, -1.6636551132560204, 0.7125954280732254],
  [1, -2, 1, -1.989169673629796, 0.9891990357870394],
];

/** Loudness in LUFS of the loudest stretch of the given length. Shorter sounds count as followed by silence. */
export function loudness(samples: Float32Array, seconds = 0.4): number {
  const heard = Float64Array.from(samples);
  for (const [b0, b1, b2, a1, a2] of HEARING) {
    let first = 0;
    let second = 0;
    for (let i = 0; i < heard.length; i++) {
      const value = heard[i];
      const result = b0 * value + first;
      first = b1 * value - a1 * result + second;
      second = b2 * value - a2 * result;
      heard[i] = result;
    }
  }
  const window = Math.round(seconds * RATE);
  let [sum, most] = [0, 1e-12];
  for (let i = 0; i < heard.length; i++) {
    sum += heard[i] ** 2;
    if (i >= window) sum -= heard[i - window] ** 2;
    most = Math.max(most, sum);
  }
  return -0.691 + 10 * Math.log10(most / window);
}

/** What a target is set against. Ears add up about 100 ms, so no such stretch may stand out by more than this. */
const BURST = 3;
export const felt = (samples: Float32Array, level: Level): number =>
  level === 'click' ? loudness(samples, 0.1) : Math.max(loudness(samples), loudness(samples, 0.1) - BURST);

const CEILING = 10 ** (-2.2 / 20);

/** Lowers the peaks that stand out, from 2 ms before them. True when there were any. */
export function limit(samples: Float32Array): boolean {
  const gains = new Float32Array(samples.length);
  const recovery = 1 / (0.08 * RATE);
  let gain = 1;
  let lowest = 1;
  let [a, b, c] = [0, 0, samples[0]];
  for (let i = 0; i < samples.length; i++) {
    const d = i + 1 < samples.length ? samples[i + 1] : 0;
    // Between two samples a wave can rise above both.
    const highest = Math.max(Math.abs(c), Math.abs(9 * (b + c) - a - d) / 16);
    gain = Math.min(gain + recovery, 1, CEILING / (highest + 1e-9));
    gains[i] = gain;
    lowest = Math.min(lowest, gain);
    a = b;
    b = c;
    c = d;
  }
  if (lowest === 1) return false;
  for (let i = samples.length - 1; i >= 0; i--) {
    gain = Math.min(gains[i], gain + 1 / (0.002 * RATE));
    samples[i] *= gain;
  }
  return true;
}
