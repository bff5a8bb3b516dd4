/*
 * Draws a flying boat, with whoever is aboard, and the small lantern at its bow as SVG strings.
 * The ship is built in layers that `flyingShip` joins from back to front, then placed, scaled and
 * turned as one. Its paints come from `lit`, so the drawing must also hold `LIGHT`.
 */
import { circle, ellipse, group, path, placed } from 'tools/art/svg';
import { inked, star } from './frames';
import { INK, PAINTS, lit } from './paint';

/** A small lantern that hangs from its ring at 0, 0. */
export const smallLantern = (x: number, y: number, scale = 1): string =>
  placed(
    x,
    y,
    path('M0 0 V16', { stroke: INK, 'stroke-width': 5 }) +
      path('M-16 18 H16 L22 30 H-22Z M-20 68 H20 V78 H-20Z', { fill: lit('gold', 2), ...inked }) +
      path('M-18 30 H18 V68 H-18Z', { fill: PAINTS.gold[4], ...inked }) +
      path('M0 38 C12 50 8 62 0 62 C-8 62 -12 50 0 38Z', { fill: PAINTS.ivory[5] }),
    { scale },
  );

/**
 * Zaffrin's flying boat: a hull under a striped balloon. About 470 wide and 640 high, its middle at 0, 0. Whoever is
 * aboard stands behind the rail.
 */
export function flyingShip(x: number, y: number, { scale = 1, angle = 0, mirrored = false } = {}, aboard = ''): string {
  // All stripes share one centre and one height and differ only in width, so they meet at the top
  // and bottom like the panels of a balloon.
  const gore = (rx: number, fill: string): string => ellipse(0, -150, rx, 168, { fill, ...inked });
  const rope = (from: number, to: number): string => path(`M${from} -20 L${to} 152`, { stroke: INK, 'stroke-width': 4 });
  // The widest ellipse has to come first: each narrower one covers the middle of the last and
  // leaves a strip at both sides. Drawn the other way round, only the widest would be seen.
  const balloon =
    gore(196, lit('red', 3)) +
    gore(146, lit('ivory', 4)) +
    gore(92, lit('red', 3)) +
    gore(36, lit('ivory', 4)) +
    path('M-176 -222 C-130 -196 130 -196 176 -222 L186 -196 C130 -166 -130 -166 -186 -196Z', { fill: lit('gold', 3), ...inked }) +
    star(-92, -190, 14, 'red') +
    star(0, -182, 16, 'red') +
    star(92, -190, 14, 'red') +
    path('M-92 -8 C-50 22 50 22 92 -8 L80 16 C46 38 -46 38 -80 16Z', { fill: lit('brown', 2), ...inked }) +
    path('M0 -318 V-356 L44 -342 L0 -330', { fill: lit('gold', 3), ...inked });
  // The rail follows the planks, to cover their upper edge, and the cloth comes last, to hang over
  // the side.
  const hull =
    path('M-226 176 C-262 130 -262 104 -236 96 C-222 128 -200 150 -160 158Z', { fill: lit('ember', 3), ...inked }) +
    path('M-208 148 C-120 172 140 172 226 122 C226 220 150 286 10 286 C-120 286 -190 236 -208 148Z', { fill: lit('brown', 3), ...inked }) +
    path('M-196 186 C-90 214 130 212 216 170 M-170 222 C-80 246 120 244 190 212 M-120 254 C-50 270 80 268 140 248', {
      fill: 'none',
      stroke: PAINTS.brown[1],
      'stroke-width': 4,
    }) +
    path('M-214 140 C-120 168 140 168 232 112 L234 136 C140 190 -120 192 -206 166Z', { fill: lit('red', 3), ...inked }) +
    [-90, 0, 90].map((at) => circle(at, 212 - Math.abs(at) / 24, 17, { fill: PAINTS.gold[4], ...inked })).join('') +
    path('M-30 236 C-10 300 70 320 130 300 C100 286 70 262 60 234Z', { fill: lit('ivory', 4), ...inked }) +
    path('M0 246 C26 286 66 304 104 300 M26 240 C44 272 74 292 104 298', { fill: 'none', stroke: INK, 'stroke-width': 3 });
  // The ropes lie at the back, so the balloon hides their upper ends and the hull the lower ones.
  // `aboard` is finished markup in the ship's own coordinates; put between balloon and hull, it is
  // hidden from the rail down and moves with the ship.
  return placed(
    x,
    y,
    group({}, rope(-84, -176), rope(-40, -70), rope(40, 76), rope(84, 186)) + balloon + aboard + hull + smallLantern(232, 118, 0.9),
    { scale, angle, mirrored },
  );
}
