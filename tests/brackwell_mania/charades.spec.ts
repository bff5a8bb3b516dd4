/*
 * Plays the animal guessing game to its end twice, once by its buttons and once by tilting the
 * phone. Both tests leave the start screen in their own way, then share `answerAll`, which asks
 * for the phase, lets the test answer, and checks the results and the save.
 */
import type { PorcellGameState } from 'games/brackwell_mania/minigame/porcell/PorcellGameState';
import { expect, test, type Play } from '../play';

const KEY = 'Game-porcell';
const UPRIGHT = Math.PI / 2;

/** What the game waits for, as its own number; nothing once it is over. */
const phase = (game: Play): Promise<number | null> => game.frame.evaluate((key) => {
  // The key is compared first, because another state's object need not have a `gameState`.
  const { current, currentKey } = __GAME__.state;
  return currentKey === key ? (current as PorcellGameState).gameState : null;
}, KEY);

/** Answers every animal until the game is over. */
async function answerAll(game: Play, answer: (isAsked: boolean) => Promise<void>): Promise<void> {
  // The phase is read afresh each round, and null, once another state is on, ends the loop.
  for (let now = await phase(game); now !== null; now = await phase(game)) {
    // The answer is called in other phases too, with false, so that a tilted phone goes back up
    // between animals.
    await answer(now === 2);
    await game.run(200);
  }
  await game.reach('Game-results');
  expect(await game.saved()).toMatchObject({
    _minigameSaveData: expect.arrayContaining([expect.objectContaining({ gameName: KEY, numPlays: 1 })]) as unknown,
  });
  const { _minigameSaveData: entries } = await game.saved<{ _minigameSaveData: { gameName: string; highscore: number }[] }>();
  expect(entries.find(({ gameName }) => gameName === KEY)?.highscore).toBeGreaterThan(8);
}

test('a group guesses animals by the buttons', async ({ open }) => {
  const game = await open('brackwell_mania', { state: KEY, party: ['Ada'] });
  await game.find('common.ready');
  await game.run(600);
  await game.tap('common.ready');
  await answerAll(game, async (isAsked) => {
    if (isAsked) await game.tap('porcell.guessed');
  });
});

test('a player guesses animals with the phone on the forehead', async ({ open, page }) => {
  const game = await open('brackwell_mania', { state: KEY, party: ['Ada'], motion: 'sliders' });
  await game.find('HOLD ON FOREHEAD');
  // Asked, the roll is about 2.57; otherwise it is about 1.62, just past upright.
  await answerAll(game, (isAsked) => page.evaluate((roll) => {
    host.hold({ attitude: { roll, pitch: 0 }, userAcceleration: { x: 0, y: 0, z: 0 } });
  }, UPRIGHT + (isAsked ? 1 : 0.05)));
});
