/*
 * Draws the buttons, ribbons, number signs and icons of the interface and lists them by the name
 * of the picture they become. The small functions above the list each return a complete drawing or
 * a piece of one, in paints that the caller picks. The list wraps them in functions of its own, so
 * a drawing is made when its entry is called, and there it is also decided whether drawings become
 * one picture, a sheet or an atlas with named parts.
 */
import { picture, type Artwork } from 'tools/art/recipe';
import { cloth, creases, inked, loose, plate, ribbon, star } from 'games/zaffrins_flight/art/frames';
import { FLAT, INK, LIGHT, LINE, PAINTS, lit, printed, printedAtlas, printedSheet, type Paint } from 'games/zaffrins_flight/art/paint';
import { sprellsHead } from 'games/zaffrins_flight/art/people';
import { drawing, group, path, rect, tag } from 'tools/art/svg';

/** The bars that carry an answer: a cloth strip held by a gold clasp at each end. Those to be tapped are woven beside the clasps, where no letter comes. */
function bar(width: number, height: number, paint: Paint, { marked = false, woven = false } = {}): string {
  const { face, dark, light } = cloth(paint);
  // Red cloth takes its light shade for the pattern, the other paints their dark one.
  const weave = paint === 'red' ? light : dark;
  // The x is the clasp's left edge. The groove is 8 wide and starts 8 in, so it sits in the middle
  // of the 24.
  const clasp = (x: number): string =>
    rect(x, LINE, 24, height - 2 * LINE, { rx: 9, fill: marked ? PAINTS.gold[4] : PAINTS.gold[3], ...inked }) +
    rect(x + 8, 20, 8, height - 40, { rx: 4, fill: PAINTS.gold[2] });
  const middle = height / 2;
  // Three relative lines, with Z as the fourth side. Size is half the height and the width is 0.7
  // of the height: 15 gives a diamond 30 high and 21 wide.
  const diamond = (x: number, y: number, size: number): string => `M${x} ${y - size} l${size * 0.7} ${size} l${-size * 0.7} ${size} l${-size * 0.7} ${-size}Z`;
  // One path holds all six diamonds. In a bar 125 high the middle is 62.5, so the large one covers
  // 47.5 to 77.5 and the small ones end at 30.5 and 94.5, clear of the lines at 20 and 105.
  const pattern = [50, width - 50].map((x) => diamond(x, middle, 15) + diamond(x, middle - 26, 6) + diamond(x, middle + 26, 6)).join('');
  // The clasps come last because they cover the ends of the strip. A marked bar differs in its
  // lighter clasps and a gold lower line.
  return drawing(
    width,
    height,
    rect(12, 10, width - 24, height - 20, { rx: 12, fill: face, ...inked }),
    woven ? path(pattern, { fill: weave }) : '',
    path(`M36 20 H${width - 36}`, { stroke: light, 'stroke-width': 4, 'stroke-linecap': 'round' }),
    path(`M36 ${height - 20} H${width - 36}`, { stroke: marked ? PAINTS.gold[4] : dark, 'stroke-width': 4, 'stroke-linecap': 'round' }),
    clasp(LINE),
    clasp(width - 24 - LINE),
  );
}

const wide = (width: number, height: number, paint: Paint): string => drawing(width, height, ribbon(width, height, paint));

/** Ribbons of this kind may hang right below one another: each brings some air along. */
const aired = (width: number, height: number, paint: Paint): string => drawing(width, height + 20, group({ transform: 'translate(0 10)' }, ribbon(width, height, paint)));

/** A ribbon that hangs from the page's top edge, gathered where it comes out of the binding, and ends in a swallow tail. */
function bookmark(paint: Paint): string {
  const { face, dark, light } = cloth(paint);
  const [width, height, notch] = [190, 200, 30];
  // One shape for both the cloth's edge and the stitches, drawn further in for the latter. With an
  // inset of 17 the feet end at y = 172.8 and the notch at 154.7. It starts at y = -10, above the
  // picture, so no outline shows along the top.
  const outline = (inset: number): string => {
    const [foot, right] = [height - inset * 1.6, width - inset];
    return `M${inset} -10 C${inset} 60 ${inset + 7} 110 ${inset} ${foot} L${width / 2} ${height - notch - inset * 0.9} L${right} ${foot} C${right - 7} 110 ${right} 60 ${right} -10Z`;
  };
  // Each pair is a fold's x and the y of its lower tip. The folds are 12 wide at y = 8, and the
  // strip painted last reaches down to y = 10 and hides those blunt ends.
  const gathers = [
    [52, 74],
    [78, 48],
    [124, 56],
    [154, 88],
  ].map(([x, length]) => `M${x - 6} 8 Q${x - 1} ${length * 0.6} ${x} ${length} Q${x + 3} ${length * 0.6} ${x + 6} 8Z`);
  return drawing(
    width,
    height,
    path(outline(LINE), { fill: face, ...inked }),
    path(`M27 -10 C27 60 33 110 27 ${height - 42} L35 ${height - 45} C41 110 35 60 35 -10Z`, { fill: light }),
    path(gathers.join(''), { fill: dark }),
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
  // Without a stroke the attributes are left out altogether, so an undefined thickness never gets
  // into the markup.
  const text = (dx: number, dy: number, fill: string, stroke?: string, thickness?: number): string =>
    `<text x="${180 + dx}" y="${271 + dy}" text-anchor="middle" font-family="Eczar" font-weight="800" font-size="290" fill="${fill}"${
      stroke ? ` stroke="${stroke}" stroke-width="${thickness}" stroke-linejoin="round"` : ''
    }>${value}</text>`;
  // Four layers: the shadow, a wide ink stroke, a narrow gold stroke, and the plain digits to
  // cover the strokes' inner halves. Strokes of 16 and 5 reach out 8 and 2.5, so 2.5 of gold shows
  // around the digits and 5.5 of ink around that.
  return drawing(360, 340, text(6, 8, INK, INK, 14), text(0, 0, PAINTS.red[2], INK, 16), text(0, 0, PAINTS.red[2], PAINTS.gold[4], 5), text(0, 0, PAINTS.red[2]));
}

/** A light panel with gold corners for dark text, which small ones leave more room. */
function panel(width: number, height: number, cornerScale = 1): string {
  // Drawn for the top left and turned around its own point, so the angle has to match the corner:
  // 0, 90, 180 and 270 clockwise. The scale counts from that point too: 0.6 shortens the sides
  // from 58 to 34.8.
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
  const { face, dark, deep, light } = cloth(paint);
  // The 32 kept free below the cloth is for the piece that folds back under it at the left.
  const [top, bottom, end, slack] = [LINE + 4, height - 32, width - LINE, 16];
  const stitch = (y: number): string =>
    path(`M${loose(16, end - 26, y, slack)}`, { fill: 'none', stroke: PAINTS.gold[3], 'stroke-width': 3.5, 'stroke-dasharray': '13 8', 'stroke-linecap': 'round' });
  // The folded piece goes first, beneath the cloth. The cloth's outline runs right along the top,
  // 46 inwards to the notch and back left along the bottom, where the slack changes its sign with
  // the direction.
  const content =
    path(`M${LINE} ${bottom - 8} L34 ${height - LINE} V${bottom - 8}Z`, { fill: deep, ...inked }) +
    path(`M${loose(LINE, end, top, slack)} L${end - 46} ${(top + bottom) / 2} L${loose(end, LINE, bottom, -slack)}Z`, { fill: face, ...inked }) +
    creases(LINE + 3, top, bottom, dark) +
    path(`M${loose(16, end - 16, top + 7, slack)}`, { fill: 'none', stroke: light, 'stroke-width': 4, 'stroke-linecap': 'round' }) +
    stitch(top + 19) +
    stitch(bottom - 15);
  // The matrix maps x to 510 - x, so the face ends up at the right edge. Lettering drawn into the
  // content would be reversed as well.
  return drawing(width, height, group({ transform: forRight ? `matrix(-1 0 0 1 ${width} 0)` : undefined }, content));
}

/** A cross of two brush strokes, low enough to hang in the middle of its ribbon. */
const quitIcon = (): string => {
  const cross = 'M44 50 L108 114 M108 50 L44 114';
  // Both strokes of the cross share one path, so the ink of one can't cut through the ivory of the
  // other. Widths of 32 and 21 leave an ink rim of 5.5.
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

/**
 * Repeats the bookmark's measures, 190 wide with a notch of 30, with straight sides; a change to
 * the bookmark's size belongs here too. It starts at y = -30, so that the blur doesn't fade the
 * shadow at the picture's top edge.
 */
const ribbonShadow = (): string =>
  drawing(
    220,
    222,
    tag('filter', { id: 'soft', x: -0.2, y: -0.2, width: 1.4, height: 1.4 }, tag('feGaussianBlur', { stdDeviation: 7 })),
    path('M17 -30 V206 L114 176 L207 206 V-30Z', { fill: '#1a0f06', filter: 'url(#soft)' }),
  );

/**
 * The ribbons are named by index because red occurs twice; the second one, ribbon-3, is 640 wide
 * instead of 560. The numbers count from 1, so index 0 becomes number-1 and the last is number-20.
 */
export default {
  'option_button_large.png': () => printedSheet([bar(697, 125, 'red', { woven: true }), bar(697, 125, 'brown'), bar(697, 125, 'moss', { marked: true })]),
  'option_button_medium.png': () => printedSheet([bar(419, 125, 'moss', { woven: true }), bar(419, 125, 'red', { woven: true })]),
  'button_large.png': () => printedSheet([wide(949, 171, 'moss'), wide(949, 171, 'red')]),
  'button_medium.png+json': () =>
    printedAtlas((['moss', 'red', 'night', 'red'] as const).map((paint, index) => ({ name: `ribbon-${index}`, svg: aired(index === 3 ? 640 : 560, 158, paint) }))),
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
