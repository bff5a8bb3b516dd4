/*
 * Runs a memory game in two halves: the party looks at a dressed figure for ten seconds, then one
 * player dresses a second figure from what the others tell. `create` builds nearly everything
 * beforehand, much of it hidden or off the screen, and `play` is the script that shows, moves and
 * hides it step by step. The target comes from the controller, and the results compare the two
 * figures part by part. Afterwards `toggleAnswer` switches between the player's figure and the
 * target as often as the party likes, until FINISH is pressed again.
 */
import { blackSheet } from 'corvail-common/component/blackSheet';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Sound } from 'engine/Sound';
import type { TimedEvent } from 'engine/TimedEvent';
import type { TweenOptions } from 'engine/Tweens';
import { Character } from 'games/brackwell_mania/Character';
import { BasicDialog } from 'games/brackwell_mania/component/BasicDialog';
import { Curtain } from 'games/brackwell_mania/component/Curtain';
import { HeaderBar } from 'games/brackwell_mania/component/HeaderBar';
import { loadKit, TIMER_KEYS } from 'games/brackwell_mania/component/kitFiles';
import { MessageBar } from 'games/brackwell_mania/component/MessageBar';
import { sayLine } from 'games/brackwell_mania/component/sayLine';
import { TextArrowButton } from 'games/brackwell_mania/component/TextArrowButton';
import { TimerBar } from 'games/brackwell_mania/component/TimerBar';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { DressUpController } from 'games/brackwell_mania/minigame/dress-up/DressUpController';
import { dressUpFiles } from 'games/brackwell_mania/minigame/dress-up/dressUpFiles';
import { OutfitPart } from 'games/brackwell_mania/minigame/dress-up/DressUpOptions';
import { Grumbo } from 'games/brackwell_mania/minigame/dress-up/Grumbo';
import { AssemblyButton } from 'games/brackwell_mania/minigame/dress-up/UIElements';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { GameBaseState } from 'games/brackwell_mania/state/GameBaseState';
import { StateNames } from 'games/brackwell_mania/StateNames';

/** In the order in which they come. Places are in shares of the screen, the arrow's angle in degrees. The hat's is below bar and FINISH. */
const BUTTONS = [
  [OutfitPart.ARMS, 'button-arms', 0.7, 0.44, 140],
  [OutfitPart.FACE, 'button-face', 0.68, 0.2, 130],
  [OutfitPart.HAT, 'button-hat', 0.38, 0.17, 85],
  [OutfitPart.PROP, 'button-prop', 0.07, 0.25, 45],
  [OutfitPart.BODY, 'button-body', 0.02, 0.45, 20],
  [OutfitPart.WAIST, 'button-waist', 0.05, 0.72, 300],
  [OutfitPart.FEET, 'button-feet', 0.35, 0.83, 320],
] as const;
/**
 * Shares of the screen's width and height.
 */
const PUFFS = [[0.4, 0.4], [0.6, 0.45], [0.3, 0.7], [0.7, 0.75]] as const;
const SLIDE = { duration: 350, easing: Easing.Sine.InOut };
const FADE_MS = 350;
const READING_MS = 2000;
/** Cloud and figure jump from one look to the other and back. */
const JOLT_MS = 400;
/**
 * Between one button and the next. The last of the seven starts after 6 * 200 = 1200 ms, or after
 * 3000 with the results.
 */
const APPEAR_EVERY_MS = { buttons: 200, results: 500 };
const VANISH_EVERY_MS = 80;
const BAR_POINTS = 35;
const SKIPPED_SCORE = 6;

/** The party learns by heart what Grumbo wears, and tells it to the one player who didn't look. */
export class DressUpState extends GameBaseState {
  static readonly MEMORISE_TIME_S = 10;
  static readonly TRACKING_MICRO_NAME_REMEMBER = 'Remember';
  static readonly TRACKING_MICRO_NAME_DRESS = 'Dress';

  controller!: DressUpController;
  /** The parts that were remembered. */
  score = 0;
  /**
   * Set by the first change of clothes, which brings FINISH and sends the hint away.
   */
  hasChangedClothing = false;
  /** What Grumbo wore lies over the results. */
  answerVisible = false;
  assemblyGrumbo!: Grumbo;
  targetGrumbo!: Grumbo;
  memoriseUI!: Group;
  assemblyUI!: Group;

  private partButtons: AssemblyButton[] = [];
  private finishButton!: TextArrowButton;
  private overlay!: Graphics;
  private bigCloud!: Sprite;
  private cloudPulse?: TimedEvent;
  private smallCloud!: Sprite;
  private timerBar!: TimerBar;
  private revealButton!: Sprite;
  private curtain!: Curtain;
  private picture!: Sprite;
  private topBar!: MessageBar;
  private bottomBar!: MessageBar;
  private headerBar!: HeaderBar;
  private readyButton!: TextArrowButton;
  private countdownSound!: Sound;

  /**
   * Sets back what the last play left behind, since field initialisers run only once for an
   * object.
   */
  override init(): void {
    this.stateName = StateNames.GAME_DRESS_UP;
    super.init();
    this.hasChangedClothing = this.answerVisible = false;
    this.score = 0;
    this.cloudPulse = undefined;
  }

  override preload(): void {
    super.preload();
    dressUpFiles.load(this.load);
    this.load.image('room-bg', 'assets/cutscene/background.jpg');
    loadKit(this.load, ...Curtain.KEYS, ...TIMER_KEYS, 'cta-header', 'tiling-bar', 'next-button', 'character-dialog-backplate', 'prompt-arrow',
      'typewriter_loop', 'snd_ui_click');
  }

  override create(): void {
    void super.create();
    this.trackGameStartTime();
    // Once a play and no more, because making it passes the turn on. It has to come before the
    // parts of the screen below, which read the outfit and the player's name from it.
    this.controller = new DressUpController();
    const { game, add } = this;
    const { width, height } = game;
    for (const key of ['room-bg', 'shadow']) {
      const layer = add.existing(new Sprite(game, 0, 0, key));
      layer.width = width;
      layer.height = height;
    }
    this.assemblyGrumbo = add.existing(new Grumbo(game, false));
    // Three quarters of the screen's height: a body 1000 high is scaled by 1.44 on a screen of
    // 1920.
    this.assemblyGrumbo.scale.set((height * 0.75) / this.assemblyGrumbo.body.naturalHeight);
    this.assemblyGrumbo.x = width / 2;
    this.assemblyGrumbo.y = height;
    this.assemblyGrumbo.startAnimation();
    this.smallCloud = this.addCentred('cloud-backplate', 0.57);
    scaleToBounds(this.smallCloud, width * 0.25, height * 0.25);
    this.smallCloud.alpha = 0;
    // The order is that of the layers: the outfit to remember lies over the buttons, and the
    // curtain with the instructions over both.
    this.createAssemblyUI();
    this.createMemoriseUI();
    this.countdownSound = this.sound.make('grumbo-countdown-loop', { loop: true });
    // For a party that leaves while it is still learning. After a full play the sound has already
    // been destroyed by `hideMemoriseUI`, so this is then a second call.
    this.shutdownSignal.addOnce(() => this.countdownSound.destroy());
    this.createInstructions();
    playThrough(this.open());
  }

  override shutdown(): void {
    this.partButtons = [];
    super.shutdown();
  }

  /**
   * The whole game in order. Each step relies on what the one before left on the screen, such as
   * bars waiting just outside it, so steps can't be swapped freely.
   */
  async play(): Promise<void> {
    await this.showFirstTutorial();
    await this.displayMemoriseUI();
    // The timer was started only at the end of the step before, so its signal can't have been
    // missed.
    await PromiseUtil.signal(this.timerBar.timeUpSignal, this.shutdownSignal);
    await this.hideMemoriseUI();
    await this.showSecondTutorial();
    await this.showAssemblyUI();
    // The same button ends both the dressing and, further down, the look at the results.
    await this.pressOf(this.finishButton);
    await this.finishAssembly();
    await this.hideAssemblyUI();
    await this.displayResults();
    await this.pressOf(this.finishButton);
    // Before the curtain moves, so that these buttons can't bring up the answer while it closes.
    this.assemblyUI.ignoresInput = this.revealButton.ignoresInput = true;
    await whileOpen(this, this.curtain.show());
    await this.transitionTo();
  }

  onGameEnd(): void {
    // Reached from the results and from a skipped game, once in each.
    GameController.Instance.postScore(this.stateName, this.score);
  }

  /**
   * Both the played and the skipped game leave through here, so the achievements hear of either.
   */
  override async transitionTo(key: string = StateNames.RESULTS): Promise<void> {
    void GameController.Instance.achievementManager.onGrumboEndGame();
    await super.transitionTo(key);
  }

  async showFirstTutorial(): Promise<void> {
    const { height } = this.game;
    const { topBar, bottomBar, headerBar, picture, readyButton } = this;
    this.trackGameState(null, DressUpState.TRACKING_MICRO_NAME_REMEMBER);
    this.trackGameInstructions(DressUpState.TRACKING_MICRO_NAME_REMEMBER);
    await this.waitForReady();
    // Changed only after the press: until then the bar speaks to the one who mustn't look, from
    // now on to those who learn.
    this.write(topBar, LocalizationManager.Instance.text('dress_up.remember_outfit'));
    // `bottom: 0` puts a bar just above the screen and `top: height` just below it. There they
    // wait, still visible as objects, for the second tutorial to slide them back in.
    await Promise.all([
      whileOpen(this, this.curtain.hide()),
      this.move(headerBar, { bottom: 0 }, SLIDE),
      this.move(topBar, { top: this.timerBar.bottom }, SLIDE),
      this.move(bottomBar, { top: height }, SLIDE),
      this.move(readyButton, { alpha: 0 }),
      this.move(picture, { alpha: 0 }),
    ]);
    readyButton.visible = false;
  }

  async displayMemoriseUI(): Promise<void> {
    const { game, smallCloud, bigCloud, targetGrumbo } = this;
    const { width, height } = game;
    await this.wait(800);
    // Not awaited, so that the cloud fades in while it grows; both take 350 ms.
    void this.move(smallCloud, { alpha: 1 });
    // Grows to exactly the place and size of the big cloud, so that nobody notices when that one
    // takes over.
    await this.move(smallCloud, { width, height: height * 0.85, y: height * 0.575 });
    // The full scale is noted first. Each jolt is reckoned from it, so the cloud doesn't shrink
    // further every time.
    const { x, y } = bigCloud.scale;
    this.cloudPulse = this.jolt((isOn) => bigCloud.scale.set(isOn ? x * 0.95 : x, isOn ? y * 0.95 : y));
    this.showOutfit(true);
    void this.move(this.overlay, { alpha: 0.5 });
    // Not kept for removal, unlike the cloud's pulse: the figure is still rocking when the answer
    // is shown with the results.
    this.jolt((isOn) => (targetGrumbo.angle = isOn ? -1 : 0));
    // Only now that the outfit can be seen, so the ten seconds are all for learning.
    this.timerBar.start();
    this.countdownSound.play();
    smallCloud.visible = false;
  }

  async hideMemoriseUI(): Promise<void> {
    const { game: { width, height }, smallCloud } = this;
    this.countdownSound.destroy();
    // They start at 0, 100, 200 and 300 ms, while the outfit is still there, and so cover its
    // disappearance.
    PUFFS.forEach(([x, y], number) => this.puff(x, y, number * 100));
    await this.move(this.overlay, { alpha: 0 });
    this.showOutfit(false);
    // The small cloud takes the big one's place again, at the size it had grown to, then swells a
    // little more and fades.
    smallCloud.visible = true;
    this.cloudPulse?.remove();
    await this.move(smallCloud, { width: width * 1.15, height: height * 0.95, alpha: 0 }, { duration: 500 });
  }

  async showSecondTutorial(): Promise<void> {
    const { game, topBar, bottomBar, headerBar, readyButton } = this;
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    this.trackGameState(null, DressUpState.TRACKING_MICRO_NAME_DRESS);
    this.trackGameInstructions(DressUpState.TRACKING_MICRO_NAME_DRESS);
    topBar.text = this.addressed('dress_up.instructions_1');
    topBar.fontSize = 65;
    this.write(bottomBar, phrases.text('dress_up.instructions_2'));
    // Made only now, so it lies above the curtain, which was added earlier.
    const diagram = this.addCentred('tutorial-diagram', 0.5);
    scaleToBounds(diagram, width * 0.95, height * 0.29);
    diagram.alpha = 0;
    await Promise.all([
      whileOpen(this, this.curtain.show()),
      this.move(headerBar, { top: 0 }, SLIDE),
      this.move(topBar, { centerY: height * 0.27 }, SLIDE),
      this.move(bottomBar, { centerY: height * 0.72 }, SLIDE),
      this.move(diagram, { alpha: 1 }, { duration: 200 }),
    ]);
    await this.waitForReady();
    // The lower bar doesn't leave: it moves to the top as a hint, to the very height where FINISH
    // will appear, and makes room with the first change of clothes.
    await Promise.all([
      whileOpen(this, this.curtain.hide()),
      this.move(headerBar, { bottom: 0 }, SLIDE),
      this.move(topBar, { bottom: 0 }, SLIDE),
      this.move(bottomBar, { top: height * 0.015 }, SLIDE),
      this.move(readyButton, { alpha: 0 }),
      this.move(diagram, { alpha: 0 }, { duration: 200 }),
    ]);
    readyButton.visible = false;
  }

  /**
   * Used twice: quickly for dressing, and slowly for the results, so that the party can follow
   * them one by one.
   */
  async showAssemblyUI(revealResults = false): Promise<void> {
    const every = revealResults ? APPEAR_EVERY_MS.results : APPEAR_EVERY_MS.buttons;
    this.assemblyUI.visible = true;
    // All start at once and each waits its own time: the third button comes after 400 ms, or after
    // 1000 with the results. The method is done when the last has appeared.
    await Promise.all(this.partButtons.map(async (button, number) => {
      if (number > 0) await this.wait(number * every);
      await whileOpen(this, button.appear());
    }));
  }

  async hideAssemblyUI(): Promise<void> {
    // At once, before the others vanish one after another, so it can't be pressed in between.
    this.finishButton.visible = false;
    await whileOpen(this, Promise.all(this.partButtons.map((button, number) => button.vanish(number * VANISH_EVERY_MS))));
  }

  async finishAssembly(): Promise<void> {
    // From here until the results stand, taps on the buttons are ignored. Otherwise the outfit
    // could still change after FINISH and before it is compared.
    this.assemblyUI.ignoresInput = true;
    await this.hideAssemblyUI();
    this.sound.play('grumbo-complete');
    const dialog = this.add.existing(new BasicDialog(this.game, Character.GRUMBO));
    scaleToSingleBound(dialog, this.game.width);
    dialog.top = 0;
    await whileOpen(this, sayLine(dialog, LocalizationManager.Instance.text('dress_up.results'), this.shutdownSignal));
    dialog.destroy();
  }

  /** Stores the score as soon as it is known: the party may close the game while it looks at it. */
  async displayResults(): Promise<void> {
    const { partButtons, revealButton, finishButton } = this;
    for (const button of partButtons) {
      // Both outfits hold option numbers by part, so equal numbers mean the same piece. Five
      // matches of seven give a score of 5.
      const isRight = this.assemblyGrumbo.currentOutfit[button.part] === this.targetGrumbo.currentOutfit[button.part];
      // Counts on from the field, which `init` sets to 0, so this may run only once a play.
      if (isRight) this.score++;
      button.showResult(isRight);
    }
    this.onGameEnd();
    await this.showAssemblyUI(true);
    // Before input is let in again, so that the first tap already asks for the answer.
    for (const button of partButtons) button.enableTapForSolution();
    this.assemblyUI.ignoresInput = false;
    // Added only now: while the party learns the outfit, a press on it does nothing. From here on,
    // a press on the shown answer closes it.
    this.memoriseUI.events.onChildPress.add(() => this.toggleAnswer());
    revealButton.visible = true;
    // Slides in from just above the screen, where it was put when it was made.
    void this.move(revealButton, { top: 0 }, { duration: 150 });
    finishButton.visible = true;
    finishButton.alpha = 0;
    void this.move(finishButton, { alpha: 1 }, { duration: 150 });
  }

  /**
   * Called by the part buttons, by the reveal button and by a press on the answer itself. The one
   * flag decides for all of them whether the answer opens or closes.
   */
  toggleAnswer(): void {
    this.sound.play('snd_ui_click');
    this.answerVisible = !this.answerVisible;
    // Set here because the end of the learning time faded it to 0.
    this.overlay.alpha = this.answerVisible ? 0.5 : 0;
    // The bar belongs to the same group as the answer and would come back with it, though no time
    // is running any more.
    this.timerBar.visible = false;
    this.showOutfit(this.answerVisible);
  }

  /** In its cloud, from behind which the figure on the stage would stick out. */
  private showOutfit(isShown: boolean): void {
    this.memoriseUI.visible = isShown;
    this.assemblyGrumbo.visible = !isShown;
  }

  private async open(): Promise<void> {
    await whileOpen(this, this.dismissOverlay());
    if (!BrackwellConfig.Instance.skipGames) {
      await this.play();
      return;
    }
    // The score has to be set before `onGameEnd`, which posts this field.
    this.score = SKIPPED_SCORE;
    this.onGameEnd();
    await this.transitionTo();
  }

  private createAssemblyUI(): void {
    const { game, add } = this;
    const { width, height } = game;
    this.assemblyUI = add.existing(new Group(game));
    this.partButtons = BUTTONS.map(([part, key, x, y, arrowAngle]) => {
      const button = this.assemblyUI.add(new AssemblyButton(game, key, part, x * width, y * height, arrowAngle));
      // Kept off the lower edge: on a screen 1920 high, a button that would reach 1950 is lifted
      // to 1910.4.
      button.bottom = Math.min(button.bottom, height * 0.995);
      button.assemblySignal.add(() => this.changeClothing(part));
      button.toggleAnswerSignal.add(() => this.toggleAnswer());
      button.visible = false;
      return button;
    });
    this.finishButton = this.assemblyUI.add(new TextArrowButton(game, LocalizationManager.Instance.text('dress_up.finish')));
    this.finishButton.top = height * 0.015;
    this.finishButton.right = width;
    // Comes with the first change of clothes, so nobody can finish an untouched figure.
    this.finishButton.visible = false;
    this.assemblyUI.visible = false;
  }

  private createMemoriseUI(): void {
    const { game, add } = this;
    const { width, height } = game;
    this.memoriseUI = add.existing(new Group(game));
    this.overlay = this.memoriseUI.add(blackSheet(game));
    this.overlay.alpha = 0;
    // Takes the presses that would otherwise go to the buttons beneath, and lets a press anywhere
    // on the sheet close the answer.
    this.overlay.inputEnabled = true;
    // The small cloud's growth ends at these same values; change both together.
    this.bigCloud = this.memoriseUI.add(new Sprite(game, width / 2, height * 0.575, 'cloud-backplate'));
    this.bigCloud.anchor.set(0.5);
    this.bigCloud.width = width;
    this.bigCloud.height = height * 0.85;
    this.timerBar = this.memoriseUI.add(new TimerBar(game, DressUpState.MEMORISE_TIME_S * 1000));
    this.timerBar.top = height * 0.01;
    this.targetGrumbo = this.memoriseUI.add(new Grumbo(game, true, this.controller.getCurrentTargetOutfit()));
    this.targetGrumbo.x = width / 2;
    this.targetGrumbo.y = this.bigCloud.y + this.targetGrumbo.body.height / 2;
    this.targetGrumbo.startAnimation();
    this.memoriseUI.visible = false;

    // Outside the group of the answer, because it has to be there while the answer is hidden.
    this.revealButton = add.existing(new Sprite(game, width * 0.02, 0, 'button-reveal'));
    this.revealButton.bottom = 0;
    this.revealButton.visible = false;
    this.revealButton.inputEnabled = true;
    this.revealButton.events.onRelease.add(() => this.toggleAnswer());
  }

  private createInstructions(): void {
    const { game, add } = this;
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    this.curtain = add.existing(new Curtain(game));
    this.picture = this.addCentred('infographic', 0.5);
    // Higher, as squarer screens would have it, the bars cut it off.
    scaleToBounds(this.picture, width * 0.8, height * 0.345);
    this.topBar = add.existing(new MessageBar(game, this.addressed('dress_up.instructions_controller'), BAR_POINTS));
    this.topBar.centerY = height * 0.25;
    this.bottomBar = add.existing(new MessageBar(game, phrases.text('dress_up.instructions_everyone_else'), BAR_POINTS));
    this.bottomBar.centerY = height * 0.75;
    this.headerBar = add.existing(new HeaderBar(game, phrases.text('common.how_to_play')));
    this.readyButton = add.existing(new TextArrowButton(game, phrases.text('common.ready').toUpperCase()));
    this.readyButton.x = width / 2;
    this.readyButton.y = height * 0.9;
    this.readyButton.visible = false;
    // Pulses from the start, also while it is hidden, so neither tutorial has to start it.
    this.readyButton.startPulse();
  }

  private changeClothing(part: OutfitPart): void {
    this.sound.play('grumbo-toggle');
    this.assemblyGrumbo.incrementItem(part);
    // Everything below belongs to the first change only.
    if (this.hasChangedClothing) return;
    this.hasChangedClothing = true;
    this.finishButton.visible = true;
    void this.move(this.bottomBar, { bottom: 0 }, SLIDE);
  }

  /** The button comes when there was time to read, and counts once it stands there. */
  private async waitForReady(): Promise<void> {
    const { readyButton } = this;
    await this.wait(READING_MS);
    readyButton.visible = true;
    readyButton.alpha = 0;
    // The second tutorial's diagram was added later than this button and would lie over it.
    readyButton.bringToTop();
    await this.move(readyButton, { alpha: 1 });
    // Listens only after the fade, so presses on the half-visible button are lost on purpose.
    await this.pressOf(readyButton);
  }

  private async pressOf(button: TextArrowButton): Promise<void> {
    await PromiseUtil.signal(button.events.onChildPress, this.shutdownSignal);
    this.sound.play('snd_ui_click');
  }

  private puff(x: number, y: number, delay: number): void {
    const { game, tweens } = this;
    const { width, height } = game;
    const cloud = this.add.existing(new Sprite(game, x * width, y * height, 'cloud-particle'));
    cloud.anchor.set(0.5);
    scaleToBounds(cloud, width * 0.05, height * 0.05);
    cloud.alpha = 0.9;
    // Both sides come from the width, so a puff ends up as wide as it is high on any screen.
    tweens.to(cloud, { width: width * 0.4, height: width * 0.4, alpha: 0 }, { duration: 650, delay });
    // This rise takes the cloud away at 300 + 750 = 1050 ms. The last puff has faded by 300 + 650
    // = 950, so none is cut off; longer delays would need a later end here.
    tweens.to(cloud, { y: cloud.y - height * 0.5, angle: 90 }, { duration: 750, delay: 300 }).onComplete.addOnce(() => cloud.destroy());
  }

  private jolt(show: (isOn: boolean) => void): TimedEvent {
    let isOn = false;
    // The first call comes after 400 ms with true, the next with false, and so on until the event
    // is removed.
    return this.time.repeat(JOLT_MS, () => show((isOn = !isOn)));
  }

  private addCentred(key: string, y: number): Sprite {
    const { game } = this;
    const picture = this.add.existing(new Sprite(game, game.width / 2, game.height * y, key));
    picture.anchor.set(0.5);
    return picture;
  }

  /** In the size that fits, whatever stood there before. */
  private write(bar: MessageBar, text: string): void {
    bar.text = text;
    bar.fontSize = TextUtil.getFontSize(this.game.width, BAR_POINTS);
  }

  private addressed(key: string): string {
    const { name } = this.controller.currentPlayer;
    return LocalizationManager.Instance.textWithReplacements(key, { player_name: name }).toUpperCase();
  }

  private wait(ms: number): Promise<void> {
    return PromiseUtil.time(this.game, ms, this.shutdownSignal);
  }

  /**
   * Edges such as `top` and `bottom` can be moved like coordinates. Callers await it where the
   * next step needs the end of the move, and use `void` where it may run alongside.
   */
  private move<Moved extends DisplayObject>(object: Moved, values: Partial<Record<'x' | 'y' | 'alpha' | 'width' | 'height' | 'top' | 'bottom' | 'centerY', number>>, options: TweenOptions = { duration: FADE_MS }): Promise<void> {
    return PromiseUtil.tween2(this.tweens.to(object, values, options), this.shutdownSignal);
  }
}
