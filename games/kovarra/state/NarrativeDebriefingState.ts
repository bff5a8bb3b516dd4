/*
 * Fills the frame that NarrativeState sets up with the results of the last minigame. The base's
 * open() calls createContent() before the overlay lifts and playContent() after the title has slid
 * in. In between, the panels wait at scale 0, with their laid-out scales kept in the two OrigScale
 * fields. Once they have popped up, the result is reported, and a click on the button leads to the
 * hub.
 */
import type { ReportData } from 'corvail-common/orbly/AnalyticsManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { HighscoreResultPanel } from 'games/kovarra/component/hub/HighscoreResultPanel';
import { RewardPanel } from 'games/kovarra/component/RewardPanel';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { NarrativeState } from 'games/kovarra/state/NarrativeState';
import { StateNames } from 'games/kovarra/StateNames';

/** Shows what a minigame has brought, and leads back to the hub. */
export class NarrativeDebriefingState extends NarrativeState {
  rewardPanel!: RewardPanel;
  rewardPanelOrigScale = 1;
  highscoreResultPanel?: HighscoreResultPanel;
  highscoreResultPanelOrigScale = 1;

  override init(): void {
    this.stateName = StateNames.NARRATIVE_DEBRIEFING;
    super.init();
    // playContent() takes a panel here as the sign that a highscore is to be shown, so one from an
    // earlier visit must not stay.
    this.highscoreResultPanel = undefined;
  }

  override preload(): void {
    super.preload();
    for (const key of ['mission-reward-window', 'ship-part-icon']) this.load.image(key, `assets/hub/${key}.png`);
  }

  getSubTitleTextTag(): string {
    return 'narrative_outro.debrief';
  }

  getNextButtonTextTag(): string {
    return 'buttons.continue';
  }

  createContent(): void {
    const { game, nextButton } = this;
    const { width } = game;
    const controller = GameController.Instance;
    const isHighscoreAvailable = this.isHighscoreAvailable();
    this.rewardPanel = this.add.existing(new RewardPanel(game, controller.getNumberPartsEarnedForLastPlayOf(controller.activeGameState)));
    this.rewardPanel.x = width / 2;
    this.rewardPanel.bottom = nextButton.top - width * 0.05;
    if (isHighscoreAvailable) {
      const panel = (this.highscoreResultPanel = this.add.existing(new HighscoreResultPanel(game)));
      panel.x = width / 2;
      panel.bottom = this.rewardPanel.top - width * 0.05;
      // Taken after the panel has its place: at scale 0 it has no height from which to reckon its
      // bottom.
      this.highscoreResultPanelOrigScale = this.takeScale(panel);
    } else {
      // It has all the place to itself.
      const top = this.spinCircle!.bottom;
      // With 600 between ring and button, the panel may be 420 high, which leaves 90 above and
      // below it.
      scaleToBounds(this.rewardPanel, width * 0.94, (nextButton.top - top) * 0.7);
      this.rewardPanel.centerY = (top + nextButton.top) / 2;
    }
    // Comes last, because the highscore panel is placed by this panel's top.
    this.rewardPanelOrigScale = this.takeScale(this.rewardPanel);
  }

  async playContent(): Promise<void> {
    if (this.highscoreResultPanel) await this.popUp(this.highscoreResultPanel, this.highscoreResultPanelOrigScale);
    await this.popUp(this.rewardPanel, this.rewardPanelOrigScale);
    await this.showNextButton();

    const { metricsName: name } = this;
    const { activeGameState, state } = GameController.Instance;
    const analytics = KVAnalyticsManager.Instance;
    // Built once, so that the screen and the click on its button are reported with the same
    // numbers.
    const data: ReportData = {
      [KVAnalyticsManager.GAME_NAME_MINI]: name,
      [KVAnalyticsManager.GAME_PLAYS]: state.getMinigamePlays(activeGameState),
      [KVAnalyticsManager.GAME_SCORE]: state.getMinigameScore(activeGameState).currentScore,
    };
    analytics.trackState('content/game/inqueue/minigame/result', `${name}Result`, data);
    await PromiseUtil.signal(this.nextButton.onButtonClickedSignal, this.shutdownSignal);
    analytics.trackAction('ContinueGame', 'Result', 'Continue', name, data);
    await this.transitionToHub();
  }

  async transitionToHub(): Promise<void> {
    await this.fadeToState(StateNames.HUB);
  }
}
