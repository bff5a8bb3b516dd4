import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import type { Rectangle } from 'engine/geometry';

const SWING_MS = 750;
const TILT = 15;

/** Points at a ribbon in the top left corner, and swings for as long as it exists. */
export class RibbonArrow extends Sprite {
  private readonly swinging: ReturnType<typeof setInterval>;

  constructor(game: Game, ribbon: Rectangle) {
    super(game, 0, 0, 'arrow-corner');
    scaleToBounds(this, game.width * 0.2, game.height * 0.2);
    this.anchor.set(0, 1);
    this.left = ribbon.right;
    this.top = ribbon.centerY;
    this.angle = TILT;
    this.swinging = setInterval(() => {
      this.angle = TILT - this.angle;
    }, SWING_MS);
  }

  override destroy(): void {
    clearInterval(this.swinging);
    super.destroy();
  }
}
