/*
 * Tests the drawing game on three levels. `offerGame` opens a whole book and turns pages until the
 * game is offered, for tests that go through the buttons and the reports. `startDrawing` sets up
 * one drawing page without a book and records strokes as text in place of painting them. The last
 * tests build page sequences directly from their controller. The status in `MinigamePrompt` is
 * static and outlives a test, so it is set anew before an offer is tested.
 */
import { describe, expect, it, vi } from 'vitest';
import { Bitmap } from 'engine/display/Bitmap';
import type { Game } from 'engine/Game';
import { addPicture } from 'engine/testing';
import { move, press, release, tap } from 'engine/testingInput';
import phrases from 'games/zaffrins_flight/assets/lang/en.json';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { MinigamePrompt, MinigamePromptStatus } from 'games/zaffrins_flight/logic/sequence-controllers/MinigamePrompt';
import { MinigameSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/MinigameSequenceController';
import { DrawingPage, DrawingPageData } from 'games/zaffrins_flight/pages/DrawingPageData';
import { onScreen, openBook, tapOn, turnPage, type Launch } from 'games/zaffrins_flight/testing';
import { seatParty } from 'games/zaffrins_flight/testing/party';

const DIALOG_MS = 600;
const REVEAL_MS = 800;
const QUESTION = 'Are you finished drawing?';
/** The middle of the button. */
const DONE = { x: 1080 * 0.75, y: 1920 * 0.925 };
const BETWEEN_TWO_ACTIVITIES = { _hasSeenIntro: true, _hasSeenIntroSet: true, _selectedQueueType: '1', _currentSetID: 7, _currentActivityIndex: 0 };

/** A book that offers the game as soon as its activity is over. */
async function offerGame(party: string[]): Promise<Launch> {
  const launch = await openBook({ party, saved: BETWEEN_TWO_ACTIVITIES });
  const { game, book } = launch;
  for (const key of ['option-button-medium', 'button-medium']) addPicture(game, key, 419, 125, 4);
  for (const key of ['dialog-button-positive', 'dialog-button-negative']) addPicture(game, key, 510, 176);
  addPicture(game, 'outro_background', 1080, 600);
  // Together with the status below, this makes the offer due; a status left by an earlier test
  // could keep it away.
  book['logic'].minigameSequenceController.setsSinceLastPrompt = 3;
  MinigamePrompt.status = MinigamePromptStatus.NOT_ASKED;
  // Stops at the page with PLAY, and after five turns in any case, so that an offer that fails to
  // come can't keep the loop going.
  for (let i = 0; i < 5 && !onScreen(game, 'button.play'); i++) {
    await game.run(600);
    await turnPage(game);
  }
  return launch;
}

describe('the drawing game', () => {
  it('is played in turns, and reported as a whole and turn by turn', async () => {
    const { game, host } = await offerGame(['Ada', 'Bo']);
    await tapOn(game, 'button.play', 1500);
    // Read after PLAY was pressed. The count ends three higher, which matches the three timings
    // below: one for each of the two turns and one for the whole game.
    const plays = GameController.Instance.state.getActivityPlays('Drawing');
    for (const [name, clue] of [['Ada', 'An animal in a hat'], ['Bo', 'Something on wheels']]) {
      expect(onScreen(game, `Pass to ${name}`)).toBeDefined();
      await turnPage(game);
      expect(onScreen(game, clue)).toBeDefined();
      await tapOn(game, 'questions.drawing.complete', DIALOG_MS);
      // Saying no must lead back to the same drawing with its clue; the second round then says
      // yes.
      await tapOn(game, 'questions.drawing.confirm_dialog.no', DIALOG_MS);
      expect(onScreen(game, clue)).toBeDefined();
      await tapOn(game, 'questions.drawing.complete', DIALOG_MS);
      await tapOn(game, 'questions.drawing.confirm_dialog.yes', DIALOG_MS + REVEAL_MS);
      expect(onScreen(game, `Hint: ${clue}`)).toBeDefined();
      // A string has to match a whole text here, or the hint, which contains the clue, would be
      // found.
      expect(onScreen(game, clue)).toBeUndefined();
      // Presses the place where the button for finishing was; once the drawing is revealed, no
      // second question may open.
      tap(game, DONE);
      await game.run(DIALOG_MS);
      expect(onScreen(game, QUESTION)).toBeUndefined();
      // Still 0 in both rounds, even on the last drawing: the display is noted after the final
      // page has been turned.
      expect(MinigamePrompt.lastGameDisplay).toBe(0);
      await game.run(600);
      await turnPage(game);
    }
    expect(onScreen(game, /^Guess|^Draw/)).toBeUndefined();
    expect(MinigamePrompt.lastGameDisplay).toBeGreaterThan(0);
    expect(MinigamePrompt.status).toBe(MinigamePromptStatus.DONT_ASK);
    expect(GameController.Instance.state.getActivityPlays('Drawing')).toBe(plays + 3);
    // Other timings are left out, and the order counts: the solo turns end before the game as a
    // whole.
    const ended = host.analyticsTimedActionEnd.mock.calls.map(([timing]) => String(timing)).filter((timing) => timing.includes('Drawing'));
    expect(ended).toEqual(['DrawingSolo', 'DrawingSolo', 'Drawing'].map((timing) => `OffToOddmere:Mini:${timing}`));
  });

  it('begins once, however often PLAY is pressed', async () => {
    const { game, host } = await offerGame(['Ada', 'Bo']);
    await tapOn(game, 'button.play', 60);
    // Comes 60 ms after the first press, and may not confirm a second time.
    await tapOn(game, 'button.play', 1500);
    expect(host.analyticsActionObjectLog.mock.calls.filter(([action]) => action === 'Play_Confirm')).toHaveLength(1);
  });

  it('is put off with LATER, which counts once', async () => {
    const { game, host } = await offerGame(['Ada']);
    // Both buttons are looked up before the first tap, so that the later taps have their places
    // whatever happens to the page. No time passes between the taps; the first one decides, and
    // PLAY comes too late.
    const later = onScreen(game, 'button.later')!;
    const play = onScreen(game, 'button.play')!;
    for (const button of [later, later, play]) tap(game, button);
    await game.run(1500);
    expect(onScreen(game, 'Hide the next page from your group.')).toBeUndefined();
    expect([MinigamePrompt.status, MinigamePrompt.lastGameDisplay > 0]).toEqual([MinigamePromptStatus.NOT_ACCEPTED, true]);
    const answers = host.analyticsActionObjectLog.mock.calls.map(([action]) => String(action)).filter((action) => action.startsWith('Play_'));
    expect(answers).toEqual(['Play_Cancel']);
  });
});

describe('a drawing', () => {
  function startDrawing() {
    const party = seatParty();
    const { game } = party;
    game.cache.setJson('i18n', phrases);
    for (const [key, width, height] of [['page-with-border', 1080, 1920], ['option-button-medium', 419, 125], ['drawing-stamp', 24, 24]] as const) {
      addPicture(game, key, width, height, 2);
    }
    const marks: string[] = [];
    const place = ({ x, y }: { x: number; y: number }) => `${x},${y}`;
    // A plain function and not an arrow, so that `this` is the bitmap, which callers get back for
    // chaining.
    vi.spyOn(Bitmap.prototype, 'draw').mockImplementation(function (this: Bitmap, _stamp, x, y) {
      marks.push(`dot ${place({ x, y })}`);
      return this;
    });
    vi.spyOn(Bitmap.prototype, 'line').mockImplementation(function (this: Bitmap, from, to) {
      marks.push(`line ${place(from)} to ${place(to)}`);
      return this;
    });
    const [page] = new DrawingPageData().build(game) as DrawingPage[];
    game.world.add(page);
    return { ...party, page, marks };
  }
  // Presses at the first place, moves through the others and lifts at the last; with a single
  // place it presses and lifts there.
  const stroke = (game: Game, [first, ...rest]: [number, number][]) => {
    press(game, ...first);
    for (const place of rest) move(game, ...place);
    release(game, ...(rest.at(-1) ?? first));
  };

  it('follows the finger within its frame, and begins anew wherever it comes in again', async () => {
    const { game, page, marks } = startDrawing();
    const { drawingAreaX: left, drawingAreaY: top, drawingAreaWidth: width, drawingAreaHeight: height } = page;
    // The page isn't ready to turn yet, and until then a stroke leaves no mark.
    stroke(game, [[500, 800]]);
    expect(marks).toEqual([]);

    void page.readyToTurn();
    await game.run(20);
    stroke(game, [[500, 800], [510, 820], [900, 820]]);
    stroke(game, [[500, 900]]);
    // A press makes a dot and each move a line from the place before. Taking the marks out with
    // splice empties the list for the next check.
    expect(marks.splice(0)).toEqual(['dot 500,800', 'line 500,800 to 510,820', 'line 510,820 to 900,820', 'dot 500,900']);

    // The first four places are exactly on the frame's edges, which already count as outside; the
    // fifth is above it. Coming back in makes a new dot at 600,800 and no line from where the
    // finger left.
    const outside: [number, number][] = [[left, 800], [left + width, 800], [500, top], [500, top + height], [500, top - 60]];
    for (const place of outside) stroke(game, [[500, 800], place, [600, 800]]);
    expect(marks).toEqual(outside.flatMap(() => ['dot 500,800', 'dot 600,800']));
  });

  it('is drawn with one finger while a thumb rests on the page, inside its frame or not', async () => {
    const { game, page, marks } = startDrawing();
    game.input.maxPointers = 1;
    void page.readyToTurn();
    // Neither thumb is lifted. The first, at x 10, is outside the frame and leaves nothing; the
    // second, at x 500, leaves its dot 500,700. Both times the stroke of the other finger is drawn
    // in full, although one pointer is the limit.
    for (const [finger, x] of [[11, 10], [12, 500]]) {
      press(game, x, 700, finger);
      await game.run(1100);
      stroke(game, [[600, 800], [610, 820]]);
    }
    expect(marks).toEqual(['dot 600,800', 'line 600,800 to 610,820', 'dot 500,700', 'dot 600,800', 'line 600,800 to 610,820']);
  });

  it('is cleared by CLEAR, and stands as it is once it is done', async () => {
    const { game, page, marks } = startDrawing();
    const clear = vi.spyOn(Bitmap.prototype, 'clear').mockReturnThis();
    void page.readyToTurn();
    await game.run(20);
    // Forgets calls made while the page got ready, so that the single call counted below belongs
    // to the button.
    clear.mockClear();
    await tapOn(game, 'questions.drawing.clear', 20);
    expect(clear).toHaveBeenCalledTimes(1);
    await tapOn(game, 'questions.drawing.complete', DIALOG_MS);
    await tapOn(game, 'questions.drawing.confirm_dialog.yes', DIALOG_MS + REVEAL_MS);
    stroke(game, [[500, 800], [510, 820]]);
    expect(marks).toEqual([]);
  });

  it('is left at once when the party ends the book', async () => {
    const { game, page, controller } = startDrawing();
    const turnable = page.readyToTurn();
    await game.run(20);
    controller.exitConfirmed = true;
    // No time is run after this, so the promise has to be fulfilled without waiting for an
    // animation or a dialog.
    page.onPageClicked.dispatch();
    await turnable;
    expect(onScreen(game, QUESTION)).toBeUndefined();
    expect(onScreen(game, /^Guess/)).toBeUndefined();
  });
});

it('the offer is over, unanswered, once the party ends the book', async () => {
  const { game } = seatParty();
  MinigamePrompt.status = MinigamePromptStatus.NOT_ASKED;
  const [page] = new MinigameSequenceController().getConfirmationSequence().flatMap((data) => data.build(game));
  const turnable = page.readyToTurn();
  await game.run(20);
  page.onPageClicked.dispatch();
  await turnable;
  // The status is as it was before, so leaving this way counts neither as a yes nor as a no.
  expect(MinigamePrompt.status).toBe(MinigamePromptStatus.NOT_ASKED);
});

// Each player takes one clue and the numbers wrap after 15: from 14, three players get 14, 15 and
// 1, and 2 is stored. A stored 20 is still used as it is; the one after it is 21 - 15 = 6. With
// nothing stored, counting begins at 1.
it.each([
  { stored: undefined, party: 2, clues: [1, 2], next: 3 },
  { stored: 14, party: 3, clues: [14, 15, 1], next: 2 },
  { stored: 20, party: 2, clues: [20, 6], next: 7 },
])('the clues go on after number $stored, and always say something', ({ stored, party, clues, next }) => {
  const { game, state } = seatParty({ _currentDrawingPromptIndex: stored }, ['Ada', 'Bo', 'Cy'].slice(0, party));
  game.cache.setJson('i18n', phrases);
  const pages = new MinigameSequenceController().getNextSequence().flatMap((data) => data.build(game));
  const drawings = pages.filter((page) => page instanceof DrawingPage);
  expect(drawings.map((page) => page.clueIndex)).toEqual(clues);
  // Asks for a capitalised word and the start of another, which neither an empty text nor a bare
  // phrase key would pass.
  for (const { clueText } of drawings) expect(clueText.text).toMatch(/^[A-Z][a-z]* \w/);
  expect(state.currentDrawingPromptIndex).toBe(next);
});
