import { expect, test } from './play';

test('a game whose script is lost on its way opens all the same, and needs no other for its later screens', async ({ open, page }) => {
  let scripts = 0;
  await page.route(/\/games\/kovarra\/.*\.js$/, (route) => (++scripts === 1 ? route.abort() : route.continue()));
  const game = await open('kovarra', { saved: { _ftueCompleted: true, _ftueCodeTutorial: true }, errors: /ERR_FAILED/ });
  await game.reach('Hub');
  await game.tap('hub.play');
  await game.reach('NarrativeBriefing');
  expect(scripts).toBe(2);
});
