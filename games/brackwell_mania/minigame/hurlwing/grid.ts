import type { Game } from 'engine/Game';

// The maze's grid, in shares of the screen's width or height.
export const TILE_WIDTH = 0.1;
export const TILE_HEIGHT = 0.05;
export const GRID_STARTING_Y = 0.1;
export const TOP_BOUNDARY_Y = 0.15;
export const BOTTOM_BOUNDARY_Y_OFFSET = 0.89;

/** One letter each: `|` and `-` for walls, `S` for the alien's start. */
export type Grid = readonly (readonly string[])[];

export interface LevelData {
  /** 1 to 8. */
  hatchID: number;
  obstacles: Grid;
}

export interface LevelFile {
  tutorial: LevelData;
  levels: LevelData[];
}

export interface Cell {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Where a cell's picture begins. What bumps into it lies one row lower. */
export function cellAt({ width, height }: Game, row: number, column: number): Cell {
  return { x: column * TILE_WIDTH * width, y: (GRID_STARTING_Y + row * TILE_HEIGHT) * height, width: TILE_WIDTH * width, height: TILE_HEIGHT * height };
}
