import type { PageData } from 'games/zaffrins_flight/pages/PageData';

/** One activity as the content file holds it. */
export interface JSONSequenceData {
  setID?: number;
  themeID?: string;
  /** A `LayoutType` value. */
  type: string;
  details?: PageDetails;
}

/** What a page's layout reads; each layout has keys of its own. */
export type PageDetails = Record<string, unknown>;

/** The pages of one activity, in order. */
export type Activity = PageData[];

/** The activities that are played as a whole, in order. */
export type ActivitySet = Activity[];

/** Theme id to set id to set. */
export type Book = Map<string, Map<number, ActivitySet>>;
