/*
 * Plays fingers on a scrolling view under fake time and checks where the contents come to stand.
 * `make` builds and starts a view and leaves its contents and tap listener in variables that the
 * tests share, so it runs before any drag. The time advanced between press, move and release
 * decides the velocity. `place` steps the game before it reads, so that glide and limits have been
 * applied.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { Graphics } from 'engine/display/Graphics';
import type { Game } from 'engine/Game';
import { testGame } from 'engine/testing';
import { move, press, release, tap } from 'engine/testingInput';
import type { IScrollableGroupSettings } from './IScrollableGroupSettings';
import { ScrollableGroup } from './ScrollableGroup';
import { ScrollableMaskGroup } from './ScrollableMaskGroup';

let game: Game;
let content: Graphics;
let taps: () => void;
beforeEach(() => {
  vi.useFakeTimers();
  game = testGame({ width: 1000, height: 2000 });
  taps = vi.fn();
});
afterEach(() => {
  game.destroy();
  vi.useRealTimers();
});

/** A view of 400 by 400 on contents of the given size. */
function make(width: number, height: number, settings?: Partial<IScrollableGroupSettings>): ScrollableGroup {
  const group = new ScrollableGroup(game, 400, 400, settings, game.world);
  content = group.add(game.make.graphics()).beginFill(0xffffff).rect(0, 0, width, height);
  group.scrollerTapSignal.add(taps);
  group.start();
  return group;
}

const place = (): number[] => {
  game.step();
  return [content.worldPosition.x, content.worldPosition.y];
};

/** Drags from one height to another in one move of so many milliseconds. */
function drag(from: number, to: number, ms = 100, rest = 600): void {
  // The default rest of 600 ms outlasts the 500 ms after which a lifted finger no longer flicks,
  // so no glide blurs the result.
  press(game, 200, from);
  vi.advanceTimersByTime(ms);
  move(game, 200, to);
  vi.advanceTimersByTime(rest);
  release(game, 200, to);
}

describe('drags', () => {
  it.each([
    [{}, [0, -600]],
    [{ paddingBottom: 50 }, [0, -650]],
    [{ horizontalScroll: true, paddingRight: 30 }, [-230, -600]],
    [{ horizontalScroll: true, verticalScroll: false }, [-200, 0]],
  ])('up to the end of the contents with %o', (settings, end) => {
    // The contents end at 400 - 600 = -200 across and 400 - 1000 = -600 down, less the padding.
    // Four swipes of 380 overshoot that, so the limit decides.
    make(600, 1000, settings);
    for (let i = 0; i < 4; i++) {
      press(game, 390, 390);
      vi.advanceTimersByTime(50);
      move(game, 10, 10);
      vi.advanceTimersByTime(600);
      release(game, 10, 10);
    }
    expect(place()).toEqual(end);
    drag(10, 390, 50);
    drag(10, 390, 50);
    expect(place()[1]).toBe(0);
  });

  it('with a new finger after one that only rested, from where the new one is', async () => {
    make(400, 1000);
    game.input.maxPointers = 1;
    press(game, 200, 390, 1);
    await game.run(2000);
    press(game, 200, 300, 2);
    // Counted from the new press at 300 this gives -100; from the first finger's 390 it would be
    // -190.
    move(game, 200, 200, 2);
    expect(place()).toEqual([0, -100]);
  });

  it('only with the finger that pressed in the view', () => {
    make(400, 1000);
    press(game, 700, 300, 1);
    move(game, 700, 100, 1);
    expect(place()).toEqual([0, 0]);
    press(game, 200, 300, 2);
    press(game, 200, 300, 3);
    move(game, 200, 200, 3);
    release(game, 200, 200, 3);
    move(game, 200, 250, 2);
    expect(place()).toEqual([0, -50]);
  });

  it('nothing that fits the view, and follows when the contents change', () => {
    const group = make(400, 300);
    drag(300, 200);
    expect(place()).toEqual([0, 0]);
    content.rect(0, 0, 400, 500);
    // Growing the shape to 500 is not enough: only this call measures it and adds the listeners.
    // The end is then 400 - 500 = -100.
    group.onContentsUpdated();
    drag(300, 200);
    expect(place()).toEqual([0, -100]);
    group.stop();
    drag(200, 300);
    expect(place()).toEqual([0, -100]);
  });
});

describe('after a flick', () => {
  it('glides on and slows down, until it is pressed', () => {
    const group = make(400, 1000);
    group.scrollToY(224);
    // 24 pixels in 16 ms make a velocity of 150. The drag ends at -200, so the glide aims at -50,
    // and the distance left shrinks by exp(-t / 325), with t counted from the last move.
    drag(200, 224, 16, 10);
    expect(place()[1]).toBeCloseTo(-50 - 150 * Math.exp(-10 / 325), 1);
    vi.advanceTimersByTime(315);
    const [, y] = place();
    expect(y).toBeCloseTo(-50 - 150 * Math.exp(-1), 1);
    press(game, 200, 200);
    vi.advanceTimersByTime(300);
    expect(place()[1]).toBe(y);
  });

  // A velocity of exactly 20 is still too slow to glide, and 501 ms is just past the longest rest.
  it.each([
    ['slow', 100, 20, 0],
    ['after a rest', 100, 60, 501],
  ])('stays where it is: %s', (_, ms, distance, rest) => {
    make(400, 1000);
    drag(300, 300 - distance, ms, rest);
    vi.advanceTimersByTime(200);
    expect(place()[1]).toBe(-distance);
  });

  it('survives two moves in one millisecond', () => {
    make(400, 1000);
    press(game, 200, 300);
    // No time has passed, so 1 ms is assumed instead of dividing by zero. The velocity is -100,
    // the target -102, and after 1500 ms about 0.99 is still to go.
    move(game, 200, 299);
    move(game, 200, 298);
    release(game, 200, 298);
    vi.advanceTimersByTime(1500);
    expect(Math.round(place()[1])).toBe(-101);
  });
});

// The limit is 5% of the screen's 1000, and the distance is rounded first: 49 is less than 50, but
// 49.6 becomes 50.
it.each([[49.4, 1], [49.6, 0]])('a press that ends %d away gives %d taps', (distance, count) => {
  make(400, 300);
  press(game, 100, 100);
  release(game, 100 + distance, 100);
  expect(taps).toHaveBeenCalledTimes(count);
});

it('goes to its end, and ends for good', () => {
  const group = make(400, 1000);
  group.moveToBottom();
  expect(place()).toEqual([0, -600]);
  group.destroy();
  expect(game.input.onPress.count).toBe(0);
  tap(game, { x: 100, y: 100 });
  expect(taps).not.toHaveBeenCalled();
});

it('cuts off what lies outside a view with a mask, where the view was placed', () => {
  const group = new ScrollableMaskGroup(game, 400, 400, null, game.world);
  const row = group.add(game.make.graphics()).beginFill(0xffffff).rect(0, 0, 400, 900);
  row.inputEnabled = true;
  const pressed = vi.fn();
  row.events.onPress.add(pressed);
  group.start();
  group.y = 1000;
  tap(game, { x: 100, y: 1300 });
  expect(pressed).not.toHaveBeenCalled();
  // Until now the mask covered 0 to 400 on the world, which hid the row at 1300. From here it
  // covers 1000 to 1400, so 1500 is cut off.
  group.updateMaskPosition();
  tap(game, { x: 100, y: 1300 });
  tap(game, { x: 100, y: 1500 });
  expect(pressed).toHaveBeenCalledTimes(1);
});
