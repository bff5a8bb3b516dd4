/*
 * Counts milliseconds down from frame to frame and draws what is left as the width of a strip.
 * `start` and `stop` merely switch the counting, which `update` does; at zero it stops itself and
 * then dispatches `timeUpSignal`.
 */
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { TileSprite } from 'engine/display/TileSprite';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';

/** A strip that shrinks while the time runs. One bar counts down once; make a new one for the next time. */
export class TimerBar extends Group {
  readonly timeUpSignal = new EngineSignal<[]>();
  timeRemainingMS: number;
  private readonly timeBarForeground: TileSprite;
  /**
   * Kept apart because the foreground's own width shrinks; each frame's width is worked out from
   * this one. It must be set before `strip` is called.
   */
  private readonly fullWidth: number;
  private _isRunning = false;

  constructor(game: EngineGame, readonly timeAllocatedMS: number) {
    super(game);
    this.timeRemainingMS = timeAllocatedMS;
    const icon = new Sprite(game, 0, 0, 'timerbar-icon');
    icon.height = game.height * 0.04;
    icon.scale.x = icon.scale.y;
    icon.left = game.width * 0.005;
    const left = icon.right - icon.width * 0.1;
    this.fullWidth = game.width - left;
    // The order of the keys is the order of the layers: the timer lies on the frame, and the icon,
    // added later, over their left end.
    const [, foreground] = ['timerbar-frame-tile', 'timerbar-timer'].map((key) => this.add(this.strip(key, left)));
    this.timeBarForeground = foreground;
    this.add(icon).centerY = foreground.centerY;
    icon.animations.add('tick', [0, 1], 2, true);
    icon.animations.play('tick');
  }

  get isRunning(): boolean {
    return this._isRunning;
  }

  /** Also goes on after `stop`. */
  start(): void {
    this._isRunning = true;
  }

  stop(): void {
    this._isRunning = false;
  }

  override update(): void {
    super.update();
    if (!this._isRunning) return;
    this.timeRemainingMS -= this.game.time.elapsed;
    // With 15000 of 60000 ms left, it is a quarter of the full width. The last frame usually
    // overshoots, hence the floor at 0.
    this.timeBarForeground.width = (this.fullWidth * Math.max(0, this.timeRemainingMS)) / this.timeAllocatedMS;
    if (this.timeRemainingMS > 0) return;
    // Before the dispatch, so that listeners find the bar at rest and the next frame doesn't
    // dispatch again.
    this.stop();
    this.timeUpSignal.dispatch();
  }

  override destroy(): void {
    this.timeUpSignal.dispose();
    super.destroy();
  }

  private strip(key: string, left: number): TileSprite {
    const height = this.game.height * 0.037;
    const strip = new TileSprite(this.game, left, 0, this.fullWidth, height, key);
    // One tile fills the strip's height, so the pattern repeats sideways but not downwards.
    const scale = height / strip.tileHeight;
    strip.tileScale.set(scale, scale);
    return strip;
  }
}
