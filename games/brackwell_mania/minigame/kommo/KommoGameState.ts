/*
 * Runs the supply drop from the pass screens to the posted score. Each round belongs to a pair:
 * both confirm behind the curtain, the first round may teach the controls, then a timed turn
 * starts drops while presses walk the soldier between the middle and the zones. Zones report their
 * landings by signal, which feeds the scores and shortens the wait for the next drop. The frame
 * update counts the time down and wakes the turn when it is over. Where the soldier is, where he
 * goes and whether he may move are shared by the presses, the choice of zones and the landings.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { PointLike } from 'engine/geometry';
import { Curtain } from 'games/brackwell_mania/component/Curtain';
import { FaceToFace } from 'games/brackwell_mania/component/FaceToFace';
import { CONFIRMATION_KEYS, loadKit } from 'games/brackwell_mania/component/kitFiles';
import { PlayerEnd } from 'games/brackwell_mania/component/PlayerEnd';
import { Game } from 'games/brackwell_mania/Game';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { ActionIcon } from 'games/brackwell_mania/minigame/kommo/ActionIcon';
import { DirectionButtonGroup } from 'games/brackwell_mania/minigame/kommo/DirectionButton';
import { DropZone } from 'games/brackwell_mania/minigame/kommo/DropZone';
import { type Direction, DIRECTIONS, DropZoneLocation, OPPOSITE, type Place } from 'games/brackwell_mania/minigame/kommo/DropZoneLocation';
import { DropZoneTimer } from 'games/brackwell_mania/minigame/kommo/DropZoneTimer';
import { KommoConfig } from 'games/brackwell_mania/minigame/kommo/KommoConfig';
import { KommoDifficultyConfig } from 'games/brackwell_mania/minigame/kommo/KommoDifficultyConfig';
import { loadSupplyDrop } from 'games/brackwell_mania/minigame/kommo/kommoFiles';
import { KommoGameTimerPanel } from 'games/brackwell_mania/minigame/kommo/KommoGameTimerPanel';
import { KommoSprite } from 'games/brackwell_mania/minigame/kommo/KommoSprite';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { GameBaseState } from 'games/brackwell_mania/state/GameBaseState';
import { StateNames } from 'games/brackwell_mania/StateNames';

export { DropZoneLocation } from 'games/brackwell_mania/minigame/kommo/DropZoneLocation';

const FADE_MS = 350;
const SCORE_MS = 3000;
const SKIPPED_SCORE = 10;
const HOW_TO_PLAY_SIZE = 60;
const TURN_PICTURES_MS = 500;
/** Half a message bar, as a share of the screen's height. */
const HALF_BAR = 0.075;
/** From the crate's picture to the walkie-talkie, as a share of the screen's width. */
const SCORE_ROOM = 0.185;
/** From the middle to the left or right. */
const WALK_MS = 350;
/** In shares of the screen. */
const PLACES: Readonly<Record<Place, PointLike>> = {
  UP: { x: 0.5, y: 0.2 }, DOWN: { x: 0.5, y: 0.8 }, LEFT: { x: 0.15, y: 0.45 }, RIGHT: { x: 0.85, y: 0.45 }, MIDDLE: { x: 0.5, y: 0.45 },
};
/**
 * Each list of presses starts from where the step before left him: after UP he needs DOWN to get
 * back to the middle before LEFT, and after LEFT he needs RIGHT twice.
 */
const TUTORIAL: readonly [zone: Direction, presses: readonly Direction[]][] = [['UP', ['UP']], ['LEFT', ['DOWN', 'LEFT']], ['RIGHT', ['RIGHT', 'RIGHT']]];

/** Two players at the ends of the phone send a soldier to where crates come down. */
export class KommoGameState extends GameBaseState {
  /** The corner of each walkie-talkie. The top player holds the first two, the bottom player the others. */
  static readonly BUTTON_LOCATIONS = [{ x: 0, y: 0 }, { x: 1, y: 0 }, { x: 1, y: 1 }, { x: 0, y: 1 }] as const;

  // Of the pass screens, in shares of the screen's height: the middle of the picture, the upper edge of the top bar, the
  // lower edge of the bottom bar, and the middles of the buttons.
  readonly graphicPos = 0.45;
  readonly topMessageBarPos = 0.15;
  readonly bottomMessageBarPos = 0.75;
  readonly topButtonPos = 0.075;
  readonly bottomButtonPos = 0.825;

  config!: KommoConfig;
  difficultyConfig!: KommoDifficultyConfig;
  /** What each walkie-talkie says. */
  directions: Direction[] = [];
  /** A pair for each round: who plays at the bottom end, and who at the top. */
  players: PartyPlayer[][] = [];
  currentRoundIndex = 0;
  totalScore = 0;
  turnScore = 0;
  hasPlayedTutorial = false;
  /** None while he walks. */
  currentKommoLocation?: Place;
  currentTargetDestination?: Place;
  canMove = false;
  gameStarted = false;
  timeRemainingMs = 0;
  currentTimeBetweenDropsMs = 0;
  dropZones = new Map<Place, DropZone>();
  walkieTalkieButtons: DirectionButtonGroup[] = [];
  /**
   * Set only while the turn waits for its next drop; update calls it when the time is up.
   */
  private activeGamePromiseResolution?: () => void;
  /** The latest walk: an earlier one goes no further. */
  private walk = 0;
  private kommo!: KommoSprite;
  private scoreTextTop!: Text;
  private scoreTextBottom!: Text;
  private timerTop!: KommoGameTimerPanel;
  private timerBottom!: KommoGameTimerPanel;
  private curtain!: Curtain;
  private topEnd!: PlayerEnd;
  private bottomEnd!: PlayerEnd;
  private faceToFace!: FaceToFace;
  private pictures: Sprite[] = [];

  override init(): void {
    this.stateName = StateNames.GAME_KOMMO;
    super.init();
    const { players, playerManager, state } = GameController.Instance;
    this.config = this.loadConfig(KommoConfig) ?? new KommoConfig();
    this.difficultyConfig = this.loadDifficultyConfig(KommoDifficultyConfig) ?? new KommoDifficultyConfig();
    // In the order of the corners, so the top player holds UP and DOWN, the bottom player RIGHT
    // and LEFT, unless flipButtons deals anew.
    this.directions = ['UP', 'DOWN', 'RIGHT', 'LEFT'];
    // Two players need just one round. Any other number gets as many pairs as there are players,
    // so three of them play three rounds.
    this.players = playerManager.getPairs(players.length === 2 ? 1 : players.length);
    this.currentRoundIndex = this.totalScore = this.turnScore = 0;
    this.hasPlayedTutorial = state.getMinigameSaveData(this.stateName).numPlays > 0;
    this.currentKommoLocation = DropZoneLocation.MIDDLE;
    this.currentTargetDestination = this.activeGamePromiseResolution = undefined;
    this.canMove = this.gameStarted = false;
    this.dropZones = new Map();
    this.walkieTalkieButtons = [];
  }

  override preload(): void {
    super.preload();
    loadSupplyDrop(this.load);
    loadKit(this.load, 'tiling-bar', 'next-button', 'timerbar-icon', 'face-to-face', 'snd_ui_click', 'snd_back', ...Curtain.KEYS, ...CONFIRMATION_KEYS);
  }

  override create(): void {
    void super.create();
    this.trackGameState();
    this.ensurePointers(4);
    // What is added later lies on top, so the pass screens come last. The walkie-talkies have to
    // follow the clocks, whose lower edge limits their size, and the infographic can turn only
    // once its pictures exist.
    this.buildField();
    this.buildScores();
    this.buildClocks();
    this.buildWalkieTalkies();
    this.buildPassScreens();
    this.animateInfographic();
    playThrough(this.begin());
  }

  override update(): void {
    super.update();
    if (!this.gameStarted) return;
    this.timeRemainingMs -= this.time.elapsed;
    this.showTime();
    // Without this the turn would sleep through the rest of the wait between two drops, which can
    // take seconds.
    if (this.timeRemainingMs < 0) this.activeGamePromiseResolution?.();
  }

  /** The rounds, one pair after another. */
  async play(): Promise<void> {
    const { curtain } = this;
    // The index is a field because the pass screens and the turn's score read it to find the pair
    // and to know the last round.
    for (; this.currentRoundIndex < this.players.length; this.currentRoundIndex++) {
      curtain.ignoresInput = false;
      // After a turn the curtain is already down from showTurnScore.
      if (!curtain.isShowing) await curtain.show(true);
      this.flipButtons();
      // Each end waits for its own player, and the round goes on only when both are ready.
      await Promise.all([this.doTopInterstitial(), this.doBottomInterstitial()]);
      this.resetForTurn();
      // Too late for its footer.
      curtain.ignoresInput = true;
      await Promise.all([this.dismissBothInterstitials(), this.hideInfographic()]);
      await curtain.hide();
      // Heard only from here on, so presses made behind the curtain have no effect.
      this.hearWalkieTalkies(true);
      // Done at most once: playTutorial sets the flag, and the next pair starts its turn straight
      // away.
      if (!this.hasPlayedTutorial) await this.playTutorial();
      this.trackGameStartTime();
      await this.doTurn();
    }
    await this.endGame(this.totalScore);
  }

  async doTopInterstitial(): Promise<void> {
    const [bottomPlayer, topPlayer] = this.players[this.currentRoundIndex];
    // The tracking calls are made at this end alone, so that each round reports them once and not
    // once for each player.
    this.trackGamePassAndPlay();
    this.faceToFace.show();
    await this.topEnd.pass(phrase('instructions_pass', topPlayer.name));
    await this.topEnd.withdraw();
    this.trackGameInstructions();
    await this.explain(this.topEnd, bottomPlayer.name);
  }

  async doBottomInterstitial(): Promise<void> {
    const [bottomPlayer, topPlayer] = this.players[this.currentRoundIndex];
    await this.bottomEnd.pass(phrase('instructions_pass', bottomPlayer.name));
    await this.bottomEnd.withdraw();
    await this.explain(this.bottomEnd, topPlayer.name);
  }

  async dismissBothInterstitials(): Promise<void> {
    await Promise.all([this.topEnd.dismiss(), this.bottomEnd.dismiss()]);
  }

  showInfographic(): void {
    // Both ends call this when they get to the instructions. The second call must not start the
    // fade again under a player who is already looking.
    if (this.pictures.every(({ visible }) => visible)) return;
    this.faceToFace.hide();
    for (const picture of this.pictures) {
      picture.alpha = 0;
      picture.visible = true;
      this.tweens.to(picture, { alpha: 1 }, { duration: FADE_MS });
    }
  }

  async hideInfographic(): Promise<void> {
    await Promise.all(this.pictures.map(async (picture) => {
      await PromiseUtil.tween2(this.tweens.to(picture, { alpha: 0 }, { duration: FADE_MS }), this.shutdownSignal);
      picture.visible = false;
    }));
  }

  /** The pictures face both players by turns. */
  animateInfographic(): void {
    const [radios, soldier] = this.pictures;
    this.time.repeat(TURN_PICTURES_MS, () => {
      soldier.scale.x *= -1;
      // Negating both axes turns the picture by half a turn, while the soldier above is only
      // mirrored sideways.
      radios.scale.set(-radios.scale.x, -radios.scale.y);
    });
  }

  async playTutorial(): Promise<void> {
    for (const [zone, presses] of TUTORIAL) await this.performTutorialStep(zone, presses);
    this.hasPlayedTutorial = true;
  }

  /** Crates come down on that zone until one is caught. */
  async performTutorialStep(location: Direction, directions: readonly Direction[]): Promise<void> {
    // Not awaited, because crates have to keep coming while the prompt waits for its press.
    playThrough(this.showTutorialButtonPrompts(directions));
    const zone = this.dropZones.get(location);
    // The work is in the condition: a missed crate gives false and starts the next drop, a caught
    // one ends the step.
    while (zone && !(await zone.initiateDrop(this.config.tutorialDropDurationS)));
  }

  async showTutorialButtonPrompts(directions: readonly Direction[]): Promise<void> {
    for (const direction of directions) {
      const radio = this.walkieTalkieButtons.find(({ directionButton }) => directionButton.direction === direction);
      if (!radio) continue;
      radio.showButtonPrompt();
      // Waits for this one walkie-talkie, so other presses don't advance the lesson. They don't
      // move him through onDirection either, as gameStarted is still false.
      await PromiseUtil.signal(radio.directionButton.clickedSignal, this.shutdownSignal);
      void radio.onClick();
      radio.hideButtonPrompt();
      const destination = this.getDestinationByDirection(direction);
      // Awaited, so the next prompt appears only when he has arrived and a crate that was
      // announced there has landed.
      if (destination) await this.moveToDestination(destination);
    }
  }

  resetForTurn(): void {
    this.timeRemainingMs = this.config.gameDuration;
    this.showTime();
    this.currentTimeBetweenDropsMs = this.difficultyConfig.timeBetweenDropsMsMax;
    this.setTurnScore(0);
  }

  async doTurn(): Promise<void> {
    const { durationOfDropsSMin, durationOfDropsSMax } = this.difficultyConfig;
    this.gameStarted = this.canMove = true;
    for (const clock of [this.timerTop, this.timerBottom]) clock.showTimer();
    while (this.timeRemainingMs > 0) {
      const seconds = this.game.random.integer(durationOfDropsSMin, durationOfDropsSMax);
      // Not awaited: the wait below runs from the start of a drop, so several may overlap. If no
      // zone is free, this round of the loop drops nothing and tries again after the next wait.
      void this.getRandomUnoccupiedDropZone()?.initiateDrop(seconds);
      await this.waitForNextDrop();
    }
    // Stops the countdown in update and turns presses away before anything below waits.
    this.gameStarted = this.canMove = false;
    this.hearWalkieTalkies(false);
    for (const clock of [this.timerTop, this.timerBottom]) clock.hideTimer();
    // A crate that is falling onto him still counts.
    const zone = this.currentKommoLocation && this.dropZones.get(this.currentKommoLocation);
    if (zone?.isFalling) await PromiseUtil.signal(zone.dropCompleteSignal, this.shutdownSignal);
    // While he walks the location is undefined, which also differs from the middle, so a walk
    // under way is replaced by one home. The score doesn't wait for him.
    if (this.currentKommoLocation !== DropZoneLocation.MIDDLE) playThrough(this.moveToDestination(DropZoneLocation.MIDDLE));
    await this.showTurnScore();
  }

  /** None while enough are busy, or where the soldier is or goes. */
  getRandomUnoccupiedDropZone(): DropZone | undefined {
    const zones = [...this.dropZones.values()];
    // A zone stays active until its result has been shown, so it takes up a place for a while
    // after its crate has landed.
    if (zones.filter(({ active }) => active).length >= this.difficultyConfig.maxActiveDrops) return undefined;
    // Shuffling and then taking the first that fits gives a random choice without drawing again
    // for unsuitable zones. It works on a copy, so the map keeps its order.
    return this.game.random.shuffle(zones).find(({ active, location }) => {
      return !active && location !== this.currentKommoLocation && location !== this.currentTargetDestination;
    });
  }

  /** From the middle to a zone, and from there only back. */
  getDestinationByDirection(direction: Direction): Place | undefined {
    const from = this.currentKommoLocation;
    if (from === undefined) return undefined;
    if (from === DropZoneLocation.MIDDLE) return direction;
    // At UP, DOWN gives the middle, while LEFT, RIGHT and UP give undefined and leave him there.
    return OPPOSITE[from] === direction ? DropZoneLocation.MIDDLE : undefined;
  }

  /** Ends a walk that is under way where he is. */
  async moveToDestination(destination: Place): Promise<void> {
    const { kommo, tweens } = this;
    const walk = ++this.walk;
    tweens.stopAllOf(kommo);
    this.currentTargetDestination = destination;
    this.canMove = false;
    this.currentKommoLocation = undefined;
    this.sound.play('kommo-move');
    const { x, y } = this.getLocationForZone(destination);
    const rise = Math.abs(y - kommo.y);
    // His ways are either vertical or level, so one of the two differences is the whole distance.
    // Less than a pixel of height counts as level.
    const distance = rise < 1 ? Math.abs(x - kommo.x) : rise;
    const fullWalk = (PLACES.MIDDLE.x - PLACES.LEFT.x) * this.game.width;
    kommo.beginWalking();
    // The speed is the same for all ways. On a screen of 400 by 800, the 140 pixels to the left
    // take 350 ms and the 200 pixels up to the upper zone take 500 ms.
    await PromiseUtil.tween2(tweens.to(kommo, { x, y }, { duration: (distance / fullWalk) * WALK_MS }), this.shutdownSignal);
    kommo.endWalking();
    // Has to be set before he enters the zone: entering makes the crate fall, and the landing
    // compares this location with the zone's to decide whether it was caught.
    this.currentKommoLocation = destination;
    await this.dropZones.get(destination)?.kommoEnterZone();
    // A later walk has set its own destination and lock by now, and an earlier one must not clear
    // them.
    if (walk !== this.walk) return;
    this.canMove = true;
    this.currentTargetDestination = undefined;
  }

  getCurrentKommoLocation(): Place | undefined {
    return this.currentKommoLocation;
  }

  getLocationForZone(location: Place): PointLike {
    const { x, y } = PLACES[location];
    return { x: x * this.game.width, y: y * this.game.height };
  }

  onDropComplete(succeeded: boolean): void {
    const { timeBetweenDropsMsMin, timeBetweenDropsMsDelta } = this.difficultyConfig;
    if (succeeded) this.totalScore++;
    // A miss shortens the wait as much as a catch does. With the default settings it goes from
    // 4000 to 3500, 3000 and 2500, and stays there.
    this.currentTimeBetweenDropsMs = Math.max(timeBetweenDropsMsMin, this.currentTimeBetweenDropsMs - timeBetweenDropsMsDelta);
    this.setTurnScore(this.turnScore + (succeeded ? 1 : 0));
  }

  setTurnScore(score: number): void {
    this.turnScore = score;
    for (const text of [this.scoreTextTop, this.scoreTextBottom]) {
      text.text = `x${score}`;
      // Measured by the natural width, which the scale of an earlier score doesn't change. On a
      // screen 400 wide there is room for 74, so a text of 100 gets 0.74; a short one keeps its
      // size.
      text.scale.set(Math.min(1, (SCORE_ROOM * this.game.width) / text.naturalWidth));
    }
  }

  /** Each player gets a vertical and a horizontal direction, where the stage asks for it. */
  flipButtons(): void {
    if (!this.difficultyConfig.areButtonsRandomized) return;
    const { random } = this.game;
    const vertical: Direction[] = ['UP', 'DOWN'];
    const horizontal: Direction[] = ['RIGHT', 'LEFT'];
    // Each deal takes its directions out of the two lists, so the second player gets what the
    // first one left: after UP and LEFT there remain DOWN and RIGHT. The shuffle decides which
    // hand gets which.
    const deal = (): Direction[] => random.shuffle([this.removeRandomDirection(vertical), this.removeRandomDirection(horizontal)]);
    this.directions = [...deal(), ...deal()];
    this.walkieTalkieButtons.forEach(({ directionButton }, index) => (directionButton.direction = this.directions[index]));
  }

  removeRandomDirection(list: Direction[]): Direction {
    // Changes the list it is given, which must not be empty.
    return list.splice(this.game.random.integer(0, list.length - 1), 1)[0];
  }

  async showTurnScore(): Promise<void> {
    const text = LocalizationManager.Instance.textWithCount('kommo.score', this.turnScore);
    const isLast = this.currentRoundIndex === this.players.length - 1;
    // Goes on when the slowest of these is done, so the score stays for at least three seconds.
    await Promise.all([
      this.topEnd.announce(text),
      this.bottomEnd.announce(text),
      PromiseUtil.time(this.game, SCORE_MS, this.shutdownSignal),
      // Who left by the footer now would lose the finished game.
      this.curtain.show(!isLast),
    ]);
  }

  async endGame(score: number): Promise<void> {
    const controller = GameController.Instance;
    controller.postScore(this.stateName, score);
    // The score has been posted by now, so waiting for achievements can't hold it back.
    await whileOpen(this, controller.achievementManager.onKommoEndGame(score));
    if (!this.curtain.isShowing) await this.curtain.show();
    await this.transitionTo(StateNames.RESULTS);
  }

  private async begin(): Promise<void> {
    await this.dismissOverlay();
    // The state may have been left while the overlay was going; nothing must start then.
    if (this.isShutdown) return;
    if (BrackwellConfig.Instance.skipGames) await this.endGame(SKIPPED_SCORE);
    else await this.play();
  }

  private async explain(end: PlayerEnd, otherName: string): Promise<void> {
    this.showInfographic();
    await end.explain(phrase('instructions_how_to_play'), HOW_TO_PLAY_SIZE, phrase('instructions_waiting_for_player', otherName));
  }

  /** Ends early when the turn does. */
  private async waitForNextDrop(): Promise<void> {
    // Hands its resolver to update, so the wait ends by whichever comes first, the pause or the
    // end of the turn.
    const isTimeUp = new Promise<void>((resolve) => (this.activeGamePromiseResolution = resolve));
    await Promise.race([PromiseUtil.time(this.game, this.currentTimeBetweenDropsMs, this.shutdownSignal), isTimeUp]);
    this.activeGamePromiseResolution = undefined;
  }

  /** Nobody hears one click that can't be seen or does nothing. */
  private hearWalkieTalkies(isHeard: boolean): void {
    for (const radio of this.walkieTalkieButtons) radio.ignoresInput = !isHeard;
  }

  private onDirection(radio: DirectionButtonGroup, direction: Direction): void {
    // Refused outside a turn and during a walk, which lasts until a crate that his arrival set off
    // has landed.
    if (!this.gameStarted || !this.canMove || direction === this.currentKommoLocation) return;
    const destination = this.getDestinationByDirection(direction);
    if (!destination) return;
    // Only a press that really moves him gets here, so the button's animation also tells the
    // player that it counted.
    playThrough(this.moveToDestination(destination));
    void radio.onClick();
  }

  private showTime(): void {
    for (const clock of [this.timerTop, this.timerBottom]) clock.updateTime(this.timeRemainingMs);
  }

  private buildField(): void {
    const { game } = this;
    const background = this.add.existing(new Sprite(game, 0, 0, 'kommo-background'));
    background.width = game.width;
    background.height = game.height;
    // Crates and shadows lie beneath the soldier, results and countdowns above him, by the order
    // in which the layers are added.
    const zoneLayer = this.add.existing(new Group(game));
    this.kommo = this.add.existing(new KommoSprite(game));
    Object.assign(this.kommo, this.getLocationForZone('MIDDLE'));
    const iconLayer = this.add.existing(new Group(game));
    for (const location of DIRECTIONS) {
      const place = this.getLocationForZone(location);
      const icon = Object.assign(iconLayer.add(new ActionIcon(game)), place);
      // The zone gets a function and not a value, as it must know where he stands at the landing,
      // not when the field was built.
      const zone = Object.assign(zoneLayer.add(new DropZone(game, location, icon, () => this.getCurrentKommoLocation())), place);
      zone.dropCompleteSignal.add(this.onDropComplete, this);
      const timer = iconLayer.add(new DropZoneTimer(game));
      timer.x = place.x;
      // On the plate, which is part of the background.
      timer.centerY = place.y + 0.055 * game.height;
      zone.setDropZoneTime(timer);
      this.dropZones.set(location, zone);
    }
  }

  /** At both ends, turned to the player there. */
  private buildScores(): void {
    const { game } = this;
    const { width, height } = game;
    [this.scoreTextTop, this.scoreTextBottom] = [true, false].map((isTop) => {
      const icon = this.add.existing(new Sprite(game, (isTop ? 0.525 : 0.475) * width, 0, 'crate-icon'));
      // The icon ends where the text begins. Turning both by 180 degrees about that point swaps
      // their sides, which makes the line read properly from the top.
      icon.anchor.set(1, 0.5);
      scaleToSingleBound(icon, 0.08 * height);
      icon.y = isTop ? icon.height / 2 : height - icon.height / 2;
      const text = this.add.existing(new Text(game, icon.x, icon.y, 'x0', {
        fontFamily: Game.DEFAULT_FONT, fontSize: Game.FONT_SIZE_EXTRA_LARGE, fill: Game.TEXT_COLOR_WHITE,
        stroke: '#394db5', strokeThickness: Game.TEXT_STROKE_THICKNESS_HUMONGOUS,
      }));
      // Digits stand in the lower part of their line.
      text.anchor.set(0, 0.57);
      if (isTop) icon.angle = text.angle = 180;
      return text;
    });
  }

  private buildClocks(): void {
    const { game } = this;
    [this.timerTop, this.timerBottom] = [true, false].map((isTop) => {
      const clock = this.add.existing(new KommoGameTimerPanel(game));
      // Both ends get mirrored destinations from this width: on a screen 400 wide, a clock of 100
      // gets 100 and 0 at the top, 300 and 400 at the bottom.
      const { width } = clock;
      if (isTop) clock.angle = 180;
      clock.centerY = (isTop ? 0.345 : 0.68) * game.height;
      if (isTop) clock.setTweenDestination(width, 0);
      else clock.setTweenDestination(game.width - width, game.width);
      return clock;
    });
  }

  private buildWalkieTalkies(): void {
    const { game } = this;
    this.walkieTalkieButtons = KommoGameState.BUTTON_LOCATIONS.map((corner, index) => {
      const radio = this.add.existing(new DirectionButtonGroup(game, this.directions[index]));
      const { height } = radio.walkieTalkieImage;
      radio.location = corner;
      // On squarer screens its aerial would reach into the clock.
      const size = Math.min(1, (game.height - this.timerBottom.bottom) / height);
      // Multiplied and not set, because the signs hold the mirroring that the location has just
      // applied.
      radio.scale.set(radio.scale.x * size, radio.scale.y * size);
      const beyond = radio.buttonGroupOffset * size;
      radio.x = corner.x ? game.width + beyond : -beyond;
      // A mirrored one reaches upwards from its origin, so at the top the origin lies a full
      // height below the edge.
      radio.y = corner.y ? game.height - height * size : height * size;
      radio.directionButton.clickedSignal.add((direction) => this.onDirection(radio, direction));
      return radio;
    });
    this.hearWalkieTalkies(false);
  }

  private buildPassScreens(): void {
    const { game } = this;
    const { width, height } = game;
    // The curtain is added first and lies beneath the pictures, the bars and the buttons that
    // belong to the pass screens.
    this.curtain = this.add.existing(new Curtain(game, true));
    this.faceToFace = this.add.existing(new FaceToFace(game));
    const radios = this.add.existing(new Sprite(game, 0.5 * width, this.graphicPos * height, 'tutorial-walkie-talkie'));
    scaleToBounds(radios, 0.8 * width, 0.325 * height);
    // Turns the bar's outer edge into its middle: 0.15 becomes 0.225 here, and 0.75 becomes 0.675
    // at the bottom.
    this.topEnd = new PlayerEnd(this, true, this.topMessageBarPos + HALF_BAR, this.topButtonPos);
    this.bottomEnd = new PlayerEnd(this, false, this.bottomMessageBarPos - HALF_BAR, this.bottomButtonPos);
    for (const { bar } of [this.topEnd, this.bottomEnd]) this.add.existing(bar);
    const soldier = this.add.existing(new Sprite(game, 0.5 * width, 0.5 * height, 'tutorial-kommo'));
    // Takes the size that was just fitted to the walkie-talkies, mirrored sideways, so it must
    // follow that fitting.
    soldier.scale.set(-radios.scale.x, radios.scale.y);
    this.pictures = [radios, soldier];
    for (const picture of this.pictures) {
      picture.anchor.set(0.5);
      picture.visible = false;
    }
    for (const { button } of [this.bottomEnd, this.topEnd]) this.add.existing(button);
  }
}

function phrase(key: string, playerName = ''): string {
  // With instructions_pass and Ada it looks up kommo.instructions_pass and puts Ada in for
  // player_name. Texts that name nobody can leave the second argument out.
  return LocalizationManager.Instance.textWithReplacements(`kommo.${key}`, { player_name: playerName });
}
