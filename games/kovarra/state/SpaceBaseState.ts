import { blackSheet } from 'corvail-common/component/blackSheet';
import { BaseState } from 'corvail-common/state/BaseState';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import { DebugPanel } from 'games/kovarra/component/DebugPanel';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { StateNames } from 'games/kovarra/StateNames';

const DOORS_SHAKE = { intensity: 0.005, ms: 200 };

/** What one visit of a screen goes on to. */
interface Leave {
  /** A race takes the party away: nothing but the race comes next. */
  isForRace: boolean;
  /** The next screen has been asked for. */
  isUnderWay: boolean;
}

/**
 * The root of every screen but the loading screen. It has the blast doors, lets a race at the installation take the
 * party away, and saves the record when the screen is left.
 */
export class SpaceBaseState extends BaseState {
  startWithDoorsClosed = false;
  startWithFade = true;
  /** Above everything else on the screen. */
  doorGroup?: Group;
  doorClickBlocker?: Graphics;
  doorL?: Sprite;
  doorR?: Sprite;
  private leave!: Leave;

  override init(startWithDoorsClosed = false, startWithFade = true): void {
    super.init(startWithDoorsClosed, startWithFade);
    this.startWithDoorsClosed = startWithDoorsClosed;
    this.startWithFade = startWithFade;
    this.guardTheWayOut();
    const { raceController } = GameController.Instance;
    raceController.transitionToRaceSignal.add(this.transitionToPreRaceState, this);
    this.shutdownSignal.addOnce(() => {
      raceController.transitionToRaceSignal.removeAll();
      GameController.Instance.state.save();
      this.doorGroup = undefined;
    });
  }

  override preload(): void {
    super.preload();
    this.load.image('plus', 'assets/common/plus.png');
    this.load.image('door-cover', 'assets/common/door-cover.jpg');
  }

  override create(): void | Promise<void> {
    void super.create();
    const config = KovarraConfig.Instance;
    if (config.showStateNames) this.showStateName();
    this.input.maxPointers = 1;
    this.buildDoors();
    if (this.startWithDoorsClosed) void this.closeDoors(0);
    if (!this.startWithFade) void this.dismissOverlay(0, 0);
    if (config.showDebugMenu) this.showDebugMenu();
  }

  showDebugMenu(): void {
    new DebugPanel(this.game);
  }

  /** Without a duration they are shut at once, and silently. */
  async closeDoors(ms = 1000): Promise<void> {
    const { doorGroup, doorClickBlocker, doorL, doorR, shutdownSignal } = this;
    if (!doorGroup || !doorClickBlocker || !doorL || !doorR) return;
    const middle = this.game.width / 2;
    doorGroup.bringToTop();
    doorClickBlocker.visible = true;
    if (ms === 0) {
      doorL.right = middle;
      doorR.left = middle;
      return;
    }
    this.sound.play('doors_close');
    try {
      await this.slideDoors(middle, middle, ms);
      this.camera.shake(DOORS_SHAKE.intensity, DOORS_SHAKE.ms);
      await PromiseUtil.time(this.game, DOORS_SHAKE.ms, shutdownSignal);
    } catch {
      // The screen has ended.
    }
  }

  async openDoors(ms = 1000): Promise<void> {
    const { doorClickBlocker, doorL, doorR } = this;
    if (!doorClickBlocker || !doorL || !doorR) return;
    const { width } = this.game;
    if (ms === 0) {
      doorL.right = 0;
      doorR.left = width;
    } else {
      this.sound.play('doors_open');
      try {
        await this.slideDoors(0, width, ms);
      } catch {
        return;
      }
    }
    doorClickBlocker.visible = false;
  }

  /** False while the screen is still being built, and once it has asked for another one. */
  get canLeaveForRace(): boolean {
    return this.doorGroup !== undefined && !this.isLeaving;
  }

  /** The party is on its way to another screen, which may take until the doors are shut. */
  get isLeaving(): boolean {
    return this.leave.isForRace || this.leave.isUnderWay;
  }

  /** A race has taken the party: the screen starts no minigame any more. */
  get isLeavingForRace(): boolean {
    return this.leave.isForRace;
  }

  /** A race is about to begin. The request comes every second until a screen takes it. */
  async transitionToPreRaceState(): Promise<void> {
    if (!this.canLeaveForRace) return;
    console.log('[SpaceBaseState] transitionToPreRaceState()');
    this.leave.isForRace = true;
    const { startState } = this;
    const { raceController } = GameController.Instance;
    raceController.transitionToRaceSignal.removeAll();
    raceController.beginRaceFlow();
    this.reportInterruption();
    await this.closeDoors();
    startState(StateNames.PRE_RACE);
  }

  /** The hub asks here whether the party has reached the end of the queue. */
  async showOutroConfirmation(): Promise<void> {}

  override async fadeToState(key: string, ...args: unknown[]): Promise<void> {
    if (this.leave.isForRace) return;
    this.leave.isUnderWay = true;
    await super.fadeToState(key, ...args);
  }

  private guardTheWayOut(): void {
    const leave: Leave = { isForRace: false, isUnderWay: false };
    this.leave = leave;
    const { startState } = this;
    this.startState = (key, ...args) => {
      if (leave.isForRace && key !== StateNames.PRE_RACE) return;
      leave.isUnderWay = true;
      startState(key, ...args);
    };
  }

  private showStateName(): void {
    const name = this.make.text(this.game.width / 2, 0, this.stateName, {
      fontFamily: Game.DEFAULT_FONT,
      fill: Game.DEFAULT_FONT_COLOUR,
      stroke: Game.DEFAULT_FONT_STROKE,
      strokeThickness: Game.DEFAULT_STROKE_THICKNESS,
      fontSize: Game.FONT_SIZE_MEDIUM,
    });
    name.anchor.set(0.5, 0);
    this.world.add(name);
  }

  private buildDoors(): void {
    const { width } = this.game;
    this.doorGroup = new Group(this.game);
    this.doorClickBlocker = this.doorGroup.add(blackSheet(this.game, 0));
    this.doorClickBlocker.inputEnabled = true;
    this.doorClickBlocker.visible = false;
    this.doorL = this.buildDoor();
    this.doorR = this.buildDoor();
    this.doorL.scale.x *= -1;
    this.doorL.right = 0;
    this.doorR.left = width;
  }

  private buildDoor(): Sprite {
    const door = new Sprite(this.game, 0, 0, 'door-cover');
    door.width = this.game.width / 2;
    door.height = this.game.height;
    this.doorGroup?.add(door);
    return door;
  }

  /** Rejects when the screen ends meanwhile. */
  private async slideDoors(right: number, left: number, duration: number): Promise<void> {
    const options = { duration, easing: Easing.Sine.Out };
    await Promise.all([
      PromiseUtil.tween2(this.tweens.to(this.doorL!, { right }, options), this.shutdownSignal),
      PromiseUtil.tween2(this.tweens.to(this.doorR!, { left }, options), this.shutdownSignal),
    ]);
  }

  private reportInterruption(): void {
    const analytics = KVAnalyticsManager.Instance;
    const data = {
      [KVAnalyticsManager.INSTALLATION_NAME]: 'SpaceRace',
      [KVAnalyticsManager.GAME_PLAYS]: GameController.Instance.state.getMinigamePlays(StateNames.DEVICE_RACE) + 1,
    };
    analytics.trackAction('Installation_Trigger', 'Installation', 'Trigger', 'SpaceRace', data);
    const name = KVAnalyticsManager.gameNameMap[this.stateName];
    analytics.trackAction('Installation_GameInterruption', 'Installation', 'GameInterruption', 'SpaceRace',
      name === undefined ? data : { ...data, [KVAnalyticsManager.GAME_NAME_MINI]: name });
  }
}
