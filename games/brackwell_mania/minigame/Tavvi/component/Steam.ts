/*
 * Plays a short puff: the sprite fades in and out while it climbs and grows, then hides and
 * returns to where it began.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';

const RISE_MS = 500;

/** A cloud that rises from the lava now and then. */
export class Steam extends Sprite {
  private rest?: { y: number; scale: number };

  constructor(game: EngineGame, width: number) {
    super(game, 0, 0, 'steam');
    this.anchor.set(0.5);
    scaleToSingleBound(this, width);
    this.visible = false;
  }

  async emit(): Promise<void> {
    const { tweens } = this.game;
    // Read on the first call, not in the constructor, since the owner places the sprite after
    // building it. Later calls reuse it, even if one starts in the middle of a rise.
    const { y, scale } = (this.rest ??= { y: this.y, scale: this.scale.x });
    this.alpha = 0;
    this.visible = true;
    tweens.to(this, { alpha: 1 }, { duration: RISE_MS / 2, yoyo: true });
    await PromiseUtil.tween2(tweens.to(this, { y: y - 1.5 * this.height, scale: scale * 1.1 }, { duration: RISE_MS }));
    this.visible = false;
    this.scale.set(scale);
    this.y = y;
  }
}
