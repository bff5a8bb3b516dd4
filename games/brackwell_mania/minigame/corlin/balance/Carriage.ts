import { shake } from 'corvail-common/extension/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';

/** One of three looks. It rumbles within the place that the train gives it. */
export class Carriage extends Group {
  constructor(game: Game) {
    super(game, null);
    const { random, height, tweens } = game;
    const picture = this.add(new Sprite(game, 0, 0, `carriage-${random.integer(0, 2)}`));
    picture.anchor.set(0.5);
    tweens.to(picture, { y: -random.integer(height * 0.01, height * 0.02) }, {
      duration: random.integer(100, 200), delay: random.between(0, 75), easing: shake(0.1, 0.1), repeat: Infinity,
    });
  }
}
