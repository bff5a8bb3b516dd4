import { createRequire } from 'node:module';
import { drawing, group, placed } from 'tools/art/svg';

interface IconSet {
  icons: Record<string, { body: string } | undefined>;
}

const { icons } = createRequire(import.meta.url)('@iconify-json/fluent-emoji/icons.json') as IconSet;
/** The units that a figure of the set is wide and high. */
const SIDE = 32;
let count = 0;

/** A figure of the emoji set, its middle at x, y. */
export function figure(name: string, x: number, y: number, size: number, place: Parameters<typeof placed>[3] = {}): string {
  const icon = icons[name];
  if (!icon) throw new Error(`There is no figure "${name}"`);
  // Several figures share one picture, so each needs gradient names of its own.
  const own = `f${count++}-`;
  const body = icon.body.replace(/\bid="/g, `id="${own}`).replace(/url\(#/g, `url(#${own}`).replace(/href="#/g, `href="#${own}`);
  return placed(x, y, group({ transform: `translate(${-SIDE / 2} ${-SIDE / 2})` }, body), { scale: size / SIDE, ...place });
}

/** A drawing measured in the pixels of the page, made larger for the fine screens of phones. */
export function page(width: number, height: number, scale: number, ...content: string[]): string {
  count = 0;
  return drawing(width * scale, height * scale, group({ transform: `scale(${scale})` }, ...content));
}
