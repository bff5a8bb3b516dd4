import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';

/** The arrow that asks for a tap to go on. */
export class ArrowPrompt extends Sprite {
  constructor(game: Game, x = 0, y = 0) {
    super(game, x, y, 'prompt-arrow');
    this.anchor.set(0.5);
    this.animations.add('idle', null, 20, true);
    this.animations.play('idle');
  }
}
