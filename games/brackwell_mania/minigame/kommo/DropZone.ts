import { playThrough } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import type { ActionIcon } from 'games/brackwell_mania/minigame/kommo/ActionIcon';
import type { Direction, Place } from 'games/brackwell_mania/minigame/kommo/DropZoneLocation';
import type { DropZoneTimer } from 'games/brackwell_mania/minigame/kommo/DropZoneTimer';

const SHADOW_MS = 350;
const FALL_MS = 200;
const THUD_AFTER_MS = 250;
const RESULT_MS = 1250;
const CRATE_STAYS_MS = 312.5;

/** A place where crates come down. One is caught when the soldier stands there as it lands. */
export class DropZone extends Group {
  /** From the start of a drop until its result has been shown. */
  active = false;
  /** The crate is on its way down. */
  isFalling = false;
  /** Once a landing: whether the crate was caught. */
  readonly dropCompleteSignal = new EngineSignal<[isCaught: boolean]>();
  private readonly shadow: Sprite;
  private readonly crate: Sprite;
  private readonly origDropShadowScale: number;
  private countdownTimer!: DropZoneTimer;
  /** The latest drop: what an earlier one still has to do doesn't touch it. */
  private drop = 0;

  constructor(game: Game, readonly location: Direction, readonly actionIcon: ActionIcon, private readonly kommoLocationCall: () => Place | undefined) {
    super(game);
    const { width, height } = game;
    this.shadow = this.add(new Sprite(game, 0, 0.0225 * height, 'kommo-supply-crate-shadow'));
    this.shadow.anchor.set(0.5, 0.2);
    this.origDropShadowScale = (0.5 * width) / this.shadow.naturalWidth;
    this.crate = this.add(new Sprite(game, 0, 0, 'kommo-supply-crate'));
    this.crate.anchor.set(0.5);
    this.crate.scale.set((0.1375 * width) / this.crate.naturalWidth);
    this.reset();
  }

  setDropZoneTime(timer: DropZoneTimer): void {
    this.countdownTimer = timer;
  }

  reset(): void {
    const { shadow, crate, game } = this;
    game.tweens.stopAllOf(shadow);
    shadow.scale.set(this.origDropShadowScale);
    shadow.alpha = 0;
    crate.visible = true;
    crate.y = -game.height;
  }

  /** Until the crate has landed; its result shows a while longer. */
  async initiateDrop(durationSeconds = 5): Promise<boolean> {
    const { tweens } = this.game;
    this.drop++;
    this.active = true;
    this.reset();
    const { shadow } = this;
    shadow.scale.set(0);
    tweens.to(shadow, { alpha: 1 }, { duration: SHADOW_MS });
    tweens.to(shadow, { scale: this.origDropShadowScale }, { duration: durationSeconds * 1000 });
    this.countdownTimer.dropCompleted.addOnce(() => playThrough(this.onDropComplete()));
    this.countdownTimer.beginTimer(durationSeconds * 1000);
    return PromiseUtil.signal(this.dropCompleteSignal);
  }

  /** The soldier has come: a crate that was announced falls at once. Until it has landed. */
  async kommoEnterZone(): Promise<void> {
    if (!this.countdownTimer.visible) return;
    const landing = PromiseUtil.signal(this.dropCompleteSignal);
    this.countdownTimer.interuptTimer();
    await landing;
  }

  async onDropComplete(): Promise<void> {
    const { drop, crate } = this;
    const { sound, time, tweens } = this.game;
    this.isFalling = true;
    time.once(THUD_AFTER_MS, () => sound.play('crate-fall-correct'));
    this.countdownTimer.endTimer();
    await PromiseUtil.tween2(tweens.to(crate, { y: 0 }, { duration: FALL_MS, easing: Easing.Sine.In }));
    this.isFalling = false;
    tweens.to(this.shadow, { alpha: 0 }, { duration: SHADOW_MS });
    const isCaught = this.kommoLocationCall() === this.location;
    time.once(CRATE_STAYS_MS, () => {
      if (drop === this.drop) crate.visible = false;
    });
    this.dropCompleteSignal.dispatch(isCaught);
    await this.actionIcon.displayResultIcon(isCaught, RESULT_MS);
    if (drop === this.drop) this.active = false;
  }

  override destroy(): void {
    this.dropCompleteSignal.dispose();
    super.destroy();
  }
}
