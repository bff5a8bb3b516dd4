/** How long a page takes to turn. */
export const TURN_ANIMATION_DURATION_MS = 500;
