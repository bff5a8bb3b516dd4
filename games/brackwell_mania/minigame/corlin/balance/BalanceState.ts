/*
 * Runs the balancing part from its cutscene to the throwing part that follows. create builds
 * everything and starts open, which leads through the instructions to startGame; from then on
 * update drives each frame. It counts down the turn, takes the wobble from the player's angle,
 * bends the pile by the result and, beyond the threshold, lets leanTooFar drop targets and bring
 * hints. The end of a turn leads to transitionToNextPlayer, and of the last one to onGameOver.
 * isGameRunning gates the frame work, while isTimerRunning stops only the clock, so the pile sways
 * on during a handover.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { DeviceMotionResult, PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { shuffle } from 'corvail-common/util/CollectionUtil';
import { MotionUtil } from 'corvail-common/util/MotionUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { Pointer } from 'engine/Pointer';
import type { Sound } from 'engine/Sound';
import type { CharacterDialog } from 'games/brackwell_mania/component/CharacterDialog';
import { Curtain } from 'games/brackwell_mania/component/Curtain';
import { loadKit, PASS_KEYS } from 'games/brackwell_mania/component/kitFiles';
import type { MessageBar } from 'games/brackwell_mania/component/MessageBar';
import { sayLine } from 'games/brackwell_mania/component/sayLine';
import { TurnScreens } from 'games/brackwell_mania/component/TurnScreens';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { BalanceConfig } from 'games/brackwell_mania/minigame/corlin/balance/BalanceConfig';
import { BalanceDifficultyConfig } from 'games/brackwell_mania/minigame/corlin/balance/BalanceDifficultyConfig';
import { TiltHint } from 'games/brackwell_mania/minigame/corlin/balance/TiltHint';
import { Train } from 'games/brackwell_mania/minigame/corlin/balance/Train';
import { WarningBar } from 'games/brackwell_mania/minigame/corlin/balance/WarningBar';
import { addResultsDialog } from 'games/brackwell_mania/minigame/corlin/component/addResultsDialog';
import { balanceFiles, takes } from 'games/brackwell_mania/minigame/corlin/component/corlinFiles';
import {
  addTrainScenery, drawBehindCurtain, fadeTrainSound, loadTrainSound, startTrainSound,
} from 'games/brackwell_mania/minigame/corlin/component/trainScenery';
import { ThrowState } from 'games/brackwell_mania/minigame/corlin/throw/ThrowState';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { CutSceneState } from 'games/brackwell_mania/state/CutSceneState';
import { GameBaseState } from 'games/brackwell_mania/state/GameBaseState';
import { StateNames } from 'games/brackwell_mania/StateNames';

export { WarningBar };

const SKY = 0x5f7ca6;
/**
 * These are 17 targets. The number picks the picture alone: each drop costs one point, a 10 as
 * much as a 1.
 */
const PILE = [1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 2, 2, 2, 2, 2, 10, 10];
/** The share of the way to its aim that all goes in each step. */
const EASE = 0.05;
/** Of the greatest lean: what a touch at the very edge gives. */
const TOUCH_REACH = 0.8;
const FIRST_SWING_MS = 1500;
const SWING_MS = 3000;
const REPORT_DELAY_MS = 2000;
const QUICK_TURN_MS = 1000;
const HINT_MS = 200;
/** In shares of the screen's height. */
const HINT_Y = 0.07;
const HAND_Y = 0.7;
const SKIPPED = { score: 50, dropped: 5 };

class Item extends Sprite {
  /**
   * The offset is kept as the item's home, to which updateStack adds the lean. Anchored at the
   * foot, the item turns there and its y is its underside.
   */
  constructor(game: EngineGame, value: number, readonly stackOffsetX: number) {
    super(game, stackOffsetX, 0, `target-${value}`);
    this.anchor.set(0.5, 1);
    scaleToSingleBound(this, game.width / 2);
  }
}

/**
 * What was caught goes along the train to its end. The players hold it upright one after the other, and hand the phone on
 * while it sways: by tilting it, or by a finger where the phone doesn't tell how it is held. Each target dropped costs a point.
 */
export class BalanceState extends GameBaseState {
  /** In the order of their turns. */
  static players: PartyPlayer[] = [];
  /** From the part before. */
  static score = 0;
  static readonly STACK_ANGLE_COEFFICIENT = 150;
  static readonly STACK_ANGLE_HEIGHT_COEFFICIENT = 0.25;
  static readonly ITEM_HORIZONTAL_OFFSET_ANGLE_COEFFICIENT = 15;
  static readonly ITEM_HORIZONTAL_OFFSET_HEIGHT_COEFFICIENT = 0.4;
  static readonly TRACKING_MICRO_NAME = 'Balance';

  config = new BalanceConfig();
  difficultyConfig = new BalanceDifficultyConfig();
  isGameRunning = false;
  isTimerRunning = false;
  /** The phone is handed on; all else goes on. */
  inPassAndPlay = false;
  /**
   * False for a short time after each drop, so one long lean costs targets at intervals, not in
   * each frame.
   */
  canDropItem = true;
  timeRemaining = 0;
  currentPlayerIndex = 0;
  itemsDropped = 0;
  totalScore = 0;
  /** What the player asks for. Angles are in degrees, to the right. */
  angleInDegrees = 0;
  /**
   * Moved by tweens, not by update; a positive value pushes the pile to the left.
   */
  naturalWobble = 0;
  angle = 0;
  /** Over the whole part. */
  timeElapsedOverThreshold = 0;
  /** 0 without a hint; -1 while one is about to leave. */
  timeElapsedShowingHint = 0;

  private readonly gyroCallback = (motion: DeviceMotionResult): void => this.onMotionChanged(motion);
  private hasGyro = false;
  private train!: Train;
  private hands!: Sprite;
  private stack!: Group;
  /** From the lowest one up. */
  private items: Item[] = [];
  private resultsDialog!: CharacterDialog;
  private touchHint!: Sprite;
  private tiltHint!: TiltHint;
  private turnScreens!: TurnScreens;
  private warningBar!: WarningBar;
  private trainSound!: Sound;

  /**
   * Players and score wait in static fields, as the state itself is opened by name after the
   * cutscene.
   */
  static startCorlinBalance(game: EngineGame, players: PartyPlayer[], score: number): void {
    BalanceState.players = players;
    BalanceState.score = score;
    balanceFiles.fetchAhead(game.load);
    CutSceneState.showCutScene(game, 'game_corlin_balance', StateNames.GAME_CORLIN_BALANCE);
  }

  /**
   * Sets the counters and flags afresh, so a second run on the same object starts like the first.
   * hasGyro must be known before create, which picks the instructions by it.
   */
  override init(): void {
    this.stateName = StateNames.GAME_CORLIN_BALANCE;
    this._trackMicroName = BalanceState.TRACKING_MICRO_NAME;
    super.init();
    this.config = this.loadConfig(BalanceConfig) ?? new BalanceConfig();
    this.difficultyConfig = this.loadDifficultyConfig(BalanceDifficultyConfig) ?? new BalanceDifficultyConfig();
    this.isGameRunning = this.isTimerRunning = this.inPassAndPlay = false;
    this.canDropItem = true;
    this.timeRemaining = this.currentPlayerIndex = this.itemsDropped = 0;
    this.totalScore = BalanceState.score;
    // Opened by itself, it is played in the party's order.
    if (BalanceState.players.length === 0) BalanceState.players = GameController.Instance.playerManager.getRefreshedPlayersArray();
    this.angleInDegrees = this.naturalWobble = this.angle = 0;
    this.timeElapsedOverThreshold = this.timeElapsedShowingHint = 0;
    this.hasGyro = MotionUtil.isGyroAvailable;
  }

  override preload(): void {
    super.preload();
    balanceFiles.load(this.load);
    loadTrainSound(this.load);
    this.load.image('hand', 'assets/minigame/corlin/hand.png');
    loadKit(this.load, ...Curtain.KEYS, ...PASS_KEYS, 'cta-header', 'character-dialog-backplate', 'prompt-arrow', 'typewriter_loop', 'snd_ui_click');
  }

  /**
   * Later additions lie on top, so the train and the pile come before the screens. open comes last
   * because it needs all of them and the sound.
   */
  override create(): void {
    void super.create();
    this.trackGameState(null, BalanceState.TRACKING_MICRO_NAME);
    this.stage.backgroundColor = SKY;
    this.buildTrain();
    this.buildScreens();
    this.trainSound = startTrainSound(this);
    playThrough(this.open());
  }

  override update(): void {
    super.update();
    if (!this.isGameRunning) return;
    const { elapsed } = this.time;
    if (this.isTimerRunning) {
      this.timeRemaining -= elapsed;
      if (this.timeRemaining <= 0) {
        // Cleared first, or the next frame would start the same transition again.
        this.isTimerRunning = false;
        const isLast = this.currentPlayerIndex >= BalanceState.players.length - 1;
        playThrough(isLast ? this.onGameOver(this.totalScore) : this.transitionToNextPlayer());
        return;
      }
    }
    const { maxAngle } = this.config;
    // With the default settings, a tilt of 10 and a wobble of -20 make 30, cut to 25; that is over
    // the threshold of 20, so targets drop.
    this.angle = Math.min(maxAngle, Math.max(-maxAngle, this.angleInDegrees - this.naturalWobble));
    this.updateStack(this.angle);
    // A lean exactly at the threshold still counts as upright. The other branch runs once per
    // hint, since hideHint sets the time to -1 before it waits.
    if (Math.abs(this.angle) > this.difficultyConfig.dropItemAngleThreshold) this.leanTooFar(elapsed);
    else if (this.timeElapsedShowingHint > 0) playThrough(this.hideHint());
  }

  override shutdown(): void {
    this.stage.backgroundColor = null;
    // Replaced, not emptied in place, as the next part was given the same array.
    BalanceState.players = [];
    BalanceState.score = 0;
    this.items = [];
    super.shutdown();
  }

  async startGame(): Promise<void> {
    await this.showThenHideInstructions();
    this.turnScreens.topBar.text = LocalizationManager.Instance.text('stacker.balance_the_stack');
    this.startTurn(BrackwellConfig.Instance.quickTest ? QUICK_TURN_MS : this.config.timePerPlayerMs);
    // Must be set before the steering, because steerByTouch adds no listeners while the game isn't
    // running.
    this.isGameRunning = true;
    if (this.hasGyro) MotionUtil.followGyro(this, this.gyroCallback, () => this.steerByTouch());
    else this.steerByTouch();

    const { naturalWobbleMax } = this.difficultyConfig;
    const easing = Easing.Quad.InOut;
    await PromiseUtil.tween2(this.tweens.to(this, { naturalWobble: naturalWobbleMax }, { duration: FIRST_SWING_MS, easing }), this.shutdownSignal);
    // Starts from the positive limit that the first swing reached, so it has to wait for that
    // tween; each leg then takes 3 seconds.
    this.tweens.to(this, { naturalWobble: -naturalWobbleMax }, { duration: SWING_MS, easing, yoyo: true, repeat: Infinity });
    await PromiseUtil.time(this.game, REPORT_DELAY_MS, this.shutdownSignal);
    this.trackMicroStart();
  }

  async showThenHideInstructions(): Promise<void> {
    this.trackGameInstructions(BalanceState.TRACKING_MICRO_NAME);
    await whileOpen(this, this.turnScreens.instruct());
  }

  onMotionChanged({ attitude }: DeviceMotionResult): void {
    // The roll comes in radians: pi / 18 becomes 10 degrees.
    this.angleInDegrees = (attitude.roll * 180) / Math.PI;
  }

  /** Also where a touch begins. */
  onBShowTapMove(pointer: Pointer, x = pointer.x, y = pointer.y): void {
    const { width, height } = this.game;
    const middle = width / 2;
    // On a screen 800 wide, x = 600 gives 25 * 0.8 * 200 / 400 = 10 degrees with the default
    // maxAngle; the left edge gives -20.
    this.angleInDegrees = (this.config.maxAngle * TOUCH_REACH * (x - middle)) / middle;
    // A visible hint is moved by its own tween; a hidden one follows the finger, so that it
    // appears there.
    if (this.touchHint.alpha > 0) return;
    this.touchHint.x = x;
    this.touchHint.y = Math.min(y, height * HAND_Y);
  }

  onBShowTapRelease(): void {
    if (this.touchHint.alpha === 0) this.touchHint.y = this.game.height * HAND_Y;
  }

  /** The pile goes on swaying, and can lose targets meanwhile. */
  async transitionToNextPlayer(): Promise<void> {
    // The caller has stopped the timer and checked that another player follows. startTurn sets the
    // clock going again once the message has gone.
    const { game, turnScreens: { passAndPlayAnimation } } = this;
    this.currentPlayerIndex++;
    this.inPassAndPlay = true;
    // It would cover the name.
    if (this.timeElapsedShowingHint !== 0) void this.hideHint(true);
    const { name } = BalanceState.players[this.currentPlayerIndex];
    passAndPlayAnimation.text = LocalizationManager.Instance.textWithReplacements('stacker.instructions_pass', { player_name: name }).toUpperCase();
    passAndPlayAnimation.fontSize = TextUtil.getFontSize(game.width, 35);
    await whileOpen(this, passAndPlayAnimation.show());
    await PromiseUtil.time(game, this.config.passDurationMs, this.shutdownSignal);
    this.slideOut(this.warningBar, 500);
    await whileOpen(this, passAndPlayAnimation.hide());
    this.startTurn(this.config.timePerPlayerMs);
    this.inPassAndPlay = false;
  }

  addItems(): void {
    const { game } = this;
    const overlap = game.height * 0.005;
    const farthest = game.width * 0.03;
    let base = 0;
    this.items = shuffle([...PILE]).map((value, place) => {
      // Inserted at 0, so each higher item lies behind the ones below it. The lowest has no offset
      // and stands in the middle of the stack.
      const item = this.stack.addAt(new Item(game, value, place === 0 ? 0 : game.random.integer(-farthest, farthest)), 0);
      // With an overlap of 5 and items 100 high, the first has y 5 and top -95, the second y -90
      // and top -190: each adds 95.
      item.y = base + overlap;
      base = item.top;
      return item;
    });
  }

  /** The pile itself stays as high as it is. */
  dropItem(): void {
    const { game, tweens } = this;
    const { width, height } = game;
    // Not 0 here as long as the threshold isn't negative: a lean to the right drops the target at
    // 0.75 of the width, one to the left at 0.25.
    const side = Math.sign(this.angle);
    const target = this.add.existing(new Sprite(game, width * (0.5 + 0.25 * side), 0, 'target-dropping-1'));
    target.anchor.set(0.5, 1);
    scaleToBounds(target, width * 0.5, height * 0.2);
    tweens.to(target, { angle: side * 360 }, { duration: 2000, repeat: Infinity });
    this.sound.playRandom(takes('corlin-target-fall'));
    tweens.to(target, { y: height * 0.9 }, { duration: 1000, easing: Easing.Sine.In }).onComplete.addOnce(() => {
      target.destroy();
      this.sound.playRandom(takes('corlin-target-break'));
    });
  }

  /**
   * Picks one of three hints: the warning bar during a handover, the tilt hint with the top bar
   * when a gyroscope steers, else a hand that slides to the side opposite the lean.
   */
  showHint(): void {
    const { tweens, game: { width, height }, touchHint } = this;
    const slideIn = (bar: MessageBar): void => void tweens.to(bar, { top: height * HINT_Y }, { duration: HINT_MS, easing: Easing.Sine.In });
    const isLeaningLeft = this.angle < 0;
    if (this.inPassAndPlay) {
      slideIn(this.warningBar);
    } else if (this.hasGyro) {
      this.tiltHint.show(isLeaningLeft);
      slideIn(this.turnScreens.topBar);
    } else {
      touchHint.alpha = 1;
      tweens.to(touchHint, { x: width * (isLeaningLeft ? 0.9 : 0.1) }, { duration: 300, easing: Easing.Sine.In });
    }
    this.timeElapsedShowingHint += this.time.elapsed;
  }

  /** Once it could be read, unless something else takes its place. */
  async hideHint(isUrgent = false): Promise<void> {
    // A hint seen for 400 ms waits another 1100 with the default minimum of 1500; one seen longer
    // leaves at once.
    const wait = isUrgent ? 0 : Math.max(0, this.config.minHintDuration - this.timeElapsedShowingHint);
    // While this is -1, update doesn't hide the hint a second time and leanTooFar doesn't bring a
    // new one.
    this.timeElapsedShowingHint = -1;
    if (wait > 0) await PromiseUtil.time(this.game, wait, this.shutdownSignal);
    this.timeElapsedShowingHint = 0;
    this.slideOut(this.warningBar, HINT_MS);
    this.slideOut(this.turnScreens.topBar, HINT_MS);
    this.tiltHint.hide();
    this.touchHint.alpha = 0;
  }

  /** Bends the pile, the more the higher up, and turns all of it a little. */
  updateStack(angle: number): void {
    this.items.forEach((item, k) => {
      const height = k * k;
      // At angle 15 the item at k = 10 aims for 0.1 * 100 * 0.25 = 2.5 degrees and is shifted by 1
      // * 100 * 0.4 = 40. The lowest, k = 0, gets neither turn nor shift.
      const aimedAngle = (angle / BalanceState.STACK_ANGLE_COEFFICIENT) * height * BalanceState.STACK_ANGLE_HEIGHT_COEFFICIENT;
      const aside = (angle / BalanceState.ITEM_HORIZONTAL_OFFSET_ANGLE_COEFFICIENT) * height * BalanceState.ITEM_HORIZONTAL_OFFSET_HEIGHT_COEFFICIENT;
      // A gap of 10 becomes 9.5 after one step and 9.025 after two, so sudden input reaches the
      // pile smoothly.
      item.angle += (aimedAngle - item.angle) * EASE;
      item.x += (item.stackOffsetX + aside - item.x) * EASE;
    });
    // Both get the same aim and ease, so the pile stays on the hands; at 25 degrees and the
    // default share of 0.2 they aim for 5.
    for (const base of [this.hands, this.stack]) base.angle += (angle * this.config.baseAngleModifier - base.angle) * EASE;
  }

  async onGameOver(score: number): Promise<void> {
    // Stops update first, so nothing more drops and the score passed in still holds while the
    // dialog speaks.
    this.isGameRunning = this.isTimerRunning = false;
    this.ignoreTouch();
    void this.hideHint(true);
    const { itemsDropped } = this;
    await whileOpen(this, GameController.Instance.achievementManager.onCorlinBalancingEndGame(itemsDropped));
    const phrases = LocalizationManager.Instance;
    const line = itemsDropped === 0
      ? phrases.text('stacker.result_message_alt')
      : phrases.textWithReplacements('stacker.results_message', { items_dropped: itemsDropped, smart_count: itemsDropped });
    await whileOpen(this, sayLine(this.resultsDialog, line, this.shutdownSignal));
    await this.transitionToNextGame(score);
  }

  async transitionToNextGame(score: number): Promise<void> {
    fadeTrainSound(this, this.trainSound);
    await whileOpen(this, this.showOverlay());
    this.trackMicroEnd(this.itemsDropped);
    // reverse turns the array itself round, so from here BalanceState.players is in the new order
    // as well.
    ThrowState.startCorlinThrow(this.game, BalanceState.players.reverse(), score);
  }

  private async open(): Promise<void> {
    await whileOpen(this, this.dismissOverlay());
    if (!BrackwellConfig.Instance.skipGames) {
      await this.startGame();
      return;
    }
    this.itemsDropped = SKIPPED.dropped;
    await this.transitionToNextGame(SKIPPED.score);
  }

  private startTurn(duration: number): void {
    this.train.moveCarsForward(this.config.timePerPlayerMs);
    this.timeRemaining = duration;
    this.isTimerRunning = true;
  }

  private leanTooFar(elapsed: number): void {
    const { config } = this;
    // Adds up over separate leans and isn't reset within a run: 1000 ms and later 800 reach the
    // default 1800, and from then on a new lean can bring a hint at once.
    this.timeElapsedOverThreshold += elapsed;
    const patience = this.inPassAndPlay ? config.passingHintBufferTime : config.gameplayHintBufferTime;
    if (this.timeElapsedShowingHint > 0) this.timeElapsedShowingHint += elapsed;
    else if (this.timeElapsedShowingHint === 0 && this.timeElapsedOverThreshold >= patience) this.showHint();
    // The first frame beyond the threshold drops a target at once; after that the timer sets the
    // pace.
    if (!this.canDropItem) return;
    this.canDropItem = false;
    this.time.once(this.difficultyConfig.minTimeBetweenItemsDroppingMs, () => (this.canDropItem = true));
    this.itemsDropped++;
    // Stops at 0, while itemsDropped goes on counting.
    this.totalScore = Math.max(0, this.totalScore - 1);
    this.dropItem();
  }

  private buildTrain(): void {
    const { game, add } = this;
    const { width, height } = game;
    addTrainScenery(this);
    this.train = add.existing(new Train(game, BalanceState.players.length));
    this.hands = add.existing(new Sprite(game, width / 2, height, 'hands-base'));
    this.hands.anchor.set(0.5, 0.8);
    scaleToSingleBound(this.hands, width);
    this.stack = add.existing(new Group(game));
    this.stack.x = width / 2;
    // Read after scaling, since the scale moves the centre of a sprite anchored at 0.8.
    this.stack.y = this.hands.centerY;
    this.addItems();
  }

  private buildScreens(): void {
    const { game, add, hasGyro } = this;
    const { height } = game;
    const phrases = LocalizationManager.Instance;
    this.resultsDialog = addResultsDialog(this);
    this.touchHint = add.existing(new Sprite(game, 0, height * 0.8, 'hand'));
    this.touchHint.anchor.set(0.5, 0.2);
    this.touchHint.alpha = 0;
    drawBehindCurtain(this);
    const curtain = add.existing(new Curtain(game, true));

    const task = phrases.text(hasGyro ? 'stacker.instructions_tilt' : 'stacker.instructions_tap');
    const picture = hasGyro ? 'instruction-graphic-corlin-balance' : 'hand';
    this.turnScreens = add.existing(new TurnScreens(game, curtain, task, phrases.text('stacker.instructions_careful'), picture));
    this.warningBar = add.existing(new WarningBar(game));
    // Puts the bar just above the screen, where slideOut returns it.
    this.warningBar.bottom = 0;
    this.tiltHint = add.existing(new TiltHint(game));
  }

  private slideOut(bar: MessageBar, duration: number): void {
    this.tweens.to(bar, { bottom: 0 }, { duration, easing: Easing.Sine.Out });
  }

  /**
   * Called at the start when there is no gyroscope, and also handed to followGyro as a callback.
   * Should that call come after the end of the game, no listener is added.
   */
  private steerByTouch(): void {
    this.hasGyro = false;
    if (!this.isGameRunning) return;
    this.input.onMove.add(this.onBShowTapMove, this);
    this.input.onRelease.add(this.onBShowTapRelease, this);
  }

  private ignoreTouch(): void {
    this.input.onMove.remove(this.onBShowTapMove, this);
    this.input.onRelease.remove(this.onBShowTapRelease, this);
  }
}
