/*
 * Draws Sprell, whole or as a head with wings, and the faces of three passengers, as SVG strings.
 * `sprellsFace` and `wing` are shared by both views of her, so a change to either shows in both.
 * What she holds comes in as an `Arms` value, so a new pose needs new arms and props but no new
 * figure. Parts are joined from back to front. Hair, clothes and wings take gradients from `lit`,
 * so a drawing that shows these people must also hold `LIGHT`.
 */
import { circle, ellipse, path, placed } from 'tools/art/svg';
import { inked, star } from './frames';
import { INK, PAINTS, lit } from './paint';
import { drawn } from './toned';

/**
 * Handed on unchanged to `placed`, so a field left out falls to whatever `placed` does without it.
 */
interface Place {
  scale?: number;
  angle?: number;
  mirrored?: boolean;
}

/**
 * Shared by the face, the arms and the fingers in `searching`, so that they match wherever they
 * meet.
 */
const SKIN = PAINTS.brown[4];
/**
 * Spread this first and put changes after it, since the later key wins: `{ ...thin,
 * 'stroke-width': 12 }` gives 12. With the order reversed the width would fall back to 5.
 */
const thin = { fill: 'none', stroke: INK, 'stroke-width': 5, 'stroke-linecap': 'round', 'stroke-linejoin': 'round' } as const;

/** The face of Sprell with her dark curls under an acorn's cap; 164 wide and 190 high, her chin at 0, 0. */
const sprellsFace = (): string =>
  [[-66, -34], [66, -34], [-74, -66], [74, -66], [-56, -94], [56, -94]].map(([x, y]) => circle(x, y, 20, { fill: lit('brown', 1), ...inked })).join('') +
  path('M-66 -70 C-74 -20 74 -20 66 -70Z', { fill: PAINTS.brown[1] }) +
  path('M-60 -70 C-60 -18 -30 0 0 0 C30 0 60 -18 60 -70 C60 -108 -60 -108 -60 -70Z', { fill: SKIN, ...inked }) +
  path('M-62 -66 C-60 -104 60 -104 62 -66 C52 -80 40 -70 32 -82 C20 -70 8 -74 0 -84 C-8 -74 -20 -70 -32 -82 C-40 -70 -52 -80 -62 -66Z', { fill: lit('brown', 1), ...inked }) +
  path('M2 -158 C0 -172 8 -182 18 -186', { ...thin, 'stroke-width': 12 }) +
  path('M2 -158 C0 -172 8 -182 18 -186', { ...thin, stroke: PAINTS.moss[3], 'stroke-width': 5 }) +
  path('M-84 -90 C-84 -140 -44 -162 0 -162 C44 -162 84 -140 84 -90 C60 -78 30 -84 0 -84 C-30 -84 -60 -78 -84 -90Z', { fill: lit('gold', 2), ...inked }) +
  path('M-66 -106 Q-50 -118 -34 -106 Q-17 -118 0 -106 Q17 -118 34 -106 Q50 -118 66 -106 M-50 -130 Q-34 -142 -17 -130 Q0 -142 17 -130 Q34 -142 50 -130', { ...thin, stroke: PAINTS.gold[0], 'stroke-width': 4 }) +
  ellipse(-24, -50, 7, 10, { fill: INK }) +
  ellipse(24, -50, 7, 10, { fill: INK }) +
  circle(-26, -54, 2.6, { fill: PAINTS.ivory[5] }) +
  circle(22, -54, 2.6, { fill: PAINTS.ivory[5] }) +
  path('M-14 -28 Q0 -14 14 -28', thin) +
  circle(-40, -34, 9, { fill: PAINTS.ember[3] }) +
  circle(40, -34, 9, { fill: PAINTS.ember[3] });

/** A moth's wing, for moths love lanterns; its root at 0, 0, its eye near the tip. */
const moth = (length: number): string => {
  // Turns fractions of the wing's length into whole units: for length 190, `at(0.22, -0.26)` gives
  // "42 -49". The shape grows with the length but the stroke widths don't, so small wings keep
  // lines as strong as large ones, which a `scale` would not do.
  const at = (...part: number[]): string => part.map((value) => Math.round(value * length)).join(' ');
  return (
    path(`M0 0 C${at(0.22, -0.26)} ${at(0.7, -0.34)} ${at(0.98, -0.17)} C${at(1.04, -0.04)} ${at(0.95, 0.04)} ${at(0.86, 0.07)} C${at(0.84, 0.18)} ${at(0.68, 0.2)} ${at(0.6, 0.14)} C${at(0.44, 0.22)} ${at(0.2, 0.14)} 0 0Z`, {
      fill: lit('ember', 4),
      ...inked,
    }) +
    path(`M${at(0.34, -0.19)} Q${at(0.42, -0.02)} ${at(0.36, 0.13)}`, { ...thin, stroke: PAINTS.ember[2], 'stroke-width': 5 }) +
    circle(length * 0.72, length * -0.07, length * 0.1, { fill: PAINTS.ivory[5], ...inked }) +
    circle(length * 0.72, length * -0.07, length * 0.045, { fill: PAINTS.plum[1] })
  );
};

/**
 * The turn is made inside and the mirroring outside, so one angle serves both sides: -32 raises
 * the left wing just as it raises the right one.
 */
const wing = (turn: number, length: number, side: 1 | -1): string => placed(side * 18, -40, placed(0, 0, moth(length), { angle: turn }), { mirrored: side < 0 });

/** Sprell's head before her wings, for small places: 250 wide and 200 high, her chin at 0, 0. */
export const sprellsHead = (x: number, y: number, place: Place = {}): string =>
  placed(x, y, wing(-32, 122, 1) + wing(6, 96, 1) + wing(-32, 122, -1) + wing(6, 96, -1) + sprellsFace(), place);

/** The lines of her arms from the shoulders, and what she holds, which lies before all else. */
interface Arms {
  /**
   * Both arms need their own M at the start, because `sprell` joins the two strings into a single
   * path.
   */
  left: string;
  right: string;
  /**
   * Finished markup and not path data, unlike the arms. It is given in Sprell's coordinates, with
   * her waist at 0, 0, and so moves and scales with her.
   */
  held: string;
}

/**
 * The pose used when the caller gives no arms. The star's centre lies just beyond the end of the
 * right arm at 120, -66; move one and the other has to follow.
 */
const WAND: Arms = { left: 'M-26 -28 C-60 -20 -74 0 -96 -14', right: 'M26 -28 C62 -28 98 -40 120 -66', held: star(132, -84, 26, 'gold', 12) };

/** A magnifying glass with a very large eye in it, and a lantern in the other hand. */
export const searching = (lantern: string): Arms => ({
  left: 'M-26 -28 C-62 0 -92 0 -92 -36',
  right: 'M26 -28 C58 -30 84 -40 112 -62',
  held:
    lantern +
    drawn('M-92 -16 L-64 -62', 21) +
    drawn('M-92 -16 L-64 -62', 12, PAINTS.brown[2]) +
    circle(-34, -94, 43, { fill: PAINTS.gold[3], ...inked }) +
    circle(-34, -94, 33, { fill: PAINTS.ember[5], stroke: INK, 'stroke-width': 4 }) +
    ellipse(-32, -92, 15, 21, { fill: INK }) +
    circle(-38, -101, 6, { fill: PAINTS.ivory[5] }) +
    circle(-27, -82, 3, { fill: PAINTS.ivory[4] }) +
    drawn('M-58 -104 a26 26 0 0 1 14 -16', 5, PAINTS.ivory[5]) +
    // Her fingers lie around what she holds.
    circle(-86, -28, 12, { fill: SKIN, ...inked }) +
    drawn('M-75 -33 h-9 M-75 -25 h-9', 3) +
    circle(114, -64, 12, { fill: SKIN, ...inked }) +
    drawn('M110 -53 v-9 M118 -53 v-9', 3),
});

/** Sprell the fairy, about 360 wide and 460 high; she hovers with her waist at 0, 0. */
export function sprell(x: number, y: number, place: Place = {}, { left, right, held } = WAND): string {
  // A long upper pair and a shorter lower pair; within each side the lower wing is drawn later and
  // overlaps the upper one.
  const wings = wing(-40, 190, 1) + wing(14, 130, 1) + wing(-40, 190, -1) + wing(14, 130, -1);
  // Both legs in one path, so that each pass of the stroke below covers the pair.
  const leg = 'M-14 70 C-20 110 -34 130 -26 160 M16 70 C22 104 10 132 26 152';
  const boot = 'M-15 -20 H13 V-4 C28 -2 36 8 32 18 H-15Z';
  // Three strokes lie on one another: ink at 26, ivory at 17, which leaves an edge of 4.5, and red
  // dashes of 9 with gaps of 11 for the stripes. The dashes need butt caps, since round ones would
  // add 8.5 at both ends and close the gaps. The boots sit 8 below the ends of the legs and hide
  // them.
  const legs =
    path(leg, { ...thin, 'stroke-width': 26 }) +
    path(leg, { ...thin, stroke: PAINTS.ivory[5], 'stroke-width': 17 }) +
    path(leg, { ...thin, stroke: PAINTS.red[3], 'stroke-width': 17, 'stroke-linecap': 'butt', 'stroke-dasharray': '9 11' }) +
    placed(-26, 168, path(boot, { fill: lit('brown', 2), ...inked }), { mirrored: true }) +
    placed(27, 160, path(boot, { fill: lit('brown', 2), ...inked }));
  // The same trick as for the legs: 22 in ink under 14 in skin leaves an edge of 4. The dress
  // comes later and covers the shoulders.
  const arms = path(left + right, { ...thin, 'stroke-width': 22 }) + path(left + right, { ...thin, stroke: SKIN, 'stroke-width': 14 });
  // A foxglove, worn upside down.
  const dress =
    path('M-27 -44 C-10 -34 10 -34 27 -44 C38 -8 64 20 66 62 C76 84 46 94 34 78 C26 96 8 96 0 80 C-8 96 -26 96 -34 78 C-46 94 -76 84 -66 62 C-64 20 -38 -8 -27 -44Z', { fill: lit('plum', 3), ...inked }) +
    [[-30, 40, 7], [-8, 22, 6], [14, 44, 7], [36, 56, 6], [-44, 62, 5], [22, 12, 5], [-10, 60, 6]].map(([cx, cy, r]) => circle(cx, cy, r, { fill: PAINTS.ivory[5] })).join('') +
    path('M-31 -38 C-44 -26 -40 -12 -28 -14 C-22 -4 -8 -4 0 -14 C8 -4 22 -4 28 -14 C40 -12 44 -26 31 -38 C12 -28 -12 -28 -31 -38Z', { fill: lit('moss', 3), ...inked });
  // The chin goes to the neckline at -42. What she holds comes after the face, so that a raised
  // magnifying glass can lie before it.
  return placed(x, y, wings + legs + arms + dress + placed(0, -42, sprellsFace()) + held, place);
}

/** Who flies along: a face in Sprell's manner, 130 wide, its chin at 0, 0. */
export function passenger(x: number, y: number, look: 'girl' | 'boy' | 'grandmother', place: Place = {}): string {
  // Each of the three tables here is read by `look`, so a new look needs an entry in all of them.
  const [skin, cheeks, hair] = {
    girl: [PAINTS.ember[5], PAINTS.ember[4], lit('gold', 2)],
    boy: [PAINTS.brown[3], PAINTS.ember[3], lit('brown', 1)],
    grandmother: [PAINTS.brown[5], PAINTS.ember[4], lit('stone', 4)],
  }[look];
  // Hair that has to lie behind the face, such as bunches or a bun; the boy has none.
  const behind = {
    girl: [-1, 1].map((side) => ellipse(side * 74, -40, 20, 32, { fill: hair, ...inked }) + circle(side * 62, -66, 8, { fill: PAINTS.red[3], ...inked })).join(''),
    boy: '',
    grandmother: circle(0, -138, 26, { fill: hair, ...inked }),
  }[look];
  // Path data only; it is filled with the hair's paint and drawn over the top of the face, whose
  // upper edge it hides.
  const fringe = {
    girl: 'M-62 -66 C-60 -132 60 -132 62 -66 C40 -82 10 -94 0 -108 C-10 -94 -40 -82 -62 -66Z',
    boy: 'M-60 -62 C-84 -80 -70 -112 -50 -108 C-46 -134 -14 -136 -4 -122 C12 -138 44 -132 48 -108 C72 -110 82 -78 60 -62 C54 -84 30 -92 0 -88 C-30 -92 -54 -84 -60 -62Z',
    grandmother: 'M-62 -62 C-64 -130 64 -130 62 -62 C50 -92 20 -98 0 -98 C-20 -98 -50 -92 -62 -62Z',
  }[look];
  // Every look has the same eyes, mouth and cheeks. The spectacles come last, with their rims
  // centred on the eyes at -22 and 22.
  return placed(
    x,
    y,
    behind +
      path('M-58 -66 C-58 -18 -30 0 0 0 C30 0 58 -18 58 -66 C58 -104 -58 -104 -58 -66Z', { fill: skin, ...inked }) +
      path(fringe, { fill: hair, ...inked }) +
      ellipse(-22, -50, 6, 9, { fill: INK }) +
      ellipse(22, -50, 6, 9, { fill: INK }) +
      path('M-15 -28 Q0 -10 15 -28Z', { ...thin, fill: PAINTS.red[2], 'stroke-width': 4 }) +
      circle(-38, -34, 9, { fill: cheeks }) +
      circle(38, -34, 9, { fill: cheeks }) +
      (look === 'grandmother' ? [-22, 22].map((at) => circle(at, -50, 17, { ...thin, 'stroke-width': 4 })).join('') + path('M-5 -52 H5', { ...thin, 'stroke-width': 4 }) : ''),
    place,
  );
}
