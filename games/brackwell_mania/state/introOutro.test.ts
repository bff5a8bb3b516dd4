/*
 * Plays the first and the last story screen through the test launcher, with taps in place of a
 * party. The first test taps until the introduction shuts down; the second holds the host's answer
 * back to press the outro's button meanwhile.
 */
import { expect, it, vi } from 'vitest';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { tap } from 'engine/testingInput';
import type { IntroState } from 'games/brackwell_mania/state/IntroState';
import type { OutroState } from 'games/brackwell_mania/state/OutroState';
import { launchToys, onScreen, reach, tapOn } from 'games/brackwell_mania/testing';

const MIDDLE = { x: 540, y: 900 };

it('four taps lead through the introduction, each after its line', async () => {
  const { game } = launchToys({ state: 'Intro' });
  const screen = await reach<IntroState>(game, 'Intro');
  await game.run(350);
  const lines = new Set<string>();
  let taps = 0;
  while (!screen.isShutdown) {
    const { text } = screen;
    const isTyping = text.shownLetters !== null;
    lines.add(text.text);
    tap(game, MIDDLE);
    // A tap during typing isn't counted, as it belongs to the text still being written.
    if (!isTyping && text.text) taps++;
    await game.run(400);
    expect(isTyping && text.text !== [...lines].pop()).toBe(false);
    await PromiseUtil.realTime(20);
    await game.run(50);
  }
  await reach(game, 'Hub');
  expect([[...lines].filter(Boolean).length, taps >= 4]).toEqual([4, true]);
}, 30_000);

it('the outro\'s button closes the game, once at a time, and again when the host has refused', async () => {
  // Each call of closeGame stays pending until refuse() rejects it, and refuse points at the
  // latest call.
  let refuse = (): void => {};
  const closeGame = vi.fn(() => new Promise<never>((_, reject) => (refuse = () => reject(new Error('no')))));
  const { game, host } = launchToys({ state: 'Outro', host: { closeGame } });
  await reach<OutroState>(game, 'Outro');
  await game.run(700);
  expect(onScreen(game, 'close-game-btn')).toBeUndefined();
  tap(game, MIDDLE);
  await PromiseUtil.realTime(40);
  await game.run(50);
  for (let round = 1; round <= 2; round++) {
    await tapOn(game, 'close-game-btn');
    // This second tap meets a button whose input is off, so the count stays at one call per round.
    await tapOn(game, 'close-game-btn', 100);
    expect(host.closeGame).toHaveBeenCalledTimes(round);
    refuse();
    await game.run(50);
  }
});
