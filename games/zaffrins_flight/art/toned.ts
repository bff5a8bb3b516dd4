import { group, path, tag } from 'tools/art/svg';
import { inked } from './frames';
import { INK, PAINTS, type Paint } from './paint';

type Tone = 0 | 1 | 2 | 3 | 4 | 5;

/** A name that only the same text gets, so that a drawing may repeat a part but never mixes two up. */
const nameOf = (text: string): string => {
  let hash = 7;
  for (let index = 0; index < text.length; index++) hash = (hash * 31 + text.charCodeAt(index)) | 0;
  return `c${(hash >>> 0).toString(36)}`;
};

/** What lies within an outline. */
export function within(outline: string, ...content: string[]): string {
  const id = nameOf(outline);
  return tag('clipPath', { id }, path(outline)) + group({ 'clip-path': `url(#${id})` }, ...content);
}

/** A tone that lies on another one without a line between them: the half tone at its edge is too faint for the printer's ink. */
export const tone = (d: string, fill: string): string => path(d, { fill, stroke: fill, 'stroke-width': 9, 'stroke-opacity': 0.5, 'stroke-linejoin': 'round' });

/** A shape in flat tones of one paint: its own one, a shade where the light from the top left doesn't reach, and whatever lies on it. */
export const toned = (outline: string, paint: Paint, own: Tone, shade = '', ...on: string[]): string =>
  path(outline, { fill: PAINTS[paint][own] }) +
  within(outline, shade ? tone(shade, PAINTS[paint][own - 1]) : '', ...on) +
  path(outline, { fill: 'none', ...inked });

type Point = readonly [x: number, y: number];

const bend = ([from, by, to]: readonly [Point, Point, Point], part: number): { at: Point; normal: Point } => {
  const rest = 1 - part;
  const mix = (axis: 0 | 1): number => rest * rest * from[axis] + 2 * rest * part * by[axis] + part * part * to[axis];
  const slope = (axis: 0 | 1): number => rest * (by[axis] - from[axis]) + part * (to[axis] - by[axis]);
  const [dx, dy] = [slope(0), slope(1)];
  const length = Math.hypot(dx, dy) || 1;
  return { at: [mix(0), mix(1)], normal: [-dy / length, dx / length] };
};

/** The outline of a limb that bends from one point by another to a third and changes its width on the way; a shoulder is round. */
export function limb(curve: readonly [Point, Point, Point], fromWidth: number, toWidth: number, shoulder = false): string {
  const steps = 14;
  const side = (sign: 1 | -1): string[] =>
    [...Array(steps + 1).keys()].map((step) => {
      const part = step / steps;
      const { at, normal } = bend(curve, part);
      const reach = (sign * (fromWidth + (toWidth - fromWidth) * part)) / 2;
      return `${(at[0] + normal[0] * reach).toFixed(1)} ${(at[1] + normal[1] * reach).toFixed(1)}`;
    });
  const [there, back] = [side(1), side(-1).reverse()];
  const radius = fromWidth / 2;
  return `M${[...there, ...back].join('L')}${shoulder ? `A${radius} ${radius} 0 0 0 ${there[0]}` : ''}Z`;
}

/** A line in ink, for features and folds. */
export const drawn = (d: string, width = 5, stroke: string = INK): string =>
  path(d, { fill: 'none', stroke, 'stroke-width': width, 'stroke-linecap': 'round', 'stroke-linejoin': 'round' });
