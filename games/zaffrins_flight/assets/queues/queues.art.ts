import type { Artwork } from 'tools/art/recipe';
import { figure } from 'games/zaffrins_flight/art/figure';
import { framed, inked, leaf, star } from 'games/zaffrins_flight/art/frames';
import { hangingLantern } from 'games/zaffrins_flight/art/lantern';
import { INK, PAINTS, lit, printed, printedSheet, type Paint } from 'games/zaffrins_flight/art/paint';
import { cloud, glow, hills, house, island, moon, starrySky, tree } from 'games/zaffrins_flight/art/scenery';
import { flyingShip } from 'games/zaffrins_flight/art/ship';
import { circle, drawing, group, path, placed, rect } from 'tools/art/svg';

const night = (width: number, height: number, seed: number): string => rect(0, 0, width, height, { fill: PAINTS.night[2] }) + starrySky(width, height * 0.6, 40, seed);

/** Posts with a rope between them, as they stand along a queue. */
function ropes(from: [number, number], to: [number, number], count: number): string {
  const posts = [...Array(count).keys()].map((index) => [from[0] + ((to[0] - from[0]) * index) / (count - 1), from[1] + ((to[1] - from[1]) * index) / (count - 1)]);
  const rope = posts.slice(1).map(([x, y], index) => {
    const [startX, startY] = posts[index];
    return `M${startX} ${startY - 62} Q${(startX + x) / 2} ${(startY + y) / 2 - 20} ${x} ${y - 62}`;
  });
  return (
    path(rope.join(' '), { fill: 'none', stroke: INK, 'stroke-width': 18 }) +
    path(rope.join(' '), { fill: 'none', stroke: PAINTS.red[3], 'stroke-width': 9 }) +
    posts.map(([x, y]) => rect(x - 8, y - 72, 16, 74, { fill: lit('gold', 3), ...inked }) + circle(x, y - 76, 12, { fill: lit('gold', 4), ...inked })).join('')
  );
}

/** An arched door that stands open, warm light behind it; its foot at x, y. */
const openDoor = (x: number, y: number, width: number, height: number): string => {
  const half = width / 2;
  const arch = (grow: number): string =>
    `M${x - half - grow} ${y} V${y - height + half} A${half + grow} ${half + grow} 0 0 1 ${x + half + grow} ${y - height + half} V${y}Z`;
  return (
    path(arch(22), { fill: lit('stone', 3), ...inked }) +
    path(arch(0), { fill: PAINTS.gold[4], ...inked }) +
    path(`M${x - half * 0.5} ${y} L${x - half * 0.2} ${y - height * 0.66} H${x + half * 0.2} L${x + half * 0.5} ${y}Z`, { fill: PAINTS.gold[5] })
  );
};

const road = (d: string): string => path(d, { fill: lit('brown', 4), ...inked });

/** The front entrance: the old house with its great door and two towers. */
const frontEntrance = (): string => {
  const [width, height] = [1026, 684];
  const tower = (x: number, paint: Paint): string =>
    rect(x - 66, 190, 132, 330, { fill: lit('ivory', 4), ...inked }) +
    path(`M${x - 96} 200 L${x} 40 L${x + 96} 200Z`, { fill: lit(paint, 3), ...inked }) +
    path(`M${x - 20} 330 V286 a20 20 0 0 1 40 0 V330Z`, { fill: PAINTS.gold[4], ...inked });
  return framed(
    width,
    height,
    night(width, height, 14),
    glow(120, 130, 150, [PAINTS.night[3], PAINTS.night[4]]),
    moon(120, 130, 62),
    cloud(890, 110, { scale: 1 }),
    hills(width, height, 480, 30, 'moss', 1, 2),
    rect(330, 250, 366, 270, { fill: lit('ivory', 4), ...inked }),
    path('M300 262 L513 110 L726 262Z', { fill: lit('red', 3), ...inked }),
    star(513, 208, 30),
    tower(310, 'night'),
    tower(716, 'night'),
    openDoor(513, 524, 150, 220),
    road('M440 524 H586 L760 700 H270Z'),
    hangingLantern(404, 330, 0.17),
    hangingLantern(622, 330, 0.17),
    ropes([420, 560], [250, 664], 3),
    ropes([606, 560], [780, 664], 3),
    tree(120, 590, { scale: 1.5 }),
    tree(930, 600, { scale: 1.7 }),
  );
};

/** The side entrance on the left, at the top of a ramp. */
const sideEntrance = (): string => {
  const [width, height] = [1026, 684];
  return framed(
    width,
    height,
    night(width, height, 33),
    cloud(800, 120, { scale: 1.3 }),
    hills(width, height, 520, 24, 'moss', 1, 9),
    rect(60, 120, 290, 300, { fill: lit('ivory', 4), ...inked }),
    path('M26 136 L205 20 L384 136Z', { fill: lit('moss', 3), ...inked }),
    openDoor(205, 424, 124, 200),
    path('M120 424 H330 L960 640 V700 H120Z', { fill: lit('stone', 3), ...inked }),
    road('M120 400 H336 L1010 632 V668 L330 430 H120Z'),
    [430, 570, 710, 850].map((x) => rect(x - 7, 268 + (x - 336) * 0.344 + 22, 14, 112, { fill: lit('brown', 3), ...inked })).join(''),
    path('M336 290 L960 505', { stroke: INK, 'stroke-width': 26, 'stroke-linecap': 'round' }),
    path('M336 290 L960 505', { stroke: PAINTS.brown[3], 'stroke-width': 15, 'stroke-linecap': 'round' }),
    hangingLantern(312, 180, 0.2),
    placed(
      700,
      250,
      rect(-9, 0, 18, 210, { fill: lit('brown', 2), ...inked }) +
        path('M110 -48 H-70 L-124 0 L-70 48 H110Z', { fill: lit('gold', 3), ...inked }) +
        path('M70 0 H-60 M-30 -24 L-62 0 L-30 24', { fill: 'none', stroke: INK, 'stroke-width': 13, 'stroke-linecap': 'round', 'stroke-linejoin': 'round' }),
    ),
    tree(950, 470, { scale: 1.5 }),
    tree(70, 640, { scale: 1.4 }),
  );
};

/** The wall on which Sprell's lantern hangs: panelled inside the house, or of stone along the ramp. */
function lanternWall(entrance: 1 | 2, close: boolean): string {
  const [width, height] = [1000, 940];
  const inside = entrance === 1;
  const [x, y, scale] = close ? [500, 130, 1.18] : inside ? [640, 240, 0.46] : [380, 250, 0.46];
  const zoom = close ? 1.7 : 1;
  const panels = [...Array(9).keys()].map((index) => path(`M${index * 125 * zoom} 0 V${height}`, { stroke: PAINTS.brown[0], 'stroke-width': 6 })).join('');
  const stones = [...Array(12).keys()]
    .flatMap((row) =>
      [...Array(9).keys()].map((column) =>
        rect((column * 150 - (row % 2) * 75) * zoom, row * 84 * zoom, 150 * zoom, 84 * zoom, { rx: 14, fill: (row * 5 + column * 3) % 7 < 2 ? PAINTS.stone[3] : PAINTS.stone[2], ...inked }),
      ),
    )
    .join('');
  const light = inside ? [PAINTS.brown[2], PAINTS.brown[3], PAINTS.brown[4]] : [];
  const hook = circle(x, y - 16 * scale, 62 * scale, { fill: lit('brown', 2), ...inked }) + circle(x, y - 16 * scale, 40 * scale, { fill: lit('gold', 3), ...inked });
  const distance = close
    ? ''
    : inside
      ? rect(0, 770, width, 200, { fill: lit('brown', 4), ...inked }) + openDoor(250, 774, 210, 420) + figure('framed-picture', 870, 390, 160) + ropes([430, 850], [930, 890], 4)
      : path('M-20 790 L1020 670 V960 H-20Z', { fill: lit('brown', 4), ...inked }) + tree(820, 740, { scale: 2.6 }) + ropes([120, 870], [700, 810], 4);
  const greenery = inside ? '' : [...Array(9).keys()].map((index) => leaf(30 + index * 26 * zoom, 60 + index * index * 5, 60 * zoom, 20 + index * 31)).join('');
  return framed(
    width,
    height,
    rect(0, 0, width, height, { fill: PAINTS.brown[1] }),
    inside ? glow(x, y + 280 * scale, 560 * (close ? 1.2 : 0.6), light) : '',
    inside ? panels : stones,
    greenery,
    distance,
    hook,
    hangingLantern(x, y, scale, 'filled'),
  );
}

/** Where both queues meet at the pier. */
const merge = (): string => {
  const [width, height] = [972, 820];
  return framed(
    width,
    height,
    night(width, height, 51),
    glow(140, 130, 170, [PAINTS.night[3], PAINTS.night[4]]),
    moon(140, 130, 70),
    cloud(840, 150, { scale: 1.2 }),
    island(830, 330, { scale: 0.4 }, house(-40, -14), tree(70, -12)),
    flyingShip(486, 318, { scale: 0.78, angle: -2 }),
    hills(width, height, 600, 20, 'moss', 1, 3),
    road('M400 570 H572 V640 C600 700 780 740 900 840 H640 C600 780 520 740 486 710 C452 740 372 780 332 840 H72 C192 740 372 700 400 640Z'),
    rect(360, 548, 252, 34, { rx: 8, fill: lit('brown', 3), ...inked }),
    ropes([330, 690], [110, 790], 3),
    ropes([642, 690], [862, 790], 3),
    hangingLantern(330, 446, 0.22),
    hangingLantern(642, 446, 0.22),
  );
};

/** The building in which the hunt begins. */
const building = (): string =>
  framed(
    927,
    682,
    night(927, 682, 62),
    cloud(130, 150, { scale: 1.2 }),
    cloud(820, 100, { scale: 1 }),
    hills(927, 682, 560, 20, 'moss', 1, 5),
    placed(460, 600, house(0, 0), { scale: 3 }),
    openDoor(466, 602, 92, 170),
    hangingLantern(390, 470, 0.12),
    hangingLantern(548, 470, 0.12),
    road('M424 602 H508 L640 700 H300Z'),
    tree(130, 620, { scale: 1.9 }),
    tree(800, 620, { scale: 1.6 }),
  );

/** Three looks around the bedroom in which the hunt begins. */
function bedroom(corner: 0 | 1 | 2): string {
  const paint = (['plum', 'moss', 'night'] as const)[corner];
  const stripes = [...Array(12).keys()].map((index) => rect(index * 80, 0, 40, 540, { fill: PAINTS[paint][2] })).join('');
  const arched = (x: number): string =>
    path(`M${x - 110} 330 V180 A110 110 0 0 1 ${x + 110} 180 V330Z`, { fill: PAINTS.night[1], ...inked }) +
    moon(x + 30, 180, 44) +
    path(`M${x} 70 V330 M${x - 110} 220 H${x + 110}`, { stroke: INK, 'stroke-width': 18 }) +
    path(`M${x} 74 V326 M${x - 106} 220 H${x + 106}`, { stroke: PAINTS.ivory[4], 'stroke-width': 9 }) +
    rect(x - 130, 326, 260, 26, { rx: 6, fill: lit('ivory', 4), ...inked });
  const shelf = (x: number, y: number, width: number): string => rect(x, y, width, 24, { rx: 6, fill: lit('brown', 4), ...inked });
  const things = [
    group({}, arched(200), figure('bed', 590, 400, 430, { repaint: { plum: 'brown', night: 'red' } }), figure('teddy-bear', 170, 520, 190), hangingLantern(820, 90, 0.3)),
    group(
      {},
      shelf(120, 220, 690),
      figure('books', 220, 148, 140),
      figure('carousel-horse', 460, 144, 150),
      figure('drum', 700, 150, 130),
      shelf(120, 430, 690),
      figure('nesting-dolls', 220, 356, 150),
      figure('locomotive', 460, 356, 150),
      figure('globe-showing-europe-africa', 700, 358, 136),
    ),
    group(
      {},
      rect(270, 210, 390, 350, { fill: lit('stone', 3), ...inked }),
      path('M360 560 V400 A105 105 0 0 1 570 400 V560Z', { fill: PAINTS.stone[0], ...inked }),
      figure('fire', 465, 480, 150),
      rect(236, 184, 458, 42, { rx: 10, fill: lit('brown', 3), ...inked }),
      figure('mantelpiece-clock', 465, 112, 136),
      figure('candle', 310, 122, 110),
      figure('candle', 620, 122, 110),
      figure('chair', 800, 430, 260, { mirrored: true }),
      figure('framed-picture', 120, 220, 150),
    ),
  ][corner];
  return framed(927, 682, rect(0, 0, 927, 682, { fill: PAINTS[paint][1] }), stripes, rect(0, 540, 927, 150, { fill: lit('brown', 4), ...inked }), things);
}

/** The two entrances are shown one right below the other: each brings the air between them along. */
const aired = (entrance: string): string => drawing(1026, 712, entrance.replace('<svg', '<svg y="14"'));

export default {
  'emx-queue-1.png': () => printed(aired(frontEntrance())),
  'emx-queue-2.png': () => printed(aired(sideEntrance())),
  'emx-lantern-queue-1-distant.png': () => printed(lanternWall(1, false)),
  'emx-lantern-queue-1-close.png': () => printed(lanternWall(1, true)),
  'emx-lantern-queue-2-distant.png': () => printed(lanternWall(2, false)),
  'emx-lantern-queue-2-close.png': () => printed(lanternWall(2, true)),
  'tvq-merge.png': () => printed(merge()),
  'emx-sp-start.png': () => printedSheet([building()]),
  'tvq-sp-start.png': () => printedSheet(([0, 1, 2] as const).map(bedroom)),
} satisfies Artwork;
