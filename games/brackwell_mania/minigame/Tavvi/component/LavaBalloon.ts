/*
 * A hanging balloon that grows from its upper end when shown, shrinks when hidden, and can be
 * thrown off the screen by release(). Afterwards it is back in its starting condition, so the same
 * object serves again in a later turn.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import { sway } from 'games/brackwell_mania/minigame/Tavvi/component/Tremor';

const GROWTH_MS = 500;

/** Hangs out of the crater on a string of lava, until the eruption throws it off. */
export class LavaBalloon extends Sprite {
  private readonly fittedScale: number;
  /**
   * Keeps show() from resizing the balloon in mid-flight.
   */
  private isReleased = false;

  constructor(game: EngineGame, maxWidth: number, maxHeight: number, private readonly baseAngle: number) {
    super(game, 0, 0, 'lava-balloon');
    this.anchor.set(0.5, 0);
    scaleToBounds(this, maxWidth, maxHeight);
    // Remembered after fitting, because show() starts from a scale of 0 and needs the size to grow
    // back to.
    this.fittedScale = this.scale.x;
    this.angle = baseAngle;
    sway(this, { angle: baseAngle + 10 }, 1000, game.random.integer(0, 1000));
    this.visible = false;
  }

  async show(): Promise<void> {
    if (this.isReleased || this.visible) return;
    this.visible = true;
    this.scale.set(0);
    await this.grow(this.fittedScale);
  }

  async hide(): Promise<void> {
    if (!this.visible) return;
    await this.grow(0);
    this.visible = false;
  }

  /** Flies off the screen, and is back in its place, hidden. */
  async release(): Promise<void> {
    const { tweens, random, width } = this.game;
    this.isReleased = true;
    const { x, y } = this;
    const start = this.worldPosition;
    const flight = { x: random.integer(0, width) - start.x, y: -this.height - start.y, angle: random.integer(-180, 180) };
    // Begins after 1000 ms and takes 500 ms, so the balloon has faded just as its flight of 1500
    // ms ends.
    tweens.to(this, { alpha: 0 }, { duration: 500, delay: 1000 });
    await PromiseUtil.tween2(tweens.to(this, flight, { duration: 1500, easing: Easing.Sine.Out }));
    // Hidden before it is put back, so the jump to its old place isn't seen.
    this.visible = false;
    this.angle = this.baseAngle;
    this.x = x;
    this.y = y;
    this.alpha = 1;
    this.isReleased = false;
  }

  private grow(scale: number): Promise<void> {
    return PromiseUtil.tween2(this.game.tweens.to(this, { scale }, { duration: GROWTH_MS }));
  }
}
