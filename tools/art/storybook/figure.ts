import { createRequire } from 'node:module';
import { fromLab, labRamps, nearestRamp, parseHex, toHex, toLab, toneAt, type Lab } from '../render/colour';
import { placed } from '../svg';
import { INK, LINE, PAINTS, type Paint } from './paint';

interface IconSet {
  icons: Record<string, { body: string; width?: number; height?: number }>;
}

const { icons } = createRequire(import.meta.url)('@iconify-json/fluent-emoji/icons.json') as IconSet;
/** The units that a figure of the set is wide and high. */
const SIDE = 32;

const ramps = labRamps(PAINTS) as Map<Paint, Lab[]>;
const COLOUR = /#(?:[0-9a-f]{6}|[0-9a-f]{3})\b/gi;

export type Repaint = Partial<Record<Paint, Paint>>;

/** Puts colours that belong together (one fill, one gradient) into one paint, so that no part changes its hue midway. */
function paintOver(text: string, repaint: Repaint): string {
  const labs = (text.match(COLOUR) ?? []).map((colour) => toLab(parseHex(colour)));
  if (labs.length === 0) return text;
  const mean = [0, 1, 2].map((axis) => labs.reduce((sum, lab) => sum + lab[axis], 0) / labs.length) as Lab;
  const nearest = nearestRamp(ramps, mean);
  const ramp = ramps.get(repaint[nearest] ?? nearest) ?? [];
  return text.replace(COLOUR, (colour) => toHex(fromLab(toneAt(ramp, toLab(parseHex(colour))[0]))));
}

const painted = new Map<string, string>();

/**
 * A figure of the emoji set in the storybook's paints, its middle at x, y. `repaint` changes paints: `{ red: 'night' }`
 * makes the red teapot a blue one.
 */
export function figure(
  name: string,
  x: number,
  y: number,
  size: number,
  { repaint = {}, ...place }: { repaint?: Repaint; angle?: number; mirrored?: boolean; opacity?: number } = {},
): string {
  const icon = icons[name];
  if (!icon) throw new Error(`There is no figure "${name}"`);
  const look = `${name} ${JSON.stringify(repaint)}`;
  let body = painted.get(look);
  if (body === undefined) {
    body = icon.body
      .replace(/<(linear|radial)Gradient[\s\S]*?<\/\1Gradient>/g, (gradient) => paintOver(gradient, repaint).replaceAll('#', '\u0000'))
      .replace(/(fill|stroke)="(#[0-9a-f]+)"/gi, (_, property: string, colour: string) => `${property}="${paintOver(colour, repaint)}"`)
      .replaceAll('\u0000', '#');
    painted.set(look, body);
  }
  // Several figures share one picture, so each needs names of its own.
  const own = `${name}${Math.round(x)}-${Math.round(y)}-${Math.round(size)}-`;
  const unique = body.replace(/\bid="([^"]+)"/g, `id="${own}$1"`).replace(/url\(#([^)]+)\)/g, `url(#${own}$1)`).replace(/href="#([^"]+)"/g, `href="#${own}$1"`);
  // The set's figures have no outline; ours is as wide as that of everything else.
  const outline = `<filter id="${own}ink" x="-0.1" y="-0.1" width="1.2" height="1.2"><feGaussianBlur in="SourceAlpha" stdDeviation="${((0.62 * LINE * SIDE) / size).toFixed(3)}"/><feComponentTransfer result="wide"><feFuncA type="linear" slope="14" intercept="-0.8"/></feComponentTransfer><feFlood flood-color="${INK}"/><feComposite in2="wide" operator="in"/><feMerge><feMergeNode/><feMergeNode in="SourceGraphic"/></feMerge></filter>`;
  const content = `${outline}<g transform="translate(${-SIDE / 2} ${-SIDE / 2})" filter="url(#${own}ink)">${unique}</g>`;
  return placed(x, y, content, { scale: size / SIDE, ...place });
}
