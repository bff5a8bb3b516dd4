/*
 * A sprite with a physics body that lifts it, and with drag handlers that suspend this body while
 * a finger holds it. It ends in one of two ways: it destroys itself once it has left through the
 * top of the screen, or tweenIntoVolcano() takes it out of the physics, sinks it and destroys it.
 * Its points and type are fixed at creation.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { Body } from 'engine/Body';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { BalloonType } from 'games/brackwell_mania/minigame/Tavvi/TavviConfig';
import { GRAB_SOUNDS } from 'games/brackwell_mania/minigame/Tavvi/tavviFiles';

const AIR_DRAG = 100;

/** Rises faster and faster, and follows the finger that holds it. */
export class Balloon extends Sprite {
  isBeingDragged = false;
  readonly body: Body;

  constructor(
    game: EngineGame, x: number, y: number, key: string, private readonly _pointsAwarded: number,
    bounce: number, gravity: number, private readonly _balloonType: BalloonType,
  ) {
    super(game, x, y, key);
    this.anchor.set(0.5);
    this.body = game.physics.add(this, { round: true, bounce });
    this.body.drag.set(AIR_DRAG, AIR_DRAG);
    // Upwards is negative, so a gravity of 200 gives both a starting speed and a steady pull of
    // 200 upwards.
    this.body.gravity.y = this.body.velocity.y = -gravity;
    this.inputEnabled = true;
    this.draggable = { centered: true };
    this.events.onDragStart.add(this.startDrag, this);
    this.events.onDragStop.add(this.stopDrag, this);
  }

  get pointsAwarded(): number {
    return this._pointsAwarded;
  }

  get balloonType(): BalloonType {
    return this._balloonType;
  }

  override update(): void {
    super.update();
    // Only when the whole balloon is above the screen, not when its top edge gets there.
    if (this.bottom < 0) this.destroy();
  }

  /**
   * With the body suspended, the physics doesn't pull against the finger.
   */
  startDrag(): void {
    this.body.suspended = true;
    this.isBeingDragged = true;
    this.game.sound.play(this.game.random.pick(GRAB_SOUNDS), { volume: 0.75 });
  }

  /** It rises on at the speed that it had. */
  stopDrag(): void {
    this.body.suspended = false;
    this.isBeingDragged = false;
  }

  /** No finger can do anything with it any more. */
  retire(): void {
    this.draggable = false;
    this.inputEnabled = false;
  }

  /** Sinks into the crater, behind the mountain. */
  async tweenIntoVolcano(craterX: number): Promise<void> {
    const { tweens, width, height } = this.game;
    // Without this the lift would go on working against the tweens below.
    this.body.gravity.set(0, 0);
    this.body.velocity.set(0, 0);
    tweens.to(this, { centerX: craterX }, { duration: 250, easing: Easing.Sine.Out });
    tweens.to(this, { width: width * 0.2 }, { duration: 250, delay: 200, easing: Easing.Sine.Out });
    // The sinking takes 500 ms and the narrowing ends at 450 ms, so waiting for this tween covers
    // all three.
    await PromiseUtil.tween2(tweens.to(this, { bottom: height }, { duration: 500, easing: Easing.Quad.In }));
    this.destroy();
  }
}
