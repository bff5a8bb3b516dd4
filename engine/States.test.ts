/*
 * Checks the order in which `States` calls the parts of a screen, and how it changes from one
 * screen to the next. `Noted` writes its calls into the shared `log`, and `steps` begins that list
 * anew for each step, so an expected array has one string for each step, empty where nothing was
 * noted. A change away from a running screen takes two steps: the old one is shut down in the
 * first, and the new one begins in the second.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { Game } from 'engine/Game';
import { State } from 'engine/State';
import { testGame } from 'engine/testing';

let game: Game;
let log: string[];

/** Notes every call with the name of its key. */
class Noted extends State {
  override init(...args: unknown[]): void {
    // Without arguments a space is left after `init`, hence `a init ;` in the expected texts.
    log.push(`${this.key} init ${args.join()}`);
  }
  override preload(): void {
    log.push(`${this.key} preload`);
  }
  override create(): void | Promise<void> {
    log.push(`${this.key} create`);
  }
  override update(): void {
    log.push(`${this.key} update`);
  }
  override shutdown(): void {
    log.push(`${this.key} shutdown`);
  }
}

/** Steps, with the promise code after each, and gives what was noted in each. */
async function steps(count: number): Promise<string[]> {
  const noted: string[] = [];
  for (let i = 0; i < count; i++) {
    // Callbacks read the variable when they run, so they write into the list of the current step.
    log = [];
    await game.run(1);
    noted.push(log.join('; '));
  }
  return noted;
}

beforeEach(() => {
  game = testGame();
  log = [];
});

describe('States', () => {
  it('ends the old state, lets its promises run out, and begins the new one', async () => {
    class Old extends Noted {
      override create(): void {
        const object = this.add.group();
        const destroy = object.destroy.bind(object);
        // Shadows the method on this one object, to show that the group is destroyed after
        // `shutdown`, which still found it in the world.
        object.destroy = () => { log.push('destroy'); destroy(); };
        // Waits on a timer, a tween and a press, which the end of the state must drop.
        const never = (): never => { throw new Error('called after the end'); };
        this.time.once(50, never);
        this.tweens.to(object, { x: 1 }, { duration: 50 }).onComplete.add(never);
        this.input.onPress.add(never);
        this.input.onPress.addLasting(() => log.push('lasting'));
        // `onPause` belongs to the game and isn't cleared when a state ends, so this listener
        // still answers in the new state.
        this.game.onPause.add(() => log.push('pause'));
      }
      override shutdown(): void {
        log.push(`shutdown with ${this.world.children.length}`);
        void this.runOut();
      }
      private async runOut(): Promise<void> {
        // Twenty turns of the promise queue still fit into the step that shut the state down. What
        // follows falls into the `leaving` phase: the next `change` clears the new timer, tween
        // and group, and drops the request for `other`.
        for (let i = 0; i < 20; i++) await null;
        log.push('promise');
        this.state.start('other');
        this.time.once(1, () => log.push('late timer'));
        this.tweens.to(this.add.group(), { x: 1 }, { duration: 1 }).onComplete.add(() => log.push('late tween'));
      }
    }
    game.state.add('old', Old);
    game.state.add('new', Noted);
    game.state.add('other', Noted);
    game.state.start('old', 1, 'a');
    expect(await steps(2)).toEqual(['old init 1,a; old preload; old update', 'old update']);
    game.state.start('other');
    // Replaces the request for `other`, since one is held at a time.
    game.state.start('new', 2);
    expect(game.state.currentKey).toBe('old');
    const { now } = game.time;
    expect(await steps(3)).toEqual(['shutdown with 1; destroy; promise', 'new init 2; new preload; new create; new update', 'new update']);
    expect([game.state.currentKey, game.world.children.length]).toEqual(['new', 0]);
    expect(game.time.now).toBeGreaterThan(now);
    log = [];
    game.input.press(1, 1, 1);
    game.pause();
    expect(log).toEqual(['lasting', 'pause']);
  });

  it('loads files while steps go on, and holds a start back until the screen is built', async () => {
    let finish = (): void => {};
    // Keeps the callback instead of calling it, so the test decides when the files are there. Each
    // new state that begins to load replaces `finish`.
    vi.spyOn(game.load, 'start').mockImplementation((onEnd) => { finish = onEnd!; });
    game.state.add('a', Noted);
    game.state.add('b', Noted);
    game.state.start('a');
    expect(await steps(2)).toEqual(['a init ; a preload', '']);
    expect(game.state.isChanging).toBe(true);
    // `change` takes up no request while `loading`, so `a` is still created and updated once
    // before it is shut down.
    game.state.start('b');
    expect(await steps(1)).toEqual(['']);
    finish();
    expect(await steps(3)).toEqual(['a create; a update', 'a shutdown', 'b init ; b preload']);
    finish();
    expect(await steps(1)).toEqual(['b create; b update']);
    expect(game.state.isChanging).toBe(false);
  });

  it('keeps one object a key, and can start the same one again', async () => {
    const made = vi.fn();
    // The field's initialiser runs for each object made, so the mock counts constructions.
    game.state.add('a', class extends Noted { visits = made(); });
    game.state.start('a');
    await steps(1);
    game.state.start('a');
    expect(await steps(2)).toEqual(['a shutdown', 'a init ; a preload; a create; a update']);
    expect(made).toHaveBeenCalledTimes(1);
    expect(() => game.state.start('unknown')).toThrow('unknown');
  });

  it('fetches a class at its first start, again after a failure, while the old state goes on', async () => {
    // The retry waits on `setTimeout`; with fake timers its 1000 ms pass when the test says so.
    vi.useFakeTimers();
    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    const load = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(Noted);
    game.state.add('a', Noted);
    game.state.addLazy('b', load);
    game.state.start('a');
    await steps(1);
    expect(load).not.toHaveBeenCalled();
    game.state.start('b');
    expect(await steps(3)).toEqual(['a update', 'a update', 'a update']);
    // The failed key stays in `fetching` until the wait is over, so the three steps that asked for
    // it didn't fetch again.
    expect(load).toHaveBeenCalledTimes(1);
    expect(error).toHaveBeenCalledWith('The state "b" could not be fetched.', new Error('offline'));
    vi.advanceTimersByTime(1000);
    // The request was kept, so no second `start` is needed: the first step fetches again, the
    // second finds the class and leaves `a`, the third begins `b`.
    expect(await steps(3)).toEqual(['a update', 'a shutdown', 'b init ; b preload; b create; b update']);
    vi.useRealTimers();
  });

  it('goes on when a part of a state fails, and tells it', async () => {
    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    class Bad extends Noted {
      override init(): void { throw new Error('init'); }
      override async create(): Promise<void> { throw new Error('create'); }
      override shutdown(): void { throw new Error('shutdown'); }
    }
    class Cancelled extends Noted {
      /**
       * Rejects with undefined, which `attempt` takes for a cancelled wait and doesn't report.
       */
      override create(): Promise<void> { return Promise.reject(); }
    }
    game.state.add('bad', Bad);
    game.state.add('cancelled', Cancelled);
    game.state.start('bad');
    await steps(1);
    game.state.start('cancelled');
    // The first step is empty because `Bad` notes nothing in its `shutdown`; the error there
    // doesn't hold up the change.
    expect(await steps(3)).toEqual(['', 'cancelled init ; cancelled preload; cancelled update', 'cancelled update']);
    expect(error.mock.calls.map(([, reason]: unknown[]) => String(reason))).toEqual(['Error: init', 'Error: create', 'Error: shutdown']);
  });
});
