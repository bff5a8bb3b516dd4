/*
 * Puts the trivia game before a host that fails, keeps silent, is slow or sends bad data, and
 * checks that the player still has a way on. Whole moods are set when opening or by `host.set`
 * during play; single calls are replaced by `changeHost`, which only works on pages loaded after
 * it. What the game told the host is read back with `game.reports`.
 */
import { expect, test } from '../play';
import { answer, button, changeHost, expectScores, GAME, playRound, shortenRounds, start } from './quiz';

const ALERT = 'Orbly Kestova Vozov';

test('a host that fails leaves a home card that says so and closes', async ({ open }) => {
  const game = await open(GAME, { mood: 'failing' });
  await button(game, "Let's Play").click();
  await expect(game.screen.getByRole('alertdialog', { name: ALERT })).toBeVisible();
  await expect(button(game, 'OK')).toBeFocused();
  await button(game, 'OK').click();
  expect(await game.reports('closeGame')).toHaveLength(1);
  expect(await game.reports('analyticsActionLog')).toEqual([]);
});

test('a host that never answers holds the game up for ten seconds only', async ({ open, page }) => {
  // The clock has to be in place before the game sets its timers, or `fastForward` wouldn't move
  // them. Waiting for the loading text makes sure the game is already waiting for its answer.
  await page.clock.install();
  const game = await open(GAME, { mood: 'silent' });
  await expect(game.screen.getByText('Loading Questions...')).toBeVisible();
  await page.clock.fastForward(10_000);
  await expect(button(game, "Let's Play")).toBeVisible();
});

test('days that could not be read at the start are not written over', async ({ open, page }) => {
  const today = new Date();
  // The local date with padded parts, such as 2026-05-01. `toISOString` would give the day in UTC,
  // which can be another one.
  const key = [today.getFullYear(), today.getMonth() + 1, today.getDate()].map((part) => String(part).padStart(2, '0')).join('-');
  const game = await open(GAME);
  await game.frame.evaluate((day) => OrblyAPI.gameStatsSave({
    highscore: 900,
    daily: { '2020-02-02': { score: 900, correctlyAnswered: ['old'] }, [day]: { score: 50, correctlyAnswered: ['other'] } },
  }), key);
  // The game is already open, so this takes hold at `reopen`. The first two reads fail and the
  // third gets the saved days.
  await changeHost(page, (bridge) => {
    const read = bridge.gameStatsRead;
    let count = 0;
    bridge.gameStatsRead = () => (++count < 3 ? Promise.reject(new Error('not now')) : read());
  });
  await game.reopen();
  await start(game);
  await answer(game, true);
  expect(await game.reports('gameStatsSave')).toEqual([]);
  await game.screen.getByText('Question 2 of 5').waitFor();
  await answer(game, true);
  // The first answer wasn't saved, yet it isn't lost: the 50 from before and two right answers at
  // 100 make 250. The high score stays 900, and the old day is still there.
  const [[stats]] = await game.reports('gameStatsSave');
  expect(stats).toMatchObject({ highscore: 900, daily: { '2020-02-02': { score: 900 }, [key]: { score: 250 } } });
});

test('malformed records are left out, and any key makes a path', async ({ open, page }) => {
  await changeHost(page, (bridge, api) => {
    bridge.gameStatsRead = async () => ({ stats: { highscore: 5 } });
    // Only the third record has all it needs, hence "1 of 1". Its identifier holds characters with
    // a meaning in addresses, and half of a surrogate pair, on which `encodeURIComponent` throws.
    api.fetchRoundQuestions = async () => JSON.parse(`{ "questions": [
      { "identifier": "no text", "correctAnswer": "A", "otherAnswers": [] }, null,
      { "identifier": "50%/a?b#c\\ud83d", "question": "What is left?", "correctAnswer": "This", "otherAnswers": ["That"] }
    ] }`);
  });
  const game = await open(GAME);
  await start(game);
  await expect(game.screen.getByText('Question 1 of 1')).toBeVisible();
  await button(game, 'This').click();
  // The record brings no explanation, so no heading for one may show.
  await expect(game.screen.getByText('Did you know?')).toHaveCount(0);
  await button(game, 'Continue, Button').click();
  await expect(game.screen.getByRole('img', { name: '1 of 1' })).toBeVisible();
});

test('without pictures and colours every screen still works', async ({ open, page }) => {
  await changeHost(page, (_, api) => {
    api.fetchAssets = () => Promise.reject(new Error('no pictures'));
  });
  const game = await open(GAME);
  await start(game);
  await playRound(game, 1);
  await expectScores(game, { count: '1 of 5', round: 100, today: 100 });
});

test('stepping back never ends on an empty screen', async ({ open, page }) => {
  await shortenRounds(page);
  const game = await open(GAME);
  await start(game);
  await playRound(game, 0);
  await game.frame.evaluate(() => history.back());
  await start(game);

  // Goes to the result while a new round is still being played. That must lead home and not report
  // a second completed round.
  await game.frame.evaluate(() => (location.hash = '/round-over'));
  await expect(button(game, "Let's Play")).toBeVisible();
  expect((await game.reports('command')).filter(([type]) => type === 'TRIVIA_STORE_ROUND_COMPLETED')).toHaveLength(1);

  await start(game);
  await playRound(game, 0);
  // Only "Next Round" counts rounds.
  const wrapUps = (await game.reports('analyticsStateLog')).slice(1);
  // The first entry is dropped, as it isn't a wrap-up. Both rounds were begun from the home card,
  // so both are number 1.
  expect(wrapUps.map(([, data]) => (data as Record<string, number>)['round.number'])).toEqual([1, 1]);

  // After the reload only the address still speaks of a finished round, so the home card has to
  // show.
  await game.frame.evaluate(() => {
    location.hash = '/round-over';
    location.reload();
  });
  await expect(button(game, "Let's Play")).toBeVisible();
});

test('a second press changes nothing, and a round that does not come leads home, where it is asked for again', async ({ open, page }) => {
  await shortenRounds(page);
  const game = await open(GAME);
  await button(game, "Let's Play").dblclick();
  await playRound(game, 0);
  expect(await game.reports('analyticsActionLog')).toEqual([['StartTrivia', 'GameCard']]);

  // Slow enough for the loading button to be seen, and for the second press to fall into the wait.
  await page.evaluate(() => host.set({ mood: 'slow' }));
  await button(game, 'Next Round').dblclick();
  await expect(button(game, 'Loading Questions...')).toBeVisible();
  await game.screen.getByText('Question 1 of 2').waitFor();
  const fetches = async () => (await game.reports('command')).filter(([type]) => type === 'TRIVIA_FETCH_QUESTIONS').length;
  // One fetch for each of the two rounds, though both were asked for with a double press.
  expect(await fetches()).toBe(2);

  await page.evaluate(() => host.set({ mood: 'normal' }));
  await playRound(game, 0);
  await page.evaluate(() => host.set({ mood: 'failing' }));
  await button(game, 'Next Round').click();
  await button(game, "Let's Play").waitFor();
  await page.evaluate(() => host.set({ mood: 'normal' }));
  await start(game);
});

test('a button takes no press before it shows', async ({ open, page }) => {
  /** Whether a finger would hit the button when all animations are so far. */
  const canBePressed = (name: string, ms: number) =>
    game.screen.getByRole('button', { name, includeHidden: true }).evaluate((element, time) => {
      // Sets all animations to the same moment rather than waiting for it, so the result doesn't
      // depend on the machine's speed.
      for (const animation of document.getAnimations()) {
        animation.pause();
        animation.currentTime = time;
      }
      const { left, top, width, height } = element.getBoundingClientRect();
      // Asks what lies on top at the button's middle. Something inside the button counts as a hit,
      // a cover over it doesn't.
      return element.contains(document.elementFromPoint(left + width / 2, top + height / 2));
    }, ms);

  await page.emulateMedia({ reducedMotion: 'reduce' });
  await shortenRounds(page);
  const game = await open(GAME);
  await button(game, "Let's Play").waitFor();
  expect([await canBePressed('Home', 450), await canBePressed('Home', 2000)]).toEqual([false, true]);
  await game.reopen();
  await start(game);
  await playRound(game, 0);
  expect([await canBePressed("I'm Done", 900), await canBePressed("I'm Done", 3000)]).toEqual([false, true]);
});
