/*
 * Asks the party whether to play the drawing game now or later. `readyToTurn` waits for one of the
 * two buttons, or for a page click from outside, and notes the answer in `MinigamePrompt`, which
 * is shared with the rest of the game. Setting `turnable` afterwards sends the page click itself,
 * so no further tap is needed.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { Game } from 'engine/Game';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { MinigamePrompt, MinigamePromptStatus } from 'games/zaffrins_flight/logic/sequence-controllers/MinigamePrompt';
import { ActivityType } from 'games/zaffrins_flight/model/ActivityType';
import { bookPicture } from 'games/zaffrins_flight/pages/bookPicture';
import { Page, PageType } from 'games/zaffrins_flight/pages/Page';
import { PageData } from 'games/zaffrins_flight/pages/PageData';
import { MediumButton } from 'games/zaffrins_flight/view/MediumButton';

const TURN_DELAY_MS = 100;

export class DrawingTitlePageData extends PageData {
  build(game: Game): Page[] {
    return [new DrawingTitlePage(game)];
  }
}

/** Offers the drawing game. Once it is answered, it turns by itself. */
export class DrawingTitlePage extends Page {
  readonly yesButton: MediumButton;
  readonly noButton: MediumButton;

  constructor(game: Game) {
    super(game, ActivityType.DRAWING_PROMPT, PageType.CORNER, 'questions.drawing.title', undefined, false);
    const { height } = game;
    const phrase = (key: string): string => LocalizationManager.Instance.text(key);
    const title = this.titleText!;
    title.top = height * 0.02;
    this.addText(game, phrase('questions.drawing.text_1'), 0.85, 0.2);
    const text = this.text!;
    text.top = title.bottom;

    const backdrop = this.add(bookPicture(game, 'outro_background', 0.95, 0.35));
    backdrop.centerY = height * 0.8;
    const gap = backdrop.top - text.bottom;
    // The picture fills the gap between text and backdrop, given as a part of the height. With the
    // text ending at 300 and the backdrop starting at 600 of 1000, it gets 0.3 and is centred at
    // 450.
    const picture = this.add(bookPicture(game, 'drawing-title', 0.9, gap / height));
    picture.centerY = text.bottom + gap / 2;

    this.yesButton = this.add(new MediumButton(game, 0, phrase('button.play')));
    this.noButton = this.add(new MediumButton(game, 1, phrase('button.later')));
    [this.yesButton, this.noButton].forEach((button, index) => {
      button.x = backdrop.centerX;
      // Both buttons lie 18% of the backdrop's height from its middle, one above and one below.
      button.y = backdrop.top + backdrop.height * (index === 0 ? 0.32 : 0.68);
    });
  }

  override async readyToTurn(): Promise<void> {
    await super.readyToTurn();
    await new Promise<void>((answered) => {
      const { yesButton, noButton } = this;
      for (const button of [yesButton, noButton]) {
        button.events.onPress.addOnce(() => {
          // Each button has a listener of its own, so the first press locks both; otherwise the
          // other answer could still be given.
          yesButton.ignoresInput = noButton.ignoresInput = true;
          if (button === yesButton) this.onPlay();
          else this.onLater();
          answered();
        });
      }
      // Before an answer, only the end of the book turns this page.
      this.onPageClicked.addOnce(() => answered());
    });
  }

  override set turnable(_value: boolean) {
    // The value is ignored: either one turns the page after a short delay.
    this.game.time.once(TURN_DELAY_MS, () => this.onPageClicked.dispatch());
  }

  override doStartAnalytics(): void {
    // Plays are counted under the prompt's own key, apart from those of the drawing turns, while
    // the name that is reported is the drawing game's.
    this.analyticsKey = this.activityType;
    this.analyticsTimingKey = 'OffToOddmere:Mini:Drawing';
    this.analyticsData = {
      [FKAnalyticsManager.GAME_NAME]: ActivityType.DRAWING,
      [FKAnalyticsManager.GAME_PLAYS]: GameController.Instance.state.incrementActivityPlays(this.analyticsKey),
    };
    FKAnalyticsManager.Instance.trackState('content/game/inqueue/minigame/title', ActivityType.DRAWING, this.analyticsData);
  }

  /** The timing that PLAY starts is the whole game's; its last page ends it. */
  override doEndAnalytics(): void {}

  private onPlay(): void {
    MinigamePrompt.status = MinigamePromptStatus.ACCEPTED;
    FKAnalyticsManager.Instance.trackAction('Play_Confirm', 'ActivitySelect', 'Yes', ActivityType.DRAWING);
    // Uses the data that `doStartAnalytics` put together, which therefore has to run before the
    // answer.
    FKAnalyticsManager.Instance.startTiming('OffToOddmere:Mini:Drawing', this.analyticsData);
  }

  private onLater(): void {
    MinigamePrompt.status = MinigamePromptStatus.NOT_ACCEPTED;
    // Putting the game off notes the time at once. After PLAY, the last drawing turn does so
    // instead.
    MinigamePrompt.lastGameDisplay = Date.now();
    FKAnalyticsManager.Instance.trackAction('Play_Cancel', 'ActivitySelect', 'No', ActivityType.DRAWING);
  }
}
