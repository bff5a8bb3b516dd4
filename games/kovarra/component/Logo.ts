import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';

/** The game's title, centred on its place. */
export class Logo extends Group {
  constructor(game: EngineGame) {
    super(game);
    this.add(new Sprite(game, 0, 0, 'logo-text')).anchor.set(0.5);
    this.visible = false;
  }

  async show(shouldAnimateSparkles: boolean): Promise<void> {
    this.visible = true;
  }
}
