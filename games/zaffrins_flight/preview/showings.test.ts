/*
 * Opens some showings by name, with and without a number, and checks that each puts something on
 * the screen.
 */
import { expect, it } from 'vitest';
import { reach } from 'corvail-common/testing/launch';
import { listInSight } from 'engine/onScreen';
import { launchBook } from 'games/zaffrins_flight/testing';

it.each(['COUNTER/2', 'JOKE_PAGE', 'CHARADES/1', 'ConfirmDialog'])('opens %s by itself', async (name) => {
  const { game } = launchBook({ state: ['Showing', name] });
  await reach(game, 'Showing');
  await game.run(2000);
  // More than the paper that lies beneath every page.
  expect(listInSight(game).length).toBeGreaterThan(4);
});
