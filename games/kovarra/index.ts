/*
 * Starts the game by constructing it, and keeps no reference to it.
 */
import { Game } from 'games/kovarra/Game';

new Game();
