/*
 * Adds space to a finished mix and takes its lowest part away, working in place on the samples it
 * is given. In a loop each function reads round the seam, so that the end is heard in the
 * beginning; otherwise what came before the first sample counts as silence.
 */
import { BandPass, RATE } from './waves';

/** Echoes of near walls: [milliseconds, loudness]. */
const WALLS = [[7.3, 0.5], [11.9, -0.42], [17.1, 0.36], [23.7, 0.3], [31.3, -0.24], [41.9, 0.18]];

export function addRoom(samples: Float32Array, amount: number, loop: boolean): void {
  // Echoes are taken from this copy, or later walls would echo the earlier ones.
  const dry = samples.slice();
  for (const [milliseconds, loudness] of WALLS) {
    const distance = Math.round((milliseconds / 1000) * RATE);
    let dull = 0;
    for (let i = loop ? 0 : distance, from = loop ? samples.length - distance : 0; i < samples.length; i++, from++) {
      if (from === samples.length) from = 0;
      dull += 0.45 * (dry[from] - dull);
      samples[i] += dull * loudness * amount;
    }
  }
}

/** Eight lines that feed each other, after four short ones that blur the beginning. */
export function addPlate(samples: Float32Array, [amount, seconds]: [number, number], loop: boolean): void {
  // `fading` is the loss of one pass, so that a line falls by 60 dB in `seconds`: 1123 samples at
  // 1 s give 0.84.
  const line = (size: number) => ({ wave: new Float32Array(size), place: 0, dull: 0, fading: 0.001 ** (size / (seconds * RATE)) });
  // The lengths share no factor, which keeps the echoes from piling up on the same samples.
  const lines = [1123, 1289, 1447, 1613, 1801, 1999, 2203, 2411].map(line);
  const blurs = [113, 199, 331, 467].map(line);
  const dry = samples.slice();
  // A loop is heard in a plate that rings already.
  const laps = loop ? Math.ceil((seconds * RATE) / samples.length) + 1 : 1;
  // Only the last lap is added to the sound; those before it fill the lines.
  for (let lap = 1; lap <= laps; lap++) {
    for (let i = 0; i < samples.length; i++) {
      let value = dry[i];
      for (const blur of blurs) {
        const late = blur.wave[blur.place];
        const fed = value + 0.6 * late;
        blur.wave[blur.place] = fed;
        // With the 0.6 above this delays without favouring any pitch; both must stay equal.
        value = late - 0.6 * fed;
        if (++blur.place === blur.wave.length) blur.place = 0;
      }
      let all = 0;
      let wet = 0;
      for (let n = 0; n < 8; n++) {
        const each = lines[n];
        each.dull += 0.62 * (each.wave[each.place] - each.dull);
        const out = each.dull * each.fading;
        all += out;
        wet += n % 2 ? -out : out;
      }
      for (const each of lines) {
        // Taking a quarter of the sum from each of eight lines keeps their energy as it is, so
        // only `fading` and `dull` use it up. Another number of lines needs another divisor, half
        // their count.
        each.wave[each.place] = 0.5 * value + each.dull * each.fading - all / 4;
        if (++each.place === each.wave.length) each.place = 0;
      }
      if (lap === laps) samples[i] += wet * amount * 1.4;
    }
  }
}

/** Takes away what only moves the membrane. */
export function cutLows(samples: Float32Array, pitch: number, loop: boolean): void {
  const band = new BandPass();
  band.tune(pitch, 1.4);
  for (let i = loop ? -samples.length : 0; i < samples.length; i++) {
    const value = samples[(i + samples.length) % samples.length];
    // `run` has to come before `low` is read, since it sets it.
    const rest = value - band.run(value) - band.low;
    if (i >= 0) samples[i] = rest;
  }
}
