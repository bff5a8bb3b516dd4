/*
 * Opens one game right at a chosen screen, then checks that the choice is gone on the next visit
 * and that two hands can act on a screen together.
 */
import { playByHand } from './hands';
import { expect, test } from './play';

test('any screen opens at once, and the next visit begins as ever', async ({ open }) => {
  const game = await open('zaffrins_flight', { party: ['Ada', 'Ben'], saved: { _numVisits: 2 }, state: ['BookState', 'first'] });
  // Decoded, the query reads `["BookState","first"]`: the state travels as JSON.
  expect(await game.frame.evaluate(() => location.search)).toBe('?state=%5B%22BookState%22%2C%22first%22%5D');
  await game.reopen();
  expect(await game.frame.evaluate(() => location.search)).toBe('');
});

test('two people play with human hands, whatever the machine takes for it', async ({ open }) => {
  const game = await open('zaffrins_flight', { saved: { _hasSeenIntro: true, _selectedQueueType: '1' }, state: 'BookState' });
  await playByHand(game, 1,
    async (hands) => {
      // The tap after 3000 falls within the other hand's drag of 6000, so one finger lifts while
      // the other is still down.
      await hands.wait(3000);
      await hands.tap('page-corner');
      // This finger has lifted, not the other one.
      expect(await game.frame.evaluate(() => __GAME__.input.active.isDown)).toBe(false);
      await hands.wait(2000);
    },
    async (hands) => hands.drag({ x: 200, y: 600 }, { x: 400, y: 900 }, 6000));
  expect(await game.inSight()).toContain('page-corner');
});
