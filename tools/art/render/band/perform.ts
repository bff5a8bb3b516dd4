/*
 * Mixes the notes of a score into one buffer and brings it to the loudness of its level. The order
 * matters: echoes and plate are added to the bare mix, the sum is bent by `drive`, lows are cut,
 * the silent end is trimmed, and only then is loudness measured. A loop keeps its exact length all
 * the way, and what runs over its end goes on at its start.
 */
import type { Score } from '../../score';
import { INSTRUMENTS } from './instruments';
import { LEVELS, felt, limit } from './loudness';
import { addPlate, addRoom, cutLows } from './rooms';
import { RATE } from './waves';

/** Turns a score into samples, the same ones every time. */
export function perform({ notes, level, room = 0, plate, drive = 1, playedAt = 1, loop }: Score): Float32Array {
  const lap = loop ? Math.round(loop * RATE) : 0;
  // The note's index seeds its noise, so moving a note within the list changes how it sounds.
  const parts = notes.map((note, index) => ({ note, first: Math.round(note.at * RATE), samples: INSTRUMENTS[note.play](note, index, lap) }));
  const tail = (room ? 0.05 : 0) + (plate ? plate[1] : 0);
  const samples = new Float32Array(lap || Math.ceil(Math.max(...parts.map((part) => part.first + part.samples.length)) + tail * RATE));
  for (const { note, first, samples: wave } of parts) {
    const volume = note.volume ?? 1;
    // In a loop of 2 s, a note at 1.9 s that lasts 0.5 s fills the first 0.4 s again.
    for (let i = 0, place = first % samples.length; i < wave.length; i++, place++) {
      if (place === samples.length) place = 0;
      samples[place] += wave[i] * volume;
    }
  }
  if (room) addRoom(samples, room, lap > 0);
  if (plate) addPlate(samples, plate, lap > 0);
  const peak = samples.reduce((most, value) => Math.max(most, Math.abs(value)), 1e-6);
  for (let i = 0; i < samples.length; i++) {
    const value = (drive * samples[i]) / peak;
    // A soft bend: 1 becomes 0.78, 2 becomes 0.98, and at 3 the curve is flat at exactly 1.
    samples[i] = (value * (27 + value * value)) / (27 + 9 * value * value);
  }
  cutLows(samples, 110, lap > 0);
  const result = lap ? samples : ended(samples);
  // Limiting takes loudness away, so it is measured and raised again, four times at most.
  for (let round = 0; round < 4; round++) {
    const gain = (1 / playedAt) * 10 ** ((LEVELS[level] - felt(lap ? repeated(result) : result, level)) / 20);
    for (let i = 0; i < result.length; i++) result[i] *= gain;
    if (!limit(result)) break;
  }
  return result;
}

/** A loop and what follows, so that its seam counts like the rest. */
function repeated(samples: Float32Array): Float32Array {
  // One second more than the loop, enough for the longest measuring window to lie across the seam.
  const result = new Float32Array(samples.length + RATE);
  for (let i = 0; i < result.length; i++) result[i] = samples[i % samples.length];
  return result;
}

/** Without the silence at its end, and with an end that doesn't click. */
function ended(samples: Float32Array): Float32Array {
  const peak = samples.reduce((most, value) => Math.max(most, Math.abs(value)), 0);
  let end = samples.length;
  // A buffer of zeros keeps its length, as 0 is not below 0.
  while (end > 1 && Math.abs(samples[end - 1]) < peak * 0.0015) end--;
  const result = samples.slice(0, end);
  for (let i = 0; i < 24; i++) result[i] *= i / 24;
  const fade = Math.min(end, Math.round(Math.min(0.06, (end / RATE) * 0.25) * RATE));
  for (let i = 0; i < fade; i++) result[end - 1 - i] *= Math.sin(((Math.PI / 2) * i) / fade) ** 2;
  return result;
}
