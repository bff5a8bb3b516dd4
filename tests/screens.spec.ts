import { expect, test } from './play';

test('any screen opens at once, and the next visit begins as ever', async ({ open }) => {
  const game = await open('zaffrins_flight', { party: ['Ada', 'Ben'], saved: { _numVisits: 2 }, state: ['BookState', 'first'] });
  expect(await game.frame.evaluate(() => location.search)).toBe('?state=%5B%22BookState%22%2C%22first%22%5D');
  await game.reopen();
  expect(await game.frame.evaluate(() => location.search)).toBe('');
});
