/*
 * Runs animal charades for one player after another and posts their common score. create builds
 * the screen and starts begin, which leads through play to showPassAndPlay and doTurn for each
 * player. Within a turn each animal is one promise: guess settles it with an answer, or update
 * settles it with NONE when the clock has run out. gameState decides which input counts, and two
 * signals carry the answer and the return to level from the gyro or the buttons to guess. If the
 * gyro fails in mid-game, the buttons take over.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { DeviceMotionResult, PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { shuffle, shuffleNonRepeatingArray } from 'corvail-common/util/CollectionUtil';
import { MotionUtil } from 'corvail-common/util/MotionUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import { LandscapeCurtain } from 'games/brackwell_mania/component/LandscapeCurtain';
import { LandscapeMessageBar } from 'games/brackwell_mania/component/MessageBar';
import { Game } from 'games/brackwell_mania/Game';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { Animal } from 'games/brackwell_mania/minigame/porcell/Animal';
import { CircleButton } from 'games/brackwell_mania/minigame/porcell/CircleButton';
import { PorcellConfig, PorcellDifficultyConfig } from 'games/brackwell_mania/minigame/porcell/PorcellConfig';
import { freeCharades, loadCharades, NEW_ANIMAL_SOUNDS } from 'games/brackwell_mania/minigame/porcell/porcellFiles';
import { PorcellInstructionBar } from 'games/brackwell_mania/minigame/porcell/PorcellInstructionBar';
import { PorcellPassScreen } from 'games/brackwell_mania/minigame/porcell/PorcellPassScreen';
import { playBurst } from 'games/brackwell_mania/minigame/porcell/successBurst';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { StateNames } from 'games/brackwell_mania/StateNames';

export enum GameState {
  /** The clock stands still. */
  NOT_STARTED,
  /** No answer counts: an animal comes or goes. */
  LOCKED,
  /**
   * The only state in which a tilt or a press is taken as an answer. guess enters it once the
   * animal has arrived, and leaves it at the first answer.
   */
  AWAITING_INPUT,
  /** Until the phone is level again. */
  AWAITING_RESET,
}

export enum PlayerInput {
  /** The time ran out. */
  NONE,
  PASS,
  GUESSED,
}

/** Held sideways and upright, as on the forehead. */
const UPRIGHT_ROLL = Math.PI / 2;
const BAR = { duration: 350, easing: Easing.Sine.InOut };
const VERDICT_MS = 350;
const LEVELLING_MS = 3000;
const SECOND_MS = 1000;
const HINT_DELAY_MS = 2000;
const TIME_UP_MS = 3000;
/** An animal's size while hints hang over it: their bar would hide its head. */
const BELOW_HINTS = 0.83;
/**
 * The four arrays of star destinations above playBurst's call have one entry for each of these, so
 * a star added here needs one there too.
 */
const STARS = ['pink', 'blue', 'green', 'pink'];

/**
 * Animal charades, for a phone that is held sideways. On the forehead, the group acts to the player, who answers by
 * tilting. A phone that doesn't tell how it is held shows the animal to the player, who acts, and presses buttons.
 */
export class PorcellGameState extends PorcellPassScreen {
  static readonly GREEN_OVERLAY_TINT = 0x56b887;
  static readonly RED_OVERLAY_TINT = 0xc25c67;
  static readonly ANIMAL_TRANSITION_IN_DURATION_MS = 250;
  static readonly ANIMAL_TRANSITION_OUT_DURATION_MS = 250;
  static readonly ANIMAL_TRANSITION_PASS_DURATION_MS = 250;
  static readonly SUCCESS_ANIMATION_DURATION_MS = 500;
  static readonly STAR_X_DEST_1 = [-0.15, -0.25, -0.25, -0.15];
  static readonly STAR_X_DEST_2 = [0.1, -0.1, -0.1, 0.1];
  static readonly STAR_Y_DEST = [0.35, 0.2, -0.2, -0.35];
  static readonly STAR_ANGLE_DEST = [-90, -90, 90, 90];

  config = new PorcellConfig();
  difficultyConfig = new PorcellDifficultyConfig();
  /**
   * One entry for each turn. Only the first player of an entry is named on the pass screen.
   */
  players: PartyPlayer[][] = [];
  currentPlayerIndex = 0;
  animalList: string[] = [];
  animalIndex = -1;
  /**
   * Runs on over the turns of all players; only init sets it back.
   */
  numGuessed = 0;
  timeRemainingMs = 0;
  gameState = GameState.NOT_STARTED;
  /** Ends the guess at the animal on show. */
  activeGuessPromiseResolution?: (answer: PlayerInput) => void;
  /**
   * Sent by a tilt or a button, and awaited by guess.
   */
  playerResponseSignal!: EngineSignal<[PlayerInput]>;
  /**
   * Says that the phone is level again. A button press and the loss of the gyro send it too, so
   * that nobody waits for a movement that won't be noticed.
   */
  reorientationSignal!: EngineSignal<[]>;
  /** The curtain has not been opened yet. */
  curtainsAlreadyShowing = true;
  /**
   * Set once a guessed animal has moved the hints on to passing. The second one is set by a pass
   * after that, and ends the hints. Both start afresh with each turn.
   */
  hasCompletedFirstAction = false;
  hasCompletedSecondAction = false;
  animalAnchorRight = 0;
  originalAnimalScale = 1;

  overlay!: Sprite;
  successBurst!: Sprite;
  stars: Sprite[] = [];
  animal!: Animal;
  playerResponseText!: Text;
  instructionBar!: PorcellInstructionBar;
  topInGameMessageBar!: LandscapeMessageBar;
  timeText!: Text;
  guessedButton!: CircleButton;
  passButton!: CircleButton;
  curtain!: LandscapeCurtain;

  private readonly gyroCallBack = (motion: DeviceMotionResult): void => this.onGyro(motion);
  /**
   * Starts as what MotionUtil reports and can only change to false while the game runs, so code
   * that waits has to look at it again afterwards.
   */
  private isByTilt = false;
  private isPassing = false;
  private burstScale = 1;

  override init(...args: unknown[]): void {
    this.stateName = StateNames.GAME_PORCELL;
    super.init(...args);
    const { width, height } = this.game;
    this.config = this.loadConfig(PorcellConfig) ?? new PorcellConfig();
    this.difficultyConfig = this.loadDifficultyConfig(PorcellDifficultyConfig) ?? new PorcellDifficultyConfig();
    Animal.WOBBLE_OFFSET_X = width * 0.025;
    Animal.WOBBLE_OFFSET_Y = height * 0.02;
    this.animalAnchorRight = width * 0.85;
    this.currentPlayerIndex = 0;
    this.animalIndex = -1;
    this.players = GameController.Instance.playerManager.getPlayerSession(1);
    this.playerResponseSignal = new EngineSignal();
    this.reorientationSignal = new EngineSignal();
    // A copy, because it is shuffled here and again in getNextAnimal, and the configured list
    // should keep its order.
    this.animalList = [...this.difficultyConfig.animals];
    shuffle(this.animalList);
    this.gameState = GameState.NOT_STARTED;
    this.timeRemainingMs = this.config.gameDuration;
    this.activeGuessPromiseResolution = undefined;
    this.curtainsAlreadyShowing = true;
    this.numGuessed = 0;
    this.hasCompletedFirstAction = this.hasCompletedSecondAction = false;
    this.isByTilt = MotionUtil.isGyroAvailable;
    this.isPassing = false;
    this.shutdownSignal.addOnce(() => {
      this.playerResponseSignal.dispose();
      this.reorientationSignal.dispose();
      freeCharades(this.cache, this.animalList);
    });
  }

  override preload(): void {
    super.preload();
    loadCharades(this.load, this.animalList);
  }

  override create(): void {
    void super.create();
    this.trackGameState();
    this.buildStage();
    this.buildBars();
    this.buildPassScreen();
    // Sets pictures, bars and buttons, so it has to wait until they have been built.
    this.showMode();
    playThrough(this.begin());
  }

  override update(): void {
    super.update();
    // isPassing is needed besides the state: the pass screen also uses AWAITING_RESET, and the
    // clock must not run there. During a turn it runs on in every state, also while an animal
    // comes or goes.
    if (this.gameState === GameState.NOT_STARTED || this.isPassing) return;
    this.timeRemainingMs -= this.time.elapsed;
    this.showTime();
    // Called on every frame once the time is up, which is harmless since a promise settles only
    // once. While an animal is being dismissed there is nothing to call, so its answer stands.
    if (this.timeRemainingMs <= 0) this.activeGuessPromiseResolution?.(PlayerInput.NONE);
  }

  async onGuessedClicked(): Promise<void> {
    await this.answerByButton(PlayerInput.GUESSED);
  }

  async onPassClicked(): Promise<void> {
    await this.answerByButton(PlayerInput.PASS);
  }

  onGyro({ attitude }: DeviceMotionResult): void {
    const roll = fromUpright(attitude.roll);
    const { downThreshold, upThreshold, resetThreshold } = this.config;
    if (!this.isByTilt) return;
    if (this.gameState === GameState.AWAITING_INPUT) {
      if (roll < downThreshold) this.playerResponseSignal.dispatch(PlayerInput.PASS);
      else if (roll > upThreshold) this.playerResponseSignal.dispatch(PlayerInput.GUESSED);
    } else if (this.gameState === GameState.AWAITING_RESET && Math.abs(roll) < resetThreshold) {
      this.reorientationSignal.dispatch();
    }
  }

  /** A turn for each player. */
  async play(): Promise<void> {
    if (this.isByTilt) MotionUtil.followGyro(this, this.gyroCallBack, () => this.goOnByButtons());
    // doTurn moves the index on at its end, so showPassAndPlay and doTurn see the same player.
    while (this.currentPlayerIndex < this.players.length) {
      await this.showPassAndPlay();
      this.trackGameStartTime();
      await this.doTurn();
    }
    await this.endGame(this.numGuessed);
  }

  /** The phone is passed on, and the turn counted in. */
  async showPassAndPlay(): Promise<void> {
    const name = this.players[this.currentPlayerIndex][0].name;
    this.isPassing = true;
    this.setBarText(this.topMessageBar, LocalizationManager.Instance.textWithReplacements('porcell.instructions_pass', { player_name: name }).toUpperCase());
    // The next player's name stands still for a moment before it makes room.
    if (!this.curtainsAlreadyShowing) await this.curtain.show();
    this.timeRemainingMs = this.config.gameDuration;
    // The clock shows the full time while the phone is passed on. doTurn sets it once more when
    // the turn begins.
    this.showTime();
    await this.openPassScreen();
    if (this.isByTilt) await PromiseUtil.time(this.game, LEVELLING_MS, this.shutdownSignal);
    // Asked again because the gyro may have failed during the wait. goOnByButtons sends the signal
    // only in AWAITING_RESET, so a wait begun after that would have nobody to end it.
    if (this.isByTilt) {
      this.gameState = GameState.AWAITING_RESET;
      await PromiseUtil.signal(this.reorientationSignal, this.shutdownSignal);
    }
    this.gameState = GameState.NOT_STARTED;
    // Also when the phone has stopped telling how it is held meanwhile.
    if (!this.isByTilt) await this.waitUntilReady();
    await this.countIn();
    await Promise.all([this.closePassScreen(), this.curtain.hide()]);
    this.curtainsAlreadyShowing = false;
    this.isPassing = false;
  }

  /** Animals, one after the other, until the time is up and the last one has gone. */
  async doTurn(): Promise<void> {
    const { game, instructionBar, topInGameMessageBar: hints, tweens } = this;
    this.gameState = GameState.LOCKED;
    this.timeRemainingMs = this.config.gameDuration;
    this.hasCompletedFirstAction = this.hasCompletedSecondAction = false;
    this.setBarText(hints, LocalizationManager.Instance.text('porcell.instructions_tilt_down'));
    tweens.to(instructionBar, { x: game.width }, BAR);
    tweens.to(hints, { left: 0 }, { ...BAR, delay: HINT_DELAY_MS });

    // Checked only between animals. If the time runs out while a guessed animal is leaving, that
    // animal still counts, and then the turn ends.
    while (this.timeRemainingMs > 0) {
      const answer = await new Promise<PlayerInput>((resolve) => {
        // This resolve also serves as the animal's identity: guess compares it to find out whether
        // its animal is still the current one.
        this.activeGuessPromiseResolution = resolve;
        playThrough(this.guess(resolve));
      });
      // Cleared before the dismissal, so that update can't end an animal twice and a guess left
      // behind sees that it is no longer wanted.
      this.activeGuessPromiseResolution = undefined;
      this.gameState = GameState.LOCKED;
      await this.dismissAnimal(answer);
      if (answer === PlayerInput.GUESSED) this.numGuessed += 1;
      this.moveOnWithHints(answer);
    }

    this.gameState = GameState.NOT_STARTED;
    this.currentPlayerIndex += 1;
    this.hasCompletedFirstAction = this.hasCompletedSecondAction = false;
    // Stops a slide that the last answer may have just begun, which would pull against the one
    // below.
    tweens.stopAllOf(hints);
    tweens.to(instructionBar, { left: game.width }, BAR);
    tweens.to(hints, { right: 0 }, BAR);
    this.setBarText(this.topMessageBar, LocalizationManager.Instance.text('porcell.time_up'));
    tweens.to(this.topMessageBar, { centerX: game.width / 2 }, BAR);
    void this.curtain.show();
    await PromiseUtil.time(game, TIME_UP_MS, this.shutdownSignal);
  }

  /** Each once before any comes again, and none twice in a row. */
  getNextAnimal(): string {
    // Starts at -1, so the first call gives entry 0. With three animals the calls give 0, 1 and 2,
    // and then the list is reshuffled and begins at 0. The next player goes on where the last one
    // stopped.
    this.animalIndex += 1;
    if (this.animalIndex >= this.animalList.length) {
      shuffleNonRepeatingArray(this.animalList);
      this.animalIndex = 0;
    }
    return this.animalList[this.animalIndex];
  }

  async showAnimal(tag: string): Promise<void> {
    const { animal, game, sound, time, tweens } = this;
    animal.setPicture(tag);
    // Set again although resetAnimal has done so: the hints may have ended since then, or the gyro
    // may have failed, and either gives the animal its full size.
    animal.scale.set(this.animalScale);
    time.once(250, () => sound.playRandom(NEW_ANIMAL_SOUNDS));
    const duration = PorcellGameState.ANIMAL_TRANSITION_IN_DURATION_MS;
    await PromiseUtil.tween2(tweens.to(animal, { y: game.height * 0.6 }, { duration, easing: Easing.Sine.InOut }));
    animal.wobble();
  }

  /**
   * Shows the verdict, sends the animal off and puts it back below the screen for its next
   * entrance. NONE is treated like a pass, with the red overlay, the same sound and the same exit,
   * but without a word.
   */
  async dismissAnimal(answer: PlayerInput): Promise<void> {
    const { animal, game, overlay, playerResponseText: verdict, tweens } = this;
    const isGuessed = answer === PlayerInput.GUESSED;
    this.tintOverlay(isGuessed);
    // Each word is fitted starting from 200, not from the size that the last one was left with.
    verdict.fontSize = 200;
    verdict.text = answer === PlayerInput.NONE ? '' : LocalizationManager.Instance.text(isGuessed ? 'porcell.correct' : 'porcell.pass');
    TextUtil.scaleDownSingleLineTextToWidth(verdict, game.width * 0.65);
    this.sound.play(isGuessed ? 'porcell-correct' : 'porcell-incorrect');
    verdict.scale.set(0);
    const arrivals = [
      this.fade(verdict, 1, VERDICT_MS),
      tweens.to(verdict, { scale: 1 }, { duration: VERDICT_MS, easing: Easing.Back.Out }),
    ];
    // After an answer guess has already begun this fade. It is still to be done when the time ran
    // out before any answer.
    if (overlay.alpha === 0) arrivals.push(this.fade(overlay, 0.5, VERDICT_MS));
    // For a pass the second entry is simply false, which Promise.all takes as already done.
    await Promise.all([this.allOf(arrivals), isGuessed && this.playSuccess()]);
    // The wobble starts itself again after each swing and would pull against the exit, which moves
    // the same x and y.
    tweens.stopAllOf(animal);
    await (isGuessed ? this.dismissAnimalGuessed() : this.dismissAnimalPassed());
    await this.allOf([this.fade(overlay, 0, VERDICT_MS), this.fade(verdict, 0, VERDICT_MS)]);
    this.resetAnimal();
  }

  /** It runs off. */
  async dismissAnimalGuessed(): Promise<void> {
    const { animal, tweens } = this;
    const duration = PorcellGameState.ANIMAL_TRANSITION_OUT_DURATION_MS;
    // The turned animal's width runs along the screen's height, so half of it beyond the edge
    // takes the animal out of sight. The x goes back to where the feet stood before the wobble.
    await PromiseUtil.tween2(tweens.to(animal, { x: this.animalAnchorRight, y: -animal.width / 2 }, { duration, easing: Easing.Sine.InOut }));
  }

  /** It is squashed, and drops out of the picture. */
  async dismissAnimalPassed(): Promise<void> {
    const { animal, animalScale: scale, game, tweens } = this;
    const half = { duration: PorcellGameState.ANIMAL_TRANSITION_PASS_DURATION_MS / 2, easing: Easing.Sine.InOut };
    await PromiseUtil.tween2(tweens.to(animal, { scale: scale * 1.25 }, half));
    // Scale y is the animal's own height, which lies along the screen's x once it is turned. A
    // growing x is therefore downwards for the player.
    await this.allOf([tweens.to(animal.scale, { y: scale * 0.25 }, half), tweens.to(animal, { x: game.width * 1.75 }, half)]);
  }

  playSuccess(): Promise<void> {
    const { animal } = this;
    // The animal's position is at its feet, and its head points to a smaller x. With feet at 340
    // and a height of 300, the middle is at 190.
    const middle = { x: animal.x - animal.height / 2, y: animal.y };
    return playBurst(this.successBurst, this.burstScale, this.stars, PorcellGameState, middle, PorcellGameState.SUCCESS_ANIMATION_DURATION_MS);
  }

  async endGame(score: number): Promise<void> {
    const controller = GameController.Instance;
    await whileOpen(this, controller.achievementManager.onPorcellEndGame(score));
    controller.postScore(this.stateName, score);
    await this.curtain.show();
    await this.transitionTo(StateNames.RESULTS);
  }

  private get animalScale(): number {
    return this.originalAnimalScale * (this.isByTilt && !this.hasCompletedSecondAction ? BELOW_HINTS : 1);
  }

  private async begin(): Promise<void> {
    await whileOpen(this, this.dismissOverlay());
    await (BrackwellConfig.Instance.skipGames ? this.endGame(10) : this.play());
  }

  /** The phone has stopped telling how it is held: nobody waits for it any more. */
  private goOnByButtons(): void {
    // Comes before the signal, so that whoever is woken by it already finds the buttons in use.
    this.isByTilt = false;
    this.showMode();
    if (this.gameState === GameState.AWAITING_RESET) this.reorientationSignal.dispatch();
  }

  /** What differs between forehead and buttons. */
  private showMode(): void {
    const { isByTilt } = this;
    this.holdOnForeheadImage.setPicture(isByTilt ? 'hold-on-forehead' : 'bshow-tutorial');
    this.setBarText(this.bottomMessageBar, LocalizationManager.Instance.text(isByTilt ? 'porcell.instructions_hold' : 'porcell.instructions_bshow'));
    this.instructionBar.showMode(isByTilt);
    this.arrow.visible = this.topInGameMessageBar.visible = isByTilt;
    this.guessedButton.visible = this.passButton.visible = !isByTilt;
  }

  /** From the animal's entrance to the answer, unless the time runs out before. */
  private async guess(resolve: (answer: PlayerInput) => void): Promise<void> {
    const isPending = (): boolean => this.activeGuessPromiseResolution === resolve;
    await this.showAnimal(this.getNextAnimal());
    if (!isPending()) return;
    this.gameState = GameState.AWAITING_INPUT;
    const answer = await PromiseUtil.signal(this.playerResponseSignal, this.shutdownSignal);
    if (!isPending()) return;
    this.tintOverlay(answer === PlayerInput.GUESSED);
    this.fade(this.overlay, 0.5, VERDICT_MS);
    this.gameState = GameState.AWAITING_RESET;
    await PromiseUtil.signal(this.reorientationSignal, this.shutdownSignal);
    // An answer counts only now, with the phone level again. If the clock runs out between the
    // tilt and this point, update has already settled the animal with NONE.
    if (isPending()) resolve(answer);
  }

  private async answerByButton(answer: PlayerInput): Promise<void> {
    if (this.gameState !== GameState.AWAITING_INPUT) return;
    this.playerResponseSignal.dispatch(answer);
    // Gives guess time to take the answer and start listening for the reset. A signal sent at once
    // would come before anyone waits for it, and the animal would stay.
    await PromiseUtil.time(this.game, 100, this.shutdownSignal);
    this.reorientationSignal.dispatch();
  }

  /** First how to say that it was guessed, then how to pass, then nothing. */
  private moveOnWithHints(answer: PlayerInput): void {
    const { topInGameMessageBar: hints, tweens } = this;
    if (answer === PlayerInput.GUESSED && !this.hasCompletedFirstAction) {
      // The text changes only while the bar is out of view. The flag is set here too, so passing
      // is not ticked off before its hint has been shown.
      tweens.to(hints, { right: 0 }, BAR).onComplete.addOnce(() => {
        this.setBarText(hints, LocalizationManager.Instance.text('porcell.instructions_tilt_up'));
        this.hasCompletedFirstAction = true;
        tweens.to(hints, { left: 0 }, BAR);
      });
    } else if (answer === PlayerInput.PASS && this.hasCompletedFirstAction && !this.hasCompletedSecondAction) {
      this.hasCompletedSecondAction = true;
      tweens.to(hints, { right: 0 }, BAR);
    }
  }

  private buildStage(): void {
    const { add, game } = this;
    const { width, height } = game;
    const background = this.addTurned('porcell-background', width / 2, height / 2, 0.5, 0.5);
    // Width and height are exchanged because the picture is turned: its own width lies along the
    // screen's height.
    background.width = height;
    background.height = width;
    this.addTurned('barn-02', width, 192, 1, 1);
    this.addTurned('barn-01', width, 0, 1, 1);
    this.overlay = add.existing(new Sprite(game, 0, 0, 'porcell-overlay'));
    this.overlay.width = width;
    this.overlay.height = height;
    this.successBurst = this.addTurned('throw-success-burst', 0, 0, 0.5, 0.5);
    scaleToSingleBound(this.successBurst, width);
    this.burstScale = this.successBurst.scale.x;
    this.stars = STARS.map((color) => {
      const star = add.existing(new Sprite(game, 0, 0, `lasso-snatch-star-${color}`));
      star.anchor.set(0.5);
      star.width = star.height = width * 0.2;
      return star;
    });
    // Hidden until an answer. They are added before the animal, so it is drawn in front of them.
    for (const hidden of [this.overlay, this.successBurst, ...this.stars]) hidden.alpha = 0;
    this.animal = add.existing(new Animal(game, 0, 0, this.animalList[0]));
    // Makes the first picture three quarters of the screen's width tall, and the same scale serves
    // the others. For a width of 400 and a picture 600 high it is 300 / 600 = 0.5; under the hints
    // 0.83 of that, 0.415, is used.
    this.originalAnimalScale = (width * 0.75) / this.animal.naturalHeight;
    this.resetAnimal();
    this.playerResponseText = this.addText(width * 0.4, { align: 'center' });
  }

  private buildBars(): void {
    const { add, game } = this;
    const { width, height } = game;
    this.instructionBar = add.existing(new PorcellInstructionBar(game));
    this.instructionBar.left = width;
    this.instructionBar.centerY = height / 2;
    this.topInGameMessageBar = this.addBar(40);
    // Just outside the left edge, which is the top for the player. Setting left to 0 brings the
    // bar into view.
    this.topInGameMessageBar.right = 0;
    const clock = this.addTurned('timer-icon', width / 2, 0, 1, 0.5);
    scaleToSingleBound(clock, height * 0.1);
    this.timeText = this.addText(width / 2, { fill: Game.TEXT_COLOR_YELLOW, align: 'right' });
    this.timeText.y = clock.height;
    this.timeText.anchor.set(1, 0.6);
    this.timeText.alpha = 1;
    this.guessedButton = this.addAnswer('guessed', 0.2, () => this.onGuessedClicked());
    this.passButton = this.addAnswer('pass', 0.8, () => this.onPassClicked());
    this.curtain = add.existing(new LandscapeCurtain(game));
    this.curtain.x = width / 2;
    this.curtain.y = height / 2;
  }

  private resetAnimal(): void {
    const { animal, game } = this;
    animal.scale.set(this.animalScale);
    animal.x = this.animalAnchorRight;
    // Below the screen by more than the animal needs when it is up to one and a half times as wide
    // as 0.75 of the screen's width, since its position is at the middle of its width.
    animal.y = game.height + game.width * 0.75;
  }

  private showTime(): void {
    // Rounds down: 30,000 ms reads 30, 29,999 reads 29, and the last second reads 0.
    this.timeText.text = String(Math.max(0, Math.floor(this.timeRemainingMs / SECOND_MS)));
  }

  private tintOverlay(isGuessed: boolean): void {
    this.overlay.tint = isGuessed ? PorcellGameState.GREEN_OVERLAY_TINT : PorcellGameState.RED_OVERLAY_TINT;
  }

  /**
   * y is a share of the screen's height, which runs from right to left for the player. 0.2 puts
   * the button on the right and 0.8 on the left.
   */
  private addAnswer(name: 'guessed' | 'pass', y: number, onClick: () => Promise<void>): CircleButton {
    const { game } = this;
    const button = this.add.existing(new CircleButton(game, `${name}-radio-btn`, `${name}-radio-btn-glow`, `porcell.${name}`));
    button.x = game.width * 0.2;
    button.y = game.height * y;
    button.angle = -90;
    button.onClickedSignal.add(() => playThrough(onClick()));
    return button;
  }
}

/** How far the phone leans from upright. It counts as leaning down also once it has passed the ground, where the reading jumps. */
function fromUpright(roll: number): number {
  const lean = roll - UPRIGHT_ROLL;
  // Keeps the lean continuous across the jump from pi to -pi. A roll of 3.1 leans 1.53; just past
  // the jump, -3.1 gives -4.67, and a full turn added makes it 1.61, so it still counts as GUESSED
  // and not as PASS.
  return lean < -Math.PI ? lean + 2 * Math.PI : lean;
}
