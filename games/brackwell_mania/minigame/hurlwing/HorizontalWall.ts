/*
 * Covers a wall one row high with double and single pieces, each placed by its middle: one that
 * starts at cell 2 goes to 3 if double, to 2.5 if single.
 */
import type { Game } from 'engine/Game';
import { piecesOf, Wall } from 'games/brackwell_mania/minigame/hurlwing/Wall';

/** From its leftmost cell to the right. */
export class HorizontalWall extends Wall {
  static readonly HEIGHT_SCALE = 1.7;

  constructor(game: Game, row: number, column: number, length: number) {
    super(game, row, column, 1, length);
    for (const { start, isDouble } of piecesOf(length)) {
      this.addPiece(isDouble ? 'obstacleHorizontal' : 'singleObstacle', start + (isDouble ? 1 : 0.5), 0, HorizontalWall.HEIGHT_SCALE);
    }
  }
}
