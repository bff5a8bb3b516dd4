/*
 * Turns a record into a single page with a picture under its text, and refuses a record without a
 * text by returning null.
 */
import type { Game } from 'engine/Game';
import type { PageDetails } from 'games/zaffrins_flight/model/BookData';
import { bookPicture } from 'games/zaffrins_flight/pages/bookPicture';
import { Page, PageType } from 'games/zaffrins_flight/pages/Page';
import { PageData, textOf } from 'games/zaffrins_flight/pages/PageData';

/** A text above a picture. */
export class TextPicturePageData extends PageData {
  imageKey = '';

  override parse(details?: PageDetails): this | null {
    // Has to come first, since the check below relies on the text being set by then.
    super.parse(details);
    if (!details || !this.text) return null;
    this.imageKey = textOf(details, 'image_key');
    return this;
  }

  build(game: Game): Page[] {
    return [new TextPicturePage(game, this.activityType ?? '', this.titleString, this.text, this.isFinalPageOfActivity, this.imageKey)];
  }
}

export class TextPicturePage extends Page {
  constructor(
    game: Game,
    activityType: string,
    titleString: string | undefined,
    text: string | undefined,
    isFinalPageOfActivity: boolean,
    pictureTag: string,
  ) {
    super(game, activityType, PageType.CORNER, titleString, text, isFinalPageOfActivity);
    const picture = this.add(bookPicture(game, pictureTag, 0.9, 0.6));
    picture.top = game.height * 0.15;
    // Without a text the picture keeps its place at 15% of the height. With one, the text takes
    // that place, and has to be moved before its bottom edge is read for the picture.
    if (!this.text) return;
    this.text.top = game.height * 0.15;
    picture.top = this.text.bottom;
  }
}
