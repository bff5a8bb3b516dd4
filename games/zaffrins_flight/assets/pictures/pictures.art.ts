/*
 * Draws the book's single illustrations as SVG text and maps the name of each image to the
 * function that makes it. Small helpers return fragments of markup, which the scene functions join
 * from back to front, so that a later argument covers an earlier one and the order of arguments is
 * part of the picture. Positions are in units of the scene's own canvas, except inside a placed or
 * nested part, which has its own origin. The scenes keep no state between them, and nothing is
 * drawn until an entry of the exported map is called.
 */
import type { Artwork } from 'tools/art/recipe';
import { figure } from 'games/zaffrins_flight/art/figure';
import { cornerVines, framed, inked, plate, star } from 'games/zaffrins_flight/art/frames';
import { hangingLantern } from 'games/zaffrins_flight/art/lantern';
import { hedgehog, owl, rabbit } from 'games/zaffrins_flight/art/listeners';
import { INK, LIGHT, PAINTS, lit, printed } from 'games/zaffrins_flight/art/paint';
import { passenger, searching, sprell } from 'games/zaffrins_flight/art/people';
import { cloud, glow, house, island, moon, starrySky, tree } from 'games/zaffrins_flight/art/scenery';
import { flyingShip } from 'games/zaffrins_flight/art/ship';
import { drawn, toned } from 'games/zaffrins_flight/art/toned';
import { zaffrin, zaffrinsHead } from 'games/zaffrins_flight/art/zaffrin';
import { circle, drawing, ellipse, group, path, placed, rect, tag } from 'tools/art/svg';

/**
 * The plain rectangle comes first because the stars are laid over it. They get only the upper 70
 * percent of the height, and their third argument grows with the width: a picture 972 wide passes
 * 54.
 */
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
  // One closed outline for a page 1080 wide, used twice below: once inked, and once at 95 percent
  // without ink, so that a rim of the outer colour stays visible. The inner copy is first moved by
  // -540, -660 and then placed back, which makes it shrink towards that point and not towards the
  // page's corner.
  const bubble =
    'M64 300 C0 210 70 110 180 140 C230 50 390 40 450 110 C520 40 690 40 740 110 C810 50 960 70 980 160 C1070 170 1080 270 1020 320 C1076 390 1070 520 1016 580 C1076 660 1070 790 1016 850 C1070 940 1050 1080 960 1110 C940 1210 800 1240 716 1186 C650 1250 490 1250 424 1186 C330 1250 170 1210 150 1110 C40 1090 14 950 66 850 C8 780 8 660 66 580 C10 510 6 380 64 300Z';
  // A phone shows no more than the middle nine tenths: the whole bubble lies on the page, like a cut-out.
  const cutOut = group({ transform: 'matrix(0.893 0 0 1 57.8 0)' }, path(bubble, { fill: PAINTS.ivory[4], ...inked }), placed(540, 660, placed(-540, -660, path(bubble, { fill: PAINTS.ivory[5] })), { scale: 0.95 }));
  // The squeeze keeps the middle in place, as 540 * 0.893 + 57.8 is about 540, while 1076 moves in
  // to about 1019, inside the middle nine tenths that end at 1026. The friends stay outside the
  // squeezed group, so they keep their proportions and their page coordinates, and they lie over
  // the bubble's edge.
  return drawing(1080, 1450, LIGHT, cutOut, ...friends);
}

/**
 * The width counts from the middle to one side, since an ellipse takes radii: ground(432, 996,
 * 400) reaches from 32 to 832 and is 36 high above and below its centre.
 */
const ground = (x: number, y: number, width: number): string => ellipse(x, y, width, width * 0.09, { fill: PAINTS.brown[4] });

/**
 * The origin is where the wooden cone meets the shaft, and the angle turns the pencil about that
 * point. Unturned, the tip points left to -52 and the far end lies to the right, so an angle of
 * 112 swings the tip upwards.
 */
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

/** A question mark in the book's own letters. */
const questionMark = (x: number, y: number, size: number): string => {
  // The attributes are spread last, so a caller can add to the shared ones or replace them. All
  // three copies below share size and anchor, which keeps them exactly over each other apart from
  // the given offset.
  const letter = (dx: number, dy: number, attributes: Record<string, string | number>): string =>
    tag('text', { x: dx, y: dy, 'text-anchor': 'middle', 'font-family': 'Eczar', 'font-weight': 800, 'font-size': size, 'stroke-linejoin': 'round', ...attributes }, '?');
  // Three layers: an ink copy shifted by 5, 7 as a shadow, the gold letter with its ink outline,
  // and the gold letter once more without one. A stroke of 14 lies half inside the letter and
  // would thin it by 7 on each side; the last copy covers that inner half again.
  return placed(x, y, letter(5, 7, { fill: INK, stroke: INK, 'stroke-width': 14 }) + letter(0, 0, { fill: PAINTS.gold[3], stroke: INK, 'stroke-width': 14 }) + letter(0, 0, { fill: PAINTS.gold[3] }), { angle: 9 });
};

/**
 * Height of the rope's ends, and how far its middle hangs below them.
 */
const GARLAND = [76, 66] as const;

/** The teller's little stage, with his listeners before it. A long joke's last line may reach into the empty strip at the top. */
function stage(laughing: boolean): string {
  // Both the rope's curve and the flags are worked out from these two numbers, so a change moves
  // them together.
  const [top, sag] = GARLAND;
  // A parabola through both upper corners: at 450 it gives 76 + 66 * 4 * 0.25 = 142. The drawn
  // rope has its control point at top + 2 * sag, because a quadratic curve reaches only halfway to
  // it, and (76 + 208) / 2 is 142 too. Both formulas have to change together, or the flags come
  // off the rope.
  const rope = (x: number): number => top + sag * 4 * (x / 900) * (1 - x / 900);
  const flags = [...Array(9).keys()]
    .map((index) => {
      // Centres run from 50 to 850. A flag is 68 wide, which leaves 32 of bare rope between
      // neighbours.
      const x = 50 + index * 100;
      // The four colours repeat, so the ninth flag is red like the first.
      const paint = (['red', 'gold', 'moss', 'night'] as const)[index % 4];
      // Tips point outwards, more so towards the ends: about 10.7 to the left at 50, nothing at
      // 450, and 10.7 to the right at 850.
      const lean = 12 * (1 - x / 450);
      // Each upper corner asks for the rope's height at its own place, so the flag's top edge
      // slants with the rope. The second path covers the flag's right part and reaches well past
      // its top, side and tip, whatever the rope's height there.
      return toned(`M${x - 34} ${rope(x - 34) - 1} L${x + 34} ${rope(x + 34) - 1} L${x - lean} ${rope(x) + 62}Z`, paint, 3, `M${x + 6} ${top - 20} L${x + 4 - lean} ${top + 160} H${x + 60} V${top - 20}Z`);
    })
    .join('');
  // Place and size of each star. The colours below are matched by position, so a star added here
  // needs a colour there as well. The index also turns each star 17 further than the last, from 0
  // to 102.
  const thrown = [
    [120, 330, 30],
    [250, 262, 20],
    [690, 300, 34],
    [820, 420, 22],
    [62, 500, 18],
    [560, 256, 18],
    [400, 330, 24],
  ]
    .map(([x, y, size], index) => star(x, y, size, (['gold', 'red', 'moss', 'night', 'gold', 'red', 'gold'] as const)[index], index * 17))
    .join('');
  // The body goes first, so that the red disc hides its straight upper edge at 948. The last
  // ellipse is the dark patch beneath the teller's feet; it is wider when he laughs because he is
  // then drawn at 1.24 and not at 1.13.
  const podium =
    toned('M40 948 V992 C40 1084 860 1084 860 992 V948Z', 'brown', 3, 'M560 900 V1100 H900 V900Z', drawn('M130 960 V1060 M240 960 V1080 M350 960 V1090 M550 960 V1090 M660 960 V1080 M770 960 V1060', 4, PAINTS.brown[1])) +
    ellipse(450, 948, 410, 72, { fill: PAINTS.red[3], ...inked }) +
    ellipse(450, 948, 372, 58, { fill: 'none', stroke: PAINTS.gold[3], 'stroke-width': 7 }) +
    ellipse(450, 958, laughing ? 200 : 176, 26, { fill: PAINTS.red[1] });
  // Both moods share canvas, garland, podium and the listeners' places, so the two pictures match
  // when one follows the other. The rope comes before the flags that hang over it, the podium
  // before the teller who stands on it, and the listeners last, as they sit in front. The shadows
  // on the floor do not depend on the mood, though the owl moves by 20.
  return drawing(
    900,
    1190,
    LIGHT,
    circle(450, 620, 396, { fill: PAINTS.gold[5] }),
    drawn(`M8 ${top} Q450 ${top + 2 * sag} 892 ${top}`),
    flags,
    laughing ? thrown : questionMark(744, 490, 236),
    podium,
    laughing ? zaffrin(440, 962, 'roaring', { scale: 1.24 }) : zaffrin(450, 962, 'announcing', { scale: 1.13 }),
    [136, 318, 716].map((x) => ellipse(x, 1172, 104, 13, { fill: PAINTS.ivory[2] })).join(''),
    owl(laughing ? 150 : 130, 1170, laughing),
    rabbit(318, 1174, laughing),
    hedgehog(724, 1174, laughing),
  );
}

/** Sprell looks for what she has lost, through a magnifying glass and by the light of a lantern. */
const search = (): string =>
  drawing(
    864,
    1050,
    LIGHT,
    ground(432, 996, 400),
    glow(640, 560, 214, [PAINTS.gold[5], PAINTS.ivory[5]]),
    sprell(400, 524, { scale: 1.88 }, searching(hangingLantern(116, -58, 0.25, 'filled'))),
    figure('old-key', 130, 902, 166, { angle: 20 }),
    figure('crown', 720, 908, 186),
    figure('ring', 530, 964, 120),
    figure('spiral-shell', 300, 944, 132),
    star(64, 108, 28),
    star(790, 130, 36),
    star(196, 60, 18),
    star(92, 660, 22),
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

/**
 * The positions are measured from the ship's own origin and not on the page, which is why one of
 * them is negative. The group is handed to flyingShip as its content, so it belongs to the boat
 * wherever that is placed.
 */
const crew = (): string =>
  passenger(-104, 150, 'girl', { scale: 0.82 }) + passenger(8, 152, 'boy', { scale: 0.82 }) + passenger(118, 144, 'grandmother', { scale: 0.82 });

/** The boat is moored at its pier, and Zaffrin waves from there. */
const boarding = (): string =>
  framed(
    972,
    1150,
    night(972, 1150, 41490),
    glow(800, 176, 250, [PAINTS.night[3], PAINTS.night[4]]),
    moon(800, 176, 98),
    // The sky is lighter towards its foot, so that the blue coat stands out.
    path('M-10 770 C180 800 330 690 520 640 C700 594 820 590 990 560 V1160 H-10Z', { fill: PAINTS.night[3] }),
    path('M-10 900 C200 920 380 800 560 760 C720 726 840 730 990 700 V1160 H-10Z', { fill: PAINTS.night[4] }),
    cloud(90, 700, { scale: 1.1 }),
    flyingShip(306, 436, { scale: 1.06, angle: -3 }, crew()),
    cloud(880, 856, { scale: 3 }),
    island(800, 1040, { scale: 1.5 }),
    // The pier reaches out from the island, on posts and a strut.
    drawn('M496 950 L596 1030', 34) + drawn('M496 950 L596 1030', 24, PAINTS.brown[2]),
    [600, 760, 920].map((x) => toned(`M${x - 17} 950 V1064 H${x + 17} V950Z`, 'brown', 2, `M${x + 4} 940 V1080 H${x + 40} V940Z`)).join(''),
    toned('M440 926 H1000 V968 H440Z', 'brown', 4, 'M430 950 H1010 V980 H430Z', drawn('M560 930 V964 M680 930 V964 M800 930 V964 M910 930 V964', 4, PAINTS.brown[2])),
    // Its rope holds the boat.
    drawn('M500 870 C500 800 480 740 452 690', 12) + drawn('M500 870 C500 800 480 740 452 690', 5, PAINTS.brown[5]),
    toned('M478 928 V866 H522 V928Z', 'brown', 3, 'M506 850 V940 H540 V850Z') + toned('M470 872 V850 H530 V872Z', 'gold', 3),
    ellipse(738, 940, 120, 12, { fill: PAINTS.brown[2] }),
    zaffrin(738, 944, 'waving', { scale: 0.8, mirrored: true }),
    cloud(130, 1080, { scale: 2.2 }),
    cloud(420, 1130, { scale: 2 }),
    cloud(900, 1150, { scale: 1.5 }),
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

/** Steep and slim, with air at both sides: six of them in a row, each over a part of the last one, can still be counted. */
const tick = (): string => {
  // Shared by both strokes below, since the border only comes out even if they follow the same
  // line.
  const strokes = 'M31 67 L50 98 L84 20';
  // The stroke of 32 lies under one of 17, which leaves 7.5 of dark border on either side. Half of
  // 32 reaches out from the line, so about 15 stays free on the left and 20 on the right.
  return drawing(120, 120, drawn(strokes, 32), drawn(strokes, 17, PAINTS.gold[4]));
};

/**
 * The keys are the names of the images and have to match what asks for them. Each value is a
 * function, so a picture costs nothing until it is wanted. Both happy thoughts pass their friends
 * from back to front: in the first, the cloud at 540 follows the ship and may cover part of it.
 */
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
