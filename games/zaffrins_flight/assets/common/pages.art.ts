/*
 * Draws the book itself: its pages, cover, turning corner and back, the attic it stands in, and a
 * few small ornaments. Most functions return one finished drawing, with the layers listed from
 * back to front, and the list at the end sets how each is turned into a picture. The full pages
 * share one width and height, and so do the helpers for the binding and for clipping to the
 * border. Gradients, filters and clip paths are found by id, which has to be unique within a
 * drawing but may return in another.
 */
import { picture, type Artwork } from 'tools/art/recipe';
import { figure } from 'games/zaffrins_flight/art/figure';
import { cornerVines, goldBorder, inked, leaf, parchment, plate, star, watermark, type Tint } from 'games/zaffrins_flight/art/frames';
import { INK, LIGHT, LINE, PAINTS, lit, printed, printedSheet } from 'games/zaffrins_flight/art/paint';
import { cloud, glow, house, moon, starrySky, tree } from 'games/zaffrins_flight/art/scenery';
import { flyingShip, smallLantern } from 'games/zaffrins_flight/art/ship';
import { zaffrinsHead } from 'games/zaffrins_flight/art/zaffrin';
import { circle, drawing, group, linear, path, placed, rect, tag, type Stop } from 'tools/art/svg';

/** Between the tallest phone and a tablet, so that neither stretches the pages much. */
const [WIDTH, HEIGHT] = [1080, 2048];

/**
 * Turns pairs of offset and opacity into gradient stops of a single colour: [0.25, 0.26] becomes
 * [0.25, colour, 0.26].
 */
const shade = (colour: string, ...list: [number, number][]): Stop[] => list.map(([offset, opacity]) => [offset, colour, opacity]);

/** The fold at the spine on the left, and the edges of the pages beneath on the right. */
const bound = (width: number, height: number): string =>
  linear('spine', shade(INK, [0, 0.62], [0.25, 0.26], [0.6, 0.08], [1, 0]), [0, 0, 1, 0]) +
  linear('edge', shade(INK, [0, 0], [1, 0.3]), [0, 0, 1, 0]) +
  rect(0, 0, 96, height, { fill: 'url(#spine)' }) +
  rect(width - 26, 0, 26, height, { fill: 'url(#edge)' }) +
  [5, 10].map((x) => path(`M${width - x} 0 V${height}`, { stroke: INK, 'stroke-width': 1.5, opacity: 0.45 })).join('');

/**
 * Two colours with channels from 0 to 1, the darker one first. The lighter one is about 251, 240,
 * 212 on the usual scale to 255.
 */
const SEPIA: Tint = [
  [0.8, 0.67, 0.44],
  [0.985, 0.94, 0.83],
];
/**
 * Greener than SEPIA: green about equals red in both colours, where SEPIA has 0.8 of red to 0.67
 * of green in its darker one.
 */
const FERN: Tint = [
  [0.7, 0.71, 0.44],
  [0.95, 0.94, 0.79],
];

/** A print that ends at the border's inner edge. */
const inside = (print: string): string =>
  tag('clipPath', { id: 'inside' }, rect(24, 24, WIDTH - 48, HEIGHT - 48, { rx: 22 })) + group({ 'clip-path': 'url(#inside)' }, print);

/** The land of the story, printed faintly: the sky at the top, and at the foot a village that looks out of the clouds. */
const oddmere = (): string =>
  watermark(
    SEPIA,
    [[112, 300, 15], [236, 214, 9], [968, 330, 13], [886, 232, 8], [70, 420, 8], [1012, 470, 9]].map(([x, y, size]) => star(x, y, size)).join(''),
    cloud(150, 372, { scale: 0.62 }),
    cloud(968, 402, { scale: 0.5 }),
    cloud(90, 1900, { scale: 1.2 }),
    tree(236, 1934, { scale: 0.8 }),
    house(312, 1940, { scale: 0.66 }),
    house(398, 1950, { scale: 0.84 }),
    tree(470, 1946, { scale: 0.9 }),
    flyingShip(640, 1842, { scale: 0.2, angle: -6 }),
    cloud(760, 1938, { scale: 1.2 }),
    cloud(980, 1930, { scale: 1.5 }),
    cloud(120, 1986, { scale: 1.7 }),
    cloud(560, 1984, { scale: 1.3 }),
    cloud(352, 1998, { scale: 1.66 }),
    cloud(790, 2020, { scale: 2 }),
  );

/**
 * The binding comes last, so that the shadow of the spine falls on the border and the vines as
 * well as on the paper.
 */
const page = (): string =>
  drawing(WIDTH, HEIGHT, LIGHT, parchment(WIDTH, HEIGHT), inside(oddmere()), goldBorder(WIDTH, HEIGHT, 24, 22, 6), cornerVines(WIDTH, HEIGHT, 20), bound(WIDTH, HEIGHT));

/** Where Sprell lives: a clearing with toadstools and flowers, and fireflies above it. */
const clearing = (): string => {
  // Blades stand 20 apart, from x = 0 to 1060. The remainders vary bend, lean and height without
  // chance, so the meadow is the same each time. Blade 7 starts at 140, leans by 2 * 7 - 16 = -2
  // and rises 84 + 259 % 46 = 113. The roots at y = 2040 lie below the clip's edge at 2024, which
  // hides them.
  const grass = [...Array(54).keys()]
    .map((index) => path(`M${index * 20} 2040 q${(index % 3) * 5 - 8} -50 ${(index % 5) * 7 - 16} ${-84 - ((index * 37) % 46)} q6 60 10 84Z`, { fill: PAINTS.moss[index % 2 ? 3 : 2] }))
    .join('');
  // The stars are the fireflies. The grass follows the plants, so that it covers their feet.
  return watermark(
    FERN,
    [[120, 1560, 11], [300, 1770, 9], [500, 1690, 7], [690, 1780, 10], [890, 1690, 9], [960, 1520, 12], [100, 330, 10], [960, 290, 12], [190, 470, 7], [1000, 450, 7]]
      .map(([x, y, size]) => star(x, y, size))
      .join(''),
    figure('herb', 210, 1934, 170, { angle: -12 }),
    figure('herb', 880, 1930, 180, { mirrored: true }),
    figure('mushroom', 330, 1930, 190),
    figure('mushroom', 446, 1962, 120, { angle: 8 }),
    figure('tulip', 590, 1944, 150, { angle: -6 }),
    figure('tulip', 664, 1962, 120, { angle: 10 }),
    figure('mushroom', 780, 1950, 150, { mirrored: true }),
    grass,
  );
};

/** The trinkets' page is Sprell's: a mossier sheet with leaves along its sides. */
function sprellsPage(): string {
  // Sixteen leaves from y = 260 to 1760. The angles 62 and 118 lie equally far from 90, so the
  // leaves alternate around the horizontal, and side turns them in from either edge. Gold falls on
  // indexes 2, 7 and 12.
  const garland = (x: number, side: number): string =>
    [...Array(16).keys()].map((index) => leaf(x, 260 + index * 100, 30, side * (index % 2 ? 62 : 118), index % 5 === 2 ? 'gold' : 'moss')).join('');
  // The garlands go over the gold border, and the corner vines over the garlands. The clearing is
  // clipped by inside, but the leaves are not, since they belong on the border.
  return drawing(
    WIDTH,
    HEIGHT,
    LIGHT,
    parchment(WIDTH, HEIGHT, ['#f5efcf', '#e9e2b6', '#cfca93']),
    inside(clearing()),
    goldBorder(WIDTH, HEIGHT, 24, 22, 6),
    garland(24, 1),
    garland(WIDTH - 24, -1),
    cornerVines(WIDTH, HEIGHT, 20, 1.15),
  );
}

/** What shows behind the last page: the blank inside of the back cover. */
const backCover = (): string =>
  drawing(270, 512, rect(0, 0, 270, 512, { fill: '#dcc089' }), goldBorder(270, 512, 8, 6, 2), bound(270, 512));

/**
 * Just defines the filter; a shape uses it through its id. The region adds a fifth of the shape's
 * size on each side, and a blur fades out after about three times its radius. The dog's ear is 270
 * wide, which gives 54 of room where a radius of 9 needs about 27. A small shape with a large
 * radius would get cut edges.
 */
const soft = (id: string, radius: number): string =>
  tag('filter', { id, x: -0.2, y: -0.2, width: 1.4, height: 1.4 }, tag('feGaussianBlur', { stdDeviation: radius }));

/**
 * The underside of a page that is being turned. It slides up from below while the page narrows, so its top shows first:
 * a fold that is narrow there and takes half of the page at its foot.
 */
function bend(): string {
  const [width, height] = [WIDTH, 1500];
  // Goes from the top right corner to x = 460 at the foot, so the fold takes 620 of the 1080
  // there. The path is left open: it serves as a line and, once closed along the right edge, as an
  // area. The shadow below replaces its beginning by a pattern that looks for the 0 and the 130.
  // If these change here, the pattern no longer matches and the shadow silently keeps the old
  // start.
  const fold = `M${width} 0 C${width - 30} 130 ${width - 330} 380 ${width - 470} 760 C${width - 560} 1010 ${width - 600} 1260 ${width - 620} ${height}`;
  // The shadow is a stroke 80 wide along the fold. The underside painted next hides its right
  // half, so it darkens just the page to the left. The thin gold line repeats the border on the
  // underside.
  return drawing(
    width,
    height,
    linear(
      'underside',
      [
        [0, '#fffaec'],
        [0.22, '#f6e6c2'],
        [0.6, '#dcbf88'],
        [1, '#b08a52'],
      ],
      [0, 0.75, 1, 1],
    ),
    soft('cast', 30),
    // Begins below the fold's tip, so that the picture's upper edge doesn't cut it.
    path(fold.replace(/^M\S+ 0 C\S+ 130/, `M${width + 20} 150 C${width - 50} 190`), { fill: 'none', stroke: INK, 'stroke-width': 80, opacity: 0.5, filter: 'url(#cast)' }),
    path(`${fold} H${width}Z`, { fill: 'url(#underside)' }),
    path(fold, { fill: 'none', stroke: INK, 'stroke-width': LINE }),
    path(`M${width} 250 C${width - 190} 420 ${width - 330} 640 ${width - 400} 860 C${width - 470} 1090 ${width - 500} 1300 ${width - 516} ${height}`, {
      fill: 'none',
      stroke: PAINTS.gold[2],
      'stroke-width': 6,
      opacity: 0.7,
    }),
  );
}

/** The dog's ear that turns the page; the empty left half only widens the place to tap. */
function dogEar(): string {
  const [width, height] = [540, 270];
  // The ear fills a square of 270 at the right, so the empty part is 270 wide too.
  const left = width - height;
  // Runs from the lower left of the square around the flap's tip near 314, 38 to the upper right.
  // Z then closes it along the diagonal, which is the crease.
  const flap = `M${left} ${height} C${left + 26} 190 ${left + 46} 110 ${left + 44} 38 C${left + 120} 42 ${width - 70} 26 ${width} 0Z`;
  // The crease divides the square: the triangle to its lower right shows the page beneath, the
  // flap lies to its upper left. The shadow is shifted up and left, so that it shows beyond the
  // flap's free edges. The arrow is drawn pointing left, and 45 degrees turn it to the upper left,
  // away from the corner. Its stroke width has to follow inked to replace the one given there.
  return drawing(
    width,
    height,
    linear('beneath', [[0, '#a47c47'], [0.5, '#d9b97f'], [1, '#f2e1bb']], [0.3, 0.3, 1, 1]),
    linear('flap', [[0, '#fffaec'], [0.55, '#f3dfb4'], [1, '#cda76a']], [0, 0, 0.75, 0.75]),
    soft('cast', 9),
    path(`M${left} ${height} L${width} 0 V${height}Z`, { fill: 'url(#beneath)' }),
    path(flap, { fill: INK, opacity: 0.45, filter: 'url(#cast)', transform: 'translate(-10 -4)' }),
    path(flap, { fill: 'url(#flap)', ...inked }),
    placed(
      left + 106,
      104,
      path('M-40 0 L-2 -34 V-14 H40 V14 H-2 V34Z', { fill: PAINTS.gold[3], ...inked, 'stroke-width': 6 }) +
        path('M-26 -2 L-10 -16 M4 -7 H32', { fill: 'none', stroke: PAINTS.gold[5], 'stroke-width': 5, 'stroke-linecap': 'round' }),
      { angle: 45 },
    ),
  );
}

const title = (text: string, y: number, size: number): string => {
  // The attributes are spread last, so a caller could also replace the position or the font.
  const letters = (dx: number, dy: number, attributes: Record<string, string | number>): string =>
    tag('text', { x: WIDTH / 2 + dx, y: y + dy, 'text-anchor': 'middle', 'font-family': 'Eczar', 'font-weight': 800, 'font-size': size, ...attributes }, text);
  // The dark copy, 6 to the right and 9 lower, is the shadow. In the gold copy paint-order puts
  // the stroke beneath the fill, so the ink adds 3.5 outside the letters and takes nothing from
  // their strokes.
  return letters(6, 9, { fill: PAINTS.night[0], stroke: PAINTS.night[0], 'stroke-width': 16 }) + letters(0, 0, { fill: PAINTS.gold[4], stroke: INK, 'stroke-width': 7, 'paint-order': 'stroke' });
};

/** Night-blue cloth, gold leaf, and the flying boat on its way to the moon. */
function cover(): string {
  // These are places within a group that is moved by 30, 40, so the medallion's middle is at 570,
  // 1240 on the cover. That is also the middle of the gold frame, which runs from 110 to 1030
  // because the spine takes up the left.
  const [cx, cy, radius] = [WIDTH / 2, 1200, 440];
  // Drawn for the top left, with the corner at 0, 0 and arms 210 long, then turned by quarters
  // around that corner.
  const brass = (x: number, y: number, angle: number): string =>
    placed(
      x,
      y,
      path('M0 0 H210 C206 34 176 50 150 46 C150 92 92 92 94 94 C92 150 46 150 46 150 C50 176 34 206 0 210Z', { fill: lit('gold', 3), ...inked }) +
        path('M18 18 H178 M18 18 V178', { stroke: PAINTS.gold[5], 'stroke-width': 6, 'stroke-linecap': 'round' }) +
        circle(62, 62, 20, { fill: lit('red', 3), ...inked }) +
        circle(146, 24, 7, { fill: PAINTS.gold[1] }) +
        circle(24, 146, 7, { fill: PAINTS.gold[1] }),
      { angle },
    );
  // The clip path comes before the group that uses it and is in the same coordinates. The head is
  // handed to the ship as a further piece, with a place measured from the ship, so that it moves
  // and tilts along. The last two clouds come after the ship and lie in front of it.
  const sky =
    tag('clipPath', { id: 'medallion' }, circle(cx, cy, radius)) +
    group(
      { 'clip-path': 'url(#medallion)' },
      rect(0, 600, WIDTH, 1200, { fill: PAINTS.night[2] }),
      placed(cx - 440, cy - 440, starrySky(880, 700, 46, 5)),
      glow(cx + 210, cy - 220, 230, [PAINTS.night[3], PAINTS.night[4]]),
      moon(cx + 210, cy - 220, 116),
      cloud(cx - 330, cy + 120, { scale: 1.5 }),
      cloud(cx + 340, cy + 60, { scale: 1.2 }),
      flyingShip(cx - 60, cy + 20, { scale: 1.06, angle: -5 }, zaffrinsHead(-30, 106, { scale: 0.62 })),
      cloud(cx + 150, cy + 380, { scale: 2.2 }),
      cloud(cx - 240, cy + 400, { scale: 2 }),
    );
  // The medallion is built of discs that shrink from 466 to 446 and to the sky's 440, so each
  // leaves a ring of the one before. Title and medallion have separate groups, since just the
  // latter moves down as well.
  return drawing(
    WIDTH,
    HEIGHT,
    LIGHT,
    rect(0, 0, WIDTH, HEIGHT, { fill: PAINTS.night[1] }),
    rect(0, 0, 70, HEIGHT, { fill: PAINTS.night[0] }),
    path(`M74 0 V${HEIGHT}`, { stroke: PAINTS.night[2], 'stroke-width': 6 }),
    rect(110, 50, WIDTH - 160, HEIGHT - 100, { rx: 30, fill: 'none', stroke: PAINTS.gold[3], 'stroke-width': 10 }),
    rect(132, 72, WIDTH - 204, HEIGHT - 144, { rx: 18, fill: 'none', stroke: PAINTS.gold[2], 'stroke-width': 4 }),
    group({ transform: 'translate(30 0)' }, title('Zaffrin’s', 390, 178), title('Flight', 610, 250)),
    group(
      { transform: 'translate(30 40)' },
      circle(cx, cy, radius + 26, { fill: lit('gold', 3), ...inked }),
      circle(cx, cy, radius + 6, { fill: PAINTS.gold[1] }),
      sky,
      circle(cx, cy, radius, { fill: 'none', ...inked }),
      [...Array(16).keys()].map((index) => {
        // Sixteen studs at a radius of 455, inside the gold ring between 446 and 466. As y grows
        // downwards, they run clockwise from the right: index 4 is a quarter turn and sits at the
        // bottom, at 540, 1655.
        const turn = (index / 16) * 2 * Math.PI;
        return circle(cx + (radius + 15) * Math.cos(turn), cy + (radius + 15) * Math.sin(turn), 6, { fill: PAINTS.gold[5] });
      }).join(''),
      star(cx, cy + 600, 44),
      star(cx - 120, cy + 590, 26),
      star(cx + 120, cy + 590, 26),
      path(`M${cx - 330} ${cy + 590} H${cx - 170} M${cx + 170} ${cy + 590} H${cx + 330}`, { stroke: PAINTS.gold[3], 'stroke-width': 6, 'stroke-linecap': 'round' }),
    ),
    brass(88, 30, 0),
    brass(WIDTH - 30, 30, 90),
    brass(WIDTH - 30, HEIGHT - 30, 180),
    brass(88, HEIGHT - 30, 270),
  );
}

/** The attic in which the book waits: light already shines out from behind its cover. */
function room(): string {
  const cx = WIDTH / 2;
  const boards = [...Array(9).keys()].map((index) => path(`M${index * 135} 0 V1500`, { stroke: PAINTS.brown[0], 'stroke-width': 5 })).join('');
  // The arch is a half circle of radius 190 over an opening 380 wide, so its top is at y = 40. The
  // same outline is the clip for the view and the frame around it; a change has to be made in all
  // three paths. The frame is drawn outside the clipped group, or half of its stroke would be
  // lost. Strokes of 30 and 20 leave ink rims of 5.
  const windowView =
    tag('clipPath', { id: 'pane' }, path('M350 520 V230 A190 190 0 0 1 730 230 V520Z')) +
    group(
      { 'clip-path': 'url(#pane)' },
      rect(340, 0, 400, 540, { fill: PAINTS.night[2] }),
      placed(350, 40, starrySky(380, 420, 26, 9)),
      moon(620, 210, 70),
      cloud(450, 400, { scale: 1 }),
      cloud(660, 460, { scale: 1.2 }),
    ) +
    path('M350 520 V230 A190 190 0 0 1 730 230 V520Z M540 40 V520 M350 300 H730', { fill: 'none', stroke: INK, 'stroke-width': 30 }) +
    path('M350 520 V230 A190 190 0 0 1 730 230 V520Z M540 40 V520 M350 300 H730', { fill: 'none', stroke: PAINTS.brown[3], 'stroke-width': 20 }) +
    rect(310, 510, 460, 36, { rx: 8, fill: lit('brown', 3), ...inked });
  // Drawn for the left of the window, in distances from the middle, and mirrored for the right.
  // The gold band comes last and covers the cloth where it is gathered.
  const curtain = (side: number): string =>
    placed(
      cx,
      0,
      path('M-330 20 C-240 40 -190 30 -150 20 C-170 200 -240 320 -300 350 C-280 420 -290 500 -300 580 H-390 C-370 400 -370 200 -380 20Z', { fill: lit('red', 3), ...inked }) +
        path('M-320 60 C-320 180 -330 260 -330 330 M-260 60 C-270 180 -300 270 -320 340 M-340 380 C-330 450 -334 500 -340 560', { fill: 'none', stroke: PAINTS.red[1], 'stroke-width': 6, 'stroke-linecap': 'round' }) +
        path('M-350 334 C-330 350 -300 356 -284 344 L-280 366 C-304 378 -336 370 -354 356Z', { fill: lit('gold', 3), ...inked }),
      { mirrored: side > 0 },
    );
  // The foot comes first and disappears behind the frame. The inner panels are each inset by 24
  // and 18, which leaves the borders, and the ledge at y = 1400 covers their lower edges.
  const stand =
    path(`M${cx - 60} 1380 L${cx - 90} 1640 H${cx + 90} L${cx + 60} 1380Z`, { fill: lit('brown', 2), ...inked }) +
    rect(cx - 250, 610, 500, 850, { rx: 28, fill: lit('brown', 3), ...inked }) +
    rect(cx - 226, 634, 452, 802, { rx: 16, fill: PAINTS.gold[4], ...inked }) +
    rect(cx - 208, 652, 416, 766, { rx: 12, fill: PAINTS.gold[5] }) +
    rect(cx - 280, 1400, 560, 62, { rx: 16, fill: lit('gold', 2), ...inked }) +
    star(cx, 1431, 20, 'red') +
    star(cx - 200, 1431, 14) +
    star(cx + 200, 1431, 14);
  // Top and front overlap by 4, so that no gap opens between them. Both pass the picture by 10 at
  // the sides and the front ends below it, which keeps their outlines out of sight there.
  const table =
    rect(-10, 1620, WIDTH + 20, 70, { fill: lit('brown', 4), ...inked }) +
    rect(-10, 1686, WIDTH + 20, 400, { fill: PAINTS.brown[2], ...inked }) +
    [-1, 1].map((side) => rect(cx + side * 360 - 140, 1770, 280, 220, { rx: 10, fill: PAINTS.brown[1], ...inked }) + circle(cx + side * 360, 1870, 22, { fill: lit('gold', 3), ...inked })).join('');
  // Starts at y = 1630, on the table's top, and hangs down the front to the point at 1990 with a
  // tassel below. It has to follow the table and come before the stand, whose foot reaches over
  // its upper end.
  const runner =
    path(`M${cx - 190} 1630 H${cx + 190} V1880 L${cx} 1990 L${cx - 190} 1880Z`, { fill: lit('red', 3), ...inked }) +
    path(`M${cx - 162} 1630 V1862 L${cx} 1956 L${cx + 162} 1862 V1630`, { fill: 'none', stroke: PAINTS.gold[3], 'stroke-width': 8 }) +
    path(`M${cx} 1990 V2030`, { stroke: INK, 'stroke-width': 26, 'stroke-linecap': 'round' }) +
    path(`M${cx} 1992 V2028`, { stroke: PAINTS.gold[3], 'stroke-width': 15, 'stroke-linecap': 'round' }) +
    star(cx, 1800, 62) +
    star(cx - 96, 1756, 20) +
    star(cx + 96, 1756, 20);
  // The places are fixed and lie around the stand. The last argument grows by 23 from star to
  // star, so that they don't all look alike.
  const sparks = [[226, 640, 22], [180, 980, 14], [246, 1180, 18], [226, 1330, 12], [846, 690, 18], [880, 1040, 12], [838, 1330, 22], [300, 566, 12], [790, 580, 14]]
    .map(([x, y, size], index) => star(x, y, size, 'gold', index * 23))
    .join('');
  // Back to front: wall and glow, window, shelves, table, stand, and then the things on the table.
  // The figures' places fit their middles: the books at 812 with a size of 170 end at 897, just
  // above the shelf at 900. A figure that changes its size needs a new y to stay on its surface.
  return drawing(
    WIDTH,
    HEIGHT,
    LIGHT,
    rect(0, 0, WIDTH, HEIGHT, { fill: PAINTS.brown[1] }),
    glow(cx, 1040, 800, [PAINTS.brown[2], PAINTS.brown[3], PAINTS.brown[4]]),
    boards,
    windowView,
    curtain(-1),
    curtain(1),
    placed(0, 0, path('M120 0 V560', { stroke: INK, 'stroke-width': 8 }) + smallLantern(120, 540, 3.6)),
    rect(800, 900, 300, 30, { rx: 6, fill: lit('brown', 4), ...inked }),
    figure('books', 960, 812, 170),
    rect(800, 1210, 300, 30, { rx: 6, fill: lit('brown', 4), ...inked }),
    figure('globe-showing-europe-africa', 930, 1122, 170),
    table,
    runner,
    sparks,
    stand,
    figure('teddy-bear', 130, 1520, 230),
    figure('teapot', 950, 1540, 180, { repaint: { red: 'night' } }),
    figure('candle', 330, 1540, 190),
    figure('yarn', 760, 1584, 110, { repaint: { red: 'moss', plum: 'moss' } }),
  );
}

/** The square behind a title's first letter. */
const initial = (gold: boolean): string =>
  drawing(
    176,
    176,
    LIGHT,
    plate(0, 0, 176, 176, gold ? PAINTS.gold[5] : PAINTS.ivory[4]),
    ...[0, 90, 180, 270].map((angle) =>
      placed(
        88,
        88,
        path('M-70 -34 C-70 -60 -60 -70 -34 -70', { fill: 'none', stroke: gold ? PAINTS.gold[2] : PAINTS.moss[3], 'stroke-width': 5, 'stroke-linecap': 'round' }) +
          leaf(-66, -40, 26, 40, gold ? 'gold' : 'moss') +
          leaf(-40, -66, 26, 50, gold ? 'gold' : 'moss'),
        { angle },
      ),
    ),
  );

/** An arrow that comes up from the lower right and bends to the left, towards the ribbon. */
const cornerArrow = (): string =>
  drawing(
    216,
    216,
    LIGHT,
    path('M170 204 V112 C170 84 158 76 132 76 H104 V114 L14 54 L104 -2 V34 H140 C190 34 210 62 210 108 V204Z', { transform: 'translate(0 6)', fill: lit('gold', 3), ...inked }),
  );

/**
 * The full pages are JPEG, which has no transparency; pictures with empty parts, such as the dog's
 * ear, need PNG. The back cover is drawn at a quarter of the page, 270 by 512. The banner's
 * rectangle passes both sides by 10, so that just its upper and lower outlines show.
 */
export default {
  'page.jpg': () => picture(page(), { quality: 78 }),
  'sp_page.jpg': () => picture(sprellsPage(), { quality: 78 }),
  'fake_corner.png': () => picture(backCover(), { colours: 48 }),
  'page_bend.png': () => picture(bend(), { colours: 96 }),
  'corner.png': () => picture(dogEar(), { colours: 96 }),
  'cover.jpg': () => printed(cover(), { quality: 76, scale: 0.75 }),
  'room_intro.jpg': () => printed(room(), { quality: 74, scale: 0.6 }),
  'header_graphic.png': () => printed(initial(false)),
  'header_graphic_gold.png': () => printed(initial(true)),
  'arrow_corner.png': () => printed(cornerArrow()),
  'checkbox_background.png': () => printed(drawing(104, 104, plate(0, 0, 104, 104, PAINTS.ivory[5]))),
  'trinkets_bottom_banner.png': () =>
    printed(
      drawing(
        WIDTH,
        200,
        rect(-10, 0, WIDTH + 20, 200, { fill: PAINTS.night[1], ...inked }),
        path(`M0 16 H${WIDTH} M0 184 H${WIDTH}`, { stroke: PAINTS.gold[3], 'stroke-width': 6 }),
        path(`M0 27 H${WIDTH} M0 173 H${WIDTH}`, { stroke: PAINTS.gold[2], 'stroke-width': 3, 'stroke-dasharray': '3 12', 'stroke-linecap': 'round' }),
      ),
    ),
  'plus.png': () =>
    printed(drawing(135, 135, LIGHT, circle(67, 67, 56, { fill: lit('gold', 3), ...inked }), path('M67 38 V96 M38 67 H96', { ...inked, 'stroke-width': 14 }))),
  'button-basic.png': () => printedSheet([PAINTS.ivory[4], PAINTS.gold[3]].map((fill) => drawing(100, 60, rect(6, 6, 88, 48, { rx: 12, fill, ...inked })))),
} satisfies Artwork;
