/*
 * Takes the book through less usual visits: a host that is silent or fails, a lantern that is busy
 * and then fails, a full collection of trinkets, and the smallest and largest party tried here.
 * Most start from `UNDER_WAY`, changed where the case needs it, and go on with `resume`.
 */
import { expect } from '../play';
import { answerLantern, begin, isOn, leafTo, openTrinkets, resume, test, triggerLantern, turn, turnTo, UNDER_WAY } from './book';

for (const mood of ['silent', 'failing'] as const) {
  test(`the book can be read and left with a ${mood} host`, async ({ openBook }) => {
    const game = await openBook({ mood, saved: UNDER_WAY, errors: /./ });
    // Although a game is saved, the book starts from its first choice, as if there were none.
    await begin(game);
    await turn(game, 2);
    expect(await isOn(game, 'Pass to Player 1')).toBe(true);
    await game.tap('button-icon-quit');
    await game.run(600);
    await game.tap('quit.yes');
    await game.run(2500);
    expect(await game.reports('closeGame')).toHaveLength(1);
    // What could not be read isn't overwritten.
    expect(await game.saved()).toEqual(UNDER_WAY);
  });
}

test('a lantern in use is tried again, and one that fails ends the game all the same', async ({ openBook, page }) => {
  const game = await openBook({ saved: UNDER_WAY, effect: 'running' });
  await resume(game);
  await openTrinkets(game, 'emx_sp_lantern');
  await triggerLantern(game);
  await game.tap('lantern.try_again');
  // Has to be set before the questions are answered again, since the last tap in `answerLantern`
  // sets the lantern off.
  await page.evaluate(() => host.set({ effect: 'failure' }));
  await answerLantern(game);
  await game.find(/^You've found/, 120_000);
  await game.run(1500);
  await game.tap('button.continue');
  await game.find('load_illustration');
});

test('a party that has found every trinket still gets to the lantern after a relaunch', async ({ openBook }) => {
  // Counts from 1, so the names run from `emx_sp_1` to `emx_sp_40`.
  const found = Array.from({ length: 40 }, (_, index) => `emx_sp_${index + 1}`);
  const game = await openBook({ saved: { ...UNDER_WAY, _selectedTrinkets: found } });
  await resume(game);
  await game.tap('button-corner-green');
  await openTrinkets(game, 'emx_sp_lantern');
  // `leafTo` gives up without an error after seven taps, so the button is only needed by the tap
  // that follows.
  await leafTo(game, 'sprells_trinkets.finished');
  await game.tap('sprells_trinkets.finished');
  await game.run(1500);
  await turn(game);
});

for (const party of [['Solo'], ['Ada', 'Bruno', 'Cleo', 'Dan', 'Eve', 'Maximilian']]) {
  test(`a party of ${party.length} draws, one after the other`, async ({ openBook }) => {
    // Host and saved game name the same party, so nobody has changed when the book goes on.
    const game = await openBook({ party, saved: { ...UNDER_WAY, _playerNames: party } });
    await resume(game);
    await openTrinkets(game, 'emx_sp_1');
    await game.tap('sprells_trinkets_bottom_banner');
    await game.run(1000);
    await turnTo(game, 'button.play');
    await game.tap('button.play');
    // One round for each player: a page turned to the drawing, the drawing confirmed, and a page
    // turned away from it. After the last, no drawing may be left.
    for (let turns = 0; turns < party.length; turns++) {
      await game.run(1500);
      await turn(game);
      await game.tap('questions.drawing.complete');
      await game.run(700);
      await game.tap('questions.drawing.confirm_dialog.yes');
      await game.run(1200);
      await turn(game);
    }
    expect(await isOn(game, 'questions.drawing.complete')).toBe(false);
  });
}
