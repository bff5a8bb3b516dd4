import type { Artwork } from 'tools/art/recipe';
import { star } from 'tools/art/storybook/frames';
import { lantern } from 'tools/art/storybook/lantern';
import { FLAT, LIGHT, PAINTS, printed, printedSheet } from 'tools/art/storybook/paint';
import { circle, drawing, path, placed, randomSource } from 'tools/art/svg';

/** All layers of the reveal are round and share their middle. */
const SIDE = 720;
const MIDDLE = SIDE / 2;

type Ring = [radius: number, fill: string, opacity: number];

/** Rings of even light or dark, from the outermost on. */
const rings = (...list: Ring[]): string => list.map(([radius, fill, opacity]) => circle(MIDDLE, MIDDLE, radius, { fill, opacity })).join('');

/** Long and short rays in turn, from the middle out. */
const rays = (): string =>
  [...Array(20).keys()]
    .map((index) => {
      const length = index % 2 === 0 ? 266 : 232;
      const width = index % 2 === 0 ? 22 : 13;
      return placed(MIDDLE, MIDDLE, path(`M0 0 L${length} ${-width} Q${length + 8} 0 ${length} ${width}Z`, { fill: PAINTS.gold[4], opacity: 0.9 }), { angle: index * 18 });
    })
    .join('');

function sparkles(): string {
  const next = randomSource(21);
  return [...Array(46).keys()]
    .map((index) => {
      const turn = index * 2.4;
      const reach = 130 + 205 * Math.sqrt(next());
      const [x, y] = [MIDDLE + reach * Math.cos(turn), MIDDLE + reach * Math.sin(turn)];
      return index % 3 === 0 ? star(x, y, 9 + next() * 11, 'gold', next() * 50) : circle(x, y, 2.5 + next() * 3.5, { fill: PAINTS.gold[5] });
    })
    .join('');
}

export default {
  'spritesheet.png': () => printedSheet((['outline', 'filled', 'lit'] as const).map((state) => drawing(300, 629, LIGHT, lantern(state)))),
  'background.png': () => printed(drawing(SIDE, SIDE, rings([358, PAINTS.night[1], 0.35], [340, PAINTS.night[1], 0.6], [318, PAINTS.night[1], 1], [270, PAINTS.night[2], 1])), { print: FLAT }),
  'glow_scale.png': () => printed(drawing(SIDE, SIDE, rings([206, PAINTS.gold[2], 1], [184, PAINTS.gold[3], 1], [158, PAINTS.gold[4], 1], [128, PAINTS.gold[5], 1])), { print: FLAT }),
  'glow_rotate.png': () => printed(drawing(SIDE, SIDE, rays()), { print: FLAT }),
  'sparkles.png': () => printed(drawing(SIDE, SIDE, sparkles())),
} satisfies Artwork;
