import type { DeviceMotionResult } from 'corvail-common/orbly/OrblyAPI';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import type { PointLike } from 'engine/geometry';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import type { AsteroidsField } from 'games/kovarra/minigame/asteroids/AsteroidsField';
import { MOVEMENT_PITCH, REORIENTATION_DEAD_ZONE_VALUE } from 'games/kovarra/minigame/asteroids/layout';
import { playThrough } from 'corvail-common/state/sequence';

export enum TutorialAction {
  /** Towards lane 0. */
  RIGHT,
  /** Towards lane 2. */
  LEFT,
  AWAITING_ACTION,
  /** The phone has to be raised to the forehead. */
  AWAITING_RESET,
}

const TILT = { angle: 45, duration: 200, easing: Easing.Sine.Out };
const MOVE = { duration: 250, easing: Easing.Sine.Out };
/** The zones at the phone's two ends, in shares of its height. */
const ZONES = { topEnd: 0.3, bottomStart: 0.6 };

/** Turns the phone's tilt, or presses at its two ends, into the ship's changes of lane and the tutorial's answers. */
export class Steering {
  readonly tutorialActionSignal = new EngineSignal<[]>();
  readonly reorientDeviceSignal = new EngineSignal<[]>();
  actionTutorial?: TutorialAction;
  /** The tutorial's dodge went to lane 0. */
  wentRight = false;
  isFuelCellStage = false;
  isCodeScreenVisible = false;

  /** While the tutorial is due or running, the ship isn't steered: input answers its prompts. */
  constructor(
    private readonly game: EngineGame,
    private readonly field: AsteroidsField,
    public isByTouch: boolean,
    private readonly isTutorial: () => boolean,
    private readonly shutdownSignal: ShutdownSignal,
  ) {}

  onGyro({ attitude: { roll, pitch } }: DeviceMotionResult): void {
    const isRaised = Math.abs(roll - Math.PI / 2) < REORIENTATION_DEAD_ZONE_VALUE;
    if (this.actionTutorial === TutorialAction.AWAITING_RESET && !this.isCodeScreenVisible && isRaised) this.reorientDeviceSignal.dispatch();
    if (this.isTutorial()) {
      if (pitch < -MOVEMENT_PITCH) this.answer(TutorialAction.RIGHT);
      else if (pitch > MOVEMENT_PITCH) this.answer(TutorialAction.LEFT);
      return;
    }
    const lane = pitch < -MOVEMENT_PITCH ? 0 : pitch > MOVEMENT_PITCH ? 2 : 1;
    playThrough(this.moveShip(lane));
  }

  onMouseClicked({ y }: PointLike): void {
    const { height } = this.game;
    const isTop = y < height * ZONES.topEnd;
    if (!isTop && y <= height * ZONES.bottomStart) return;
    if (this.isTutorial()) {
      this.answer(isTop ? TutorialAction.RIGHT : TutorialAction.LEFT);
      return;
    }
    const lane = this.field.lanes.findIndex((other) => other === this.field.ship.getCurrentLane());
    playThrough(this.moveShip(lane + (isTop ? -1 : 1)));
  }

  /**
   * Until the ship is there; only then is that its lane. A later change doesn't end an earlier one: the one begun last
   * decides where the ship is.
   */
  async moveShip(laneIndex: number): Promise<void> {
    const { field: { lanes, ship }, game: { tweens }, shutdownSignal } = this;
    const lane = lanes[laneIndex];
    if (!lane || lane === ship.getCurrentLane() || ship.isDead()) return;
    const rocket = ship.getShip();
    tweens.to(rocket, { angle: ship.y > lane.startingY ? TILT.angle : -TILT.angle }, TILT);
    await PromiseUtil.tween2(tweens.to(ship, { y: lane.centre }, MOVE), shutdownSignal);
    tweens.to(rocket, { angle: 0 }, TILT);
    ship.setCurrentLane(lane);
  }

  /** Until the phone is at the forehead. The code screen holds it, and without motion nothing else does. */
  async waitForRaisedPhone(): Promise<void> {
    if (this.isByTouch && !this.isCodeScreenVisible) return;
    this.actionTutorial = TutorialAction.AWAITING_RESET;
    await PromiseUtil.signal(this.reorientDeviceSignal, this.shutdownSignal);
    this.actionTutorial = undefined;
  }

  onCodeScreenToggled(isCodeScreenVisible: boolean): void {
    this.isCodeScreenVisible = isCodeScreenVisible;
    if (this.isByTouch && !isCodeScreenVisible) this.reorientDeviceSignal.dispatch();
  }

  /** From now on presses steer, and nobody waits for the phone to move. */
  useTouch(): void {
    this.isByTouch = true;
    if (!this.isCodeScreenVisible) this.reorientDeviceSignal.dispatch();
  }

  destroy(): void {
    this.tutorialActionSignal.dispose();
    this.reorientDeviceSignal.dispose();
  }

  /** Once at each prompt; only a move towards the fuel cell collects it. */
  private answer(action: TutorialAction.RIGHT | TutorialAction.LEFT): void {
    if (this.actionTutorial !== TutorialAction.AWAITING_ACTION) return;
    if (this.isFuelCellStage && action !== (this.wentRight ? TutorialAction.LEFT : TutorialAction.RIGHT)) return;
    this.actionTutorial = action;
    this.tutorialActionSignal.dispatch();
  }
}
