/*
 * Builds the book's introductory page: a phrase centred in the upper part of the screen with a
 * picture hung below it. The data class rejects content without a text key, then hands that key to
 * the page, whose base constructor looks it up and calls `addText` before the picture is placed.
 */
import { tabletFit } from 'corvail-common/util/ScaleUtil';
import type { Game } from 'engine/Game';
import type { PageDetails } from 'games/zaffrins_flight/model/BookData';
import { bookPicture } from 'games/zaffrins_flight/pages/bookPicture';
import { Page, PageType } from 'games/zaffrins_flight/pages/Page';
import { PageData } from 'games/zaffrins_flight/pages/PageData';

/** Explains how the book is played. */
export class IntroPageData extends PageData {
  override parse(details?: PageDetails): this | null {
    super.parse(details);
    return this.text ? this : null;
  }

  build(game: Game): Page[] {
    return [new IntroPage(game, this.text, this.isFinalPageOfActivity)];
  }
}

export class IntroPage extends Page {
  constructor(game: Game, text: string | undefined, isFinalPageOfActivity: boolean) {
    super(game, '', PageType.CORNER, undefined, text, isFinalPageOfActivity);
    // Measured only after the text is fitted. Without text on a screen 1000 high, the picture's
    // top lands at 325 + 75 = 400.
    const textBottom = this.text?.bottom ?? game.height * 0.325;
    this.add(bookPicture(game, 'pic_oddmere', 0.7 * tabletFit(game), 0.6)).top = textBottom + game.height * 0.075;
  }

  override addText(game: Game, text: string): void {
    super.addText(game, text, 0.78 * tabletFit(game), 0.35, 30);
    this.text!.centerY = game.height * 0.325;
  }
}
