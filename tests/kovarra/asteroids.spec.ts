/*
 * Plays the asteroids minigame through to its debriefing in three ways: by taps at the two ends of
 * the screen, by holding the phone at the forehead, and by taps after motion data has stopped.
 * Game time passes through run, so the helpers alternate between an act and a stretch of time
 * until something comes into sight. A turn is over when the prompt of the next turn or the button
 * of the result appears, and every test then closes that result the same way.
 */
import { expect, test, type Play } from '../play';

/**
 * A play that is already stored. The tests that start from it go straight to flying, while the one
 * without it has to pass the dodge and collect lessons first.
 */
const PLAYED = { _minigamePlays: { game_asteroids: 1 }, _minigameScores: [{ gameName: 'game_asteroids', highScore: 1, currentScore: 1 }] };
const LONGEST_TURN_MS = 180_000;

/** The party's phone, as it is held now: upright at the forehead, or lying in the hand. */
const hold = (game: Play, where: 'forehead' | 'hand'): Promise<void> =>
  game.page.evaluate((roll) => host.hold({ attitude: { roll, pitch: 0.01 }, userAcceleration: { x: 0, y: 0, z: 0 } }), where === 'forehead' ? Math.PI / 2 : 0.01);

/**
 * Two players confirm one after the other, so the same button is tapped twice, with time in
 * between for it to take the next tap.
 */
async function getReady(game: Play): Promise<void> {
  await game.find('buttons.ready');
  await game.run(1500);
  await game.tap('buttons.ready');
  await game.run(500);
  await game.tap('buttons.ready');
  await game.run(500);
}

/** Does the same over and over until that is in sight. */
async function goOnUntil(game: Play, name: string | RegExp, act: () => Promise<void>): Promise<void> {
  // Looks before it acts, so nothing is done if the name is there already. Acts happen at 0, 500
  // and so on up to 180 000, which makes 361, and the round after them throws.
  for (let time = 0; !(await game.see(name)); time += 500) {
    if (time > LONGEST_TURN_MS) throw new Error(`${name} never came`);
    await act();
    await game.run(500);
  }
}

async function leaveResult(game: Play): Promise<void> {
  await game.find(/^Great work cadets!/);
  await game.run(1200);
  await game.tap('asteroids.button_great');
  await game.reach('NarrativeDebriefing');
  const saved = await game.saved<{ _minigamePlays: Record<string, number> }>();
  expect(saved._minigamePlays.game_asteroids).toBeGreaterThan(0);
}

test('two players steer from the two ends, learn it first, and fly their two turns', async ({ open }) => {
  const game = await open('kovarra', { party: ['Ada', 'Ben'], state: 'game_asteroids' });
  await getReady(game);
  await game.find('asteroids.tutorial_dodge');
  await game.tapAt(0.5, 0.1);
  await game.find('asteroids.tutorial_collect');
  await game.tapAt(0.5, 0.9);
  await game.find('x1');
  // The first turn is over when READY comes back for the second one, which is then steered from
  // the other end.
  await goOnUntil(game, 'buttons.ready', () => game.tapAt(0.5, 0.1));
  await getReady(game);
  await goOnUntil(game, 'asteroids.button_great', () => game.tapAt(0.5, 0.9));
  await leaveResult(game);
});

test('two pilots fly one after the other with the phone at the forehead', async ({ open }) => {
  const game = await open('kovarra', { party: ['Ada', 'Ben'], state: 'game_asteroids', motion: 'sliders', saved: PLAYED });
  // From now on only the test says how the phone is held.
  await game.page.evaluate(() => host.set({ motion: 'none' }));
  // One round for each turn: the first ends at the prompt for the next pilot, the second at the
  // result.
  for (const next of [/HOLD ON FOREHEAD$/, 'asteroids.button_great']) {
    await goOnUntil(game, 'ship-shield', () => hold(game, 'forehead'));
    await goOnUntil(game, next, () => hold(game, 'hand'));
  }
  await leaveResult(game);
});

test('a phone that stops telling its motion is laid between two players', async ({ open, page }) => {
  const game = await open('kovarra', { party: ['Ada', 'Ben'], state: 'game_asteroids', motion: 'sliders', saved: PLAYED });
  await game.find(/HOLD ON FOREHEAD$/);
  // Nothing calls hold after this, so the game gets no more motion and has to offer READY and
  // steering by touch.
  await page.evaluate(() => host.set({ motion: 'none' }));
  await getReady(game);
  await goOnUntil(game, 'buttons.ready', () => game.tapAt(0.5, 0.1));
  await getReady(game);
  await goOnUntil(game, 'asteroids.button_great', () => game.tapAt(0.5, 0.9));
  await leaveResult(game);
});
