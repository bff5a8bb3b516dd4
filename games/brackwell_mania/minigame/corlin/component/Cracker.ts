/*
 * Builds an item worth 0 and gives it a spark that spins and flickers without end.
 */
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { Item } from 'games/brackwell_mania/minigame/corlin/component/Item';

const TURN_MS = 750;
const FLICKER = { duration: 150, yoyo: true, repeat: Infinity };

/** Scores nothing, and takes others with it when it explodes. */
export class Cracker extends Item {
  constructor(game: Game, stackOffsetX: number) {
    super(game, stackOffsetX, 0);
    // Measured from the middle of the foot: at the right edge, 0.63 of the height up. Index 0 puts
    // it beneath the highlight's overlay.
    const spark = this.addAt(new Sprite(game, this.naturalWidth * 0.5, this.naturalHeight * -0.63, 'lasso-fuse-spark'), 0);
    spark.anchor.set(0.5);
    spark.angle = game.random.real() * 360;
    game.tweens.to(spark, { angle: spark.angle + 360 }, { duration: TURN_MS, repeat: Infinity });
    game.tweens.to(spark, { alpha: 0.8, scale: 0.8 }, FLICKER);
  }
}
