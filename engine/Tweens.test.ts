/*
 * Runs tweens in a test game, step by step, and compares the values they write and the times of
 * their calls with worked-out ones. A test makes its tweens, usually hands them to `log`, moves
 * time on with `wait` or single steps, and then looks at the target and the noted lines. The game
 * is shared by the tests and the helpers, and is made anew before each test, so tweens and time
 * don't carry over. The expected numbers rest on six steps making up 100 ms, so a first step is
 * noted as 16.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { Clock } from 'engine/Clock';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game } from 'engine/Game';
import { addPicture, testGame } from 'engine/testing';
import type { Tween } from 'engine/Tween';
import type { TweenOptions } from 'engine/Tweens';

let game: Game;

/** Steps that make up so many milliseconds. */
const steps = (ms: number): number => Math.ceil(ms / Clock.STEP_MS);
/**
 * Rounds up to whole steps, so a length that is no multiple of a step waits a little longer than
 * asked.
 */
const wait = (ms: number): void => game.step(steps(ms));

/** The milliseconds, to a step, until each call. */
function log(...tweens: Tween[]): string[] {
  const begin = game.time.now;
  // The caller gets this same array, which fills while the game steps. `log` must therefore be
  // called before the steps it is to record, and times count from that call.
  const lines: string[] = [];
  const note = (name: string) => (): void => void lines.push(`${name} ${Math.floor(game.time.now - begin)}`);
  tweens.forEach((tween, index) => {
    const name = tweens.length > 1 ? `${index + 1} ` : '';
    // Early enough even for a tween that has started by itself: starting reports nothing, and the
    // first signal is sent at the end of a later step.
    tween.onStart.add(note(`${name}start`));
    tween.onRepeat.add(note(`${name}repeat`));
    tween.onComplete.add(note(`${name}complete`));
  });
  return lines;
}

beforeEach(() => (game = testGame()));

describe('values over time', () => {
  // From 0 to 100 in 200 ms; the value after each 100 ms.
  it.each<[string, TweenOptions, number[], string[]]>([
    ['once', {}, [50, 100, 100], ['start 16', 'complete 200']],
    ['after a delay', { delay: 100 }, [0, 50, 100, 100], ['start 100', 'complete 300']],
    ['there and back', { yoyo: true }, [50, 100, 50, 0, 0], ['start 16', 'complete 400']],
    ['there and back, slowly first', { yoyo: true, easing: Easing.Quad.In }, [25, 100, 25, 0], ['start 16', 'complete 400']],
    ['three times', { repeat: 2, delay: 100 }, [0, 50, 0, 50, 0, 50, 100, 100], ['start 100', 'repeat 300', 'repeat 500', 'complete 700']],
    ['with a wait after each return', { yoyo: true, repeat: 1, repeatDelay: 200 }, [50, 100, 50, 0, 0, 0, 50, 100, 50, 0], ['start 16', 'repeat 600', 'complete 1000']],
    ['from the middle', { startAt: 0.5, repeat: 1 }, [0, 50, 100], ['start 16', 'repeat 100', 'complete 300']],
    ['in legs shorter than a step', { duration: 10, yoyo: true, repeat: 9 }, [0, 0, 0], []],
  ])('moves %s', (_, options, values, calls) => {
    const target = { x: 0 };
    // The row's options come last, so its own duration, such as 10, replaces the 200.
    const lines = log(game.tweens.to(target, { x: 100 }, { duration: 200, ...options }));
    for (const value of values) {
      wait(100);
      expect(target.x).toBeCloseTo(value, 3);
    }
    // The row without calls has ten rounds of 20 ms, so several legs and repeats fall into one
    // step. For it just the single completion at 200 is checked.
    if (calls.length > 0) expect(lines).toEqual(calls);
    else expect(lines.filter((line) => line === 'complete 200')).toHaveLength(1);
  });

  it('ends on exactly the target, in the same step as a timer and a sum of steps', () => {
    const target = { x: 0.1 };
    const ends: number[] = [];
    let sum = 0;
    // 15000 and 100 / 3 come to whole steps, 1000.5 ends within one. The tween covers the same
    // time in three rounds, so time lost between rounds would make it end later than the timer.
    for (const ms of [15000, 100 / 3, 1000.5]) {
      sum = 0;
      game.time.once(ms, () => ends.push(game.time.now));
      game.tweens.to(target, { x: 0.3 }, { duration: ms / 3, repeat: 2, easing: Easing.Sine.Out }).onComplete.add(() => ends.push(game.time.now));
      do {
        game.step();
        sum += game.time.elapsed;
      } while (sum < ms);
      // Taking the entries out empties the list for the next duration. A call that came too early
      // shows a different time, and one that is late is missing.
      expect(ends.splice(0)).toEqual([game.time.now, game.time.now]);
      // Exact equality holds because a track at progress 1 gives the last point of its path
      // itself, not a computed sum.
      expect(target.x).toBe(0.3);
    }
  });

  it('goes on for ever where it should, and takes one step without a duration', () => {
    const target = { x: 0, y: 0, z: 0 };
    const endless = game.tweens.to(target, { x: 100 }, { duration: 200, repeat: Infinity, yoyo: true });
    const lines = log(game.tweens.to(target, { y: 5 }, { duration: 0 }), game.tweens.to(target, {}, { duration: 100 }));
    // A round without length gets a repeat delay of one step. Without it the loop in `advance`
    // would find the next round due at once and never leave.
    game.tweens.to(target, { z: 1 }, { duration: 0, repeat: Infinity });
    game.step();
    expect([target.y, target.z]).toEqual([5, 1]);
    wait(100_100);
    expect(lines).toEqual(['1 start 16', '1 complete 16', '2 start 16', '2 complete 100']);
    // One step and 100100 ms make about 100116.7 ms. There and back takes 400 ms, so 250 rounds
    // are over and 116.7 of 200 ms of the way there have passed: 58.3.
    expect([endless.isRunning, target.x]).toEqual([true, expect.closeTo(58.3, 1)]);
  });

  it('moves a point by one axis or both', () => {
    const sprite = game.add.sprite();
    const { scale, skew } = sprite;
    game.tweens.to(sprite, { scale: 3, skew: { x: 1 } }, { duration: 100 });
    wait(100);
    expect([scale.x, scale.y, skew.x, skew.y]).toEqual([3, 3, 1, 0]);
  });

  it('follows lists, straight on or in a curve, and a list of steps', () => {
    const target = { x: 0, y: 0, z: 0 };
    game.tweens.to(target, { x: [100, 0] }, { duration: 200 });
    // With the start value the control points are 0, 0, 100, 100. Halfway they shrink to 0, 50,
    // 100, then 25, 75, then 50.
    game.tweens.to(target, { y: [0, 100, 100] }, { duration: 200, interpolation: 'bezier' });
    // A round lasts 100 + 50 + 50 = 200 ms, so z is at 100 again after 300 ms and at rest on 0
    // from 400 ms on.
    game.tweens.sequence(target, [{ values: { z: 100 }, duration: 100 }, { values: { z: 0 }, duration: 50, delay: 50 }], { repeat: 1 });
    wait(100);
    expect([target.x, target.y, target.z]).toEqual([expect.closeTo(100), expect.closeTo(50), 100]);
    wait(100);
    expect([target.x, target.y]).toEqual([0, 100]);
    wait(100);
    expect(target.z).toBeCloseTo(100, 4);
    wait(150);
    expect(target.z).toBe(0);
  });

  it.each(['Sine', 'Quad', 'Cubic', 'Quart', 'Quint', 'Expo', 'Circ', 'Back', 'Bounce', 'Elastic'] as const)('eases by %s from 0 to 1', (name) => {
    const { In, Out, InOut } = Easing[name];
    // The end must be exactly 1, since a track compares progress with 1 to land on its target; the
    // start may be off by a rounding error.
    for (const easing of [In, Out, InOut]) expect([easing(0), easing(1)]).toEqual([expect.closeTo(0, 12), 1]);
    expect(In(0.3)).toBeLessThan(0.2);
    expect(Out(0.7)).toBeGreaterThan(0.8);
    expect(InOut(0.5)).toBeCloseTo(0.5);
    expect(InOut(0.15)).toBeCloseTo(In(0.3) / 2);
  });
});

describe('start values', () => {
  it('are read when the movement begins, each time anew', () => {
    const target = { x: 0, y: 0 };
    const tween = game.tweens.to(target, { x: 100 }, { duration: 100, delay: 100 });
    // Changed during the delay, so the way runs from 50 to 100 and is at 75 halfway, 150 ms after
    // the start.
    target.x = 50;
    wait(150);
    expect(target.x).toBeCloseTo(75, 3);
    wait(50);
    target.x = 0;
    // Starting again forgets the path taken before, so after another delay the way begins at 0.
    tween.start();
    wait(150);
    expect(target.x).toBeCloseTo(50, 3);
  });

  it('of a "from" tween show at once, before its delay, but not while it is unstarted', () => {
    const target = { x: 10, y: 10 };
    game.tweens.from(target, { x: 0 }, { duration: 100, delay: 100 });
    const later = game.tweens.from(target, { y: 0 }, { duration: 100, autoStart: false });
    expect(target).toEqual({ x: 0, y: 10 });
    // The goal of an unstarted "from" tween is not read yet, so it becomes 20 instead of 10.
    target.y = 20;
    later.start();
    expect(target.y).toBe(0);
    wait(150);
    expect(target).toEqual({ x: expect.closeTo(5, 3), y: 20 });
  });
});

describe('chains', () => {
  it('begin each link exactly when the one before ended, and may go round', () => {
    const target = { x: 0 };
    const first = game.tweens.to(target, { x: 100 }, { duration: 110, autoStart: false });
    const second = game.tweens.to(target, { x: 0 }, { duration: 45, delay: 45, autoStart: false });
    // `chain` gives back its argument, so the second call leads from `second` to `first` and
    // closes the ring.
    first.chain(second).chain(first);
    const lines = log(first, second);
    first.start();
    wait(400);
    // The first ends at 110 ms, noted in the step at 116, and the 6.7 ms left over pass to the
    // second. That one moves from 110 + 45 = 155 ms, noted at 166, and ends at 200.
    expect(lines).toEqual(['1 start 16', '1 complete 116', '2 start 166', '2 complete 200', '1 start 200', '1 complete 316', '2 start 366', '2 complete 400', '1 start 400']);
    wait(100_000);
    // Both must be stopped: stopping the link that waits cuts it from the chain, but the one under
    // way would go on to its end.
    first.stop();
    second.stop();
    const count = lines.length;
    wait(1000);
    expect(lines).toHaveLength(count);
  });

  it('of tweens that take no time don\'t hang a step', () => {
    const target = { x: 0 };
    const first = game.tweens.to(target, { x: 1 }, { duration: 0 });
    const second = game.tweens.to(target, { x: 2 }, { duration: 0, autoStart: false });
    // In one step `first` and `second` each hand on the whole time. `first` then comes up a second
    // time, gets none of it and waits for the next step.
    first.chain(second).chain(first);
    wait(100);
    expect(target.x).toBeGreaterThan(0);
  });
});

describe('control', () => {
  it('pauses, slows down and freezes without a jump', () => {
    const target = { x: 0 };
    const tween = game.tweens.to(target, { x: 100 }, { duration: 400 });
    wait(100);
    tween.pause();
    wait(500);
    tween.resume();
    wait(100);
    expect(target.x).toBeCloseTo(50, 3);
    tween.speed = 0;
    wait(500);
    expect(target.x).toBeCloseTo(50, 3);
    // Started later, this tween moves after the frozen one in the same step, so the new speed
    // counts from the next step: 200 ms at 0.5 add 100 of 400 ms, from 50 to 75.
    game.tweens.to(tween, { speed: 0.5 }, { duration: 0 });
    game.step();
    wait(200);
    expect(target.x).toBeCloseTo(75, 0);
  });

  it('leaves the value where it stands on a stop, and never completes', () => {
    const target = { x: 0 };
    const tween = game.tweens.to(target, { x: 100 }, { duration: 200 });
    const next = game.tweens.to(target, { x: 0 }, { autoStart: false });
    tween.chain(next);
    const lines = log(tween, next);
    wait(100);
    tween.stop();
    wait(500);
    expect([target.x, tween.isRunning, lines]).toEqual([expect.closeTo(50, 3), false, ['1 start 16']]);
  });

  it('lets several tweens move one value: all complete, the one started last decides', () => {
    const target = { x: 0 };
    const madeFirst = game.tweens.to(target, { x: 100 }, { duration: 200, autoStart: false });
    const other = game.tweens.to(target, { x: -100 }, { duration: 300 });
    madeFirst.start();
    const lines = log(madeFirst, other);
    wait(100);
    expect(target.x).toBeCloseTo(50, 3);
    wait(200);
    // Start calls follow the order of starting, not of making. Once `madeFirst` is over at 200,
    // `other` is the last to write and brings the value to -100.
    expect([target.x, lines]).toEqual([-100, ['2 start 16', '1 start 16', '1 complete 200', '2 complete 300']]);
  });

  it('stops all of an object: its points\', delayed, paused and chained ones, but not its children\'s', () => {
    const sprite = new Sprite(game, 0, 0);
    const child = sprite.add(new Sprite(game, 0, 0));
    const other = { x: 0 };
    const { tweens } = game;
    const own = [
      tweens.to(sprite, { x: 100 }, { duration: 100 }),
      tweens.to(sprite.scale, { x: 2 }, { delay: 500 }),
      tweens.to(sprite.skew, { y: 2 }),
      tweens.to(sprite, { alpha: 0 }),
    ];
    own[3].pause();
    const before = tweens.to(other, { x: 1 }, { duration: 100 });
    // The fifth of `own` is not running itself; it is found through the chain of `before`, which
    // moves another object.
    own.push(before.chain(tweens.to(sprite, { y: 100 }, { duration: 100, autoStart: false })));
    const after = own[4].chain(tweens.to(other, { x: 2 }, { duration: 100, autoStart: false }));
    const childs = tweens.to(child, { x: 100 }, { duration: 100 });
    const lines = log(...own, before, after, childs);
    tweens.stopAllOf(sprite);
    wait(1000);
    // 6 is `before` and 8 is the child's. 7 never starts, because the chain ends at the link that
    // was cut.
    expect(lines).toEqual(['6 start 16', '8 start 16', '6 complete 100', '8 complete 100']);
    // A new start lifts the cuts from the whole chain, so the sprite's tween gets its turn this
    // time.
    before.start();
    wait(300);
    expect(sprite.y).toBe(100);
  });

  it('drops all silently, the next one of a chain too, from within a call', () => {
    const target = { x: 0 };
    const first = game.tweens.to(target, { x: 1 }, { duration: 100 });
    const second = first.chain(game.tweens.to(target, { x: 2 }, { duration: 100, autoStart: false }));
    const third = game.tweens.to(target, { x: 3 }, { duration: 100 });
    // Called while reports are being sent: the completion of `third`, queued behind this one, is
    // dropped, whereas the other listener of the same signal still notes its line.
    first.onComplete.add(() => game.tweens.removeAll());
    const lines = log(first, second, third);
    wait(1000);
    expect(lines).toEqual(['1 start 16', '3 start 16', '1 complete 100']);
    expect(second.isRunning).toBe(false);
  });
});

describe('display objects', () => {
  it('reach an edge with every step, whatever the same step does to their size', () => {
    addPicture(game, 'box', 100, 100);
    const sprite = game.add.sprite(0, 0, 'box');
    game.tweens.to(sprite, { right: 500, centerY: 300 }, { duration: 100 });
    // Started after the edge tween, it changes the size when the edge is already written, so the
    // edge holds only because it is corrected after all tweens have moved.
    game.tweens.to(sprite, { scale: { x: 3, y: 2 } }, { duration: 100 });
    // 400 pixels in six steps are 66.667 a step; `slice` leaves out the 100 where the edge stands
    // before the first.
    for (const right of [100, 166.667, 233.333, 300, 366.667, 433.333].slice(1)) {
      game.step();
      expect(sprite.right).toBeCloseTo(right, 2);
    }
    game.step();
    expect([sprite.right, sprite.centerY, sprite.width, sprite.height]).toEqual([500, 300, 300, 200]);
  });

  it('go where the tween started last takes them, by an edge or not', () => {
    addPicture(game, 'box', 100, 100);
    const sprite = game.add.sprite(0, 0, 'box');
    game.tweens.to(sprite, { right: 900 }, { duration: 400 });
    game.tweens.to(sprite, { x: -100 }, { duration: 200 });
    game.tweens.to(sprite, { centerX: 500 }, { duration: 100 });
    // While a later tween moves x, the edge of an earlier one is not corrected, as x no longer
    // stands where that edge put it. After 100 and 200 ms the next older tween takes over.
    wait(100);
    expect(sprite.centerX).toBeCloseTo(500);
    wait(100);
    expect(sprite.x).toBeCloseTo(-100);
    wait(200);
    expect(sprite.right).toBeCloseTo(900);
  });

  it('are written no more once destroyed: a finite tween still completes, an endless one ends', () => {
    const sprite = game.add.sprite();
    const finite = game.tweens.to(sprite, { x: 100 }, { duration: 100 });
    const endless = game.tweens.to(sprite, { angle: 360 }, { repeat: Infinity });
    const pulse = game.tweens.to(sprite.scale, { x: 2 }, { yoyo: true, repeat: Infinity });
    const there = game.tweens.to(sprite, { y: 100 }, { duration: 100 });
    // Neither tween is endless by itself, but the chain leads back to `there`, so with the sprite
    // gone it would run for nothing.
    there.chain(game.tweens.to(sprite, { y: 0 }, { duration: 100, autoStart: false })).chain(there);
    const lines = log(finite);
    game.step();
    sprite.destroy();
    const x = sprite.x;
    wait(100);
    expect(lines).toEqual(['start 16', 'complete 100']);
    // x is unchanged since the sprite was destroyed, though `finite` kept its time to the end.
    // `pulse` ends too, as the points of a destroyed object count as gone with it.
    expect([sprite.x, endless.isRunning, pulse.isRunning, there.isRunning]).toEqual([x, false, false, false]);
  });
});
