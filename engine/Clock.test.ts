/*
 * Checks the game's clock and its timers by stepping a test game by hand, so no real time passes.
 * Callbacks write their names into one list, whose order and length show what ran and when. A step
 * is about 16.67 ms, so 3 steps make 50 ms and 60 make a second.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { Clock } from 'engine/Clock';
import type { Game } from 'engine/Game';
import { testGame } from 'engine/testing';

let game: Game;
let calls: string[];
const call = (name: string) => (): void => void calls.push(name);

beforeEach(() => {
  game = testGame();
  calls = [];
});

describe('Clock', () => {
  it('grows by exactly a step, so that counted steps and timers end together', () => {
    for (let launch = 0; launch < 50; launch++) {
      // The clock runs on between launches while the sum starts at 0, so both agree only if adding
      // steps brings no rounding error.
      const ms = 1 + launch * 333.7;
      let isOver = false;
      let sum = 0;
      game.time.once(ms, () => (isOver = true));
      while (!isOver) {
        game.step();
        sum += game.time.elapsed;
        expect(isOver).toBe(sum >= ms);
      }
    }
    expect(Clock.STEP_MS).toBeCloseTo(1000 / 60, 6);
  });

  it('calls in order of time, never before the next step, and not what was removed meanwhile', () => {
    const { time } = game;
    time.once(30, call('30'));
    // The callback can name the later constant because it first runs in a step, after that line.
    // Its own timer of 0 is due at once but waits for the third step.
    time.once(20, () => { call('20')(); time.remove(removed); time.once(0, call('0 from 20')); });
    const removed = time.once(25, call('removed'));
    time.once(0, call('0'));
    expect(calls).toEqual([]);
    game.step();
    expect(calls).toEqual(['0']);
    game.step();
    expect(calls).toEqual(['0', '20', '30']);
    game.step();
    expect(calls).toEqual(['0', '20', '30', '0 from 20']);
    time.remove(null);
  });

  it('repeats without drift, also when several are due in one step', () => {
    game.time.repeat(25, call('a'));
    game.time.repeat(5, call('b'), 7);
    game.time.repeat(0, call('c'), 3);
    game.step(60);
    // In 1000 ms there is room for 40 calls 25 ms apart. Counting anew from the step that made the
    // call would stretch each gap to two steps and give 30.
    expect([...'abc'].map((name) => calls.filter((other) => other === name).length)).toEqual([40, 7, 3]);
    expect(calls.slice(0, 4)).toEqual(['c', 'b', 'b', 'b']);
  });

  it('keeps the time left of a paused timer, and stands still with the game', () => {
    const event = game.time.once(100, call('timer'));
    game.step(3);
    event.pause();
    game.step(60);
    expect([event.timeLeft, event.pending]).toEqual([expect.closeTo(50, 5), true]);
    event.resume();
    game.pause();
    const { now } = game.time;
    game.step(60);
    expect([game.time.now, game.time.elapsed, calls]).toEqual([now, 0, []]);
    game.resume();
    // Two steps bring the timer from 50 to about 83 ms; the third reaches 100.
    game.step(2);
    expect(calls).toEqual([]);
    game.step();
    expect([calls, event.pending, event.timeLeft]).toEqual([['timer'], false, 0]);
  });

  it('starts and stops groups of timers, which can be used again', () => {
    const group = game.time.group();
    group.once(50, call('dropped'));
    group.once(20, call('first'));
    game.step(60);
    group.start();
    game.step(2);
    // Stopping drops the timer of 50 ms for good: it doesn't come back when the group starts
    // again.
    group.stop();
    game.step(60);
    expect([calls, group.running]).toEqual([['first'], false]);
    group.start();
    group.repeat(50, call('again'), 2);
    game.step(60);
    expect(calls).toEqual(['first', 'again', 'again']);
  });
});
