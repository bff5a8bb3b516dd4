// The players see the screen lying on its side, its left edge up: all pictures and texts are turned by this.
export const TURN = -90;

export const NUM_LANES = 3;
/** The score's icon, in shares of the screen. Collected fuel cells fly there. */
export const SCORE_X_POS = 0.1;
export const SCORE_Y_POS = 0.93;
/** Where the ship stands, in shares of the screen's width. */
export const SHIP_X_POS = 0.9;
/** Screen widths a second. */
export const GRID_SCROLL_SPEED = 0.4;
/** From this pitch on the phone is tilted, in radians. */
export const MOVEMENT_PITCH = 0.4;
/** So far from upright, in radians, may a phone be that counts as raised to the forehead. */
export const REORIENTATION_DEAD_ZONE_VALUE = 0.5;
