/*
 * Picks the wall class for an obstacle type and builds it, so callers needn't know the classes.
 */
import type { Game } from 'engine/Game';
import { HorizontalWall } from 'games/brackwell_mania/minigame/hurlwing/HorizontalWall';
import { VerticalWall } from 'games/brackwell_mania/minigame/hurlwing/VerticalWall';
import type { Wall } from 'games/brackwell_mania/minigame/hurlwing/Wall';

export enum ObstacleType {
  VERTICAL_WALL = 0,
  HORIZONTAL_WALL = 1,
}

const KINDS = { [ObstacleType.VERTICAL_WALL]: VerticalWall, [ObstacleType.HORIZONTAL_WALL]: HorizontalWall };

export class ObstacleFactory {
  static makeObstacle(game: Game, type: ObstacleType, length: number, row: number, column: number): Wall | undefined {
    // A type without an entry gives undefined, which callers must handle. The length moves from
    // first to last in the constructor call.
    const Kind = KINDS[type];
    return Kind && new Kind(game, row, column, length);
  }
}
