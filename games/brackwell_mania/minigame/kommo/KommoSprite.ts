/*
 * Shows one figure, fitted into a fifth of the game's width and height and centred on the group's
 * own position, and starts and stops its looping walk. The caller moves the group itself.
 */
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';

/** The soldier. */
export class KommoSprite extends Group {
  static readonly BASE_FRAME_RATE = 24;
  private readonly figure: Sprite;

  constructor(game: Game) {
    super(game);
    this.figure = this.add(new Sprite(game, 0, 0, 'army-man'));
    this.figure.anchor.set(0.5);
    scaleToBounds(this.figure, 0.2 * game.width, 0.2 * game.height);
    this.figure.animations.add('walk', null, KommoSprite.BASE_FRAME_RATE, true);
  }

  beginWalking(): void {
    this.figure.play('walk');
  }

  endWalking(): void {
    this.figure.animations.stop('walk', true);
  }
}
