/*
 * Builds the picture sheets for the things a party looks for, two cards to a sheet: first the
 * thing uncoloured in a dashed frame, then the same thing in its paints on a gold card with a
 * seal. Three lists name the figures, and the export spreads them into one table from file name to
 * a function that draws the sheet when called. The hanging lantern has a drawing routine of its
 * own and joins the table by hand.
 */
import type { Artwork } from 'tools/art/recipe';
import { figure, type Repaint } from 'games/zaffrins_flight/art/figure';
import { inked, plate } from 'games/zaffrins_flight/art/frames';
import { hangingLantern } from 'games/zaffrins_flight/art/lantern';
import { INK, LIGHT, PAINTS, printedSheet } from 'games/zaffrins_flight/art/paint';
import { circle, drawing, group, path, placed, rect, tag } from 'tools/art/svg';

/**
 * The size of one card. Its centre lies at 222, 181.5, about 287 from a corner, so the rays of a
 * found card, 290 long, would pass the corners if the clip path didn't cut them.
 */
const [WIDTH, HEIGHT] = [444, 363];

/** What to look for: a figure, with other paints where its usual ones don't suit the book. */
type Trinket = string | [name: string, repaint: Repaint];

/** In the old house at the front entrance. */
const HOUSE: Trinket[] = [
  'old-key', 'teapot', 'mantelpiece-clock', 'candle', 'books', 'hourglass-done', ['telescope', { plum: 'gold' }], 'feather', 'compass', 'teddy-bear',
  'sailboat', ['crown', { ember: 'gold', plum: 'ivory' }], ['owl', { plum: 'brown' }], 'violin', ['top-hat', {}], 'globe-showing-americas', ['crystal-ball', { plum: 'gold' }], ['nesting-dolls', { plum: 'gold' }], 'mushroom', 'bell',
];

/** Along the garden path at the side entrance. */
const GARDEN: Trinket[] = [
  ['snail', { plum: 'ember' }], ['lady-beetle', { plum: 'stone' }], ['butterfly', {}], 'sunflower', 'four-leaf-clover', ['hedgehog', { plum: 'brown' }], ['rabbit', { plum: 'ivory', night: 'ivory' }], 'frog', ['honeybee', { plum: 'stone' }], 'nest-with-eggs',
  'turtle', ['dove', { plum: 'ivory', night: 'ivory' }], 'anchor', 'wheel', ['umbrella', {}], 'kite', 'balloon', 'potted-plant', 'maple-leaf', ['tulip', {}],
  'wind-chime', 'bucket', 'ladder', 'broom', ['chestnut', { plum: 'brown' }], 'chipmunk',
];

/** In the bedroom where the second resort's flight begins. */
const BEDROOM: Trinket[] = [
  ['bed', { plum: 'brown', night: 'red' }], 'framed-picture', 'mirror', 'yarn', 'thread', 'socks', ['scarf', { plum: 'red' }], 'crayon', 'paintbrush', 'puzzle-piece', 'game-die',
  'chess-pawn', 'drum', 'trumpet', 'accordion', 'carousel-horse', ['yo-yo', {}], ['ring', { plum: 'gold' }], 'gem-stone', 'magic-wand', 'crescent-moon',
  'rocket', 'locomotive', 'sauropod', ['unicorn', {}], 'dragon', 'spouting-whale', 'basket', 'wrapped-gift', 'glasses', 'alarm-clock', 'scroll',
];

/** Everything in the colour of the page, like a picture that waits to be coloured in. */
const UNCOLOURED: Repaint = { stone: 'ivory', red: 'ivory', ember: 'ivory', gold: 'ivory', brown: 'ivory', moss: 'ivory', night: 'ivory', plum: 'ivory' };

/**
 * The frame is drawn before the content, which therefore lies on top of it. An inset of 14 on each
 * side leaves a frame of 416 by 335.
 */
const missing = (content: string): string =>
  drawing(
    WIDTH,
    HEIGHT,
    LIGHT,
    rect(14, 14, WIDTH - 28, HEIGHT - 28, { rx: 22, fill: PAINTS.ivory[4], stroke: PAINTS.brown[2], 'stroke-width': 5, 'stroke-dasharray': '18 13', 'stroke-linecap': 'round' }),
    content,
  );

/** Found things shine over the whole card and carry a seal. */
const found = (content: string): string =>
  drawing(
    WIDTH,
    HEIGHT,
    LIGHT,
    plate(6, 6, WIDTH - 12, HEIGHT - 12, PAINTS.gold[5]),
    tag('clipPath', { id: 'card' }, rect(21, 21, WIDTH - 42, HEIGHT - 42, { rx: 12 })),
    group({ 'clip-path': 'url(#card)' }, ...[...Array(12).keys()].map((index) => placed(WIDTH / 2, HEIGHT / 2, path('M0 0 L290 -36 V36Z', { fill: PAINTS.gold[4] }), { angle: index * 30 + 15 }))),
    content,
    placed(
      WIDTH - 60,
      HEIGHT - 58,
      circle(0, 0, 38, { fill: PAINTS.moss[2], ...inked }) +
        path('M-17 1 L-4 15 L19 -14', { fill: 'none', stroke: INK, 'stroke-width': 17, 'stroke-linecap': 'round', 'stroke-linejoin': 'round' }) +
        path('M-17 1 L-4 15 L19 -14', { fill: 'none', stroke: PAINTS.ivory[5], 'stroke-width': 9, 'stroke-linecap': 'round', 'stroke-linejoin': 'round' }),
    ),
  );

/**
 * Both cards get the figure at the same centre and size, so nothing shifts when one takes the
 * other's place. A plain name has no paints of its own and passes undefined on to the figure.
 */
function sheetOf(trinket: Trinket): ReturnType<typeof printedSheet> {
  const [name, repaint] = typeof trinket === 'string' ? [trinket, undefined] : trinket;
  const drawn = (paints?: Repaint): string => figure(name, WIDTH / 2, HEIGHT / 2, 272, { repaint: paints });
  return printedSheet([missing(drawn(UNCOLOURED)), found(drawn(repaint))]);
}

/**
 * The number is the place in the list, counted from 1: the telescope, seventh in the house,
 * becomes emx_sp_7.png. An entry put in or moved before the end renames those behind it.
 */
const named = (prefix: string, trinkets: Trinket[]): Artwork =>
  Object.fromEntries(trinkets.map((trinket, index) => [`${prefix}${index + 1}.png`, () => sheetOf(trinket)]));

/**
 * The prefixes keep the three numberings apart; of two equal keys the later would replace the
 * earlier.
 */
export default {
  ...named('emx_sp_', HOUSE),
  ...named('emx_b_sp_', GARDEN),
  ...named('tvq_sp_', BEDROOM),
  'emx_sp_lantern.png': () =>
    printedSheet([missing(hangingLantern(WIDTH / 2, 42, 0.49, 'outline')), found(hangingLantern(WIDTH / 2, 42, 0.49, 'lit'))]),
} satisfies Artwork;
