/*
 * Draws a booster that comes nearer as `progress` grows, and plays its locking at the end. Until
 * finalise is called, update redraws beam and booster from `progress`, which the owner sets from
 * outside. finalise first switches that off, then runs its tweens and shakes one after another and
 * leaves just the booster's sprite. When the screen ends on the way, it stops quietly and sets
 * isShutdown.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Point } from 'engine/geometry';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

const SHAKE_INTENSITY = 0.005;
const POP = 1.4;
const FLASH = 1.3;

/** A booster that a beam pulls onto a port. The port is the group's origin. */
export class Thruster extends Group {
  /** The progress at which it is all there. */
  static readonly THRUSTER_ALPHA_MAX = 0.3;
  /**
   * The beam is fully visible from here on, a little before the booster is at 0.3.
   */
  static readonly TRACTOR_BEAM_ALPHA_MAX = 0.25;
  /** Factors on the beam's made size, at the end and at the beginning. */
  static readonly TRACTOR_BEAM_SCALE_X_FULL = 1;
  static readonly TRACTOR_BEAM_SCALE_X_EMPTY = 2.5;
  /**
   * The DIFF constants are FULL minus EMPTY, so EMPTY + DIFF * progress runs from one to the
   * other. Static fields are set from top to bottom, so each DIFF has to stand below its two
   * values.
   */
  static readonly TRACTOR_BEAM_SCALE_X_DIFF = Thruster.TRACTOR_BEAM_SCALE_X_FULL - Thruster.TRACTOR_BEAM_SCALE_X_EMPTY;
  /**
   * The beam's length shrinks to nothing as the booster reaches the port.
   */
  static readonly TRACTOR_BEAM_SCALE_Y_FULL = 0;
  static readonly TRACTOR_BEAM_SCALE_Y_EMPTY = 1;
  static readonly TRACTOR_BEAM_SCALE_Y_DIFF = Thruster.TRACTOR_BEAM_SCALE_Y_FULL - Thruster.TRACTOR_BEAM_SCALE_Y_EMPTY;
  /** Where the booster is, in shares of the screen from the port. */
  static readonly THRUSTER_POSITION_OFFSET_X_FULL = 0;
  static readonly THRUSTER_POSITION_OFFSET_X_EMPTY = 0.3;
  static readonly THRUSTER_POSITION_OFFSET_X_DIFF = Thruster.THRUSTER_POSITION_OFFSET_X_FULL - Thruster.THRUSTER_POSITION_OFFSET_X_EMPTY;
  static readonly THRUSTER_POSITION_OFFSET_Y_FULL = 0;
  static readonly THRUSTER_POSITION_OFFSET_Y_EMPTY = -0.3;
  static readonly THRUSTER_POSITION_OFFSET_Y_DIFF = Thruster.THRUSTER_POSITION_OFFSET_Y_FULL - Thruster.THRUSTER_POSITION_OFFSET_Y_EMPTY;
  static readonly THRUSTER_SCALE_FULL = 1;
  static readonly THRUSTER_SCALE_EMPTY = 2;
  static readonly THRUSTER_SCALE_DIFF = Thruster.THRUSTER_SCALE_FULL - Thruster.THRUSTER_SCALE_EMPTY;
  /** The last frame of the claws that close. */
  static readonly THRUSTER_FRAMES_FULL = 8;
  /**
   * The claws stay open for the first three quarters and close over the last one.
   */
  static readonly THRUSTER_FRAMES_START = 0.75;
  static readonly THRUSTER_FRAMES_DURATION = 1 - Thruster.THRUSTER_FRAMES_START;
  static readonly ANGLE = 30;

  /** It still shows its progress. */
  isActive = true;
  /** From 0, far away, to 1, on the port. */
  progress = 0;
  isShutdown = false;
  readonly tractorCone: Sprite;
  readonly tractorConeOrigScale: Point;
  readonly thruster: Sprite;
  readonly thrusterOrigScale: number;
  readonly boosterFlare: Sprite;

  constructor(game: EngineGame, private shutdownSignal: ShutdownSignal) {
    super(game, null);
    const { width, height } = game;
    this.tractorCone = this.add(new Sprite(game, 0, 0, 'docking-tractor-cone'));
    this.thruster = this.add(new Sprite(game, 0, 0, 'docking-thruster', Thruster.THRUSTER_FRAMES_FULL));
    this.boosterFlare = this.add(new Sprite(game, 0, 0, 'docking-booster-flare'));

    this.thruster.anchor.set(0.5, 0.66);
    this.thruster.angle = Thruster.ANGLE;
    scaleToSingleBound(this.thruster, width * 0.2);
    // Taken before showProgress changes the scale, as the size at full progress.
    this.thrusterOrigScale = this.thruster.scale.x;

    this.tractorCone.anchor.set(0.5, 0.98);
    // Same angle as the booster, and an anchor near the picture's lower end, so the beam turns
    // about the port.
    this.tractorCone.angle = Thruster.ANGLE;
    // Uses the booster's fitted width, so the booster has to be scaled first.
    this.tractorCone.width = this.thruster.width * 1.33;
    this.tractorCone.height = height * 0.7;
    this.tractorConeOrigScale = new Point(this.tractorCone.scale.x, this.tractorCone.scale.y);

    this.boosterFlare.anchor.set(0.5);
    this.boosterFlare.alpha = 0;
    scaleToSingleBound(this.boosterFlare, width * 0.2);
    // Draws progress 0 at once. Without it the booster would stand at the port with its claws
    // closed until the first update.
    this.showProgress();
  }

  override update(): void {
    super.update();
    if (this.isActive) this.showProgress();
  }

  /** The booster locks into the port, within that time, and then stays there as a picture. */
  async finalise(animationDurationMs: number): Promise<void> {
    const { game: { tweens }, shutdownSignal, thruster } = this;
    const turn = (share: number) => ({ duration: animationDurationMs * share, easing: Easing.Sine.InOut });
    // Has to come first, or update would set scale and frame back in the midst of the tweens.
    this.isActive = false;
    thruster.frame = Thruster.THRUSTER_FRAMES_FULL;
    try {
      // The tween goes there and back, so 0.15 counts twice. Of 1500 ms, this takes 450, the
      // rattles 300 each and the turn 450, which adds up to the whole.
      await PromiseUtil.tween2(tweens.to(thruster, { scale: thruster.scale.x * POP }, { ...turn(0.15), yoyo: true }), shutdownSignal);
      await this.rattle(animationDurationMs * 0.2);
      // A full turn, so the booster ends at the angle it had.
      await PromiseUtil.tween2(tweens.to(thruster, { angle: thruster.angle + 360 }, turn(0.3)), shutdownSignal);
      await this.rattle(animationDurationMs * 0.2);
    } catch {
      // Whatever breaks off a wait ends up here. The promise then resolves, so callers have to
      // look at isShutdown or watch the screen themselves.
      this.isShutdown = true;
      return;
    }
    this.cleanup();
  }

  boosterFlareFlash(durationMs: number): void {
    const { boosterFlare, game: { tweens } } = this;
    // Goes there and back in `durationMs` each and isn't awaited. A flash started with 300 ms
    // therefore takes 600 and is still fading when the first rattle is over and the turn begins.
    tweens.to(boosterFlare, { alpha: 1 }, { duration: durationMs, yoyo: true });
    tweens.to(boosterFlare, { scale: boosterFlare.scale.x * FLASH }, { duration: durationMs, easing: Easing.Sine.InOut, yoyo: true });
  }

  /** Leaves the booster alone. */
  cleanup(): void {
    this.tractorCone.destroy();
    this.boosterFlare.destroy();
  }

  /** `intensity` is a share of the view. Rejects when the screen ends meanwhile. */
  async cameraShake(intensity: number, durationMS: number): Promise<void> {
    this.game.camera.shake(intensity, durationMS);
    // The wait lasts as long as the shake, so that awaiting this method means the shake is over.
    await PromiseUtil.time(this.game, durationMS, this.shutdownSignal);
  }

  override destroy(): void {
    this.shutdownSignal = undefined;
    super.destroy();
  }

  private async rattle(ms: number): Promise<void> {
    this.boosterFlareFlash(ms);
    await this.cameraShake(SHAKE_INTENSITY, ms);
  }

  private showProgress(): void {
    const { game: { width, height }, progress, thruster, thrusterOrigScale, tractorCone, tractorConeOrigScale } = this;
    // Reaches 1 at a progress of 0.25 and is held there.
    tractorCone.alpha = Math.min(1, progress / Thruster.TRACTOR_BEAM_ALPHA_MAX);
    // Halfway, at 0.5, the beam has 1.75 times its made width and half its length.
    tractorCone.scale.set(
      tractorConeOrigScale.x * (Thruster.TRACTOR_BEAM_SCALE_X_EMPTY + Thruster.TRACTOR_BEAM_SCALE_X_DIFF * progress),
      tractorConeOrigScale.y * (Thruster.TRACTOR_BEAM_SCALE_Y_EMPTY + Thruster.TRACTOR_BEAM_SCALE_Y_DIFF * progress),
    );
    thruster.alpha = Math.min(1, progress / Thruster.THRUSTER_ALPHA_MAX);
    // Shrinks from twice the size to the plain one, 1.25 times at 0.75, as if the booster came
    // from nearer the eye.
    thruster.scale.set(thrusterOrigScale * (Thruster.THRUSTER_SCALE_EMPTY + Thruster.THRUSTER_SCALE_DIFF * progress));
    // With a width of 400 the booster starts 120 units to the right and is 30 away at a progress
    // of 0.75.
    thruster.x = width * (Thruster.THRUSTER_POSITION_OFFSET_X_EMPTY + Thruster.THRUSTER_POSITION_OFFSET_X_DIFF * progress);
    thruster.y = height * (Thruster.THRUSTER_POSITION_OFFSET_Y_EMPTY + Thruster.THRUSTER_POSITION_OFFSET_Y_DIFF * progress);
    // Negative below the start of the closing, so it is held at 0 there, which keeps the frame
    // from going below 0.
    const attached = Math.max(0, progress - Thruster.THRUSTER_FRAMES_START) / Thruster.THRUSTER_FRAMES_DURATION;
    // Rounded down, so the last frame appears at a progress of 1 and not before: 0.99 still gives
    // frame 7.
    thruster.frame = Math.floor(attached * Thruster.THRUSTER_FRAMES_FULL);
  }
}
