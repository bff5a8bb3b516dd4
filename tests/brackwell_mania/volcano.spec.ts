/*
 * Plays the volcano's game by itself, through the same helper that the long visit uses, and checks
 * that it reaches the results and is saved as one play.
 */
import { expect, test } from '../play';
import { feedVolcano } from './visit';

const PLAY = { party: ['Ada', 'Ben'], state: 'Game-tavvi' };

test('two players feed the volcano with their fingers, and the team\'s score is saved', async ({ open }) => {
  test.setTimeout(240_000);
  const game = await open('brackwell_mania', PLAY);
  await feedVolcano(game);
  await game.reach('Game-results');
  const saved = await game.saved<{ _minigameSaveData: { gameName: string; numPlays: number }[] }>();
  // Other entries may stand in the save; one that fits is enough.
  expect(saved._minigameSaveData).toContainEqual(expect.objectContaining({ gameName: 'Game-tavvi', numPlays: 1 }));
});
