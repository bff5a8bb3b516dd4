/*
 * Runs the lasso part of the minigame as a chain of turns. After the opening screens inputState
 * goes from LOCKED to CAN_THROW; a throw locks it again while the lasso starts to fall, and
 * CAN_PULL follows after a delay. A pull or a miss ends in pullComplete, which opens the next
 * throw, starts the next player's turn or ends the part. Meanwhile update() moves the ropes to
 * lassoYPos and picks the item they pass, which pull() then takes. Changes to inputState have to
 * keep this order, since flicks, taps, highlighting and the turn's clock go by it.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { DeviceMotionResult, PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { MotionUtil } from 'corvail-common/util/MotionUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { TileSprite } from 'engine/display/TileSprite';
import { Easing } from 'engine/Easing';
import type { Sound } from 'engine/Sound';
import type { Tween } from 'engine/Tween';
import { Character } from 'games/brackwell_mania/Character';
import { BasicDialog } from 'games/brackwell_mania/component/BasicDialog';
import type { CharacterDialog } from 'games/brackwell_mania/component/CharacterDialog';
import { Curtain } from 'games/brackwell_mania/component/Curtain';
import { loadKit, PASS_KEYS } from 'games/brackwell_mania/component/kitFiles';
import { sayLine } from 'games/brackwell_mania/component/sayLine';
import { Snatch } from 'games/brackwell_mania/component/Snatch';
import { TurnScreens } from 'games/brackwell_mania/component/TurnScreens';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { BalanceState } from 'games/brackwell_mania/minigame/corlin/balance/BalanceState';
import { addResultsDialog } from 'games/brackwell_mania/minigame/corlin/component/addResultsDialog';
import { lassoFiles, takes } from 'games/brackwell_mania/minigame/corlin/component/corlinFiles';
import type { Item } from 'games/brackwell_mania/minigame/corlin/component/Item';
import {
  addTrainScenery, drawBehindCurtain, fadeTrainSound, loadTrainSound, rumble, startTrainSound,
} from 'games/brackwell_mania/minigame/corlin/component/trainScenery';
import { Cracker } from 'games/brackwell_mania/minigame/corlin/component/Cracker';
import { LassoConfig } from 'games/brackwell_mania/minigame/corlin/lasso/LassoConfig';
import { LassoDifficultyConfig } from 'games/brackwell_mania/minigame/corlin/lasso/LassoDifficultyConfig';
import { LassoScore } from 'games/brackwell_mania/minigame/corlin/lasso/LassoScore';
import { LassoStackState } from 'games/brackwell_mania/minigame/corlin/lasso/LassoStackState';
import { ThrowPrompt } from 'games/brackwell_mania/minigame/corlin/lasso/ThrowPrompt';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { StateNames } from 'games/brackwell_mania/StateNames';

/**
 * LOCKED covers whatever the player has to wait for: the curtain, the first moment of a drop, and
 * the animations after a pull or a miss. A flick or tap that comes then is dropped, not kept for
 * later.
 */
export enum PlayerInput { LOCKED, CAN_THROW, CAN_PULL }

/** Where the lasso stops: the first throw ever, the others of that play, and all later ones, which can fail. */
export enum TutorialState { FIRST_TUTORIAL, SOFT_TUTORIAL, NO_TUTORIAL }

const LONGEST_TURN_MS = 120_000;
const SKIPPED_SCORE = 50;
/**
 * In screen widths, since addRope multiplies it by the width: 2160 on a screen 1080 wide.
 */
const ROPE_SPEED = 2;
const ROPE_FADE_MS = 150;
const BAR_MS = 250;
/** Between a message and the edge of the screen, in shares of its height. */
const BAR_GAP = 0.015;

/**
 * Corlin's targets stand piled up on a running train. Each player throws a lasso down over them and pulls it tight at the
 * right moment: by a flick of the phone there and back, or by taps where the phone doesn't tell how it is moved.
 */
export class LassoState extends LassoStackState {
  static readonly TRACKING_MICRO_NAME = 'Lasso';

  /** The time in which the player could have acted. */
  roundTimeMs = 0;
  /**
   * Runs from the start of the turn or the end of the last throw, not from the throw itself, and
   * decides when a hesitating player gets the hint.
   */
  timeSinceThrowMs = 0;
  inputState = PlayerInput.LOCKED;
  tutorialState = TutorialState.NO_TUTORIAL;
  /** In the order of their turns. */
  players: PartyPlayer[] = [];
  playerIndex = 0;
  /**
   * The centre of both ropes on the screen. The tween in throw() drives it and update() copies it
   * to the ropes, so moving a rope directly has no lasting effect.
   */
  lassoYPos = 0;
  lassoYPosTween?: Tween;
  /**
   * Keeps the last item reached, even while the ropes touch none, and stays set after a pull until
   * the next throw clears it.
   */
  currentlySelectedItem?: Item;
  promptShowing = false;
  /**
   * True until the first turn has opened, which therefore doesn't close the curtain; later turns
   * have to close it first.
   */
  areInstructionsAlreadyShowing = true;
  /**
   * Set as long as the game is played by flicks. Undefined means taps: the prompt, the
   * instructions and the late hint all depend on it.
   */
  motionCallback?: (result: DeviceMotionResult) => void;

  private _score = 0;
  private frontRope!: TileSprite;
  private backRope!: TileSprite;
  private prompt!: ThrowPrompt;
  private scoreLine!: LassoScore;
  private resultsDialog!: CharacterDialog;
  private curtain!: Curtain;
  private turnScreens!: TurnScreens;
  private trainSound!: Sound;

  override init(): void {
    this.stateName = StateNames.GAME_CORLIN_LASSO;
    this._trackMicroName = LassoState.TRACKING_MICRO_NAME;
    super.init();
    const { playerManager, state } = GameController.Instance;
    this.MAX_TIMEOUT_STUCK_MS = LONGEST_TURN_MS;
    this.config = this.loadConfig(LassoConfig) ?? new LassoConfig();
    this.difficultyConfig = this.loadDifficultyConfig(LassoDifficultyConfig) ?? new LassoDifficultyConfig();
    this.inputState = PlayerInput.LOCKED;
    this.numThrowsLeft = this.config.throwsPerPlayer;
    this.throwsUntilExplosion = this.config.crackerMaxThrows;
    // _score is written directly because its setter would draw a changed value on scoreLine, which
    // is only built in create().
    this.roundTimeMs = this.timeSinceThrowMs = this.lassoYPos = this._score = this.playerIndex = 0;
    this.itemsGeneratedSinceLastCracker = this.itemsGeneratedSinceLastCrate = 0;
    this.players = playerManager.getRefreshedPlayersArray();
    this.promptShowing = false;
    this.areInstructionsAlreadyShowing = true;
    this.currentlySelectedItem = this.lassoYPosTween = this.motionCallback = undefined;
    const isFirstPlay = state.getMinigameSaveData(this.stateName).numPlays === 0;
    // The tutorial needs both an accelerometer and a save without plays. By taps, even a first
    // party throws without it.
    this.tutorialState = MotionUtil.isAccelerometerAvailable && isFirstPlay ? TutorialState.FIRST_TUTORIAL : TutorialState.NO_TUTORIAL;
  }

  override preload(): void {
    super.preload();
    lassoFiles.load(this.load);
    loadTrainSound(this.load);
    loadKit(this.load, ...Curtain.KEYS, ...PASS_KEYS, 'cta-header', 'character-dialog-backplate', 'prompt-arrow', 'typewriter_loop', 'snd_ui_click');
  }

  override create(): void {
    void super.create();
    this.trackGameState(null, LassoState.TRACKING_MICRO_NAME);
    this.buildTrain();
    this.buildScreens();
    // The ropes must have been built by now, as this hides them and lifts them above the screen.
    void this.resetLasso(true);
    // Flicks and taps are not listened to together. The press handler is added here or, if the
    // motion reports stop, in goOnByTaps.
    if (MotionUtil.isAccelerometerAvailable) {
      this.motionCallback = (result) => this.onMotionChanged(result);
      MotionUtil.followAccelerometer(this, this.motionCallback, () => this.goOnByTaps());
    } else {
      this.input.onPress.add(this.onBShowTap, this);
    }
    this.trainSound = startTrainSound(this);
    playThrough(this.open());
  }

  override update(): void {
    super.update();
    const { elapsed } = this.time;
    this.frontRope.centerY = this.backRope.centerY = this.lassoYPos;
    // Has to come before the return for LOCKED, because that is a state in which a highlight must
    // be taken off again.
    this.updateSelectedItem();
    this.timeSinceThrowMs += elapsed;
    if (this.inputState === PlayerInput.LOCKED) return;
    const isLate = this.timeSinceThrowMs > this.config.timeBetweenThrowsToShowPromptMs;
    // Without the check of promptShowing the hint would start afresh on each frame. By taps there
    // is no late hint.
    if (isLate && this.inputState === PlayerInput.CAN_THROW && this.motionCallback && !this.promptShowing) {
      this.showPrompt('throw');
      this.showMessage(true, LocalizationManager.Instance.text('lasso.tutorial_throw'));
    }
    // Adds up over all throws of a turn and stands still while the input is locked, so passing the
    // phone on or watching an animation costs no time.
    this.roundTimeMs += elapsed;
    // onGameTimeout locks the input before its first await, so the next update returns earlier and
    // the timeout comes once.
    if (this.roundTimeMs > this.MAX_TIMEOUT_STUCK_MS) playThrough(this.onGameTimeout());
  }

  override shutdown(): void {
    // Takes a new array instead of emptying the old one, which transitionToNextGame has handed on
    // to BalanceState.
    this.players = [];
    this.currentlySelectedItem = undefined;
    super.shutdown();
  }

  /** What all players of this part have caught. */
  get score(): number {
    return this._score;
  }

  set score(value: number) {
    // A pulled cracker, worth 0, ends here and redraws nothing.
    if (value === this._score) return;
    this._score = value;
    this.scoreLine.showScore(value);
  }

  /** A player's turn, up to the first throw. */
  async startGame(): Promise<void> {
    this.roundTimeMs = 0;
    this.inputState = PlayerInput.LOCKED;
    if (!this.areInstructionsAlreadyShowing) await whileOpen(this, this.curtain.show(true));
    await this.showThenHidePassAndPlay();
    // Looked up only after the pass screen, since the phone may have stopped reporting its motion
    // while that was open.
    if (this.motionCallback) await this.showThenHideInstructions();
    await whileOpen(this, this.curtain.hide());
    this.showPrompt('throw');
    this.areInstructionsAlreadyShowing = false;
    this.timeSinceThrowMs = 0;
    // Opened after the curtain has gone, so the taps that close the turn screens can't throw the
    // lasso.
    this.inputState = PlayerInput.CAN_THROW;
    this.throwsUntilExplosion = this.config.crackerMaxThrows;
    this.trackMicroStart();
  }

  async showThenHidePassAndPlay(): Promise<void> {
    this.trackGamePassAndPlay(LassoState.TRACKING_MICRO_NAME);
    const { name } = this.players[this.playerIndex];
    const text = LocalizationManager.Instance.textWithReplacements('lasso.instructions_pass', { player_name: name });
    await whileOpen(this, this.turnScreens.pass(text.toUpperCase()));
  }

  /** What it shows still leaves when the turn begins. */
  async showThenHideInstructions(): Promise<void> {
    this.trackGameInstructions(LassoState.TRACKING_MICRO_NAME);
    this.turnScreens.topBar.text = LocalizationManager.Instance.text('lasso.tutorial_throw');
    this.turnScreens.bottomBar.text = LocalizationManager.Instance.text('lasso.tutorial_pull');
    await whileOpen(this, this.turnScreens.explain());
    // The callback is checked again because goOnByTaps may have cleared it while the instructions
    // were up.
    void this.turnScreens.leave(this.motionCallback !== undefined);
  }

  throw(): void {
    if (this.inputState !== PlayerInput.CAN_THROW) return;
    this.inputState = PlayerInput.LOCKED;
    this.hidePrompt();
    this.hideMessage(true);
    // The item of the last throw is still set here. Left in place, it could be pulled and scored a
    // second time before update() finds a new one.
    this.currentlySelectedItem = undefined;
    this.frontRope.alpha = this.backRope.alpha = 1;
    this.lassoYPosTween = this.tweens.to(this, { lassoYPos: this.whereTheLassoStops() }, { duration: this.difficultyConfig.lassoDropDuration });
    this.lassoYPosTween.onComplete.addOnce(() => this.onLassoDown());
    this.sound.playRandom(takes('corlin-throw-lasso'));
    // Until this delay is over the input stays locked, so the rest of the throwing flick, or a
    // quick second tap, isn't taken for a pull.
    this.time.once(this.config.timeDelayBeforePullMs, () => {
      this.inputState = PlayerInput.CAN_PULL;
      // By flicks that is taught, or known.
      if (!this.motionCallback && this.score === 0) this.showPrompt('pull');
    });
  }

  async pull(): Promise<void> {
    const item = this.currentlySelectedItem;
    if (this.inputState !== PlayerInput.CAN_PULL || !item) return;
    // Locked before the first await: one flick can raise several motion events above the
    // threshold, and just the first may pull.
    this.inputState = PlayerInput.LOCKED;
    this.hidePrompt();
    this.hideMessage(false);
    this.score += item.value;
    // With true, resetLasso reaches no await, so the drop is stopped and the ropes are hidden
    // before the pull animation starts.
    void this.resetLasso(true);
    playThrough(this.showPullAnimation(this.stack.y + item.y + item.height / 2));
    this.sound.play(item.value === 10 ? 'corlin-pull-crate' : 'corlin-pull-target');
    // Pulling a cracker sets it off at once. The new item and the countdown below belong to items
    // that are really pulled in.
    if (item instanceof Cracker) {
      await this.explode(item);
    } else {
      // The place counts from the bottom of the pile, so its length means the top: the new item
      // arrives up there and the order of those below stays as it was.
      this.addItem(this.items.length, this.getRandomItemValue());
      await this.pullItemTowardsCamera(item);
      await this.countDownCracker();
    }
    // Waits for the animations above, which still use the item.
    item.destroy();
    await this.pullComplete();
  }

  async onFailedToSelect(): Promise<void> {
    // A miss costs a throw like a pull does, but adds no item and doesn't count down a cracker.
    this.inputState = PlayerInput.LOCKED;
    await this.resetLasso(false);
    await this.pullComplete();
  }

  /** A throw is over: the next one, the next player, or the end. */
  async pullComplete(): Promise<void> {
    this.numThrowsLeft--;
    this.timeSinceThrowMs = 0;
    // From here SOFT_TUTORIAL holds for the rest of the part, for the later players too, unless
    // the motion reports stop.
    if (this.tutorialState === TutorialState.FIRST_TUTORIAL) this.tutorialState = TutorialState.SOFT_TUTORIAL;
    this.updateThrowsLeftIcons();
    if (this.numThrowsLeft > 0) {
      this.inputState = PlayerInput.CAN_THROW;
      return;
    }
    this.inputState = PlayerInput.LOCKED;
    // After a miss by taps the pull prompt can still be up, since the miss itself doesn't take it
    // down.
    this.hidePrompt();
    // With two players, index 0 goes on to the next turn and index 1 ends the part.
    if (this.playerIndex >= this.players.length - 1) {
      await this.onGameOver(this.score);
      return;
    }
    this.playerIndex++;
    await this.startGame();
    // Refilled only once startGame has opened the turn; until then the count, and with it the
    // icons, stays at 0.
    this.numThrowsLeft = this.config.throwsPerPlayer;
    this.updateThrowsLeftIcons();
  }

  updateThrowsLeftIcons(): void {
    this.scoreLine.showThrowsLeft(this.numThrowsLeft);
  }

  /** Back above the screen, at once or after the ropes have faded. */
  async resetLasso(immediate: boolean): Promise<void> {
    const { frontRope, backRope, tweens } = this;
    // A drop still running would go on writing lassoYPos and pull the ropes back into view.
    this.lassoYPosTween?.stop();
    if (!immediate) {
      const fades = [frontRope, backRope].map((rope) => tweens.to(rope, { alpha: 0 }, { duration: ROPE_FADE_MS }));
      await Promise.all(fades.map((fade) => PromiseUtil.tween2(fade, this.shutdownSignal)));
    }
    frontRope.alpha = backRope.alpha = 0;
    // The centre goes a full height above the edge: a rope 100 high is centred at -100 and ends at
    // -50, out of sight.
    this.lassoYPos = -frontRope.height;
  }

  updateSelectedItem(): void {
    const selected = this.currentlySelectedItem;
    if (this.inputState !== PlayerInput.CAN_PULL) {
      if (selected) selected.highlighted = false;
      return;
    }
    // From screen to pile coordinates, where an item's y is its lower edge and higher places are
    // smaller. With the pile at 1500 and the lasso at 1380, y is -120, which meets an item with y
    // -100 and height 50, as that reaches from -150 to -100.
    const y = this.lassoYPos - this.stack.y;
    const item = this.items.find((candidate) => candidate.y >= y && candidate.y - candidate.height <= y);
    // Where no item is met the last one stays selected and highlighted, so a pull there still
    // catches it.
    if (!item || item === selected) return;
    if (selected) selected.highlighted = false;
    item.highlighted = true;
    this.currentlySelectedItem = item;
  }

  onMotionChanged({ userAcceleration }: DeviceMotionResult): void {
    const { x, y, z } = userAcceleration;
    const { pullThreshold, throwThreshold } = this.config;
    // The two gestures have opposite signs: x has to rise above pullThreshold to pull and fall
    // below minus throwThreshold to throw. y counts for the pull alone, z for the throw alone, and
    // a value exactly at the threshold does nothing.
    if (this.inputState === PlayerInput.CAN_PULL) {
      if (y > pullThreshold || x > pullThreshold) playThrough(this.pull());
    } else if (this.inputState === PlayerInput.CAN_THROW && (z < -throwThreshold || x < -throwThreshold)) {
      this.throw();
    }
  }

  onBShowTap(): void {
    // The same press throws or pulls, depending on the state; while the input is locked it does
    // nothing.
    if (this.inputState === PlayerInput.CAN_THROW) this.throw();
    else if (this.inputState === PlayerInput.CAN_PULL) playThrough(this.pull());
  }

  showMessage(top: boolean, message: string): void {
    const { height } = this.game;
    const { topBar, bottomBar } = this.turnScreens;
    (top ? topBar : bottomBar).text = message;
    // On a screen 1920 high the upper bar's top comes to rest at 28.8 and the lower bar's bottom
    // at 1891.2.
    this.slideBar(top, top ? { top: height * BAR_GAP } : { bottom: height * (1 - BAR_GAP) });
  }

  hideMessage(top: boolean): void {
    // Each bar leaves by its own edge until it just touches it from outside.
    this.slideBar(top, top ? { bottom: 0 } : { top: this.game.height });
  }

  showPrompt(animationName: 'throw' | 'pull'): void {
    // A prompt that is up stays as it is, so changing the gesture takes a hidePrompt first. By
    // taps the name passed makes no difference.
    if (this.promptShowing) return;
    this.promptShowing = true;
    this.prompt.show(this.motionCallback ? animationName : 'tap');
  }

  hidePrompt(fadeMs?: number): void {
    if (!this.promptShowing) return;
    this.promptShowing = false;
    this.prompt.hide(fadeMs);
  }

  /** The turn has taken too long: the part ends, for everybody. */
  async onGameTimeout(): Promise<void> {
    this.inputState = PlayerInput.LOCKED;
    // A lasso still falling would land, count as a miss and open the next throw behind the dialog.
    this.lassoYPosTween?.stop();
    this.hidePrompt(200);
    this.hideMessage(true);
    this.hideMessage(false);
    const dialog = this.add.existing(new BasicDialog(this.game, Character.CORLIN));
    dialog.centerY = this.game.height / 2;
    await whileOpen(this, sayLine(dialog, LocalizationManager.Instance.text('time_up.main'), this.shutdownSignal));
    dialog.destroy();
    await this.onGameOver(this.score);
  }

  async onGameOver(score: number): Promise<void> {
    const line = LocalizationManager.Instance.textWithReplacements('lasso.results_message', { items_grabbed: score, smart_count: score });
    await whileOpen(this, sayLine(this.resultsDialog, line, this.shutdownSignal));
    await this.transitionToNextGame(score);
  }

  async transitionToNextGame(score: number): Promise<void> {
    fadeTrainSound(this, this.trainSound);
    await whileOpen(this, this.showOverlay());
    this.trackMicroEnd(score);
    // reverse() turns the array round in place, so players no longer has the order of the turns
    // afterwards. The balance part starts with whoever threw last.
    BalanceState.startCorlinBalance(this.game, this.players.reverse(), score);
  }

  private async open(): Promise<void> {
    await whileOpen(this, this.dismissOverlay());
    // Skipping takes the same way out as a played part, with a fixed score of 50, so the overlay
    // still closes and the next part still starts.
    if (BrackwellConfig.Instance.skipGames) await this.transitionToNextGame(SKIPPED_SCORE);
    else await this.startGame();
  }

  private buildTrain(): void {
    const { game, add } = this;
    const { width, height } = game;
    this.snatch = add.existing(new Snatch(game));
    addTrainScenery(this);

    // Created early because the locomotive is placed by its top, but added to the display only
    // after the back rope, which it has to cover.
    const carriage = new Sprite(game, width / 2, height, 'carriage-base');
    // With the anchor at 0.8 and y at the screen's lower edge, a fifth of the carriage hangs below
    // the screen.
    carriage.anchor.set(0.5, 0.8);
    carriage.width = width;
    carriage.scale.y = carriage.scale.x;
    const locomotive = add.existing(new Sprite(game, width / 2, carriage.top, 'train-front-grubbet'));
    locomotive.anchor.set(0.15, 0.5);
    locomotive.width = width / 2;
    locomotive.scale.y = locomotive.scale.x;
    locomotive.animations.add('run', null, 18, true);
    locomotive.play('run');

    // The order of adding makes the loop: back rope, carriage, pile, front rope. Moved elsewhere,
    // the rope would no longer run round the items.
    this.backRope = this.addRope('lasso-tiling-back', -1);
    add.existing(carriage);
    this.stack = add.existing(new Group(game));
    this.stack.x = width / 2;
    // The pile's foot lies a little below the carriage's top: for a carriage 400 high on a screen
    // of 1920 the top is at 1600 and the foot at 1660.
    this.stack.y = carriage.top + carriage.height * 0.15;
    // One item is laid at the bottom of the empty pile; addItem itself fills up the rest above it.
    this.addItem(0, this.getRandomItemValue());
    this.frontRope = this.addRope('lasso-tiling-front', 1);
    rumble(carriage);
    rumble(this.stack);
    rumble(locomotive, 0.0075, 150);

    this.pullRope = add.existing(new Sprite(game, 0, 0, 'lasso-sheet'));
    this.pullRope.width = width;
    this.pullRope.scale.y = this.pullRope.scale.x;
    this.pullRope.animations.add('pull', [0, 1, 2, 3, 4, 5, 6, 7], 20);
    this.pullRope.visible = false;
  }

  private buildScreens(): void {
    const { game, add } = this;
    this.prompt = add.existing(new ThrowPrompt(game));
    this.scoreLine = add.existing(new LassoScore(game, this.config.throwsPerPlayer));
    this.resultsDialog = addResultsDialog(this);
    drawBehindCurtain(this);
    // Added after the prompt, the score and the results so that it covers them, and before the
    // turn screens, which need it.
    this.curtain = add.existing(new Curtain(game, true));
    this.turnScreens = add.existing(new TurnScreens(game, this.curtain, '', '', 'instruction-graphic-corlin-lasso'));
  }

  private addRope(key: string, direction: number): TileSprite {
    const { width } = this.game;
    const rope = this.add.existing(new TileSprite(this.game, 0, 0, width, 0, key));
    // Created with height 0 and then given that of its tile, so exactly one row of rope is
    // visible.
    rope.height = rope.tileHeight;
    // The back rope runs one way and the front rope the other, which makes the loop seem to spin
    // round the pile.
    rope.autoScroll(direction * ROPE_SPEED * width, 0);
    return rope;
  }

  /** A tutorial's lasso waits on an item, the first one well down the pile, and never on a cracker. */
  private whereTheLassoStops(): number {
    const { items, stack, tutorialState } = this;
    const last = items.length - 1;
    // items runs from the top of the pile down, so the last is the lowest, and a lasso that gets
    // here has passed them all.
    const bottom = stack.y + items[last].y;
    if (tutorialState === TutorialState.NO_TUTORIAL) return bottom;
    // Of 20 items the first throw ever takes index 15, the sixteenth from the top; later tutorial
    // throws take the lowest.
    const place = tutorialState === TutorialState.FIRST_TUTORIAL ? Math.floor(items.length * 0.75) : last;
    // Instead of a cracker the item just below is taken. The index is held at the last one, so a
    // cracker at the very bottom is kept after all.
    const item = items[place] instanceof Cracker ? items[Math.min(place + 1, last)] : items[place];
    return bottom + item.centerY;
  }

  private onLassoDown(): void {
    // Reached when nobody has pulled during the drop. In a tutorial the input stays at CAN_PULL,
    // so the lasso waits on its item until a pull or the end of the turn's time.
    if (this.tutorialState === TutorialState.NO_TUTORIAL) {
      playThrough(this.onFailedToSelect());
      return;
    }
    const isFirst = this.tutorialState === TutorialState.FIRST_TUTORIAL;
    this.showMessage(false, LocalizationManager.Instance.text(isFirst ? 'lasso.tutorial_pull' : 'lasso.tutorial_bottom_of_stack'));
    this.showPrompt('pull');
  }

  /** A cracker in sight bears a few pulls, but never outlasts a turn that ends with one. */
  private async countDownCracker(): Promise<void> {
    if (!this.isLastCrackerOnScreen()) return;
    this.throwsUntilExplosion--;
    // numThrowsLeft still includes the throw being finished, as pullComplete lowers it later: 1
    // means that this is the turn's last.
    if (this.throwsUntilExplosion <= 0 || this.numThrowsLeft <= 1) await this.explodeLastCracker();
  }

  /** The phone has stopped telling how it is moved. */
  private goOnByTaps(): void {
    // Has to go before the callback is cleared and the prompt shown again, because showPrompt
    // would leave a flick prompt standing.
    this.hidePrompt();
    // While the curtain shows, the bars belong to the turn screens, and showThenHideInstructions
    // sends them away itself.
    if (!this.curtain.isShowing) {
      this.hideMessage(true);
      this.hideMessage(false);
    }
    this.motionCallback = undefined;
    this.tutorialState = TutorialState.NO_TUTORIAL;
    this.input.onPress.add(this.onBShowTap, this);
    // Shows the tap picture in either open state, since the callback is gone. During a locked
    // phase nothing appears; the next turn brings its own prompt.
    if (this.inputState !== PlayerInput.LOCKED) this.showPrompt('throw');
  }

  private slideBar(top: boolean, place: { top?: number; bottom?: number }): void {
    const { topBar, bottomBar } = this.turnScreens;
    const bar = top ? topBar : bottomBar;
    // A slide the other way may still be running, and two tweens would fight over the bar's place.
    this.tweens.stopAllOf(bar);
    this.tweens.to(bar, place, { duration: BAR_MS, easing: Easing.Sine.InOut });
  }
}
