import type { Body } from 'engine/Body';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { Rectangle } from 'engine/geometry';
import { type Cell, cellAt } from 'games/brackwell_mania/minigame/hurlwing/grid';

/** Pieces rise above what bumps into them, from there on. In heights of a cell. */
const PIECE_TOP = 0.3;

/** A straight wall. It stands where its first cell's picture begins, and carries its pieces. */
export abstract class Wall extends Sprite {
  readonly body: Body;
  protected readonly cell: Cell;

  constructor(game: Game, row: number, column: number, rows: number, columns: number) {
    const cell = cellAt(game, row, column);
    super(game, cell.x, cell.y);
    this.cell = cell;
    this.body = game.physics.add(this, { box: new Rectangle(0, cell.height, columns * cell.width, rows * cell.height) });
  }

  /** Places and height in cells. */
  protected addPiece(key: string, middle: number, row: number, height: number): void {
    const { cell, game } = this;
    const piece = this.add(new Sprite(game, middle * cell.width, (row + PIECE_TOP) * cell.height, key));
    piece.anchor.set(0.5, 0);
    const scale = (height * cell.height) / piece.naturalHeight;
    // Where cells are low it stays as wide as they are: the alien doesn't get through a gap either.
    piece.scale.set(Math.max(1, scale), scale);
    // Each at its own pace, so that neighbours don't move in step.
    piece.animations.add('idle', [0, 1, 2, 3, 4, 5], game.random.integer(8, 12), true).play();
  }
}

/** Where the pieces of a wall begin, and which of them take two cells: all but the last one of an odd length. */
export function piecesOf(length: number): { start: number; isDouble: boolean }[] {
  return Array.from({ length: Math.ceil(length / 2) }, (_, index) => ({ start: 2 * index, isDouble: 2 * index + 1 < length }));
}
