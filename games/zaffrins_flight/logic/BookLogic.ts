/*
 * Picks the next sequence of pages by going through a fixed list of questions, of which the first
 * that applies wins: resuming, the welcome, the entrance, the way out, the drawing, and last an
 * ordinary set from the book. What has been seen or chosen is read from the shared game controller
 * and its state, while the counters for the exit prompt live here. Finished activities have to be
 * reported through completedActivity, or the exit prompt never falls due.
 */
import { Park } from 'corvail-common/enum/Park';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { BookSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/BookSequenceController';
import { IntroSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/IntroSequenceController';
import { MinigamePromptStatus, MinigameSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/MinigameSequenceController';
import { OutroSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/OutroSequenceController';
import { ResumeGameSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/ResumeGameSequenceController';
import type { Activity, JSONSequenceData } from 'games/zaffrins_flight/model/BookData';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';

/** Decides what the book shows next, always between two activities. */
export class BookLogic {
  static readonly ACTIVITIES_BETWEEN_CHECK_EXIT_CONFIRM = 4;
  static readonly TIME_BETWEEN_EXIT_REMINDERS = 480000;
  /**
   * Static, so that it can be reached without an instance; a new BookLogic replaces it.
   */
  static bookSequenceController: BookSequenceController;

  readonly introSequenceController = new IntroSequenceController();
  readonly outroSequenceController = new OutroSequenceController();
  readonly resumeGameSequenceController = new ResumeGameSequenceController();
  readonly minigameSequenceController = new MinigameSequenceController();
  activitiesSinceExitConfirmPrompt = 0;
  /**
   * Holds the moment of the last prompt in milliseconds, not a span. At 0 the first prompt doesn't
   * have to wait.
   */
  timeSinceLastExitReminder = 0;

  constructor(records: readonly JSONSequenceData[]) {
    BookLogic.bookSequenceController = new BookSequenceController(records);
  }

  /**
   * Each call may use up a flag or reset a counter, so call it once per sequence and not to look
   * ahead.
   */
  getNextSequence(): Activity {
    console.log('[BookLogic] getNextSequence()');
    const controller = GameController.Instance;
    const { state } = controller;
    if (this.resumeGameSequenceController.shouldShow()) return this.resumeGameSequenceController.getNextSequence();
    if (!state.hasSeenIntro) {
      // Marked when the pages are handed out, not when they are read, so the next call goes on to
      // the entrance or the book.
      state.hasSeenIntro = true;
      state.sessionStarted = true;
      return this.introSequenceController.getNextSequence();
    }
    if (state.selectedQueueType === undefined && ZaffrinConfig.Instance.park === Park.EMX) {
      return this.introSequenceController.getQueueSelectSequence();
    }
    // Stands before the prompt and the drawing, so a party that has confirmed gets nothing else in
    // between.
    if (controller.exitConfirmed) return this.outroSequenceController.getNextSequence();
    if (this.isExitPromptDue()) {
      // Both limits start anew when the prompt is shown, whatever the answer: the next one needs
      // four more activities and more than eight minutes.
      this.activitiesSinceExitConfirmPrompt = 0;
      this.timeSinceLastExitReminder = Date.now();
      return this.outroSequenceController.getNextSequence();
    }
    if (this.minigameSequenceController.canShowPrompt()) return this.minigameSequenceController.getConfirmationSequence();
    if (MinigameSequenceController.confirmedMinigamePrompt === MinigamePromptStatus.ACCEPTED) {
      // Cleared before the drawing is handed out; otherwise each further call would return the
      // drawing again.
      MinigameSequenceController.confirmedMinigamePrompt = MinigamePromptStatus.DONT_ASK;
      return this.minigameSequenceController.getNextSequence();
    }
    return BookLogic.bookSequenceController.getNextSequence();
  }

  /**
   * Two counts rise together: the first goes back to 0 with each exit prompt, the second goes on
   * in the party's state.
   */
  completedActivity(): void {
    this.activitiesSinceExitConfirmPrompt += 1;
    GameController.Instance.state.numActivitiesCompleted += 1;
  }

  private isExitPromptDue(): boolean {
    const { exitTriggered, reachedTrinketRoom, sprellsTrinketsSequenceController: hunt } = GameController.Instance;
    return (
      // Only there is its photo, but the record may be read elsewhere.
      ZaffrinConfig.Instance.park === Park.TVQ &&
      exitTriggered &&
      // Nobody asks a party for the room that has found everything on an earlier launch.
      (reachedTrinketRoom || hunt.hasFinishedSP) &&
      this.activitiesSinceExitConfirmPrompt >= BookLogic.ACTIVITIES_BETWEEN_CHECK_EXIT_CONFIRM &&
      Date.now() > this.timeSinceLastExitReminder + BookLogic.TIME_BETWEEN_EXIT_REMINDERS
    );
  }
}
