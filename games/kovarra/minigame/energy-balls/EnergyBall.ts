/*
 * Runs one canister of the minigame: its place, its charge count and the pictures that show them.
 * Speed, direction and elapsed time move it in update(), and the speed stays at zero until start()
 * or a change of count derives it. Changes of count go through showCount(), which keeps the atlas
 * frame and the glow in step with the number. Turning at the ends and picking the taps that hit
 * are left to the callers, who learn of the last charge through ballCompleteSignal.
 */
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { Direction } from 'games/kovarra/minigame/energy-balls/constants';

const WIDTH = 0.13;
const CHARGE_MS = 350;
const ROCK_MS = 120;
const ROCK_ANGLE = 20;

/** A canister that runs up and down, gains a charge at each good tap, and loses one at each end that it reaches. */
export class EnergyBall extends Group {
  /** In screen heights a second. */
  static readonly SPEED_SCREEN_HEIGHT_PROPORTION = 0.5;
  /** The shortest time between two charges. */
  static readonly TIME_BETWEEN_UPDATES = 500;

  readonly ballCompleteSignal = new EngineSignal<[]>();
  /** In the game's units a second. */
  currentSpeed = 0;
  currentDirection = Direction.UP;
  count = 0;
  timeOfLastUpdate = 0;
  readonly canisterImage: Sprite;
  readonly glowImage: Sprite;
  readonly origGlowImageScale: number;
  readonly ventSprite: Sprite;
  private readonly canisterScale: number;

  constructor(game: EngineGame, readonly targetCount: number, readonly difficulty: number) {
    super(game, null);
    const width = game.width * WIDTH;
    this.ventSprite = this.addPicture('eb-anim-gas', width * 2);
    this.ventSprite.anchor.set(0.5, 1);
    this.ventSprite.animations.add('vent', null, 24);
    this.ventSprite.visible = false;
    this.glowImage = this.addPicture('eb-canister-glow', width * 2);
    this.origGlowImageScale = this.glowImage.scale.x;
    game.tweens.to(this.glowImage, { angle: 360 }, { duration: 3000, repeat: Infinity });
    this.canisterImage = this.addPicture(`eb-canister-${targetCount}`, width);
    this.canisterScale = this.canisterImage.scale.x;
    // Must follow the reading of origGlowImageScale, as this call scales the glow to zero for an
    // empty canister.
    this.updateGlow();
  }

  override update(): void {
    // The direction enters as a factor, so its value gives the sign of the step. On a screen 1920
    // high an empty canister has speed 960, and a frame of 16 ms moves it by 15.36.
    this.y += (this.currentSpeed * this.currentDirection * this.game.time.elapsed) / 1000;
  }

  start(): void {
    this.updateSpeed();
  }

  stop(): void {
    this.currentSpeed = 0;
  }

  set direction(value: Direction) {
    this.currentDirection = value;
  }

  get canCharge(): boolean {
    // A charge that is lost leaves this time alone, so turning at an end doesn't delay the next
    // tap.
    return this.game.time.now > this.timeOfLastUpdate + EnergyBall.TIME_BETWEEN_UPDATES;
  }

  get isFull(): boolean {
    return this.count === this.targetCount;
  }

  incrementCount(): void {
    if (!this.canCharge) return;
    const { game, canisterImage, canisterScale } = this;
    this.timeOfLastUpdate = game.time.now;
    this.showCount(Math.min(this.count + 1, this.targetCount));
    game.sound.play('eb-add-charge');
    if (this.isFull) {
      // The channel stops the canister in answer to this. Without the return, updateSpeed() below
      // would set it moving again.
      this.ballCompleteSignal.dispatch();
      return;
    }
    game.tweens.stopAllOf(canisterImage.scale);
    canisterImage.scale.set(1.2, 1.5);
    game.tweens.to(canisterImage.scale, { x: canisterScale, y: canisterScale }, { duration: CHARGE_MS });
    this.updateSpeed();
  }

  decrementCount(): void {
    const { game, canisterImage } = this;
    const hadCharge = this.count > 0;
    this.showCount(Math.max(this.count - 1, 0));
    game.sound.play('eb-remove-charge');
    if (hadCharge) this.vent();
    // The first and last legs swing 20 degrees and take 60 ms, those between swing 40 degrees and
    // take 120 ms. With four of these the rocking lasts 600 ms and ends upright.
    const legs = [ROCK_ANGLE, -ROCK_ANGLE, ROCK_ANGLE, -ROCK_ANGLE, ROCK_ANGLE].map((angle, leg) => ({
      values: { angle }, duration: leg === 0 ? ROCK_MS / 2 : ROCK_MS, easing: leg === 0 ? Easing.Sine.Out : Easing.Sine.InOut,
    }));
    game.tweens.sequence(canisterImage, [...legs, { values: { angle: 0 }, duration: ROCK_MS / 2, easing: Easing.Sine.In }]);
    this.updateSpeed();
  }

  /** Full one charge before the target. */
  updateGlow(): void {
    // For a target of 4 the shares are 0, 1/3, 2/3 and 1, then 4/3 on the last charge. The target
    // must be above 1, or this divides by zero.
    const share = this.count / (this.targetCount - 1);
    this.glowImage.scale.set(this.origGlowImageScale * share);
    this.glowImage.visible = share > 0;
  }

  /** After the first plays a canister is the faster the fuller it is. */
  updateSpeed(): void {
    // With 3 charges the factor is 1.25, so 960 becomes 1200. At difficulty 0 the count makes no
    // difference.
    const haste = this.difficulty > 0 ? 1 + this.count / 12 : 1;
    this.currentSpeed = this.game.height * EnergyBall.SPEED_SCREEN_HEIGHT_PROPORTION * haste;
  }

  override destroy(): void {
    this.ballCompleteSignal.dispose();
    super.destroy();
  }

  private showCount(count: number): void {
    this.count = count;
    this.canisterImage.frame = count;
    this.updateGlow();
  }

  /** A plume behind the canister. */
  private vent(): void {
    const { ventSprite } = this;
    // The channel sets the new direction before it takes the charge, so this is the way the
    // canister is about to go.
    ventSprite.angle = this.currentDirection === Direction.UP ? 0 : 180;
    ventSprite.visible = true;
    ventSprite.animations.stop();
    ventSprite.play('vent', { framesPerSecond: 18 }).onComplete.addOnce(() => (ventSprite.visible = false));
  }

  private addPicture(key: string, width: number): Sprite {
    const picture = this.add(new Sprite(this.game, 0, 0, key));
    picture.anchor.set(0.5);
    scaleToSingleBound(picture, width);
    return picture;
  }
}
