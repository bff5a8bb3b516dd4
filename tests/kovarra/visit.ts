import type { Hands } from 'corvail-common/testing/Hands';
import type {} from 'engine/forScripts';
import type { Play } from '../play';

export const REPAIRS = /^game_relay_(locks|scanner|switches|wrench)$/;

/** One after the other. What a press closes takes its time to leave, and the next question rests at its place. */
export async function press(game: Play, ...names: readonly (string | RegExp)[]): Promise<void> {
  for (const name of names) {
    await game.tap(name);
    await game.run(2200);
  }
}

/** Whoever has the phone repairs what he can; all others only press on. */
export async function playRelay(game: Play, hands: Hands): Promise<void> {
  const current = (): Promise<string | null> => game.frame.evaluate(() => __GAME__.state.currentKey);
  while ((await current()) !== 'game_relay_outro') {
    const aim = (await game.see(/^(READY|DONE|OK)$/)) ?? (await game.see('switches-buttons')) ?? { x: 540, y: 1100 };
    // Where it stood: dialogs also leave by themselves.
    await hands.tap({ x: aim.x, y: aim.y });
    await hands.wait(300);
  }
}

/** Types a code as it hangs in the queue. */
export async function typeCode(game: Play, code: readonly number[]): Promise<void> {
  const { width, height } = await game.frame.evaluate(() => ({ width: __GAME__.width, height: __GAME__.height }));
  for (const symbol of code) {
    await game.tapAt(0.23 + 0.18 * (symbol % 4), 0.64 + (Math.floor(symbol / 4) - 1) * 0.18 * (width / height));
  }
}
