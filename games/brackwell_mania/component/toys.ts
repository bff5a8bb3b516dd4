import { Easing, type EasingFunction } from 'engine/Easing';

/**
 * Where a movement leads next: how high the toy is above its place, in shares of its height, how wide and tall against
 * its size at rest, and how many degrees it leans.
 */
export type Pose = readonly [ms: number, rise: number, wide: number, tall: number, lean: number, easing: EasingFunction];

/** In units of the portrait's picture, so that one drawn anew may need new ones. */
export interface Eyes {
  /** The middles of the left and the right one. */
  readonly at: readonly [readonly [x: number, y: number], readonly [x: number, y: number]];
  readonly width: number;
  readonly height: number;
  readonly lid: number;
  /** Where nothing hides the left one's rim, in degrees clockwise from the right; the right one is its mirror image. */
  readonly rim?: readonly [from: number, to: number];
}

export interface Toy {
  /** How it comes in, and dances for joy. It ends at rest. */
  readonly entrance: readonly Pose[];
  /** The height about which it turns and stretches, as a share of its picture; its feet unless given. */
  readonly middle?: number;
  /** Without them it stares. */
  readonly eyes?: Eyes;
}

export const soft = Easing.Sine.InOut;
export const rising = Easing.Quad.Out;
export const falling = Easing.Quad.In;
export const even = Easing.Linear;

/** Slinks in low, then stands up. */
const villain: Toy = {
  entrance: [[1, 0, 1.1, 0.7, 12, even], [340, 0, 1.1, 0.7, 12, even], [260, 0, 0.93, 1.1, -5, rising], [200, 0, 1, 1, 0, soft]],
};

/** By their lower-case names: each moves as what it is made of. */
export const TOYS: Readonly<Record<string, Toy | undefined>> = {
  /** Spins, and wobbles upright. */
  corlin: {
    entrance: [
      [70, 0, -1, 1, 6, soft], [70, 0, 1, 1, 8, soft], [80, 0, -1, 1, 8, soft], [95, 0, 1, 1, 6, soft], [120, 0, -1, 1, 2, soft],
      [160, 0, 1, 1, -7, soft], [130, 0, 1, 1, 5, soft], [130, 0, 1, 1, -2, soft], [120, 0, 1, 1, 0, soft],
    ],
    eyes: { at: [[384, 644], [593, 630]], width: 139, height: 176, lid: 0xf6c93c },
  },
  /** Comes out of his shell. */
  grumbo: {
    entrance: [[1, 0, 1.12, 0.72, 0, even], [400, 0, 1.12, 0.72, 0, even], [380, 0, 0.97, 1.05, 0, Easing.Cubic.InOut], [220, 0, 1, 1, 0, soft]],
    eyes: { at: [[452, 467], [628, 467]], width: 142, height: 156, lid: 0x86ba25 },
  },
  /** Draws breath and blows, and the pea rattles. */
  kommo: {
    entrance: [
      [340, 0, 1, 1, -5, rising], [130, 0, 1.07, 0.9, -8, rising], [60, 0.02, 0.96, 1.1, 5, even],
      ...[1, 5, 1, 5, 1].map((lean): Pose => [45, 0.02, 0.96, 1.1, lean, even]), [200, 0, 1, 1, 0, soft],
    ],
    eyes: { at: [[478, 915], [651, 915]], width: 138, height: 156, lid: 0x279f4b, rim: [-44, 278] },
  },
  /** Turns like a windmill. */
  maribet: {
    entrance: [[1, 0, 1, 1, -360, even], [760, 0, 1, 1, 8, Easing.Cubic.Out], [220, 0, 1, 1, 0, soft]],
    middle: 0.5,
    eyes: { at: [[516, 559], [653, 566]], width: 102, height: 128, lid: 0xf3e2b8 },
  },
  /** Hops twice. */
  porcell: {
    entrance: [
      [170, 0.09, 0.95, 1.06, 4, rising], [170, 0, 1, 1, 0, falling], [70, 0, 1.1, 0.88, 0, even],
      [140, 0.05, 0.97, 1.04, -4, rising], [130, 0, 1, 1, 0, falling], [70, 0, 1.07, 0.92, 0, even], [160, 0, 1, 1, 0, soft],
    ],
    eyes: { at: [[387, 721], [609, 721]], width: 111, height: 140, lid: 0xf47a96, rim: [129, 391] },
  },
  /** Floats. */
  tavvi: {
    entrance: [
      [180, 0.02, 1, 1, -9, soft], [230, -0.015, 1, 1, 7, soft], [220, 0.015, 1, 1, -5, soft], [200, -0.005, 1, 1, 3, soft], [170, 0, 1, 1, 0, soft],
    ],
    eyes: { at: [[397, 542], [611, 527]], width: 153, height: 187, lid: 0x47a0ea },
  },
  /** Bounces on his springs. */
  zorbo: {
    entrance: [
      [180, 0.08, 0.92, 1.12, 0, rising], [160, 0, 1, 1, 0, falling], [90, 0, 1.14, 0.78, 0, rising], [150, 0.04, 0.93, 1.14, 0, soft],
      [130, 0, 1.06, 0.9, 0, soft], [120, 0, 0.98, 1.04, 0, soft], [110, 0, 1, 1, 0, soft],
    ],
    eyes: { at: [[440, 786], [607, 774]], width: 132, height: 154, lid: 0x5f4fce },
  },
  grubbet: villain,
  'grubbet-found': villain,
};
