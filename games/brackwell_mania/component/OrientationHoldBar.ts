import { tellHost } from 'corvail-common/orbly/callHost';
import type { DeviceMotionResult } from 'corvail-common/orbly/OrblyAPI';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import { ProgressBar } from 'games/brackwell_mania/component/ProgressBar';

/** Fills while the phone is held on its side against the forehead, and drains while it isn't. */
export class OrientationHoldBar extends ProgressBar {
  readonly PROGRESS_BAR_INCREASE_TIME_MS = 4000;
  readonly PROGRESS_BAR_DECREASE_TIME_MS = 10_000;
  /** How far from upright still counts, after the factor. */
  readonly GYRO_MINIMUM_THRESHOLD = 15;
  readonly DEVICE_MOTION_COEFFICIENT = 65;
  /** The bar has filled. It says so again each time; who wants to hear it once stops the bar. */
  readonly alignmentComplete = new EngineSignal<[]>();
  isActive = false;
  /** The phone is upright. */
  shouldProgress = false;
  progress = 0;

  constructor(game: Game) {
    super(game);
    tellHost(() => OrblyAPI.subscribeToEvent(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, this.motionCallback));
  }

  /** Counts the phone as upright until it tells otherwise. */
  start(): void {
    this.isActive = this.shouldProgress = true;
  }

  stop(): void {
    this.isActive = this.shouldProgress = false;
    this.progress = 0;
    this.setProgress(0);
  }

  override update(): void {
    if (!this.isActive) return;
    const { elapsed } = this.game.time;
    if (!this.shouldProgress) {
      if (this.progress > 0) this.move(-elapsed / this.PROGRESS_BAR_DECREASE_TIME_MS);
    } else if (this.progress <= 1) {
      this.move(elapsed / this.PROGRESS_BAR_INCREASE_TIME_MS);
      if (this.progress <= 1) return;
      this.shouldProgress = false;
      this.alignmentComplete.dispatch();
    }
  }

  override destroy(): void {
    tellHost(() => OrblyAPI.unsubscribeToEvent(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, this.motionCallback));
    this.alignmentComplete.dispose();
    super.destroy();
  }

  private readonly motionCallback = (motion: DeviceMotionResult): void => {
    const tilt = (motion?.attitude?.roll ?? NaN) * this.DEVICE_MOTION_COEFFICIENT - 100;
    this.shouldProgress = Math.abs(tilt) < this.GYRO_MINIMUM_THRESHOLD;
  };

  private move(change: number): void {
    this.progress += change;
    this.setProgress(this.progress);
  }
}
