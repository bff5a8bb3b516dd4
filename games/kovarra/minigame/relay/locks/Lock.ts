/*
 * Builds one lock of the repair: a track with a zone of random width and place, a bar that sweeps
 * across it, and an arm that slides in to close it. `unlock` plays the opening and then sets the
 * bar moving, `tryLock` compares bar and zone, and `lock` stops the bar and plays the closing. The
 * lock does not itself record whether it is open, so the caller has to keep the order. If the
 * screen ends during an animation, `isShutdown` stops the rest.
 */
import { chance } from 'corvail-common/util/chance';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

export enum LockDifficulty {
  EASY,
  MEDIUM,
  HARD,
}

/** The zone's width in shares of the track's. */
const ZONE_WIDTHS: Readonly<Record<LockDifficulty, readonly [min: number, max: number]>> = {
  [LockDifficulty.EASY]: [0.4, 0.5],
  [LockDifficulty.MEDIUM]: [0.3, 0.4],
  [LockDifficulty.HARD]: [0.2, 0.3],
};
/** At both ends of the track, in shares of its width. */
const MARGIN = 0.075;
/** How much larger the bar is when it comes and goes. */
const BAR_POP = 5;

/** Holds a closed lock. Its light is red until then. */
export class LockArm extends Group {
  private readonly redLight: Sprite;

  constructor(game: EngineGame) {
    super(game, null);
    const arm = this.add(new Sprite(game, 0, 0, 'lock-arm'));
    this.redLight = this.add(new Sprite(game, arm.width * 0.24, arm.height * 0.52, 'lock-light'));
    this.redLight.anchor.set(0.5);
  }

  set locked(value: boolean) {
    this.redLight.visible = !value;
  }
}

/** A track as wide as the screen. It closes when its bar is stopped over the zone. */
export class Lock extends Group {
  /** Milliseconds from one end of the track to the other. */
  static readonly BAR_SPEED = 1000;
  static readonly ANIMATION_DURATION_MS = 350;

  /** The screen ended while the lock opened or closed. */
  isShutdown = false;
  /**
   * Closing stretches the zone over the whole track, so place and width are kept here for the next
   * opening.
   */
  readonly targetOrigXPos: number;
  readonly targetOrigWidth: number;
  readonly barOrigScale: number;
  /**
   * Moves only the bar's x, so the fading and scaling tweens can run beside it.
   */
  readonly barMovementTween: Tween;
  private readonly track: Sprite;
  private readonly target: Sprite;
  private readonly arm: LockArm;
  private readonly bar: Sprite;

  constructor(game: EngineGame, difficulty: LockDifficulty, private readonly shutdownSignal: ShutdownSignal) {
    super(game, null);
    const { width } = game;
    const margin = width * MARGIN;
    this.track = this.add(new Sprite(game, 0, 0, 'lock-bar-background'));
    this.track.width = width;
    const { height } = this.track;

    const [min, max] = ZONE_WIDTHS[difficulty];
    this.target = this.add(new Sprite(game, 0, 0, 'lock-bar-target'));
    this.target.height = height;
    this.target.width = this.targetOrigWidth = chance().integer(width * min, width * max);
    // On a screen 1080 wide the margin is 81. A hard zone of 300 then starts between 81 and 699
    // and ends at 999 at the latest.
    this.target.x = this.targetOrigXPos = chance().integer(margin, width - margin - this.targetOrigWidth);

    this.arm = this.add(new LockArm(game));
    scaleToSingleBound(this.arm, width * 0.65);
    this.arm.left = width;
    this.arm.centerY = height * 0.475;

    const frame = this.add(new Sprite(game, width / 2, height / 2, 'lock-bar-frame'));
    frame.anchor.set(0.5);
    scaleToSingleBound(frame, width);

    this.bar = this.add(new Sprite(game, margin, height / 2, 'lock-bar'));
    this.bar.anchor.set(0.5);
    // Makes the bar as tall as the track, whatever the picture's size.
    this.barOrigScale = height / this.bar.naturalHeight;
    this.bar.scale.set(this.barOrigScale);
    this.bar.visible = false;
    this.barMovementTween = game.tweens.to(this.bar, { x: width - margin }, {
      duration: Lock.BAR_SPEED, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity, startAt: chance().real(),
    });
  }

  /** Opens it for play. */
  async unlock(): Promise<void> {
    const { bar, arm, targetOrigXPos: x, targetOrigWidth: width } = this;
    bar.visible = true;
    bar.alpha = 0;
    bar.scale.set(this.barOrigScale * BAR_POP);
    arm.locked = false;
    await this.change({ zone: { x, width }, arm: { left: this.track.right }, alpha: 1, scale: this.barOrigScale });
    if (!this.isShutdown) this.barMovementTween.resume();
  }

  async lock(): Promise<void> {
    const { bar, track, game } = this;
    // Stopped first, so the bar fades out on the spot where it was caught.
    this.barMovementTween.pause();
    bar.scale.set(this.barOrigScale);
    game.sound.play('lockgame_correct');
    await this.change({ zone: { x: track.left, width: track.width }, arm: { right: track.right }, alpha: 0, scale: this.barOrigScale * BAR_POP });
    if (this.isShutdown) return;
    game.camera.shake(0.005, Lock.ANIMATION_DURATION_MS);
    this.arm.locked = true;
  }

  /**
   * For a lock given up after a miss. The zone stays where it is, as only `lock` widens it, and
   * `unlock` shows the bar again.
   */
  clear(): void {
    this.bar.visible = false;
  }

  /** Whether the bar touches the zone now. */
  tryLock(): boolean {
    // Any overlap counts, touching edges alone do not. With a zone from 300 to 600, a bar 40 wide
    // hits at 285, where its right side is 305, and misses at 280, where it is just 300.
    return this.bar.right > this.target.left && this.bar.left < this.target.right;
  }

  private async change(to: { zone: { x: number; width: number }; arm: { left: number } | { right: number }; alpha: number; scale: number }): Promise<void> {
    const { tweens } = this.game;
    const options = { duration: Lock.ANIMATION_DURATION_MS };
    const moves = [
      tweens.to(this.target, to.zone, options),
      tweens.to(this.arm, to.arm, options),
      tweens.to(this.bar, { alpha: to.alpha }, options),
      tweens.to(this.bar, { scale: to.scale }, options),
    ];
    // A shutdown rejects the wait, which becomes a flag instead of an error, so the callers go on
    // after their `await` and must ask `isShutdown` themselves.
    await Promise.all(moves.map((move) => PromiseUtil.tween2(move, this.shutdownSignal))).catch(() => (this.isShutdown = true));
  }
}
