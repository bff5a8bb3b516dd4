/*
 * Runs the whole maze game. `begin` enters `startLevel`, which swaps the level behind the curtain,
 * has the phone passed if the pair changes, and lets the claw bring the alien. From then on
 * `update` calls `updateGame` on each frame until the hatch is reached, and `finishLevel` leads
 * back to `startLevel`; when time is up, `onTimeUp` posts the score and leaves. The controller's
 * `gameState` ties the asynchronous steps to the frames: only PLAYING lets time pass and magnets
 * act, and OVER keeps another level from starting.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { playThrough } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { TileSprite } from 'engine/display/TileSprite';
import { Easing } from 'engine/Easing';
import type { PointLike } from 'engine/geometry';
import type { Sound } from 'engine/Sound';
import { Curtain } from 'games/brackwell_mania/component/Curtain';
import { FaceToFace } from 'games/brackwell_mania/component/FaceToFace';
import { CONFIRMATION_KEYS, loadKit, SNATCH_KEYS } from 'games/brackwell_mania/component/kitFiles';
import { PlayerEnd } from 'games/brackwell_mania/component/PlayerEnd';
import { Snatch } from 'games/brackwell_mania/component/Snatch';
import { Game } from 'games/brackwell_mania/Game';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import type { Alien } from 'games/brackwell_mania/minigame/hurlwing/Alien';
import { AlienGlow } from 'games/brackwell_mania/minigame/hurlwing/AlienGlow';
import { ButtonPressTutorialPrompt } from 'games/brackwell_mania/minigame/hurlwing/ButtonPressTutorialPrompt';
import { Claw } from 'games/brackwell_mania/minigame/hurlwing/Claw';
import type { LevelFile } from 'games/brackwell_mania/minigame/hurlwing/grid';
import { GameState, HurlwingsGameController } from 'games/brackwell_mania/minigame/hurlwing/HurlwingsGameController';
import { Magnet } from 'games/brackwell_mania/minigame/hurlwing/Magnet';
import { loadMaze } from 'games/brackwell_mania/minigame/hurlwing/mazeFiles';
import { MazeDebug } from 'games/brackwell_mania/minigame/hurlwing/MazeDebug';
import { MazeScreen } from 'games/brackwell_mania/minigame/hurlwing/MazeScreen';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { StateNames } from 'games/brackwell_mania/StateNames';

const FADE_MS = 350;
const DROP_MS = 250;
const TIME_UP_MS = 3000;
const SKIPPED_SCORE = 10;
const HOW_TO_PLAY_SIZE = 75;
/** What a magnet can always give the alien on the first level, on each axis, in pixels a second. */
const GENTLE_SPEED = 50;
/** The window for each clock, between the buttons. */
const CLOCK = { width: 0.36, height: 0.06 };
/** The corner of each magnet, by its number, in shares of the screen. */
const CORNERS = [[0, 0], [1, 0], [1, 1], [0, 1]] as const;

/** Two players at the ends of the phone pull an alien through a maze with magnets. */
export class HurlwingsState extends MazeScreen {
  /** How long nobody touches a magnet until the alien glows. */
  static readonly ALIEN_INACTIVITY_DURATION = 1000;
  // In shares of the screen's height.
  static readonly GRAPHIC_POSITION = 0.45;
  static readonly TOP_MESSAGE_BAR_POSITION = 0.2;
  static readonly BOTTOM_MESSAGE_BAR_POSITION = 0.7;
  static readonly TOP_BUTTON_POSITION = 0.075;
  static readonly BOTTOM_BUTTON_POSITION = 0.825;

  controller!: HurlwingsGameController;
  /**
   * True from reaching the hatch until the next entrance begins, so that one level can't be
   * finished twice.
   */
  levelComplete = false;
  /** It has touched a wall in this game. */
  alienHasCollided = false;
  /**
   * Whether the last frame touched a wall: only the first frame of a touch makes a sound.
   */
  private wasColliding = false;
  /**
   * When a magnet was last pressed or the last held one let go, in the clock of `time.now`.
   */
  private lastClickTimer = 0;
  /**
   * Magnets, prompts and CORNERS share their indices: 0 is the top left, then clockwise.
   */
  private magnets: Magnet[] = [];
  private prompts: ButtonPressTutorialPrompt[] = [];
  private clocks: Text[] = [];
  private claw!: Claw;
  private glow!: AlienGlow;
  private hatchOverlay!: Sprite;
  private stars!: Snatch;
  /**
   * Built for each game, but shown only in the tutorial and destroyed when the first alien drops
   * into its hatch.
   */
  private rainbowArrow?: TileSprite;
  private faceToFace!: FaceToFace;
  private howToPlay!: Sprite;
  private curtain!: Curtain;
  private topEnd!: PlayerEnd;
  private bottomEnd!: PlayerEnd;
  private magnetLoop!: Sound;
  private debug?: MazeDebug;
  private timerInterval?: ReturnType<typeof setInterval>;

  /**
   * Clears what an earlier run of the same state object would leave behind: a kept
   * `alienHasCollided`, for example, would rule out the achievement from the start.
   */
  override init(): void {
    this.stateName = StateNames.GAME_HURLWINGS;
    super.init();
    this.currentHatch = this.alien = this.rainbowArrow = undefined;
    this.levelComplete = this.alienHasCollided = this.wasColliding = false;
    this.lastClickTimer = 0;
    this.magnets = [];
    this.prompts = [];
    // Compared with the time spent on one level, not on the whole game.
    this.MAX_TIMEOUT_STUCK_MS = 120_000;
    // The interval belongs to the browser and not to the game's clock, so it would go on after the
    // state has ended.
    this.shutdownSignal.addOnce(() => clearInterval(this.timerInterval));
  }

  override preload(): void {
    super.preload();
    loadMaze(this.load);
    loadKit(
      this.load, 'tiling-bar', 'next-button', 'face-to-face', 'snd_ui_click', 'snd_back',
      ...Curtain.KEYS, ...CONFIRMATION_KEYS, ...SNATCH_KEYS,
    );
  }

  override create(): void {
    void super.create();
    this.trackGameState();
    const file = this.cache.json<LevelFile>('zorbo-levels');
    // Without levels the party goes on with a score of 0. `transitionTo` can't be used here, since
    // its override writes to the controller, which doesn't exist yet.
    if (!file) {
      console.error('[HurlwingsState] There are no levels.');
      GameController.Instance.postScore(this.stateName, 0);
      void this.fadeToState(StateNames.RESULTS);
      return;
    }
    this.controller = new HurlwingsGameController(file);
    // One finger for each of the four magnets.
    this.ensurePointers(4);
    // The order matters: `buildSigns` places a prompt at each magnet's button, and what is added
    // later is drawn above what came before, so the pass screens cover the board.
    this.buildBoard();
    this.createMagneticButtons();
    this.buildSigns();
    this.buildPassScreens();
    this.debug = MazeDebug.isWanted ? this.add.existing(new MazeDebug(this.game)) : undefined;
    this.magnetLoop = this.sound.make('magnet-loop', { volume: 0, loop: true });
    playThrough(this.begin());
  }

  override update(): void {
    super.update();
    const { alien } = this;
    // There is no alien before the first level is parsed, nor at all when the levels are missing,
    // in which case there is no controller either.
    if (!alien) return;
    if (this.controller.gameState === GameState.PLAYING) this.updateGame();
    // Whatever stands lower on the screen is drawn in front, so the alien can pass before and
    // behind walls.
    this.mazeGroup.sortChildren((one, other) => one.y - other.y);
    this.debug?.show([...this.walls, alien.body], this.controller.getCurrentRound);
  }

  /** One frame of play. */
  updateGame(): void {
    const { controller, alien } = this;
    if (!alien) return;
    const { elapsed } = this.time;
    controller.roundTimeTakenMs += elapsed;
    // The tutorial is free. Otherwise this may fall below 0, as play goes on until everybody has
    // had a turn.
    if (!controller.isTutorial) controller.timeRemaining -= elapsed;
    const isTimeUp = !controller.isTutorial && controller.timeRemaining < 0 && controller.hasEveryonePlayed;
    if (isTimeUp || controller.roundTimeTakenMs > this.MAX_TIMEOUT_STUCK_MS) {
      // `onTimeUp` sets OVER before its first await, so the next frame doesn't get here again.
      playThrough(this.onTimeUp());
      return;
    }
    if (controller.isTutorial) this.showTutorialPrompts(alien);
    if (!this.glow.isShowing && this.time.now - this.lastClickTimer > HurlwingsState.ALIEN_INACTIVITY_DURATION) this.showAlienGlow();
    this.moveGlow(alien);

    // Runs before the hatch is checked, so a wall touched on the last frame still counts against
    // the achievement.
    const isColliding = this.collideAlien(alien);
    if (isColliding && !this.wasColliding) {
      this.sound.playRandom(['hit-wall-1', 'hit-wall-2', 'hit-wall-3']);
      this.alienHasCollided = true;
    }
    this.wasColliding = isColliding;

    if (!this.levelComplete && this.isAtHatch(alien)) {
      this.levelComplete = true;
      // Ends the frames of play at once. From here `magnetizeAlien` ignores lifted fingers too,
      // which is why `finishLevel` has to stop the hum itself.
      controller.gameState = GameState.SWITCHING;
      playThrough(this.finishLevel(alien));
      return;
    }
    // Only the tutorial passes a gentle speed; on other levels the argument is undefined.
    this.pullAlien(alien, this.magnets.map(({ isDown }) => isDown), controller.isTutorial ? this.gentleSpeed(alien) : undefined);
    this.stretchRainbow(alien);
  }

  /**
   * Serves the first level and each later one. The old level is replaced only once the curtain
   * covers it, and the magnets stay off until the alien has landed.
   */
  async startLevel(): Promise<void> {
    const { controller, curtain, shutdownSignal } = this;
    if (controller.gameState === GameState.OVER) return;
    controller.roundTimeTakenMs = 0;
    // A wall that the alien touches from the start is no hit.
    this.wasColliding = true;
    // With 3.5 seconds left and everybody served, the game ends here instead of starting a level.
    // While somebody still has to play, the level starts even with less than nothing left.
    if (!controller.enoughTimeForNextLevel && controller.hasEveryonePlayed) {
      await this.onTimeUp();
      return;
    }
    const isPassed = !controller.keepsPlayers;
    // `dismissBothInterstitials` has set this on the level before.
    curtain.ignoresInput = false;
    if (!curtain.isShowing) await curtain.show(isPassed);
    this.disableButtons();
    this.hatchOverlay.visible = false;
    this.clearLevel();
    this.parseLevel(controller.getCurrentLevel);
    if (isPassed) {
      // Both ends go through their screens side by side, and neither is dismissed before both have
      // confirmed.
      await Promise.all([this.doTopInterstitial(), this.doBottomInterstitial()]);
      await this.dismissBothInterstitials();
    }
    this.trackGameStartTime();
    // Read only now, because `parseLevel` has just replaced the alien.
    const { alien } = this;
    if (!alien) return;
    // Keeps the place that the level gives it. The alien itself goes to 0, 0, which is the claw's
    // own origin once it hangs there.
    const { x, y } = alien;
    alien.x = alien.y = 0;
    this.moveGlow(alien);
    await curtain.hide();
    this.levelComplete = false;
    controller.gameState = GameState.ENTRANCE;
    await this.doAlienEntrance({ x, y });
    // The state may have ended during the entrance; then nothing may be switched on any more.
    if (shutdownSignal.disposed) return;
    alien.body.suspended = false;
    this.enableButtons();
    controller.gameState = GameState.PLAYING;
    if (controller.isTutorial && this.rainbowArrow) this.tweens.to(this.rainbowArrow, { alpha: 1 }, { duration: FADE_MS });
  }

  /**
   * Runs beside `doBottomInterstitial`. Only this end does the tracking and shows the picture, so
   * each happens once for both players.
   */
  async doTopInterstitial(): Promise<void> {
    const [bottomPlayer, topPlayer] = this.controller.getCurrentPlayers;
    this.trackGamePassAndPlay();
    this.faceToFace.show();
    await this.topEnd.pass(phrase('instructions_pass', topPlayer.name));
    this.trackGameInstructions();
    // The other player's name is for the text that is shown while this end waits.
    await this.explain(this.topEnd, bottomPlayer.name);
  }

  async doBottomInterstitial(): Promise<void> {
    const [bottomPlayer, topPlayer] = this.controller.getCurrentPlayers;
    await this.bottomEnd.pass(phrase('instructions_pass', bottomPlayer.name));
    await this.explain(this.bottomEnd, topPlayer.name);
  }

  async dismissBothInterstitials(): Promise<void> {
    // Too late for its footer.
    this.curtain.ignoresInput = true;
    this.faceToFace.hide();
    this.tweens.to(this.howToPlay, { alpha: 0 }, { duration: FADE_MS });
    // `startLevel` opens the curtain only when both ends are gone.
    await Promise.all([this.topEnd.dismiss(), this.bottomEnd.dismiss()]);
  }

  /** The claw brings the alien to its place. */
  async doAlienEntrance({ x, y }: PointLike): Promise<void> {
    const { claw, alien, tweens, shutdownSignal } = this;
    const { height } = this.game;
    if (!alien) return;
    // The claw stops 0.05 of the screen's height above the alien's place, and the alien falls the
    // rest.
    const dropHeight = y - 0.05 * height;
    // The time grows with the distance: to the middle of the screen it takes 750 ms.
    const move = { duration: (y / height) * 1500, easing: Easing.Sine.Out };
    const { hiddenY } = claw;
    claw.x = x;
    claw.y = hiddenY;
    // At index 0 the alien is drawn behind the claw that holds it.
    claw.addAt(alien, 0);
    await PromiseUtil.tween2(tweens.to(claw, { y: dropHeight }, move), shutdownSignal);
    claw.open();
    // Back among the walls it needs screen coordinates again. They equal the claw's position, so
    // it doesn't jump.
    this.mazeGroup.add(alien);
    alien.x = x;
    alien.y = dropHeight;
    await PromiseUtil.tween2(tweens.to(alien, { y }, { duration: 500, easing: Easing.Bounce.Out }), shutdownSignal);
    alien.activate();
    // Not awaited: play can begin while the claw rises, and it closes only when it is out of
    // sight.
    tweens.to(claw, { y: hiddenY }, move).onComplete.addOnce(() => claw.close());
    this.moveGlow(alien);
    this.showAlienGlow();
  }

  /**
   * The alien moves above the hole first and then sinks into it. Its body is stopped and suspended
   * before, or physics would go on moving it against the tweens.
   */
  async tweenAlienIntoHatch(alien: Alien): Promise<void> {
    const { tweens, shutdownSignal, hatchOverlay, currentHatch } = this;
    if (!currentHatch) return;
    const { hole } = currentHatch;
    alien.body.velocity.set(0, 0);
    alien.body.suspended = true;
    this.hideAlienGlow();
    this.sound.play('alien-in-hole');
    alien.deactivate();
    this.disableButtons();
    this.rainbowArrow?.destroy();
    this.rainbowArrow = undefined;
    // Does nothing for prompts that aren't showing, so this needs no check for the tutorial.
    for (const prompt of this.prompts) void prompt.hide();
    // With a hole 100 wide and 50 high around 300, 400 the alien goes to 275, 367 and then sinks
    // to 390.
    const over = { x: hole.centerX - 0.25 * hole.width, y: hole.centerY - 0.66 * hole.height };
    await PromiseUtil.tween2(tweens.to(alien, over, { duration: DROP_MS }), shutdownSignal);
    currentHatch.turnOffLights();
    // The overlay lies above the maze and has to be there before the fall, so that the alien sinks
    // behind it.
    hatchOverlay.centerX = hole.centerX;
    hatchOverlay.bottom = hole.bottom;
    hatchOverlay.visible = true;
    void this.stars.show(hole.centerX, hole.centerY);
    await PromiseUtil.tween2(tweens.to(alien, { y: hole.centerY - 0.2 * hole.height }, { duration: DROP_MS }), shutdownSignal);
  }

  /** On the first level each button says whether it is to be held now. */
  showTutorialPrompts(alien: Alien): void {
    const { x, y } = this.wayToHatch(alien);
    // Picks the one magnet that pulls the right way on both axes: for 120 to the right and 40 up
    // that is [1, 0], number 1. If an axis is exactly 0, none is wanted and each held one is to be
    // let go.
    const wanted = x === 0 || y === 0 ? -1 : CORNERS.findIndex(([right, bottom]) => right === Number(x > 0) && bottom === Number(y > 0));
    this.prompts.forEach((prompt, id) => {
      const { isDown } = this.magnets[id];
      // A prompt shows only what has to change: hold the wanted magnet if it is up, let go of
      // another if it is down. A magnet in the right state needs none.
      if (id === wanted && !isDown) void prompt.showHoldAnimation('zorbo.hold');
      else if (id !== wanted && isDown) void prompt.showReleaseAnimation();
      else void prompt.hide();
    });
  }

  showAlienGlow(): void {
    playThrough(this.glow.show());
  }

  hideAlienGlow(): void {
    this.glow.hide();
  }

  /**
   * Called for presses and lifts alike. A lift counts only when no other magnet is down; until
   * then hum and pull go on.
   */
  magnetizeAlien(isPressed: boolean): void {
    if (this.controller.gameState !== GameState.PLAYING) return;
    if (!isPressed && this.magnets.some(({ isDown }) => isDown)) return;
    this.lastClickTimer = this.time.now;
    this.hideAlienGlow();
    this.playLoopingMagnetSound(isPressed);
    this.alien?.magnetize(isPressed);
  }

  playLoopingMagnetSound(isOn: boolean): void {
    const { magnetLoop, tweens } = this;
    // A second magnet pressed during the hum must not start it again from silence.
    if (isOn === magnetLoop.isPlaying) return;
    // A fade in that still runs would raise the volume again after it is set to 0.
    tweens.stopAllOf(magnetLoop);
    magnetLoop.volume = 0;
    if (!isOn) {
      magnetLoop.stop();
      return;
    }
    magnetLoop.play();
    tweens.to(magnetLoop, { volume: 1 }, { duration: 250 });
  }

  disableButtons(): void {
    for (const magnet of this.magnets) magnet.disable();
  }

  enableButtons(): void {
    for (const magnet of this.magnets) magnet.enable();
  }

  /** What is left, or how far the party is beyond it. */
  refreshTimerText(): void {
    // The sign is dropped: 65,400 ms left shows 1:05, and 5,000 ms beyond the end shows 0:05.
    const seconds = Math.round(Math.abs(this.controller.timeRemaining) / 1000);
    const text = `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
    for (const clock of this.clocks) clock.text = text;
  }

  /**
   * Reached from a frame of play or from `startLevel` when too little time is left. OVER is set
   * first, so that neither frames nor magnets act while the text stands.
   */
  async onTimeUp(): Promise<void> {
    const { controller, game } = this;
    controller.gameState = GameState.OVER;
    if (this.alien) this.alien.body.suspended = true;
    this.disableButtons();
    this.hideAlienGlow();
    this.playLoopingMagnetSound(false);
    const text = LocalizationManager.Instance.text('zorbo.time_up');
    // Without the footer: who left by it now would lose the score.
    await this.curtain.show();
    // Waits for the slowest of the three, so the text stays for at least TIME_UP_MS unless the
    // state shuts down.
    await Promise.all([this.topEnd.announce(text), this.bottomEnd.announce(text), PromiseUtil.time(game, TIME_UP_MS, this.shutdownSignal)]);
    this.onGameOver(controller.getRoundsCompleted);
  }

  onGameOver(score: number): void {
    clearInterval(this.timerInterval);
    this.controller.gameState = GameState.OVER;
    GameController.Instance.postScore(this.stateName, score);
    void this.transitionTo(StateNames.RESULTS);
  }

  /**
   * Whatever way the game is left through here, OVER stops the frames of play and makes a pending
   * `startLevel` return at its start.
   */
  override async transitionTo(key: string): Promise<void> {
    this.controller.gameState = GameState.OVER;
    await super.transitionTo(key);
  }

  /**
   * Buttons are made first because each magnet needs its own, but added last: magnets lie under
   * the panels, buttons above them.
   */
  createMagneticButtons(): void {
    const { game } = this;
    const { width, height } = game;
    const buttons = CORNERS.map(([right, bottom]) => {
      const button = new Sprite(game, right * width, bottom * height, 'magnet-button');
      button.anchor.set(0, 1);
      scaleToSingleBound(button, 0.265 * width);
      return button;
    });
    this.magnets = buttons.map((button, id) => {
      const magnet = this.add.existing(new Magnet(game, id, button));
      magnet.pressedSignal.add(this.magnetizeAlien, this);
      return magnet;
    });
    for (const isTop of [false, true]) {
      const panel = this.add.existing(new Sprite(game, 0, isTop ? 0 : height, 'zorbo-player-panel'));
      panel.anchor.set(0, 1);
      scaleToSingleBound(panel, width);
      // Anchored at its lower edge, the panel would lie above the screen at y 0; mirrored, it
      // reaches down into it.
      if (isTop) panel.scale.y *= -1;
    }
    // Drawn for the bottom left corner.
    CORNERS.forEach(([right, bottom], id) => {
      this.add.existing(buttons[id]);
      this.magnets[id].x = right * width;
      this.magnets[id].y = bottom * height;
      // The anchor is the lower left corner, so a negative scale folds a picture inwards from the
      // other edges. The top right one, [1, 0], is mirrored on both axes.
      for (const { scale } of [buttons[id], this.magnets[id]]) scale.set(right ? -scale.x : scale.x, bottom ? scale.y : -scale.y);
    });
  }

  private async begin(): Promise<void> {
    await this.dismissOverlay();
    // The state may have been left while its overlay was still up.
    if (this.isShutdown) return;
    if (BrackwellConfig.Instance.skipGames) this.onGameOver(SKIPPED_SCORE);
    else await this.startLevel();
  }

  /**
   * The achievement is decided before `nextLevel`, which ends the tutorial: afterwards a tutorial
   * without a touch would count too. `alienHasCollided` isn't reset between levels, so one touch
   * rules it out for the rest of the game.
   */
  private async finishLevel(alien: Alien): Promise<void> {
    const { controller } = this;
    this.playLoopingMagnetSound(false);
    await this.tweenAlienIntoHatch(alien);
    if (!this.alienHasCollided && !controller.isTutorial) {
      void GameController.Instance.achievementManager.onZorboExtraAchieved();
    }
    controller.nextLevel();
    await this.startLevel();
  }

  /** Only before the first level. Later on the curtain's footer mustn't ask anything once both have confirmed. */
  private async explain(end: PlayerEnd, otherName: string): Promise<void> {
    const withdrawal = end.withdraw();
    if (this.controller.getCurrentRound > 0) {
      // Not awaited, so on later levels this end is done as soon as its player has confirmed.
      playThrough(withdrawal);
      return;
    }
    await withdrawal;
    this.faceToFace.hide();
    // Both ends share the picture; once it has begun to appear, the second to come leaves it
    // alone.
    if (this.howToPlay.alpha === 0) this.tweens.to(this.howToPlay, { alpha: 1 }, { duration: FADE_MS });
    await end.explain(phrase('instructions_how_to_play'), HOW_TO_PLAY_SIZE, phrase('instructions_waiting_for_player', otherName));
  }

  private moveGlow({ alienCenter: { x, y } }: Alien): void {
    this.glow.x = x;
    this.glow.y = y;
  }

  /**
   * The distance from the middle of the alien's collision box to the lit hatch, positive to the
   * right and down. Without a hatch it is 0, 0, so no magnet is asked for.
   */
  private wayToHatch({ hatchCollision: { box } }: Alien): PointLike {
    const { x, y } = this.currentHatch?.hatchCenter ?? { x: box.centerX, y: box.centerY };
    return { x: x - box.centerX, y: y - box.centerY };
  }

  /** No faster than the rest of the way in a second, so that who takes that long to follow a prompt isn't too late. */
  private gentleSpeed(alien: Alien): PointLike {
    const { x, y } = this.wayToHatch(alien);
    // For a way of 300 to the right and 20 up this gives 300 and 50: sizes only, without
    // direction.
    return { x: Math.max(GENTLE_SPEED, Math.abs(x)), y: Math.max(GENTLE_SPEED, Math.abs(y)) };
  }

  /**
   * Spans the arrow from the alien's base to the hatch, turned around its middle. From 100, 100 to
   * 400, 500 its centre is 250, 300 and its length 500.
   */
  private stretchRainbow({ alienBase: from }: Alien): void {
    const { rainbowArrow: arrow, currentHatch } = this;
    if (!arrow || !currentHatch || !this.controller.isTutorial) return;
    const { hatchCenter: to } = currentHatch;
    arrow.x = (from.x + to.x) / 2;
    arrow.y = (from.y + to.y) / 2;
    arrow.width = Math.hypot(to.x - from.x, to.y - from.y);
    arrow.rotation = Math.atan2(to.y - from.y, to.x - from.x);
  }

  private buildBoard(): void {
    const { game } = this;
    const { width, height } = game;
    const background = this.add.existing(new Sprite(game, 0, 0, 'aliens-background'));
    background.width = width;
    background.height = height;
    const arrow = this.add.existing(new TileSprite(game, 0, 0, 0.5 * width, 0.05 * height, 'rainbow-arrow'));
    // One tile fills the strip's height, and the same factor on both axes keeps its shape.
    arrow.tileScale.set(arrow.height / arrow.tileHeight, arrow.height / arrow.tileHeight);
    arrow.anchor.set(0.5, 0.5);
    arrow.autoScroll(0.4 * width, 0);
    arrow.alpha = 0;
    this.rainbowArrow = arrow;
    this.displayHatches();
    this.setupBoundary();
    // Added after arrow and hatches, so that alien and walls are drawn above them; the claw comes
    // on top.
    this.mazeGroup = this.add.existing(new Group(game));
    this.claw = this.add.existing(new Claw(game));
    this.claw.y = this.claw.hiddenY;
  }

  /** All that tells the players something during play. */
  private buildSigns(): void {
    const { game } = this;
    const { width, height } = game;
    this.hatchOverlay = this.add.existing(new Sprite(game, 0, 0, 'hatch-overlay'));
    this.hatchOverlay.visible = false;
    this.stars = this.add.existing(new Snatch(game));
    this.glow = this.add.existing(new AlienGlow(this));
    this.prompts = this.magnets.map(({ button }, id) => {
      const prompt = this.add.existing(new ButtonPressTutorialPrompt(game));
      scaleToBounds(prompt, 0.25 * width, 0.155 * height);
      const isTop = CORNERS[id][1] === 0;
      prompt.x = button.centerX;
      // The window's foot stands at the button's inner edge. At the top it is turned around, so it
      // reaches towards the middle and reads rightly from that end.
      prompt.y = isTop ? button.bottom : button.top;
      if (isTop) prompt.angle = 180;
      return prompt;
    });
    this.clocks = [0.03, 0.97].map((y) => {
      const clock = this.add.existing(new Text(game, width / 2, y * height, '0:00', {
        fontFamily: Game.ARCADE_FONT, fontSize: Game.FONT_SIZE_EXTRA_LARGE, fill: '#55ff00', stroke: '#002312', strokeThickness: 0.02 * width, align: 'center',
      }));
      clock.anchor.set(0.5);
      // The width always fits the window exactly; the height is only ever reduced.
      clock.scale.set((CLOCK.width * width) / clock.naturalWidth, Math.min(1, (CLOCK.height * height) / clock.naturalHeight));
      if (y < 0.5) clock.angle = 180;
      return clock;
    });
    this.refreshTimerText();
    // This only redraws the clocks once a second; the time itself is counted in `updateGame`.
    this.timerInterval = setInterval(() => this.refreshTimerText(), 1000);
  }

  private buildPassScreens(): void {
    const { game } = this;
    this.curtain = this.add.existing(new Curtain(game, true));
    this.faceToFace = this.add.existing(new FaceToFace(game));
    const graphic = this.add.existing(new Sprite(game, game.width / 2, game.height * HurlwingsState.GRAPHIC_POSITION, 'instruction_graphic_zorbo'));
    graphic.anchor.set(0.5);
    scaleToBounds(graphic, 0.8 * game.width, 0.35 * game.height);
    // Its animation runs from the start, but it stays transparent until `explain` fades it in.
    graphic.alpha = 0;
    graphic.animations.add('show', [0, 0, 1, 1], 3, true).play();
    this.howToPlay = graphic;
    const { TOP_MESSAGE_BAR_POSITION, BOTTOM_MESSAGE_BAR_POSITION, TOP_BUTTON_POSITION, BOTTOM_BUTTON_POSITION } = HurlwingsState;
    this.topEnd = new PlayerEnd(this, true, TOP_MESSAGE_BAR_POSITION, TOP_BUTTON_POSITION);
    this.bottomEnd = new PlayerEnd(this, false, BOTTOM_MESSAGE_BAR_POSITION, BOTTOM_BUTTON_POSITION);
    const ends = [this.topEnd, this.bottomEnd];
    // All bars go in before the buttons, so no bar can cover the other end's button.
    for (const { bar } of ends) this.add.existing(bar);
    for (const { button } of ends) this.add.existing(button);
  }
}

/**
 * The name is passed even for texts without a player, where it stays empty.
 */
function phrase(key: string, playerName = ''): string {
  return LocalizationManager.Instance.textWithReplacements(`zorbo.${key}`, { player_name: playerName });
}
