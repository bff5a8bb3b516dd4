/** A whole drawing; without a view box its units are pixels. */
export const drawing = (width: number, height: number, ...content: string[]): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content.join('')}</svg>`;

type Attributes = Record<string, string | number | undefined>;

/** One element; undefined attributes are left out. */
export function tag(name: string, attributes: Attributes, ...content: string[]): string {
  const list = Object.entries(attributes)
    .filter(([, value]) => value !== undefined)
    .map(([key, value]) => ` ${key}="${typeof value === 'number' ? Math.round(value * 100) / 100 : value}"`)
    .join('');
  return content.length > 0 ? `<${name}${list}>${content.join('')}</${name}>` : `<${name}${list}/>`;
}

export const group = (attributes: Attributes, ...content: string[]): string => tag('g', attributes, ...(content.length > 0 ? content : ['']));

/** Marks an outline, which grows only half as fast as what it surrounds, so that all lines look alike. */
export const OUTLINE = { 'data-line': 1 };

/** Content moved, then turned and scaled about its own origin. */
export function placed(x: number, y: number, content: string, { scale = 1, angle = 0, mirrored = false, opacity = 1 } = {}): string {
  const transform = `translate(${x.toFixed(2)} ${y.toFixed(2)}) rotate(${angle}) scale(${(mirrored ? -scale : scale).toFixed(4)} ${scale.toFixed(4)})`;
  const lined =
    scale === 1
      ? content
      : content.replace(/stroke-width="([\d.]+)"(?=[^>]* data-line=)/g, (_, width: string) => `stroke-width="${(Number(width) / Math.sqrt(scale)).toFixed(2)}"`);
  return group({ transform, opacity: opacity === 1 ? undefined : opacity }, lined);
}

export const path = (d: string, attributes: Attributes = {}): string => tag('path', { d, ...attributes });
export const circle = (cx: number, cy: number, r: number, attributes: Attributes = {}): string => tag('circle', { cx, cy, r, ...attributes });
export const ellipse = (cx: number, cy: number, rx: number, ry: number, attributes: Attributes = {}): string =>
  tag('ellipse', { cx, cy, rx, ry, ...attributes });
export const rect = (x: number, y: number, width: number, height: number, attributes: Attributes = {}): string =>
  tag('rect', { x, y, width, height, ...attributes });

export type Stop = [offset: number, colour: string, opacity?: number];

const stops = (list: readonly Stop[]): string =>
  list.map(([offset, colour, opacity]) => tag('stop', { offset, 'stop-color': colour, 'stop-opacity': opacity })).join('');

/** Gradients from one corner of the filled shape to the other, or out from a point, both in fractions of its box. */
export const linear = (id: string, list: readonly Stop[], [x1, y1, x2, y2] = [0, 0, 0, 1]): string =>
  tag('linearGradient', { id, x1, y1, x2, y2 }, stops(list));
export const radial = (id: string, list: readonly Stop[], [cx, cy, r] = [0.5, 0.5, 0.5]): string =>
  tag('radialGradient', { id, cx, cy, r }, stops(list));

/** The same numbers between 0 and 1 for the same seed, so that a drawing never changes by itself. */
export function randomSource(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}
