import { EMOJI_SIDE, emoji, withOwnIds } from 'tools/art/emoji';
import { fromLab, labRamps, nearestRamp, parseHex, toHex, toLab, toneAt, type Lab } from 'tools/art/render/colour';
import { placed } from 'tools/art/svg';
import { INK, LINE, PAINTS, type Paint } from './paint';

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
 * makes the red teapot a blue one. The set shades white things in lilac, which the book doesn't, unless other paints are
 * given.
 */
export function figure(
  name: string,
  x: number,
  y: number,
  size: number,
  { repaint = { plum: 'ivory' }, ...place }: { repaint?: Repaint; angle?: number; mirrored?: boolean; opacity?: number } = {},
): string {
  const look = `${name} ${JSON.stringify(repaint)}`;
  let body = painted.get(look);
  if (body === undefined) {
    body = emoji(name)
      .replace(/<(linear|radial)Gradient[\s\S]*?<\/\1Gradient>/g, (gradient) => paintOver(gradient, repaint).replaceAll('#', '\u0000'))
      .replace(/(fill|stroke)="(#[0-9a-f]+)"/gi, (_, property: string, colour: string) => `${property}="${paintOver(colour, repaint)}"`)
      .replaceAll('\u0000', '#');
    painted.set(look, body);
  }
  const unique = withOwnIds(body, `${name}${Math.round(x)}-${Math.round(y)}-${Math.round(size)}-`);
  // The set's figures have no outline: ours is drawn by the same shapes beneath, each with a wide line around it.
  const beneath = unique.replace(/ (?:filter|mask)="[^"]*"/g, '').replace(/<defs>[\s\S]*?<\/defs>/g, '');
  const line = `stroke="${INK}" stroke-linejoin="round" stroke-width="${((2 * LINE * EMOJI_SIDE) / size).toFixed(2)}"`;
  const content = `<g transform="translate(${-EMOJI_SIDE / 2} ${-EMOJI_SIDE / 2})"><g ${line}>${beneath}</g>${unique}</g>`;
  return placed(x, y, content, { scale: size / EMOJI_SIDE, ...place });
}
