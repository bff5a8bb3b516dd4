/*
 * Sizes a bar by the measurements of its frame picture: 2.5% of the width stays free at either
 * side, and the progress scales the 95% between. The back fill takes its place and height from the
 * bar but has the full width, so it is redrawn when the bar is placed, not when the progress
 * changes. A subclass calls `placeBar` after the base constructor, because it needs the frame and
 * the bar.
 */
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';

/** A bar in a frame, filled from the left. Its subclasses say where in the frame it lies. */
export class ProgressBar extends Group {
  readonly border: Sprite;
  readonly fullBarWidth: number;
  readonly bar: Sprite;
  readonly backFill: Graphics;
  private _progress: number;

  constructor(
    game: EngineGame, progress = 0, progressBarFrameKey = 'progress-bar-border', private readonly backFillColor = 0x000000, private readonly backFillAlpha = 1,
  ) {
    super(game);
    this.backFill = this.add(new Graphics(game));
    this.bar = this.add(new Sprite(game, 0, 0, 'progress-bar-inner'));
    this.border = this.add(new Sprite(game, 0, 0, progressBarFrameKey));
    this.fullBarWidth = this.border.width * 0.95;
    // With its left edge fixed, a change of width moves only the right end. The vertical anchor
    // makes `y` the middle of the bar, as `placeBar` expects.
    this.bar.anchor.set(0, 0.5);
    this.bar.x = this.border.width * 0.025;
    this._progress = progress;
    this.bar.width = this.fullBarWidth * progress;
    this.drawBackFill();
  }

  /** From 0 to 1. */
  get progress(): number {
    return this._progress;
  }

  set progress(value: number) {
    this._progress = Math.min(1, Math.max(0, value));
    this.bar.width = this.fullBarWidth * this._progress;
  }

  /** In shares of the frame's height. */
  protected placeBar(height: number, middle: number): void {
    this.bar.height = this.border.height * height;
    this.bar.y = this.border.height * middle;
    this.drawBackFill();
  }

  private drawBackFill(): void {
    // The constructor has already drawn once, before a subclass placed the bar; that first
    // rectangle has to go.
    this.backFill.clear();
    this.backFill.beginFill(this.backFillColor, this.backFillAlpha);
    this.backFill.rect(this.bar.x, this.bar.top, this.fullBarWidth, this.bar.height);
    this.backFill.endFill();
  }
}

export class SimpleProgressBar extends ProgressBar {
  constructor(game: EngineGame, progress?: number, backFillColor?: number, backFillAlpha?: number) {
    super(game, progress, 'progress-bar-border-simple', backFillColor, backFillAlpha);
    this.placeBar(0.7, 0.5);
  }
}

/** Leaves the upper part of its frame to a caption. */
export class ProgressBarWithTextFrame extends ProgressBar {
  constructor(game: EngineGame, progress?: number, backFillColor?: number, backFillAlpha?: number) {
    super(game, progress, 'progress-bar-border', backFillColor, backFillAlpha);
    // In a frame 100 high this gives a bar 36.5 high around 70.5, so from 52.25 to 88.75.
    this.placeBar(0.365, 0.705);
  }
}
