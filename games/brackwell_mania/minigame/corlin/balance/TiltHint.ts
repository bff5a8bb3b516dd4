/*
 * Fades a looping prompt in and out at the middle of the screen, mirrored for one side of the
 * lean.
 */
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game } from 'engine/Game';

const FADE = { duration: 200, easing: Easing.Sine.In };

/** A phone that is tilted against the lean. */
export class TiltHint extends Sprite {
  private readonly size: number;

  constructor(game: Game) {
    super(game, game.width / 2, game.height / 2, 'balance-prompt');
    this.anchor.set(0.5);
    this.width = game.width * 0.8;
    // The scale that the width gave, for both axes. `show` only changes its sign, so mirroring
    // keeps the size.
    this.size = this.scale.x;
    this.scale.y = this.size;
    this.alpha = 0;
    this.animations.add('tilt', null, 10, true);
  }

  show(isLeaningLeft: boolean): void {
    this.scale.x = isLeaningLeft ? -this.size : this.size;
    this.game.tweens.to(this, { alpha: 1 }, FADE).onComplete.addOnce(() => this.play('tilt'));
  }

  hide(): void {
    this.game.tweens.to(this, { alpha: 0 }, FADE);
  }
}
