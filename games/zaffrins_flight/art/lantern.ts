/*
 * Builds the SVG markup of a lantern in one of three states, and sets it into scenes either by
 * itself or on a post. The state picks the glass, the contents and the paints, while the outlines
 * of the case stay the same. Parts are joined from back to front, so their order decides what
 * covers what. Once coloured, the case names the gradients of `lit`, so the finished drawing must
 * also hold `LIGHT`.
 */
import { circle, group, path, placed, rect } from 'tools/art/svg';
import { inked, leaf, star } from './frames';
import { INK, PAINTS, lit, type Paint } from './paint';
import { sprell } from './people';
import { drawn } from './toned';

export type LanternState = 'outline' | 'filled' | 'lit';

/**
 * Drawn twice in `lantern`: first as filled glass, then as a bare outline over the contents and
 * bars, so that nothing inside covers the inked edge.
 */
const BODY = 'M58 196 H242 L266 474 H34Z';

/** What is seen through the glass: nothing yet, a candle, or Sprell in her light. */
const INSIDE: Readonly<Record<LanternState, () => string>> = {
  outline: () => drawn('M80 222 L70 400 M98 222 L93 300', 4) + rect(128, 426, 44, 46, { rx: 6, fill: PAINTS.ivory[5], ...inked }) + drawn('M150 426 V414', 5),
  filled: () => path('M78 214 L64 440 L96 440 L106 214Z', { fill: PAINTS.night[4] }) + drawn('M150 470 V412', 8) + rect(128, 426, 44, 46, { rx: 6, fill: PAINTS.ivory[4], ...inked }),
  // Half scale brings Sprell's 460 units down to about 230, which fits the glass between 196 and
  // 474.
  lit: () => circle(150, 330, 84, { fill: PAINTS.ivory[5] }) + sprell(150, 366, { scale: 0.5 }),
};

/** Sprell's lantern, 300 wide and 629 high, its top left corner at 0, 0. Its outline is the same drawing, not yet coloured in. */
export function lantern(state: LanternState): string {
  const bare = state === 'outline';
  const fill = (paint: Paint, tone: 1 | 2 | 3 | 4): string => (bare ? PAINTS.ivory[5] : lit(paint, tone));
  const glass = { outline: PAINTS.ivory[4], filled: PAINTS.night[3], lit: PAINTS.gold[5] }[state];
  const grown = (x: number, y: number, size: number, angle: number): string => (bare ? leaf(x, y, size, angle, 'ivory', 4) : leaf(x, y, size, angle));
  return (
    path('M105 64 V56 a45 45 0 0 1 90 0 V64 H172 V56 a22 22 0 0 0 -44 0 V64Z', { fill: fill('gold', 3), ...inked }) +
    path('M120 62 H180 L186 92 H114Z', { fill: fill('gold', 2), ...inked }) +
    path('M114 92 C104 130 60 146 30 178 H270 C240 146 196 130 186 92Z', { fill: fill('moss', 2), ...inked }) +
    drawn('M128 104 C122 138 96 152 78 172 M172 104 C178 138 204 152 222 172', 4, bare ? INK : PAINTS.moss[4]) +
    path(BODY, { fill: glass, ...inked }) +
    INSIDE[state]() +
    drawn('M110 196 L98 474 M190 196 L202 474', state === 'lit' ? 5 : 6) +
    path(BODY, { fill: 'none', ...inked }) +
    rect(18, 172, 264, 28, { rx: 12, fill: fill('gold', 3), ...inked }) +
    rect(14, 470, 272, 34, { rx: 12, fill: fill('gold', 3), ...inked }) +
    path('M40 504 H260 C250 544 214 556 204 584 H96 C86 556 50 544 40 504Z', { fill: fill('moss', 2), ...inked }) +
    rect(78, 582, 144, 30, { rx: 13, fill: fill('gold', 2), ...inked }) +
    star(150, 540, 24, bare ? 'ivory' : 'gold') +
    grown(50, 186, 46, 160) +
    grown(52, 194, 42, 118) +
    grown(250, 186, 46, 20) +
    grown(248, 194, 42, 62)
  );
}

/**
 * The inner shift brings the point 150, 30 of the drawing, within the top of the handle, to 0, 0.
 * Scaling then leaves that point at x, y, and the lantern grows downwards from where it hangs.
 */
export const hangingLantern = (x: number, y: number, scale: number, state: LanternState = 'lit'): string =>
  placed(x, y, placed(-150, -30, lantern(state)), { scale });

/** A post with a crook from which a lantern hangs; it stands at x, y. */
export const lampPost = (x: number, y: number, height: number, side: 1 | -1, scale = 0.22): string => {
  // Upwards is negative. With height 200 and side 1 the post rises to -160, bends over and ends at
  // 52, -170; the lantern hangs at 52, -172, so its handle overlaps the tip.
  const crook = `M0 -4 V${40 - height} C0 ${-6 - height} ${side * 52} ${-6 - height} ${side * 52} ${30 - height}`;
  return placed(
    x,
    y,
    drawn(crook, 23) +
      drawn(crook, 13, PAINTS.brown[2]) +
      rect(-17, -20, 34, 22, { rx: 5, fill: PAINTS.brown[3], ...inked }) +
      group({}, hangingLantern(side * 52, 28 - height, scale)),
  );
};
