/*
 * Plays the dialogs in a launched game, where time passes only through `game.run` and presses are
 * taps on visible texts. Before each test the game, its host and the list of answers are made
 * anew; the tests add listeners that push into that list and then compare it with what the taps
 * should have caused. The checks cover the size of the plate, the time in which taps count, the
 * end of the screen during an arrival, and long names.
 */
import { beforeEach, expect, it } from 'vitest';
import { launch, reach, type Launch } from 'corvail-common/testing/launch';
import { onScreen } from 'corvail-common/testing/screen';
import { EngineSignal } from 'engine/EngineSignal';
import { addPicture } from 'engine/testing';
import { tap } from 'engine/testingInput';
import { BasicSpaceButtonDialog } from 'games/kovarra/component/dialog/BasicSpaceButtonDialog';
import { BasicSpaceLandscapeDialog } from 'games/kovarra/component/dialog/BasicSpaceLandscapeDialog';
import { ConfirmDialog } from 'games/kovarra/component/dialog/ConfirmDialog';
import { ContinueGameDialog } from 'games/kovarra/component/dialog/ContinueGameDialog';
import { TwoTextDialog } from 'games/kovarra/component/dialog/TwoTextDialog';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';

/**
 * Key, width and height. The plate test relies on three of the heights: 120 and 104 for the ends
 * of a plate and 24 for the tile between them.
 */
const PICTURES = [
  ['dialog-top', 1026, 120], ['dialog-mid', 1026, 24], ['dialog-bot', 1026, 104], ['back-button-small', 492, 216], ['confirm-button-small', 492, 216],
  ['button-continue', 864, 200], ['button-startagain', 864, 200], ['start-button-background', 738, 202], ['next-arrow', 168, 168], ['lightbeam', 1080, 110],
] as const;

let game: Game;
let host: Launch['host'];
let answers: unknown[];

beforeEach(async () => {
  ({ game, host } = launch(Game, 'kovarra', { state: 'Intro' }));
  await reach(game, 'Intro');
  await game.run(1000);
  for (const [key, width, height] of PICTURES) addPicture(game, key, width, height);
  answers = [];
});

/** Taps what shows this text, if it is in sight. */
function tapOn(text: string): void {
  // A text that isn't found is passed over silently, so a missing answer can mean an ignored tap
  // as well as a button that wasn't there.
  const object = onScreen(game, text);
  if (object) tap(game, object);
}

it.each([
  ['a question', () => new ConfirmDialog(game, 'Sure?', 'YES', 'NO', undefined), 0.15, 1],
  ['a button', () => new BasicSpaceButtonDialog(game, 'Time is up!', 'YES', undefined), 0.15, 1],
  ['a text on its side', () => new BasicSpaceLandscapeDialog(game, 'Hold the phone up', 'YES', 60, undefined), 0.2, 0],
])('the plate holds %s with room around it, in whole tiles', (_, make, padding, isUpright) => {
  const { backplate, content } = make();
  // The dialog on its side is measured the other way: the height of its plate has to hold the
  // width of its content.
  const needed = isUpright ? content.height + padding * game.height : content.width + padding * game.width;
  const tile = 24 * backplate.scale.y;
  // 224 is the top and the bottom piece together, 120 + 104. At scale 1 a plate 464 high leaves
  // 240 for the middle, which is 10 tiles of 24.
  const tiles = (backplate.height - 224 * backplate.scale.y) / tile;
  expect(tiles).toBeCloseTo(Math.round(tiles), 6);
  // Together with the next check this asks for the smallest number of tiles that is enough: never
  // too low, apart from rounding, and less than one tile too high.
  expect(backplate.height - needed).toBeGreaterThan(-1e-6);
  expect(backplate.height - needed).toBeLessThan(tile);
  expect([content.centerX - backplate.centerX, content.centerY - backplate.centerY].map(Math.round)).toEqual([0, 0]);
});

it('a question takes its answers from its arrival to its leaving, each time it is shown', async () => {
  const dialog = new ConfirmDialog(game, 'Sure?', 'YES', 'NO', undefined);
  dialog.onButtonClickedSignal.add((answer) => answers.push(answer));
  for (let showing = 0; showing < 2; showing++) {
    void dialog.show();
    // The dialog is still arriving after 300 ms, so the tap that follows must count for nothing.
    await game.run(300);
    tapOn('YES');
    expect(answers).toEqual([]);
    await game.run(300);
    tapOn('YES');
    tapOn('NO');
    // YES and NO both count in one showing, as this dialog doesn't close itself, and `isConfirmed`
    // holds the later of the two.
    expect([answers, dialog.isConfirmed]).toEqual([[true, false], false]);
    void dialog.hide();
    // Now it is on its way out, and the tap on YES must add nothing to the two answers.
    await game.run(50);
    tapOn('YES');
    await game.run(600);
    // `splice(0)` hands over the answers and empties the list, so that the second showing starts
    // from nothing again.
    expect([answers.splice(0), dialog.visible]).toEqual([[true, false], false]);
  }
});

it('a button answers once at each showing; a title\'s dialog once in its life', async () => {
  const dialog = new BasicSpaceButtonDialog(game, 'Time is up!', 'GO ON', undefined);
  const titled = new TwoTextDialog(game, 'TITLE', 'Text', 'buttons.ok', undefined);
  // The first dialog gets its finished label, the second the key of a phrase, which is why the tap
  // looks for OK and not for the key.
  for (const [shown, label] of [[dialog, 'GO ON'], [titled, 'OK']] as const) {
    // Added once for both showings, so a repeated answer could come only from the dialog itself.
    shown.onButtonClickedSignal.add(() => answers.push(label));
    for (let showing = 0; showing < 2; showing++) {
      void shown.show();
      await game.run(700);
      tapOn(label);
      await game.run(600);
      tapOn(label);
      tapOn(label);
      void shown.hide();
      await game.run(1000);
    }
  }
  // Three taps in each showing give one GO ON each time. The titled dialog listens to its button
  // only once, so its second showing adds no OK.
  expect(answers).toEqual(['GO ON', 'GO ON', 'OK']);
});

it('stops where it is when the screen ends, and shows no button', async () => {
  const shutdown = new EngineSignal<[]>();
  const dialog = new BasicSpaceButtonDialog(game, 'Time is up!', 'GO ON', shutdown);
  const shown = dialog.show();
  // Far enough for the dialog to be on its way, but not yet in place.
  await game.run(200);
  shutdown.dispatch();
  // Must resolve although the arrival was broken off; a rejection would fail the test here.
  await shown;
  const { x } = dialog.slidingGroup;
  await game.run(800);
  // The same place 800 ms later shows that the slide has really stopped, and an alpha of 0 that
  // the button never began to appear.
  expect([dialog.isShutdown, dialog.button.alpha, dialog.slidingGroup.x]).toEqual([true, 0, x]);
});

it('the party starts its stored game again only when it confirms that', async () => {
  const dialog = new ContinueGameDialog(game, undefined, ['Cleo', 'A name that is far too long to fit on any plate of any dialog']);
  dialog.onOptionSelected.add((answer) => answers.push(answer));
  // The long name has to be fitted into nine tenths of the plate, with one unit left for rounding.
  expect(dialog.content.width).toBeLessThanOrEqual(dialog.backplate.width * 0.9 + 1);
  const visits = GameController.Instance.state.numVisits;
  // Drops what was logged before, so that the last check sees only the actions of this test.
  host.analyticsActionObjectLog.mockClear();
  void dialog.show();
  await game.run(600);
  // First the question is turned down, then it is agreed to, which shows that it can be asked
  // again after a no.
  for (const answer of ['buttons.no', 'buttons.yes']) {
    tapOn('buttons.start_again');
    // A quick second tap must not reach the answer that comes.
    await game.run(100);
    tapOn(answer);
    await game.run(600);
    expect(answers).toEqual([]);
    tapOn(answer);
    await game.run(600);
  }
  tapOn('buttons.continue');
  expect(answers).toEqual([false]);
  expect(GameController.Instance.state.numVisits).toBe(visits + 1);
  // Each round logs the question and its answer, four actions in all. Neither the quick taps nor
  // the last one on the continue button leave a trace.
  expect(host.analyticsActionObjectLog.mock.calls.map(([action]) => action)).toEqual(['Exit', 'Exit_Cancel', 'Exit', 'Exit_Confirm']);
});

it('a long name stays on the plate', () => {
  // The name is a single word of thirty letters, so breaking the line at spaces can't make it
  // narrow enough.
  const text = 'Pass to Bartholomewchristophersonjames.';
  for (const { content, backplate } of [
    new BasicSpaceButtonDialog(game, text, 'NEXT', undefined), new TwoTextDialog(game, undefined, text, 'buttons.next', undefined, 81),
  ]) expect(content.width).toBeLessThan(backplate.width);
});
