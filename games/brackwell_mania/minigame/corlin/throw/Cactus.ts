import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';

const LONGEST_PAUSE_MS = 2000;

/** Passes by again and again, as long as the train runs. */
export class Cactus extends Sprite {
  /** `frequency`: how long it takes to cross the screen, in ms. */
  constructor(game: EngineGame, readonly frequency: number, height: number, top: number) {
    super(game, 0, 0, 'cactus');
    scaleToBounds(this, height, height);
    this.top = top;
    void this.moveAcrossScreen();
  }

  async moveAcrossScreen(): Promise<void> {
    const { tweens, random, width } = this.game;
    this.right = 0;
    await PromiseUtil.tween2(tweens.to(this, { left: width }, { duration: this.frequency, delay: random.between(0, LONGEST_PAUSE_MS) }));
    void this.moveAcrossScreen();
  }
}
