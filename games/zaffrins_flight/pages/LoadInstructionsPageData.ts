/*
 * Ends the book with a picture and an outlined instruction below it. Parsing takes three required
 * entries and looks up two of them as phrases; the page then lays them out from top to bottom.
 * When the page is shown, it reports itself, triggers the achievements, recycles the game's state
 * and then never becomes ready to turn.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import type { PageDetails } from 'games/zaffrins_flight/model/BookData';
import { bookPicture } from 'games/zaffrins_flight/pages/bookPicture';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { Page, PageType } from 'games/zaffrins_flight/pages/Page';
import { textOf } from 'games/zaffrins_flight/pages/PageData';
import { TextPicturePageData } from 'games/zaffrins_flight/pages/TextPicturePageData';

/** The book's last page. The three texts are phrases, already looked up. */
export class LoadInstructionsPageData extends TextPicturePageData {
  textTop = '';
  picTag = '';
  textBottom = '';

  override parse(details?: PageDetails): this | null {
    // Unlike the other pages with a picture, this one needs no main text.
    super.parse(details);
    // `textOf` gives an empty string for a missing or non-string value, so one such entry among
    // the three rejects the page.
    if (!details || !['text_top', 'picture', 'text_bottom'].every((key) => textOf(details, key))) return null;
    this.textTop = LocalizationManager.Instance.text(textOf(details, 'text_top'));
    this.picTag = textOf(details, 'picture');
    this.textBottom = LocalizationManager.Instance.text(textOf(details, 'text_bottom'));
    return this;
  }

  override build(game: EngineGame): Page[] {
    return [new LoadInstructionsPage(game, this.text, this.isFinalPageOfActivity, this.textTop, this.textBottom, this.picTag)];
  }
}

/** Stays until the party closes the game, whose record is by then ready for the next ride. */
export class LoadInstructionsPage extends Page {
  constructor(
    game: EngineGame,
    text: string | undefined,
    isFinalPageOfActivity: boolean,
    readonly mainTextString: string,
    subTextString: string,
    picTag: string,
  ) {
    // An empty activity type and no corner: the page counts as no activity and offers nothing to
    // turn it by.
    super(game, '', PageType.NO_CORNER, undefined, text, isFinalPageOfActivity);
    const { width, height } = game;
    const picture = this.add(bookPicture(game, picTag, 0.9, 0.6));
    picture.top = height * 0.1;

    const subText = this.add(bookText(game, subTextString, { size: 45, color: Game.TEXT_COLOR_GREEN, wrap: width * 0.9, outlined: true }));
    subText.fontSize = Game.FONT_SIZE_LARGE;
    subText.setShadow(Game.TEXT_SHADOW_OFFSET_MED_X, Game.TEXT_SHADOW_OFFSET_MED_Y, Game.TEXT_SHADOW_SOFT, 0);
    TextUtil.scaleDownTextToHeight(subText, height - picture.height - height * 0.02);
    subText.centerX = width / 2;
    // Set after the scaling, because a change of size would move the edges that were placed before
    // it.
    subText.top = picture.bottom + height * 0.02;
  }

  /**
   * Replaces the base method without calling it, so neither the page timer nor the activity report
   * starts here.
   */
  override async readyToTurn(): Promise<void> {
    FKAnalyticsManager.Instance.trackState(
      'content/game/inqueue/outro/loadinstructions/1_1',
      'LoadInstructions1_1',
      FKAnalyticsManager.bookPlace(),
    );
    const controller = GameController.Instance;
    // Not awaited, so the recycling below does not wait for the achievements to finish.
    void controller.achievementManager.onMergeReached();
    // Awaited before the endless wait, so a failure in recycling still rejects the promise that
    // the caller holds.
    await controller.recycleState();
    // This promise never settles, so a caller that awaits readiness never gets as far as turning
    // the page.
    await new Promise<never>(() => undefined);
  }
}
