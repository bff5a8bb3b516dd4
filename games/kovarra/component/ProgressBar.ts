import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import type { Game as EngineGame } from 'engine/Game';

const WIDTH = 700;
const HEIGHT = 80;

/** A bar that is filled from the left. */
export class ProgressBar extends Group {
  private readonly fill: Graphics;

  constructor(game: EngineGame, progress = 0, backFillColor = 0x000000, backFillAlpha = 0.5) {
    super(game);
    const back = this.add(new Graphics(game));
    back.beginFill(backFillColor, backFillAlpha);
    back.rect(0, 0, WIDTH, HEIGHT);
    back.endFill();
    this.fill = this.add(new Graphics(game));
    this.fill.beginFill(0x52e8e5);
    this.fill.rect(0, 0, WIDTH, HEIGHT);
    this.fill.endFill();
    this.progress = progress;
  }

  /** From 0 to 1. */
  get progress(): number {
    return this.fill.scale.x;
  }
  set progress(value: number) {
    this.fill.scale.x = value;
  }
}

export class SimpleProgressBar extends ProgressBar {}

export class ProgressBarWithTextFrame extends ProgressBar {}
