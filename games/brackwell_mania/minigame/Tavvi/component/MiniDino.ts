/*
 * A dinosaur that moves up into view or down out of it, with a small state machine that lets one
 * move finish before another begins. show() acts only from HIDING and hide() only from SHOWING;
 * other calls are dropped.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { sway } from 'games/brackwell_mania/minigame/Tavvi/component/Tremor';

export enum ObjectState {
  SHOWING,
  HIDING,
  IS_TWEENING,
}

/** Peeks out from behind the hills while it feels safe. */
export class MiniDino extends Sprite {
  /**
   * Created in view, so a first hide() takes effect.
   */
  state = ObjectState.SHOWING;
  private readonly fittedScale: number;
  private readonly fittedHeight: number;

  /** Where its feet are when it is seen. */
  constructor(game: EngineGame, x: number, y: number) {
    super(game, x, y, 'mini-dino');
    this.anchor.set(0.5, 1);
    scaleToSingleBound(this, game.width * 0.12);
    this.fittedScale = this.scale.x;
    // The distance that it sinks and rises; both ways use the same value, so it returns to its
    // place.
    this.fittedHeight = this.height;
    sway(this, { angle: game.random.integer(6, 10) }, game.random.integer(1000, 2000));
  }

  async show(delay = 0): Promise<void> {
    const { tweens } = this.game;
    await PromiseUtil.time(this.game, delay);
    // Checked after the delay, since another call may have moved it meanwhile.
    if (this.state !== ObjectState.HIDING) return;
    this.state = ObjectState.IS_TWEENING;
    const { x, y } = this.stretched;
    this.scale.set(x, y);
    tweens.to(this, { y: this.y - this.fittedHeight }, { duration: 300 });
    // Ends at 400 ms, after the rise of 300 ms, so the state changes when both are done.
    await PromiseUtil.tween2(tweens.to(this, { scale: this.fittedScale }, { duration: 200, delay: 200 }));
    this.state = ObjectState.SHOWING;
  }

  async hide(delay = 0): Promise<void> {
    const { tweens } = this.game;
    await PromiseUtil.time(this.game, delay);
    if (this.state !== ObjectState.SHOWING) return;
    this.state = ObjectState.IS_TWEENING;
    tweens.to(this, { scale: this.stretched }, { duration: 200 });
    await PromiseUtil.tween2(tweens.to(this, { y: this.y + this.fittedHeight }, { duration: 300, delay: 100 }));
    this.scale.set(this.fittedScale);
    this.state = ObjectState.HIDING;
  }

  /**
   * A tenth narrower and a tenth taller: a fitted scale of 0.5 becomes 0.45 by 0.55.
   */
  private get stretched(): { x: number; y: number } {
    return { x: this.fittedScale * 0.9, y: this.fittedScale * 1.1 };
  }
}
