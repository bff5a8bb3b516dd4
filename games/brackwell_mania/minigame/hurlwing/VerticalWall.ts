/*
 * Builds a one-column wall from double pieces, plus a single one if the length is odd.
 */
import type { Game } from 'engine/Game';
import { piecesOf, Wall } from 'games/brackwell_mania/minigame/hurlwing/Wall';

/** From its top cell down. */
export class VerticalWall extends Wall {
  /**
   * With the 0.3 offset of each piece, 2.7 ends at 3 cells, level with the box's bottom.
   */
  static readonly VERTICAL_HEIGHT_SCALE = 2.7;
  static readonly SINGLE_HEIGHT_SCALE = 1.7;

  constructor(game: Game, row: number, column: number, length: number) {
    super(game, row, column, length, 1);
    for (const { start, isDouble } of piecesOf(length)) {
      if (isDouble) this.addPiece('obstacleVertical', 0.5, start, VerticalWall.VERTICAL_HEIGHT_SCALE);
      else this.addPiece('singleObstacle', 0.5, start, VerticalWall.SINGLE_HEIGHT_SCALE);
    }
  }
}
