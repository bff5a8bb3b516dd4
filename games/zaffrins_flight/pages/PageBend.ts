import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { Rectangle } from 'engine/geometry';
import { softShadow } from 'games/zaffrins_flight/view/softShadow';

/** How far the shadow falls on the page beneath while the sheet is still wide, in parts of the screen. */
const SHADOW_REACH = 0.4;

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
  async fold(sheet: Group, duration: number): Promise<void> {
    const { game } = this;
    const options = { duration, easing: Easing.Sine.In };
    const shading = sheet.add(shadingOf(game));
    shading.alpha = 0;
    game.tweens.to(shading, { alpha: 1 }, { duration: duration / 2 });
    game.tweens.to(this, { bottom: game.height }, options);
    // On the sheet itself it narrows along with it.
    if (this.parent !== sheet) game.tweens.to(this.scale, { x: 0 }, options);
    await PromiseUtil.tween(game, game.tweens.to(sheet.scale, { x: 0 }, options));
  }
}

/** The sheet rounds away from the light towards its free edge, and beyond that darkens the page beneath. Narrows with the sheet. */
function shadingOf(game: Game): Group {
  const { width, height } = game;
  const shading = new Group(game, null);
  shading.add(softShadow(game, new Rectangle(width * 0.35, 0, width * 0.65, height), 'left', (part) => 0.3 * Math.sin(Math.PI * part ** 1.6) ** 2));
  shading.add(softShadow(game, new Rectangle(width, 0, width * SHADOW_REACH, height), 'left', (part) => 0.5 * (1 - part) ** 2));
  return shading;
}
