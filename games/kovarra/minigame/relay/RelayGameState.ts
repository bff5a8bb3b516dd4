/*
 * Runs one turn of the relay from the get-ready dialog to the result dialog and on to the next
 * state. `init` sets the time limit, `create` draws the header and shows the dialog, and
 * `beginGame` followed by the fall of `isPassAndPlay` lets `update` take time off. Success, or
 * time running out, ends in `onGameOver`, which counts the turn in `RelayGameLogic` and posts the
 * score. The relay's clock, players and counts live in that singleton and outlast the screen,
 * while the set of loaded repairs is static and must be emptied when a relay ends or a race cuts
 * it off.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { ReportData } from 'corvail-common/orbly/AnalyticsManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { Loader } from 'engine/Loader';
import { RedeemCodeDialog } from 'games/kovarra/component/code-redeem/RedeemCodeDialog';
import { TimedSpaceDialog } from 'games/kovarra/component/dialog/TimedSpaceDialog';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { RelayGameLogic } from 'games/kovarra/minigame/relay/RelayGameLogic';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { SpaceGameBaseState } from 'games/kovarra/state/SpaceGameBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/**
 * The clock itself runs in `update`; this only paces the text and its colour.
 */
const REDRAW_MS = 1000;
/** Thumbs that hold the phone while one finger plays, where a tap counts wherever it lands. */
const MOST_FINGERS = 3;
/** Those of all repairs. */
const SOUNDS = [
  'complete_microgame', 'lockgame_correct', 'lockgame_incorrect', 'bar_charge', 'new_target', 'target_1', 'target_2',
  'click_switch1', 'click_switch2', 'click_switch3', 'click_switch4', 'wrenchgame_tap_corrrect',
];

/**
 * One repair of the relay, by one player and against the clock. A repair builds its scene and then calls this class's
 * `create`, begins in `beginGame`, and says `onGameOver(true)` when it is done.
 */
export abstract class RelayGameState extends SpaceGameBaseState {
  /** By difficulty. */
  static readonly TIME_GIVEN_MS: readonly number[] = [20_000, 16_000, 12_000];
  /** Those whose pictures are loaded. */
  private static readonly loaded = new Set<typeof RelayGameState>();

  difficultyLevel = 0;
  timeRemaining = 0;
  /**
   * Set from `init` on, so it does not mean that the clock runs: `update` also wants
   * `isPassAndPlay` to be off.
   */
  isGamePlaying = false;
  /** A dialog is up, and the phone may be on its way to another player. */
  isPassAndPlay = false;
  /**
   * Must be set before this class's `create`, which puts it into the get-ready dialog at once.
   */
  introText = '';
  metricMiniGameName = '';
  metricMicroGameName = '';
  countdownText!: Text;
  countdownRefreshRef?: ReturnType<typeof setInterval>;

  static loadSounds(load: Loader): void {
    for (const sound of SOUNDS) SoundUtil.loadSound(load, sound, `assets/sound/relay/${sound}`);
  }

  /** At the end of a relay. Until then the pictures stay, as the same repairs come again and again. */
  static unloadRepairs(game: EngineGame): void {
    for (const repair of RelayGameState.loaded) repair.unloadAssets(game);
    RelayGameState.loaded.clear();
  }

  /** Forgets the repair's pictures. */
  static unloadAssets(_game: EngineGame): void {}

  override init(): void {
    super.init();
    // The relay's own plays, so that all players of a relay get the same.
    const plays = GameController.Instance.state.getMinigamePlays(StateNames.GAME_RELAY_INTRO);
    // Plays beyond the table keep the last entry: 7 plays give min(7, 2) = 2 and so 12 seconds.
    // The level comes before the time, as `timeGiven` looks it up.
    this.difficultyLevel = Math.min(plays, RelayGameState.TIME_GIVEN_MS.length - 1);
    this.timeRemaining = this.timeGiven;
    this.isGamePlaying = true;
    this.shutdownSignal.addOnce(() => {
      clearInterval(this.countdownRefreshRef);
      // A race skips the outro, which otherwise lets go of the pictures.
      if (this.isLeavingForRace) RelayGameState.unloadRepairs(this.game);
    });
  }

  override preload(): void {
    super.preload();
    RedeemCodeDialog.preload(this.game);
    RelayGameState.loadSounds(this.load);
    this.load.image('frame-header', 'assets/common/frame-header.png');
    // `this.constructor` is the concrete repair, so `unloadRepairs` later reaches its own override
    // of `unloadAssets`. A set keeps a repair that comes again from being listed twice.
    RelayGameState.loaded.add(this.constructor as typeof RelayGameState);
  }

  override create(): void {
    void super.create();
    this.ensurePointers(MOST_FINGERS);
    this.metricMiniGameName = KVAnalyticsManager.gameNameMap[StateNames.GAME_RELAY_INTRO];
    this.metricMicroGameName = KVAnalyticsManager.gameNameMap[this.stateName];
    this.buildHeader();
    // Raised before `getReady` so that no frame of `update` takes time off while the dialog is up.
    this.isPassAndPlay = true;
    playThrough(this.getReady());
    this.trackMoment('/passandplay', 'PassAndPlay');
    void this.dismissOverlay();
  }

  beginGame(): void {
    this.trackMoment('', 'Game');
    KVAnalyticsManager.Instance.startTiming(this.timingKey, this.playData);
  }

  refreshCountdownText(): void {
    const left = this.timeRemaining / this.timeGiven;
    this.countdownText.text = TextUtil.formattedTime(this.timeRemaining / 1000);
    // Of 20 seconds, more than 13.2 left is green, more than 6.6 yellow, and the rest red.
    this.countdownText.fill = left > 0.66 ? Game.FONT_COLOUR_GREEN : left > 0.33 ? Game.FONT_COLOUR_YELLOW : Game.FONT_COLOUR_RED;
  }

  override update(): void {
    super.update();
    if (!this.isGamePlaying || this.isPassAndPlay) return;
    const { elapsed } = this.time;
    this.timeRemaining -= elapsed;
    // The relay's clock loses the same amount, so dialogs cost the party nothing. Its reaching
    // zero does not cut a repair short here; the repair's own limit does that.
    RelayGameLogic.Instance.globalTimeRemaining -= elapsed;
    if (this.timeRemaining <= 0) this.onGameOver(false);
  }

  /** Counts once, and not any more when a race has ended the repair. */
  onGameOver(won: boolean): void {
    if (this.isScorePosted) return;
    this.isGamePlaying = false;
    if (won) this.sound.play('complete_microgame');
    // `tellResult` runs at once as far as its first wait and so reads the players and `isLastGame`
    // before this turn is counted. `endGame` comes after the count, so that a result posted for
    // the last repair includes it.
    playThrough(this.tellResult(won));
    const relay = RelayGameLogic.Instance;
    if (won) relay.gameCompleted();
    else relay.gameFailed();
    this.endGame();
  }

  /** Play is over while the doors close for a race. */
  override onEndGame(): void {
    this.isGamePlaying = false;
  }

  override postScore(isInterrupted: boolean): void {
    const { stateName, metricMiniGameName: mini, metricMicroGameName: micro } = this;
    // After this line `playData` is one play ahead. From 0 plays the increment returns 1 while
    // `playData` would now say 2, so the returned number is written over it below. The score is
    // the share of time left, 5 of 20 seconds being 0.25.
    const plays = GameController.Instance.state.incrementMinigamePlays(stateName);
    void KVAnalyticsManager.Instance.endTiming(this.timingKey, mini + micro, 'Game', '', {
      ...this.playData,
      [KVAnalyticsManager.GAME_PLAYS]: plays,
      [KVAnalyticsManager.GAME_SCORE]: this.timeRemaining / this.timeGiven,
    });
    const relay = RelayGameLogic.Instance;
    // In the middle of a relay nothing is posted, as the count still grows.
    if (isInterrupted || relay.isLastGame) relay.postResult();
  }

  /** The repairs done so far count, also when the race comes while a result is shown. */
  override async transitionToPreRaceState(): Promise<void> {
    if (this.canLeaveForRace && this.isScorePosted) RelayGameLogic.Instance.postResult();
    await super.transitionToPreRaceState();
  }

  async transitionToNextGame(): Promise<void> {
    if (!this.isLeavingForRace) await this.fadeToState(RelayGameLogic.Instance.getNextState());
  }

  protected get timeGiven(): number {
    return RelayGameState.TIME_GIVEN_MS[this.difficultyLevel];
  }

  private get timingKey(): string {
    // Starting and ending the timing must use the same key, so the two metric names may not change
    // in between.
    return `Zentaro:Micro:${this.metricMiniGameName}${this.metricMicroGameName}`;
  }

  /** The play under way counts. */
  private get playData(): ReportData {
    return {
      [KVAnalyticsManager.GAME_NAME_MINI]: this.metricMiniGameName,
      [KVAnalyticsManager.GAME_NAME_MICRO]: this.metricMicroGameName,
      [KVAnalyticsManager.GAME_PLAYS]: GameController.Instance.state.getMinigamePlays(this.stateName) + 1,
    };
  }

  private trackMoment(path: string, moment: string): void {
    const id = this.metricMiniGameName + this.metricMicroGameName + moment;
    KVAnalyticsManager.Instance.trackState(`content/game/inqueue/minigame/microgame${path}`, id, this.playData);
  }

  private buildHeader(): void {
    const { game } = this;
    const header = this.add.existing(new Sprite(game, game.width / 2, 0, 'frame-header'));
    header.anchor.set(0.5, 0);
    // Scaled first, since the text is placed by the header's final height.
    scaleToSingleBound(header, game.width * 0.8);
    this.countdownText = this.add.existing(new Text(game, header.x, header.height * 0.4, '0:15', {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_LARGE, strokeThickness: Game.FONT_STROKE_SMALL,
    }));
    this.countdownText.anchor.set(0.5);
    this.countdownText.fixedSize = true;
    // Replaces the placeholder text at once instead of after the first interval.
    this.refreshCountdownText();
    this.countdownRefreshRef = setInterval(() => this.refreshCountdownText(), REDRAW_MS);
  }

  private async getReady(): Promise<void> {
    const dialog = this.showDialog(this.introText, 'relay.button_ready');
    await PromiseUtil.signal(dialog.onButtonClickedSignal, this.shutdownSignal);
    await whileOpen(this, dialog.hide());
    dialog.destroy();
    if (this.isLeavingForRace) return;
    // The repair sets itself up before the flag falls, so the clock starts with play ready.
    this.beginGame();
    this.isPassAndPlay = false;
  }

  private async tellResult(won: boolean): Promise<void> {
    const { isLastGame, currentPlayer, nextPlayer, players } = RelayGameLogic.Instance;
    const phrases = LocalizationManager.Instance;
    const result = phrases.text(won ? 'relay.result_success' : 'relay.result_failure');
    const names = { current_player_name: currentPlayer, next_player_name: nextPlayer };
    // A lone player, or the one who does the last repair, has nobody to hand the phone to.
    const rest = isLastGame || players.length === 1 ? `${currentPlayer}!` : phrases.textWithReplacements('relay.pass_the_device', names);
    const dialog = this.showDialog(`${result} ${rest}`, isLastGame ? 'relay.button_ok' : 'relay.button_done');
    this.isPassAndPlay = true;
    if (!won) dialog.waitForRest();
    await PromiseUtil.signal(dialog.onButtonClickedSignal, this.shutdownSignal);
    await this.transitionToNextGame();
  }

  private showDialog(text: string, buttonKey: string): TimedSpaceDialog {
    const label = LocalizationManager.Instance.text(buttonKey);
    const dialog = this.add.existing(new TimedSpaceDialog(this.game, text, label, RelayGameLogic.TIME_ON_DIALOGS_MS, this.shutdownSignal));
    void dialog.show();
    return dialog;
  }
}
