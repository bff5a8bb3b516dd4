/*
 * Drives screens derived from `BaseState` through a test game: fades, leaving, the hidden version
 * text, loading and touch pointers. Every test begins in a visit of `First`, whose state object
 * `screen` holds; a later return to `First` is a new visit of that same object. The fade tests let
 * part of the 300 ms pass with `game.run` and look at the screen in between.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { Game } from 'engine/Game';
import { testGame } from 'engine/testing';
import { tap } from 'engine/testingInput';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { BaseState } from './BaseState';

class First extends BaseState {
  dismissals = 0;

  override overlayDismissed(): void {
    this.dismissals++;
  }
}
class Second extends BaseState {}
class Third extends BaseState {}

let game: Game;
let screen: First;

/** The states change over a few steps. */
async function go(key: string): Promise<BaseState> {
  game.state.start(key);
  await game.run(100);
  expect(game.state.currentKey).toBe(key);
  return game.state.current as BaseState;
}

beforeEach(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  // The colour is static and a test changes it, so it is set before the first `init` draws the
  // overlay.
  BaseState.OVERLAY_COLOR = 0x000000;
  game = testGame();
  // Without this entry `createDevGroup` adds no text and doesn't listen for the tap that hides it.
  game.cache.setJson('build-info', { hash: 'abc1234', time: '20260101.1200' });
  game.state.add('First', First);
  game.state.add('Second', Second);
  game.state.add('Third', Third);
  screen = (await go('First')) as First;
});
afterEach(() => game.destroy());

describe('the fade overlay', () => {
  it('covers and blocks the screen until it is dismissed', async () => {
    const pressed = vi.fn();
    const button = game.add.existing(game.make.graphics().beginFill(0xff0000).rect(100, 100, 50, 50));
    button.inputEnabled = true;
    button.events.onPress.add(pressed);
    expect(button.parent).toBe(screen.gameGroup);

    tap(game, button);
    expect(pressed).not.toHaveBeenCalled();
    const dismissed = screen.dismissOverlay();
    // 250 ms of the 300 leave the fade unfinished; the next 100 end it and call the hook.
    await game.run(250);
    expect(screen.dismissals).toBe(0);
    await game.run(100);
    await dismissed;
    expect(screen.dismissals).toBe(1);
    tap(game, button);
    expect(pressed).toHaveBeenCalledTimes(1);
  });

  it('is dismissed at once without the hook, and begins each fade anew', async () => {
    await screen.dismissOverlay(0, 0);
    expect([screen.fadeImage?.visible, screen.dismissals]).toEqual([false, 0]);
    void screen.dismissOverlay();
    expect([screen.fadeImage?.visible, screen.fadeImage?.alpha]).toEqual([true, 1]);
    await game.run(100);
    // The dismissal has 200 ms left here. `restartFade` stops its tween, whose end would otherwise
    // hide the overlay and count a dismissal.
    const shown = screen.showOverlay();
    expect(screen.fadeImage?.alpha).toBe(0);
    await game.run(1000);
    await shown;
    expect([screen.fadeImage?.visible, screen.fadeImage?.alpha, screen.dismissals]).toEqual([true, 1, 0]);
  });

  it('hands a new colour on to later screens, black included', async () => {
    await screen.showOverlay(1, 0, 0xffffff);
    expect(BaseState.OVERLAY_COLOR).toBe(0xffffff);
    // Black is 0, so the colour has to be compared with undefined rather than tested for truth.
    await screen.showOverlay(1, 0, 0x000000);
    expect(BaseState.OVERLAY_COLOR).toBe(0x000000);
  });
});

describe('leaving', () => {
  it('fades to the next screen and hands over the arguments', async () => {
    const init = vi.spyOn(Second.prototype, 'init');
    void screen.fadeToState('Second', 7, 'x');
    await game.run(250);
    expect(game.state.currentKey).toBe('First');
    await game.run(200);
    expect(game.state.currentKey).toBe('Second');
    expect(init).toHaveBeenCalledWith(7, 'x');
  });

  it('cancels what the screen waits for, and what it begins to wait for later', async () => {
    const seen: unknown[] = [];
    // The handler runs after `afterShutdown` is through, as promise handlers run later than the
    // code that rejects them; hence the group is already gone.
    const wait = PromiseUtil.time(game, 60_000, screen.shutdownSignal).catch(() => seen.push(screen.isShutdown, screen.gameGroup));
    await go('Second');
    await wait;
    expect(seen).toEqual([true, undefined]);
    await expect(PromiseUtil.realTime(0, screen.shutdownSignal)).rejects.toBeUndefined();
  });

  // Back on `First` the same object gets a new signal. The cut fade returns before that, so the
  // following wait still takes the ended one and rejects; with the new signal 500 ms would pass
  // and `shown` would run.
  it.each(['Second', 'First'])('lets nothing go on after a fade-in that was cut short by %s', async (next) => {
    const shown = vi.fn();
    void (async () => {
      await screen.dismissOverlay();
      await PromiseUtil.time(game, 500, screen.shutdownSignal);
      shown();
    })().catch(() => {});
    await game.run(100);
    await go(next);
    await game.run(1000);
    expect(shown).not.toHaveBeenCalled();
  });

  it('ends a visit whose own shutdown fails, with all that hangs on its end', async () => {
    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    const uncaught = vi.spyOn(globalThis, 'queueMicrotask').mockImplementation(() => {});
    // Throws before the base class's `shutdown` is reached, so ending the visit is left to
    // `afterShutdown`.
    screen.shutdown = () => { throw new Error('not built yet'); };
    const { startState } = screen;
    const save = vi.fn();
    screen.shutdownSignal.add(() => { throw new Error('broken'); });
    screen.shutdownSignal.add(save);
    const wait = PromiseUtil.time(game, 60_000, screen.shutdownSignal);
    await go('Second');
    await expect(wait).rejects.toBeUndefined();
    expect([save, uncaught].map((mock) => mock.mock.calls.length)).toEqual([1, 1]);
    // A game of an earlier test may still miss a file.
    expect(error.mock.calls.filter(([text]) => String(text).includes('failed in'))).toHaveLength(1);
    startState('Third');
    await game.run(100);
    expect([screen.isShutdown, game.state.currentKey]).toEqual([true, 'Second']);
    uncaught.mockRestore();
  });

  it('starts nothing from a visit that has ended: not after a fade, nor after a late answer', async () => {
    void screen.fadeToState('Third');
    await game.run(100);
    await go('Second');
    await game.run(1000);
    expect(game.state.currentKey).toBe('Second');

    await go('First');
    // Taken from a visit that ends next. When `First` is back, `isShutdown` is false again, so the
    // disposed signal of the old visit is what stops the late call; the `startState` made by the
    // new `init` works.
    const { startState } = screen;
    await go('Second');
    await go('First');
    startState('Third');
    await game.run(1000);
    expect(game.state.currentKey).toBe('First');
    screen.startState('Third');
    await game.run(1000);
    expect(game.state.currentKey).toBe('Third');
  });

  it('ends a fade that is under way without a failure', async () => {
    const dismissed = screen.dismissOverlay();
    await game.run(100);
    await go('Second');
    // `dismissOverlay` swallows the cancelled tween, and the tween's completion, which calls the
    // hook, never comes.
    await expect(dismissed).resolves.toBeUndefined();
    expect(screen.dismissals).toBe(0);
  });
});

describe('the build version', () => {
  const corner = { x: 50, y: 1900 };
  const elsewhere = { x: 500, y: 500 };

  async function tapAt(...times: number[]): Promise<boolean | undefined> {
    const start = game.time.now;
    for (const time of times) {
      await game.run(start + time - game.time.now);
      tap(game, corner);
    }
    return screen.devGroup?.visible;
  }

  it('shows after five quick taps into the corner, until the next tap', async () => {
    await game.run(2000);
    expect(await tapAt(0, 100, 200, 300)).toBe(false);
    tap(game, elsewhere);
    expect(await tapAt(0)).toBe(false);
    // Lets the window of the earlier taps run out. Otherwise the count would stand at 1 and the
    // fourth tap would show the version.
    await game.run(2000);
    expect(await tapAt(0, 100, 200, 300, 900)).toBe(true);
    tap(game, elsewhere);
    expect(screen.devGroup?.visible).toBe(false);
  });

  it('does not count taps that come too slowly', async () => {
    await game.run(2000);
    // The fifth tap comes 1200 ms after the first, past the 1000 allowed, so it opens a new window
    // and counts as 1.
    expect(await tapAt(0, 300, 600, 900, 1200)).toBe(false);
  });
});

it('queues with each screen\'s own files those that all screens need', async () => {
  const queue = vi.fn();
  BaseState.loadCommonAssets = queue;
  await go('Second');
  expect(queue).toHaveBeenCalledTimes(1);
  // Static, so it would otherwise go on being called in later tests.
  BaseState.loadCommonAssets = undefined;
});

it('tracks more fingers, as far as the engine can', () => {
  expect(screen.ensurePointers(99)).toBe(false);
  // A refused count leaves the limit as it was.
  expect(game.input.maxPointers).toBe(4);
  expect(screen.ensurePointers(6)).toBe(true);
  expect(game.input.maxPointers).toBe(6);
});

it('logs arguments that refer to themselves', async () => {
  const circle: Record<string, unknown> = {};
  // `init` logs its arguments, and `JSON.stringify` alone would throw on this loop.
  circle.self = circle;
  screen.startState('Second', circle);
  await game.run(100);
  expect(game.state.currentKey).toBe('Second');
});
