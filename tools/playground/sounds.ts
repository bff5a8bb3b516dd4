/*
 * Computes the examples' sounds from formulas and gives them to the loader as URLs of WAV files.
 * sound() has waveFile() sample a wave, wraps the bytes in a Blob and keeps its URL by name, so
 * that a repeated visit computes nothing.
 */
import type { Loader } from 'engine/Loader';

const RATE = 22050;
/** Bytes before the samples. */
const HEADER = 44;

type Wave = (second: number) => number;

const made = new Map<string, string>();

/** Queues the sounds of the examples. They are worked out here; to the loader they are files like others. */
export function queueSounds(load: Loader): void {
  load.sound('click', [sound('click', 0.08, (t) => Math.sin(t * 6000) * (1 - t / 0.08))]);
  load.sound('chime', [sound('chime', 1.5, (t) => (Math.sin(t * 5529) + Math.sin(t * 8294) / 2) * Math.exp(-4 * t) * 0.5)]);
  // 110 and 4 swings a second both come out whole after 1 s, so the loop closes without a click.
  load.sound('hum', [sound('hum', 1, (t) => Math.sin(2 * Math.PI * 110 * t) * (0.4 + 0.2 * Math.sin(2 * Math.PI * 4 * t)))]);
  load.audioSprite('scale', [sound('scale', 2, scale)], {
    low: { start: 0, duration: 500 },
    middle: { start: 500, duration: 500 },
    high: { start: 1000, duration: 1000 },
  });
}

function scale(t: number): number {
  // The third note lasts from 1 s to the end, as the markers say: at 1.7 s the floor gives 3,
  // which is held at 2.
  const note = Math.min(2, Math.floor(t * 2));
  return Math.sin(2 * Math.PI * [262, 330, 392][note] * t) * Math.exp(-3 * (t - note / 2)) * 0.5;
}

function sound(name: string, seconds: number, wave: Wave): string {
  const known = made.get(name);
  if (known) return known;
  const url = URL.createObjectURL(new Blob([waveFile(seconds, wave)], { type: 'audio/wav' }));
  made.set(name, url);
  return url;
}

/** One channel of 16 bits. */
function waveFile(seconds: number, wave: Wave): ArrayBuffer {
  const count = Math.round(seconds * RATE);
  const file = new DataView(new ArrayBuffer(HEADER + 2 * count));
  const write = (at: number, text: string) => [...text].forEach((letter, index) => file.setUint8(at + index, letter.charCodeAt(0)));
  write(0, 'RIFF');
  // RIFF counts what follows this field, so the first 8 bytes are left out.
  file.setUint32(4, HEADER - 8 + 2 * count, true);
  write(8, 'WAVEfmt ');
  file.setUint32(16, 16, true);
  file.setUint16(20, 1, true);
  file.setUint16(22, 1, true);
  file.setUint32(24, RATE, true);
  file.setUint32(28, 2 * RATE, true);
  file.setUint16(32, 2, true);
  file.setUint16(34, 16, true);
  write(36, 'data');
  file.setUint32(40, 2 * count, true);
  // A wave has to stay within -1 and 1, since setInt16 wraps larger values round instead of
  // limiting them.
  for (let i = 0; i < count; i++) file.setInt16(HEADER + 2 * i, wave(i / RATE) * 0x7fff, true);
  return file.buffer;
}
