import { BandPass, RATE, along, curve, listed, noiseAt } from './waves';
import type { Player, Tone } from './Player';

interface Pipe {
  /** Loudness of the tone's harmonics. */
  tone: number[];
  attack: number;
  release: number;
  /** Noise of the air at the tone's own pitch, and how much more of it there is at the start. */
  breath?: [number, number];
  /** Cents to a second pipe that beats against the first. */
  twin?: number;
  vibrato?: [number, number];
  /** Cents by which it strays, like a bellows that is out of breath. */
  stray?: number;
  /** Resonances of its body: pitch, width and loudness. Without them the tone is heard as it is. */
  body?: [number, number, number][];
}

export function blown(pipe: Pipe): Player {
  return (tone, seed, lap) => {
    const endless = lap > 0 && tone.length === undefined;
    const size = endless ? lap : Math.round((tone.length ?? 0.4) * RATE);
    const pitches = listed(tone.pitch).map(Math.log2);
    const highest = 2 ** Math.max(...pitches);
    const table = new Float32Array(2049);
    pipe.tone.forEach((volume, index) => {
      if (highest * (index + 1) > 16000) return;
      for (let i = 0; i <= 2048; i++) table[i] += volume * Math.sin((2 * Math.PI * (index + 1) * i) / 2048);
    });
    const [speed, depth] = tone.vibrato ?? pipe.vibrato ?? [0, 0];
    const turns = endless ? Math.round((speed * size) / RATE) : (speed * size) / RATE;
    const steps = curve(size, (place) => {
      const time = (place * size) / RATE;
      const scoop = endless || pitches.length > 1 ? 0 : -35 * Math.exp(-time / 0.012);
      const stray = (pipe.stray ?? 0) * (Math.sin(2 * Math.PI * (3 * place + seed)) + Math.sin(2 * Math.PI * (7 * place + seed * 0.7)));
      const wobble = depth * (endless ? 1 : Math.min(1, time / 0.18)) * Math.sin(2 * Math.PI * turns * place);
      return 2 ** (along(pitches, place) + (wobble + scoop + stray) / 1200) / RATE;
    });
    const total = steps.reduce((sum, step) => sum + step, 0);
    const fit = (factor: number): number => (endless ? Math.max(1, Math.round(total * factor)) / total : factor);
    const [one, other] = [fit(1), fit(2 ** ((pipe.twin ?? 0) / 1200))];
    const wave = (phase: number): number => {
      const position = (phase - Math.floor(phase)) * 2048;
      const index = Math.floor(position);
      return table[index] + (table[index + 1] - table[index]) * (position - index);
    };
    const air = new BandPass();
    const bodies = (pipe.body ?? []).map(([pitch, width, volume]) => {
      const band = new BandPass();
      band.tune(pitch, width);
      return { band, volume };
    });
    const samples = new Float32Array(size);
    const [breath, chiff] = pipe.breath ?? [0, 0];
    let phase = 0;
    // The first of two laps only sets the filters going.
    for (let i = endless && (breath || bodies.length) ? -size : 0; i < size; i++) {
      const index = (i + size) % size;
      phase += steps[index];
      let value = pipe.twin === undefined ? wave(phase * one) : 0.6 * (wave(phase * one) + wave(phase * other));
      if (breath) {
        if (index % 32 === 0) air.tune(steps[index] * RATE * 1.5, 0.5);
        value += air.run(noiseAt(seed, index)) * 4 * breath * (1 + (endless ? 0 : chiff * Math.exp(-i / (0.025 * RATE))));
      }
      if (i >= 0) samples[i] = bodies.length ? 0.15 * value : value;
      for (const { band, volume } of bodies) {
        const resounding = band.run(value) * volume;
        if (i >= 0) samples[i] += resounding;
      }
    }
    return shaped(samples, tone, endless, pipe.attack, pipe.release);
  };
}

/** Loudness along a note that somebody keeps going. A flutter starts in its trough: there a loop's seam is least heard. */
function shaped(samples: Float32Array, { swell = [1], flutter = [0, 0] }: Tone, endless: boolean, attack: number, release: number): Float32Array {
  const size = samples.length;
  const turns = endless ? Math.round((flutter[0] * size) / RATE) : (flutter[0] * size) / RATE;
  const edge = (seconds: number, most: number): number => 1 / Math.min(seconds * RATE, most * size);
  const [rise, fall] = [edge(attack, 0.4), edge(release, 0.5)];
  const loudness = curve(size, (place) => along(swell, place) * (1 - flutter[1] * (0.5 + 0.5 * Math.cos(2 * Math.PI * turns * place))));
  for (let i = 0; i < size; i++) {
    samples[i] *= loudness[i];
    const end = endless ? 1 : Math.min(1, i * rise, (size - i) * fall);
    if (end < 1) samples[i] *= Math.sin((Math.PI / 2) * end) ** 2;
  }
  return samples;
}

/** Wind, steam, paper, a door's breath: noise in a band that moves. */
export const air: Player = (tone, seed, lap) => {
  const endless = lap > 0 && tone.length === undefined;
  const size = endless ? lap : Math.round((tone.length ?? 0.3) * RATE);
  const pitches = listed(tone.pitch).map(Math.log2);
  const width = tone.width ?? 0.5;
  const bands = [new BandPass(), new BandPass()];
  const samples = new Float32Array(size);
  const middle = curve(size, (place) => 2 ** along(pitches, place));
  for (let i = endless ? -size : 0; i < size; i++) {
    const index = (i + size) % size;
    if (index % 32 === 0) for (const band of bands) band.tune(middle[index], width);
    const value = bands[1].run(bands[0].run(noiseAt(seed, index)));
    // A narrow band holds less of the noise.
    if (i >= 0) samples[i] = value * 2.2 * Math.sqrt(3000 / (width * middle[index]));
  }
  return shaped(samples, tone, endless, 0.012, 0.04);
};
