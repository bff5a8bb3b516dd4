/*
 * Runs a drop's countdown as a shrinking bar and signals once it is over. Running out and being
 * interrupted both end in the same signal, so a listener needn't tell them apart. Being visible
 * doubles as the mark of a running countdown.
 */
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import type { Tween } from 'engine/Tween';

/** The bar that shrinks until a crate falls. It shows only while a countdown runs. */
export class DropZoneTimer extends Group {
  /** Once for each countdown: it ended, or was cut short. */
  readonly dropCompleted = new EngineSignal<[timer: DropZoneTimer]>();
  private readonly timerForeground: Sprite;
  private dropTween?: Tween;

  constructor(game: Game) {
    super(game);
    const [, front] = ['timer-bar-back', 'timer-bar-front'].map((key) => {
      const bar = this.add(new Sprite(game, 0, 0, key));
      bar.anchor.set(0.5, 0);
      bar.scale.set((0.2 * game.width) / bar.naturalWidth);
      return bar;
    });
    this.timerForeground = front;
    this.visible = false;
  }

  beginTimer(dropDurationMs: number): void {
    const { scale } = this.timerForeground;
    this.visible = true;
    // Height never changes, so it still holds the full scale that an earlier countdown took from
    // the width.
    scale.x = scale.y;
    this.dropTween?.stop();
    this.dropTween = this.game.tweens.to(scale, { x: 0 }, { duration: dropDurationMs });
    this.dropTween.onComplete.addOnce(() => this.onDropComplete());
  }

  interuptTimer(): void {
    if (!this.visible) return;
    // Hidden before the signal goes out, so a second interruption stops at the check above and
    // signals nothing.
    this.endTimer();
    this.dropTween?.stop();
    this.timerForeground.scale.x = 0;
    this.onDropComplete();
  }

  endTimer(): void {
    this.visible = false;
  }

  onDropComplete(): void {
    this.dropCompleted.dispatch(this);
  }

  override destroy(): void {
    this.dropCompleted.dispose();
    super.destroy();
  }
}
