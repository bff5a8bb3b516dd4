import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Easing } from 'engine/Easing';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';

/** The curl of paper that rises along the bottom edge while a sheet folds away. It waits below the screen. */
export class PageBend extends Sprite {
  constructor(game: Game) {
    super(game, 0, 0, 'page-bend');
    this.width = game.width;
    this.scale.y = this.scale.x;
    this.top = game.height;
    this.right = game.width;
  }

  /** Folds the sheet towards the spine at its left edge, with this curl on it. */
  async fold(sheet: DisplayObject, duration: number): Promise<void> {
    const { game } = this;
    const options = { duration, easing: Easing.Sine.In };
    game.tweens.to(this, { bottom: game.height }, options);
    game.tweens.to(this.scale, { x: 0 }, options);
    await PromiseUtil.tween(game, game.tweens.to(sheet.scale, { x: 0 }, options));
  }
}
