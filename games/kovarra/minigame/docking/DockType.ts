/** The ports' shapes. Each names the port's pictures and its reticle. */
export class DockType {
  static readonly STAR = 'star';
  static readonly DIAMOND = 'diamond';
  static readonly HEXAGON = 'hexagon';
  static readonly PENTAGON = 'pentagon';
  static readonly TRIANGLE = 'triangle';
}

export type DockTypeValue = (typeof DockType)[Exclude<keyof typeof DockType, 'prototype'>];

export const DOCK_TYPES: readonly DockTypeValue[] = [DockType.STAR, DockType.DIAMOND, DockType.HEXAGON, DockType.PENTAGON, DockType.TRIANGLE];
