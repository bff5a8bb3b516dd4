/*
 * Centres a picture across the screen, fits it into the given bounds and keeps it transparent
 * until `appear` fades it in and brings it to its fitted scale.
 */
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import type { Loader } from 'engine/Loader';

/** A ring, band or beam behind a large title. It can't be seen until it appears. */
export class TitleLight extends Sprite {
  /**
   * Queues two of the three pictures that the constructor accepts; a screen that uses 'lightbeam'
   * has to load it by another way.
   */
  static preload(load: Loader): void {
    load.image('circle-design', 'assets/hub/circle_design.png');
    load.image('title-band', 'assets/hub/title_band.png');
  }

  constructor(game: Game, y: number, key: 'circle-design' | 'title-band' | 'lightbeam', maxWidth: number, maxHeight: number) {
    super(game, game.width / 2, y, key);
    this.anchor.set(0.5);
    scaleToBounds(this, maxWidth, maxHeight);
    this.alpha = 0;
  }

  appear(): void {
    const { tweens } = this.game;
    tweens.to(this, { alpha: 1 }, { duration: 400 });
    tweens.from(this.scale, { x: 0.8, y: 0.8 }, { duration: 200 });
  }
}
