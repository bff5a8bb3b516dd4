import { expect, test } from './play';

/** How often each kind of file is lost: the page that begins again loses its style sheet, and then its font. */
const LOST: Readonly<Record<string, number>> = { js: 1, css: 2, otf: 2 };

test('a game opens all the same when its script, style sheet and font are lost on their way, and then has all its code', async ({ open, page }) => {
  const asked: Record<string, number> = { js: 0, css: 0, otf: 0 };
  await page.route(/\/games\/kovarra\/.*\.(js|css|otf)$/, (route) => {
    const [kind] = /\w+$/.exec(route.request().url())!;
    return ++asked[kind] <= LOST[kind] ? route.abort() : route.continue();
  });
  const game = await open('kovarra', { saved: { _ftueCompleted: true, _ftueCodeTutorial: true }, errors: /ERR_FAILED/ });
  await game.reach('Hub');
  await game.tap('hub.play');
  await game.reach('NarrativeBriefing');
  expect(asked.js).toBe(2);
  expect(await game.frame.evaluate(() => [document.styleSheets.length, [...document.fonts].some(({ status }) => status === 'loaded')])).toEqual([1, true]);
});
