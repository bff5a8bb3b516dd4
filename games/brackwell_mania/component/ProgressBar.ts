/*
 * Draws a fill under a border and sets the fill's width to the share, growing from its fixed left
 * edge.
 */
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';

/** A bar that shows a share of the whole, from 0 to 1. Its pictures come with the hub. */
export class ProgressBar extends Group {
  readonly fullBarWidth: number;
  protected readonly bar: Sprite;
  private _progress = 0;

  constructor(game: Game, progress = 0) {
    super(game, null);
    this.bar = this.add(new Sprite(game, 0, 0, 'progress-bar-fill'));
    const border = this.add(new Sprite(game, 0, 0, 'progress-bar'));
    scaleToBounds(border, game.width * 0.3, game.height * 0.1);
    this.fullBarWidth = border.width * 0.93;
    this.bar.anchor.set(0, 0.5);
    this.bar.height = border.height * 0.75;
    // Centres the fill in the border: at a border width of 100 the fill is 93 wide and starts at
    // 3.5.
    this.bar.x = (border.width - this.fullBarWidth) / 2;
    this.bar.y = border.height / 2;
    this.setProgress(progress);
  }

  setProgress(value: number): void {
    // Callers that add up elapsed time overshoot, so 1.02 shows as 1 and -0.01 as 0.
    this._progress = Math.max(0, Math.min(1, value));
    this.bar.width = this.fullBarWidth * this._progress;
  }
}
