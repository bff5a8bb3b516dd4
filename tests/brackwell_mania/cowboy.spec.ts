/*
 * Plays the three cowboy parts by touch, by flicks and by tilt. `playThrough` carries the tests:
 * it repeats an action while a given state is on and returns once another one is. `reach` then
 * waits for the state that should follow.
 */
import { playByHand } from '../hands';
import { test, type Play } from '../play';

const LASSO = 'Game-corlin-lasso';
/**
 * A save in which the lasso has been played once; the test of a first party starts without it.
 */
const PLAYED = { _minigameSaveData: [{ gameName: LASSO, numPlays: 1 }] };
const LONGEST_PART_MS = 180_000;

/** Does the same over and over until another screen is on. */
async function playThrough(game: Play, state: string, act: () => Promise<void>): Promise<void> {
  // Counts only the 300 ms at the end of each round, not the game time that a tap on the ready
  // button takes. If the state isn't on to begin with, nothing is done.
  for (let time = 0; await game.frame.evaluate(() => __GAME__.state.currentKey) === state; time += 300) {
    if (time > LONGEST_PART_MS) throw new Error(`${state} never ended. There are: ${(await game.inSight()).join(' | ')}`);
    // A ready button goes before the action, or the part might wait for it until the limit.
    if (await game.see('common.ready')) await game.tap('common.ready');
    else await act();
    await game.run(300);
  }
}

/** The scene between two parts, tap by tap. */
const readOn = (game: Play): Promise<void> => playThrough(game, 'Cutscene', () => game.tapAt(0.5, 0.4));

test('two players catch, balance and hand on their targets by touch', async ({ open }) => {
  const game = await open('brackwell_mania', { party: ['Ada', 'Ben'], state: LASSO, saved: PLAYED });
  // Tapping the middle is enough here, as nothing is asked of the score.
  await playThrough(game, LASSO, () => game.tapAt(0.5, 0.5));
  await readOn(game);
  await game.reach('Game-corlin-balance');
  await playThrough(game, 'Game-corlin-balance', () => game.tapAt(0.6, 0.6));
  await readOn(game);
  await game.reach('Game-corlin-throw');
});

test('a first party learns the lasso by flicks', async ({ open }) => {
  const game = await open('brackwell_mania', { party: ['Ada'], state: LASSO, motion: 'sliders' });
  await game.tap('common.ready');
  await game.find('FLICK WRIST BACK TO GRAB TARGET');
  await game.run(1500);
  await game.tap('common.ready');
  await game.run(1200);
  // Four rounds of forward and back, with pauses of 3 and 2.5 seconds for each throw and pull to
  // play out.
  await playByHand(game, 1, async (hands) => {
    for (let count = 0; count < 4; count++) {
      await hands.flick('forward');
      await hands.wait(3000);
      await hands.flick('back');
      await hands.wait(2500);
    }
  });
  // The digit must be 1 to 9, so a round without a catch fails here.
  await game.find(/^Yee-haw! You grabbed [1-9]/);
  await playThrough(game, LASSO, () => game.tapAt(0.5, 0.5));
  await game.reach('Cutscene');
});

test('a level phone brings the load to the end of the train', async ({ open }) => {
  const game = await open('brackwell_mania', { party: ['Ada'], state: 'Game-corlin-balance', motion: 'sliders' });
  await game.find('TILT TO BALANCE CARGO');
  // The host's sliders would go on holding the phone sideways.
  await game.page.evaluate(() => host.set({ motion: 'none' }));
  await game.run(1000);
  await game.tap('common.ready');
  await game.run(1500);
  // The roll is all but zero, which keeps the phone level from side to side.
  await game.page.evaluate(() => host.hold({ attitude: { roll: 0.0001, pitch: 0.8 }, userAcceleration: { x: 0.01, y: 0.01, z: 0.01 } }));
  // Where the load sways farthest, a hair's breadth decides.
  await game.find(/^Wow, you didn't drop|only dropped 1 /);
  await playThrough(game, 'Game-corlin-balance', () => game.tapAt(0.5, 0.5));
  await game.reach('Cutscene');
});
