/*
 * Runs a minigame in which pairs take turns to steer a ship and hold one of its ports under a
 * fixed reticle. The gyro and the corner buttons both write one shared point, currentAttitude,
 * which update turns into movement after it has tested the hold. A full hold starts an
 * asynchronous chain that shows the docking and then goes on to the next booster, the next pair or
 * the closing dialog. The flags isGamePlaying and isSeekingTarget keep update idle while that
 * chain or the panels run. The list of targets must exist before the ship and the reticle are
 * built.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { DeviceMotionResult } from 'corvail-common/orbly/OrblyAPI';
import { shuffle } from 'corvail-common/util/CollectionUtil';
import { MotionUtil } from 'corvail-common/util/MotionUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { TileSprite } from 'engine/display/TileSprite';
import { overlap, Point, Rectangle } from 'engine/geometry';
import type { Sound } from 'engine/Sound';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { RedeemCodeDialog } from 'games/kovarra/component/code-redeem/RedeemCodeDialog';
import { BasicSpaceLandscapeDialog } from 'games/kovarra/component/dialog/BasicSpaceLandscapeDialog';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { CornerButtons } from 'games/kovarra/minigame/docking/CornerButtons';
import { DockingHalfDialog } from 'games/kovarra/minigame/docking/DockingHalfDialog';
import { DockingShip } from 'games/kovarra/minigame/docking/DockingShip';
import { DOCK_TYPES, DockType, type DockTypeValue } from 'games/kovarra/minigame/docking/DockType';
import { HoldBar } from 'games/kovarra/minigame/docking/HoldBar';
import { loadDocking } from 'games/kovarra/minigame/docking/loadDocking';
import { SuccessBanner } from 'games/kovarra/minigame/docking/SuccessBanner';
import { Thruster } from 'games/kovarra/minigame/docking/Thruster';
import { PairGameState } from 'games/kovarra/minigame/PairGameState';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { StateNames } from 'games/kovarra/StateNames';

export { DockType };

/**
 * Also the last index of the arrays by difficulty below. A higher value needs longer arrays, or
 * the lookups give undefined and the steering becomes NaN.
 */
const HARDEST_LEVEL = 2;
const LONGEST_PLAY_MS = 180_000;
/** What is played is turned for a phone that is held sideways. */
const TURN = -90;
/** However steeply a pair holds the phone when its play begins: 30 degrees. */
const STEEPEST_REST = Math.PI / 6;
/** The share of the way to its goal that the ship goes in each step. */
const EASE = 0.05;
const FADE_MS = 300;
/**
 * The reticle and the banner are timed by this too: the reticle leaves after 0.3 of it, at 450 ms,
 * and takes 750 ms, so it is gone at 1200 ms, just when 0.8 of it lets the banner begin.
 */
const ATTACH_MS = 1500;
const APPLAUSE_MS = 1000;
/**
 * `size` is a share of the screen's height, `farScale` and `gone` are plain scales, and `pulse` is
 * a factor on the resting scale.
 */
const RETICLE = { size: 0.2, farScale: 5, gone: 10, appearMs: 500, leaveMs: 750, pulse: 1.1, pulseMs: 1000 };
const OK_SIZE = 60;

/** How many boosters each pair docks. */
const docksFor = (numPlayers: number): number => (numPlayers <= 2 ? 5 : numPlayers <= 4 ? 3 : 2);
/**
 * With `min` above `max` the result is `max`, so callers must pass them in order.
 */
const clamp = (value: number, min: number, max: number): number => Math.min(max, Math.max(min, value));

/**
 * Pairs of players steer the rocket until the wanted port lies under the reticle, and hold it there while a beam pulls a
 * booster onto it. They tilt the phone, or press its corners where it doesn't tell how it is held.
 */
export class DockingGameState extends PairGameState {
  /** By difficulty: how much of the steering is left while the reticle is over the port. */
  static readonly LOCKED_ON_DAMP_MODIFIER = [0.7, 0.8, 0.9];
  static readonly DOCK_MOVEMENT_COEFFICIENT = 1;
  /**
   * Half of the ship's, so the sky lags behind the ship and seems farther away.
   */
  static readonly BACKGROUND_MOVEMENT_COEFFICIENT = 0.5;
  /** By difficulty. */
  static readonly GYRO_MOTION_COEFFICIENT = [250, 400, 600];
  static readonly BUTTON_MOTION_COEFFICIENT = 150;
  /** On the push of a corner, in each step after it was let go. */
  static readonly BUTTON_MOVEMENT_DAMPENING = 0.9;
  /**
   * A tilt nearer to the rest than this pushes nothing. At 0 no tilt is dropped.
   */
  static readonly GYRO_MINIMUM_THRESHOLD = 0;
  static readonly DOCK_TIME_TO_COMPLETE_MS = 3500;

  difficultyLevel = 0;
  docksPerTeam = 0;
  currentRound = 0;
  numSuccessfulDocksMade = 0;
  /** Without panels and shows. */
  timeTakenMS = 0;
  /**
   * From 0 to 1. The hold bar and the booster are given the same value in each step of the search.
   */
  dockProgress = 0;
  /** Input and steering run. */
  isGamePlaying = false;
  /** Time counts, and the port can be held. */
  isSeekingTarget = false;
  /**
   * What the bar is fading towards, not how visible it is now. It keeps a new fade from starting
   * in each step.
   */
  showingProgress = false;
  /**
   * True once the reticle has been off the port, so that reaching it counts as a new hold.
   */
  canPlayDockStartSound = true;
  /**
   * True from reaching the port until it is lost, so one lost hold makes one sound.
   */
  canPlayDockFailSound = false;
  /** Where the phone's tilt, or the pressed corner, pushes the ship. */
  currentAttitude = new Point();
  /** The roll and pitch at which the ship stands still: how the pair held the phone when its play began. */
  restingAttitude = new Point();
  dampModifier = 1;
  targets: DockTypeValue[] = [];
  /**
   * Runs on from pair to pair, so a new pair doesn't start again with the same shapes.
   */
  currentTargetIndex = 0;
  currentDockingThruster?: Thruster;

  /**
   * An arrow function in a field keeps `this` bound when it is handed to MotionUtil.
   */
  private readonly motionCallback = (motion: DeviceMotionResult): void => this.onMotionChanged(motion);
  private background!: TileSprite;
  private ship!: DockingShip;
  private completedThrusters!: Group;
  private activeThrusters!: Group;
  private dockReticle!: Sprite;
  private origReticleScale = 1;
  /**
   * Stays in the middle of the screen. The ship moves beneath it, so the ship's place alone
   * decides whether they overlap.
   */
  private reticleBody = new Rectangle();
  private buttons!: CornerButtons;
  private successBanner!: SuccessBanner;
  private holdBar!: HoldBar;
  private topDialog!: DockingHalfDialog;
  private bottomDialog!: DockingHalfDialog;
  private dockingMovementLoopSound!: Sound;
  private dockingProgressLoopSound!: Sound;

  override init(): void {
    this.stateName = StateNames.GAME_DOCKING;
    super.init();
    this.MAX_PLAYTIME_BEFORE_STUCK = LONGEST_PLAY_MS;
    const controller = GameController.Instance;
    const { length: numPlayers } = controller.players;
    // 0 plays give level 0, 1 gives level 1, and 2 or more give level 2.
    this.difficultyLevel = Math.min(HARDEST_LEVEL, controller.state.getMinigamePlays(this.stateName));
    // Two players dock 5 boosters, a pair out of four docks 3, and a pair out of six docks 2.
    this.docksPerTeam = docksFor(numPlayers);
    this.playersSession = controller.getPairSession(numPlayers === 2 ? 1 : numPlayers);
    // One clock for each pair, because the timeout is measured by pair, while timeTakenMS runs
    // over the whole game.
    this.roundTimes = this.playersSession.map(() => 0);
    // Field initialisers run once per instance, whereas these values have to be fresh whenever
    // init runs.
    this.currentRound = this.numSuccessfulDocksMade = this.timeTakenMS = this.dockProgress = 0;
    this.isGamePlaying = this.isSeekingTarget = this.showingProgress = this.canPlayDockFailSound = false;
    this.canPlayDockStartSound = true;
    this.currentAttitude = new Point();
    this.restingAttitude = new Point();
    this.currentDockingThruster = undefined;
  }

  override preload(): void {
    super.preload();
    RedeemCodeDialog.preload(this.game);
    loadDocking(this.load);
  }

  override async create(): Promise<void> {
    void super.create();
    // Both players steer, each with two thumbs.
    this.ensurePointers(4);
    this.currentTargetIndex = 0;
    this.dampModifier = 1;
    // Has to come before createShip, which reads the target for the reticle's first frame. The
    // spread gives shuffle its own array, so the shared list keeps its order.
    this.targets = shuffle([...DOCK_TYPES]);
    this.dockingMovementLoopSound = this.sound.make('docking-movement-loop', { loop: true });
    this.dockingProgressLoopSound = this.sound.make('docking-hold-progress', { loop: true });
    this.createShip();
    this.createPanels();
    await this.dismissOverlay();
    // The screen can end while the overlay is awaited, and no pair may be introduced then.
    if (!this.isShutdown) playThrough(this.introducePair());
  }

  /**
   * The order matters: the buttons are read, then the hold is tested, then the ship moves, so a
   * new dampModifier works in the same step. A hold that completes in seekTarget has cleared both
   * flags when it returns, which is why move and the timeout test look at them again.
   */
  override update(): void {
    super.update();
    if (!this.isGamePlaying) return;
    if (this.buttons.areShown) this.buttons.steer(this.currentAttitude);
    if (this.isSeekingTarget) this.seekTarget(this.time.elapsed);
    // In the step that completes a hold, onDockComplete has already set the progress back to 0, so
    // the bar starts to fade out at once.
    if (this.dockProgress <= 0) this.hideProgress();
    this.move(this.currentAttitude.x, this.currentAttitude.y);
    if (this.isSeekingTarget && this.roundTimes[this.currentRound] > this.MAX_PLAYTIME_BEFORE_STUCK) this.onGameTimeout();
  }

  /** Until both players are ready and have begun to play. */
  async showInstructions(player1: string, player2: string): Promise<void> {
    const { bottomDialog, stateName, topDialog } = this;
    const analytics = KVAnalyticsManager.Instance;
    // The same two panels serve one pair after another, so the names are set anew.
    topDialog.playerName = player1;
    bottomDialog.playerName = player2;
    analytics.trackPassAndPlay(stateName);
    // Both panels slide in together, and the slower player decides when this goes on.
    await Promise.all([topDialog.show(), bottomDialog.show()]);
    analytics.trackInstructions(stateName);
    // The previous pair's boosters go before the panels slide away, so the new pair finds empty
    // ports.
    this.completedThrusters.destroyChildren();
    await whileOpen(this, Promise.all([topDialog.hide(), bottomDialog.hide()]));
    analytics.trackGamePlay(stateName);
    this.startGame();
  }

  /** The next booster comes, for the next port. */
  startGame(): void {
    if (this.isLeavingForRace) return;
    this.isGamePlaying = true;
    this.canPlayDockFailSound = false;
    this.dockProgress = 0;
    // Advances before it is used, so the first port is the one at index 1. With five shapes and
    // three boosters for each pair, the first pair gets 1, 2 and 3, and the second gets 4, 0 and
    // 1.
    this.currentTargetIndex = (this.currentTargetIndex + 1) % this.targets.length;
    this.isSeekingTarget = true;
    // In the ship's units, which fit the booster's layer because it has the ship's scale and
    // follows its position.
    const { x, y } = this.ship.getTargetLocation(this.target);
    this.currentDockingThruster = this.activeThrusters.add(new Thruster(this.game, this.shutdownSignal));
    this.currentDockingThruster.x = x;
    this.currentDockingThruster.y = y;
    this.updateReticle();
  }

  getCurrentPlayersNames(): string[] {
    const { players } = GameController.Instance;
    // Empty once currentRound has passed the last pair.
    return (this.playersSession[this.currentRound] ?? []).map((player) => players[player].name);
  }

  get target(): DockTypeValue {
    return this.targets[this.currentTargetIndex];
  }

  updateReticle(): void {
    const { dockReticle, origReticleScale, tweens } = this;
    dockReticle.frame = this.target;
    dockReticle.scale.set(RETICLE.farScale);
    const options = { duration: RETICLE.appearMs, easing: Easing.Sine.InOut };
    // The pulse waits until the reticle has arrived, as two tweens running together would fight
    // over one scale. It then swings between 1 and 1.1 times the resting size until stopAllOf ends
    // it.
    tweens.to(dockReticle, { scale: origReticleScale }, options).chain(tweens.to(dockReticle, { scale: origReticleScale * RETICLE.pulse }, {
      duration: RETICLE.pulseMs, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity, autoStart: false,
    }));
    tweens.to(dockReticle, { alpha: 1 }, { duration: RETICLE.appearMs });
  }

  async onDockComplete(): Promise<void> {
    // This runs synchronously up to the first await, so seekTarget and update already see the new
    // values when the call comes back.
    this.isGamePlaying = this.isSeekingTarget = false;
    this.sound.play('docking-hold-success');
    this.dockingMovementLoopSound.stop();
    this.dockProgress = 0;
    this.numSuccessfulDocksMade += 1;
    await this.showDockCompleteAnimation();
    // The show takes 2.5 seconds, 1500 ms for the locking and 1000 ms for the applause, and
    // isLeavingForRace can change in that time.
    if (this.isLeavingForRace) return;
    // Both layers share one scale and position, so the booster keeps its place on the ship when it
    // changes layers.
    if (this.currentDockingThruster) this.completedThrusters.add(this.currentDockingThruster);
    if (this.numSuccessfulDocksMade < this.docksPerTeam) {
      this.startGame();
      return;
    }
    this.currentRound += 1;
    this.numSuccessfulDocksMade = 0;
    if (this.currentRound < this.playersSession.length) await this.introducePair();
    else this.onGameOver();
  }

  /** Rejects when the screen ends meanwhile. */
  async showDockCompleteAnimation(): Promise<void> {
    const { currentDockingThruster: thruster, dockReticle, successBanner, tweens } = this;
    if (!thruster) return;
    // The pulse repeats without end and would go on against the tween that makes the reticle
    // leave.
    tweens.stopAllOf(dockReticle);
    tweens.to(dockReticle, { scale: RETICLE.gone, alpha: 0 }, { duration: RETICLE.leaveMs, delay: ATTACH_MS * 0.3 });
    // The banner hangs in the scene, not in the ship's layers, so it needs the world position. The
    // ship stands still meanwhile, as isGamePlaying is false.
    successBanner.showAt(thruster.worldPosition, ATTACH_MS * 0.8);
    // finalise resolves even when the screen ends, so the watch for that lies with whileOpen
    // around it.
    await whileOpen(this, thruster.finalise(ATTACH_MS));
    await PromiseUtil.time(this.game, APPLAUSE_MS, this.shutdownSignal);
    successBanner.visible = false;
  }

  override onGameTimeout(): void {
    this.stopPlay();
    super.onGameTimeout();
  }

  showProgress(): void {
    if (!this.showingProgress) this.fadeProgress(true);
  }

  hideProgress(): void {
    if (this.showingProgress) this.fadeProgress(false);
  }

  onMotionChanged({ attitude: { roll, pitch } }: DeviceMotionResult): void {
    // A single one that isn't a number would take the ship away for good.
    if (!Number.isFinite(pitch)) return;
    const { currentAttitude, restingAttitude } = this;
    // While a panel can be seen, the rest follows the phone, so the last reading before both are
    // hidden is the one that stays. At a roll of 0.8 the rest is limited to about 0.524, and
    // holding the phone still then pushes by about -69 on the easiest level.
    if (this.topDialog.visible || this.bottomDialog.visible) {
      restingAttitude.set(clamp(roll, -STEEPEST_REST, STEEPEST_REST), clamp(pitch, -STEEPEST_REST, STEEPEST_REST));
    }
    const factor = DockingGameState.GYRO_MOTION_COEFFICIENT[this.difficultyLevel];
    // The sign is turned round, so the ship moves against the tilt. On the easiest level, 0.1
    // radians off the rest give a push of -25.
    const push = (angle: number): number => (Math.abs(angle) < DockingGameState.GYRO_MINIMUM_THRESHOLD ? 0 : -angle * factor);
    currentAttitude.set(push(roll - restingAttitude.x), push(pitch - restingAttitude.y));
  }

  /** One step of the ship, and of the sky behind it. The ship always stays under the reticle. */
  move(x: number, y: number): void {
    // seekTarget may have ended the play earlier in the same update.
    if (!this.isGamePlaying) return;
    if (!this.dockingMovementLoopSound.isPlaying) this.dockingMovementLoopSound.play();
    const { background, dampModifier, game: { width, height }, ship } = this;
    const shipStep = DockingGameState.DOCK_MOVEMENT_COEFFICIENT * dampModifier;
    const shipWidth = ship.base.width * ship.scale.x;
    const shipHeight = ship.base.height * ship.scale.y;
    // The ship's edges can reach the middle of the screen but not pass it. A push of -25 puts the
    // goal 25 units to the left, and the ship goes 1.25 of them in this step, or 0.875 when it is
    // damped by 0.7.
    ship.x += EASE * (clamp(ship.x + x * shipStep, width / 2 - shipWidth, width / 2) - ship.x);
    ship.y += EASE * (clamp(ship.y + y * shipStep, height / 2 - shipHeight, height / 2) - ship.y);
    const skyStep = DockingGameState.BACKGROUND_MOVEMENT_COEFFICIENT * dampModifier;
    // The sky's centre stays on the screen. With a screen 400 wide the turned sky is 800 wide, so
    // a centre at 0 covers -400 to 400, and one at 400 covers 0 to 800.
    background.x += EASE * (clamp(background.x + x * skyStep, 0, width) - background.x);
    background.y += EASE * (clamp(background.y + y * skyStep, 0, height) - background.y);
    this.followShip();
  }

  override onGameOver(): void {
    this.endGame();
    const phrases = LocalizationManager.Instance;
    // 83400 ms are shown as "83.40".
    const text = phrases.textWithReplacements('docking.outro', { time_taken: (this.timeTakenMS / 1000).toFixed(2) });
    const dialog = this.add.existing(new BasicSpaceLandscapeDialog(this.game, text, phrases.text('buttons.ok'), OK_SIZE, this.shutdownSignal));
    void dialog.show();
    // Listens for one press, so a second one can't start the transition again.
    dialog.onButtonClickedSignal.addOnce(() => {
      void dialog.hide();
      this.transitionToHub();
    });
  }

  override onEndGame(): void {
    this.stopPlay();
  }

  transitionToHub(): void {
    this.transitionToOutro();
  }

  protected override get isPlayedToEnd(): boolean {
    // During the show after a pair's last booster, the count still stands at docksPerTeam while
    // currentRound hasn't advanced yet. With two pairs the sum is then 1 + 1, and after the show
    // it is 2 + 0, so leaving during the last show counts as played to the end.
    const roundsPlayed = this.currentRound + (this.numSuccessfulDocksMade === this.docksPerTeam ? 1 : 0);
    return roundsPlayed === this.playersSession.length;
  }

  protected override testAchievement(average: number): Promise<void> {
    return GameController.Instance.achievementManager.onDockingEndGame(average);
  }

  protected override makeTimeoutDialog(text: string, label: string): BasicSpaceLandscapeDialog {
    return new BasicSpaceLandscapeDialog(this.game, text, label, Game.FONT_SIZE_MEDIUM, this.shutdownSignal);
  }

  private createShip(): void {
    const { add, game } = this;
    const { width, height } = game;
    // Wherever it is moved to, it fills the screen.
    this.background = add.existing(new TileSprite(game, width / 2, height / 2, height * 2, width * 2, 'docking-bg'));
    this.background.tileScale.set((width * 2) / this.background.tileWidth);
    this.background.anchor.set(0.5);
    this.background.angle = TURN;

    this.ship = add.existing(new DockingShip(game));
    this.ship.setTargetsActive();
    this.ship.scale.set((height * 1.6) / this.ship.base.height);
    this.ship.centerX = width / 2;
    this.ship.centerY = height / 2;

    this.completedThrusters = add.existing(new Group(game));
    this.dockReticle = add.existing(new Sprite(game, width / 2, height / 2, 'docking-cursors', this.target));
    this.dockReticle.anchor.set(0.5);
    this.dockReticle.angle = TURN;
    this.dockReticle.alpha = 0;
    this.dockReticle.scale.set((height * RETICLE.size) / this.dockReticle.naturalHeight);
    // Kept because updateReticle sets the scale to the far one and needs the way back.
    this.origReticleScale = this.dockReticle.scale.x;
    // A twentieth of the drawn ship's width, so the area that counts as a hold grows and shrinks
    // with the ship.
    const side = this.ship.base.width * this.ship.scale.x * 0.05;
    this.reticleBody = new Rectangle((width - side) / 2, (height - side) / 2, side, side);

    this.activeThrusters = add.existing(new Group(game));
    for (const layer of [this.completedThrusters, this.activeThrusters]) layer.scale.set(this.ship.scale.x);
    this.followShip();
  }

  private createPanels(): void {
    const { add, game, shutdownSignal } = this;
    const { width, height } = game;
    this.buttons = add.existing(new CornerButtons(game, DockingGameState.BUTTON_MOTION_COEFFICIENT, DockingGameState.BUTTON_MOVEMENT_DAMPENING));
    this.successBanner = add.existing(new SuccessBanner(game));
    const frame = addFullScreen(this, 'docking-frame');
    frame.fixedToCamera = true;

    this.holdBar = add.existing(new HoldBar(game, LocalizationManager.Instance.text('docking.hold')));
    scaleToSingleBound(this.holdBar, height * 0.4);
    this.holdBar.angle = TURN;
    this.holdBar.right = width;
    this.holdBar.centerY = height / 2;
    this.holdBar.alpha = 0;

    this.topDialog = add.existing(new DockingHalfDialog(game, true, shutdownSignal));
    this.bottomDialog = add.existing(new DockingHalfDialog(game, false, shutdownSignal));
    // They are read while the screen still fades in.
    [this.topDialog.playerName, this.bottomDialog.playerName] = this.getCurrentPlayersNames();

    if (MotionUtil.isGyroAvailable) MotionUtil.followGyro(this, this.motionCallback, () => this.goOnByCorners());
    else this.buttons.show();
  }

  private introducePair(): Promise<void> {
    const [player1, player2] = this.getCurrentPlayersNames();
    return this.showInstructions(player1, player2);
  }

  /** The phone has stopped telling how it is held. */
  private goOnByCorners(): void {
    // update asks `areShown`, so showing the buttons is what hands the steering over to them.
    this.buttons.show();
    for (const dialog of [this.topDialog, this.bottomDialog]) dialog.infographic.stand();
  }

  /** The port fills while it is held, and empties as fast when it isn't. */
  private seekTarget(elapsed: number): void {
    this.timeTakenMS += elapsed;
    this.roundTimes[this.currentRound] += elapsed;
    // A step of 16 ms is worth about 0.0046. Holding for 1750 ms fills the port to 0.5, and 700 ms
    // off it take 0.2 away again, which leaves 0.3.
    const step = elapsed / DockingGameState.DOCK_TIME_TO_COMPLETE_MS;
    if (overlap(this.reticleBody, this.ship.getTargetDockArea(this.target))) {
      if (this.canPlayDockStartSound) this.enterTarget();
      this.dampModifier = DockingGameState.LOCKED_ON_DAMP_MODIFIER[this.difficultyLevel];
      this.dockProgress = Math.min(1, this.dockProgress + step);
      this.showProgress();
    } else {
      if (this.canPlayDockFailSound) this.leaveTarget();
      this.dockProgress = Math.max(0, this.dockProgress - step);
      this.dampModifier = 1;
      // After a docking the flag is still false, and the first step off the new port sets it.
      this.canPlayDockStartSound = true;
    }
    if (this.dockProgress >= 1) {
      this.dockingProgressLoopSound.stop();
      playThrough(this.onDockComplete());
    }
    // In the step that completes a hold the progress is 0 again by now, so the bar empties. The
    // booster is given 0 too but stays at the port, because finalise has already cleared its
    // isActive.
    this.holdBar.progress = this.dockProgress;
    if (this.currentDockingThruster) this.currentDockingThruster.progress = this.dockProgress;
  }

  private enterTarget(): void {
    this.sound.play('docking-hold-start');
    this.dockingProgressLoopSound.play();
    this.dockingMovementLoopSound.stop();
    this.canPlayDockStartSound = false;
    this.canPlayDockFailSound = true;
  }

  private leaveTarget(): void {
    this.sound.play('docking-hold-fail');
    this.dockingProgressLoopSound.stop();
    this.canPlayDockFailSound = false;
    this.dockingMovementLoopSound.play();
  }

  private stopPlay(): void {
    this.isGamePlaying = this.isSeekingTarget = false;
    this.dockingMovementLoopSound.stop();
    this.dockingProgressLoopSound.stop();
  }

  private fadeProgress(isShown: boolean): void {
    this.showingProgress = isShown;
    // A fade still running in the other direction would go on changing the same alpha.
    this.tweens.stopAllOf(this.holdBar);
    this.tweens.to(this.holdBar, { alpha: isShown ? 1 : 0 }, { duration: FADE_MS });
  }

  private followShip(): void {
    // The booster layers aren't children of the ship, so they have to be moved after it, or the
    // boosters would drift off their ports.
    for (const layer of [this.completedThrusters, this.activeThrusters]) {
      layer.x = this.ship.x;
      layer.y = this.ship.y;
    }
  }
}
