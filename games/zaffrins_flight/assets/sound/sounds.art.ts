import { sound, type Artwork, type Voice } from 'tools/art/recipe';

/** A sheet of paper that is lifted, swept over and laid down. */
const turning = (sweep: number, rustle: number, length: number): Voice[] => [
  { wave: 'noise', length: 0.07, pitch: [rustle * 1.4, rustle], band: 0.5, volume: 0.16, attack: 0.01 },
  { wave: 'noise', start: 0.04, length, pitch: [sweep, sweep * 2.6], band: 0.7, volume: 1.5, attack: length * 0.45, decay: 1.4, flutter: [31, 0.45] },
  { wave: 'noise', start: 0.06 + length * 0.5, length: length * 0.6, pitch: [rustle, rustle * 0.5], band: 0.9, volume: 0.35, attack: 0.04, flutter: [47, 0.6] },
  { wave: 'noise', start: 0.02 + length, length: 0.09, pitch: [420, 180], band: 0.6, volume: 0.7, attack: 0.004, decay: 3 },
];

/** A small bell: its tone with the two overtones that make it glass rather than wood. */
const chime = (start: number, pitch: number, length: number, volume = 1): Voice[] => [
  { wave: 'sine', start, length, pitch, volume, decay: 3 },
  { wave: 'sine', start, length: length * 0.6, pitch: pitch * 2.76, volume: volume * 0.3, decay: 4 },
  { wave: 'triangle', start, length: length * 0.8, pitch: pitch * 2, volume: volume * 0.18, decay: 3 },
];

export default {
  'pageturn1.ogg+m4a': () => sound(turning(900, 3200, 0.3), 0.12),
  'pageturn2.ogg+m4a': () => sound(turning(1100, 3800, 0.25), 0.12),
  'pageturn3.ogg+m4a': () => sound(turning(760, 2700, 0.36), 0.12),
  'ui-click.ogg+m4a': () =>
    sound([
      { wave: 'noise', length: 0.02, pitch: 2600, band: 0.5, volume: 0.5, attack: 0.001, decay: 3 },
      { wave: 'triangle', length: 0.07, pitch: [620, 380], volume: 0.9, attack: 0.001, decay: 4 },
      { wave: 'sine', length: 0.09, pitch: [210, 150], volume: 0.8, attack: 0.002, decay: 3 },
    ]),
  'find-trinket.ogg+m4a': () => sound([...chime(0, 1047, 0.5), ...chime(0.09, 1319, 0.5), ...chime(0.18, 1568, 0.8)], 0.5),
  'all-trinkets.ogg+m4a': () =>
    sound(
      [
        ...[523, 659, 784, 1047, 1319].flatMap((pitch, index) => chime(index * 0.11, pitch, 0.9, 0.8)),
        ...[523, 784, 1047, 1319, 1568].flatMap((pitch) => chime(0.66, pitch, 1.7, 0.6)),
        { wave: 'noise', start: 0.6, length: 1.2, pitch: [5200, 7000], band: 0.3, volume: 0.1, attack: 0.2, flutter: [19, 0.8] },
      ],
      0.8,
    ),
} satisfies Artwork;
