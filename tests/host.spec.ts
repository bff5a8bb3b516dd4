import { expect, test } from './play';

/** The host and its bridge, from inside a game's page. */
const GAME = 'trivia_game';

test('a game closes itself and is back at the list, its saves kept as they were at the call', async ({ open, page }) => {
  const game = await open(GAME);
  await game.frame.evaluate(() => {
    const state = { _score: 1 };
    void OrblyAPI.gameStateSave(GameStatus.GAME_STATUS_IN_PROGRESS, state);
    state._score = 2;
    void OrblyAPI.closeGame();
  });
  await expect(page.getByRole('button', { name: 'Trivia' })).toBeVisible();
  await page.getByRole('button', { name: 'Trivia' }).click();
  await game.started();
  expect(await game.frame.evaluate(async () => (await OrblyAPI.gameInit()).gameStateRead?.state)).toEqual({ _score: 1 });
});
