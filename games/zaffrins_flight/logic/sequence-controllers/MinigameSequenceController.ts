/*
 * Decides whether the drawing game may be offered, and builds the pages for the offer and for the
 * game itself. The status and the time of the last display sit in the shared MinigamePrompt
 * object, while the count of sets belongs to the instance. canShowPrompt combines the three
 * without changing them, so callers have to keep them up to date.
 */
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import type { ISequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/ISequenceController';
import { MinigamePrompt, MinigamePromptStatus } from 'games/zaffrins_flight/logic/sequence-controllers/MinigamePrompt';
import type { Activity } from 'games/zaffrins_flight/model/BookData';
import { DrawingIntroPageData } from 'games/zaffrins_flight/pages/DrawingIntroPageData';
import { DrawingPageData } from 'games/zaffrins_flight/pages/DrawingPageData';
import { DrawingTitlePageData } from 'games/zaffrins_flight/pages/DrawingTitlePage';

export { MinigamePromptStatus };

/** Offers the drawing game between the book's sets and hands out its turns. */
export class MinigameSequenceController implements ISequenceController {
  static readonly SETS_BETWEEN_PROMPT_THRESHOLD = 2;

  /**
   * Starts at the threshold, and the check asks for more than that, so going from 2 to 3 is enough
   * for the first offer.
   */
  setsSinceLastPrompt = MinigameSequenceController.SETS_BETWEEN_PROMPT_THRESHOLD;
  readonly maxPromptFrequencyMs = 300000;

  static get confirmedMinigamePrompt(): MinigamePromptStatus {
    return MinigamePrompt.status;
  }
  static set confirmedMinigamePrompt(status: MinigamePromptStatus) {
    MinigamePrompt.status = status;
  }

  /** Wall-clock time of the last LATER or the end of the last game; 0 means never. */
  static get lastGameDisplay(): number {
    return MinigamePrompt.lastGameDisplay;
  }
  static set lastGameDisplay(time: number) {
    MinigamePrompt.lastGameDisplay = time;
  }

  canShowPrompt(): boolean {
    const { status, lastGameDisplay } = MinigamePrompt;
    // All three conditions must hold. The pause is strict: after a display at 1000000 the offer is
    // possible from 1300001 on.
    return (
      this.setsSinceLastPrompt > MinigameSequenceController.SETS_BETWEEN_PROMPT_THRESHOLD &&
      status === MinigamePromptStatus.NOT_ASKED &&
      (lastGameDisplay === 0 || Date.now() > lastGameDisplay + this.maxPromptFrequencyMs)
    );
  }

  getConfirmationSequence(): Activity {
    const page = new DrawingTitlePageData().parse({});
    return page ? [page] : [];
  }

  /** A turn for every player; the last one ends the game. */
  getNextSequence(): Activity {
    console.log('[MinigameSequenceController] getNextSequence()');
    const { players } = GameController.Instance;
    // Two players give intro, drawing, intro, drawing, with the last drawing marked as final.
    // Without players the list is empty.
    return players.flatMap((_player, index) => {
      const intro = new DrawingIntroPageData();
      const drawing = new DrawingPageData();
      intro.parse({});
      drawing.parse({});
      drawing.isFinalTurnOfGame = index === players.length - 1;
      return [intro, drawing];
    });
  }
}
