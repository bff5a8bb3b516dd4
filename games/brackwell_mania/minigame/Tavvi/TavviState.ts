/*
 * Runs the mini-game as one asynchronous sequence: play() takes the players in order through the
 * pass screen, the instructions and a timed turn, and endGame() then adds up and shows the scores.
 * Beside it, update() runs each frame and, only while currentGameState is PLAYING, counts the
 * turn's time down and turns it into a volatility level for the inherited scene. The turn itself
 * ends by a separate timer of the same length in doTurn(), which then sets off the eruption. Both
 * sides share currentPlayerIndex, timeLeftInTurn and displayedVolatility, so the order in which
 * doTurn() changes them matters.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import { Curtain } from 'games/brackwell_mania/component/Curtain';
import { loadKit, PASS_KEYS } from 'games/brackwell_mania/component/kitFiles';
import { TurnScreens } from 'games/brackwell_mania/component/TurnScreens';
import { Game } from 'games/brackwell_mania/Game';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { BalloonPlay } from 'games/brackwell_mania/minigame/Tavvi/BalloonPlay';
import type { Balloon } from 'games/brackwell_mania/minigame/Tavvi/component/Balloon';
import { ScoreBar } from 'games/brackwell_mania/minigame/Tavvi/component/ScoreBar';
import { TavviConfig } from 'games/brackwell_mania/minigame/Tavvi/TavviConfig';
import { TavviDifficultyConfig } from 'games/brackwell_mania/minigame/Tavvi/TavviDifficultyConfig';
import { tavviFiles } from 'games/brackwell_mania/minigame/Tavvi/tavviFiles';
import { ERUPTION_LEVEL } from 'games/brackwell_mania/minigame/Tavvi/VolcanoScene';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { StateNames } from 'games/brackwell_mania/StateNames';

/**
 * PLAYING is the one state in which update() moves the clock and the volatility; in the others
 * both stand still.
 */
export enum GameState {
  LOADING,
  PLAYING,
  TRANSITIONING,
}

/**
 * During a turn the level climbs from 0 to this one, which is 9. The eruption, one level higher,
 * is set by doTurn() and not by the clock.
 */
const LAST_LEVEL = ERUPTION_LEVEL - 1;
/** Towards the end of a turn, balloons come in this share of the time. */
const FASTEST_SPAWN = 0.35;
/**
 * The arrows start at zero alpha, and the yoyo takes them back to it.
 */
const ARROW_BLINK = { duration: 400, yoyo: true, repeat: 5 };
/**
 * Given to each player when the configuration skips the games, so three players end with a team
 * score of 30.
 */
const SKIPPED_SCORE = 10;
/**
 * A share of the screen's height, like BAR_HEIGHT.
 */
const TOP_BAR_HEIGHT = 0.08;
/**
 * An upper limit: showScores() makes the bars lower when there are too many to fit.
 */
const BAR_HEIGHT = 0.1;
/** The button under the score bars swells by so much. */
const PULSE = 1.2;

/** Each player in turn feeds balloons to a volcano, until it erupts. */
export class TavviState extends BalloonPlay {
  /** Seconds that are left when the clock begins to beep. */
  static readonly VOLATILITY_COUNTDOWN = 5;

  /** One group a turn, each of one player. */
  players: PartyPlayer[][] = [];
  /**
   * Points into both players and score. It moves on at the very end of a turn and equals
   * players.length once everyone has played.
   */
  currentPlayerIndex = 0;
  /**
   * Runs parallel to players, with one total per turn.
   */
  score: number[] = [];
  /**
   * In milliseconds. It can slip a little below zero before the turn's timer fires, which
   * showTimeLeft() evens out.
   */
  timeLeftInTurn = 0;
  /**
   * Fractional; the scene is given its whole part.
   */
  volatility = 0;
  currentGameState = GameState.LOADING;

  timeLeftInTurnCounter!: Text;
  scoreCounter!: Text;
  curtain!: Curtain;
  turnScreens!: TurnScreens;

  /**
   * Sets the turn data and the inherited spawning fields back to their starting values, so nothing
   * of an earlier round is carried over. Where no stored configuration is found, the default one
   * serves.
   */
  override init(...args: unknown[]): void {
    this.stateName = StateNames.GAME_TAVVI;
    super.init(...args);
    this.config = this.loadConfig(TavviConfig) ?? new TavviConfig();
    this.difficultyConfig = this.loadDifficultyConfig(TavviDifficultyConfig) ?? new TavviDifficultyConfig();
    this.players = GameController.Instance.playerManager.getPlayerSession();
    this.currentPlayerIndex = 0;
    this.score = this.players.map(() => 0);
    this.timeLeftInTurn = 0;
    this.volatility = 0;
    this.displayedVolatility = 0;
    this.timeTilNextBalloonSpawn = 0;
    this.balloonSpawnRateMs = 0;
    this.balloonsSpawning = false;
    this.numBalloonsSinceHazard = 0;
    this.currentGameState = GameState.LOADING;
  }

  override preload(): void {
    super.preload();
    loadKit(this.load, ...Curtain.KEYS, ...PASS_KEYS, 'cta-header', 'timer-icon');
    tavviFiles.load(this.load);
  }

  /**
   * The order of creation is also the order of drawing: the counters lie over the scene, and the
   * curtain over both. The turn screens come after the curtain because they are handed it.
   */
  override create(): void {
    void super.create();
    this.trackGameState();
    this.createCrater();
    this.createScene();
    this.createCounters();
    this.curtain = this.add.existing(new Curtain(this.game, true));
    this.createTurnScreens();
    void this.dismissOverlay();
    // The skipping branch goes straight to the results, with the same posting of scores as a real
    // game.
    playThrough(BrackwellConfig.Instance.skipGames ? this.endGame(this.players.map(() => SKIPPED_SCORE)) : this.play());
  }

  override update(): void {
    super.update();
    this.showTimeLeft();
    this.spawnInTime();
    if (this.currentGameState !== GameState.PLAYING) return;
    const turnLength = this.config.maxTimePerPlayerTurnMS;
    this.timeLeftInTurn -= this.time.elapsed;
    // With a turn of 30000 ms and 20000 ms left, this is 10000 / 30000 * 9 = 3, so a third of the
    // turn brings level 3.
    this.volatility = ((turnLength - this.timeLeftInTurn) / turnLength) * LAST_LEVEL;
    const level = Math.floor(this.volatility);
    // setVolatilityState() stores the level before it waits for anything, so each level is set off
    // once and not again in every frame.
    if (level !== this.displayedVolatility) void this.setVolatilityState(level);
    this.feedVolcano();
  }

  /**
   * Lets go of the players and of the scene's objects before the base class shuts down.
   */
  override shutdown(): void {
    this.players = [];
    this.forgetScene();
    super.shutdown();
  }

  /**
   * Each turn is awaited in full, eruption included, before the next player is called. Without
   * players the loop is skipped and endGame() gets an empty list.
   */
  async play(): Promise<void> {
    while (this.currentPlayerIndex < this.players.length) {
      await this.showPassAndPlay();
      this.trackGameStartTime();
      await this.doTurn();
    }
    await this.endGame(this.score);
  }

  async showPassAndPlay(): Promise<void> {
    this.currentGameState = GameState.TRANSITIONING;
    this.trackGamePassAndPlay();
    this.turnScreens.visible = true;
    // Each group holds one player, so its first entry names who is next.
    const [{ name }] = this.players[this.currentPlayerIndex];
    const text = LocalizationManager.Instance.textWithReplacements('target_toss.instructions_pass', { player_name: name });
    // Behind the curtain, all calms down. Earlier, the dinosaurs are still on their way out, and wouldn't come back.
    await this.turnScreens.pass(text.toUpperCase(), () => void this.setVolatilityState(0));
    await this.showThenHideInstructions();
    // Balloons may come only after the instructions have gone; doTurn() switches them off again.
    this.balloonsSpawning = true;
  }

  async showThenHideInstructions(): Promise<void> {
    this.trackGameInstructions();
    await this.turnScreens.instruct();
  }

  /** Until the volcano has erupted. */
  async doTurn(): Promise<void> {
    const turnLength = this.config.maxTimePerPlayerTurnMS;
    // Its bars wait just beyond the screen's edges, where the eruption's shock would show them.
    this.turnScreens.visible = false;
    this.currentGameState = GameState.PLAYING;
    this.timeLeftInTurn = turnLength;
    this.balloonSpawnRateMs = this.difficultyConfig.spawnRate;
    // The interval shrinks steadily over the whole turn, for instance from 1000 ms to 350 ms.
    this.tweens.to(this, { balloonSpawnRateMs: this.balloonSpawnRateMs * FASTEST_SPAWN }, { duration: turnLength });
    for (const arrow of [this.tutorialArrowRight, this.tutorialArrowLeft]) this.tweens.to(arrow, { alpha: 1 }, ARROW_BLINK);
    // Waits as long as update() needs to bring timeLeftInTurn down to zero. This timer, not the
    // counter, ends the turn.
    await PromiseUtil.time(this.game, turnLength);

    this.releaseBalloons();
    this.balloonsSpawning = false;
    // Has to come before the eruption. While PLAYING, update() would still work out level 9, find
    // 10 displayed, and put the scene back to 9 in the middle of the eruption.
    this.currentGameState = GameState.TRANSITIONING;
    await this.setVolatilityState(ERUPTION_LEVEL);
    // Only now, so that points which still come in during the eruption go to the player whose turn
    // it was.
    this.currentPlayerIndex++;
    this.scoreCounter.text = '0';
  }

  /**
   * Reports the result first and shows it afterwards: the bar slides in, the scores follow, and
   * the change of state waits for the ready button.
   */
  async endGame(scores: readonly number[]): Promise<void> {
    const controller = GameController.Instance;
    const { topBar, readyButton } = this.turnScreens;
    const phrases = LocalizationManager.Instance;
    // The starting value of 0 makes an empty list add up to 0.
    const teamScore = scores.reduce((sum, score) => sum + score, 0);
    // At once, for a party that closes the app over its result.
    controller.postScore(this.stateName, teamScore);
    await whileOpen(this, controller.achievementManager.onTavviEndGame(teamScore));
    BKMAnalyticsManager.Instance.onGameScore(this.stateName, teamScore);

    void this.curtain.show();
    this.turnScreens.visible = true;
    topBar.text = phrases.text('volcano.results');
    // Must have arrived before showScores() runs, which measures the free space from the bar's
    // bottom edge.
    await this.slide(topBar, { top: this.game.height * 0.05 }, 300);
    await this.showScores(scores);
    readyButton.text = phrases.text('common.finish').toUpperCase();
    await this.turnScreens.ready();
    void this.transitionTo(StateNames.RESULTS);
    controller.playerManager.resetPlayers();
  }

  /**
   * Updates the stored total and the counter together, so the two agree after every balloon.
   */
  protected override scoreBalloon({ pointsAwarded }: Balloon): void {
    this.score[this.currentPlayerIndex] += pointsAwarded;
    this.scoreCounter.text = String(this.score[this.currentPlayerIndex]);
  }

  /** One bar below the other, in the order of the turns. */
  private async showScores(scores: readonly number[]): Promise<void> {
    const { game, turnScreens: { topBar, readyButton } } = this;
    const top = topBar.bottom;
    // Leaves room for the button at its largest. With a natural height of 100, the space ends 60
    // above its centre instead of 50.
    const bottom = readyButton.y - (readyButton.naturalHeight / 2) * PULSE;
    // On a screen 1000 high with 600 free, four bars get min(100, 150) = 100 each, and eight get
    // min(100, 75) = 75.
    const barHeight = Math.min(game.height * BAR_HEIGHT, (bottom - top) / scores.length);
    // On a tie, each bar with this score is marked as the best.
    const best = Math.max(...scores);
    const bars = this.add.existing(new Group(game));
    scores.forEach((score, index) => {
      const bar = bars.add(new ScoreBar(game, this.players[index][0].name, score, score === best, barHeight));
      bar.y = index * barHeight;
    });
    // The group starts just below the screen and slides up to the middle of the free space.
    bars.top = game.height;
    await this.slide(bars, { centerY: (top + bottom) / 2 }, 1000);
  }

  private slide(object: Group, place: { top: number } | { centerY: number }, duration: number): Promise<void> {
    return PromiseUtil.tween2(this.tweens.to(object, place, { duration, easing: Easing.Sine.In }));
  }

  /**
   * Runs each frame but acts only when the rounded number changes, so a beep sounds once a second.
   * The unrounded time decides on it: the change to 5 happens at about 5.5 seconds and is silent,
   * while the change to 4, at about 4.5, beeps. Before the first turn both sides read 0, so
   * nothing happens.
   */
  private showTimeLeft(): void {
    const seconds = Math.max(0, this.timeLeftInTurn / 1000);
    const shown = String(Math.floor(seconds + 0.5));
    if (this.timeLeftInTurnCounter.text === shown) return;
    this.timeLeftInTurnCounter.text = shown;
    if (seconds < TavviState.VOLATILITY_COUNTDOWN) this.game.sound.play('countdown-beep');
  }

  private createCounters(): void {
    const { game } = this;
    const { width, height } = game;
    const bar = this.add.existing(new Graphics(game));
    const barHeight = height * TOP_BAR_HEIGHT;
    // Each entry is a colour, a top and a thickness. The first begins one bar height above the
    // screen, so the bar has no gap above it if the picture is shifted down. The other two are
    // thin stripes along its lower edge, meeting at barHeight - 2.
    for (const [color, top, thickness] of [[0x042a5b, -barHeight, barHeight * 2], [0xffc222, barHeight - 10, 8], [0x2a1238, barHeight - 2, 4]]) {
      bar.beginFill(color);
      bar.rect(0, top, width, thickness);
      bar.endFill();
    }
    // What hides behind it can't be grabbed.
    bar.inputEnabled = true;

    // Limited both by a share of the screen's width and by 95% of the bar's height, so an icon
    // stays within the bar on wide screens too.
    const addIcon = (key: string, size: number): Sprite => {
      const icon = this.add.existing(new Sprite(game, 0, 0, key));
      scaleToBounds(icon, width * size, Math.min(width * size, barHeight * 0.95));
      icon.centerY = barHeight / 2;
      return icon;
    };
    // The hold is the horizontal anchor: at 0 the text grows to the right of x, at 1 to the left.
    const addCounter = (x: number, hold: number): Text => {
      const counter = this.add.existing(new Text(game, x, barHeight / 2, '0', {
        fontFamily: Game.DEFAULT_FONT,
        fontSize: Game.FONT_SIZE_LARGE,
        fill: Game.TEXT_COLOR_WHITE,
        stroke: Game.TEXT_COLOR_BLUE,
        strokeThickness: Game.TEXT_STROKE_THICKNESS_LARGE,
      }));
      counter.anchor.set(hold, 0.5);
      return counter;
    };
    const timerIcon = addIcon('timer-icon', 0.1);
    timerIcon.left = width * 0.01;
    this.timeLeftInTurnCounter = addCounter(timerIcon.right + width * 0.005, 0);
    const scoreIcon = addIcon('score-icon', 0.13);
    // The icon is placed from the right edge first, because the counter takes its position from
    // the icon's left side. Longer scores then grow towards the middle and not into the icon.
    scoreIcon.right = width * 0.99;
    this.scoreCounter = addCounter(scoreIcon.left - width * 0.005, 1);
  }

  private createTurnScreens(): void {
    const phrases = LocalizationManager.Instance;
    this.turnScreens = this.add.existing(new TurnScreens(
      this.game, this.curtain, phrases.text('volcano.instructions_intro_1'), phrases.text('volcano.instructions_intro_2'), 'instruction-graphic-volcano',
    ));
    this.turnScreens.topBar.fontSize = TextUtil.getFontSize(this.game.width, 30);
  }
}
