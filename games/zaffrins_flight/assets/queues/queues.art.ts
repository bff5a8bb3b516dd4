/*
 * Draws the pictures that show guests where to queue: two entrances, a lantern on the wall along
 * each queue, the pier where the queues meet, and the sheets for the starting places. Scene
 * functions put fragments of SVG text together from back to front, so the order of arguments
 * decides what covers what. Ropes, doors, bushes and vines are shared helpers that take a foot or
 * a starting point in the scene's units. The functions hold no state, and the exported map at the
 * end calls them only when an image is asked for.
 */
import type { Artwork } from 'tools/art/recipe';
import { bedroom } from 'games/zaffrins_flight/art/bedroom';
import { figure } from 'games/zaffrins_flight/art/figure';
import { framed, inked, leaf, star } from 'games/zaffrins_flight/art/frames';
import { hangingLantern, lampPost } from 'games/zaffrins_flight/art/lantern';
import { INK, PAINTS, lit, printed, printedSheet, type Paint } from 'games/zaffrins_flight/art/paint';
import { cloud, glow, hills, house, island, masonry, moon, starrySky, tree } from 'games/zaffrins_flight/art/scenery';
import { flyingShip } from 'games/zaffrins_flight/art/ship';
import { drawn, toned } from 'games/zaffrins_flight/art/toned';
import { circle, drawing, ellipse, path, placed, rect } from 'tools/art/svg';

/**
 * The stars keep to the upper 60 percent, and the same 40 is passed for every width.
 */
const night = (width: number, height: number, seed: number): string => rect(0, 0, width, height, { fill: PAINTS.night[2] }) + starrySky(width, height * 0.6, 40, seed);

/** Posts with a rope between them, as they stand along a queue. */
function ropes(from: [number, number], to: [number, number], count: number): string {
  // Posts stand at even distances with one at each end, hence the division by count - 1. From 420,
  // 560 to 250, 664 with three posts, the middle one stands at 335, 612. The count must be at
  // least 2, as 1 would divide zero by zero.
  const posts = [...Array(count).keys()].map((index) => [from[0] + ((to[0] - from[0]) * index) / (count - 1), from[1] + ((to[1] - from[1]) * index) / (count - 1)]);
  // One rope fewer than posts: each runs from the post before to this one.
  const rope = posts.slice(1).map(([x, y], index) => {
    // The first post was sliced off, so the same index in the full list is the previous post.
    const [startX, startY] = posts[index];
    // Ropes are tied 62 above the feet, and the control point is only 20 above them, so the middle
    // hangs 21 below a straight line.
    return `M${startX} ${startY - 62} Q${(startX + x) / 2} ${(startY + y) / 2 - 20} ${x} ${y - 62}`;
  });
  // Ink of 18 under red of 9 leaves an edge of 4.5 on each side. The posts follow, so that they
  // cover the ends of the ropes.
  return (
    path(rope.join(' '), { fill: 'none', stroke: INK, 'stroke-width': 18 }) +
    path(rope.join(' '), { fill: 'none', stroke: PAINTS.red[3], 'stroke-width': 9 }) +
    posts.map(([x, y]) => rect(x - 8, y - 72, 16, 74, { fill: lit('gold', 3), ...inked }) + circle(x, y - 76, 12, { fill: lit('gold', 4), ...inked })).join('')
  );
}

/** An arched door that stands open, warm light behind it; its foot at x, y. */
const openDoor = (x: number, y: number, width: number, height: number): string => {
  // Also the radius of the round top, so the height has to be more than half the width.
  const half = width / 2;
  // Grows the outline at the sides and top but not at the foot, which stays at y. With width 150
  // and height 220, the opening is 220 high and the frame, grown by 22, is 242.
  const arch = (grow: number): string =>
    `M${x - half - grow} ${y} V${y - height + half} A${half + grow} ${half + grow} 0 0 1 ${x + half + grow} ${y - height + half} V${y}Z`;
  // The opening is painted over the larger arch, so that only a stone rim of 22 remains. The wedge
  // of light narrows from half the opening's width at the foot to a fifth.
  return (
    path(arch(22), { fill: lit('stone', 3), ...inked }) +
    path(arch(0), { fill: PAINTS.gold[4], ...inked }) +
    path(`M${x - half * 0.5} ${y} L${x - half * 0.2} ${y - height * 0.66} H${x + half * 0.2} L${x + half * 0.5} ${y}Z`, { fill: PAINTS.gold[5] })
  );
};

/**
 * Closes and inks whatever outline it gets; the callers run it past the lower edge, so its bottom
 * line is not seen.
 */
const road = (d: string): string => path(d, { fill: lit('brown', 4), ...inked });

/** The front entrance: the old house with its great door and two towers. */
const frontEntrance = (): string => {
  // Positions below are fixed numbers for this size and do not follow a change of it.
  const [width, height] = [1026, 684];
  // x is the tower's middle. The walls end at 520 like those of the main house, and the roof juts
  // out 30 on each side.
  const tower = (x: number, paint: Paint): string =>
    rect(x - 66, 190, 132, 330, { fill: lit('ivory', 4), ...inked }) +
    path(`M${x - 96} 200 L${x} 40 L${x + 96} 200Z`, { fill: lit(paint, 3), ...inked }) +
    path(`M${x - 20} 330 V286 a20 20 0 0 1 40 0 V330Z`, { fill: PAINTS.gold[4], ...inked });
  // The towers come after the main walls and roof, whose sides they overlap by 46. The door's foot
  // and the road's upper edge share 524, so they have to be moved together.
  return framed(
    width,
    height,
    night(width, height, 14),
    glow(906, 120, 150, [PAINTS.night[3], PAINTS.night[4]]),
    moon(906, 120, 62),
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

/** The side entrance on the left of the house, at the top of a stone ramp. Its upper left corner stays free for a tick box. */
const sideEntrance = (): string => {
  // The same size as the front entrance, which lets both go through aired with the same margins.
  const [width, height] = [1026, 684];
  // The stone body; its box for the masonry, 176 to 876 and 470 to 610, has to enclose this
  // outline.
  const ramp = 'M176 470 H540 L800 606 H176Z';
  // The boards lie on top of the stones and hide their upper edge, so they are drawn after them.
  const deck = 'M164 462 H544 L814 602 V622 L538 482 H164Z';
  // Height of the walking surface: level at 462 up to 544, then falling by 0.52 per unit, close to
  // the deck's 140 over 270. At 660 it gives about 522. Posts and handrail both use it, which
  // keeps them parallel to the deck.
  const rail = (at: number): number => 462 + Math.max(0, at - 544) * 0.52;
  // All beyond 544, on the sloping part.
  const posts = [588, 660, 732, 802];
  // House and door come before the ramp, the ramp before its posts, and the handrail after them to
  // cover their tops. The lower meadow then hides the foot of the stones.
  return framed(
    width,
    height,
    night(width, height, 1477),
    cloud(780, 110, { scale: 1.2 }),
    toned('M-10 560 C120 500 240 500 420 510 C640 520 800 420 1040 452 V700 H-10Z', 'moss', 2, 'M-20 596 C240 560 700 590 1040 520 V720 H-20Z'),
    tree(696, 516, { scale: 1.5 }),
    // The house, with the blue tower that is also seen from the front.
    toned('M284 210 H588 V470 H284Z', 'ivory', 4, 'M520 200 H600 V480 H520Z'),
    toned('M270 222 L330 104 H556 L612 222Z', 'red', 3, 'M500 90 L560 230 H640 V90Z', drawn('M330 176 h40 M410 150 h44 M470 192 h40 M356 204 h30', 4, PAINTS.red[1])),
    toned('M186 196 H312 V470 H186Z', 'ivory', 4, 'M276 180 H330 V480 H276Z'),
    toned('M160 206 L249 46 L338 206Z', 'night', 3, 'M262 30 L290 220 H350 V30Z'),
    path('M229 306 V262 a20 20 0 0 1 40 0 V306Z M249 246 V306 M229 280 H269', { fill: PAINTS.gold[4], ...inked }),
    openDoor(440, 466, 116, 178),
    hangingLantern(350, 292, 0.16),
    hangingLantern(531, 292, 0.16),
    // Stones carry the ramp; it is lightest below the door.
    masonry(ramp, [176, 470, 700, 140], 33, 4, (x, y) => 3.4 - Math.hypot(x - 420, (y - 470) * 2) / 260),
    toned(deck, 'brown', 4, 'M150 476 H556 L890 610 V640 H150Z'),
    posts.map((x) => toned(`M${x - 7} ${rail(x) + 6} V${rail(x) - 74} H${x + 7} V${rail(x) + 6}Z`, 'brown', 3)).join(''),
    drawn(`M580 ${rail(580) - 74} L812 ${rail(812) - 74}`, 24),
    drawn(`M580 ${rail(580) - 74} L812 ${rail(812) - 74}`, 14, PAINTS.brown[4]),
    toned('M-10 620 C140 590 420 606 640 600 H1040 V700 H-10Z', 'moss', 3, 'M-20 650 C300 630 700 650 1040 636 V720 H-20Z'),
    toned('M752 606 H828 L904 700 H676Z', 'brown', 4, 'M800 590 L850 720 H930 V590Z'),
    bush(214, 622, 1.1),
    bush(352, 626, 0.8),
    bush(520, 622, 0.9),
    signpost(924, 652),
    tree(80, 640, { scale: 1.3 }),
  );
};

/**
 * The origin is the middle of the foot, so scaling leaves the bush standing where it is. It may be
 * declared below sideEntrance because that runs only once the whole module has loaded.
 */
const bush = (x: number, y: number, scale: number): string =>
  placed(
    x,
    y,
    toned('M-66 0 C-86 -30 -60 -54 -40 -46 C-34 -78 20 -80 28 -50 C56 -62 84 -26 62 0Z', 'moss', 3, 'M-80 -10 C-20 -4 40 -20 40 -80 H100 V10 H-80Z') +
      [[-36, -22], [-4, -48], [22, -18], [44, -34]].map(([at, up]) => circle(at, up, 7, { fill: PAINTS.red[4], stroke: INK, 'stroke-width': 3 })).join(''),
    { scale },
  );

/** Points up the ramp; it stands at x, y. */
const signpost = (x: number, y: number): string =>
  placed(
    x,
    y,
    toned('M-9 0 V-268 H9 V0Z', 'brown', 2, 'M2 -300 V10 H30 V-300Z') +
      toned('M74 -250 H-52 L-96 -206 L-52 -162 H74Z', 'gold', 3, 'M-100 -184 H90 V-140 H-100Z') +
      drawn('M48 -206 H-50 M-24 -230 L-53 -206 L-24 -182', 13) +
      toned('M-26 0 C-28 -20 -8 -16 0 -22 C10 -16 28 -20 26 0Z', 'moss', 3),
  );

/** A vine that hangs in from a corner, with a leaf at each of its turns. */
function vine(points: readonly (readonly [number, number])[], size: number): string {
  // The first point only starts the stem; each further one ends a curve.
  const [start, ...rest] = points;
  // As the start is taken off, points[index] is the point before. Control points lie halfway,
  // pushed 18 left and right in turn: between 1012, 40 and 930, 72 it is 953, 56.
  const stem = `M${start.join(' ')} ${rest.map(([x, y], index) => `Q${(x + points[index][0]) / 2 + (index % 2 ? 18 : -18)} ${(y + points[index][1]) / 2} ${x} ${y}`).join(' ')}`;
  // Two leaves at each point, start included, 5 percent of the size smaller each time. At size 74
  // the sixth pair measures 55.5 and 48.1; at the nineteenth point the second leaf would reach
  // zero.
  const leaves = points.flatMap(([x, y], index) => [leaf(x, y, size * (1 - index * 0.05), index % 2 ? 20 : 46), leaf(x, y, size * (0.9 - index * 0.05), index % 2 ? 128 : 158)]);
  // The leaves come last and hide the bends of the stem.
  return drawn(stem, size * 0.2) + drawn(stem, size * 0.1, PAINTS.moss[2]) + leaves.join('');
}

/** The wall on which Sprell's lantern hangs: panelled inside the house, or of stone along the ramp. */
function lanternWall(entrance: 1 | 2, close: boolean): string {
  // One canvas for all four views; the positions below are tuned to it.
  const [width, height] = [1000, 940];
  const inside = entrance === 1;
  // Where the lantern hangs and how large it is. A close view ignores the entrance here, so both
  // lanterns sit at the same place.
  const [x, y, scale] = close ? [500, 130, 1.18] : inside ? [640, 240, 0.46] : [560, 216, 0.5];
  // Widens boards and stones in the close view, so that the wall seems nearer along with the
  // lantern.
  const zoom = close ? 1.7 : 1;
  // Height of the lantern's light, from which the wall grows darker: 130 + 280 * 1.18 is about 460
  // in the close view.
  const middle = y + 280 * scale;
  // Inside, a glow lies over the brown, and the lines between boards over both. Outside, each
  // stone gets its tone from its distance: 3.7 at the light and one less for every 190 units, or
  // 323 when close. At zoom 1.7 the last four board lines fall beyond the canvas.
  const wall = inside
    ? rect(0, 0, width, height, { fill: PAINTS.brown[1] }) +
      glow(x, middle, 560 * (close ? 1.2 : 0.6), [PAINTS.brown[2], PAINTS.brown[3], PAINTS.brown[4]]) +
      [...Array(9).keys()].map((index) => path(`M${index * 125 * zoom} 0 V${height}`, { stroke: PAINTS.brown[0], 'stroke-width': 6 })).join('')
    : masonry('M-10 -10 H1010 V950 H-10Z', [0, 0, width, height], 78 * zoom, 12, (left, top) => 3.7 - Math.hypot(left - x, top - middle) / (190 * zoom));
  // The mount sits slightly above the hanging point and scales with the lantern, which is drawn
  // over it.
  const hook = circle(x, y - 16 * scale, 62 * scale, { fill: lit('brown', 2), ...inked }) + circle(x, y - 16 * scale, 40 * scale, { fill: lit('gold', 3), ...inked });
  // Used only for the stone wall. Both vines start outside the canvas, so their stems seem to come
  // in from beyond the edge.
  const greenery = vine([[1012, 40], [930, 72], [872, 130], [836, 210], [820, 296], [826, 376]], 74) + vine([[770, -70], [744, 44], [720, 104], [716, 160]], 62);
  // What only the distant view shows. The floor is drawn before the door and ropes that stand on
  // it, while outside the ramp comes last and overlaps the foot of the door.
  const distance = inside
    ? rect(0, 770, width, 200, { fill: lit('brown', 4), ...inked }) + openDoor(250, 774, 210, 420) + figure('framed-picture', 870, 390, 160) + ropes([430, 850], [930, 890], 4)
    : openDoor(196, 720, 210, 400) + greenery + rampAlongWall();
  // The close view drops door, floor and ramp, and keeps just the vines outside. Mount and lantern
  // are last, so nothing covers them.
  return framed(width, height, wall, close ? (inside ? '' : greenery) : distance, hook, hangingLantern(x, y, scale, 'filled'));
}

/** The ramp as one walks it, up to the door, with its rail towards us. */
const rampAlongWall = (): string => {
  // Falls by 0.07 per unit, as the deck does with 73 over 1040, so rail and deck stay parallel. At
  // 500 it is 871.
  const rail = (x: number): number => 836 + x * 0.07;
  // Seams are 118 apart at the far end and 140 at the near one, so they fan out towards the
  // viewer.
  const planks = [...Array(9).keys()].map((index) => `M${60 + index * 118} 680 L${-40 + index * 140} 960`).join('');
  // From far to near: boards, the pot on its shadow, posts, and the handrail over the tops of the
  // posts. The posts run to 960, past the lower edge, so their feet are out of view.
  return (
    toned('M-20 702 L1020 775 V960 H-20Z', 'brown', 4, 'M-20 816 L1020 889 V980 H-20Z', drawn(planks, 4, PAINTS.brown[2])) +
    ellipse(880, 816, 74, 12, { fill: PAINTS.brown[2] }) +
    placed(
      866,
      806,
      toned('M-56 -84 H56 L44 8 H-44Z', 'red', 3, 'M20 -110 V20 H90 V-110Z') + toned('M-64 -98 H64 V-76 H-64Z', 'gold', 3) + bush(0, -94, 1.1),
    ) +
    [40, 270, 500, 730, 960].map((x) => toned(`M${x - 14} 960 V${rail(x)} H${x + 14} V960Z`, 'brown', 2, `M${x + 3} 600 V1000 H${x + 30} V600Z`)).join('') +
    toned(`M-20 ${rail(-20) - 18} L1020 ${rail(1020) - 18} V${rail(1020) + 18} L-20 ${rail(-20) + 18}Z`, 'brown', 3, `M-20 ${rail(-20) + 4} L1020 ${rail(1020) + 4} V980 H-20Z`)
  );
};

/** Where both queues meet at the pier. */
const merge = (): string => {
  // The middle, 486, is the axis of the pier, the lanes, the lamp posts and both ropes.
  const [width, height] = [972, 820];
  // Lamps at 366 and 606 and ropes from 322 and 650 mirror each other about that axis, so a change
  // on one side needs its counterpart on the other. The lanes are drawn before the pier, whose
  // near edge covers their upper end.
  return framed(
    width,
    height,
    night(width, height, 7709),
    glow(140, 130, 170, [PAINTS.night[3], PAINTS.night[4]]),
    moon(140, 130, 70),
    cloud(840, 150, { scale: 1.2 }),
    island(830, 330, { scale: 0.4 }, house(-40, -14), tree(70, -12)),
    flyingShip(450, 316, { scale: 0.78, angle: -2 }),
    toned('M-10 640 C120 590 250 600 330 596 H642 C740 600 860 586 990 640 V840 H-10Z', 'moss', 2, 'M-20 720 C200 650 760 650 1000 720 V860 H-20Z'),
    // Both lanes come up to the pier, whose planks begin where they meet.
    toned('M386 640 H586 C610 700 780 748 960 850 H640 C600 790 530 752 486 726 C442 752 372 790 332 850 H12 C192 748 362 700 386 640Z', 'brown', 4, 'M386 640 H586 L592 662 H380Z'),
    toned('M414 500 H558 L606 652 H366Z', 'brown', 3, 'M520 480 L560 660 H620 V480Z', drawn('M370 518 H610 M370 540 H610 M360 568 H610 M360 604 H620', 4, PAINTS.brown[1])),
    toned('M364 648 H608 V674 H364Z', 'brown', 4, 'M350 664 H620 V690 H350Z'),
    lampPost(366, 668, 236, -1),
    lampPost(606, 668, 236, 1),
    ropes([322, 706], [96, 806], 3),
    ropes([650, 706], [876, 806], 3),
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

/** The two entrances are shown one right below the other: each brings the air between them along. */
const aired = (entrance: string): string => drawing(1026, 712, entrance.replace('<svg', '<svg y="14"'));

/**
 * Both entrances go through aired, which moves the drawing down by 14 in a canvas 28 higher, so 14
 * stays free above and below. The sheets take a list whose order is the order of frames. As map
 * also passes index and array, bedroom must not gain a second parameter without changing that
 * call.
 */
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
