/*
 * Covers the screen with a light that fades in and then swings between full and a fifth of its
 * strength. Both show and hide first stop the tweens still running on it, so that no two of them
 * pull at alpha together.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game } from 'engine/Game';

const PULSE = { duration: 750, easing: Easing.Cubic.InOut, yoyo: true, repeat: Infinity };

/** Light on the wall behind the poster of the finale. */
export class GalleryGlow extends Sprite {
  constructor(game: Game) {
    super(game, 0, 0, 'poster-glow-mask');
    this.width = game.width;
    this.height = game.height;
    this.visible = false;
  }

  /** Once it has come it pulses, until it is stopped. */
  async show(): Promise<void> {
    const { tweens } = this.game;
    this.stop();
    this.alpha = 0;
    this.visible = true;
    await PromiseUtil.tween2(tweens.to(this, { alpha: 1 }, { duration: 500, easing: Easing.Cubic.InOut }));
    // Not awaited, because it repeats without end: show is done after the 500 ms of fading in.
    tweens.to(this, { alpha: 0.2 }, PULSE);
  }

  stop(): void {
    this.game.tweens.stopAllOf(this);
  }

  hide(): void {
    this.stop();
    this.game.tweens.to(this, { alpha: 0 }, { duration: 400, easing: Easing.Cubic.InOut })
      .onComplete.addOnce(() => (this.visible = false));
  }
}
