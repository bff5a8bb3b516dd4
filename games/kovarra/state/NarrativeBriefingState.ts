/*
 * Briefs the party before a minigame and then hands over to it. createContent lays everything out
 * unseen; playContent brings it on in turn, first the typed text, then the highscore panel if
 * there is one, then the button, and waits for the tap. The tap is reported and starts the timing
 * of the game. transitionToGame then opens the game or, if the configuration skips games, posts a
 * score of 0 and goes straight to the debriefing.
 */
import { TypewriterText } from 'corvail-common/component/text/TypewriterText';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { ReportData } from 'corvail-common/orbly/AnalyticsManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { HighscorePanel } from 'games/kovarra/component/hub/HighscorePanel';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { NarrativeState } from 'games/kovarra/state/NarrativeState';
import { whileOpen } from 'corvail-common/state/sequence';
import { StateNames, type ByMinigame } from 'games/kovarra/StateNames';

/**
 * The pause per letter: a text of 200 letters takes about three seconds.
 */
const LETTER_MS = 15;
/** Under "narrative_intro". */
const TEXTS: ByMinigame<string> = {
  [StateNames.GAME_ASTEROIDS]: 'asteroids',
  [StateNames.GAME_DOCKING]: 'docking',
  [StateNames.GAME_ENERGY_BALLS]: 'energy_balls',
  [StateNames.GAME_MEMORY]: 'memory',
  [StateNames.GAME_PIPES]: 'pipes',
  [StateNames.GAME_RELAY_INTRO]: 'relay',
};

/** Says what the next minigame is about and what there is to beat, and starts it. */
export class NarrativeBriefingState extends NarrativeState {
  narrativeText!: TypewriterText;
  /**
   * Stays undefined when there is no highscore to show; playContent goes by that.
   */
  highscorePanel?: HighscorePanel;
  /**
   * The size that the panel has when fully shown. takeScale reads it while the page is laid out,
   * and popUp needs it as its target.
   */
  highscorePanelOrigScale = 1;

  override init(): void {
    this.stateName = StateNames.NARRATIVE_BRIEFING;
    super.init();
    // Cleared at each entry, as the state may be opened again: a panel left from an earlier
    // minigame would otherwise be popped up.
    this.highscorePanel = undefined;
  }

  override preload(): void {
    super.preload();
    SoundUtil.loadSound(this.load, 'mission-brief-text-loop', 'assets/sound/narrative/mission-brief-text-loop');
  }

  getSubTitleTextTag(): string {
    return 'narrative_intro.brief';
  }

  getNextButtonTextTag(): string {
    return 'buttons.start';
  }

  /**
   * Gives the finished phrase and not its key, unlike the two getters above, and an empty text for
   * a state without an entry in the table.
   */
  getContentTextTag(): string {
    const text = TEXTS[GameController.Instance.activeGameState];
    return text ? LocalizationManager.Instance.text(`narrative_intro.${text}`) : '';
  }

  /**
   * Works from the bottom up: the button is given, the panel stands above it, and the text is
   * centred in the space that remains.
   */
  createContent(): void {
    const { game, nextButton } = this;
    const { width } = game;
    // The upper edge of whatever stands below the text: the button, or the panel once there is
    // one.
    let bottom = nextButton.top;
    if (this.isHighscoreAvailable()) {
      const panel = (this.highscorePanel = this.add.existing(new HighscorePanel(game)));
      panel.x = width / 2;
      panel.bottom = nextButton.top - width * 0.05;
      bottom = panel.top;
      this.highscorePanelOrigScale = this.takeScale(panel);
    }
    // Its last two words stay together.
    const text = this.getContentTextTag().replace(/ (\S+)$/, '\u00a0$1');
    this.narrativeText = this.add.existing(new TypewriterText(game, 0, 0, text, {
      fontFamily: Game.DEFAULT_FONT, fontSize: Game.FONT_SIZE_MEDIUM, fill: Game.FONT_COLOUR_BLUE, align: 'center',
    }));
    // Breaks the lines first, because that changes the size by which the text is centred next.
    TextUtil.evenOutLines(this.narrativeText, width * 0.9);
    this.narrativeText.centerX = width / 2;
    // Halfway between the circle and what stands below: with edges at 300 and 900 the text is
    // centred at 600.
    this.narrativeText.centerY = (this.spinCircle!.bottom + bottom) / 2;
    this.narrativeText.visible = false;
  }

  async playContent(): Promise<void> {
    const { narrativeText, highscorePanel, nextButton, shutdownSignal } = this;
    narrativeText.visible = true;
    await whileOpen(this, narrativeText.typewriter(LETTER_MS, 'mission-brief-text-loop', null, shutdownSignal));
    // Only after the last letter, so that the panel doesn't draw the eye from the text.
    if (highscorePanel) await this.popUp(highscorePanel, this.highscorePanelOrigScale);
    await this.showNextButton();

    const { metricsName: name } = this;
    const analytics = KVAnalyticsManager.Instance;
    // Put together once and shared by the three reports below, so title, tap and timing agree. A
    // game not yet played is reported as play 1.
    const data: ReportData = {
      [KVAnalyticsManager.GAME_NAME_MINI]: name,
      // The one that is about to begin counts.
      [KVAnalyticsManager.GAME_PLAYS]: GameController.Instance.state.getMinigamePlays(GameController.Instance.activeGameState) + 1,
    };
    analytics.trackState('content/game/inqueue/minigame/title', `${name}Title`, data);
    // The page rests here until the tap; the shutdown signal keeps the wait from outliving the
    // state.
    await PromiseUtil.signal(nextButton.onButtonClickedSignal, shutdownSignal);
    analytics.trackAction('PlayMiniGame', 'Title', 'Play', name, data);
    // Starts at the tap, so the time spent reading the briefing isn't counted.
    analytics.startTiming(`Zentaro:Mini:${name}`, data);
    await this.transitionToGame();
  }

  async transitionToGame(): Promise<void> {
    const controller = GameController.Instance;
    const { activeGameState } = controller;
    if (!KovarraConfig.Instance.skipGames) {
      await this.fadeToState(activeGameState);
      return;
    }
    await whileOpen(this, this.showOverlay());
    // Checked after the wait, since the party may have been called to its race while the overlay
    // came up. Then no score is posted and no other state is started.
    if (this.isLeavingForRace) return;
    // A skipped game is finished like a played one, with a score of 0, before the debriefing
    // starts.
    controller.postMinigameScore(activeGameState, 0);
    controller.finishGame();
    this.startState(StateNames.NARRATIVE_DEBRIEFING);
  }
}
