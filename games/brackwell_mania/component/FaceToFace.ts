import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';

const FADE_MS = 350;

/** Two players with the phone between them: on the curtain, while each end of the phone is passed on. */
export class FaceToFace extends Sprite {
  constructor(game: Game) {
    super(game, 0.5 * game.width, 0.45 * game.height, 'face-to-face');
    this.anchor.set(0.5);
    scaleToBounds(this, 0.94 * game.width, 0.28 * game.height);
    this.alpha = 0;
  }

  show(): void {
    this.fade(1);
  }

  hide(): void {
    this.fade(0);
  }

  private fade(alpha: number): void {
    const { tweens } = this.game;
    tweens.stopAllOf(this);
    tweens.to(this, { alpha }, { duration: FADE_MS });
  }
}
