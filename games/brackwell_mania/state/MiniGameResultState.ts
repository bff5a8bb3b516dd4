/*
 * Shows a play's score, moves the quota bar by the gain and offers the ways on. create lays
 * everything out with the buttons locked, settle works out gain, theft and quota, and open then
 * runs the animation, redeems and saves the points and frees the buttons. Unless the screen is
 * final, the home button leads to a cutscene that returns to this state, where a gain of zero or
 * less is shown as a theft. currentScore and scoreGained are set once in settle and used by the
 * later steps.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { Easing } from 'engine/Easing';
import { BigButton } from 'games/brackwell_mania/component/BigButton';
import { loadKit } from 'games/brackwell_mania/component/kitFiles';
import { ScoreFormat, ScorePanel } from 'games/brackwell_mania/component/ScorePanel';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { StateNames } from 'games/brackwell_mania/StateNames';
import { CutSceneState } from 'games/brackwell_mania/state/CutSceneState';
import { MiniGameInfoState } from 'games/brackwell_mania/state/MiniGameInfoState';

const PLATES = ['topscore-leftplate', 'topscore-midplate', 'topscore-rightplate', 'score-card-white'];
const QUOTA_SOUNDS = ['quota_filling', 'quota_complete'];
/** As a share of the screen's width. */
const WIDEST_PANEL = 0.56;
/** What the villain takes of a gain. */
const STOLEN_SHARE = 0.1;

/** Tells what a play has brought. After most plays the villain takes his share, and the screen comes again to show the loss. */
export class MiniGameResultState extends MiniGameInfoState {
  scorePanel!: ScorePanel;
  buttonReplay!: BigButton;
  /** The game's total before this screen. */
  currentScore = 0;
  /** Since the last results; less than 0 after a theft. */
  scoreGained = 0;
  isStealing = false;
  /** HOME leads to the hub, past the villain. */
  isFinalScreen = false;
  protected override readonly buttonNextKey = 'button-green-home';

  override preload(): void {
    super.preload();
    const { load } = this;
    for (const key of PLATES) load.image(key, `assets/title/${key}.png`);
    load.sheet('sancreek-digits', 'assets/font/SancreekDigits_baked.png', 164, 231);
    load.image('sancreek-colon', 'assets/font/SancreekDigits_colon.png');
    for (const key of QUOTA_SOUNDS) SoundUtil.loadSound(load, key, `assets/sound/quota/${key}`);
    loadKit(load, 'button-orange-replay');
  }

  override create(): void {
    super.create();
    const { width, height } = this.game;
    const { currentGameScore } = GameController.Instance;
    const phrases = LocalizationManager.Instance;
    const { scoreIconTag, scoreboardLabelKey } = this.info;
    // Scaled down when too wide, never up: on a screen 1000 wide the limit is 560, so a panel of
    // 700 gets a scale of 0.8.
    this.scorePanel = this.scoreGroup.add(new ScorePanel(this.game, currentGameScore, scoreIconTag, phrases.text(scoreboardLabelKey), ScoreFormat.NUMBER));
    // A long score would reach under the quota bar.
    this.scorePanel.scale.set(Math.min(1, (width * WIDEST_PANEL) / this.scorePanel.width));
    this.scorePanel.right = width * 0.975;
    // Hidden behind the footer for now. open lifts it, except after a theft, when there is no new
    // score to show.
    this.scorePanel.top = this.footer.top;

    this.buttonReplay = this.buttonGroup.add(new BigButton(this.game, phrases.text('common.replay'), 'button-orange-replay'));
    // Follows the size that the base class has worked out for the other button, so it must come
    // after super.create.
    this.buttonReplay.scale.set(this.buttonNext.scale.x * 0.9);
    this.buttonReplay.centerX = width * 0.25;
    this.buttonReplay.centerY = height * 0.875;
    this.buttonNext.centerX = width * 0.75;
    this.buttonNext.text = phrases.text('common.home');
    this.buttonGroup.alpha = 0;
    // Being transparent doesn't stop presses, so input is shut off too until open has saved the
    // results.
    this.buttonGroup.ignoresInput = true;

    // Runs after the goal bar has taken the old progress and after both buttons exist, since it
    // may hide one and move the other.
    const hasFilledQuota = this.settle();
    playThrough(this.open(hasFilledQuota));
  }

  /** What the play means for the quota, the hub's node and the ways on. True when it has just filled the quota. */
  private settle(): boolean {
    const { currentGameState: key, info } = this;
    const controller = GameController.Instance;
    // This and the gain are read before rewardPendingScore, so they describe the standing before
    // the reward.
    this.currentScore = controller.getQuotaProgressForGame(key);
    this.scoreGained = controller.getQuotaToRedeemForGameResults(key);
    // A gain of 0 counts as a theft too, provided the game has a results cutscene.
    this.isStealing = this.scoreGained <= 0 && info.resultsCutsceneName !== '';
    const hasFilledQuota = controller.rewardPendingScore(key);
    // With a freshly filled quota, or in round 0, there is no replay, and the remaining button
    // takes the middle.
    if (hasFilledQuota || controller.state.forcedProgressionRound === 0) {
      this.buttonReplay.visible = false;
      this.buttonNext.centerX = this.game.width / 2;
    }
    return hasFilledQuota;
  }

  private async open(hasFilledQuota: boolean): Promise<void> {
    const { currentGameState: key, buttonGroup, buttonNext, buttonReplay, scorePanel, tweens, game: { width } } = this;
    const controller = GameController.Instance;
    await whileOpen(this, this.dismissOverlay());
    if (!this.isStealing) {
      // The panel comes to rest a little above the footer: 25 on a screen 1000 wide.
      const bottom = this.footer.top - width * 0.025;
      const move = { duration: 450, easing: Easing.Back.Out };
      const rise = tweens.to(scorePanel, { bottom }, move);
      // The toy gets the panel's future top edge and the same timing, so both move together.
      this.toy.lookOver(bottom - scorePanel.height, move);
      await PromiseUtil.tween2(rise, this.shutdownSignal);
    }
    // Not before the panel has risen: until then the points are still pending, and a game closed
    // early can make up for them at the next start. The gain was read in settle, so redeeming
    // doesn't disturb the animation below.
    controller.redeemPendingScoreForGameResults(key);
    // Closed from here on, the game shows them in the hub.
    controller.state.save();
    this.trackResult();
    this.showFeelings();
    await whileOpen(this, this.goalBar.addScore(this.scoreGained));
    if (hasFilledQuota) this.toy.enter();
    await PromiseUtil.tween2(tweens.to(buttonGroup, { alpha: 1 }, { duration: 200 }), this.shutdownSignal);

    // Four reasons to skip the villain: the quota has just been filled, he has already been, the
    // old total was past the target, or this is the first play at most. With a target of 90, an
    // old total of 90 isn't past it, but 91 is.
    this.isFinalScreen = hasFilledQuota || this.isStealing
      || this.currentScore > controller.getQuotaTargetForGame(key) || controller.state.totalNumPlays <= 1;
    buttonReplay.events.onChildPress.addOnce(() => this.onBtnReplay());
    buttonNext.events.onChildPress.addOnce(() => this.onBtnNext());
    buttonGroup.ignoresInput = false;
    buttonNext.startPulse();
  }

  /** The toy rejoices while the bar rises, and trembles at a theft. */
  private showFeelings(): void {
    const { scoreGained, toy, characterPortrait, goalBar, game: { height } } = this;
    // A gain of exactly 0 gets neither shiver nor cheer.
    if (scoreGained < 0) toy.shiver();
    if (scoreGained <= 0) return;
    toy.cheer(goalBar.timeFor(scoreGained));
    void this.stars.show(characterPortrait.x, height * 0.36, 1.1);
  }

  private trackResult(): void {
    // The play was reported when its score was first shown; the visit after the theft must not
    // count it again.
    if (this.isStealing) return;
    BKMAnalyticsManager.Instance.onGameTime(this.currentGameState, this.scoreGained, true);
    BKMAnalyticsManager.Instance.onGameResult(this.currentGameState, this.scoreGained);
  }

  private onBtnReplay(): void {
    // The total after the play: 60 before and 30 gained are reported as 90.
    this.choose(BKMAnalyticsManager.GAMETITLE_REPLAY, this.currentScore + this.scoreGained);
    playThrough(this.transitionToGame());
  }

  private onBtnNext(): void {
    const controller = GameController.Instance;
    // A game without a results cutscene goes to the hub even when the screen isn't final.
    if (!this.isFinalScreen && this.info.resultsCutsceneName) {
      // Without arguments it locks the buttons and clicks, but reports no action.
      this.choose();
      playThrough(this.transitionToCutscene(this.scoreGained));
      return;
    }
    // After a theft the last play is already part of currentScore, so nothing is added to it.
    this.choose(BKMAnalyticsManager.GAMETITLE_CONTINUE, this.currentScore + (this.isStealing ? 0 : controller.currentGameScore));
    // Cleared so that an info screen opened without a choice asks the controller which game comes
    // next.
    controller.currentGameState = null;
    void this.returnToHub();
  }

  /** Only one button counts, whatever a second finger does. */
  private choose(action?: number, total?: number): void {
    this.buttonGroup.ignoresInput = true;
    this.game.sound.play('snd_ui_click');
    if (action === undefined) return;
    BKMAnalyticsManager.Instance.onGameTitleAction(this.currentGameState, action, GameController.Instance.currentGameScore, total);
  }

  /** The villain comes. */
  private async transitionToCutscene(score: number): Promise<void> {
    // Taken before the cutscene, so the loss is in the state when this screen comes back. Of a
    // gain of 50 the villain takes 5.
    GameController.Instance.state.stealMinigameScore(this.currentGameState, score * STOLEN_SHARE);
    await whileOpen(this, this.showOverlay());
    // RESULTS is the state that follows the cutscene, which closes the circle back to this screen.
    CutSceneState.showCutScene(this.game, this.info.resultsCutsceneName, StateNames.RESULTS, score);
  }
}
