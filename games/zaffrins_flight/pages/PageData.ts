import type { Game } from 'engine/Game';
import type { PageDetails } from 'games/zaffrins_flight/model/BookData';
import type { Page } from 'games/zaffrins_flight/pages/Page';

/** One parsed page of the book's content; builds new views for every showing. */
export abstract class PageData {
  /** Phrase key of the main text. */
  text?: string;
  /** Phrase key of the title. */
  titleString?: string;
  isFinalActivityPage = true;
  /** An `ActivityType` value. */
  activityType?: string;
  setID?: number;
  themeID?: string;

  /** Null when the details lack what the page needs. */
  parse(details?: PageDetails): this | null {
    if (details) {
      this.text = textOf(details, 'text_key');
      this.titleString = textOf(details, 'title_key');
      this.activityType = details.activity_type as string | undefined;
      this.isFinalActivityPage = details.is_final_activity_page !== false;
    }
    this.setID = 0;
    this.themeID = '';
    return this;
  }

  abstract build(game: Game): Page[];

  /** Clicking this page away completes the activity. */
  get isFinalPageOfActivity(): boolean {
    return this.isFinalActivityPage;
  }
  set isFinalPageOfActivity(value: boolean) {
    this.isFinalActivityPage = value;
  }
}

/** The text under a key, empty when there is none. */
export function textOf(details: PageDetails, key: string): string {
  const value = details[key];
  return typeof value === 'string' ? value : '';
}
