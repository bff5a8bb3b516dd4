import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { Rectangle } from 'engine/geometry';
import type { TapZoneFX } from 'games/kovarra/minigame/energy-balls/TapZoneFX';
import { playThrough } from 'corvail-common/state/sequence';

/** How far from the player's edge a canister's middle can be charged, in shares of the screen's height: equally long on every screen. */
const REACH = 0.177;
const HALF_CANISTER = 88;

/**
 * The bar along a player's edge. After a tap that charged nothing it is deaf until nobody has tapped for a moment: who
 * hammers on it charges next to nothing.
 */
export class TapZone extends Group {
  static readonly LOCKOUT_TIME_MS = 500;

  readonly onTappedSignal = new EngineSignal<[]>();
  lastLockTime = 0;
  readonly backplate: Sprite;
  private isLockShown = false;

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
      if (this.isLocked) this.lastLockTime = game.time.now;
      else this.onTappedSignal.dispatch();
    });
  }

  /** What a canister has to touch to be charged, on the screen. */
  get tapArea(): Rectangle {
    const { width, height } = this.game;
    const depth = height * REACH - HALF_CANISTER;
    return new Rectangle(0, this.y > 0 ? height - depth : 0, width, depth);
  }

  lock(): void {
    this.lastLockTime = this.game.time.now;
    playThrough(this.showLock());
    this.game.sound.play('eb-tap-quickly');
  }

  flash(): void {
    playThrough(this.tapZoneFX.playFlashAnimation());
  }

  override destroy(): void {
    this.onTappedSignal.dispose();
    super.destroy();
  }

  private get isLocked(): boolean {
    return this.game.time.now <= this.lastLockTime + TapZone.LOCKOUT_TIME_MS;
  }

  private async showLock(): Promise<void> {
    // The light of an earlier miss may outlast its lock.
    if (this.isLockShown) return;
    this.isLockShown = true;
    while (this.isLocked) await this.tapZoneFX.playLockAnimation(TapZone.LOCKOUT_TIME_MS);
    this.isLockShown = false;
  }
}
