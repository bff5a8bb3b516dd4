import type { Instrument } from './render/band/instruments';
import type { Level } from './render/band/loudness';
import type { Tone } from './render/band/Player';
import { noiseAt } from './render/band/waves';

export interface Note extends Tone {
  play: Instrument;
}

/** A sound played by a small band in a room. */
export interface Score {
  kind: 'score';
  notes: Note[];
  level: Level;
  /** Early reflections, 0 to 1. */
  room?: number;
  /** Reverberation of a metal plate, 0 to 1, and its seconds. */
  plate?: [number, number];
  /** Above 1 rounds off the peaks. */
  drive?: number;
  /** The volume at which the game plays it, 1 if not given. The file is louder by as much. */
  playedAt?: number;
  /**
   * Length of a sound that repeats without a seam. What rings over its end is heard at its beginning; blown notes
   * without a length go on all the time.
   */
  loop?: number;
}

const SEMITONES: Record<string, number> = { C: -9, D: -7, E: -5, F: -4, G: -2, A: 0, B: 2 };

/** Frequency of a note such as `F#5`. */
export function hz(name: string): number {
  const [, letter, sharp, octave] = /^([A-G])(#?)(\d)$/.exec(name) ?? [];
  if (!letter) throw new Error(`There is no note "${name}"`);
  return 440 * 2 ** ((SEMITONES[letter] + (sharp ? 1 : 0)) / 12 + Number(octave) - 4);
}

interface Manner extends Partial<Omit<Note, 'play' | 'pitch'>> {
  /** By how much the first note is softer than the last, 0 to 1. */
  grow?: number;
}

/** A melody on an even grid: `D5 . F#5+A5`. A dot lets time pass; `D5>A5` glides. */
export function tune(play: Instrument, step: number, melody: string, { grow = 0, ...manner }: Manner = {}): Note[] {
  const places = melody.split(' ');
  return places.flatMap((place, index) => {
    if (place === '.') return [];
    const at = round((manner.at ?? 0) + index * step);
    const volume = round((manner.volume ?? 1) * (1 - grow * (1 - index / Math.max(1, places.length - 1))));
    return place.split('+').map((name) => {
      const pitch = name.split('>').map(hz);
      return { play, ...manner, at, volume, pitch: pitch.length > 1 ? pitch : pitch[0] };
    });
  });
}

/** The same note at several times, each a little different, as by hand. `times` are seconds. */
export const tapped = (note: Note, times: readonly number[], seed = 1): Note[] =>
  times.map((time, index) => ({
    ...note,
    at: round(note.at + time),
    pitch: Array.isArray(note.pitch) ? note.pitch : round(note.pitch * (1 + 0.05 * noiseAt(seed, index))),
    volume: round((note.volume ?? 1) * (0.85 + 0.15 * noiseAt(seed + 7, index))),
  }));

export const score = (level: Level, notes: Note[], more: Omit<Score, 'kind' | 'level' | 'notes'> = {}): Score => ({
  kind: 'score',
  level,
  notes,
  ...more,
});

const round = (value: number): number => Math.round(value * 1e4) / 1e4;
