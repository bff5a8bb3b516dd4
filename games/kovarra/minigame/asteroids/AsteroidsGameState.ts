/*
 * Runs the asteroid minigame from setup to result. init settles who flies, how hard it is and
 * whether the tutorial plays; create builds field, steering and panels; then doTurn leads each
 * pilot through instructions, entry and play. gameState joins the two flows: the asynchronous
 * doTurn opens play by setting it last, and the frame-by-frame update checks death and collisions
 * while it holds. A destroyed ship starts doTurn for the next pilot or, after the last turn, leads
 * to the result dialog. Field, ship and spawner are shared by all turns, so they are reset between
 * turns and not rebuilt.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { DeviceMotionResult } from 'corvail-common/orbly/OrblyAPI';
import { MotionUtil } from 'corvail-common/util/MotionUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Easing } from 'engine/Easing';
import type { Text } from 'engine/display/Text';
import { overlap, Point, type Rectangle } from 'engine/geometry';
import { RedeemCodeDialog } from 'games/kovarra/component/code-redeem/RedeemCodeDialog';
import { BasicSpaceLandscapeDialog } from 'games/kovarra/component/dialog/BasicSpaceLandscapeDialog';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { Game } from 'games/kovarra/Game';
import { GameController, type PlayerSession } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { AsteroidsField } from 'games/kovarra/minigame/asteroids/AsteroidsField';
import { AsteroidsHalfDialog } from 'games/kovarra/minigame/asteroids/AsteroidsHalfDialog';
import { AsteroidsTutorial } from 'games/kovarra/minigame/asteroids/AsteroidsTutorial';
import { HeadsUpPanel } from 'games/kovarra/minigame/asteroids/HeadsUpPanel';
import { ItemSpawner } from 'games/kovarra/minigame/asteroids/ItemSpawner';
import * as layout from 'games/kovarra/minigame/asteroids/layout';
import { loadAsteroids } from 'games/kovarra/minigame/asteroids/loadAsteroids';
import { Steering } from 'games/kovarra/minigame/asteroids/Steering';
import { playThrough } from 'corvail-common/state/sequence';
import { SpaceGameBaseState } from 'games/kovarra/state/SpaceGameBaseState';
import { StateNames } from 'games/kovarra/StateNames';

export enum GameState {
  /** A turn is in play. */
  AWAITING_INPUT,
  /** The last turn's ship is destroyed. */
  DEAD,
  /**
   * Set by onEndGame. Losing the motion readings no longer matters from here on, so goOnByTouch
   * returns at once.
   */
  OUTRO,
  /** The next pilots get ready. */
  PLAYER_PASS,
  /**
   * Holds from init until the first turn opens for play, so it also covers the instructions and
   * the ship's entry before the tutorial itself.
   */
  TUTORIAL,
}

/**
 * Levels run from 0 to this one.
 */
const HARDEST_LEVEL = 2;
/**
 * For each of the two legs of the ship's entry, which thus takes 2000 ms in all.
 */
const ENTRY_MS = 1000;
/** Before that no pilot can be ready. */
const COVERED_AFTER_MS = 600;
const RESULT_SIZE = 60;
/** Behind the sky, beside which a shaking screen looks. */
const WALL_COLOUR = 0x16285f;

/**
 * The party's rocket dodges asteroids and gathers fuel cells, one turn after the other, until every turn's ship is
 * destroyed. The pilot holds the phone to the forehead and tilts it; where it doesn't tell its motion, it lies between
 * two pilots, who press its two ends.
 */
export class AsteroidsGameState extends SpaceGameBaseState {
  /**
   * These repeat the values of the layout module under the class's name, so a change belongs
   * there.
   */
  static readonly SCORE_X_POS = layout.SCORE_X_POS;
  static readonly SCORE_Y_POS = layout.SCORE_Y_POS;
  static readonly GRID_SCROLL_SPEED = layout.GRID_SCROLL_SPEED;
  static readonly MOVEMENT_PITCH = layout.MOVEMENT_PITCH;
  static readonly REORIENTATION_DEAD_ZONE_VALUE = layout.REORIENTATION_DEAD_ZONE_VALUE;

  /**
   * From 0 to HARDEST_LEVEL. It is settled in init and handed to the spawner once, so it is the
   * same for every turn.
   */
  difficultyLevel = 0;
  /** Who flies each turn, by their places in the party. The first one's colour is the ship's. */
  playersSession: PlayerSession = [];
  /**
   * Index into playersSession. It moves on in checkShipDead, and names and ship colour are read
   * through it.
   */
  currentRound = 0;
  shouldShowTutorial = false;
  /**
   * Undefined before the first turn when there is no tutorial; update then skips its checks.
   */
  gameState?: GameState;
  field!: AsteroidsField;
  steering!: Steering;
  itemSpawner?: ItemSpawner;
  /**
   * Exists if the game began with motion steering, and stays set after a switch to touch. So test
   * steering.isByTouch as well before using it.
   */
  private headsUpPanel?: HeadsUpPanel;
  private tutorial!: AsteroidsTutorial;
  private topDialog?: AsteroidsHalfDialog;
  private bottomDialog?: AsteroidsHalfDialog;
  private timerText?: Text;
  /** The phone may tell its motion again while the screen's files are fetched: who plays is settled then. */
  private beginsByTouch = false;
  /**
   * An arrow function, so that it keeps its object when handed over as a callback and looks up
   * steering at the time of the call.
   */
  private readonly movementCallback = (motion: DeviceMotionResult): void => this.steering.onGyro(motion);

  override init(): void {
    // The name is also the key for the play count and the completion check below, so it has to be
    // set before them.
    this.stateName = StateNames.GAME_ASTEROIDS;
    super.init();
    this.paintWall(WALL_COLOUR);
    const controller = GameController.Instance;
    // The number of earlier plays, capped: 0 plays give level 0, 1 gives 1, and 2 or 5 both give
    // 2.
    this.difficultyLevel = Math.min(HARDEST_LEVEL, controller.state.getMinigamePlays(this.stateName));
    this.currentRound = 0;
    this.beginsByTouch = !MotionUtil.isGyroAvailable;
    this.playersSession = this.beginsByTouch ? controller.getPairSession() : controller.getPlayerSession(1);
    // Overrides the play count: a party that begins by touch gets the top level even on its first
    // play.
    if (this.beginsByTouch) this.difficultyLevel = HARDEST_LEVEL;
    this.shouldShowTutorial = !controller.hasCompletedMinigame(this.stateName) && !KovarraConfig.Instance.skipTutorials;
    this.gameState = this.shouldShowTutorial ? GameState.TUTORIAL : undefined;
    // Cleared because later code takes their absence as a sign: update skips the timer, and
    // displayBShowInstructions builds the two panels if topDialog is missing.
    this.itemSpawner = this.headsUpPanel = this.topDialog = this.bottomDialog = this.timerText = undefined;
  }

  override preload(): void {
    super.preload();
    RedeemCodeDialog.preload(this.game);
    loadAsteroids(this.load);
  }

  override create(): void {
    void super.create();
    const { game, shutdownSignal } = this;
    // The colour comes from playersSession and currentRound, which init must have filled by now.
    this.field = new AsteroidsField(game, this.shipColour, shutdownSignal);
    // Passed as a function, since gameState changes after steering is built and has to be read
    // afresh.
    const isTutorial = (): boolean => this.gameState === GameState.TUTORIAL;
    this.steering = new Steering(game, this.field, this.beginsByTouch, isTutorial, shutdownSignal);
    if (KovarraConfig.Instance.showAsteroidsTimer) {
      this.timerText = this.add.text(game.width * 0.07, game.height * 0.07, '', Game.DEFAULT_FONT_STYLE);
      this.timerText.angle = layout.TURN;
    }
    // Built before the tutorial, which takes it as an argument and does without it when the game
    // begins by touch.
    if (!this.steering.isByTouch) this.headsUpPanel = new HeadsUpPanel(game, this.steering, shutdownSignal);
    this.tutorial = new AsteroidsTutorial(game, this.field, this.steering, this.headsUpPanel, shutdownSignal);
    if (this.steering.isByTouch) this.createBShowInstructions();
    void this.dismissOverlay();
    this.startGame();
  }

  override update(): void {
    super.update();
    const { itemSpawner } = this;
    // Whole seconds, rounded down: 12,900 ms shows 12. Before the spawner exists it shows 0.
    if (this.timerText) this.timerText.text = Math.floor((itemSpawner?.getElapsed() ?? 0) / 1000);
    // checkShipDead sets DEAD further down, so the result comes up one frame after the last ship
    // is lost.
    if (this.gameState === GameState.DEAD) this.onGameOver();
    if (this.gameState !== GameState.AWAITING_INPUT) return;
    // Runs before the collisions, so a ship destroyed by checkCollision in this frame is noticed
    // in the next one.
    this.checkShipDead();
    this.checkCollision();
    itemSpawner?.update();
  }

  override onEndGame(): void {
    this.gameState = GameState.OUTRO;
  }

  override postScore(_isInterrupted: boolean): void {
    const controller = GameController.Instance;
    const { score } = this.field.ship;
    controller.postMinigameScore(this.stateName, score);
    // The score is the sum of all turns, as respawn leaves it alone. The achievement gets the
    // average per turn: 12 cells in 3 turns count as 4.
    void controller.achievementManager.onAsteroidsEndGame(score / this.playersSession.length);
  }

  override shutdown(): void {
    this.itemSpawner?.shutdown();
    super.shutdown();
  }

  getCurrentPlayerName(): string {
    return this.getCurrentPlayersNames()[0];
  }

  /**
   * A turn holds places in the party, which are looked up here: one name for a lone pilot, two for
   * a pair.
   */
  getCurrentPlayersNames(): string[] {
    const { players } = GameController.Instance;
    return this.playersSession[this.currentRound].map((player) => players[player].name);
  }

  private get shipColour(): number {
    const [pilot] = this.playersSession[this.currentRound];
    // The remainder lets the colours start over when the party is larger than the list: with four
    // tints, place 5 would take the one at index 1.
    return Game.PLAYER_TINTS[pilot % Game.PLAYER_TINTS.length];
  }

  /** They are there from the start, unless they come in the place of the other panel. */
  private createBShowInstructions(): void {
    const { add, game, shutdownSignal } = this;
    this.topDialog = add.existing(new AsteroidsHalfDialog(game, true, shutdownSignal));
    this.bottomDialog = add.existing(new AsteroidsHalfDialog(game, false, shutdownSignal));
    if (!this.headsUpPanel) return;
    // The panels come in mid-game here, so they are parked just beyond the upper and lower edge,
    // from where they can slide in without popping up over the field.
    this.topDialog.bottom = 0;
    this.bottomDialog.top = game.height;
  }

  /**
   * Done once per game, unlike doTurn: it puts the ship on the middle lane, makes the spawner,
   * connects the input and sets the first turn going without waiting for it.
   */
  private startGame(): void {
    const { field, game, shutdownSignal, steering } = this;
    const { ship } = field;
    ship.x = field.shipX;
    ship.y = game.height / 2;
    ship.setCurrentLane(field.lanes[1]);
    this.itemSpawner = new ItemSpawner(game, field.lanes, this.difficultyLevel, field.fuelCellPool, shutdownSignal);
    // With motion steering the press handler is left out until the phone stops telling its motion;
    // goOnByTouch then adds it.
    if (steering.isByTouch) this.heedPresses();
    else MotionUtil.followGyro(this, this.movementCallback, () => this.goOnByTouch());
    // A fuel cell may still be on its way when the turn ends; the next one shows it.
    ship.scoreUpdateSignal.add(() => this.gameState !== GameState.PLAYER_PASS && field.refreshScoreText());
    playThrough(this.doTurn());
  }

  private heedPresses(): void {
    this.input.onPress.add(this.steering.onMouseClicked, this.steering);
  }

  /** The phone has stopped telling how it is held. The next turns begin with it between two pilots. */
  private goOnByTouch(): void {
    if (this.gameState === GameState.OUTRO) return;
    this.heedPresses();
    // Steering switches before the tutorial does, so that whatever asks steering.isByTouch from
    // now on gets the new way of playing.
    this.steering.useTouch();
    this.tutorial.useTouch();
    // With a turn in play no prompt is on the screen, so the pilot needs a hint. A waiting
    // tutorial prompt is changed by tutorial.useTouch itself.
    if (this.gameState === GameState.AWAITING_INPUT) this.tutorial.hintAtTouch();
  }

  /**
   * One pilot's way into play: instructions, entry, the tutorial on the first turn, then spawning.
   * It starts with an empty, still field. The checks in update stay off until the last line, so
   * nothing can hit the ship before that.
   */
  private async doTurn(): Promise<void> {
    const { field, game, headsUpPanel, itemSpawner, steering } = this;
    field.ship.visible = false;
    field.hideScore();
    field.stopScroll();
    if (headsUpPanel && !steering.isByTouch) await headsUpPanel.displayHeadsUpInstructions(this.getCurrentPlayerName());
    // Steering is asked again and not in an else branch: if the motion readings stop while the
    // heads-up instructions are awaited, the pilots still get the touch instructions before they
    // fly.
    if (steering.isByTouch) await this.displayBShowInstructions(...this.getPair());
    // The game may have ended during the wait; going on would start a turn after its score is
    // posted. The same test follows the entry and the tutorial.
    if (this.isScorePosted) return;
    KVAnalyticsManager.Instance.trackGamePlay(this.stateName);
    game.sound.play('asteroids-sfx-game-start');
    field.scroll();
    await this.enterShip();
    if (this.shouldShowTutorial) {
      // Cleared before the wait, so that later turns go straight from entry to play.
      this.shouldShowTutorial = false;
      await this.tutorial.playTutorial();
    }
    if (this.isScorePosted) return;
    field.refreshScoreText();
    itemSpawner?.resetDifficulty();
    itemSpawner?.startSpawning();
    // Comes last, because from the next update on collisions and death count.
    this.gameState = GameState.AWAITING_INPUT;
  }

  /** Who sits at the two ends. A pilot who would fly alone is joined by the next one. */
  private getPair(): [string, string] {
    const [first, second] = this.getCurrentPlayersNames();
    const { currentRound, playersSession } = this;
    // The remainder leads from the last turn back to the first: with 3 turns, turn index 2 is
    // joined by the pilot of index 0. With a single turn it finds the same pilot, whose name then
    // stands at both ends.
    const [next] = playersSession[(currentRound + 1) % playersSession.length];
    return [first, second ?? GameController.Instance.players[next].name];
  }

  private async displayBShowInstructions(player1: string, player2: string): Promise<void> {
    // Has to come before the fields are read below, or the panels just built would be missed and
    // the method would return without showing them.
    if (!this.topDialog) this.createBShowInstructions();
    const { bottomDialog, field: { scene }, game, shutdownSignal, stateName, topDialog } = this;
    if (!topDialog || !bottomDialog) return;
    const analytics = KVAnalyticsManager.Instance;
    topDialog.playerName = player1;
    bottomDialog.playerName = player2;
    analytics.trackPassAndPlay(stateName);
    // Once the panels are in their places nothing else is seen, and needn't be drawn.
    playThrough(PromiseUtil.time(game, COVERED_AFTER_MS, shutdownSignal).then(() => (scene.visible = false)));
    // Waits until both players have pressed ready; one press is not enough.
    await Promise.all([topDialog.show(), bottomDialog.show()]);
    // The field has to be back before the panels slide away, or they would uncover an empty
    // screen.
    scene.visible = true;
    analytics.trackInstructions(stateName);
    await Promise.all([topDialog.hide(), bottomDialog.hide()]);
  }

  private async enterShip(): Promise<void> {
    const { field, game, shutdownSignal, tweens } = this;
    const { ship } = field;
    ship.visible = true;
    // The left edge on the screen's right border puts the ship just out of sight. It flies to the
    // middle first and then settles at field.shipX.
    ship.left = game.width;
    ship.y = game.height / 2;
    ship.setCurrentLane(field.lanes[1]);
    const options = { duration: ENTRY_MS, easing: Easing.Quad.Out };
    await PromiseUtil.tween2(tweens.to(ship, { x: game.width / 2 }, options), shutdownSignal);
    await PromiseUtil.tween2(tweens.to(ship, { x: field.shipX }, { ...options, easing: Easing.Quad.InOut }), shutdownSignal);
  }

  /**
   * Tests the ship's box, worked out once, against the box of each object in all lanes. Objects
   * that touch it get their collision call and are then removed.
   */
  private checkCollision(): void {
    const { field } = this;
    const { ship } = field;
    const shipBox = ship.boxOnWorld(ship.hitbox);
    for (const lane of field.lanes) {
      const hits = lane.laneObjects.filter((object) => {
        const box = object.boxOnWorld(object.hitbox);
        if (!overlap(shipBox, box)) return false;
        void object.collision(ship, this.findIntersectionPoint(shipBox, box));
        // Asked after the collision call, so a shield that this call has just broken already
        // counts as down.
        if (!field.shieldAlreadyFlickered && !ship.isShieldActive) playThrough(field.flashShieldDownText());
        return true;
      });
      // Removed in a second pass, so that the lane's list isn't changed while filter is still
      // walking through it.
      for (const object of hits) lane.destroyItem(object);
    }
  }

  private findIntersectionPoint(rectA: Rectangle, rectB: Rectangle): Point {
    // Halfway between the two centres, not the middle of the overlap: centres (100, 200) and (120,
    // 260) give (110, 230).
    return new Point((rectA.centerX + rectB.centerX) / 2, (rectA.centerY + rectB.centerY) / 2);
  }

  private checkShipDead(): void {
    const { field } = this;
    if (!field.ship.isDead()) return;
    // With 3 turns the indexes are 0 to 2, so a ship lost at index 2 ends the game and one lost at
    // 0 or 1 passes the phone on.
    if (this.currentRound >= this.playersSession.length - 1) {
      this.gameState = GameState.DEAD;
      return;
    }
    // Must precede changePlayer and respawn: doTurn reads the names and respawn gets the colour
    // through this index.
    this.currentRound++;
    this.changePlayer();
    field.ship.respawn(this.shipColour);
    field.resetShieldStatus();
    for (const lane of field.lanes) lane.clear();
  }

  private changePlayer(): void {
    this.itemSpawner?.stopSpawning();
    // Set before doTurn begins, so that update leaves the ship alone during the handover and late
    // fuel cells don't refresh the score text.
    this.gameState = GameState.PLAYER_PASS;
    playThrough(this.doTurn());
  }

  private onGameOver(): void {
    // Comes first, since the state has to leave DEAD; otherwise update would call this again in
    // the next frame and add another dialog.
    this.endGame();
    const { game, shutdownSignal } = this;
    const phrases = LocalizationManager.Instance;
    const text = phrases.textWithReplacements('asteroids.result_display', {
      star_count: phrases.textWithCount('asteroids.num_stars_collected', this.field.ship.score),
    });
    const dialog = new BasicSpaceLandscapeDialog(game, text, phrases.text('asteroids.button_great'), RESULT_SIZE, shutdownSignal);
    this.add.existing(dialog);
    // Listens once, so a second tap can't start the transition again.
    dialog.onButtonClickedSignal.addOnce(() => void this.transitionToHub());
    void dialog.show();
  }

  private async transitionToHub(): Promise<void> {
    GameController.Instance.finishGame();
    await this.fadeToState(StateNames.NARRATIVE_DEBRIEFING);
  }
}
