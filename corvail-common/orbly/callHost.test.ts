/*
 * Runs the host call helpers against hosts that answer, refuse, throw or stay silent. The game
 * given to useHostGame() is kept in the module, and callHost() then times its wait on that game's
 * clock, which the tests move with game.run(). Without a game the wait runs on the page's timer,
 * which takes a fresh copy of the module to reach.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { Game } from 'engine/Game';
import { EngineSignal } from 'engine/EngineSignal';
import { State } from 'engine/State';
import { testGame } from 'engine/testing';
import { callHost, tellHost, useHostGame } from './callHost';

/**
 * A silent host: a wait for it ends only by the timeout or the cancel signal.
 */
const never = (): Promise<never> => new Promise(() => {});

describe('callHost', () => {
  let game: Game;
  beforeEach(() => {
    game = testGame();
    useHostGame(game);
  });
  afterEach(() => game.destroy());

  it.each<[string, () => unknown, string]>([
    ['an answer', async () => 'yes', 'yes'],
    ['an answer that is no promise', () => 'yes', 'yes'],
    ['a refusal', () => Promise.reject('no'), 'failed: no'],
    ['a call that throws', () => { throw 'broken'; }, 'failed: broken'],
  ])('settles with %s', async (_, call, expected) => {
    // Turns a rejection into text, so that one expectation covers answers and failures alike.
    expect(await callHost(call).catch((reason) => `failed: ${reason}`)).toBe(expected);
  });

  it('makes the call in any case, and ends the wait with the screen', async () => {
    // The first wait is cancelled while it runs, the second begins with a signal that is already
    // disposed. Both reject with undefined, by which openPartyCard() tells a cancelled wait from a
    // failure that has a reason.
    const cancel = new EngineSignal<[]>();
    const call = vi.fn(never);
    const wait = callHost(call, undefined, cancel);
    cancel.dispatch();
    cancel.dispose();
    await expect(wait).rejects.toBeUndefined();
    await expect(callHost(call, undefined, cancel)).rejects.toBeUndefined();
    expect(call).toHaveBeenCalledTimes(2);
  });

  it('counts on the page\'s clock before there is a first screen', async () => {
    vi.useFakeTimers();
    // The copy imported at the top already holds the game from beforeEach. Emptying the module
    // cache gives the next import a state of its own, with no game.
    vi.resetModules();
    const fresh = await import('./callHost');
    const failed = vi.fn();
    fresh.callHost(never).catch(failed);
    await vi.advanceTimersByTimeAsync(9_999);
    expect(failed).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(failed).toHaveBeenCalledTimes(1);
    vi.useRealTimers();
  });

  it('gives up on a silent host after ten seconds of game time, whatever screen is shown by then', async () => {
    const failed = vi.fn();
    callHost(never).catch(failed);
    callHost(never, 2000).catch(failed);
    game.state.add('Next', State);
    game.state.start('Next');
    game.pause();
    // The paused minute counts for neither wait. After it, 1,900 ms are short of 2,000, 2,100 ms
    // end the short wait alone, and 10,100 ms end the default one of 10,000 too.
    await game.run(60_000);
    game.resume();
    await game.run(1900);
    expect(failed).not.toHaveBeenCalled();
    await game.run(200);
    expect(failed).toHaveBeenCalledTimes(1);
    await game.run(8000);
    expect(failed).toHaveBeenCalledTimes(2);
  });
});

it('tells the host things whose failure nobody hears of', async () => {
  const errors = vi.fn();
  process.on('unhandledRejection', errors);
  tellHost(() => Promise.reject(new Error('refused')));
  tellHost(() => { throw new Error('broken'); });
  // Node reports an unhandled rejection only after the pending promise callbacks have run, so the
  // listener must stay on for one more turn of the event loop.
  await new Promise((resolve) => setImmediate(resolve));
  process.off('unhandledRejection', errors);
  expect(errors).not.toHaveBeenCalled();
});
