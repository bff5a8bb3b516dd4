/*
 * Builds SVG markup for a fox in coat, scarf and boots, either whole in one of three poses or as a
 * head alone. Each piece is a string, and strings joined later are painted over earlier ones, so
 * the order of the terms is the order of depth: the tail and boots open every pose, and the head
 * comes at or near its end. The exported function picks a pose by name, the pose arranges its
 * pieces around feet at 0, 0, and the head picks its features by mood. No state here changes
 * between calls.
 */
import { circle, ellipse, path, placed } from 'tools/art/svg';
import { inked } from './frames';
import { INK, PAINTS } from './paint';
import { drawn, limb, tone, toned, within } from './toned';

/**
 * Handed on to placed as it is. Angles are in degrees, and mirrored swaps left and right for
 * pieces that are drawn for one side only.
 */
interface Place {
  scale?: number;
  angle?: number;
  mirrored?: boolean;
}

/** Sly before a joke, roaring at its end, glad to see somebody. */
export type Mood = 'sly' | 'roaring' | 'glad';

const FUR = PAINTS.ember;
/**
 * Symmetrical about x = 0, so a change to one half needs the same change with opposite signs in
 * the other. The head uses it three times: as the fill, as the limit for the fur's shading and as
 * the outline on top.
 */
const FACE =
  'M0 -72 C42 -72 70 -50 76 -20 C80 -2 90 10 114 12 C106 20 100 26 97 32 C103 34 107 38 108 46 C90 48 80 58 66 69 C46 86 24 94 0 94 C-24 94 -46 86 -66 69 C-80 58 -90 48 -108 46 C-107 38 -103 34 -97 32 C-100 26 -106 20 -114 12 C-90 10 -80 -2 -76 -20 C-70 -50 -42 -72 0 -72Z';
/**
 * Larger than the face on purpose of the clipping: it reaches x = 120 and y = 110 where the face
 * ends at 114 and 94. Painted outside within, it would stick out.
 */
const CHEEKS = 'M-120 16 C-96 12 -88 0 -70 0 C-46 0 -30 14 -19 32 C-10 42 10 42 19 32 C30 14 46 0 70 0 C88 0 96 12 120 16 V110 H-120Z';

/**
 * Side is -1 for the left ear and 1 for the right, and it also signs the angle, so a positive one
 * spreads the pair. Roaring passes 16 to both, which gives -22 and 22. Sly passes -8 to the right
 * ear alone: that one gets -2 while the left keeps -6.
 */
const ear = (side: 1 | -1, angle = 0): string => {
  // Drawn as the left ear, its tip leaning to the left; the right one is the mirrored copy.
  const outline = 'M-30 34 C-46 -20 -44 -64 -22 -98 C8 -78 30 -42 38 20Z';
  const tuft = 'M-20 0 C-26 -28 -24 -48 -16 -66 C-2 -50 8 -34 12 -14 L4 -18 L2 -4Z';
  return placed(side * 52, -46, toned(outline, 'ember', 3, '', path('M-60 -64 L-26 -50 L-14 -62 L0 -48 L30 -60 V-120 H-60Z', { fill: PAINTS.brown[1] }), path(tuft, { fill: PAINTS.ivory[4] })), {
    angle: side * (6 + angle),
    mirrored: side > 0,
  });
};

/**
 * The rims, 27 in radius around x = -29 and 29, leave a gap of 4 between them, which the bridge, 8
 * long and drawn last, closes. The glints are not mirrored: both lenses shine at their upper left.
 */
const goggles = (): string =>
  toned('M-80 -30 C-60 -64 60 -64 80 -30 L82 -44 C60 -84 -60 -84 -82 -44Z', 'brown', 2) +
  [-29, 29]
    .map(
      (at) =>
        circle(at, -62, 27, { fill: PAINTS.gold[3], ...inked }) +
        circle(at, -62, 17, { fill: PAINTS.night[3], stroke: INK, 'stroke-width': 3.5 }) +
        drawn(`M${at - 9} -64 a10 10 0 0 1 9 -8`, 5, PAINTS.ivory[5]),
    )
    .join('') +
  drawn('M-4 -62 H4', 9);

/**
 * The look moves the large glint, and the small one goes the other way across: [4, -5] puts them
 * at x + 4 and x - 2.4. The large one has to stay within the pupil, 11 by 15 from its middle, or
 * it would lie on the fur.
 */
const eye = (x: number, y: number, look: readonly [number, number]): string =>
  ellipse(x, y, 11, 15, { fill: INK }) + circle(x + look[0], y + look[1], 4.6, { fill: PAINTS.ivory[5] }) + circle(x - look[0] * 0.6, y + 7, 2.4, { fill: PAINTS.ivory[4] });

/**
 * Functions, so that just the mood asked for gets drawn, and the Record type demands an entry for
 * each Mood. The head paints them after the face's outline and before the nose, which covers the
 * upper end of the sly mouth.
 */
const FEATURES: Readonly<Record<Mood, () => string>> = {
  sly: () =>
    eye(-40, 2, [4, -5]) +
    eye(40, 0, [4, -5]) +
    // One eyebrow is all a joke needs.
    drawn('M-56 -17 C-48 -24 -36 -24 -26 -17', 8) +
    drawn('M24 -26 C34 -40 50 -38 60 -25', 8) +
    drawn('M0 50 V56 C-6 66 -20 68 -30 62 M0 56 C10 70 34 66 44 44 M37 44 Q46 42 49 49', 5.5),
  // Two arches stand in for the closed eyes. The mouth drops to y = 108, below the chin at 94,
  // which works because the features are not clipped to the face.
  roaring: () =>
    drawn('M-58 4 C-50 -12 -36 -12 -26 2 M26 2 C36 -12 50 -12 58 4', 8) +
    drawn('M-62 -14 L-46 -22 M62 -14 L46 -22', 6) +
    toned('M-50 42 C-24 60 24 60 50 42 C54 82 30 108 0 108 C-30 108 -54 82 -50 42Z', 'red', 1, '', path('M-30 100 C-20 74 20 74 30 100 V120 H-30Z', { fill: PAINTS.red[4] }), path('M-22 50 H22 L16 62 H-16Z', { fill: PAINTS.ivory[5] })),
  glad: () =>
    eye(-40, 0, [-4, -5]) +
    eye(40, 0, [-4, -5]) +
    drawn('M-56 -21 C-48 -30 -36 -30 -27 -23 M27 -23 C36 -30 48 -30 56 -21', 7) +
    toned('M-42 44 C-22 60 22 60 42 44 C42 72 22 88 0 88 C-22 88 -42 72 -42 44Z', 'red', 1, '', path('M-26 92 C-16 68 16 68 26 92Z', { fill: PAINTS.red[4] })),
};

/** The fox's head with flying goggles, ready for every mood; 220 wide, the middle of its face at 0, 0. */
export const zaffrinsHead = (x: number, y: number, place: Place = {}, mood: Mood = 'glad'): string =>
  placed(
    x,
    y,
    ear(-1, mood === 'roaring' ? 16 : 0) +
      ear(1, mood === 'sly' ? -8 : mood === 'roaring' ? 16 : 0) +
      path(FACE, { fill: FUR[3] }) +
      within(
        FACE,
        tone('M70 -90 C60 -30 74 20 60 100 H130 V-90Z', FUR[2]),
        path(CHEEKS, { fill: PAINTS.ivory[5] }),
        tone('M96 0 C76 40 40 78 -30 84 L0 110 H130 V0Z', PAINTS.ivory[3]),
      ) +
      path(FACE, { fill: 'none', ...inked }) +
      FEATURES[mood]() +
      path('M-17 32 C-17 22 17 22 17 32 C17 43 6 51 0 51 C-6 51 -17 43 -17 32Z', { fill: INK }) +
      ellipse(-5, 30, 6, 3, { fill: PAINTS.stone[3] }) +
      goggles(),
    place,
  );

const BLUE = PAINTS.night;

/**
 * Drawn with the toe to the right; side -1 turns it to the left. The angle is not signed by side,
 * so a caller who wants both feet turned outwards passes opposite values, as roaring does with -4
 * and 4. The cuff comes second, to cover the upper edge of the shaft.
 */
const boot = (x: number, side: 1 | -1, angle = 0): string =>
  placed(
    x,
    0,
    toned('M-26 -70 H24 L26 -34 C30 -28 58 -30 62 -8 C63 0 58 4 50 4 H-24 C-32 4 -32 -2 -31 -10Z', 'brown', 2, 'M-40 -12 H70 V20 H-40Z') +
      toned('M-32 -78 H30 V-56 H-32Z', 'brown', 4, 'M10 -90 H40 V-40 H10Z'),
    { mirrored: side < 0, angle },
  );

/** A sleeve with its gold cuff. Whatever the paw does is drawn at the end of it. */
const sleeve = (...curve: Parameters<typeof limb>[0]): string => {
  const [, by, to] = curve;
  // The last two points must differ: a length of 0 would turn the cuff's coordinates into NaN.
  const length = Math.hypot(to[0] - by[0], to[1] - by[1]);
  // Gives the point that lies reach units past the sleeve's end, in the direction from the bend to
  // the end; a negative reach goes back up the sleeve. For the raised arm in waving, along(12) is
  // about [-199, -388], and that is nearly where its open paw is placed.
  const along = (reach: number): readonly [number, number] => [to[0] + ((to[0] - by[0]) / length) * reach, to[1] + ((to[1] - by[1]) / length) * reach];
  return toned(limb(curve, 66, 56, true), 'night', 2) + toned(limb([along(-14), along(0), along(12)], 64, 66), 'gold', 3);
};

/**
 * Each outline has its wrist near 0, 0 and its fingers towards negative y, so angle 0 points up.
 * The paw at 222 degrees in roaring therefore points down and to the left, as its sleeve does. The
 * keys also type the folds and the paw's kind.
 */
const paws = {
  /** Palm up, as if it carried something. */
  offering: 'M-25 10 C-28 -8 -34 -20 -48 -32 C-60 -44 -46 -58 -34 -50 C-24 -44 -16 -36 -6 -34 C14 -32 28 -40 46 -54 C54 -60 64 -54 60 -46 C72 -48 76 -36 66 -30 C74 -26 68 -16 58 -14 C46 -8 36 -2 27 10Z',
  open: 'M-24 6 C-32 -8 -50 -22 -46 -34 C-40 -42 -30 -34 -24 -28 C-28 -48 -30 -68 -18 -70 C-8 -70 -8 -54 -6 -44 C-6 -60 -2 -78 9 -76 C20 -74 16 -56 14 -42 C20 -56 28 -68 37 -62 C45 -54 34 -38 30 -24 C30 -8 28 0 24 6Z',
  fist: 'M-26 6 C-34 -18 -24 -42 0 -42 C26 -42 34 -20 26 6Z',
} as const;

const FOLDS: Readonly<Record<keyof typeof paws, string>> = {
  offering: drawn('M60 -46 C52 -42 46 -36 40 -34 M66 -30 C58 -28 50 -24 44 -22', 3.5),
  open: ellipse(0, -14, 13, 10, { fill: PAINTS.brown[2] }),
  fist: drawn('M-8 -22 C-8 -12 -4 -8 0 -6 M10 -24 C10 -14 12 -10 14 -8', 3.5),
};

/**
 * The folds go inside the same placed call, so they turn and flip with the paw. Mirroring goes
 * with the opposite angle: the fist on the belt is 62 and mirrored in announcing, -62 and plain in
 * waving.
 */
const paw = (kind: keyof typeof paws, x: number, y: number, angle: number, mirrored = false): string =>
  placed(
    x,
    y,
    toned(paws[kind], 'ember', 3, 'M20 -90 C14 -40 18 -10 12 20 H60 V-90Z') +
      FOLDS[kind],
    { angle, mirrored },
  );

/**
 * The root is at 0, 0 and the tail sweeps up to the right, unless mirrored. Poses draw it first,
 * so that the body hides its blunt root.
 */
const tail = (x: number, y: number, place: Place = {}): string => {
  const outline =
    'M-10 20 C60 60 170 40 186 -50 C196 -110 166 -150 182 -226 C140 -214 98 -166 96 -110 C94 -60 60 -40 -10 -44Z';
  return placed(
    x,
    y,
    toned(
      outline,
      'ember',
      3,
      'M20 60 C110 30 150 0 146 -60 C144 -100 150 -130 170 -180 L230 -100 V80Z',
      path('M60 -146 L108 -128 L120 -146 L140 -122 L156 -144 L176 -118 L230 -140 V-260 H60Z', { fill: PAINTS.ivory[5] }),
      tone('M168 -120 C160 -150 166 -180 186 -230 L230 -200 V-110Z', PAINTS.ivory[3]),
    ),
    place,
  );
};

/**
 * The flying end comes first, so that the wrap around the neck covers the place where it starts.
 * The wrap also hides the coat's top edge at y = -326, so the scarf has to follow the coat.
 */
const scarf = (flying: string): string =>
  toned(flying, 'red', 3, '') + toned('M-82 -346 C-40 -318 40 -318 82 -346 C98 -322 94 -296 78 -286 C38 -262 -38 -262 -78 -286 C-94 -296 -98 -322 -82 -346Z', 'red', 3, 'M-110 -296 C-40 -268 30 -276 50 -350 H120 V-240 H-110Z', drawn('M-60 -318 C-30 -302 10 -300 30 -304', 4, PAINTS.red[1]));

const COAT = 'M-58 -326 C-84 -300 -92 -256 -92 -212 C-102 -158 -124 -112 -132 -62 C-72 -36 72 -36 132 -62 C124 -112 102 -158 92 -212 C92 -256 84 -300 58 -326Z';

/**
 * Follows the coat's lower edge closely and passes its sides by 8, so just the half of the stroke
 * that falls on the cloth is wanted. It is drawn 54 wide and then 46 wide in gold, which leaves a
 * dark rim of 4.
 */
const HEM = 'M-140 -66 C-72 -36 72 -36 140 -66';

/** The scarf's end hangs over one side of it: buttons show on the other. */
const coat = (buttons: 1 | -1): string =>
  toned(
    COAT,
    'night',
    2,
    'M40 -340 C62 -270 44 -210 62 -150 C76 -100 70 -60 66 -20 H160 V-340Z',
    // It opens below the belt.
    path('M2 -200 L-14 -30 H34Z', { fill: BLUE[0] }),
    drawn(HEM, 54),
    drawn(HEM, 46, PAINTS.gold[3]),
    drawn('M2 -320 V-206 L-14 -30 M2 -206 L34 -30', 4),
  ) +
  [-282, -244].map((at) => circle(buttons * 28, at, 9, { fill: PAINTS.gold[4], ...inked })).join('') +
  toned('M-94 -218 C-40 -200 40 -200 94 -218 L96 -192 C40 -174 -40 -174 -96 -192Z', 'brown', 2, 'M40 -230 H120 V-160 H40Z') +
  path('M-16 -210 H18 V-178 H-16Z', { fill: PAINTS.gold[4], ...inked });

/** With one paw up, as if he held the question, and one eyebrow higher than the other: he has a joke. */
const announcing = (): string =>
  tail(-46, -90, { mirrored: true, scale: 1.06 }) +
  boot(-48, -1) +
  boot(46, 1) +
  sleeve([60, -290], [196, -236], [214, -346]) +
  coat(-1) +
  sleeve([-62, -290], [-186, -262], [-112, -196]) +
  paw('fist', -100, -190, 62, true) +
  scarf('M6 -300 C24 -262 18 -226 34 -182 L74 -196 C66 -236 72 -270 62 -312Z') +
  paw('offering', 217, -354, 6) +
  zaffrinsHead(0, -436, { scale: 1.3, angle: -5 }, 'sly');

/** An arm high up in the air for whoever comes or leaves. */
const waving = (): string =>
  tail(46, -90, { scale: 1.06 }) +
  boot(-48, -1) +
  boot(46, 1) +
  sleeve([-60, -290], [-168, -270], [-196, -376]) +
  coat(1) +
  sleeve([62, -290], [176, -262], [112, -196]) +
  paw('fist', 100, -190, -62) +
  scarf('M-6 -300 C-24 -262 -18 -226 -34 -182 L-74 -196 C-66 -236 -72 -270 -62 -312Z') +
  paw('open', -199, -386, -14) +
  zaffrinsHead(4, -436, { scale: 1.3, angle: 5 }, 'glad');

/** Doubled over: one paw holds his belly, the other slaps his knee. */
const roaring = (): string =>
  tail(96, -150, { scale: 1.2, angle: -14 }) +
  boot(-64, -1, -4) +
  boot(88, 1, 4) +
  toned('M-100 -70 C-116 -130 -80 -180 -30 -190 H90 C134 -170 146 -120 126 -66 C94 -52 44 -54 26 -76 L8 -124 L-24 -74 C-44 -54 -84 -56 -100 -70Z', 'brown', 3, 'M40 -200 H160 V-40 H30Z') +
  toned('M60 -330 C110 -370 140 -420 206 -404 C196 -386 196 -366 208 -350 C160 -352 130 -320 96 -296Z', 'red', 3) +
  toned(
    'M-96 -250 C-80 -350 30 -400 112 -352 C186 -306 190 -190 166 -96 C120 -66 20 -76 -70 -120 C-90 -160 -102 -210 -96 -250Z',
    'night',
    2,
    'M100 -380 C150 -300 130 -180 70 -60 H220 V-380Z',
    drawn('M180 -110 C120 -74 20 -84 -80 -130', 54),
    drawn('M180 -110 C120 -74 20 -84 -80 -130', 46, PAINTS.gold[3]),
  ) +
  sleeve([-64, -236], [-70, -130], [6, -170]) +
  paw('fist', 14, -176, 70) +
  sleeve([116, -280], [214, -190], [142, -118]) +
  paw('open', 134, -112, 222) +
  toned('M-40 -336 C10 -366 70 -350 92 -300 C104 -260 90 -226 70 -206 C40 -220 10 -240 -20 -250Z', 'red', 3, 'M70 -340 C80 -290 70 -250 30 -230 L90 -190 H130 V-340Z') +
  zaffrinsHead(-74, -284, { scale: 1.3, angle: -16 }, 'roaring') +
  [
    [-222, -300, -66],
    [-240, -252, -92],
  ]
    .map(([x, y, angle]) => placed(x, y, toned('M0 -22 C12 -6 14 2 14 8 C14 24 -14 24 -14 8 C-14 2 -12 -6 0 -22Z', 'night', 4), { angle }))
    .join('');

/**
 * The keys are the pose names that zaffrin accepts, so an entry added here widens its parameter
 * type too.
 */
const POSES = { announcing, roaring, waving } as const;

/** Zaffrin from his boots to his ears, about 420 wide and 620 high; his feet stand at 0, 0. */
export const zaffrin = (x: number, y: number, pose: keyof typeof POSES, place: Place = {}): string => placed(x, y, POSES[pose](), place);
