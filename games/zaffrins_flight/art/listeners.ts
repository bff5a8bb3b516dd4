/*
 * Draws an owl, a rabbit and a hedgehog as SVG strings, each in a calm and a laughing pose chosen
 * by one flag. The large outlines are shared by both poses; the flag changes features, adds limbs
 * or turns parts about a pivot. Parts are joined from back to front, so moving a string changes
 * what covers what. Each animal is drawn around its own 0, 0 and only then placed at x, y.
 */
import { circle, ellipse, path, placed } from 'tools/art/svg';
import { inked } from './frames';
import { INK, PAINTS } from './paint';
import { drawn, toned } from './toned';

// Zaffrin's listeners sit before him with their backs half to us, and look up at him. When he laughs, so do they.

const laughingEye = (x: number, y: number, size: number): string => drawn(`M${x - size} ${y + size * 0.4} Q${x} ${y - size} ${x + size} ${y + size * 0.4}`, 6);

/** On the left: turned to the upper right. About 200 wide and 250 high, its claws at 0, 0. */
export const owl = (x: number, y: number, laughs: boolean): string => {
  // The pupil is shifted to the upper right to give the gaze its direction. For radius 25 it lies
  // 7 right and 7.5 up with radius 13, so it reaches about 23 from the centre and stays within the
  // gold. A laugh puts a closed, curved lid there instead, half as large as the eye.
  const eye = (at: number, up: number, radius: number): string =>
    circle(at, up, radius, { fill: PAINTS.gold[4], ...inked }) +
    (laughs ? laughingEye(at, up, radius * 0.5) : circle(at + radius * 0.28, up - radius * 0.3, radius * 0.52, { fill: INK }) + circle(at + radius * 0.44, up - radius * 0.5, radius * 0.17, { fill: PAINTS.ivory[5] }));
  // Written in the owl's own coordinates. Two nested `placed` calls below move the shoulder at
  // -62, -110 to 0, 0, turn the wing there and move it back, so a laugh lifts it by 48 about the
  // shoulder; at angle 0 the two shifts cancel out.
  const wing = 'M-62 -128 C-104 -100 -104 -34 -60 -10 C-36 -30 -30 -90 -62 -128Z';
  // The claws are stroked in ink at width 15 and again in colour at 7, which leaves an edge of 4
  // on both sides. They come first so that the body hides their upper ends. The head has its own
  // origin at 0, -150, so it tilts about the neck and not about the claws.
  return placed(
    x,
    y,
    path('M-24 -8 V8 M-10 -8 V8 M22 -8 V8 M36 -8 V8', { stroke: INK, 'stroke-width': 15, 'stroke-linecap': 'round' }) +
      path('M-24 -8 V8 M-10 -8 V8 M22 -8 V8 M36 -8 V8', { stroke: PAINTS.ember[3], 'stroke-width': 7, 'stroke-linecap': 'round' }) +
      toned('M-66 -130 C-96 -60 -70 0 4 0 C76 0 96 -60 72 -130Z', 'brown', 3, 'M-100 -20 C-20 -30 40 -40 60 -140 H120 V20 H-100Z', path('M10 -120 C74 -130 92 -60 60 -14 C20 -20 4 -70 10 -120Z', { fill: PAINTS.brown[5] }), drawn('M36 -92 q8 8 16 0 M30 -68 q8 8 16 0 M54 -68 q8 8 16 0 M40 -44 q8 8 16 0', 4, PAINTS.brown[2])) +
      placed(
        0,
        -150,
        toned('M-66 20 C-80 -30 -74 -56 -70 -92 C-48 -86 -34 -76 -20 -68 C0 -74 24 -78 42 -76 C54 -88 66 -98 82 -104 C84 -76 86 -56 80 -20 C76 20 48 44 8 44 C-30 44 -56 40 -66 20Z', 'brown', 2, 'M-70 30 C0 40 50 20 70 -40 H110 V60 H-90Z', path('M-18 -44 C20 -56 60 -52 74 -30 C78 10 50 34 26 32 C-6 32 -28 0 -18 -44Z', { fill: PAINTS.brown[4] })) +
          eye(10, -16, 25) +
          eye(58, -22, 20) +
          (laughs ? toned('M34 0 C40 -4 50 -4 54 0 C56 20 50 28 44 30 C36 26 30 16 34 0Z', 'red', 2) + path('M30 0 C36 -14 52 -14 58 -2 L46 6Z', { fill: PAINTS.gold[3], ...inked }) : path('M30 -6 C36 -14 48 -14 54 -8 L48 14Z', { fill: PAINTS.gold[3], ...inked })),
        { angle: laughs ? -14 : 6 },
      ) +
      placed(-62, -110, placed(62, 110, toned(wing, 'brown', 2, '', drawn('M-80 -66 q10 10 22 4 M-76 -40 q10 8 20 2', 4, PAINTS.brown[1]))), { angle: laughs ? 48 : 0 }),
  );
};

/** In the middle, its back to us: ears up while it listens, apart when it laughs. About 150 wide and 260 high. */
export const rabbit = (x: number, y: number, laughs: boolean): string => {
  // Only the place and the angle change with the side, not the shape, so the shade stays on the
  // right of both ears, as the light demands. The angle is multiplied by the side to make them
  // lean apart: 9 each way while calm, 40 when laughing.
  const ear = (side: 1 | -1): string =>
    placed(side * 18, -176, toned('M-14 14 C-24 -30 -22 -84 0 -96 C22 -84 24 -30 14 14Z', 'ivory', 4, 'M4 -110 C10 -60 10 -20 2 30 H40 V-110Z'), { angle: side * (laughs ? 40 : 9) });
  // The ears come first because the head has to cover their roots. The raised arms exist only in
  // the laughing pose and come last, over the body's edge.
  return placed(
    x,
    y,
    ear(-1) +
      ear(1) +
      toned('M-62 0 C-88 -50 -62 -112 0 -116 C62 -112 88 -50 62 0 C30 10 -30 10 -62 0Z', 'ivory', 4, 'M30 -130 C56 -70 50 -30 20 14 H110 V-130Z', drawn('M-40 -8 C-58 -30 -52 -54 -34 -62 M40 -8 C58 -30 52 -54 34 -62', 4)) +
      toned('M-52 -142 C-52 -186 52 -186 52 -142 C64 -128 56 -100 34 -98 C14 -92 -14 -92 -34 -98 C-56 -100 -64 -128 -52 -142Z', 'ivory', 4, 'M26 -190 C44 -140 40 -110 10 -90 H90 V-190Z') +
      toned('M-28 -20 C-38 -34 -24 -48 -14 -46 C-8 -58 10 -58 16 -46 C30 -46 36 -30 28 -20 C32 -6 16 4 4 0 C-10 6 -32 -4 -28 -20Z', 'ivory', 5, 'M10 -70 C20 -40 14 -10 -6 10 H60 V-70Z') +
      (laughs ? toned('M58 -70 C80 -90 98 -120 88 -136 C72 -146 56 -116 44 -96Z', 'ivory', 4) + toned('M-58 -70 C-80 -90 -98 -120 -88 -136 C-72 -146 -56 -116 -44 -96Z', 'ivory', 4) : ''),
    { angle: laughs ? 7 : 0 },
  );
};

/** On the right: turned to the upper left, or rolling on its back. About 240 wide and 190 high. */
export const hedgehog = (x: number, y: number, laughs: boolean): string => {
  // The spiny back lies beneath the face and belly, whose outline then covers its left edge.
  const spikes = 'M-40 -128 L-22 -150 L-6 -142 L10 -166 L26 -148 L48 -166 L58 -142 L84 -150 L88 -124 L112 -122 L108 -96 L130 -84 L116 -62 L134 -42 L114 -28 L122 -6 C70 6 20 4 -20 -2 C-52 -40 -56 -90 -40 -128Z';
  const body =
    toned(spikes, 'brown', 2, 'M-40 -20 C30 -20 90 -50 96 -150 H160 V20 H-60Z', drawn('M2 -118 l10 -16 M38 -116 l12 -16 M68 -100 l14 -12 M20 -84 l10 -16 M54 -74 l14 -12 M84 -62 l16 -8 M34 -46 l12 -12 M70 -34 l16 -8', 5, PAINTS.brown[4])) +
    toned('M-118 -92 C-124 -102 -108 -112 -98 -104 C-84 -128 -44 -134 -30 -112 C-16 -90 -14 -30 -18 -4 C-50 4 -74 -8 -74 -40 C-92 -52 -112 -76 -118 -92Z', 'brown', 5, 'M-90 -56 C-60 -60 -40 -80 -34 -120 H0 V10 H-90Z') +
    circle(-114, -100, 11, { fill: INK }) +
    toned('M-48 -116 C-54 -140 -20 -142 -22 -114 C-26 -104 -42 -104 -48 -116Z', 'brown', 4) +
    (laughs ? laughingEye(-70, -92, 11) + toned('M-96 -66 C-84 -62 -74 -66 -68 -74 C-60 -54 -74 -40 -86 -50Z', 'red', 2) : ellipse(-72, -96, 8, 11, { fill: INK }) + circle(-75, -101, 3, { fill: PAINTS.ivory[5] }) + drawn('M-96 -66 C-86 -62 -76 -66 -70 -72', 5)) +
    ellipse(-50, -70, 10, 7, { fill: PAINTS.ember[4] }) +
    toned('M-76 -8 C-78 -24 -44 -26 -40 -8 C-40 4 -74 4 -76 -8Z', 'brown', 4) +
    toned('M54 -4 C54 -18 88 -18 90 -4 C90 6 56 6 54 -4Z', 'brown', 4);
  // The shift by -60 and back makes 60, 0 the pivot, a point on the ground under the back, so a
  // laugh tips the whole animal by 10 without moving it off its place.
  return placed(x, y, laughs ? placed(60, 0, placed(-60, 0, body), { angle: 10 }) : body);
};
