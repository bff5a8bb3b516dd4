import type { Artwork } from 'tools/art/recipe';
import { figure } from 'games/zaffrins_flight/art/figure';
import { cornerVines, framed, inked, plate, star } from 'games/zaffrins_flight/art/frames';
import { hangingLantern } from 'games/zaffrins_flight/art/lantern';
import { INK, LIGHT, PAINTS, lit, printed } from 'games/zaffrins_flight/art/paint';
import { passenger, sprell, zaffrin, zaffrinsHead } from 'games/zaffrins_flight/art/people';
import { cloud, glow, hills, house, island, moon, starrySky, tree } from 'games/zaffrins_flight/art/scenery';
import { flyingShip } from 'games/zaffrins_flight/art/ship';
import { circle, drawing, ellipse, group, path, placed, rect } from 'tools/art/svg';

const night = (width: number, height: number, seed: number): string => rect(0, 0, width, height, { fill: PAINTS.night[2] }) + starrySky(width, height * 0.7, Math.round(width / 18), seed);

/** The land in the clouds that the book flies to. */
const oddmere = (): string =>
  framed(
    972,
    740,
    night(972, 740, 4),
    glow(846, 134, 220, [PAINTS.night[3], PAINTS.night[4]]),
    moon(846, 134, 86),
    cloud(90, 90, { scale: 1 }),
    island(150, 420, { scale: 0.6 }, house(-40, -14, { roof: 'night' }), tree(96, -12, { scale: 0.9 })),
    island(680, 480, { scale: 1.1 }, tree(-150, -12), house(-80, -22), house(30, -26, { walls: 'gold', roof: 'moss', scale: 1.15 }), tree(118, -14, { scale: 1.1 })),
    flyingShip(366, 222, { scale: 0.54, angle: -5 }, zaffrinsHead(0, 108, { scale: 0.62 })),
    cloud(900, 520, { scale: 1.3 }),
    cloud(90, 680, { scale: 2 }),
    cloud(420, 720, { scale: 2.2 }),
    cloud(800, 720, { scale: 2.4 }),
  );

/** A bubble for happy thoughts: light in its middle, where the question stands, with friends around it. */
function thoughts(...friends: string[]): string {
  const bubble =
    'M64 300 C0 210 70 110 180 140 C230 50 390 40 450 110 C520 40 690 40 740 110 C810 50 960 70 980 160 C1070 170 1080 270 1020 320 C1076 390 1070 520 1016 580 C1076 660 1070 790 1016 850 C1070 940 1050 1080 960 1110 C940 1210 800 1240 716 1186 C650 1250 490 1250 424 1186 C330 1250 170 1210 150 1110 C40 1090 14 950 66 850 C8 780 8 660 66 580 C10 510 6 380 64 300Z';
  // A phone shows no more than the middle nine tenths: the whole bubble lies on the page, like a cut-out.
  const cutOut = group({ transform: 'matrix(0.893 0 0 1 57.8 0)' }, path(bubble, { fill: PAINTS.ivory[4], ...inked }), placed(540, 660, placed(-540, -660, path(bubble, { fill: PAINTS.ivory[5] })), { scale: 0.95 }));
  return drawing(1080, 1450, LIGHT, cutOut, ...friends);
}

const ground = (x: number, y: number, width: number): string => ellipse(x, y, width, width * 0.09, { fill: PAINTS.brown[4] });

const pencil = (x: number, y: number, angle: number, paint: 'red' | 'night' | 'moss' | 'gold'): string =>
  placed(
    x,
    y,
    path('M0 -20 H190 V20 H0Z', { fill: lit(paint, 3), ...inked }) +
      path('M0 -7 H190', { stroke: PAINTS[paint][4], 'stroke-width': 6 }) +
      path('M0 -20 L-52 0 L0 20Z', { fill: PAINTS.brown[5], ...inked }) +
      path('M-34 -7 L-52 0 L-34 7Z', { fill: PAINTS[paint][1] }) +
      path('M190 -20 H218 C232 -20 232 20 218 20 H190Z', { fill: lit('ember', 4), ...inked }),
    { angle },
  );

/** A sheet with a child's drawing of the flying boat, and all that one draws with. */
const sketch = (): string =>
  drawing(
    900,
    560,
    LIGHT,
    placed(
      450,
      280,
      path('M-300 -214 H270 L300 -184 V214 H-300Z', { fill: PAINTS.ivory[5], ...inked }) +
        path('M270 -214 V-184 H300Z', { fill: PAINTS.ivory[3], ...inked }) +
        path('M-110 90 Q0 150 120 84 M-110 90 L-90 60 Q10 84 106 56 L120 84 M-70 66 L-60 -16 M76 62 L66 -16', { fill: 'none', stroke: PAINTS.brown[2], 'stroke-width': 10, 'stroke-linecap': 'round', 'stroke-linejoin': 'round' }) +
        path('M0 -170 C-110 -170 -120 -50 -60 -14 H66 C124 -50 110 -170 0 -170Z M-20 -168 C-50 -110 -40 -60 -24 -16 M24 -168 C50 -110 44 -60 30 -16', { fill: 'none', stroke: PAINTS.red[3], 'stroke-width': 10, 'stroke-linecap': 'round', 'stroke-linejoin': 'round' }) +
        path('M-226 -110 l12 26 l28 2 l-22 18 l8 28 l-26 -16 l-24 16 l8 -28 l-22 -18 l28 -2Z M190 -120 a36 36 0 1 0 40 52 a44 44 0 0 1 -40 -52Z', { fill: 'none', stroke: PAINTS.gold[2], 'stroke-width': 9, 'stroke-linejoin': 'round' }) +
        path('M-260 150 q30 -30 60 0 q30 -30 60 0 M160 160 q26 -26 52 0 q26 -26 52 0', { fill: 'none', stroke: PAINTS.night[3], 'stroke-width': 9, 'stroke-linecap': 'round' }),
      { angle: -5 },
    ),
    pencil(610, 470, -24, 'red'),
    pencil(120, 160, 112, 'night'),
    pencil(96, 470, 14, 'moss'),
    figure('artist-palette', 800, 110, 180),
    star(60, 60, 26),
    star(866, 300, 20),
  );

/** The teller's little stage, with his listeners before it. */
function stage(laughing: boolean): string {
  const listeners =
    figure('owl', 140, 940, 230, { repaint: { plum: 'brown' }, angle: laughing ? -8 : 0 }) +
    figure('hedgehog', 740, 950, 240, { repaint: { plum: 'brown' }, angle: laughing ? 8 : 0 }) +
    figure('rabbit', 440, 970, 200, { repaint: { plum: 'ivory', night: 'ivory' } });
  const thrown = laughing
    ? [
        [110, 250, 30],
        [230, 150, 20],
        [690, 140, 30],
        [800, 280, 22],
        [70, 460, 18],
        [830, 480, 26],
      ]
        .map(([x, y, size], index) => star(x, y, size, (['gold', 'red', 'moss', 'night', 'gold', 'red'] as const)[index], index * 17))
        .join('')
    : path('M640 150 C640 90 800 90 806 160 C812 220 740 226 734 280', { fill: 'none', stroke: INK, 'stroke-width': 40, 'stroke-linecap': 'round' }) +
      path('M640 150 C640 90 800 90 806 160 C812 220 740 226 734 280', { fill: 'none', stroke: PAINTS.gold[3], 'stroke-width': 28, 'stroke-linecap': 'round' }) +
      circle(734, 344, 22, { fill: PAINTS.gold[3], ...inked });
  const flags = [...Array(9).keys()]
    .map((index) => {
      const x = 50 + index * 100;
      const y = 40 + 60 * Math.sin((Math.PI * (index + 0.5)) / 9);
      return path(`M${x - 34} ${y} L${x + 34} ${y} L${x} ${y + 68}Z`, { fill: lit((['red', 'gold', 'moss', 'night'] as const)[index % 4], 3), ...inked });
    })
    .join('');
  const teller = [
    ellipse(450, 850, 400, 70, { fill: lit('brown', 3), ...inked }),
    ellipse(450, 830, 400, 70, { fill: lit('red', 3), ...inked }),
    ellipse(450, 826, 350, 54, { fill: 'none', stroke: PAINTS.gold[3], 'stroke-width': 6 }),
    thrown,
    zaffrin(430, 840, { scale: 1.22, angle: laughing ? -5 : 0, mirrored: laughing }, { laughing }),
    listeners,
  ];
  return drawing(900, 1190, LIGHT, path('M8 34 Q450 170 892 34', { fill: 'none', ...inked }), flags, placed(0, 110, teller.join('')));
}

/** Sprell on her way with a lantern, looking for what she has lost. */
const search = (): string =>
  drawing(
    864,
    1050,
    LIGHT,
    ground(432, 996, 400),
    glow(662, 444, 192, [PAINTS.gold[5], PAINTS.ivory[5]]),
    sprell(390, 524, { scale: 1.88 }),
    hangingLantern(660, 336, 0.46, 'filled'),
    figure('magnifying-glass-tilted-left', 150, 594, 250),
    figure('old-key', 130, 902, 166, { angle: 20 }),
    figure('crown', 720, 908, 186),
    figure('ring', 500, 964, 120),
    figure('spiral-shell', 316, 944, 132),
    star(80, 190, 30),
    star(790, 130, 36),
    star(190, 96, 20),
  );

/** All trinkets found, in a chest whose front leaves room for a ribbon. */
const treasure = (): string =>
  drawing(
    864,
    1300,
    LIGHT,
    ground(432, 1262, 410),
    glow(432, 690, 430, [PAINTS.gold[5], PAINTS.ivory[5]]),
    path('M110 880 C110 680 754 680 754 880Z', { fill: lit('brown', 2), ...inked }),
    figure('crown', 270, 810, 200, { angle: -14 }),
    figure('hourglass-done', 600, 800, 190, { angle: 16 }),
    figure('teapot', 430, 820, 190),
    figure('old-key', 180, 890, 150, { angle: -30 }),
    figure('gem-stone', 690, 900, 130, { angle: 12 }),
    figure('crystal-ball', 540, 910, 150),
    figure('bell', 330, 920, 150, { angle: -8 }),
    rect(80, 940, 704, 316, { rx: 22, fill: lit('brown', 3), ...inked }),
    path('M84 1050 H780 M84 1170 H780', { stroke: PAINTS.brown[1], 'stroke-width': 6 }),
    rect(66, 926, 732, 54, { rx: 16, fill: lit('gold', 3), ...inked }),
    [150, 714].map((x) => rect(x - 34, 970, 68, 288, { fill: lit('gold', 2), ...inked })).join(''),
    sprell(432, 340, { scale: 1.42 }),
    star(90, 400, 32),
    star(782, 350, 38),
    star(170, 190, 22),
    star(716, 150, 20),
  );

const crew = (): string =>
  passenger(-104, 150, 'girl', { scale: 0.82 }) + passenger(8, 152, 'boy', { scale: 0.82 }) + passenger(118, 144, 'grandmother', { scale: 0.82 });

/** The boat waits at its pier, and Zaffrin with it. */
const boarding = (): string =>
  framed(
    972,
    1150,
    night(972, 1150, 8),
    glow(180, 190, 270, [PAINTS.night[3], PAINTS.night[4]]),
    moon(180, 190, 108),
    cloud(820, 140, { scale: 1.4 }),
    island(820, 430, { scale: 0.5 }, house(-50, -14), tree(80, -12)),
    cloud(90, 600, { scale: 1.5 }),
    hills(972, 1150, 920, 40, 'moss', 1, 6),
    flyingShip(440, 534, { scale: 1.3, angle: -3 }, crew()),
    rect(590, 940, 400, 34, { fill: lit('brown', 4), ...inked }),
    [640, 780, 920].map((x) => rect(x, 970, 30, 200, { fill: lit('brown', 2), ...inked })).join(''),
    zaffrin(812, 948, { scale: 0.6, mirrored: true }),
    rect(924, 690, 16, 254, { fill: PAINTS.brown[1], ...inked }),
    hangingLantern(930, 650, 0.22),
    cloud(130, 1080, { scale: 2.4 }),
    cloud(420, 1120, { scale: 2.2 }),
  );

/** The board on which a page's two ribbons hang: a window into the night. */
const board = (): string =>
  drawing(
    1080,
    660,
    LIGHT,
    plate(20, 6, 1040, 648, PAINTS.night[1], 30),
    placed(60, 40, starrySky(960, 580, 44, 12)),
    cornerVines(1080, 660, 40, 0.8),
  );

const tick = (): string =>
  drawing(
    120,
    120,
    path('M22 62 L50 92 L100 26', { fill: 'none', stroke: INK, 'stroke-width': 34, 'stroke-linecap': 'round', 'stroke-linejoin': 'round' }),
    path('M22 62 L50 92 L100 26', { fill: 'none', stroke: PAINTS.gold[3], 'stroke-width': 22, 'stroke-linecap': 'round', 'stroke-linejoin': 'round' }),
    path('M24 58 L49 84 L96 24', { fill: 'none', stroke: PAINTS.gold[5], 'stroke-width': 6, 'stroke-linecap': 'round', 'stroke-linejoin': 'round' }),
  );

export default {
  'oddmere.png': () => printed(oddmere()),
  'drawing-title.png': () => printed(sketch()),
  'happy_thoughts1.png': () =>
    printed(
      thoughts(
        star(120, 90, 36),
        star(900, 78, 42),
        star(990, 176, 20, 'red'),
        cloud(236, 1336, { scale: 1.5 }),
        flyingShip(850, 1278, { scale: 0.54, angle: -6 }, zaffrinsHead(0, 106, { scale: 0.62 })),
        cloud(540, 1392, { scale: 1.2 }),
        star(112, 1196, 26, 'moss'),
      ),
    ),
  'happy_thoughts2.png': () =>
    printed(
      thoughts(
        moon(926, 126, 84),
        star(110, 110, 42),
        star(230, 60, 22, 'red'),
        sprell(204, 1284, { scale: 0.78, angle: -8 }),
        island(770, 1264, { scale: 0.84 }, house(-60, -16), tree(70, -12), tree(130, -6, { scale: 0.7 })),
        cloud(460, 1390, { scale: 1.1 }),
      ),
    ),
  'joke_1.png': () => printed(stage(false)),
  'joke_2.png': () => printed(stage(true)),
  'selection_tick.png': () => printed(tick()),
  'sprells_trinkets_title.png': () => printed(search()),
  'sprells_trinkets_outro.png': () => printed(treasure()),
  'load_illustration.png': () => printed(boarding()),
  'outro_background.png': () => printed(board()),
} satisfies Artwork;
