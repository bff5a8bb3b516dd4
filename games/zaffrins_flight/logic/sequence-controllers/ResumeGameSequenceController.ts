/*
 * Decides whether a returning party is asked to resume, and builds the page that asks.
 */
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import type { ISequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/ISequenceController';
import type { Activity } from 'games/zaffrins_flight/model/BookData';
import { ResumePromptPageData } from 'games/zaffrins_flight/pages/ResumePromptPageData';

/** Offers to go on with the game that was under way when the app last closed. */
export class ResumeGameSequenceController implements ISequenceController {
  /**
   * Has a side effect: if no session had started, it clears the prompt flag and restarts the
   * game's timing. Later calls then stop at the first check and leave the timing alone. When it
   * returns true the flag stays set, so it keeps returning true until other code clears it.
   */
  shouldShow(): boolean {
    const controller = GameController.Instance;
    if (!controller.shouldPromptToResume) return false;
    if (controller.state.sessionStarted) return true;
    controller.shouldPromptToResume = false;
    void FKAnalyticsManager.Instance.endTiming('OffToOddmere', 'OffToOddmere', 'OffToOddmere', '');
    FKAnalyticsManager.Instance.startTiming('OffToOddmere');
    return false;
  }

  getNextSequence(): Activity {
    const page = new ResumePromptPageData().parse({});
    return page ? [page] : [];
  }
}
