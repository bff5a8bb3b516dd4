/*
 * Plays the relay minigame, in which the phone is passed on between short repairs, with two and
 * with three players, and interrupts one game by a race. The repairs are screens of their own with
 * their own play counts, while the relay as a whole counts as one play.
 */
import { playByHand } from '../hands';
import { expect, test } from '../play';
import { playRelay, REPAIRS } from './visit';

interface Saved {
  _minigamePlays: Record<string, number>;
  _minigameScores: readonly { gameName: string; currentScore: number }[];
}

for (const party of [['Ada', 'Ben'], ['Ada', 'Ben', 'Cleo']]) {
  test(`${party.length} players pass the phone until the time is up`, async ({ open }) => {
    // Triples the time limit of the test, as the relay goes on until its time is up.
    test.slow();
    const game = await open('kovarra', { party, state: 'game_relay' });
    await game.run(1200);
    await game.tap('buttons.start');
    await game.reach(REPAIRS);
    await playByHand(game, 3, (hands) => playRelay(game, hands));
    await game.find(/You completed \d+\/\d+ repairs/);
    await game.run(1200);
    await game.tap('relay.button_ok');
    await game.reach('NarrativeDebriefing');
    const { _minigamePlays: plays, _minigameScores: scores } = await game.saved<Saved>();
    // Adds up the plays of every screen whose key matches REPAIRS: counts of 2 and 1 make 3 turns.
    const turns = Object.entries(plays).filter(([key]) => REPAIRS.test(key)).reduce((sum, [, count]) => sum + count, 0);
    expect(plays.game_relay).toBe(1);
    // Each takes 20 s at most.
    expect(turns).toBeGreaterThanOrEqual(party.length === 2 ? 3 : 4);
    // Looks for the entry anywhere in the list, so its position and any other scores don't matter.
    expect(scores).toContainEqual(expect.objectContaining({ gameName: 'game_relay' }));
  });
}

test('a race during a result takes the repairs along', async ({ open, page }) => {
  // In the one queue from which the installation can be seen.
  const saved = { _isSpaceRaceUnlocked: true, _queueType: 0 };
  const game = await open('kovarra', { party: ['Ada', 'Ben'], resort: 'tollinWorld', state: 'game_relay', saved });
  await game.run(1200);
  await game.tap('buttons.start');
  await game.reach(REPAIRS);
  // Nobody touches the repair, so it fails, and its result is on screen when the race is
  // announced.
  await game.run(6000);
  await game.find(/^Not fast enough/);
  await page.evaluate(() => host.announceRace(3, 20));
  await game.comesBy('PreRace');
  expect((await game.saved<Saved>())._minigamePlays.game_relay).toBe(1);
});
