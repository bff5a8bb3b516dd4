import flame from './rocket/flame.svg?raw';
import hull from './rocket/hull.svg?raw';

/**
 * The rocket grows by one part at a time: 49 pictures of it as a whole, and 20 of its golden parts, would take 57 MB of
 * video memory. So each part is drawn once, as its left half, and the game lays the parts of a picture over each other
 * when it first shows it. What is on the screen then takes 1 MB a rocket.
 */
const drawings = import.meta.glob<string>('./rocket/*/*.svg', { query: '?raw', import: 'default', eager: true });

/** Just as fine as phones show the rocket where it is largest, in the hub. */
export const SCALE = 0.7;

const parts = (folder: string): string[] =>
  Object.keys(drawings)
    .filter((file) => file.includes(`/${folder}/`))
    .sort()
    .map((file) => drawings[file]);

/** The parts by the order in which they are fitted, from what lies deepest to what lies on top. */
const DEPTH = [
  19, 20, 26, 47, 44, 18, 32, 25, 7, 15, 1, 34, 46, 41, 38, 29, 14, 12, 13, 4, 21, 23, 24, 45, 36, 33, 28, 16, 42, 37, 9, 2, 3, 27, 30, 8, 11, 5, 17, 10, 31,
  6, 39, 40, 22, 35, 43, 48, 49,
];

/** The rocket with so many parts. */
export function withParts(count: number): string[] {
  const all = parts('upgrades');
  return DEPTH.filter((part) => part <= count).map((part) => all[part - 1]);
}

/** So many golden parts, each over the ones before. */
export const golden = (count: number): string[] => parts('bonus').slice(0, count);

export { flame, hull };
