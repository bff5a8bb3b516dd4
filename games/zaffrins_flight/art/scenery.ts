/*
 * Supplies the pieces of a landscape as SVG strings: sky, clouds, trees, houses, floating land,
 * hills, light and stone walls. Single things are drawn around 0, 0 and handed to `placed`, while
 * stars, hills and masonry are worked out for an area. Those three draw their variety from
 * `randomSource` with the caller's seed, so the number and order of calls to `next` are part of
 * the result: one more call shifts everything after it. Fills made with `lit` need `LIGHT` in the
 * same drawing.
 */
import { circle, path, placed, randomSource, rect } from 'tools/art/svg';
import { inked, star } from './frames';
import { INK, PAINTS, lit, type Paint } from './paint';
import { drawn, tone, toned, within } from './toned';

interface Place {
  scale?: number;
  angle?: number;
  mirrored?: boolean;
  opacity?: number;
}

/** The moon of Oddmere sleeps with a smile. */
export const moon = (x: number, y: number, radius: number): string =>
  placed(
    x,
    y,
    toned('M0 -100 A100 100 0 0 1 0 100 A100 100 0 0 1 0 -100Z', 'gold', 5, 'M78 -110 C122 0 44 108 -70 80 L-60 130 H130 V-110Z') +
      [-40, 44].map((at) => tone(`M${at - 11} 20 a11 11 0 1 0 22 0 a11 11 0 1 0 -22 0Z`, PAINTS.ember[4])).join('') +
      drawn('M-48 -10 Q-32 6 -16 -10 M18 -10 Q34 6 50 -10 M-18 30 Q4 54 28 28', 6),
    { scale: radius / 100 },
  );

/** A cloud 200 wide and about 90 high, flat below. */
export function cloud(x: number, y: number, { paint = 'ivory' as Paint, ...place }: Place & { paint?: Paint } = {}): string {
  const outline = 'M-92 34 C-112 30 -108 0 -82 0 C-84 -26 -52 -34 -40 -18 C-28 -56 30 -56 36 -18 C56 -34 82 -16 74 4 C104 4 106 34 84 34Z';
  // Ivory takes its lightest tone and a shade two steps darker; other paints take the middle of
  // their range, so night gives tones 3 and 2.
  const [fill, shadow] = paint === 'ivory' ? [PAINTS.ivory[5], PAINTS.ivory[3]] : [PAINTS[paint][3], PAINTS[paint][2]];
  return placed(
    x,
    y,
    path(outline, { fill, ...inked }) +
      path('M-88 32 C-60 24 -50 8 -30 14 C-4 22 18 2 40 8 C60 12 80 2 88 14 C92 24 90 32 84 32Z', { fill: shadow }) +
      path('M-34 -10 C-26 -28 -8 -32 6 -30', { fill: 'none', stroke: INK, 'stroke-width': 3, 'stroke-linecap': 'round', opacity: 0.5 }),
    place,
  );
}

/** Stars of three sizes, thrown over an area. */
export function starrySky(width: number, height: number, count: number, seed: number): string {
  // The count must be a whole number and not negative, or `Array` throws; 0 gives an empty string.
  const next = randomSource(seed);
  return [...Array(count).keys()]
    .map((index) => {
      const [x, y] = [next() * width, next() * height];
      // Every seventh one, from index 0 on, is a gold star, so a count of 50 holds 8 of them. A
      // star uses four random values and a dot three, so another rhythm would also move the later
      // ones.
      if (index % 7 === 0) return star(x, y, 11 + next() * 8, 'gold', next() * 40 - 20);
      return circle(x, y, 2 + next() * 2.5, { fill: index % 2 ? PAINTS.gold[4] : PAINTS.ivory[4] });
    })
    .join('');
}

/**
 * The foot of the trunk is at 0, 0, so scaling or tilting leaves the tree standing on its spot.
 * The crown is drawn later and hides the top of the trunk.
 */
export const tree = (x: number, y: number, place: Place = {}): string =>
  placed(
    x,
    y,
    path('M-9 0 L-6 -50 H6 L10 0Z', { fill: lit('brown', 2), ...inked }) +
      path('M-44 -46 C-62 -72 -40 -98 -26 -92 C-22 -126 26 -126 28 -92 C50 -96 58 -62 40 -46 C24 -34 -28 -34 -44 -46Z', { fill: lit('moss', 3), ...inked }) +
      path('M-18 -78 q8 -12 20 -10 M4 -58 q10 -10 22 -6', { fill: 'none', stroke: PAINTS.moss[1], 'stroke-width': 4, 'stroke-linecap': 'round' }),
    place,
  );

/** A house that stands a little crooked, as all do in Oddmere; about 120 wide and 190 high. */
export function house(x: number, y: number, { walls = 'ivory' as Paint, roof = 'red' as Paint, ...place }: Place & { walls?: Paint; roof?: Paint } = {}): string {
  // A window 22 wide under a round arch; the bars cross at `left + 11`, `top + 16`, halfway
  // across.
  const lamp = (left: number, top: number): string =>
    path(`M${left} ${top + 30} V${top + 12} a11 11 0 0 1 22 0 V${top + 30}Z`, { fill: PAINTS.gold[4], stroke: INK, 'stroke-width': 3.5 }) +
    path(`M${left + 11} ${top + 2} V${top + 30} M${left} ${top + 16} H${left + 22}`, { stroke: INK, 'stroke-width': 2.5 });
  // The chimney comes first because its foot at -122 has to vanish behind the slope of the roof.
  // The roof in turn covers the upper edge of the walls.
  return placed(
    x,
    y,
    rect(22, -166, 18, 44, { fill: lit('stone', 2), ...inked }) +
      path('M-46 0 L-54 -92 L50 -98 L44 0Z', { fill: lit(walls, 4), ...inked }) +
      path('M-72 -84 L-14 -184 L68 -92 C30 -106 -30 -104 -72 -84Z', { fill: lit(roof, 3), ...inked }) +
      path('M-44 -104 q28 -12 64 -6 M-30 -128 q22 -8 46 -4 M-18 -152 q8 -3 18 -1', { fill: 'none', stroke: PAINTS[roof][1], 'stroke-width': 4, 'stroke-linecap': 'round' }) +
      path('M-12 0 V-32 a14 14 0 0 1 28 0 V0Z', { fill: lit('brown', 2), ...inked }) +
      lamp(-40, -76) +
      lamp(18, -78),
    place,
  );
}

/** A piece of land that floats: grass above, rock and roots below; 400 wide, its ground at y 0. */
export const island = (x: number, y: number, place: Place = {}, ...upon: string[]): string =>
  placed(
    x,
    y,
    path('M-196 0 C-180 60 -120 70 -104 118 C-84 150 -50 128 -34 182 C-16 222 10 190 22 150 C44 166 64 132 78 104 C110 110 172 60 196 0Z', { fill: lit('brown', 3), ...inked }) +
      path('M-120 40 l28 34 M-40 50 l12 60 M40 60 l-8 46 M104 36 l-22 32', { stroke: PAINTS.brown[1], 'stroke-width': 5, 'stroke-linecap': 'round' }) +
      path('M-200 0 C-160 -34 160 -34 200 0 C190 26 164 12 150 28 C130 42 112 14 90 28 C66 44 50 18 26 30 C0 44 -20 16 -44 30 C-70 44 -84 16 -108 28 C-134 40 -150 12 -164 22 C-184 28 -196 14 -200 0Z', {
        fill: lit('moss', 3),
        ...inked,
      }) +
      upon.join(''),
    place,
  );

/** Hills from the left edge to the right one, filled down to the bottom. */
export function hills(width: number, height: number, top: number, wave: number, paint: Paint, tone: 1 | 2 | 3 | 4, seed: number): string {
  // In this function `tone` is the number passed in and hides the imported function of that name.
  const next = randomSource(seed);
  const steps = 4;
  let line = `M-10 ${top}`;
  for (let index = 1; index <= steps; index++) {
    // The line overshoots both edges by 10, so that the ink at its ends stays out of the picture.
    // For a width of 400 the joints lie at -10, 95, 200, 305 and 410.
    const to = (index / steps) * (width + 20) - 10;
    const from = ((index - 1) / steps) * (width + 20) - 10;
    // Both control points lie at or above `top`, which makes humps, and the joint ends within half
    // a wave of `top`. The next piece starts where this one stopped, so the line has no gaps.
    line += ` C${from + width / 12} ${top - wave * next() * 2} ${to - width / 12} ${top - wave * next()} ${to} ${top + wave * (next() - 0.5)}`;
  }
  // Goes 80 below the bottom, which keeps the lower ink line out of sight.
  const outline = `${line} V${height + 80} H-10Z`;
  // The lighter tone lies beneath, and the same shape moved down by 22 leaves a bright rim along
  // the crest. As `tone` is at most 4, `tone + 1` stays within the six tones.
  return path(outline, { fill: PAINTS[paint][tone + 1], ...inked }) + path(outline, { fill: PAINTS[paint][tone], transform: 'translate(0 22)' });
}

/** Light that spreads in flat rings, as a printer would show it, each in its own paint from the outermost on. */
export const glow = (x: number, y: number, radius: number, rings: readonly string[]): string =>
  rings.map((fill, index) => circle(x, y, radius * (1 - index / (rings.length + 0.6)), { fill })).join('');

/** Stones of a wall within an outline; `light` gives their tone by place. The box is what the rows have to cover. */
export function masonry(outline: string, [left, top, width, height]: readonly [number, number, number, number], row: number, seed: number, light: (x: number, y: number) => number): string {
  const next = randomSource(seed);
  const stones: string[] = [];
  // `row` has to be above 0, since otherwise neither loop would move on. The last row may reach
  // beyond the box; the outline cuts it off.
  for (let y = top; y < top + height; y += row) {
    // A random start up to one row's height left of the box keeps the joints of neighbouring rows
    // from lining up.
    for (let x = left - next() * row; x < left + width; ) {
      const long = row * (1.25 + next() * 1.1);
      // `light` is asked at the middle of the stone, and chance adds up to 0.45 either way: 3.2
      // becomes 3 or 4. The limits keep tone 0 for the joints.
      const shade = Math.max(1, Math.min(4, Math.round(light(x + long / 2, y + row / 2) + (next() - 0.5) * 0.9)));
      // An inset of 2 on all sides leaves joints 4 wide, where the dark ground shows through.
      stones.push(rect(x + 2, y + 2, long - 4, row - 4, { rx: row * 0.2, fill: PAINTS.stone[shade] }));
      x += long;
    }
  }
  // The ink goes on last, over the edges of the stones that the outline has cut.
  return path(outline, { fill: PAINTS.stone[0] }) + within(outline, ...stones) + path(outline, { fill: 'none', ...inked });
}
