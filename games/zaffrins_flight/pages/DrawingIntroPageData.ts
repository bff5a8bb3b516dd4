/*
 * Lays out the page that passes the phone to the next drawer, with the title, a picture and a
 * short instruction one below the other. It also opens the analytics of the turn, which go on past
 * this page: the timing started here is ended by `DrawingPage`, so both must use the same timing
 * key.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { Game } from 'engine/Game';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { ActivityType } from 'games/zaffrins_flight/model/ActivityType';
import { bookPicture } from 'games/zaffrins_flight/pages/bookPicture';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { Page, PageType } from 'games/zaffrins_flight/pages/Page';
import { PageData } from 'games/zaffrins_flight/pages/PageData';
import { PageUtility } from 'games/zaffrins_flight/pages/PageUtility';

/** The first page of a player's turn in the drawing game. */
export class DrawingIntroPageData extends PageData {
  build(game: Game): Page[] {
    return [new DrawingIntroPage(game)];
  }
}

/** Hands the phone to the player who will draw. */
export class DrawingIntroPage extends Page {
  constructor(game: Game) {
    super(game, ActivityType.DRAWING, PageType.CORNER, 'questions.drawing.title', undefined, false);
    const { width, height } = game;
    // The title is moved up to leave room for the pass line, whose middle is at a quarter of the
    // height.
    if (this.titleText) this.titleText.top = height * 0.02;
    this.add(PageUtility.createPassToPlayerText(game)).centerY = height * 0.25;
    this.add(bookPicture(game, 'drawing-title', 0.9, 0.3)).centerY = height * 0.5;

    const phrase = LocalizationManager.Instance.text('questions.drawing.text_1a');
    const instruction = this.add(bookText(game, phrase, { size: 30, wrap: width * 0.9 }));
    instruction.centerX = width / 2;
    instruction.centerY = height * 0.75;
  }

  /** Starts the timing of the whole turn, which ends with the drawing page. */
  override doStartAnalytics(): void {
    const analytics = FKAnalyticsManager.Instance;
    this.analyticsKey = this.activityType;
    // `DrawingPage` ends the timing by this very key; if one is changed, the other has to follow.
    this.analyticsTimingKey = 'OffToOddmere:Mini:DrawingSolo';
    this.analyticsData = {
      [FKAnalyticsManager.GAME_NAME]: this.analyticsKey,
      [FKAnalyticsManager.GAME_PLAYS]: GameController.Instance.state.incrementActivityPlays(this.analyticsKey),
    };
    analytics.trackState('content/game/inqueue/minigame', this.analyticsKey, this.analyticsData);
    // Started with the same data that was just tracked, so the data has to be put together first.
    analytics.startTiming(this.analyticsTimingKey, this.analyticsData);
  }

  /**
   * Left empty on purpose of the turn's timing, which has to run on while the player draws.
   */
  override doEndAnalytics(): void {}
}
