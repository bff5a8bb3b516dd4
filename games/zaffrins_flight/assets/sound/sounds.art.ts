import { sound, type Artwork, type Voice } from 'tools/art/recipe';

/** A sheet of soft, heavy paper that is lifted, swept over and laid down. */
const turning = (sweep: number, rustle: number, length: number): Voice[] => [
  { wave: 'noise', length: 0.06, pitch: [rustle, rustle * 0.7], band: 0.4, volume: 0.12, attack: 0.015 },
  { wave: 'noise', start: 0.04, length, pitch: [sweep, sweep * 2.2], band: 0.5, volume: 1.5, attack: length * 0.45, decay: 1.5, flutter: [27, 0.4] },
  { wave: 'noise', start: 0.06 + length * 0.5, length: length * 0.6, pitch: [rustle, rustle * 0.5], band: 0.6, volume: 0.22, attack: 0.05, flutter: [41, 0.6] },
  { wave: 'noise', start: 0.02 + length, length: 0.11, pitch: [420, 200], band: 0.5, volume: 0.8, attack: 0.006, decay: 3 },
];

/** A small bell: its tone with the two overtones that make it glass rather than wood. */
const chime = (start: number, pitch: number, length: number, volume = 1): Voice[] => [
  { wave: 'sine', start, length, pitch, volume, decay: 3 },
  { wave: 'sine', start, length: length * 0.6, pitch: pitch * 2.76, volume: volume * 0.3, decay: 4 },
  { wave: 'triangle', start, length: length * 0.8, pitch: pitch * 2, volume: volume * 0.18, decay: 3 },
];

// What is heard most of all is the softest, and every reward is louder than every click. The click has to reach phones
// that have no deep tones.
export default {
  'pageturn1.ogg+m4a': () => sound(turning(760, 2600, 0.32), 0.12, 0.65),
  'pageturn2.ogg+m4a': () => sound(turning(880, 3000, 0.27), 0.12, 0.6),
  'pageturn3.ogg+m4a': () => sound(turning(660, 2300, 0.37), 0.12, 0.7),
  'ui-click.ogg+m4a': () =>
    sound([
      { wave: 'noise', length: 0.012, pitch: 1900, band: 0.5, volume: 0.25, attack: 0.002, decay: 3 },
      { wave: 'sine', length: 0.1, pitch: [930, 780], volume: 0.7, attack: 0.002, decay: 4 },
      { wave: 'triangle', length: 0.14, pitch: [465, 390], volume: 0.9, attack: 0.002, decay: 4 },
    ], 0, 0.4),
  'find-trinket.ogg+m4a': () => sound([...chime(0, 1047, 0.5), ...chime(0.09, 1319, 0.5), ...chime(0.18, 1568, 0.8)], 0.5, 0.85),
  'all-trinkets.ogg+m4a': () =>
    sound(
      [
        ...[523, 659, 784, 1047, 1319].flatMap((pitch, index) => chime(index * 0.11, pitch, 0.9, 0.8)),
        ...[523, 784, 1047, 1319, 1568].flatMap((pitch) => chime(0.66, pitch, 1.7, 0.6)),
        { wave: 'noise', start: 0.6, length: 1.2, pitch: [5200, 7000], band: 0.3, volume: 0.1, attack: 0.2, flutter: [19, 0.8] },
      ],
      0.8,
      0.85,
    ),
} satisfies Artwork;
