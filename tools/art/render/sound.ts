/*
 * Computes short sounds from voices and encodes them with ffmpeg. Each voice is added into one
 * shared sample buffer, the room's echoes follow, and the peak is set last, once everything that
 * changes it is done. Encoding goes through a temporary folder that is removed even on failure.
 */
import { execFile } from 'node:child_process';
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import ffmpeg from '@ffmpeg-installer/ffmpeg';
import { RATE } from './band/waves';
import type { SoundRecipe, Voice } from '../recipe';

const LOUDEST = 0.7;
const AAC = ['-c:a', 'aac', '-b:a', '80k', '-movflags', '+faststart'];
const ENCODERS: Record<string, string[]> = { ogg: ['-c:a', 'libvorbis', '-q:a', '3'], m4a: AAC, mp4: AAC };

/** The same numbers every time, so that the same recipe gives the same sound. */
function noiseSource(seed: number): () => number {
  let state = seed;
  return () => {
    // `imul` keeps the low 32 bits and the shift makes them unsigned, so the result lies from -1
    // to just below 1.
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 31 - 1;
  };
}

function addVoice(samples: Float32Array, voice: Voice, seed: number): void {
  const first = Math.round((voice.start ?? 0) * RATE);
  const count = Math.round(voice.length * RATE);
  const [from, to] = typeof voice.pitch === 'number' ? [voice.pitch, voice.pitch] : voice.pitch;
  const attack = Math.max(0.002, voice.attack ?? 0.005);
  const noise = noiseSource(seed + 1);
  let phase = 0;
  let low = 0;
  let band = 0;
  for (let i = 0; i < count; i++) {
    const progress = i / count;
    const time = i / RATE;
    // Glides by equal ratios, as the ear hears pitch: from 200 to 800, halfway is 400.
    const pitch = from * (to / from) ** progress;
    // Summing up the phase keeps the wave unbroken while the pitch glides.
    phase = (phase + pitch / RATE) % 1;
    let value: number;
    if (voice.wave === 'noise') {
      // A resonant filter around the pitch. The cap at a sixth of the rate holds `step` at 1 or
      // below, since 2 * sin(π / 6) is 1.
      const step = 2 * Math.sin((Math.PI * Math.min(pitch, RATE / 6)) / RATE);
      const high = noise() - low - (voice.band ?? 0.8) * band;
      band += step * high;
      low += step * band;
      value = band;
    } else if (voice.wave === 'triangle') value = 1 - 4 * Math.abs(phase - 0.5);
    else if (voice.wave === 'square') value = phase < 0.5 ? 0.6 : -0.6;
    else value = Math.sin(2 * Math.PI * phase);
    // A short rise times a fall that reaches zero at the end: with a decay of 2, a quarter is left
    // halfway.
    const swell = Math.min(1, time / attack) * (1 - progress) ** (voice.decay ?? 2);
    const [speed, depth] = voice.flutter ?? [0, 0];
    const flutter = 1 - depth * (0.5 + 0.5 * Math.sin(2 * Math.PI * speed * time));
    samples[first + i] += value * swell * flutter * (voice.volume ?? 1);
  }
}

/** Four echoes that close up, quieter each time: enough of a room for a phone's speaker. */
function addRoom(samples: Float32Array, length: number): void {
  for (const delay of [0.029, 0.037, 0.043, 0.053]) {
    const distance = Math.round(delay * RATE);
    // Chosen so that the repeats fall to a thousandth after `length` seconds: a delay of 0.043 in
    // a room of 0.43 keeps about half each time.
    const fading = 0.001 ** (delay / length);
    const echo = new Float32Array(samples.length);
    for (let i = distance; i < samples.length; i++) echo[i] = fading * (samples[i - distance] * 0.3 + echo[i - distance]);
    for (let i = 0; i < samples.length; i++) samples[i] += echo[i] * 0.35;
  }
}

export function synthesise({ voices, room = 0, level = 1 }: SoundRecipe): Float32Array {
  const end = Math.max(...voices.map((voice) => (voice.start ?? 0) + voice.length)) + room;
  // Start and length are rounded separately and may both round up, hence the spare sample.
  const samples = new Float32Array(Math.ceil(end * RATE) + 1);
  voices.forEach((voice, index) => addVoice(samples, voice, index));
  if (room > 0) addRoom(samples, room);
  // The tiny starting value keeps silence from being divided by zero.
  const peak = samples.reduce((most, value) => Math.max(most, Math.abs(value)), 1e-6);
  return samples.map((value) => (value / peak) * LOUDEST * level);
}

export async function encodeSound(samples: Float32Array, extension: string): Promise<Buffer> {
  const folder = await mkdtemp(join(tmpdir(), 'sound-'));
  try {
    const [input, output] = [join(folder, 'in.raw'), join(folder, `out.${extension}`)];
    await writeFile(input, Buffer.from(samples.buffer, samples.byteOffset, samples.byteLength));
    const format = ['-f', 'f32le', '-ar', String(RATE), '-ac', '1', '-i', input, '-map_metadata', '-1', '-fflags', '+bitexact'];
    await promisify(execFile)(ffmpeg.path, ['-v', 'error', '-y', ...format, ...ENCODERS[extension], '-flags:a', '+bitexact', output]);
    // The `await` matters: without it the folder would be removed while the file is still being
    // read.
    return await readFile(output);
  } finally {
    await rm(folder, { recursive: true, force: true });
  }
}
