/*
 * Starts the game by creating one Game as the module loads.
 */
import { Game } from 'games/zaffrins_flight/Game';

new Game();
