/*
 * Turns one content entry into one page of a joke, with the line above and a picture below. Setup
 * and punchline share both classes; the final-page flag alone tells them apart, and it decides
 * whether the line gets a prefix.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { Game } from 'engine/Game';
import { ActivityType } from 'games/zaffrins_flight/model/ActivityType';
import type { PageDetails } from 'games/zaffrins_flight/model/BookData';
import { LayoutType } from 'games/zaffrins_flight/model/LayoutType';
import { bookPicture } from 'games/zaffrins_flight/pages/bookPicture';
import { Page, PageType } from 'games/zaffrins_flight/pages/Page';
import { PageData, textOf } from 'games/zaffrins_flight/pages/PageData';

/** Half a joke: the setup or, on the activity's final page, the punchline. */
export class JokePageData extends PageData {
  imageKey = '';

  override parse(details?: PageDetails): this | null {
    super.parse(details);
    // The text is required, while a missing image key passes as an empty string.
    if (!details || !this.text) return null;
    this.imageKey = textOf(details, 'image_key');
    return this;
  }

  build(game: Game): Page[] {
    return [new JokePage(game, this.text, this.isFinalPageOfActivity, this.imageKey)];
  }
}

export class JokePage extends Page {
  override layoutType = LayoutType.JOKE_PAGE;

  constructor(game: Game, text: string | undefined, isFinalPageOfActivity: boolean, pictureTag: string) {
    super(game, ActivityType.JOKE, PageType.CORNER, 'questions.joke.title', text, isFinalPageOfActivity);
    this.add(bookPicture(game, pictureTag, 0.9, 0.6)).top = game.height * 0.3;
  }

  override addText(game: Game, text: string): void {
    // The base constructor calls this method, so nothing set up by this class exists yet. The flag
    // can be read because `Page` stores it before it adds text.
    const prefix = this.isFinalPageOfActivity ? '' : LocalizationManager.Instance.text('questions.joke.joke_prefix');
    super.addText(game, prefix + text, 0.9, 0.185);
    this.text!.centerY = game.height * 0.23;
  }
}
