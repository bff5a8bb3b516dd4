/*
 * Holds the instruments that a note can name, each a function from a tone, a seed and a lap to
 * samples. Apart from `kalimba` and `air`, a row is only numbers handed to `struck`, `plucked` or
 * `blown`, which return the function that does the work. `perform` looks a row up by the note's
 * `play` and mixes what it returns.
 */
import { air, blown } from './blown';
import type { Player } from './Player';
import { plucked, struck } from './struck';

/**
 * Layers players on one tone: they get the same seed and lap, and all begin at the first sample.
 */
const together =
  (...players: [Player, number][]): Player =>
  (tone, seed, lap) => {
    const parts = players.map(([player, volume]) => ({ samples: player(tone, seed, lap), volume }));
    // As long as the longest part; a shorter one just stops adding.
    const sum = new Float32Array(Math.max(...parts.map(({ samples }) => samples.length)));
    for (const { samples, volume } of parts) samples.forEach((value, index) => (sum[index] += value * volume));
    return sum;
  };

/**
 * A mode of `struck` is a ratio to the tone's pitch, a loudness and seconds; the last list is the
 * touch, with a pitch in Hz of its own. A `glock` at 1000 Hz rings at 1000, 2756, 5404 and 8930
 * Hz; at 2000 Hz the last would be 17860 and is left out. Close ratios beat: 1 and 1.004 of `bell`
 * at 500 Hz swell twice a second. `satisfies` checks the rows but keeps their names for the type
 * below.
 */
export const INSTRUMENTS = {
  // Plucked.
  string: plucked([1, 0.5, 0.3, 0.2, 0.1, 0.06], 1.1, 0.35),
  kalimba: together(
    [plucked([1, 0.34, 0.14, 0.05], 1.3, 0.42), 1],
    [struck([[5.42, 0.2, 0.11], [8.9, 0.08, 0.05]], [900, 0.12, 0.018]), 1],
  ),
  // Metal and glass.
  glock: struck([[1, 1, 0.65], [2.756, 0.3, 0.25], [5.404, 0.14, 0.12], [8.93, 0.05, 0.05]], [5200, 0.05, 0.01]),
  bell: struck([[1, 0.8, 1.5], [1.004, 0.5, 1.3], [2, 0.35, 0.9], [3.01, 0.4, 0.6], [4.17, 0.16, 0.35], [5.43, 0.12, 0.2], [6.8, 0.06, 0.12]], [4200, 0.06, 0.012]),
  glass: struck([[1, 1, 1.1], [1.005, 0.55, 1], [2.32, 0.32, 0.55], [4.25, 0.2, 0.3], [6.63, 0.09, 0.15]], [6000, 0.04, 0.008]),
  pot: struck([[1, 1, 0.34], [1.51, 0.6, 0.26], [2.33, 0.5, 0.2], [2.81, 0.32, 0.16], [3.95, 0.24, 0.11], [5.2, 0.14, 0.07]], [1800, 0.2, 0.02]),
  lid: struck([[1, 0.5, 0.5], [1.73, 0.8, 0.48], [2.41, 1, 0.42], [3.21, 0.7, 0.36], [4.33, 0.6, 0.26], [5.87, 0.4, 0.2], [7.6, 0.28, 0.14]], [3600, 0.16, 0.03]),
  tin: struck([[1, 0.8, 0.13], [1.35, 0.7, 0.12], [1.97, 0.8, 0.1], [2.64, 0.5, 0.09], [3.41, 0.5, 0.07], [4.7, 0.3, 0.05]], [2600, 0.3, 0.025]),
  // Wood, paper, cushions.
  wood: struck([[1, 1, 0.085], [2.57, 0.3, 0.045], [4.65, 0.12, 0.022]], [1500, 0.2, 0.012]),
  block: struck([[1, 1, 0.14], [1.92, 0.25, 0.07], [3.4, 0.2, 0.03]], [1200, 0.2, 0.01]),
  card: struck([[1, 1, 0.05], [1.7, 0.7, 0.04], [2.9, 0.3, 0.02]], [700, 1, 0.045]),
  cushion: struck([[1, 1, 0.16], [1.9, 0.6, 0.09], [3.1, 0.4, 0.05]], [420, 1.6, 0.09]),
  // Pipes, whistles, rubber.
  organ: blown({ tone: [1, 0.6, 0.32, 0.3, 0.1, 0.1, 0.04, 0.07], attack: 0.018, release: 0.045, breath: [0.05, 5], twin: 7, vibrato: [6, 9], stray: 3 }),
  reed: blown({ tone: [0.7, 0.9, 1, 0.85, 0.6, 0.45, 0.3, 0.25, 0.2, 0.15, 0.1], attack: 0.03, release: 0.05, breath: [0.02, 3], vibrato: [5, 8], body: [[480, 0.7, 1], [1150, 0.5, 0.7], [2300, 0.5, 0.3]] }),
  rubbed: blown({ tone: [1, 0.14, 0.05, 0.02], attack: 0.16, release: 0.35, twin: 6, vibrato: [4.4, 5] }),
  slide: blown({ tone: [1, 0.05, 0.12, 0.01, 0.02], attack: 0.022, release: 0.045, breath: [0.09, 3], vibrato: [6.4, 28] }),
  kettle: blown({ tone: [1, 0.16, 0.05], attack: 0.06, release: 0.1, breath: [0.22, 0], twin: 38, vibrato: [9, 14] }),
  squeak: blown({ tone: [1, 0.75, 0.6, 0.45, 0.35, 0.25, 0.18, 0.12], attack: 0.008, release: 0.022, breath: [0.12, 2], vibrato: [31, 22], body: [[1250, 0.5, 1], [2700, 0.45, 0.8]] }),
  hum: blown({ tone: [1, 0.8, 0.5, 0.35, 0.2, 0.14, 0.1, 0.06], attack: 0.1, release: 0.2, twin: 5 }),
  air,
} satisfies Record<string, Player>;

export type Instrument = keyof typeof INSTRUMENTS;
