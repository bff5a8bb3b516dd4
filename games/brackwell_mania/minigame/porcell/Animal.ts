import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game } from 'engine/Game';

const WOBBLE = { duration: 140, easing: Easing.Sine.InOut, yoyo: true };

/** The animal that is acted out. It stands upright for a phone that is held sideways. */
export class Animal extends Sprite {
  /** How far it wobbles to each side. */
  static WOBBLE_OFFSET_X = 0;
  static WOBBLE_OFFSET_Y = 0;

  constructor(game: Game, x: number, y: number, key: string) {
    super(game, x, y, key);
    this.anchor.set(0.5, 1);
    this.angle = -90;
    scaleToBounds(this, game.width * 0.6, game.height * 0.6);
  }

  /** Until its tweens are stopped. */
  wobble(): void {
    const { random, tweens } = this.game;
    const near = (value: number, offset: number): number => random.integer(Math.ceil(value - offset), Math.floor(value + offset));
    const target = { x: near(this.x, Animal.WOBBLE_OFFSET_X), y: near(this.y, Animal.WOBBLE_OFFSET_Y) };
    tweens.to(this, target, WOBBLE).onComplete.addOnce(() => this.wobble());
  }
}
