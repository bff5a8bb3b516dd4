/*
 * Plays 'Game-corlin-throw' with one simulated player, who drags targets to trotto six times, and
 * then checks the closing words, the results screen and the save.
 */
import { expect, test } from '../play';
import { playByHand } from '../hands';

test('a player throws all targets off the train, and the catches are saved', async ({ open }) => {
  test.setTimeout(240_000);
  const game = await open('brackwell_mania', { party: ['Ada'], state: 'Game-corlin-throw' });
  await game.find('AIM FOR TROTTO!');
  await game.run(1000);
  await game.tap('common.ready');
  await game.find('target');
  await playByHand(game, 1, async (hands) => {
    for (let count = 0; count < 6; count++) {
      // The pause comes before each throw, the first included, so that a target is ready to be
      // taken.
      await hands.wait(1500);
      await hands.drag('target', 'trotto', 300);
    }
  });
  // Any catch from one to six will do, so a missed throw doesn't fail the test, but catching none
  // does.
  await game.find(/^Great teamwork! You fetched [1-6] playset targets?!$/);
  await game.find('prompt-arrow');
  await game.tapAt(0.5, 0.6);
  await game.reach('Game-results');
  const saved = await game.saved<{ _minigameSaveData: { gameName: string; numPlays: number }[] }>();
  // The play is saved under the name 'Game-corlin-lasso', not under the state's own key.
  expect(saved._minigameSaveData).toContainEqual(expect.objectContaining({ gameName: 'Game-corlin-lasso', numPlays: 1 }));
});
