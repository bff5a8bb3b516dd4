/**
 * Names the two directions by number; LEFT is 0, hence falsy.
 */
export enum TurnDirection {
  LEFT = 0,
  RIGHT = 1,
}
