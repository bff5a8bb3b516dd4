import { picture, type Artwork } from 'tools/art/recipe';
import { star, inked, plate, ribbon } from 'tools/art/storybook/frames';
import { FLAT, INK, LIGHT, LINE, PAINTS, lit, printed, printedAtlas, printedSheet, type Paint } from 'tools/art/storybook/paint';
import { sprellsHead } from 'tools/art/storybook/people';
import { drawing, group, path, rect, tag } from 'tools/art/svg';

/** The bars that carry an answer: a cloth strip held by a gold clasp at each end. */
function bar(width: number, height: number, paint: Paint, marked = false): string {
  const face = paint === 'red' ? PAINTS.red[2] : PAINTS[paint][1];
  const clasp = (x: number): string =>
    rect(x, LINE, 30, height - 2 * LINE, { rx: 10, fill: marked ? PAINTS.gold[4] : PAINTS.gold[3], ...inked }) +
    rect(x + 10, 20, 10, height - 40, { rx: 5, fill: PAINTS.gold[2] });
  return drawing(
    width,
    height,
    rect(14, 10, width - 28, height - 20, { rx: 12, fill: face, ...inked }),
    path(`M40 20 H${width - 40}`, { stroke: PAINTS[paint][3], 'stroke-width': 4, 'stroke-linecap': 'round' }),
    path(`M40 ${height - 20} H${width - 40}`, { stroke: marked ? PAINTS.gold[4] : PAINTS[paint][0], 'stroke-width': 4, 'stroke-linecap': 'round' }),
    clasp(LINE),
    clasp(width - 30 - LINE),
  );
}

const wide = (width: number, height: number, paint: Paint): string => drawing(width, height, ribbon(width, height, paint));

/** A ribbon that hangs from the page's top edge, ending in a swallow tail. */
function bookmark(paint: Paint): string {
  const face = paint === 'red' ? PAINTS.red[2] : PAINTS[paint][1];
  const [width, height, notch] = [190, 200, 30];
  const outline = (inset: number): string =>
    `M${inset} -10 V${height - inset * 1.6} L${width / 2} ${height - notch - inset * 0.9} L${width - inset} ${height - inset * 1.6} V-10Z`;
  return drawing(
    width,
    height,
    path(outline(LINE), { fill: face, ...inked }),
    path(`M12 -10 V${height - 24} L30 ${height - 32} V-10Z`, { fill: PAINTS[paint][paint === 'red' ? 3 : 2] }),
    path(outline(17), { fill: 'none', stroke: PAINTS.gold[3], 'stroke-width': 4, 'stroke-dasharray': '13 8', 'stroke-linecap': 'round' }),
    rect(-10, -10, width + 20, 20, { fill: PAINTS[paint][0] }),
  );
}

/** An arrow that points up, as long as it is wide. */
const arrow = (size: number, fill: string, light: string): string =>
  path('M50 8 L92 50 H68 V92 H32 V50 H8Z', { transform: `scale(${size / 100})`, fill, stroke: INK, 'stroke-width': (LINE * 70) / size, 'stroke-linejoin': 'round' }) +
  path('M50 18 L26 42 H42 V84', { transform: `scale(${size / 100})`, fill: 'none', stroke: light, 'stroke-width': 7, 'stroke-linejoin': 'round', 'stroke-linecap': 'round' });

/** Digits as large as a hand, for the counter. */
function number(value: number): string {
  const text = (dx: number, dy: number, fill: string, stroke?: string, thickness?: number): string =>
    `<text x="${180 + dx}" y="${236 + dy}" text-anchor="middle" font-family="Eczar" font-weight="800" font-size="290" fill="${fill}"${
      stroke ? ` stroke="${stroke}" stroke-width="${thickness}" stroke-linejoin="round"` : ''
    }>${value}</text>`;
  return drawing(360, 270, text(6, 8, INK, INK, 14), text(0, 0, PAINTS.red[2], INK, 16), text(0, 0, PAINTS.red[2], PAINTS.gold[4], 5), text(0, 0, PAINTS.red[2]));
}

/** A light panel with gold corners for dark text, which small ones leave more room. */
function panel(width: number, height: number, cornerScale = 1): string {
  const corner = (x: number, y: number, angle: number): string =>
    group({ transform: `translate(${x} ${y}) rotate(${angle}) scale(${cornerScale})` }, path('M0 0 H58 C58 30 30 58 0 58Z', { fill: PAINTS.gold[3], stroke: INK, 'stroke-width': LINE * 0.75 }), star(19, 19, 13, 'red'));
  return drawing(
    width,
    height,
    plate(0, 0, width, height, PAINTS.ivory[4]),
    corner(14, 14, 0),
    corner(width - 14, 14, 90),
    corner(width - 14, height - 14, 180),
    corner(14, height - 14, 270),
  );
}

/**
 * A ribbon that hangs over the dialog's edge: the face for the label lies towards that edge, the swallow tail towards
 * the dialog's middle. Drawn for the left edge, or mirrored for the right one.
 */
function dialogRibbon(paint: Paint, forRight: boolean): string {
  const [width, height] = [510, 176];
  const [face, deep] = paint === 'red' ? [PAINTS.red[2], PAINTS.red[0]] : [PAINTS[paint][1], PAINTS[paint][0]];
  const [top, bottom, end] = [LINE, height - 30, width - LINE];
  const content =
    path(`M${LINE} ${bottom - 8} L34 ${height - LINE} V${bottom - 8}Z`, { fill: deep, ...inked }) +
    path(`M${LINE} ${top} H${end} L${end - 46} ${(top + bottom) / 2} L${end} ${bottom} H${LINE}Z`, { fill: face, ...inked }) +
    path(`M16 ${top + 7} H${end - 16}`, { stroke: PAINTS[paint][3], 'stroke-width': 4, 'stroke-linecap': 'round' }) +
    path(`M16 ${top + 19} H${end - 24} M16 ${bottom - 15} H${end - 24}`, { stroke: PAINTS.gold[3], 'stroke-width': 3.5, 'stroke-dasharray': '13 8', 'stroke-linecap': 'round' });
  return drawing(width, height, group({ transform: forRight ? `matrix(-1 0 0 1 ${width} 0)` : undefined }, content));
}

/** A cross of two brush strokes, low enough to hang in the middle of its ribbon. */
const quitIcon = (): string => {
  const cross = 'M44 50 L108 114 M108 50 L44 114';
  return drawing(
    152,
    160,
    path(cross, { stroke: INK, 'stroke-width': 32, 'stroke-linecap': 'round' }),
    path(cross, { stroke: PAINTS.ivory[4], 'stroke-width': 21, 'stroke-linecap': 'round' }),
    path('M42 47 L60 65 M106 48 L92 62', { stroke: PAINTS.ivory[5], 'stroke-width': 8, 'stroke-linecap': 'round' }),
  );
};

/** A tab at the page's right edge that leads on. */
const pageTab = (): string =>
  drawing(
    110,
    180,
    LIGHT,
    path('M118 8 H40 C20 8 8 22 8 40 V140 C8 158 20 172 40 172 H118Z', { fill: PAINTS.moss[1], ...inked }),
    path('M112 21 H44 C30 21 21 30 21 44 V136 C21 150 30 159 44 159 H112', { fill: 'none', stroke: PAINTS.gold[3], 'stroke-width': 3.5, 'stroke-dasharray': '13 8', 'stroke-linecap': 'round' }),
    path('M44 50 L92 90 L44 130 L44 108 L62 90 L44 72Z', { fill: lit('gold', 3), ...inked }),
  );

const ribbonShadow = (): string =>
  drawing(
    220,
    222,
    tag('filter', { id: 'soft', x: -0.2, y: -0.2, width: 1.4, height: 1.4 }, tag('feGaussianBlur', { stdDeviation: 7 })),
    path('M17 -30 V206 L114 176 L207 206 V-30Z', { fill: '#1a0f06', filter: 'url(#soft)' }),
  );

export default {
  'option_button_large.png': () => printedSheet([bar(697, 125, 'red'), bar(697, 125, 'brown'), bar(697, 125, 'moss', true)]),
  'option_button_medium.png': () => printedSheet([bar(419, 125, 'moss'), bar(419, 125, 'red')]),
  'button_large.png': () => printedSheet([wide(949, 171, 'moss'), wide(949, 171, 'red')]),
  'button_medium.png+json': () =>
    printedAtlas((['moss', 'red', 'night', 'red'] as const).map((paint, index) => ({ name: `ribbon-${index}`, svg: wide(index === 3 ? 640 : 560, 158, paint) }))),
  'numbers.png+json': () => printedAtlas([...Array(20).keys()].map((index) => ({ name: `number-${index + 1}`, svg: number(index + 1) })), { colours: 24, print: FLAT }),
  'pattern_largebutton.png': () => printed(panel(896, 336, 0.6)),
  'pattern_mediumbutton.png': () => printed(panel(648, 640)),
  'button_corner_red.png': () => printed(bookmark('red')),
  'button_corner_green.png': () => printed(bookmark('moss')),
  'button_downarrow.png': () => printed(drawing(120, 120, group({ transform: 'rotate(180 60 60)' }, arrow(120, PAINTS.gold[3], PAINTS.gold[3])))),
  'button_cornershadow.png': () => picture(ribbonShadow(), { colours: 32 }),
  'icon_quit.png': () => printed(quitIcon()),
  'icon_sprell.png': () => printed(drawing(152, 130, LIGHT, sprellsHead(76, 122, { scale: 0.6 }))),
  'pagination_arrow.png': () => printed(pageTab()),
  'dialog-button-positive.png': () => printed(dialogRibbon('moss', false)),
  'dialog-button-negative.png': () => printed(dialogRibbon('red', true)),
  'tab_arrow.png': () => printed(drawing(130, 130, arrow(130, PAINTS.gold[3], PAINTS.gold[5]))),
} satisfies Artwork;
