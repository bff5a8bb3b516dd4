import { expect, test } from '../play';
import { playByHand } from '../hands';

const PLAY = { party: ['Ada', 'Ben'], state: 'Game-tavvi' };

test('two players feed the volcano with their fingers, and the team\'s score is saved', async ({ open }) => {
  test.setTimeout(240_000);
  const game = await open('brackwell_mania', PLAY);
  for (const turn of [1, 2]) {
    await game.find(/^PASS TO (ADA|BEN)$/);
    await game.run(3000);
    await game.tap('READY');
    await game.find('STUFF AS MANY AS YOU CAN!');
    await game.run(1500);
    await game.tap('READY');
    await game.find('15');
    await playByHand(game, turn, async (hands) => {
      for (let balloon = 0; balloon < 3; balloon++) await hands.drag('balloon-orange', { x: 540, y: 1000 }, 300);
    });
    await game.find('0');
  }
  await game.find('HERE\'S HOW YOUR TEAM DID:');
  await game.tap('FINISH');
  await game.reach('Game-results');
  const saved = await game.saved<{ _minigameSaveData: { gameName: string; numPlays: number }[] }>();
  expect(saved._minigameSaveData).toContainEqual(expect.objectContaining({ gameName: 'Game-tavvi', numPlays: 1 }));
});
