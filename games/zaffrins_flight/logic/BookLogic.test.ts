/*
 * Checks the order in which the book offers its pages. Each test seats a party from a saved
 * record, changes flags on the controller or the state, and compares the class name of the first
 * page in the sequence that comes next. Asking for a sequence has effects of its own, so the order
 * of the calls is part of each test. The clock stands still unless a test moves it.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Park } from 'corvail-common/enum/Park';
import { BookLogic } from 'games/zaffrins_flight/logic/BookLogic';
import { MinigamePromptStatus, MinigameSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/MinigameSequenceController';
import trinkets from 'games/zaffrins_flight/assets/json/sprells-trinkets.json';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';
import { seatParty } from 'games/zaffrins_flight/testing/party';

const QUESTIONS = [1, 2].map((setID) => ({ setID, themeID: 'food', type: 'OPEN_QUESTION', details: { text_key: 'x' } }));
/**
 * A party past the welcome and the choice of entrance. It leaves out _sessionStarted, with which
 * the question about resuming would come first.
 */
const PLAYING = { _hasSeenIntro: true, _hasSeenIntroSet: true, _selectedQueueType: '1' };
const REMINDER_MS = 480000;

// Only Date is faked, and it starts far above eight minutes, so the first exit prompt isn't held
// back by a last reminder of 0.
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: 1e12 });
});
// The configuration is one shared instance, so a park set by one test would otherwise reach the
// next.
afterEach(() => {
  vi.useRealTimers();
  ZaffrinConfig.Instance.park = Park.EMX;
});

/**
 * The trinkets are loaded before the first sequence is asked for, because the exit prompt depends
 * on whether the hunt is finished.
 */
function sitDown(saved: object, park: string = Park.EMX) {
  const party = seatParty(saved);
  ZaffrinConfig.Instance.park = park;
  party.controller.parkPrefix = park === Park.TVQ ? 'tvq' : 'emx';
  party.controller.sprellsTrinketsSequenceController.init(trinkets);
  const logic = new BookLogic(QUESTIONS);
  const next = () => logic.getNextSequence()[0].constructor.name;
  return { ...party, logic, next };
}

it('begins a new game with the welcome, the entrance where there are two, and the first activity', () => {
  const first = sitDown({});
  expect(first.next()).toBe('TextPicTextPageData');
  expect([first.state.hasSeenIntro, first.state.sessionStarted]).toEqual([true, true]);
  expect(first.next()).toBe('QueueSelectionPageData');
  // Without a choice the selection page would come again, as the logic tests for undefined.
  first.state.selectedQueueType = '2';
  expect(first.next()).toBe('OpenQuestionPageData');

  const second = sitDown({}, Park.TVQ);
  expect([second.next(), second.next()]).toEqual(['TextPicTextPageData', 'OpenQuestionPageData']);
});

// Asking alone doesn't settle the question: it comes back until the flag is cleared. The welcome
// is then skipped as seen, and the missing entrance is next.
it('first asks a party whose game was left in its middle', () => {
  const { next, controller } = sitDown({ _hasSeenIntro: true, _sessionStarted: true });
  expect([next(), next()]).toEqual(['ResumePromptPageData', 'ResumePromptPageData']);
  controller.shouldPromptToResume = false;
  expect(next()).toBe('QueueSelectionPageData');
});

// Three sets since the last prompt make the offer of a drawing due. A confirmed exit then goes
// before the accepted drawing, which is still waiting once the exit is withdrawn and is used up
// after one showing.
it('comes to its end before anything that is on offer', () => {
  const { next, controller, logic } = sitDown(PLAYING);
  logic.minigameSequenceController.setsSinceLastPrompt = 3;
  MinigameSequenceController.confirmedMinigamePrompt = MinigamePromptStatus.NOT_ASKED;
  expect(next()).toBe('DrawingTitlePageData');
  MinigameSequenceController.confirmedMinigamePrompt = MinigamePromptStatus.ACCEPTED;
  controller.exitConfirmed = true;
  expect(next()).toBe('LoadInstructionsPageData');
  controller.exitConfirmed = false;
  expect([next(), next()]).toEqual(['DrawingIntroPageData', 'OpenQuestionPageData']);
});

describe('the question whether the ride begins', () => {
  it('needs the second resort, the host, the room and four activities, and comes again only after eight minutes', () => {
    const { next, controller, logic, state } = sitDown(PLAYING, Park.TVQ);
    const play = (activities: number) => {
      for (let i = 0; i < activities; i++) logic.completedActivity();
    };
    // Three activities are one too few, though the host and the room are ready.
    play(3);
    controller.exitTriggered = true;
    controller.reachedTrinketRoom = true;
    expect(next()).toBe('OpenQuestionPageData');
    // The fourth meets the count, so from here the room and then the park are what holds the
    // prompt back. The count stays at four, for it is reset only when the prompt is shown.
    play(1);
    controller.reachedTrinketRoom = false;
    expect(next()).toBe('OpenQuestionPageData');
    controller.reachedTrinketRoom = true;
    ZaffrinConfig.Instance.park = Park.EMX;
    expect(next()).toBe('OpenQuestionPageData');
    ZaffrinConfig.Instance.park = Park.TVQ;
    expect([next(), next()]).toEqual(['ExitPromptPageData', 'OpenQuestionPageData']);

    play(4);
    // Exactly eight minutes is still too early, since the comparison is strict; one millisecond
    // more is enough.
    vi.setSystemTime(Date.now() + REMINDER_MS);
    expect(next()).toBe('OpenQuestionPageData');
    vi.setSystemTime(Date.now() + 1);
    expect(next()).toBe('ExitPromptPageData');
    expect(state.numActivitiesCompleted).toBe(8);
  });

  // The saved record holds every trinket of the hunt, which stands in for reaching the room. The
  // host's trigger is needed all the same.
  it('needs no room from a party that has found everything', () => {
    const { next, controller, logic } = sitDown({ ...PLAYING, _selectedTrinkets: trinkets.tvq.primary_queue.trinkets }, Park.TVQ);
    for (let i = 0; i < 4; i++) logic.completedActivity();
    expect(next()).toBe('OpenQuestionPageData');
    controller.exitTriggered = true;
    expect(next()).toBe('ExitPromptPageData');
  });
});
