/*
 * Conducts the minigame for two players at opposite ends of the screen. Each round goes through
 * instruct(), nextRound() and onRoundComplete(), which leads back to instruct() until the
 * session's rounds are used up. Taps come in beside this chain through onTapZoneClicked(), which
 * compares the zone with the canisters of the current round. isPlaying ties the two together: it
 * is true only while a round runs, and both the clock and the taps depend on it. roundsCompleted
 * also serves as the index into playersSession and roundTimes, so it must move on before the next
 * names are shown.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToCover } from 'corvail-common/util/ScaleUtil';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import type { Tween } from 'engine/Tween';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { RedeemCodeDialog } from 'games/kovarra/component/code-redeem/RedeemCodeDialog';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { Direction } from 'games/kovarra/minigame/energy-balls/constants';
import { EnergyBallsHalfDialog } from 'games/kovarra/minigame/energy-balls/EnergyBallsHalfDialog';
import { Round } from 'games/kovarra/minigame/energy-balls/Round';
import { TapZone } from 'games/kovarra/minigame/energy-balls/TapZone';
import { TapZoneFX } from 'games/kovarra/minigame/energy-balls/TapZoneFX';
import { PairGameState } from 'games/kovarra/minigame/PairGameState';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { StateNames } from 'games/kovarra/StateNames';

export { BLUE_COLOR, Direction, RED_COLOR } from 'games/kovarra/minigame/energy-balls/constants';

const FOLDER = 'assets/minigame/energy-ball';
/** Each in a file of its name. */
const IMAGES = [
  'eb-blue-flame', 'eb-red-bars', 'eb-column', 'eb-charge-zone', 'eb-flash-overlay', 'eb-tap-bar', 'eb-channel-lock', 'eb-canister-glow',
  'eb-side-thing', 'eb-channel-beam', 'eb-tutorial-canister', 'eb-filled-notch', 'eb-notch-bg', 'eb-tutorial-circle',
];
const ATLASES = ['eb-lightning', 'eb-anim-gas', 'eb-canister-4', 'eb-canister-6'];
const SOUNDS: Readonly<Record<string, string>> = {
  'eb-tap-normal': 'tap_bar_normal',
  'eb-add-charge': 'add_charge',
  'eb-remove-charge': 'remove_charge',
  'eb-charge-bar': 'charge_bar',
  'eb-all-charged': 'all_charged',
  'eb-tap-quickly': 'tap_too_quickly',
};

const TUTORIAL_LANE_COUNT = 1;
/** By difficulty. */
const TARGET_LANE_COUNT = [3, 3, 4];
const SLIDE = { duration: 750, easing: Easing.Sine.InOut };
/** Where the tutorial's prompt stands at each end, in shares of the screen; it faces the player there. */
const PROMPTS = {
  [Direction.DOWN]: { circleY: 0.89, x: 0.75, handY: 0.93, textY: 0.8, angle: 0 },
  [Direction.UP]: { circleY: 0.105, x: 0.25, handY: 0.07, textY: 0.2, angle: 180 },
};

/** Two players send canisters to each other, and charge them whenever they tap at the right moment. */
export class EnergyBallState extends PairGameState {
  difficulty = 0;
  isTutorial = false;
  isTutorialShowing = false;
  /** Also the place of the round that is played. */
  roundsCompleted = 0;
  currentRound: Round | null = null;
  /** The round's clock runs. */
  isPlaying = false;
  tapZoneLayer!: Group;
  gameLayer!: Group;
  tapZoneFXLayer!: Group;
  topDialog!: EnergyBallsHalfDialog;
  bottomDialog!: EnergyBallsHalfDialog;
  tutorialHand!: Sprite;
  tutorialText!: Text;
  tutorialCircle!: Sprite;
  private promptTweens: Tween[] = [];

  override init(): void {
    this.stateName = StateNames.GAME_ENERGY_BALLS;
    super.init();
    const controller = GameController.Instance;
    // Plays of 0, 1, 2, 3 give 0, 1, 2, 2, which keeps the index inside the tables by difficulty.
    this.difficulty = Math.min(controller.state.getMinigamePlays(this.stateName), 2);
    this.MAX_PLAYTIME_BEFORE_STUCK = 120_000;
    this.currentRound = null;
    this.roundsCompleted = 0;
    this.isPlaying = this.isTutorialShowing = false;
    this.isTutorial = !controller.hasCompletedMinigame(this.stateName);
    this.playersSession = controller.getPairSession();
    // The first pair plays the tutorial and then its normal round, so pairs A and B become A, A,
    // B. This must come before roundTimes is built, which needs one entry a round.
    if (this.isTutorial) this.playersSession = [this.playersSession[0], ...this.playersSession];
    this.roundTimes = this.playersSession.map(() => 0);
  }

  override preload(): void {
    super.preload();
    RedeemCodeDialog.preload(this.game);
    const { load } = this;
    load.image('bg-frame', 'assets/common/bg-frame.png');
    // These two are JPEGs, so they are kept out of the list of PNGs below.
    for (const key of ['eb-field', 'eb-instruction-panel']) load.image(key, `${FOLDER}/${key}.jpg`);
    for (const key of IMAGES) load.image(key, `${FOLDER}/${key}.png`);
    for (const key of ATLASES) load.atlas(key, `${FOLDER}/${key}.png`, `${FOLDER}/${key}.json`);
    load.atlas('eb-anim-hand', 'assets/common/anim-hand.png', 'assets/common/anim-hand.json');
    for (const [key, file] of Object.entries(SOUNDS)) SoundUtil.loadSound(load, key, `assets/sound/energy-balls/${file}`);
  }

  override async create(): Promise<void> {
    void super.create();
    // Both players may have fingers down at the same time, and a finger that rests must not block
    // the other player's tap.
    this.ensurePointers(4);
    const { game, shutdownSignal } = this;
    const room = this.add.existing(new Sprite(game, game.width / 2, game.height / 2, 'eb-field'));
    room.anchor.set(0.5);
    scaleToCover(room, game.width, game.height);
    // The order is the order of drawing: zones at the bottom, canisters over them, light effects
    // on top. The frame, the dialogs and the prompt are added later and cover all three.
    [this.tapZoneLayer, this.gameLayer, this.tapZoneFXLayer] = [0, 1, 2].map(() => this.add.existing(new Group(game, null)));
    for (const isTop of [true, false]) this.buildTapZone(isTop);
    addFullScreen(this, 'bg-frame');
    const { length: rounds } = this.playersSession;
    this.topDialog = this.add.existing(new EnergyBallsHalfDialog(game, true, rounds, shutdownSignal));
    this.bottomDialog = this.add.existing(new EnergyBallsHalfDialog(game, false, rounds, shutdownSignal));
    this.showNames((name) => name);
    this.buildTutorialPrompt();
    await this.dismissOverlay();
    // The state may have been left while the overlay was going away.
    if (!this.isShutdown) playThrough(this.instruct());
  }

  override update(): void {
    // Also guards the index: after the last round roundsCompleted points past the end of
    // roundTimes.
    if (!this.isPlaying) return;
    this.roundTimes[this.roundsCompleted] += this.time.elapsed;
    if (this.roundTimes[this.roundsCompleted] <= this.MAX_PLAYTIME_BEFORE_STUCK) return;
    // Cleared first, so that the timeout is reported once and not again in the next frame.
    this.isPlaying = false;
    this.onGameTimeout();
  }

  async nextRound(): Promise<void> {
    const { game, isTutorial, difficulty } = this;
    KVAnalyticsManager.Instance.trackGamePlay(this.stateName);
    const lanes = isTutorial ? TUTORIAL_LANE_COUNT : TARGET_LANE_COUNT[difficulty];
    const round = this.gameLayer.add(new Round(game, lanes, isTutorial, difficulty, this.shutdownSignal));
    this.currentRound = round;
    // Has to be read while the round still stands where it was built; the next line moves it off
    // the left edge. The result is the x that puts its centre in the middle of the screen.
    const x = game.width / 2 - round.centerX;
    round.right = 0;
    round.roundCompleteSignal.addOnce(() => playThrough(this.onRoundComplete()));
    await PromiseUtil.tween2(game.tweens.to(round, { x }, SLIDE), this.shutdownSignal);
    // The first channel is enough, because the tutorial has a single lane and channels outside it
    // don't send this signal.
    round.channels[0].showTutorialSignal.add((direction) => this.showTutorial(direction));
    round.start();
    // Taps count from here on, unless the game was ended and its score posted during the slide.
    this.isPlaying = !this.isScorePosted;
  }

  /** Points at the end where the canister waits. */
  showTutorial(direction: Direction): void {
    // The channel asks in each frame while its canister waits, so repeated calls have to end here.
    if (this.isTutorialShowing) return;
    this.isTutorialShowing = true;
    const { width, height } = this.game;
    const { circleY, x, handY, textY, angle } = PROMPTS[direction];
    this.tutorialCircle.y = height * circleY;
    this.tutorialHand.y = height * handY;
    this.tutorialText.y = height * textY;
    for (const part of [this.tutorialHand, this.tutorialText]) {
      part.x = width * x;
      part.angle = angle;
    }
    this.showPrompt(true);
  }

  hideTutorial(): void {
    this.isTutorialShowing = false;
    this.showPrompt(false);
  }

  async onRoundComplete(): Promise<void> {
    const { currentRound: round, game } = this;
    // The time was up in the last moment.
    if (!this.isPlaying || !round) return;
    this.isPlaying = false;
    // Raised before the first await, so isPlayedToEnd holds as soon as the last canister is locked
    // in.
    this.roundsCompleted++;
    await PromiseUtil.time(game, 1000, this.shutdownSignal);
    // Moves the round until its left edge meets the right edge of the screen. With a width of
    // 1080, x at 200 and left at 140, the target is 1140.
    const x = round.x + game.width - round.left;
    await PromiseUtil.tween2(game.tweens.to(round, { x }, SLIDE), this.shutdownSignal);
    round.destroy();
    this.currentRound = null;
    this.bottomDialog.progress = this.roundsCompleted;
    // Must be checked before showNames(), which would look for a pair after the last one.
    if (this.roundsCompleted === this.playersSession.length) {
      this.onGameOver();
      return;
    }
    this.isTutorial = false;
    this.showNames((name) => name.toUpperCase());
    await this.instruct();
  }

  /** Charges every canister in the zone and sends it back; without one the zone locks. */
  onTapZoneClicked(zone: TapZone): void {
    this.sound.play('eb-tap-normal');
    const { top, bottom } = zone.tapArea;
    // Nothing counts before a round has begun, nor after its end.
    const channels = this.isPlaying && this.currentRound ? this.currentRound.channels : [];
    // Touching the zone is enough, the whole canister needn't be inside. A canister charged less
    // than half a second ago is passed over, so a quick second tap finds nothing and locks the
    // zone.
    const hit = channels.filter(({ completed, ball }) => {
      if (completed || !ball.canCharge) return false;
      const box = ball.worldBounds;
      return box.bottom >= top && box.top <= bottom;
    });
    for (const { ball } of hit) {
      // Chosen by the half of the screen and not by the present direction, so a canister that was
      // already leaving keeps its way.
      ball.direction = ball.y > this.game.height / 2 ? Direction.UP : Direction.DOWN;
      ball.incrementCount();
      zone.flash();
      // The last charge has stopped the canister for the closing of its tube, and start() would
      // give it speed again.
      if (!ball.isFull) ball.start();
      this.hideTutorial();
    }
    // Also reached by taps between rounds, where the list of channels is empty.
    if (hit.length === 0) zone.lock();
  }

  override onEndGame(): void {
    // Stops the clock and makes later taps count as misses.
    this.isPlaying = false;
  }

  protected override get isPlayedToEnd(): boolean {
    return this.roundsCompleted === this.playersSession.length;
  }

  protected override testAchievement(average: number): Promise<void> {
    return GameController.Instance.achievementManager.onEnergyBallsEndGame(average);
  }

  /** Until both players are ready; then their round begins. */
  private async instruct(): Promise<void> {
    const analytics = KVAnalyticsManager.Instance;
    analytics.trackPassAndPlay(this.stateName);
    analytics.trackInstructions(this.stateName);
    // Waits for both dialogs, so a player who is ready early has an open zone but no canisters
    // yet.
    await whileOpen(this, Promise.all([this.topDialog, this.bottomDialog].map((dialog) => dialog.showThenHide())));
    await this.nextRound();
  }

  private showNames(write: (name: string) => string): void {
    const { players } = GameController.Instance;
    // The first of the pair sits at the bottom. The session holds indices into the list of
    // players, not names.
    const [bottom, top] = this.playersSession[this.roundsCompleted].map((player) => write(players[player].name));
    this.bottomDialog.playerName = bottom;
    this.topDialog.playerName = top;
  }

  private buildTapZone(isTop: boolean): void {
    const { game } = this;
    const effects = this.tapZoneFXLayer.add(new TapZoneFX(game, this.shutdownSignal));
    // Turned about its origin and moved to the right edge, the same effect lies along the top as
    // it does along the bottom from the left edge.
    if (isTop) effects.angle = 180;
    effects.x = isTop ? game.width : 0;
    effects.y = isTop ? 0 : game.height;
    const zone = this.tapZoneLayer.add(new TapZone(game, effects, isTop ? 180 : 0));
    zone.y = isTop ? 0 : game.height - zone.backplate.height;
    zone.onTappedSignal.add(() => this.onTapZoneClicked(zone));
  }

  private buildTutorialPrompt(): void {
    const { game } = this;
    const { width, height } = game;
    this.tutorialHand = this.add.existing(new Sprite(game, width / 2, height / 2, 'eb-anim-hand'));
    this.tutorialHand.animations.add('tap', null, 2, true).play();
    this.tutorialText = this.add.existing(new Text(game, width / 2, height / 2, LocalizationManager.Instance.text('energy_balls.tap'), {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_LARGE,
    }));
    this.tutorialCircle = this.add.existing(new Sprite(game, width / 2, height / 2, 'eb-tutorial-circle'));
    this.tutorialCircle.scale.set((width * 0.25) / this.tutorialCircle.naturalWidth);
    // Kept so that showPrompt() can pause them; they repeat without end and would otherwise go on
    // while the prompt is hidden.
    this.promptTweens = [
      game.tweens.to(this.tutorialText, { scale: 1.25 }, { duration: 500, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity }),
      game.tweens.to(this.tutorialCircle, { angle: 360 }, { duration: 3000, repeat: Infinity }),
    ];
    for (const part of [this.tutorialHand, this.tutorialText, this.tutorialCircle]) part.anchor.set(0.5);
    // Runs after the tweens exist, as it pauses them along with hiding the parts.
    this.showPrompt(false);
  }

  private showPrompt(visible: boolean): void {
    for (const part of [this.tutorialHand, this.tutorialText, this.tutorialCircle]) part.visible = visible;
    for (const tween of this.promptTweens) if (visible) tween.resume(); else tween.pause();
  }
}
