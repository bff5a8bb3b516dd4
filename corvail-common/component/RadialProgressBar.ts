import type { Game } from 'engine/Game';
import { Graphics } from 'engine/display/Graphics';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';

const RADIANS = Math.PI / 180;

/** An arc that grows to a full circle. It always shows its two angles as they are, whoever changes them. */
export class RadialProgressBar extends Graphics {
  /** In degrees, clockwise from the right; -90 is the top. */
  angleMin: number;
  angleMax: number;

  constructor(
    game: Game,
    x: number,
    y: number,
    public color = 0xffffff,
    public lineThicknessPx = 32,
    public radiusPx = 100,
    startAngleOffset = 0,
  ) {
    super(game, x, y);
    this.angleMin = startAngleOffset;
    this.angleMax = startAngleOffset;
  }

  /** Closes the circle in that time, from where the arc ends now. */
  async loop(timeToLoopInMs: number): Promise<void> {
    await this.sweepTo(this.angleMin + 360, timeToLoopInMs);
  }

  override update(): void {
    super.update();
    this.clear();
    this.lineStyle(this.lineThicknessPx, this.color, 1);
    this.arc(0, 0, this.radiusPx, this.angleMin * RADIANS, this.angleMax * RADIANS);
    this.endFill();
  }

  protected async sweepTo(angleMax: number, duration: number): Promise<void> {
    this.game.tweens.stopAllOf(this);
    await PromiseUtil.tween(this.game, this.game.tweens.to(this, { angleMax }, { duration }));
  }
}
