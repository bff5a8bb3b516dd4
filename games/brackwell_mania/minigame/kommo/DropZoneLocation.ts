/** The four zones, which are also the ways that a button can send the soldier, and his place between them. */
export const DropZoneLocation = {
  UP: 'UP',
  DOWN: 'DOWN',
  LEFT: 'LEFT',
  RIGHT: 'RIGHT',
  MIDDLE: 'MIDDLE',
} as const;

export type Place = keyof typeof DropZoneLocation;
export type Direction = Exclude<Place, 'MIDDLE'>;

export const DIRECTIONS: readonly Direction[] = ['UP', 'DOWN', 'LEFT', 'RIGHT'];
export const OPPOSITE: Readonly<Record<Direction, Direction>> = { UP: 'DOWN', DOWN: 'UP', LEFT: 'RIGHT', RIGHT: 'LEFT' };
