/*
 * Turns the details of a book page into a single page with a text, a picture and a second text one
 * below the other. parse() must have succeeded before build() is called, because it fills in the
 * picture tag and the lower text that build() hands to the page.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { Game } from 'engine/Game';
import type { PageDetails } from 'games/zaffrins_flight/model/BookData';
import { bookPicture } from 'games/zaffrins_flight/pages/bookPicture';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { Page, PageType } from 'games/zaffrins_flight/pages/Page';
import { PageData, textOf } from 'games/zaffrins_flight/pages/PageData';

/** A picture between two texts: the welcome page. */
export class TextPicTextPageData extends PageData {
  picTag = '';
  /** The phrase itself. */
  textBottom = '';

  override parse(details?: PageDetails): this | null {
    super.parse(details);
    // The parent's parse() runs first because this check reads this.text. Missing details, a
    // missing text or a picture that is not a string give null.
    if (!details || !this.text || !textOf(details, 'text_bottom_key') || typeof details.picture !== 'string') return null;
    this.picTag = details.picture;
    this.textBottom = LocalizationManager.Instance.text(textOf(details, 'text_bottom_key'));
    return this;
  }

  build(game: Game): Page[] {
    const { activityType = '', titleString, text, isFinalPageOfActivity, textBottom, picTag } = this;
    return [new TextPicTextPage(game, activityType, titleString, text, isFinalPageOfActivity, textBottom, picTag)];
  }
}

export class TextPicTextPage extends Page {
  constructor(
    game: Game,
    activityType: string,
    titleString: string | undefined,
    text: string | undefined,
    isFinalPageOfActivity: boolean,
    bottomTextString: string,
    pictureTag: string,
  ) {
    super(game, activityType, PageType.CORNER, titleString, text, isFinalPageOfActivity);
    const { width, height } = game;
    // The three parts are centred at 22%, 50% and 80% of the height, so at 220, 500 and 800 on a
    // screen 1000 high.
    if (this.text) this.text.centerY = height * 0.22;
    this.add(bookPicture(game, pictureTag, 0.9, 0.3)).centerY = height * 0.5;

    const bottomText = this.add(bookText(game, bottomTextString, { size: 25, wrap: width * 0.9 }));
    bottomText.centerX = width / 2;
    bottomText.centerY = height * 0.8;
  }
}
