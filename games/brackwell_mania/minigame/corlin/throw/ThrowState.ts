/*
 * Runs the throwing game from the first instructions to the results. create builds the picture and
 * calls startNewRound, which goes from player to player and, when none is left, calls onGameOver.
 * Within a turn a lifted finger reaches endSwipe, which stores the swipe and starts throwTarget;
 * that judges the aim, plays the flight and lays the next target or ends the turn. Meanwhile
 * update counts the time and may call onGameTimeout during an animation, so throwTarget and
 * doNewThrow look at isPlaying again before they go on.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { playThrough } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { PointLike } from 'engine/geometry';
import type { Pointer } from 'engine/Pointer';
import type { Sound } from 'engine/Sound';
import { Character } from 'games/brackwell_mania/Character';
import { BasicDialog } from 'games/brackwell_mania/component/BasicDialog';
import type { CharacterDialog } from 'games/brackwell_mania/component/CharacterDialog';
import { Curtain } from 'games/brackwell_mania/component/Curtain';
import { loadKit, PASS_KEYS } from 'games/brackwell_mania/component/kitFiles';
import { sayLine } from 'games/brackwell_mania/component/sayLine';
import { Snatch } from 'games/brackwell_mania/component/Snatch';
import { TurnScreens } from 'games/brackwell_mania/component/TurnScreens';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { addResultsDialog } from 'games/brackwell_mania/minigame/corlin/component/addResultsDialog';
import { takes, throwFiles } from 'games/brackwell_mania/minigame/corlin/component/corlinFiles';
import { drawBehindCurtain, fadeTrainSound, startTrainSound } from 'games/brackwell_mania/minigame/corlin/component/trainScenery';
import { Counter } from 'games/brackwell_mania/minigame/corlin/throw/Counter';
import { Location } from 'games/brackwell_mania/minigame/corlin/throw/Location';
import { ThrowConfig } from 'games/brackwell_mania/minigame/corlin/throw/ThrowConfig';
import { ThrowDifficultyConfig } from 'games/brackwell_mania/minigame/corlin/throw/ThrowDifficultyConfig';
import { ThrowScene } from 'games/brackwell_mania/minigame/corlin/throw/ThrowScene';
import { Trotto } from 'games/brackwell_mania/minigame/corlin/throw/Trotto';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { CutSceneState } from 'games/brackwell_mania/state/CutSceneState';
import { StateNames } from 'games/brackwell_mania/StateNames';

/**
 * Counts as the targets caught when the settings skip the games.
 */
const SKIPPED_SCORE = 20;
const TARGET_SIZE = 0.397;
/** Shorter swipes are no throws. */
const SHORTEST_SWIPE = 0.05;
/** A missed target flies on beyond the finger. */
const OVERSHOOT = 1.3;
/** Units a second. */
const FLIGHT_SPEED = 1200;
/**
 * Needed for goals at or below the screen's foot, where the computed time is zero or negative: y
 * 1997.5 on a screen 1920 high gives about -65 ms.
 */
const SHORTEST_FLIGHT_MS = 150;
/**
 * Share of the target's first size, reached when the goal is 0.7 of the screen's height away or
 * more.
 */
const SMALLEST_SIZE = 0.1;
const BREAK_MS = 550;
const ARROW_IN = { duration: 400, easing: Easing.Sine.InOut };
const ARROW_OUT = { duration: 500, easing: Easing.Sine.InOut };
const BAR_OUT = { duration: 200, easing: Easing.Sine.Out };

/** The cowboy's last part: targets are thrown off the train into the basket of a horse that runs beside it. */
export class ThrowState extends ThrowScene {
  static readonly TRACKING_MICRO_NAME = 'Toss';
  /** In the order in which they play. */
  static players: PartyPlayer[] = [];
  /** From the parts before. */
  static score = 0;

  roundTimeMs = 0;
  /** A turn is on: targets can be thrown, and its time counts. */
  isPlaying = false;
  config = new ThrowConfig();
  playerIndex = 0;
  /**
   * Of the whole party: it runs on from player to player.
   */
  targetsCaught = 0;
  throwsRemaining = 0;
  isTrottoMoving = false;
  dragStartPoint: PointLike = { x: 0, y: 0 };
  dragEndPoint: PointLike = { x: 0, y: 0 };
  /** Made anew for each throw: on the roof, in the air, and below it. */
  staticTarget?: Sprite;
  spinningTarget?: Sprite;
  targetShadow?: Sprite;
  targetShard1!: Sprite;
  targetShard2!: Sprite;
  targetShardOrigScale = 1;

  private arrow!: Sprite;
  private snatch!: Snatch;
  private throwsCounter!: Counter;
  private catchesCounter!: Counter;
  private targetLayer!: Group;
  private curtain!: Curtain;
  private turnScreens!: TurnScreens;
  private resultsDialog!: CharacterDialog;
  private trainSound!: Sound;

  static startCorlinThrow(game: EngineGame, players: PartyPlayer[], score: number): void {
    ThrowState.players = players;
    ThrowState.score = score;
    throwFiles.fetchAhead(game.load);
    CutSceneState.showCutScene(game, 'game_corlin_toss', StateNames.GAME_CORLIN_THROW);
  }

  override init(...args: unknown[]): void {
    this.stateName = StateNames.GAME_CORLIN_THROW;
    this._trackMicroName = ThrowState.TRACKING_MICRO_NAME;
    super.init(...args);
    this.MAX_TIMEOUT_STUCK_MS = 120_000;
    this.roundTimeMs = 0;
    this.isPlaying = false;
    this.isTrottoMoving = false;
    this.config = this.loadConfig(ThrowConfig) ?? new ThrowConfig();
    this.difficultyConfig = this.loadDifficultyConfig(ThrowDifficultyConfig) ?? new ThrowDifficultyConfig();
    this.playerIndex = 0;
    this.targetsCaught = 0;
    this.throwsRemaining = this.config.throwsPerPlayer;
  }

  override preload(): void {
    super.preload();
    loadKit(this.load, ...Curtain.KEYS, ...PASS_KEYS, 'cta-header', 'character-dialog-backplate', 'prompt-arrow');
    throwFiles.load(this.load);
  }

  override async create(): Promise<void> {
    void super.create();
    this.trackGameState(null, ThrowState.TRACKING_MICRO_NAME);
    // Has to come before createPieces, whose call of createForeground takes the roof's height from
    // uiAreaHeight, and after init, which settles the number of lanes.
    this.createScenery();
    this.createPieces();
    this.trainSound = startTrainSound(this);
    await this.dismissOverlay();
    if (this.isShutdown) return;
    playThrough(BrackwellConfig.Instance.skipGames ? this.onGameOver(SKIPPED_SCORE) : this.startNewRound(true));
  }

  override update(): void {
    super.update();
    if (!this.isPlaying) return;
    this.roundTimeMs += this.time.elapsed;
    // onGameTimeout clears isPlaying before it first waits, so the next frame returns above and
    // the timeout isn't started again.
    if (this.roundTimeMs > this.MAX_TIMEOUT_STUCK_MS) playThrough(this.onGameTimeout());
  }

  override shutdown(): void {
    this.staticTarget = this.spinningTarget = this.targetShadow = undefined;
    super.shutdown();
  }

  /**
   * throwTarget calls this with false after a player's last throw, which leads to the next turn or
   * to the end. The clock stands still during the pass and the instructions, since isPlaying is
   * false.
   */
  async startNewRound(isFirstRound: boolean): Promise<void> {
    this.roundTimeMs = 0;
    this.isPlaying = false;
    if (isFirstRound) {
      await this.showThenHideInstructions();
      this.updateTargetsCaught(0);
    } else {
      this.playerIndex++;
      // With two players, index 0 and 1 play; the third call finds index 2 and ends the game.
      if (this.playerIndex >= ThrowState.players.length) {
        await this.onGameOver(this.targetsCaught);
        return;
      }
      await this.passToNextPlayer();
      await this.showThenHideInstructions();
    }
    // Must be set before doNewThrow, which gives up after the horse's run if no turn is on. That
    // run already counts towards the turn's time.
    this.isPlaying = true;
    this.trotto.play();
    this.trackMicroStart();
    this.updateThrowsRemaining(this.config.throwsPerPlayer);
    await this.doNewThrow();
  }

  async showThenHideInstructions(): Promise<void> {
    this.trackGameInstructions(ThrowState.TRACKING_MICRO_NAME);
    await this.turnScreens.instruct(true);
  }

  async passToNextPlayer(): Promise<void> {
    if (this.staticTarget) this.staticTarget.visible = false;
    const { name } = ThrowState.players[this.playerIndex];
    await this.turnScreens.pass(
      LocalizationManager.Instance.textWithReplacements('target_toss.instructions_pass', { player_name: name }).toUpperCase(),
    );
  }

  /** The first one of a turn. Its first touch takes away what explains it. */
  async doNewThrow(): Promise<void> {
    await this.moveTrotto(Trotto.CENTER_LOCATION);
    if (!this.isPlaying) return;
    // Makes the target that the one-time handler below hangs on, so it has to come first. Targets
    // laid later carry no such handler.
    this.resetTargets();
    const { tweens, arrow } = this;
    tweens.to(arrow, { alpha: 1 }, ARROW_IN);
    this.staticTarget?.events.onPress.addOnce(() => {
      tweens.to(this.turnScreens.topBar, { bottom: 0 }, BAR_OUT);
      tweens.stopAllOf(arrow);
      tweens.to(arrow, { alpha: 0 }, ARROW_OUT);
    });
  }

  /** Lays a new target on the roof. */
  resetTargets(): void {
    // Destroys the three sprites of the last throw, so references to them must not be kept. The
    // new ones are drawn in the order added: shadow, flying target, resting target.
    this.targetLayer.destroyChildren();
    this.targetShadow = this.addTarget('target-shadow');
    this.spinningTarget = this.addTarget('target-anim');
    this.spinningTarget.visible = false;
    this.staticTarget = this.addTarget('target');
    this.staticTarget.inputEnabled = true;
    // Belongs to this one target, so a new target starts from zero. With two fingers down, the
    // first lift leaves 1 and reports the target as still held; the second leaves 0.
    let fingers = 0;
    this.staticTarget.events.onPress.add(() => fingers++);
    this.staticTarget.events.onRelease.add((_, pointer) => this.endSwipe(pointer, --fingers > 0));
  }

  async throwTarget(): Promise<void> {
    const { game, trotto, dragStartPoint: from, dragEndPoint: to } = this;
    const isCaught = this.isAimedAtTrotto();
    // A catch flies to the basket wherever the swipe ended. A miss goes 30% beyond the finger, but
    // not above the horizon: from y 1640 to 1400 the goal is 1328.
    const goal = isCaught ? trotto.getBasketWorldPosition() : {
      x: from.x + (to.x - from.x) * OVERSHOOT,
      y: Math.max(from.y + (to.y - from.y) * OVERSHOOT, this.horizonLineHeight),
    };
    // The farther the goal, the smaller the target: 480 units on a screen 1920 high are a quarter
    // of it, which gives 0.8 - 0.25 = 0.55.
    const size = Math.max(SMALLEST_SIZE, 0.8 - Math.hypot(goal.x - from.x, goal.y - from.y) / game.height);
    game.sound.playRandom(takes('corlin-toss-target'));
    await this.flyTarget(goal, size, isCaught);

    if (isCaught) {
      // Done before the look at isPlaying, so a target that was in the air when the time ran out
      // is still counted.
      this.updateTargetsCaught();
      game.sound.play('corlin-target-basket');
      const { x, y } = trotto.getBasketWorldPosition();
      void this.snatch.show(x, y);
    } else {
      await this.animateFailedThrow(goal, size);
    }
    if (!this.isPlaying) return;
    if (this.throwsRemaining === 0) {
      // endSwipe has already taken this throw off, so zero means that it was the turn's last. The
      // horse runs out to the right before the next player is called.
      await trotto.moveToPoint({ x: game.width + trotto.width, y: trotto.y });
      if (this.isPlaying) await this.startNewRound(false);
      return;
    }
    // After a miss the horse keeps its cell. After a catch the new target waits for the end of its
    // run.
    if (isCaught) await this.moveTrotto();
    if (this.isPlaying) this.resetTargets();
  }

  /** The target falls to pieces where it has landed. */
  async animateFailedThrow({ x, y }: PointLike, scale: number): Promise<void> {
    const { tweens, width, height, sound } = this.game;
    const half = BREAK_MS / 2;
    const ends = [[this.targetShard1, 0.35, 0.25], [this.targetShard2, 0.15, 0.1]] as const;
    const fades = ends.map(([shard, rise, end]) => {
      shard.x = x;
      shard.y = y;
      shard.scale.set(this.targetShardOrigScale * scale);
      shard.alpha = 1;
      tweens.to(shard, { x: x + width * scale }, { duration: BREAK_MS });
      tweens.sequence(shard, [
        { values: { y: y - height * rise * scale }, duration: half, easing: Easing.Sine.Out },
        { values: { y: y - height * end * scale }, duration: half, easing: Easing.Sine.In },
      ]);
      // Solid for the first half, fading in the second. The fades end together with the movement,
      // so waiting for them covers both.
      return PromiseUtil.tween2(tweens.to(shard, { alpha: 0 }, { duration: half, delay: half }));
    });
    sound.playRandom(takes('corlin-target-break'));
    await Promise.all(fades);
    if (this.staticTarget && this.isPlaying) this.staticTarget.visible = true;
  }

  /** One less, unless told. */
  updateThrowsRemaining(value = 0): void {
    // Zero is the mark for not told, so a call without a value turns 6 into 5. In
    // updateTargetsCaught zero is a real value, with which the first round starts the count.
    this.throwsRemaining = value || this.throwsRemaining - 1;
    this.throwsCounter.count = this.throwsRemaining;
  }

  /** One more, unless told. */
  updateTargetsCaught(value = this.targetsCaught + 1): void {
    this.targetsCaught = value;
    this.catchesCounter.count = value;
  }

  /** Another cell than the horse's; each lane is as likely. */
  generateTrottoPos(): Location {
    const { random } = this.game;
    const { numberOfLanes } = this.difficultyConfig;
    const next = new Location();
    do {
      // The lane comes first because the number of cells depends on it. With five lanes a single
      // draw gives a certain cell of the nearest lane with a chance of 1 in 10, one of the
      // farthest with 1 in 20. Another cell can be found even with one lane, which has two.
      next.lane = random.integer(0, numberOfLanes - 1);
      next.horizontalPos = random.integer(0, next.getValidPositionsInLane(numberOfLanes) - 1);
    } while (next.equals(this.trotto.location));
    return next;
  }

  async moveTrotto(location = this.generateTrottoPos()): Promise<void> {
    this.isTrottoMoving = true;
    // Set before the run, so the horse's new cell is known while it is still on its way.
    this.trotto.location = location;
    const { left, right } = this.getLocationBounds(location);
    await this.trotto.moveToPoint({ x: (left.x + right.x) / 2, y: left.y });
    this.isTrottoMoving = false;
  }

  /** Somebody has taken too long. */
  async onGameTimeout(): Promise<void> {
    const { tweens, game } = this;
    const { topBar, bottomBar } = this.turnScreens;
    this.isPlaying = false;
    this.arrow.visible = false;
    if (this.staticTarget) this.staticTarget.inputEnabled = false;
    tweens.to(topBar, { bottom: 0 }, BAR_OUT);
    tweens.to(bottomBar, { top: game.height }, BAR_OUT);
    const dialog = this.add.existing(new BasicDialog(game, Character.CORLIN));
    dialog.centerY = game.height / 2;
    await sayLine(dialog, LocalizationManager.Instance.text('time_up.main'), this.shutdownSignal);
    dialog.destroy();
    // Read after the line was said, so a catch that landed meanwhile is in the score.
    await this.onGameOver(this.targetsCaught);
  }

  async onGameOver(targetsCaught: number): Promise<void> {
    this.isPlaying = false;
    if (this.staticTarget) this.staticTarget.inputEnabled = false;
    this.targetLayer.visible = false;
    this.trackMicroEnd(targetsCaught);
    // Goes under the lasso part's name, with the points of the parts before: 7 carried and 4
    // caught make 11. The static score is then cleared, or it would outlast this state.
    GameController.Instance.postScore(StateNames.GAME_CORLIN_LASSO, ThrowState.score + targetsCaught);
    ThrowState.score = 0;
    this.resultsDialog.bringToTop();
    const message = LocalizationManager.Instance.textWithReplacements('target_toss.results_message', {
      items_caught: targetsCaught, smart_count: targetsCaught,
    });
    await sayLine(this.resultsDialog, message, this.shutdownSignal);
    await this.transitionTo();
  }

  override async transitionTo(key: string = StateNames.RESULTS): Promise<void> {
    fadeTrainSound(this, this.trainSound);
    await super.transitionTo(key);
  }

  /** Wherever the finger lifts that began on the target. `isHeld`: another one is still about to throw it. */
  private endSwipe({ pressX, pressY, x, y }: Pointer, isHeld: boolean): void {
    if (this.isTrottoMoving || !this.staticTarget) return;
    this.dragStartPoint = { x: pressX, y: pressY };
    this.dragEndPoint = { x, y };
    // On a screen 1920 high, 96 units or less are no throw.
    if (Math.hypot(x - pressX, y - pressY) <= this.game.height * SHORTEST_SWIPE) {
      // A new target brings a fresh finger count. While another finger holds the old one it has to
      // stay, as resetTargets would destroy it under that finger.
      if (!isHeld) this.resetTargets();
      return;
    }
    // Input goes off and the count goes down before the flight, so the target isn't thrown twice
    // and throwTarget finds zero after the last one.
    this.staticTarget.inputEnabled = false;
    this.updateThrowsRemaining();
    playThrough(this.throwTarget());
  }

  /** The swipe points between the two ends of the horse's cell. One that begins beyond the cell's line never does. */
  private isAimedAtTrotto(): boolean {
    const { dragStartPoint: from, dragEndPoint: to } = this;
    // For points above the start the angle grows from left to right: near 0 at the left, half pi
    // straight up, near pi at the right. From (540, 1640) to a cell from x 324 to 540 at y 1160,
    // the ends lie at about 66 and 90 degrees; a swipe to (480, 1400) lies at 76 and is a catch.
    // For points below the start the order is reversed, so both comparisons can't hold.
    const angleOf = ({ x, y }: PointLike): number => Math.atan2(from.y - y, from.x - x);
    const { left, right } = this.getLocationBounds(this.trotto.location);
    return angleOf(left) <= angleOf(to) && angleOf(to) <= angleOf(right);
  }

  private async flyTarget(goal: PointLike, size: number, isCaught: boolean): Promise<void> {
    const { game: { tweens, height }, trotto, staticTarget, spinningTarget, targetShadow } = this;
    if (!staticTarget || !spinningTarget || !targetShadow) return;
    // Measured from the foot of the screen, not from where the swipe began. A goal at y 1160 on a
    // screen 1920 high is 760 away and takes about 633 ms.
    const distance = height - goal.y;
    const duration = Math.max(SHORTEST_FLIGHT_MS, (distance / FLIGHT_SPEED) * 1000);
    staticTarget.visible = false;
    spinningTarget.visible = true;
    spinningTarget.animations.add('spin', null, 20, true).play();
    // The height is moved apart from the rest to make an arc: from a centre at 1640 it climbs by
    // 760 to 880, then falls to the goal at 1160.
    tweens.sequence(spinningTarget, [
      { values: { centerY: spinningTarget.centerY - distance }, duration: duration / 2, easing: Easing.Cubic.Out },
      { values: { centerY: goal.y }, duration: duration / 2, easing: Easing.Sine.In },
    ]);
    // A catch in the nearest lane, lane 4 of five, shows no shadow.
    targetShadow.visible = !isCaught || trotto.location.lane < this.difficultyConfig.numberOfLanes - 1;
    const ground = isCaught ? trotto.trottoSprite.worldBounds.bottom : goal.y;
    tweens.to(targetShadow, { centerX: goal.x, centerY: ground, scale: targetShadow.scale.x * size }, { duration });
    // Lasts as long as both halves of the arc together, so its end is the end of the whole flight.
    await PromiseUtil.tween2(tweens.to(spinningTarget, { centerX: goal.x, scale: spinningTarget.scale.x * size }, { duration }));
    spinningTarget.visible = targetShadow.visible = false;
  }

  private addTarget(key: string): Sprite {
    const { width, height } = this.game;
    const target = this.targetLayer.add(new Sprite(this.game, width / 2, 0, key));
    target.anchor.set(0.5);
    scaleToBounds(target, width * TARGET_SIZE, width * TARGET_SIZE);
    // A fifth of the target stands above 0.8 of the screen's height, the rest below it.
    target.bottom = height * 0.8 + target.height * 0.8;
    return target;
  }

  /** What lies before the horse, up to the dialogs. */
  private createPieces(): void {
    const { game, add } = this;
    const { width, height } = game;
    const addShard = (framesPerSecond: number): Sprite => {
      const shard = add.existing(new Sprite(game, 0, 0, 'throw-target-shard'));
      shard.anchor.set(0.5);
      shard.alpha = 0;
      shard.animations.add('tumble', null, framesPerSecond, true).play();
      return shard;
    };
    this.targetShard1 = addShard(30);
    this.targetShard2 = addShard(24);
    this.targetShardOrigScale = (width * 0.5) / this.targetShard1.naturalWidth;
    this.arrow = add.existing(new Sprite(game, 0, 0, 'arrow'));
    this.snatch = add.existing(new Snatch(game));
    // After the shards and the arrow, so that the roof is drawn over them, and before the arrow is
    // placed, which needs the roof's top edge.
    this.createForeground();
    scaleToBounds(this.arrow, width * 0.4, height * 0.65);
    this.arrow.centerX = width / 2;
    this.arrow.bottom = this.carriageRoof.top;
    this.arrow.alpha = 0;

    this.throwsCounter = new Counter(game, 'target-symbol', true);
    this.catchesCounter = new Counter(game, 'basket-symbol', false);
    for (const { icon } of [this.throwsCounter, this.catchesCounter]) add.existing(icon);
    for (const { number } of [this.throwsCounter, this.catchesCounter]) add.existing(number);
    // A layer of its own keeps targets made later at this depth, above the counters and below the
    // curtain.
    this.targetLayer = add.existing(new Group(game));

    const phrases = LocalizationManager.Instance;
    drawBehindCurtain(this);
    this.curtain = add.existing(new Curtain(game, true));
    this.turnScreens = add.existing(new TurnScreens(
      game, this.curtain, phrases.text('target_toss.instructions_intro_swipe'), phrases.text('target_toss.instructions_intro_aim'),
      'instruction-graphic-corlin-throw',
    ));
    this.resultsDialog = addResultsDialog(this);
  }
}
