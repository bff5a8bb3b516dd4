/*
 * Draws an arrow that keeps swinging between its starting point and the screen's edge, and shrinks
 * briefly when squeeze is called. The endless tween moves x and the squeeze changes scale, so the
 * two can run at once.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game } from 'engine/Game';

const BOB = { duration: 300, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity };
const SQUEEZE = { duration: 100, yoyo: true };

/** Leads to the next poster on its side, and bobs towards the screen's edge there. */
export class GalleryArrow extends Sprite {
  /** It still answers the last tap. */
  isSqueezed = false;
  private readonly size: number;

  constructor(game: Game, side: 'left' | 'right', x: number, y: number) {
    super(game, x, y, 'next-arrow');
    this.anchor.set(0.5);
    scaleToBounds(this, game.width * 0.2, game.height * 0.15);
    // Taken before the mirroring below, so it stays positive for both sides.
    this.size = this.scale.y;
    const isLeft = side === 'left';
    const reach = this.width / 2;
    if (isLeft) this.scale.x *= -1;
    game.tweens.to(this, { x: isLeft ? reach : game.width - reach }, BOB);
  }

  async squeeze(): Promise<void> {
    const { scale, size } = this;
    const small = size * 0.75;
    this.isSqueezed = true;
    // The sign keeps a left arrow mirrored: with size 0.8 it goes to x -0.6 and y 0.6.
    await PromiseUtil.tween2(this.game.tweens.to(this, { scale: { x: Math.sign(scale.x) * small, y: small } }, SQUEEZE));
    this.isSqueezed = false;
  }
}
