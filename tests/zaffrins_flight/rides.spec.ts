/*
 * Plays whole visits to the book, from the opened cover to the host's report that the game was
 * closed. The `openBook` fixture hands over a game whose cover is already open, and the helpers
 * then take it on page by page, each starting from the page that the one before left. What the
 * game has stored is read through `saved()`.
 */
import { expect } from '../play';
import { begin, isOn, openCover, openTrinkets, quit, resume, test, triggerLantern, turn, turnTo, UNDER_WAY } from './book';

test('a family plays from the cover to the lantern', async ({ openBook }) => {
  const game = await openBook({ party: ['Ada', 'Bruno', 'Cleo'], resort: 'elmscarpResort', effect: 'success' });
  await begin(game);
  await turnTo(game, /^Have you entered/);
  await openTrinkets(game, 'emx_sp_lantern');
  await triggerLantern(game);
  await game.find(/^You've found/, 120_000);
  await game.run(1500);
  await game.tap('button.continue');
  await game.find('load_illustration');
  await game.run(1000);
  expect(await game.saved()).toMatchObject({ _sessionStarted: false, _playerNames: ['Ada', 'Bruno', 'Cleo'] });
  await quit(game);
});

test('a family at the second resort plays until its ride is due', async ({ openBook, page }) => {
  const game = await openBook({ resort: 'tollinWorld' });
  await turnTo(game, /^Have you entered/);
  await openTrinkets(game, 'tvq_sp_1');
  await game.tap('sprells_trinkets_bottom_banner');
  await game.run(1000);
  await page.evaluate(() => host.endQueue());
  // The ride's page may lie further on than the 12 turns that `turnTo` makes by default.
  await turnTo(game, 'tvq-merge', 20);
  for (const answer of ['outro.confirm_page.yes', 'outro.confirm_dialog.yes']) {
    await game.run(600);
    await game.tap(answer);
  }
  await game.find('load_illustration');
  await game.run(1000);
  await quit(game);
});

test('a party finds its place again, and others may start anew', async ({ openBook, page }) => {
  // The index has to follow the spread, or the 2 in `UNDER_WAY` would win. From 0, the activity
  // that `resume` finishes brings it to 1.
  const game = await openBook({ party: ['Ada', 'Bruno', 'Cleo'], saved: { ...UNDER_WAY, _currentActivityIndex: 0 } });
  await resume(game);
  expect(await game.saved()).toMatchObject({ _currentSetID: 28, _currentActivityIndex: 1 });

  // The host's party changes before the relaunch, so the book still offers the old names, and
  // takes Zoe only once the new start is confirmed.
  await page.evaluate(() => host.set({ party: ['Zoe'] }));
  await game.reopen();
  await openCover(game);
  expect(await isOn(game, 'Ada\nBruno\nCleo')).toBe(true);
  await game.tap('resume.no');
  await game.run(600);
  await game.tap('resume.confirm_dialog.yes');
  await game.run(1500);
  await turn(game);
  expect(await isOn(game, 'queue-1')).toBe(true);
  expect(await game.saved()).toMatchObject({ _playerNames: ['Zoe'], _numVisits: 1 });
});

test('a party stays, and chooses its entrance after a relaunch', async ({ openBook }) => {
  const game = await openBook();
  await game.tap('button-icon-quit');
  await game.run(600);
  await game.tap('quit.no');
  await game.run(1500);
  await turn(game);
  expect(await isOn(game, 'queue-1')).toBe(true);
  await game.reopen();
  await openCover(game);
  // `resume` would also turn a page, and so leave the choice of entrance that is expected here.
  await game.tap('resume.yes');
  await game.run(1500);
  expect(await isOn(game, 'queue-1')).toBe(true);
});

test('a party leaves the book in its middle', async ({ openBook }) => {
  const game = await openBook();
  await game.tap('button-icon-quit');
  await game.run(600);
  // In its middle the book asks before it closes, so `quit`, which expects the report straight
  // after the ribbon, doesn't fit.
  await game.tap('quit.yes');
  await expect.poll(() => game.reports('closeGame')).toHaveLength(1);
});
