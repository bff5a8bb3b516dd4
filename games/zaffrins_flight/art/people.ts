import { circle, ellipse, path, placed } from 'tools/art/svg';
import { figure } from './figure';
import { inked, leaf, star } from './frames';
import { INK, PAINTS, lit } from './paint';

interface Place {
  scale?: number;
  angle?: number;
  mirrored?: boolean;
}

const SKIN = PAINTS.ember[5];
const thin = { fill: 'none', stroke: INK, 'stroke-width': 5, 'stroke-linecap': 'round', 'stroke-linejoin': 'round' } as const;

/** The fox's head with flying goggles; 200 wide, its middle at 0, 0. */
export const zaffrinsHead = (x: number, y: number, place: Place = {}, laughing = false): string =>
  placed(
    x,
    y,
    figure('fox', 0, 0, 200, { repaint: { plum: 'ivory', red: 'ember' } }) +
      (laughing
        ? path('M-42 18 Q-30 2 -18 18 M18 18 Q30 2 42 18', { ...thin, 'stroke-width': 8 }) +
          path('M-24 62 Q0 108 24 62Z', { fill: PAINTS.red[2], ...inked }) +
          path('M-12 80 Q0 92 12 80 Q0 70 -12 80Z', { fill: PAINTS.red[4] })
        : '') +
      path('M-72 -26 C-40 -44 40 -44 72 -26 L74 -10 C40 -28 -40 -28 -74 -10Z', { fill: lit('brown', 2), ...inked }) +
      [-32, 32]
        .map(
          (at) =>
            circle(at, -30, 27, { fill: lit('gold', 3), ...inked }) +
            circle(at, -30, 18, { fill: PAINTS.night[3], stroke: INK, 'stroke-width': 3 }) +
            path(`M${at - 10} -32 a11 11 0 0 1 10 -9`, { fill: 'none', stroke: PAINTS.ivory[5], 'stroke-width': 5, 'stroke-linecap': 'round' }),
        )
        .join(''),
    place,
  );

/** Zaffrin from his boots to his ears, about 420 wide and 640 high; his feet stand at 0, 0. */
export function zaffrin(x: number, y: number, place: Place = {}, { laughing = false, holds = '' } = {}): string {
  const tail =
    path('M60 -90 C150 -40 236 -90 214 -190 C200 -250 150 -262 150 -262 C170 -200 130 -150 70 -150Z', { fill: lit('ember', 3), ...inked }) +
    path('M214 -190 C200 -250 150 -262 150 -262 C158 -238 156 -214 146 -196 C168 -206 192 -200 214 -190Z', { fill: lit('ivory', 4), ...inked });
  const boots =
    path('M-72 -60 H-14 V-8 C-14 0 -20 2 -26 2 H-92 C-104 2 -100 -22 -72 -26Z', { fill: lit('brown', 2), ...inked }) +
    path('M72 -60 H14 V-8 C14 0 20 2 26 2 H92 C104 2 100 -22 72 -26Z', { fill: lit('brown', 2), ...inked });
  const coat =
    path('M-70 -330 C-104 -230 -118 -130 -112 -52 C-60 -30 60 -30 112 -52 C118 -130 104 -230 70 -330Z', { fill: lit('night', 2), ...inked }) +
    path('M0 -320 V-40', { ...thin, 'stroke-width': 4 }) +
    [-250, -196, -142].map((at) => circle(-22, at, 9, { fill: PAINTS.gold[4], ...inked }) + circle(22, at, 9, { fill: PAINTS.gold[4], ...inked })).join('') +
    path('M-104 -96 C-60 -76 60 -76 104 -96 L106 -72 C60 -52 -60 -52 -108 -72Z', { fill: lit('gold', 3), ...inked });
  const arms =
    path('M-66 -306 C-130 -280 -158 -210 -150 -170 L-112 -166 C-112 -196 -92 -226 -62 -240Z', { fill: lit('night', 2), ...inked }) +
    circle(-131, -158, 23, { fill: lit('ember', 3), ...inked }) +
    path('M66 -306 C130 -280 158 -210 150 -170 L112 -166 C112 -196 92 -226 62 -240Z', { fill: lit('night', 2), ...inked }) +
    circle(131, -158, 23, { fill: lit('ember', 3), ...inked });
  const scarf =
    path('M44 -320 C90 -300 130 -330 176 -300 C150 -290 150 -276 162 -262 C120 -270 84 -270 40 -284Z', { fill: lit('red', 3), ...inked }) +
    path('M-78 -344 C-40 -316 40 -316 78 -344 C92 -320 88 -300 74 -290 C36 -268 -36 -268 -74 -290 C-88 -300 -92 -320 -78 -344Z', { fill: lit('red', 3), ...inked });
  return placed(x, y, tail + boots + coat + arms + scarf + zaffrinsHead(0, -440, { scale: 1.28 }, laughing) + holds, place);
}

/** The face of Sprell with her leaves and red-brown bun; 150 wide and 190 high, her chin at 0, 0. */
const sprellsFace = (): string =>
  circle(0, -154, 30, { fill: lit('ember', 2), ...inked }) +
  path('M-72 -62 C-84 -148 84 -148 72 -62 C78 -42 70 -22 60 -18 L-60 -18 C-70 -22 -78 -42 -72 -62Z', { fill: lit('ember', 2), ...inked }) +
  circle(-62, -58, 13, { fill: SKIN, ...inked }) +
  circle(62, -58, 13, { fill: SKIN, ...inked }) +
  path('M-60 -70 C-60 -18 -30 0 0 0 C30 0 60 -18 60 -70 C60 -108 -60 -108 -60 -70Z', { fill: SKIN, ...inked }) +
  path('M-64 -66 C-60 -128 60 -128 64 -66 C44 -76 22 -90 12 -104 C0 -84 -36 -70 -64 -66Z', { fill: lit('ember', 2), ...inked }) +
  ellipse(-24, -50, 7, 10, { fill: INK }) +
  ellipse(24, -50, 7, 10, { fill: INK }) +
  circle(-26, -54, 2.6, { fill: PAINTS.ivory[5] }) +
  circle(22, -54, 2.6, { fill: PAINTS.ivory[5] }) +
  path('M-14 -28 Q0 -14 14 -28', thin) +
  circle(-40, -34, 9, { fill: PAINTS.ember[4] }) +
  circle(40, -34, 9, { fill: PAINTS.ember[4] }) +
  leaf(-22, -122, 46, -150) +
  leaf(18, -126, 46, -30) +
  circle(-2, -124, 9, { fill: PAINTS.red[3], ...inked });

const wing = (turn: number, length: number, side: number): string =>
  placed(
    side * 18,
    -40,
    ellipse(length / 2, 0, length / 2, length / 4.4, { fill: lit('night', 4), ...inked }) +
      path(`M14 0 H${length * 0.8} M${length * 0.4} 0 L${length * 0.66} ${-length * 0.12} M${length * 0.4} 0 L${length * 0.66} ${length * 0.12}`, {
        ...thin,
        'stroke-width': 3,
      }),
    { angle: side > 0 ? turn : 180 - turn },
  );

/** Sprell's head before her wings, for small places: 250 wide and 200 high, her chin at 0, 0. */
export const sprellsHead = (x: number, y: number, place: Place = {}): string =>
  placed(x, y, wing(-32, 122, 1) + wing(6, 96, 1) + wing(-32, 122, -1) + wing(6, 96, -1) + sprellsFace(), place);

/** Sprell the fairy, about 360 wide and 460 high; she hovers with her waist at 0, 0. */
export function sprell(x: number, y: number, place: Place = {}): string {
  const wings = wing(-40, 190, 1) + wing(14, 130, 1) + wing(-40, 190, -1) + wing(14, 130, -1);
  const legs =
    path('M-14 70 C-20 110 -34 130 -26 164 M16 70 C22 104 10 132 26 156', { ...thin, 'stroke-width': 24 }) +
    path('M-14 70 C-20 110 -34 130 -26 164 M16 70 C22 104 10 132 26 156', { ...thin, stroke: SKIN, 'stroke-width': 16 }) +
    leaf(-42, 176, 44, -20) +
    leaf(12, 166, 44, -10);
  const arms =
    path('M-26 -28 C-60 -20 -74 0 -96 -14 M26 -28 C56 -34 74 -50 92 -84', { ...thin, 'stroke-width': 22 }) +
    path('M-26 -28 C-60 -20 -74 0 -96 -14 M26 -28 C56 -34 74 -50 92 -84', { ...thin, stroke: SKIN, 'stroke-width': 14 }) +
    star(104, -104, 26, 'gold', 12);
  const dress =
    path('M-26 -44 C-8 -34 8 -34 26 -44 C34 -10 52 40 70 70 L44 66 L34 90 L14 70 L0 96 L-14 70 L-34 90 L-44 66 L-70 70 C-52 40 -34 -10 -26 -44Z', { fill: lit('moss', 3), ...inked }) +
    path('M-32 2 C-10 12 10 12 32 2 L35 14 C10 24 -10 24 -36 14Z', { fill: lit('gold', 3), ...inked }) +
    path('M-26 30 L-32 62 M0 34 V70 M26 30 L32 62', { ...thin, stroke: PAINTS.moss[1], 'stroke-width': 4 });
  return placed(x, y, wings + legs + arms + dress + placed(0, -42, sprellsFace()), place);
}

/** Who flies along: a face in Sprell's manner, 130 wide, its chin at 0, 0. */
export function passenger(x: number, y: number, look: 'girl' | 'boy' | 'grandmother', place: Place = {}): string {
  const [skin, cheeks, hair] = {
    girl: [PAINTS.ember[5], PAINTS.ember[4], lit('gold', 2)],
    boy: [PAINTS.brown[3], PAINTS.ember[3], lit('brown', 1)],
    grandmother: [PAINTS.brown[5], PAINTS.ember[4], lit('stone', 4)],
  }[look];
  const behind = {
    girl: [-1, 1].map((side) => ellipse(side * 74, -40, 20, 32, { fill: hair, ...inked }) + circle(side * 62, -66, 8, { fill: PAINTS.red[3], ...inked })).join(''),
    boy: '',
    grandmother: circle(0, -138, 26, { fill: hair, ...inked }),
  }[look];
  const fringe = {
    girl: 'M-62 -66 C-60 -132 60 -132 62 -66 C40 -82 10 -94 0 -108 C-10 -94 -40 -82 -62 -66Z',
    boy: 'M-60 -62 C-84 -80 -70 -112 -50 -108 C-46 -134 -14 -136 -4 -122 C12 -138 44 -132 48 -108 C72 -110 82 -78 60 -62 C54 -84 30 -92 0 -88 C-30 -92 -54 -84 -60 -62Z',
    grandmother: 'M-62 -62 C-64 -130 64 -130 62 -62 C50 -92 20 -98 0 -98 C-20 -98 -50 -92 -62 -62Z',
  }[look];
  return placed(
    x,
    y,
    behind +
      path('M-58 -66 C-58 -18 -30 0 0 0 C30 0 58 -18 58 -66 C58 -104 -58 -104 -58 -66Z', { fill: skin, ...inked }) +
      path(fringe, { fill: hair, ...inked }) +
      ellipse(-22, -50, 6, 9, { fill: INK }) +
      ellipse(22, -50, 6, 9, { fill: INK }) +
      path('M-15 -28 Q0 -10 15 -28Z', { ...thin, fill: PAINTS.red[2], 'stroke-width': 4 }) +
      circle(-38, -34, 9, { fill: cheeks }) +
      circle(38, -34, 9, { fill: cheeks }) +
      (look === 'grandmother' ? [-22, 22].map((at) => circle(at, -50, 17, { ...thin, 'stroke-width': 4 })).join('') + path('M-5 -52 H5', { ...thin, 'stroke-width': 4 }) : ''),
    place,
  );
}
