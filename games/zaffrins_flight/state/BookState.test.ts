/*
 * Plays the book's state in a launched game, from saved states that put the party at a chosen
 * point, and checks what is on the screen, what the host was told and which page is current. The
 * tests advance the game by milliseconds, so a short run looks into the middle of a movement and a
 * long one at its end. They cover the opening, the order and turning of pages, the hunt after a
 * finished set, and the ways out of the game. Bracket access reaches private members of the state.
 */
import { describe, expect, it, vi } from 'vitest';
import { Park } from 'corvail-common/enum/Park';
import { tap } from 'engine/testingInput';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { MinigamePrompt, MinigamePromptStatus } from 'games/zaffrins_flight/logic/sequence-controllers/MinigamePrompt';
import { BookState } from 'games/zaffrins_flight/state/BookState';
import { launchBook, onScreen, openBook, tapOn, turnPage, type Launch } from 'games/zaffrins_flight/testing';

/** A party between two activities: the next one is the last of its set. */
const LAST_OF_SET = { _hasSeenIntro: true, _hasSeenIntroSet: true, _selectedQueueType: '1', _currentSetID: 28, _currentActivityIndex: 2 };
/** The next activity has an instruction page and a page to play on. */
const TWO_PAGES = { ...LAST_OF_SET, _currentSetID: 7 };
/**
 * Leaves out the room's name, which differs between the resorts.
 */
const ROOM_QUESTION = /^Have you entered/;

/**
 * The first argument of each recorded call, in the order of the calls.
 */
const actions = (host: Launch['host']) => host.analyticsActionObjectLog.mock.calls.map(([action]) => action as unknown);

describe('the opening', () => {
  it('lets no finger reach the first page, which then turns at the first tap', async () => {
    const { game } = launchBook();
    const book = () => game.state.current as BookState;
    // Before a page is shown, the first one waiting counts. Until the book is the current state
    // there is none.
    const firstPage = () => (book() instanceof BookState ? book()['currentPageView'] ?? book()['currentPageViews'][0] : undefined);
    while (!firstPage()) await game.run(100);
    const first = firstPage()!;
    // Keeps tapping at the page's corner and at the quit ribbon until the book accepts input;
    // neither tap may have an effect.
    while (!book()['canInteractWithPages']) {
      tap(game, { x: 1040, y: 1880 });
      tap(game, { x: 960, y: 40 });
      await game.run(100);
    }
    // A tap that got through would have turned to another page or brought up the question.
    expect(book()['currentPageView']).toBe(first);
    expect(onScreen(game, 'Are you sure?')).toBeUndefined();
    await game.run(600);
    await turnPage(game);
    expect(first.exists).toBe(false);
    expect(onScreen(game, /^Select the entrance/)).toBeDefined();
  });
});

describe('the pages', () => {
  it('lie in their order and know it', async () => {
    const { game, book } = await openBook({ saved: TWO_PAGES });
    const shown = book['currentPageView']!;
    const [next] = book['currentPageViews'];
    expect([shown.pageIndexWithinActivity, next.pageIndexWithinActivity]).toEqual([0, 1]);
    // Later children are drawn over earlier ones, so the shown page comes last and covers the
    // next.
    expect(book['pageGroup'].children).toEqual([next, shown]);
    await game.run(600);
    await turnPage(game);
    expect(book['currentPageView']).toBe(next);
  });

  it('feel nothing while one of them turns, and neither do the ribbons', async () => {
    const { game, book } = await openBook({ saved: TWO_PAGES });
    const [next] = book['currentPageViews'];
    await game.run(600);
    // Runs for just 50 ms, so the turn is still under way when the tapping starts.
    await turnPage(game, 50);
    for (let i = 0; i < 8; i++) {
      tap(game, { x: 1040, y: 1880 });
      tap(game, { x: 960, y: 40 });
      await game.run(50);
    }
    await game.run(1500);
    // Had a tap counted, a second turn would have moved the book past this page.
    expect(book['currentPageView']).toBe(next);
    expect(onScreen(game, 'Are you sure?')).toBeUndefined();
  });
});

describe('a finished set', () => {
  it('brings the hunt and its ribbon, and makes way for the drawing game', async () => {
    const { game, book } = await openBook({ saved: LAST_OF_SET });
    await game.run(600);
    const { trinketsButton } = book['spPage'];
    expect(trinketsButton.visible).toBe(false);
    // Stops early in the change: the ribbon is already visible but still fully transparent, and
    // the longer run below lets it fade in.
    await turnPage(game, 450);
    expect([trinketsButton.visible, trinketsButton.alpha]).toEqual([true, 0]);
    await game.run(1500);
    expect(trinketsButton.alpha).toBe(1);
    expect(onScreen(game, ROOM_QUESTION)).toBeDefined();
    // The drawing game may now be offered, unlike after the introduction, where the status is
    // `DONT_ASK`.
    expect(MinigamePrompt.status).toBe(MinigamePromptStatus.NOT_ASKED);
  });

  it.each([
    { party: 'found everything on an earlier launch', optedOut: false, ribbon: true },
    { party: 'ended the hunt in this run', optedOut: true, ribbon: false },
  ])('brings only the ribbon, if at all, to a party that $party', async ({ optedOut, ribbon }) => {
    const { game, book } = await openBook({ saved: LAST_OF_SET });
    const { state, sprellsTrinketsSequenceController: hunt } = GameController.Instance;
    // Both conditions are set after the book has opened, so they have to be looked at when the set
    // ends, not at launch. One row ends the hunt by its flag, the other marks each trinket as
    // found.
    if (optedOut) hunt.hasOptedOutOfSP = true;
    else for (const trinket of hunt.sprellsTrinketsRawData.trinkets) state.setTrinketValue(trinket, true);
    await game.run(600);
    await turnPage(game, 2000);
    expect(book['spPage'].trinketsButton.visible).toBe(ribbon);
    // The hunt has not come down: its lower edge is still in the upper half of the screen.
    expect(book['spPage'].bottom).toBeLessThan(game.height / 2);
  });

  it('of the introduction leaves the drawing game alone', async () => {
    const { game } = await openBook({ saved: { ...LAST_OF_SET, _currentSetID: 1, _currentActivityIndex: 3 } });
    await game.run(600);
    await turnPage(game);
    expect(MinigamePrompt.status).toBe(MinigamePromptStatus.DONT_ASK);
  });
});

describe('the hunt', () => {
  // Finishes a set and runs long enough for the hunt to have come down and take taps.
  async function openHunt() {
    const launch = await openBook({ saved: LAST_OF_SET });
    await launch.game.run(600);
    await turnPage(launch.game, 4000);
    return launch;
  }

  it('keeps the book out of reach, and is remembered until the room is reached', async () => {
    // Fakes just the intervals, which drive the swinging arrow; other timers stay real.
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
    const { game, book } = await openHunt();
    const page = book['currentPageView'];
    tap(game, { x: 960, y: 40 });
    await game.run(500);
    expect(onScreen(game, 'Are you sure?')).toBeUndefined();

    await tapOn(game, 'sprells_trinkets.confirm_page.no');
    // Goes in steps of 20 ms, so that the button is tapped almost as soon as it exists.
    while (!onScreen(game, 'dialog-button-positive')) await game.run(20);
    // Unread: the button is still on its way.
    await tapOn(game, 'dialog-button-positive', 2000);
    const arrow = onScreen(game, 'arrow-corner')!;
    // Each step of 750 ms moves the arrow once: it reads 0, then 15, then 0 degrees again.
    const swings = [1, 2, 3].map(() => {
      vi.advanceTimersByTime(750);
      return Math.round(arrow.angle);
    });
    expect(swings).toEqual([0, 15, 0]);
    // With the reminder open, the attempt to turn leaves the same page in place.
    await turnPage(game);
    expect(book['currentPageView']).toBe(page);
    await tapOn(game, 'dialog-button-positive', 1000);
    expect(onScreen(game, 'arrow-corner')).toBeUndefined();

    // The ribbon brings the hunt back. After the answer yes, another tap on it no longer leads to
    // the reminder, and the page can turn at last.
    tap(game, book['spPage'].trinketsButton);
    await game.run(4000);
    await tapOn(game, 'sprells_trinkets.confirm_page.yes', 2000);
    tap(game, book['spPage'].trinketsButton);
    await game.run(2000);
    expect(onScreen(game, 'arrow-corner')).toBeUndefined();
    await turnPage(game);
    expect(page?.exists).toBe(false);
    vi.useRealTimers();
  });

  it.each([[Park.EMX, 'building'], [Park.TVQ, 'bedroom']])('names the room of %s in its question and in the reminder', async (resort, room) => {
    const { game } = await openBook({ resort, saved: LAST_OF_SET });
    await game.run(600);
    await turnPage(game, 4000);
    expect(onScreen(game, `Have you entered the ${room}?`)).toBeDefined();
    await tapOn(game, 'sprells_trinkets.confirm_page.no', 2000);
    expect(onScreen(game, new RegExp(`^When you enter the ${room},`))).toBeDefined();
  });

  // The count comes from the saved plays. With 1 the ribbon stands there at full opacity without
  // fading in; with 0 it is neither visible nor opaque.
  it.each([{ met: 0, ribbon: false }, { met: 1, ribbon: true }])('shows its ribbon at once after a relaunch only if this ride has met it: $met times', async ({ met, ribbon }) => {
    const { game, book } = await openBook({ saved: { ...TWO_PAGES, _activityPlays: { Trinkets: met } } });
    await game.run(600);
    const { trinketsButton } = book['spPage'];
    expect([trinketsButton.visible, trinketsButton.alpha]).toEqual([ribbon, Number(ribbon)]);
  });

  it('leads from the finale straight to the end page, which closes the game without a question', async () => {
    const { game, book, host } = await openHunt();
    // Puts more pages in line, so that there is something for the finale to drop.
    book['createNextPageSequence'](book['logic'].introSequenceController.getNextSequence());
    // A copy, so that the pages can still be examined after the book has let go of them.
    const dropped = [...book['currentPageViews']];
    // Set before the hunt is hidden, since its going is what leads on to the end page.
    GameController.Instance.exitConfirmed = true;
    void book['spPage'].hide();
    await game.run(3000);
    expect(dropped.map((page) => page.exists)).toEqual(dropped.map(() => false));
    expect(onScreen(game, 'load_illustration')).toBeDefined();
    // The end page is the last one: trying to turn it leaves it where it is.
    await turnPage(game);
    expect(onScreen(game, 'load_illustration')).toBeDefined();

    // A run of 100 ms is enough, because no dialog comes between the tap and the closing.
    await tapOn(game, 'button-corner-red', 100);
    expect(actions(host).at(-1)).toBe('Exit');
    expect(host.closeGame).toHaveBeenCalledTimes(1);
  });
});

describe('the quit ribbon', () => {
  it.each([
    { answer: 'quit.no', reported: ['Exit', 'Exit_Cancel'], closed: 0 },
    { answer: 'quit.yes', reported: ['Exit', 'Exit_Confirm'], closed: 1 },
  ])('asks first: $answer', async ({ answer, reported, closed }) => {
    const { game, book, host } = await openBook();
    const page = book['currentPageView'];
    await game.run(600);
    // Forgets what was reported during the opening, so the comparison below sees the ribbon's
    // reports alone.
    host.analyticsActionObjectLog.mockClear();
    await tapOn(game, 'button-corner-red', 600);
    await tapOn(game, answer, 1500);
    expect(actions(host)).toEqual(reported);
    expect(host.closeGame).toHaveBeenCalledTimes(closed);
    expect(onScreen(game, 'Are you sure?')).toBeUndefined();
    // Neither answer turns the page that lay beneath the question.
    expect(book['currentPageView']).toBe(page);
  });

  it('closes the game within two seconds even when the host is silent', async () => {
    // The host's promise never settles, so closing can't depend on its answer.
    const { game, host } = await openBook({ host: { analyticsTimedActionEnd: () => new Promise(() => {}) } });
    await game.run(600);
    await tapOn(game, 'button-corner-red', 600);
    // Runs 100 ms past the limit of two seconds, and the game must have been closed once by then.
    await tapOn(game, 'quit.yes', 2100);
    expect(host.closeGame).toHaveBeenCalledTimes(1);
  });
});
