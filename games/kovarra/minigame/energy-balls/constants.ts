/** The sign of a canister's way. */
export enum Direction {
  UP = -1,
  DOWN = 1,
}

export const BLUE_COLOR = 0x00cbfe;
export const RED_COLOR = 0xef2731;
