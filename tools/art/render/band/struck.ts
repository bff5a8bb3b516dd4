/*
 * Makes players for what rings by itself after one touch. `struck` adds up fading sine waves and a
 * short burst of filtered noise; `plucked` sends a wave round a delay line that dulls it a little
 * on each round. Neither looks at the lap: a note keeps its own length, and `perform` wraps it
 * into a loop.
 */
import { BandPass, RATE, along, listed, noiseAt } from './waves';
import type { Player } from './Player';

/** Things that are hit: overtones with their loudness and seconds, and the noise of the touch. */
export function struck(modes: [ratio: number, volume: number, seconds: number][], touch?: [pitch: number, volume: number, seconds: number]): Player {
  return (tone, seed) => {
    const { ring = 1, hard = 1 } = tone;
    const pitches = listed(tone.pitch);
    const longest = Math.max(...modes.map(([, , seconds]) => seconds), touch?.[2] ?? 0) * ring;
    const samples = new Float32Array(Math.ceil(longest * 1.25 * RATE));
    const soft = 0.0007 / hard;
    for (const [ratio, volume, seconds] of modes) {
      if (Math.max(...pitches) * ratio > 17000) continue;
      // The base tone keeps its loudness. With `hard` at 0.5 an overtone at twice the pitch is
      // halved, and from four times on it is quartered.
      const loudness = volume * (ratio > 1.01 ? hard ** Math.min(2, Math.log2(ratio)) : 1);
      const fading = 0.001 ** (1 / (seconds * ring * RATE));
      const rising = Math.exp(-1 / (soft * RATE));
      let [sine, cosine, rest] = [0, loudness, 1];
      let [turnSine, turnCosine] = [0, 0];
      const end = Math.min(samples.length, seconds * ring * 1.3 * RATE);
      for (let i = 0; i < end; i++) {
        // A steady pitch needs its turn only once; a glide gets a new one every 64 samples.
        if (i % 64 === 0 && (i === 0 || pitches.length > 1)) {
          const turn = (2 * Math.PI * ratio * along(pitches, i / samples.length)) / RATE;
          [turnSine, turnCosine] = [Math.sin(turn) * fading, Math.cos(turn) * fading];
        }
        // Turns a pointer by one sample, which spares a sine for each. Both values must come from
        // the old pair, and the loss is already in the turn.
        [sine, cosine] = [sine * turnCosine + cosine * turnSine, cosine * turnCosine - sine * turnSine];
        rest *= rising;
        // Fades in over about 0.7 ms, longer for a soft mallet, so the start doesn't click.
        samples[i] += sine * (1 - rest);
      }
    }
    if (touch) {
      const band = new BandPass();
      band.tune(touch[0], 1.2);
      const end = Math.min(samples.length, touch[2] * RATE * 1.2);
      for (let i = 0; i < end; i++) {
        samples[i] += band.run(noiseAt(seed, i)) * touch[1] * hard * 3 * Math.min(1, i / 30) * 0.001 ** (i / (touch[2] * RATE)) * (1 - i / end);
      }
    }
    return samples;
  };
}

/** A string or tongue: a wave that runs round a line of one period and loses its edges on the way. */
export function plucked(shape: number[], seconds: number, damping: number): Player {
  return (tone) => {
    const pitch = listed(tone.pitch)[0];
    // Low strings ring longer: 250 Hz lasts 1.32 times as long as 500 Hz, 1000 Hz only 0.76 times.
    const lasting = seconds * (tone.ring ?? 1) * (500 / pitch) ** 0.4;
    // The averaging below delays the wave by about `damping` samples, which the line must be
    // shorter by.
    const period = RATE / pitch - damping;
    const line = new Float32Array(Math.floor(period - 0.2));
    const part = period - line.length;
    // A line holds whole samples only, so an all-pass adds the rest. At 440 Hz and a damping of
    // 0.35 the period is 99.88: 99 in the line, 0.88 from a `bend` of 0.065.
    const bend = (1 - part) / (1 + part);
    const fading = 0.001 ** (1 / (pitch * lasting));
    for (let i = 0; i < line.length; i++) {
      shape.forEach((volume, index) => (line[i] += volume * (tone.hard ?? 1) ** index * Math.sin((2 * Math.PI * (index + 1) * i) / line.length)));
    }
    const samples = new Float32Array(Math.ceil(lasting * 1.1 * RATE));
    let [before, input, output] = [0, 0, 0];
    for (let i = 0, place = 0; i < samples.length; i++, place = (place + 1) % line.length) {
      const value = line[place];
      const damped = fading * ((1 - damping) * value + damping * before);
      before = value;
      output = bend * (damped - output) + input;
      input = damped;
      // Written where it was just read, so it is heard again one round later.
      line[place] = output;
      samples[i] = value * Math.min(1, i / 40);
    }
    return samples;
  };
}
