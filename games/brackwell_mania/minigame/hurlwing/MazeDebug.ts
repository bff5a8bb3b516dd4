/*
 * Draws a red grid once on construction and, on each show, translucent green boxes over the bodies
 * passed in, along with the round number. Two configuration flags decide separately what appears:
 * one for grid and boxes, one for the number.
 */
import type { Body } from 'engine/Body';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import type { Game } from 'engine/Game';
import { TILE_HEIGHT, TILE_WIDTH, TOP_BOUNDARY_Y } from 'games/brackwell_mania/minigame/hurlwing/grid';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';

/**
 * Ten columns of 0.1 fill the width; fifteen rows of 0.05 reach from 0.15 to 0.9 of the height.
 */
const COLUMNS = 10;
const ROWS = 15;

/** For developers: the grid and what bumps, and which level it is, each if the configuration asks for it. */
export class MazeDebug extends Group {
  private readonly boxes: Graphics;
  private readonly round: Text;

  constructor(game: Game) {
    super(game);
    const { width, height } = game;
    const grid = this.add(new Graphics(game));
    this.boxes = this.add(new Graphics(game));
    this.round = this.add(new Text(game, 0.9 * width, 20, '', { fontSize: 50, fill: 'red' }));
    if (!BrackwellConfig.Instance.drawDebugOverlays) return;
    grid.lineStyle(2, 0xff0000);
    // One row below GRID_STARTING_Y, because the boxes that bump lie a row lower than the
    // pictures.
    const top = TOP_BOUNDARY_Y * height;
    const draw = (fromX: number, fromY: number, toX: number, toY: number): void => {
      grid.moveTo(fromX, fromY);
      grid.lineTo(toX, toY);
    };
    for (let column = 0; column < COLUMNS; column++) draw(column * TILE_WIDTH * width, top, column * TILE_WIDTH * width, height);
    for (let row = 0; row < ROWS; row++) draw(0, top + row * TILE_HEIGHT * height, width, top + row * TILE_HEIGHT * height);
  }

  /**
   * True if either flag is set, as each one alone gives show something to display.
   */
  static get isWanted(): boolean {
    const { drawDebugOverlays, testAllZorboLevels } = BrackwellConfig.Instance;
    return drawDebugOverlays || testAllZorboLevels;
  }

  show(bodies: readonly Body[], round: number): void {
    const { drawDebugOverlays, testAllZorboLevels } = BrackwellConfig.Instance;
    if (testAllZorboLevels) this.round.text = round;
    if (!drawDebugOverlays) return;
    // Without this, the boxes of earlier calls would stay beneath the new ones.
    this.boxes.clear();
    this.boxes.beginFill(0x00ff00, 0.4);
    for (const { box } of bodies) this.boxes.rect(box.x, box.y, box.width, box.height);
    this.boxes.endFill();
  }
}
