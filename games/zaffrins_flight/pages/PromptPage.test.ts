/*
 * Plays the book from a saved state up to the pages that ask the party something, and taps the
 * answers as players would. openBook launches the game with a given save and runs it until pages
 * can be answered; the tests then tap by text or picture key and compare what is on screen, what
 * the host was told and what the controller holds. Several tests feed the state saved by one
 * launch into the next, with the clock moved in between, to imitate a later ride. Bracketed names
 * such as book['logic'] reach members that plain property access would not allow.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { Game } from 'engine/Game';
import { addPicture } from 'engine/testing';
import trinkets from 'games/zaffrins_flight/assets/json/sprells-trinkets.json';
import { BookLogic } from 'games/zaffrins_flight/logic/BookLogic';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { ExitPromptPageData } from 'games/zaffrins_flight/pages/ExitPromptPageData';
import { ResumePromptPage } from 'games/zaffrins_flight/pages/ResumePromptPageData';
import { BookState } from 'games/zaffrins_flight/state/BookState';
import { launchBook, onScreen, tapOn, type Launch, type LaunchOptions } from 'games/zaffrins_flight/testing';

const SLIDE_MS = 600;
/**
 * 1,800,000 ms; 48 of them make the 86,400,000 ms of DAY.
 */
const HALF_AN_HOUR = 30 * 60_000;
const DAY = 48 * HALF_AN_HOUR;
/**
 * A function, so that each test gets its own object and its own trinket list, and no launch can
 * alter the save of another.
 */
const played = () => ({
  _hasSeenIntro: true, _hasSeenIntroSet: true, _selectedQueueType: '1', _currentSetID: 7, _currentActivityIndex: 1,
  _numVisits: 2, _selectedTrinkets: ['found'],
});

/** What is tapped on these pages, and what they are laid out by. */
const PICTURES = [
  ['outro_background', 1080, 600], ['button-large', 949, 171, 2], ['button-medium', 560, 158, 4], ['dialog-button-positive', 510, 176],
  ['dialog-button-negative', 510, 176], ['queue-1', 1026, 712], ['queue-2', 1026, 712], ['tvq-merge', 1026, 740],
] as const;

/** Plays on until the first page can be answered. */
async function openBook(options: LaunchOptions): Promise<Launch & { book: BookState }> {
  const launch = launchBook(options);
  const { game } = launch;
  // The pictures are put in when loading completes, before the pages that are laid out by their
  // sizes get built.
  game.load.onComplete.add(() => {
    for (const [key, width, height, frames] of PICTURES) addPicture(game, key, width, height, frames);
  });
  // Runs in steps of 100 ms until the current state is the book and its pages take input. There is
  // no limit here: a book that never gets that far ends in the test runner's timeout.
  for (;;) {
    const book = game.state.current;
    if (book instanceof BookState && book['canInteractWithPages']) return { ...launch, book };
    await game.run(100);
  }
}

beforeEach(() => {
  // Only Date is faked, so promises and timers go on as usual while setSystemTime decides how much
  // time lies between two launches.
  vi.useFakeTimers({ toFake: ['Date'], now: 1e12 });
});
afterEach(() => {
  vi.useRealTimers();
});

const actions = (host: Launch['host']): unknown[] => host.analyticsActionObjectLog.mock.calls.map(([action]) => action);
const states = (host: Launch['host']): unknown[] => host.analyticsStateLog.mock.calls.map(([path]) => path);
/**
 * The state the host was last asked to save, sent through JSON so that the next launch shares no
 * objects with this one and undefined fields drop out. If nothing was saved, the parse throws and
 * the test fails.
 */
const storedBy = (host: Launch['host']) => JSON.parse(JSON.stringify(host.gameStateSave.mock.lastCall?.[1])) as object;
/** Long enough for an answered page to turn by itself. */
const letTurn = (game: Game): Promise<void> => game.run(1500);

describe('the question whether to resume', () => {
  // The party is Ada, Bo and Cy. The same three in another order are no new group, but one player
  // fewer, one more or one exchanged makes it new. An empty list names nobody, so it counts as the
  // same group.
  it.each([
    { earlier: ['Cy', 'Ada', 'Bo'], isNew: false },
    { earlier: ['Ada', 'Bo'], isNew: true },
    { earlier: ['Ada', 'Bo', 'Cy', 'Di'], isNew: true },
    { earlier: ['Ada', 'Bo', 'Di'], isNew: true },
    { earlier: [], isNew: false },
  ])('names the earlier players $earlier to others only', async ({ earlier, isNew }) => {
    const { game, host } = await openBook({ party: ['Ada', 'Bo', 'Cy'], saved: { ...played(), _sessionStarted: true, _playerNames: [...earlier] } });
    // The names are shown as one text with a line for each, hence the join.
    expect(onScreen(game, earlier.join('\n')) !== undefined).toBe(isNew);
    expect(states(host)).toContain(`content/game/inqueue/resume${isNew ? '/newgroup' : ''}`);
    expect(ResumePromptPage.METRIC_LABEL).toBe(isNew ? 'NewGroup' : 'SameGroup');
  });

  it('lets a party that changes its mind go on as before', async () => {
    const { game, host } = await openBook({ saved: { ...played(), _sessionStarted: true, _playerNames: ['Ada', 'Bo'] } });
    await tapOn(game, 'resume.no', SLIDE_MS);
    await tapOn(game, 'resume.confirm_dialog.no', SLIDE_MS);
    await tapOn(game, 'resume.yes');
    await letTurn(game);
    expect(onScreen(game, 'resume.yes')).toBeUndefined();
    // The first NO goes through the question's loop once: it is reported, taken back in the
    // dialog, and the same ribbons then accept YES. The trinkets found earlier are still there.
    expect(actions(host)).toEqual(['Exit', 'Exit_Cancel', 'ContinueGame']);
    expect(GameController.Instance.state.selectedTrinkets).toEqual(['found']);
  });

  it('leads a party that has lit the lantern to the last page', async () => {
    // With the lantern among the trinkets, YES sets exitConfirmed, so the book goes to its end
    // instead of on with the activities.
    const { game } = await openBook({ saved: { ...played(), _selectedTrinkets: ['emx_sp_lantern'], _sessionStarted: true, _playerNames: ['Ada', 'Bo'] } });
    await tapOn(game, 'resume.yes');
    await letTurn(game);
    expect(onScreen(game, 'load_illustration')).toBeDefined();
  });

  it.each([
    { when: 'on the same ride', pause: 0, isAsked: true },
    { when: 'on the next one', pause: HALF_AN_HOUR, isAsked: false },
  ])('asks a party that had reached the end of the queue whether it is there, without the hunt, $when: $isAsked', async ({ pause, isAsked }) => {
    const underWay = { resort: 'tollinWorld', saved: { ...played(), _sessionStarted: true, _playerNames: ['Ada', 'Bo'] } };
    const { host, raise } = await openBook(underWay);
    // The eject reaches the first launch while its question is still open; the state saved by then
    // is what the second launch starts from.
    raise(OrblyAPI.gameEvents.GAME_EJECT);
    vi.setSystemTime(Date.now() + pause);
    const { game, book } = await openBook({ ...underWay, saved: storedBy(host) });
    await tapOn(game, 'resume.yes');
    await letTurn(game);
    const logic = book['logic'];
    // Completes as many activities as have to lie between two exit questions, so that the next
    // sequence is one where the question is due.
    for (let i = 0; i < BookLogic.ACTIVITIES_BETWEEN_CHECK_EXIT_CONFIRM; i++) logic.completedActivity();
    expect(logic.getNextSequence()[0] instanceof ExitPromptPageData).toBe(isAsked);
  });

  it('leads a party that boards at its lantern, ride after ride, to another entrance, hunt and lantern', async () => {
    const { primary_queue, secondary_queue } = trinkets.emx;
    let saved: object = {
      ...played(), _sessionStarted: true, _playerNames: ['Ada', 'Bo'], _savedAt: Date.now(),
      _selectedTrinkets: [...primary_queue.trinkets, ...secondary_queue.trinkets.slice(0, 6), 'emx_sp_lantern'],
    };
    // The pauses add up, as each starts from the time the one before had reached. The save begins
    // with entrance 1, so the expected entrances alternate: 2 after half an hour, 1 after a
    // further day, 2 after a further year.
    for (const [pause, entrance] of [[HALF_AN_HOUR, '2'], [DAY, '1'], [365 * DAY, '2']] as const) {
      vi.setSystemTime(Date.now() + pause);
      const { game, book, host } = await openBook({ saved });
      await tapOn(game, 'resume.yes');
      await letTurn(game);
      await tapOn(game, `queue-${entrance}`, 400);
      await tapOn(game, 'button.continue', SLIDE_MS);
      await tapOn(game, 'queue_select.confirm_dialog.yes');
      await letTurn(game);
      expect(onScreen(game, 'page-corner')).toBeDefined();
      // At entrance 2 the hunt may interrupt the book straight away, at entrance 1 not yet.
      expect(GameController.Instance.sprellsTrinketsSequenceController.canInterrupt()).toBe(entrance === '2');

      // Goes straight to the hunt and reports the lantern's reveal as complete, without finding
      // things first. Neither call is awaited; the runs after them give each its time.
      void book['spPage'].show();
      await game.run(2000);
      void book['spPage']['lanternPage'].triggerGroup.lanternRevealComplete();
      await game.run(1000);
      saved = storedBy(host);

      // The same save opened again without a pause leads to the last page. Only a pause, as at the
      // top of the loop, brings back the choice of the entrance.
      const again = await openBook({ saved });
      await tapOn(again.game, 'resume.yes');
      await letTurn(again.game);
      expect(onScreen(again.game, 'load_illustration')).toBeDefined();
      expect(again.host.grantAchievementToPlayers.mock.calls.map(([id]) => id)).toEqual(['zaffrinsFlightEMX-zaffrinReadyToFly']);
    }
  });

  it('leads a party that starts again to the welcome', async () => {
    const { game, host } = await openBook({ saved: { ...played(), _exitTriggered: true, _sessionStarted: true, _playerNames: ['Ada', 'Bo'] } });
    await tapOn(game, 'resume.no', SLIDE_MS);
    await tapOn(game, 'resume.confirm_dialog.yes', SLIDE_MS);
    await letTurn(game);
    expect(onScreen(game, 'pic_oddmere')).toBeDefined();
    expect(actions(host)).toEqual(['Exit', 'Exit_Confirm']);
    // A new visit for the host.
    const visits = (timings: typeof host.analyticsTimedActionStart) => timings.mock.calls.filter(([key]) => key === 'OffToOddmere').length;
    // Starting again ends the running visit and begins a new one, once each. A second start or end
    // would show here as a 2.
    expect([visits(host.analyticsTimedActionStart), visits(host.analyticsTimedActionEnd)]).toEqual([1, 1]);
    const { state } = GameController.Instance;
    // The visits go from 2 to 3 and survive the reset, while trinkets, entrance and the mark of
    // the queue's end are cleared.
    expect([state.numVisits, state.selectedTrinkets, state.selectedQueueType, state.exitTriggered]).toEqual([3, [], undefined, false]);
    // Its line is the old one until it chooses, and no longer.
    const lines = host.analyticsStateLog.mock.calls.map(([, data]) => (data as Record<string, unknown>)['line.type']);
    expect([lines[0], lines.at(-1)]).toEqual(['A', 'N/A']);
  });
});

describe('the choice of the entrance', () => {
  it('keeps what was tapped last, and can be changed until it is confirmed', async () => {
    const { game, host } = await openBook({ saved: { _hasSeenIntro: true } });
    expect(onScreen(game, 'button.continue')).toBeUndefined();
    // 400 ms outlast the 350 ms in which the continue button fades in.
    await tapOn(game, 'queue-2', 400);
    await tapOn(game, 'button.continue', SLIDE_MS);
    expect(onScreen(game, /^You chose the left side entrance/)).toBeDefined();
    await tapOn(game, 'queue_select.confirm_dialog.no', SLIDE_MS);
    await tapOn(game, 'queue-1', 100);
    await tapOn(game, 'queue-2', 100);
    await tapOn(game, 'queue-1', 100);
    await tapOn(game, 'button.continue', SLIDE_MS);
    expect(onScreen(game, /^You chose the front entrance/)).toBeDefined();
    await tapOn(game, 'queue_select.confirm_dialog.yes');
    await letTurn(game);
    expect(onScreen(game, 'queue-1')).toBeUndefined();
    expect(GameController.Instance.state.selectedQueueType).toBe('1');
    // Each tap on a photo is reported, also one that is corrected later. The second question gets
    // its YES for the photo tapped last, so entrance 1 is stored.
    expect(actions(host)).toEqual([
      'Declare_LineB', 'Declare_No', 'Declare_LineA', 'Declare_LineB', 'Declare_LineA', 'Declare_Yes',
    ]);
  });
});

describe('the question whether the party has arrived', () => {
  async function askAtTheEnd(height?: number): Promise<Launch> {
    const launch = await openBook({ resort: 'tollinWorld', saved: played(), height });
    const { game, book } = launch;
    // Jumps to the closing sequence without playing the activities before it.
    book['createNextPageSequence'](book['logic'].outroSequenceController.getNextSequence());
    await game.run(600);
    const shown = book['currentPageView'];
    // Turns pages until another page than the one first shown is current and the photo is on
    // screen; both have to hold before the answers are tapped.
    while (book['currentPageView'] === shown || !onScreen(game, 'tvq-merge')) {
      book['currentPageView']?.onPageClicked.dispatch();
      await game.run(200);
    }
    await game.run(600);
    return launch;
  }

  it('goes on with the book after a NO, also on second thoughts', async () => {
    const { game, host } = await askAtTheEnd();
    await tapOn(game, 'outro.confirm_page.yes', SLIDE_MS);
    await tapOn(game, 'dialog-button-negative', SLIDE_MS);
    await tapOn(game, 'outro.confirm_page.no');
    await letTurn(game);
    expect(onScreen(game, 'tvq-merge')).toBeUndefined();
    expect(GameController.Instance.exitConfirmed).toBe(false);
    // The YES that was taken back in the dialog leaves no report; only the final answer does.
    expect(actions(host)).toEqual(['Declare_No']);
  });

  it('leads from a confirmed YES to the end page, where the host has nothing to announce any more', async () => {
    const { game, host, raise } = await askAtTheEnd();
    await tapOn(game, 'outro.confirm_page.yes', SLIDE_MS);
    await tapOn(game, 'dialog-button-positive');
    await letTurn(game);
    expect(onScreen(game, 'load_illustration')).toBeDefined();
    expect(actions(host)).toEqual(['Declare_Yes']);
    raise(OrblyAPI.gameEvents.GAME_EJECT);
    // After a confirmed YES the eject no longer marks the end of the queue as reached, so
    // exitTriggered stays false.
    expect(GameController.Instance.state.exitTriggered).toBe(false);
  });

  // The width follows the height: 1440 is three quarters of 1920, and 729 is three quarters of
  // 972.
  it.each([[1920, 972], [1440, 729]])('has a smaller photo on squarer screens: %i high, %i wide', async (height, width) => {
    const { game } = await askAtTheEnd(height);
    expect(onScreen(game, 'tvq-merge')!.width).toBeCloseTo(width);
  });
});
