import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { Rectangle } from 'engine/geometry';
import type { TapZoneFX } from 'games/kovarra/minigame/energy-balls/TapZoneFX';
import { playThrough } from 'corvail-common/state/sequence';

/** Up to the upper bracket, in shares of the screen's height from the player's edge. */
const REACH = 0.165;

/** The bar along a player's edge. It is deaf for a moment after a tap that charged nothing. */
export class TapZone extends Group {
  static readonly LOCKOUT_TIME_MS = 500;

  readonly onTappedSignal = new EngineSignal<[]>();
  lastLockTime = 0;
  readonly backplate: Sprite;

  constructor(game: EngineGame, readonly tapZoneFX: TapZoneFX, angle = 0) {
    super(game, null);
    this.backplate = this.add(new Sprite(game, 0, 0, 'eb-tap-bar'));
    this.backplate.anchor.set(0.5);
    this.backplate.scale.set(game.width / this.backplate.naturalWidth);
    this.backplate.angle = angle;
    this.backplate.x = this.backplate.width / 2;
    this.backplate.y = this.backplate.height / 2;
    this.backplate.inputEnabled = true;
    // People tap the canister itself, which may still be above the bar.
    const { naturalWidth, naturalHeight, scale } = this.backplate;
    const reach = (game.height * REACH) / scale.y;
    this.backplate.hitArea = new Rectangle(naturalWidth / -2, naturalHeight / 2 - reach, naturalWidth, reach);
    this.backplate.events.onPress.add(() => {
      if (game.time.now > this.lastLockTime + TapZone.LOCKOUT_TIME_MS) this.onTappedSignal.dispatch();
    });
  }

  /** Where a canister can be charged, on the screen. */
  get tapArea(): Rectangle {
    return new Rectangle(0, this.y, this.game.width, this.backplate.height);
  }

  lock(): void {
    this.lastLockTime = this.game.time.now;
    playThrough(this.tapZoneFX.playLockAnimation(TapZone.LOCKOUT_TIME_MS));
    this.game.sound.play('eb-tap-quickly');
  }

  flash(): void {
    playThrough(this.tapZoneFX.playFlashAnimation());
  }

  override destroy(): void {
    this.onTappedSignal.dispose();
    super.destroy();
  }
}
