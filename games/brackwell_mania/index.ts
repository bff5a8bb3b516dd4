/*
 * Starts the game; constructing it is enough, so no reference is kept.
 */
import { Game } from 'games/brackwell_mania/Game';

new Game();
