import type { Activity } from 'games/zaffrins_flight/model/BookData';

/** One kind of the book's content. */
export interface ISequenceController {
  /** A new list that is the caller's own. */
  getNextSequence(): Activity;
}
