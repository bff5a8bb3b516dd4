import type {} from 'engine/forScripts';
import { playByHand } from '../hands';
import type { Play } from '../play';

/** One after the other. What comes rests for a moment where the last tap was. */
export async function press(game: Play, ...names: readonly (string | RegExp)[]): Promise<void> {
  for (const name of names) {
    await game.find(name);
    await game.run(2000);
    await game.tap(name);
  }
}

/** Taps through all that is said, until that screen is on. */
export async function readTo(game: Play, state: string): Promise<void> {
  while (await game.frame.evaluate(() => __GAME__.state.currentKey) !== state) {
    await game.tapAt(0.5, 0.3);
    await game.run(300);
  }
  await game.reach(state);
}

/** Two players' turns, and on to the results. */
export async function feedVolcano(game: Play): Promise<void> {
  for (const turn of [1, 2]) {
    await game.find(/^PASS TO (ADA|BEN)$/);
    await game.run(2000);
    await press(game, 'common.ready');
    await game.find('STUFF AS MANY AS YOU CAN!');
    await press(game, 'common.ready');
    await game.find('15');
    await playByHand(game, turn, async (hands) => {
      for (let balloon = 0; balloon < 3; balloon++) await hands.drag('balloon-orange', { x: 540, y: 1000 }, 300);
    });
    await game.find('0');
  }
  await game.find('HERE\'S HOW YOUR TEAM DID:');
  await press(game, 'common.finish');
}
