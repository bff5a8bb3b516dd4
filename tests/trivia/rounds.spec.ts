/*
 * Plays whole visits with a host that works, by pointer and by keyboard, and checks the screens
 * along with the reports to the host. A right answer brings 100 points, which count for the round
 * and for the day. The helpers in `./quiz` do the answering, except where a test stops halfway
 * through a question.
 */
import { expect, test } from '../play';
import { answer, button, expectScores, filledShare, GAME, playRound, shortenRounds, start } from './quiz';

test('a family plays round after round, and its score stays for the day', async ({ open, page }) => {
  await shortenRounds(page);
  // Months count from 0, so this is half past eleven at night on 1 May. It is set before the game
  // opens, and only `Date` stands still: timers go on.
  await page.clock.setFixedTime(new Date(2026, 4, 1, 23, 30));
  const game = await open(GAME, { land: 'brackwell-fair' });
  await expect(game.screen.getByRole('heading', { name: 'Brackwell Fair Trivia' })).toBeVisible();
  await start(game);
  const first = await playRound(game, 2);
  await expectScores(game, { count: '2 of 2', round: 200, today: 200 });

  await button(game, 'Next Round').click();
  const second = await playRound(game, 0);
  // Two rounds of two questions give four different ones only if the second repeats none.
  expect(new Set([...first, ...second]).size).toBe(4);
  await expectScores(game, { count: '0 of 2', round: 0, today: 200 });

  await game.reopen();
  await start(game);
  await playRound(game, 1);
  // The 200 from before the reopening come from the saved days, and one more right answer makes
  // 300.
  await expectScores(game, { count: '1 of 2', round: 100, today: 300 });

  // Five past midnight, with the game still open: the next round counts for a new day, which
  // starts at 0. The high score stays at the 300 of the day before.
  await page.clock.setFixedTime(new Date(2026, 4, 2, 0, 5));
  await button(game, 'Next Round').click();
  await playRound(game, 2);
  await expectScores(game, { count: '2 of 2', round: 200, today: 200 });
  const [stats] = (await game.reports('gameStatsSave')).at(-1) ?? [];
  expect(stats).toMatchObject({ highscore: 300, daily: { '2026-05-01': { score: 300 }, '2026-05-02': { score: 200 } } });
});

test('the host hears of every answer and round', async ({ open }) => {
  const game = await open(GAME, { land: 'oddmere' });
  await start(game);
  await playRound(game, 3);
  await expectScores(game, { count: '3 of 5', round: 300, today: 300 });
  // Three right out of five are 60 per cent. The ring fills bit by bit, so it is asked until it
  // gets there.
  await expect.poll(() => filledShare(game), { timeout: 20_000 }).toBe(60);
  await button(game, "I'm Done, 2 of 2, Button").click();
  await button(game, "Let's Play").waitFor();
  await button(game, 'Home').click();

  const commands = await game.reports('command');
  const told = (type: string) => commands.filter(([sent]) => sent === type).map(([, params]) => params);
  // `playRound` gives its right answers first, which fixes this order.
  expect((told('TRIVIA_STORE_QUESTION') as { isCorrect: boolean }[]).map(({ isCorrect }) => isCorrect)).toEqual([true, true, true, false, false]);
  expect(told('TRIVIA_STORE_ROUND_COMPLETED')).toEqual([{ locationId: 'oddmere' }]);
  expect(await game.reports('analyticsStateLog')).toEqual([
    ['content/game/trivia', {}],
    ['content/game/trivia/wrapup', { 'questions.total': 5, 'questions.correct': 3, 'round.number': 1 }],
  ]);
  expect(await game.reports('analyticsActionObjectLog')).toEqual([['Done', { 'link.category': 'Trivia', 'round.number': 1 }]]);
  expect(await game.reports('analyticsActionLog')).toEqual([['StartTrivia', 'GameCard'], ['ReturnToGameCard', 'Trivia']]);
  expect(await game.reports('closeGame')).toHaveLength(1);
});

test('who leaves after the last answer sees the result first', async ({ open, page }) => {
  await shortenRounds(page);
  const game = await open(GAME);
  await start(game);
  await answer(game, true);
  await game.screen.getByText('Question 2 of 2').waitFor();
  // Pressed directly, since `answer` would also press Continue and so finish the round by itself.
  await game.screen.getByRole('listitem').getByRole('button').first().click();
  await button(game, 'Exit, Button').click();
  await expect(game.screen.getByText('Great Job!')).toBeVisible();
});

test('the keyboard plays too, and leaving a question keeps the round', async ({ open, page }) => {
  const game = await open(GAME);
  await button(game, "Let's Play").focus();
  await page.keyboard.press('Enter');
  await game.screen.getByText('Question 1 of 5').waitFor();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(game.screen.getByRole('alert')).toHaveText(/^(That's right!|Not quite\.)$/);
  // The focus has to move here by itself, as the next Enter goes to whatever holds it.
  await expect(button(game, 'Continue, Button')).toBeFocused();
  await expect(button(game, 'Continue, Button')).toHaveAccessibleDescription(/Did you know\?/);
  await page.keyboard.press('Enter');
  await game.screen.getByText('Question 2 of 5').waitFor();

  await button(game, 'Exit, Button').click();
  await start(game);
  // The round goes on at its second question instead of beginning anew, and that question can
  // still be answered.
  await expect(game.screen.getByText('Question 2 of 5')).toBeVisible();
  await answer(game, true);
});
