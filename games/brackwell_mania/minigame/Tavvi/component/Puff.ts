/*
 * A cloud of smoke that stays hidden through its delay, then grows while it fades in and out, and
 * destroys itself. Each object can therefore be used only once.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';

/** A little smoke, once. */
export class Puff extends Sprite {
  constructor(game: EngineGame, x: number, y: number) {
    super(game, x, y, 'puff');
    this.anchor.set(0.5);
    this.visible = false;
  }

  async emit(delay: number): Promise<void> {
    const { tweens } = this.game;
    await PromiseUtil.time(this.game, delay);
    const scale = this.scale.x;
    this.alpha = 0;
    this.scale.set(0.3);
    this.visible = true;
    // Fades in for 250 ms and out for 250 ms, just as long as the growth takes.
    tweens.to(this, { alpha: 1 }, { duration: 250, yoyo: true });
    await PromiseUtil.tween2(tweens.to(this, { scale }, { duration: 500, easing: Easing.Sine.Out }));
    this.destroy();
  }
}
