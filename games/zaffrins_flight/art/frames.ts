import { OUTLINE, circle, drawing, group, path, placed, radial, rect, tag, type Stop } from 'tools/art/svg';
import { CORNER, INK, LIGHT, LINE, PAINTS, type Paint } from './paint';

export const inked = { stroke: INK, 'stroke-width': LINE, 'stroke-linejoin': 'round', 'stroke-linecap': 'round', ...OUTLINE } as const;

/** A leaf that grows to the right from its stem at 0, 0. */
export const leaf = (x: number, y: number, size: number, angle: number, paint: Paint = 'moss', tone: 2 | 4 = 2): string =>
  placed(
    x,
    y,
    path('M0 0 C20 -34 62 -38 100 0 C62 30 22 28 0 0Z', { fill: PAINTS[paint][tone], stroke: INK, 'stroke-width': 7, 'stroke-linejoin': 'round' }) +
      path('M0 0 C30 -20 64 -18 100 0 C62 -6 30 -4 0 0Z', { fill: PAINTS[paint][tone + 1] }),
    { scale: size / 100, angle },
  );

/** A five-pointed star with its light side to the top left. */
export function star(x: number, y: number, radius: number, paint: Paint = 'gold', angle = 0): string {
  const points = [...Array(10).keys()].map((index) => {
    const turn = (index * Math.PI) / 5 - Math.PI / 2;
    const reach = index % 2 === 0 ? radius : radius * 0.46;
    return `${(reach * Math.cos(turn)).toFixed(1)} ${(reach * Math.sin(turn)).toFixed(1)}`;
  });
  const outline = path(`M${points.join('L')}Z`, {
    fill: PAINTS[paint][3],
    stroke: INK,
    'stroke-width': Math.min(LINE, radius / 5),
    'stroke-linejoin': 'round',
  });
  const light = path(`M0 0L${points[8]}L${points[9]}L${points[0]}Z`, { fill: PAINTS[paint][5] });
  return placed(x, y, outline + light, { angle });
}

/** Vines with leaves and berries that fill a corner, drawn for the top left one; about 170 wide and high. */
export function cornerVine(x: number, y: number, scale = 1, angle = 0, mirrored = false): string {
  const stem = { fill: 'none', stroke: PAINTS.moss[1], 'stroke-width': 5, 'stroke-linecap': 'round' };
  const arm =
    path('M12 12 C40 6 70 10 92 24 C112 38 104 62 86 58 C72 54 78 38 90 42', stem) +
    path('M60 12 C92 2 122 6 158 10', stem) +
    leaf(52, 10, 34, 38) +
    leaf(112, 7, 30, 24) +
    leaf(132, 8, 28, -22) +
    leaf(88, 22, 26, -34) +
    circle(90, 46, 7, { fill: PAINTS.red[3], stroke: INK, 'stroke-width': 3 }) +
    circle(160, 10, 6, { fill: PAINTS.gold[3], stroke: INK, 'stroke-width': 3 });
  const other = group({ transform: 'matrix(0 1 1 0 0 0)' }, arm);
  return placed(x, y, arm + other + star(20, 20, 17), { scale, angle, mirrored });
}

export const cornerVines = (width: number, height: number, inset: number, scale = 1): string =>
  cornerVine(inset, inset, scale) +
  cornerVine(width - inset, inset, scale, 0, true) +
  cornerVine(width - inset, height - inset, scale, 180) +
  cornerVine(inset, height - inset, scale, 180, true);

/** A border of ink, gold leaf and ink, with its middle line at the inset. */
export function goldBorder(width: number, height: number, inset: number, radius = CORNER, gold = 8): string {
  const line = (colour: string, thickness: number): string =>
    rect(inset, inset, width - 2 * inset, height - 2 * inset, { rx: radius, fill: 'none', stroke: colour, 'stroke-width': thickness });
  return line(INK, gold + LINE * 1.5) + line(PAINTS.gold[2], gold) + line(PAINTS.gold[4], gold * 0.35);
}

/** Stains and grain of old paper as a filter, to be laid over a sheet. */
const aged = (id: string): string =>
  tag(
    'filter',
    { id, x: 0, y: 0, width: 1, height: 1 },
    tag('feTurbulence', { type: 'fractalNoise', baseFrequency: '0.0045 0.006', numOctaves: 5, seed: 11 }),
    tag('feColorMatrix', { values: '0 0 0 0 0.5  0 0 0 0 0.3  0 0 0 0 0.1  0 0 0 0.5 -0.235' }),
  );

/** A sheet of parchment, lightest where the text stands, darker to its worn edges. */
export function parchment(width: number, height: number, [light, middle, edge] = ['#f8ecd0', '#f2e1bb', '#e3c996']): string {
  const tones: Stop[] = [
    [0, light],
    [0.62, middle],
    [1, edge],
  ];
  return (
    radial('sheet', tones, [0.42, 0.4, 0.82]) +
    aged('aged') +
    rect(0, 0, width, height, { fill: 'url(#sheet)' }) +
    rect(0, 0, width, height, { filter: 'url(#aged)' })
  );
}

/** The paper's own darker tone and its light one, as red, green and blue from 0 to 1. */
export type Tint = readonly [dark: readonly number[], light: readonly number[]];

/** A scene as a faint print in the paper: so pale that text on it stays as readable as beside it. */
export function watermark([dark, light]: Tint, ...scene: string[]): string {
  const channel = (index: number): string => {
    const range = light[index] - dark[index];
    return `${[0.3 * range, 0.59 * range, 0.11 * range].map((part) => part.toFixed(3)).join(' ')} 0 ${dark[index]}`;
  };
  const filter = tag(
    'filter',
    { id: 'watermark', 'color-interpolation-filters': 'sRGB', x: 0, y: 0, width: 1, height: 1 },
    tag('feColorMatrix', { values: `${[0, 1, 2].map(channel).join(' ')} 0 0 0 1 0` }),
  );
  return filter + group({ filter: 'url(#watermark)' }, ...scene);
}

/** A plate with rounded corners: an inked edge, gold leaf inside it, and a face that may carry text. */
export function plate(x: number, y: number, width: number, height: number, fill: string, radius = CORNER): string {
  const inner = 12;
  return (
    rect(x + LINE, y + LINE, width - 2 * LINE, height - 2 * LINE, { rx: radius, fill: PAINTS.gold[3], ...inked }) +
    rect(x + inner, y + inner, width - 2 * inner, height - 2 * inner, { rx: radius * 0.7, fill, stroke: INK, 'stroke-width': LINE * 0.75 })
  );
}

/** The tones of a cloth that carries yellow or white text: its face, its shadows and its turned ends. */
export const cloth = (paint: Paint): { face: string; dark: string; deep: string; light: string } => {
  const tones = PAINTS[paint];
  // On moss only the deepest tone lets the yellow glow, so that its folds have to be lighter.
  return paint === 'moss' ? { face: tones[0], dark: tones[1], deep: tones[0], light: tones[2] } : { face: tones[1], dark: tones[0], deep: tones[0], light: tones[2] };
};

/** An edge of cloth that hangs a little loose: it rises first and sinks then. */
export const loose = (from: number, to: number, y: number, slack: number): string => {
  const third = (to - from) / 3;
  return `${from} ${y} C${from + third} ${y - slack} ${to - third} ${y + slack} ${to} ${y}`;
};

/** Creases that run out into the cloth from where it is held, drawn for the left end. */
export const creases = (x: number, top: number, bottom: number, fill: string): string => {
  const height = bottom - top;
  const crease = (y: number, length: number, width: number): string =>
    `M${x} ${top + height * y} Q${x + length * 0.5} ${top + height * (y + 0.05)} ${x + length} ${top + height * (y + 0.12)} Q${x + length * 0.4} ${top + height * (y + 0.12)} ${x} ${top + height * (y + width)}Z`;
  return path(crease(0.2, height * 0.66, 0.1) + crease(0.5, height * 0.46, 0.12) + crease(0.72, height * 0.7, 0.09), { fill });
};

/** How far a ribbon's tails show beyond its folds. */
const TAIL = 0.25;

/**
 * A cloth ribbon: a face for the text between two folds, behind it the swallow-tailed ends. The face is one even, dark
 * tone, on which yellow and white glow. It hangs a little below the middle of the picture, as capitals do in their line.
 */
export function ribbon(width: number, height: number, paint: Paint, { left = true, right = true } = {}): string {
  const { face, dark, deep, light } = cloth(paint);
  const drop = height * 0.055;
  const top = LINE + 1.5 * drop;
  const bottom = height - LINE - drop;
  const tail = height * TAIL;
  const fold = height * 0.24;
  const start = left ? tail : LINE;
  const end = width - (right ? tail : LINE);
  const notch = (bottom - top) * 0.5;
  const slack = height * 0.11;
  const end1 = path(
    `M${start + fold} ${top + drop} H${LINE} L${LINE + tail * 0.75} ${top + drop + notch} L${LINE} ${bottom + drop} H${start + fold}Z`,
    { fill: dark, ...inked },
  );
  const crease = path(`M${start} ${bottom} L${start + fold} ${bottom + drop} V${bottom}Z`, { fill: deep, ...inked });
  const mirror = (shape: string): string => group({ transform: `matrix(-1 0 0 1 ${width} 0)` }, shape);
  const outline = `M${loose(start, end, top, slack)} L${loose(end, start, bottom, -slack)}Z`;
  const along = (y: number, attributes: Record<string, string | number>): string =>
    path(`M${loose(start + 10, end - 10, y, slack)}`, { fill: 'none', 'stroke-linecap': 'round', ...attributes });
  const seam = (y: number): string => along(y, { stroke: PAINTS.gold[3], 'stroke-width': 3.5, 'stroke-dasharray': '13 8' });
  return (
    (left ? end1 + crease : '') +
    (right ? mirror(end1) + mirror(crease) : '') +
    path(outline, { fill: face, ...inked }) +
    creases(start + 3, top, bottom, dark) +
    mirror(creases(width - end + 3, top, bottom, dark)) +
    along(top + 6, { stroke: light, 'stroke-width': 4 }) +
    seam(top + height * 0.08) +
    seam(bottom - height * 0.055)
  );
}

/** A picture within the page: a scene in a gilded frame. */
export function framed(width: number, height: number, ...scene: string[]): string {
  const inset = 14;
  const box = [inset, inset, width - 2 * inset, height - 2 * inset] as const;
  return drawing(
    width,
    height,
    LIGHT,
    tag('clipPath', { id: 'frame' }, rect(...box, { rx: CORNER })),
    group({ 'clip-path': 'url(#frame)' }, ...scene),
    goldBorder(width, height, inset, CORNER, 10),
  );
}
