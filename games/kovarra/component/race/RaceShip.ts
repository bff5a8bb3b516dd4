import { blendColors } from 'corvail-common/util/Animation';
import { getRandomInt } from 'corvail-common/util/MathUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import type { Body } from 'engine/Body';
import type { Bitmap } from 'engine/display/Bitmap';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { type Point, Rectangle } from 'engine/geometry';
import { drawTogether } from 'games/kovarra/component/race/drawTogether';
import { addHalf, addThruster } from 'games/kovarra/component/ship/rocketLayers';
import { GameController } from 'games/kovarra/logic/GameController';
import type { RaceShipMovement } from 'games/kovarra/logic/RaceConfig';
import { RaceController } from 'games/kovarra/logic/RaceController';

/** From so many golden parts on, the rocket is longer. */
const LONG_FROM = 19;
const LANES = RaceController.NUM_SHIPS_PER_RACE + 1;
const ODD_LANE_SCALE = 0.85;
const LEAN = 10;
/** How much of white is in the colours of rockets: it leaves outlines, windows and trim to be seen. */
const PALENESS = 1 / 3;
/** Lanes never look fixed. A share of the screen's width. */
const LANE_JITTER = 0.02;
const WOBBLE_MS = [500, 1000] as const;
const sine = (duration: number, yoyo = false) => ({ duration, easing: Easing.Sine.InOut, yoyo });

/** A rocket in a race. One that is playable flies by its part of the race's script, on the game's clock. */
export class RaceShip extends Group {
  readonly totalParts: number;
  /** The race is over: what its script still holds is dropped. */
  isRaceComplete = false;
  /** From 1. */
  finishingPlace = 0;
  /** The scale at which it fits its box. */
  readonly origScale: number;
  readonly WOBBLE_OFFSET_Y: number;
  readonly yPlacingMagnitude: number;
  shipBody: Sprite;
  /** Meets the gates. Only the party's own rocket has one, in a race. */
  readonly hitBox?: Body;
  /** The rocket bobs within the place that its script gives it. */
  private readonly rocket: Group;
  private readonly parts: readonly Sprite[];
  /** On the rocket. */
  private readonly flameY: number;
  private lane = 0;

  constructor(
    game: EngineGame,
    raceMovements: readonly RaceShipMovement[] | undefined,
    numParts: number,
    readonly numBonusParts: number,
    bodyTint: number,
    trailTint: number,
    readonly isPlayerShip: boolean,
    isPlayable: boolean,
  ) {
    super(game, null);
    const { width, height } = game;
    const isLong = numBonusParts >= LONG_FROM;
    this.totalParts = numParts + numBonusParts;
    this.WOBBLE_OFFSET_Y = height * 0.02;
    this.yPlacingMagnitude = (height * 0.4) / RaceController.NUM_SHIPS_PER_RACE;

    const rocket = (this.rocket = new Group(game, this));
    const base = (this.shipBody = rocket.add(new Sprite(game, 0, 0, 'ship-base')));
    base.anchor.set(0.5);
    const flame = addThruster(rocket, base, 'thruster-passive');
    if (isLong) flame.y += base.height * 0.15;
    flame.tint = trailTint;
    this.flameY = flame.centerY;

    const frame = Math.max(0, numParts - 1);
    const wings = [false, true].map((isMirrored) => addHalf(rocket, 'ship-upgrades', frame, isMirrored));
    for (const wing of wings) wing.visible = frame > 0;
    this.parts = [base, ...wings];
    const golden = isPlayerShip && numBonusParts > 0
      ? [false, true].map((isMirrored) => addHalf(rocket, 'bonus-upgrades', numBonusParts - 1, isMirrored))
      : [];
    for (const wing of golden) wing.top = wings[0].top;

    if (isPlayerShip && isPlayable) {
      this.hitBox = game.physics.add(base, { box: new Rectangle(rocket.left, rocket.top, rocket.width, rocket.height) });
      this.addBoosters(flame.y, trailTint);
    }
    if (numBonusParts > 0) scaleToBounds(rocket, width * 0.25, height * 0.25);
    else scaleToBounds(rocket, width * 0.15, height * 0.2);
    this.origScale = rocket.scale.x;

    // From the phone's screen alone, the party knows its rocket by the look that it has in the hub.
    if (!isPlayerShip || GameController.Instance.isInRangeOfInstallationPlayerConfirmed) {
      for (const part of this.parts) part.tint = blendColors(bodyTint, 0xffffff, PALENESS);
      for (const part of golden) part.tint = trailTint;
    }
    if (isPlayable && raceMovements?.length) this.fly(raceMovements);
  }

  /** On the world, the bobbing included. */
  get shipPosition(): Point {
    return this.rocket.worldPosition;
  }

  /** How far below the rocket's middle its trail begins: at the flame. */
  get thrusterOffset(): number {
    return this.flameY * this.rocket.scale.y;
  }

  /** Body and parts become one picture on a frame of the sheet, which is quicker to draw. */
  drawOn(sheet: Bitmap, frame: number): void {
    this.shipBody = drawTogether(sheet, frame, this.parts);
  }

  startWobble(): void {
    const { game, rocket, WOBBLE_OFFSET_Y: reach } = this;
    const y = rocket.y + getRandomInt(Math.ceil(-reach), Math.floor(reach));
    const wobble = game.tweens.to(rocket, { y }, sine(getRandomInt(...WOBBLE_MS), true));
    wobble.onComplete.addOnce(() => this.exists && this.startWobble());
  }

  /** Until the move has begun, or was dropped. */
  async scheduleMove({ startTime, duration, lane, place }: RaceShipMovement): Promise<void> {
    const { game, origScale } = this;
    if (startTime > 0) await PromiseUtil.time(game, RaceController.RACE_DURATION_MS * startTime);
    if (this.isRaceComplete || !this.exists) return;
    const jitter = Math.floor(game.width * LANE_JITTER);
    const x = (game.width / LANES) * lane + getRandomInt(-jitter, jitter);
    const angle = lane === this.lane ? 0 : x > this.x ? LEAN : -LEAN;
    const scale = lane % 2 ? origScale * ODD_LANE_SCALE : origScale;
    this.moveTo(RaceController.RACE_DURATION_MS * duration, x, this.getYDestForPlace(place), scale, angle);
    this.lane = lane;
  }

  moveTo(duration: number, x: number, y: number, scale: number, angle: number): void {
    const { tweens } = this.game;
    if (duration === 0) {
      this.x = x;
      this.y = y;
      this.rocket.scale.set(scale);
    } else if (this.isPlayerShip) {
      // The rest is up to whoever steers.
      tweens.to(this, { y }, sine(duration));
    } else {
      tweens.to(this, { x, y }, sine(duration));
      tweens.to(this.rocket, { scale }, sine(duration));
      if (angle !== 0) tweens.to(this, { angle }, sine(duration / 2, true));
    }
  }

  /** Goes to the place in which it finishes, whatever its script says meanwhile. */
  async syncFinalPosition(duration: number): Promise<void> {
    await PromiseUtil.tween2(this.game.tweens.to(this, { y: this.getYDestForPlace(this.finishingPlace) }, { duration }));
  }

  getYDestForPlace(place: number): number {
    return this.yPlacingMagnitude * (place - RaceController.NUM_SHIPS_PER_RACE / 2);
  }

  override destroy(): void {
    if (this.hitBox) this.game.physics.remove(this.hitBox);
    super.destroy();
  }

  private fly(movements: readonly RaceShipMovement[]): void {
    this.lane = movements[0].lane;
    for (const movement of movements) void this.scheduleMove(movement);
    this.finishingPlace = movements[movements.length - 1].place;
    this.startWobble();
  }

  /** Unseen all through the race, but they count for the rocket's size. */
  private addBoosters(y: number, tint: number): void {
    const { game, rocket, shipBody: base } = this;
    const flame = addThruster(rocket, base, 'thruster-launch', 0.6);
    flame.y = y;
    flame.tint = tint;
    flame.alpha = 0;
    const slipstream = rocket.add(new Sprite(game, 0, base.height * 0.15, 'slipstream-effect'));
    slipstream.anchor.set(0.5, 0.25);
    scaleToBounds(slipstream, base.width * 3, base.height * 2);
    slipstream.animations.add('loop', null, 24, true);
    slipstream.play('loop');
    slipstream.alpha = 0;
  }
}
