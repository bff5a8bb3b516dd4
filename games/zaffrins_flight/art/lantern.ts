import { circle, ellipse, path, placed, rect } from 'tools/art/svg';
import { inked, leaf, star } from './frames';
import { INK, PAINTS, lit } from './paint';
import { sprell } from './people';

export type LanternState = 'outline' | 'filled' | 'lit';

/** Sprell's lantern, 300 wide and 629 high, its top left corner at 0, 0. */
export function lantern(state: LanternState): string {
  const bare = state === 'outline';
  const fill = (paint: string): string => (bare ? 'none' : paint);
  const glass = state === 'lit' ? PAINTS.gold[5] : PAINTS.night[3];
  const body = 'M58 196 H242 L266 474 H34Z';
  const inside =
    state === 'lit'
      ? circle(150, 330, 84, { fill: PAINTS.ivory[5] }) + sprell(150, 366, { scale: 0.5 })
      : state === 'filled'
        ? path('M78 214 L64 440 L96 440 L106 214Z', { fill: PAINTS.night[4] }) + path('M150 470 V420', { stroke: INK, 'stroke-width': 8 }) + rect(128, 426, 44, 46, { rx: 6, fill: PAINTS.ivory[4], ...inked })
        : path('M78 214 L66 420 M106 214 L98 330', { fill: 'none', stroke: INK, 'stroke-width': 3, 'stroke-linecap': 'round' });
  return (
    path('M150 66 m-34 -8 a34 34 0 1 1 68 0', { fill: 'none', stroke: INK, 'stroke-width': bare ? 5 : 22, 'stroke-linecap': 'round' }) +
    (bare ? '' : path('M150 66 m-34 -8 a34 34 0 1 1 68 0', { fill: 'none', stroke: PAINTS.gold[3], 'stroke-width': 12, 'stroke-linecap': 'round' })) +
    path('M120 62 H180 L186 92 H114Z', { fill: fill(lit('gold', 2)), ...inked }) +
    path('M114 92 C104 130 60 146 30 178 H270 C240 146 196 130 186 92Z', { fill: fill(lit('moss', 2)), ...inked }) +
    path('M128 104 C122 138 96 152 78 172 M172 104 C178 138 204 152 222 172', { fill: 'none', stroke: bare ? INK : PAINTS.moss[4], 'stroke-width': 4, 'stroke-linecap': 'round' }) +
    path(body, { fill: fill(glass), ...inked }) +
    inside +
    path('M110 196 L98 474 M190 196 L202 474', { fill: 'none', stroke: INK, 'stroke-width': state === 'lit' ? 5 : 6 }) +
    path(body, { fill: 'none', stroke: INK, 'stroke-width': 5 }) +
    rect(18, 172, 264, 28, { rx: 12, fill: fill(lit('gold', 3)), ...inked }) +
    rect(14, 470, 272, 34, { rx: 12, fill: fill(lit('gold', 3)), ...inked }) +
    path('M40 504 H260 C250 544 214 556 204 584 H96 C86 556 50 544 40 504Z', { fill: fill(lit('moss', 2)), ...inked }) +
    rect(78, 582, 144, 30, { rx: 13, fill: fill(lit('gold', 2)), ...inked }) +
    (bare
      ? ellipse(150, 540, 18, 18, { fill: 'none', ...inked })
      : star(150, 540, 24) + leaf(50, 186, 46, 160) + leaf(52, 194, 42, 118) + leaf(250, 186, 46, 20) + leaf(248, 194, 42, 62))
  );
}

export const hangingLantern = (x: number, y: number, scale: number, state: LanternState = 'lit'): string =>
  placed(x, y, placed(-150, -30, lantern(state)), { scale });
