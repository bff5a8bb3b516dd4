import { createRequire } from 'node:module';

interface IconSet {
  icons: Record<string, { body: string }>;
}

const { icons } = createRequire(import.meta.url)('@iconify-json/fluent-emoji/icons.json') as IconSet;

/** The units that a figure of the set is wide and high. */
export const EMOJI_SIDE = 32;

const cleaned = new Map<string, string>();

/**
 * A figure of the emoji set. Its inner shadows are left out: the renderer ends the whole process when such a filter is
 * turned.
 */
export function emoji(name: string): string {
  const known = cleaned.get(name);
  if (known) return known;
  const icon = icons[name];
  if (!icon) throw new Error(`There is no figure "${name}"`);
  let body = icon.body;
  for (const [filter, id] of icon.body.matchAll(/<filter id="([^"]+)"[\s\S]*?<\/filter>/g)) {
    if (filter.includes('feComposite')) body = body.replace(filter, '').replaceAll(` filter="url(#${id})"`, '');
  }
  cleaned.set(name, body);
  return body;
}

/** Names of its own for every drawn figure, since several share one picture. */
export const withOwnIds = (body: string, prefix: string): string =>
  body
    .replace(/\bid="([^"]+)"/g, `id="${prefix}$1"`)
    .replace(/url\(#([^)]+)\)/g, `url(#${prefix}$1)`)
    .replace(/href="#([^"]+)"/g, `href="#${prefix}$1"`);
