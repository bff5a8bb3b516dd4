/*
 * Sets off one emitter for each tint, as wide as the screen and 40 above it, and stops each by the
 * game's clock. Another start adds further emitters to the group.
 */
import { Emitter } from 'engine/display/Emitter';
import { Group } from 'engine/display/Group';
import type { Loader } from 'engine/Loader';

const TINTS = [0xffd24d, 0xff7f7a, 0x7fe8dc];
/**
 * Into LENGTH_MS go ten whole gaps, 2600 / 240, as many as the emitter's `most`.
 */
const GAP_MS = 240;
const LENGTH_MS = 2600;

/** Stars for the winner, from above the screen. */
export class StarRain extends Group {
  static preload(load: Loader): void {
    load.image('sparkle', 'assets/cutscene/sparkle.png');
  }

  start(): void {
    const { game } = this;
    const { width, height } = game;
    for (const tint of TINTS) {
      const stars = this.add(new Emitter(game, width / 2, -40, 'sparkle', {
        most: 10, life: 3200, width, speedX: [-60, 60], speedY: [height * 0.22, height * 0.34], gravity: height * 0.05,
        spin: [-200, 200], scale: [0.3, 0.7], alphaAtEnd: 0.2,
      }));
      stars.tint = tint;
      stars.start(GAP_MS);
      game.time.once(LENGTH_MS, () => stars.stop());
    }
  }
}
