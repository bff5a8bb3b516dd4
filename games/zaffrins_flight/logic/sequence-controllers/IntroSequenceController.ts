/*
 * Supplies the two steps that open a new game, each as an activity of its own. The caller asks for
 * the welcome through getNextSequence and for the choice of entrance through
 * getQueueSelectSequence; no state here links the two.
 */
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import type { ISequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/ISequenceController';
import type { Activity } from 'games/zaffrins_flight/model/BookData';
import { QueueSelectionPageData } from 'games/zaffrins_flight/pages/QueueSelectionPageData';
import { TextPicTextPageData } from 'games/zaffrins_flight/pages/TextPicTextPageData';

const WELCOME = {
  text_key: 'book.intro_1_text_1',
  picture: 'pic_oddmere',
  text_bottom_key: 'book.intro_1_text_2',
  is_final_activity_page: false,
};

/** How a new game begins: the welcome, then the choice of the entrance. */
export class IntroSequenceController implements ISequenceController {
  getNextSequence(): Activity {
    // Reported when the sequence is requested, so a second request reports the cutscene again.
    FKAnalyticsManager.Instance.trackState('content/game/inqueue/cutscene', 'Welcome', { [FKAnalyticsManager.CUTSCENE]: 'Welcome' });
    const page = new TextPicTextPageData().parse(WELCOME);
    return page ? [page] : [];
  }

  getQueueSelectSequence(): Activity {
    return [new QueueSelectionPageData()];
  }
}
