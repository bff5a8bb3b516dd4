/*
 * Brings a car into view behind a burst of light. Both pictures are children of one group, and the
 * glow's place is derived from the car's, so positionGlow must follow a move of the car or a
 * change of the glow's size. The right edge is redefined to leave the glow out.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';

/** The car of the resort's ride. Its lamps flash before it can be seen, and their glow reaches beyond it. */
export class RideVehicle extends Group {
  readonly car: Sprite;
  readonly glow: Sprite;
  readonly origScaleRideGlow: number;

  constructor(game: EngineGame) {
    super(game);
    const { width, height } = game;
    this.car = this.add(new Sprite(game, 0, 0, 'ride-car'));
    this.car.anchor.set(0.5);
    scaleToBounds(this.car, width * 0.95, height * 0.56);
    this.glow = this.add(new Sprite(game, 0, 0, 'ride-glow'));
    this.glow.anchor.set(0.5);
    scaleToSingleBound(this.glow, this.car.width * 0.9);
    // Size at rest; show grows the glow to 1.1 times this and back.
    this.origScaleRideGlow = this.glow.scale.x;
    this.positionGlow();
    this.visible = false;
  }

  /** Until the car is there; the glow fades by itself. */
  async show(): Promise<void> {
    const { car, glow, origScaleRideGlow: size } = this;
    const { tweens } = this.game;
    // Resets what an earlier run left behind, so show can be called again.
    glow.alpha = car.alpha = 0;
    glow.scale.set(size);
    this.positionGlow();
    this.visible = true;
    tweens.to(glow, { alpha: 1 }, { duration: 300 });
    await PromiseUtil.tween2(tweens.to(glow, { scale: size * 1.1 }, { duration: 300 }));
    tweens.to(glow, { scale: size }, { duration: 750, easing: Easing.Cubic.Out });
    await PromiseUtil.tween2(tweens.to(car, { alpha: 1 }, { duration: 300, easing: Easing.Cubic.In }));
    // Not awaited: the promise resolves while the glow is still fading.
    tweens.to(glow, { alpha: 0 }, { duration: 1500, easing: Easing.Cubic.Out });
  }

  positionGlow(): void {
    const { car, glow } = this;
    glow.bottom = car.bottom - car.height * 0.03;
    glow.left = car.left + car.width * 0.05;
  }

  /** The car's. */
  override get right(): number {
    // In the parent's coordinates: with x 100, scale 0.5 and the car's right edge at 400, this
    // gives 300.
    return this.x + this.car.right * this.scale.x;
  }

  override set right(value: number) {
    // Moves the car inside the group and leaves the group's own x alone. To get from 300 to 350 at
    // scale 0.5, the car moves by 100.
    this.car.x += (value - this.right) / this.scale.x;
    this.positionGlow();
  }
}
