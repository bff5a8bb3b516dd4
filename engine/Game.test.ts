// @vitest-environment happy-dom
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Group } from 'engine/display/Group';
import { Game } from 'engine/Game';
import { Screen } from 'engine/Screen';
import { State } from 'engine/State';
import { testGame } from 'engine/testing';

/**
 * Callbacks asked for and not yet run, by the number that cancels them; its size shows whether the
 * loop still waits for a frame.
 */
let frames: Map<number, FrameRequestCallback>;
let game: Game | undefined;

/** One frame of the browser, which runs pending promise code after each callback. */
async function frame(time: number): Promise<void> {
  const due = frames;
  // Emptied before the callbacks run: the loop asks for its next frame from inside one, and a Map
  // also visits entries added while it is walked, so the walk would never end.
  frames = new Map();
  for (const callback of due.values()) {
    callback(time);
    // Several turns, because code that awaits more than once needs one for each.
    for (let i = 0; i < 10; i++) await null;
  }
}

beforeEach(() => {
  frames = new Map();
  let count = 0;
  vi.stubGlobal('requestAnimationFrame', (callback: FrameRequestCallback) => {
    frames.set(++count, callback);
    return count;
  });
  vi.stubGlobal('cancelAnimationFrame', (id: number) => frames.delete(id));
});

afterEach(() => game?.destroy());

describe('Game', () => {
  it('runs the parts of a step in order', () => {
    game = testGame();
    const log: string[] = [];
    class Child extends Group {
      override update(): void { log.push(this.name); }
    }
    game.state.add('a', class extends State {
      override create(): void {
        const parent = new Child(this.game);
        parent.name = 'parent';
        new Child(this.game, parent).name = 'child';
        // A group that isn't shown is still updated, and after its child.
        parent.visible = false;
        this.tweens.to({ x: 0 }, { x: 1 }).onUpdate.add(() => log.push('tween'));
        this.time.repeat(0, () => log.push('timer'));
        const step = this.camera.step.bind(this.camera);
        this.camera.step = () => { log.push('camera'); step(); };
      }
      override update(): void { log.push('update'); }
    });
    game.state.start('a');
    game.step();
    // Drops whatever was logged while the state was entered, so that the marks of one plain step
    // are left.
    log.length = 0;
    game.step();
    expect(log).toEqual(['timer', 'tween', 'update', 'child', 'parent', 'camera']);
  });

  it('lets promise code run between the steps of one picture', async () => {
    game = new Game();
    const log: string[] = [];
    game.time.repeat(0, () => {
      log.push('step');
      void Promise.resolve().then(() => log.push('promise'));
    });
    await frame(0);
    // What a long gap leaves to do is made up for in the picture after it.
    await frame(50);
    log.length = 0;
    await frame(1000 / 15);
    expect(log).toEqual(['step', 'promise', 'step', 'promise', 'step', 'promise']);
    // One step in each of the first two frames and three in the last: a frame has as many step
    // callbacks as were due when it was asked for, so a gap of 50 ms still runs a single step at
    // first.
    expect(game.time.now).toBeCloseTo(5 * 1000 / 60);
  });

  it('draws each step once, however quick the screen is', async () => {
    game = new Game();
    // Making the renderer ends with a call of `render`, which must be over before the counting
    // starts.
    await game.ready;
    const render = vi.spyOn(game, 'render');
    for (let time = 0; time < 1000; time += 1000 / 120) await frame(time);
    expect(game.time.now).toBeGreaterThan(900);
    // Milliseconds times 60 / 1000 give the number of steps; at 120 frames a second there are
    // about twice as many frames.
    expect(render).toHaveBeenCalledTimes(Math.round((game.time.now * 60) / 1000));
    expect(game.time.framesPerSecond).toBeCloseTo(60, 0);
  });

  it('stands still while the page is left, and goes on with an ordinary step', async () => {
    game = new Game();
    const log: string[] = [];
    game.onPause.add(() => log.push('pause'));
    game.onResume.add(() => log.push('resume'));
    const back = {
      focus: () => dispatchEvent(new Event('focus')),
      press: () => dispatchEvent(new Event('pointerdown')),
      show: () => document.dispatchEvent(new Event('visibilitychange')),
    };
    let time = 0;
    await frame(time);
    for (const comeBack of Object.values(back)) {
      dispatchEvent(new Event('blur'));
      // The second loss of focus finds the game paused already, so the log below holds one `pause`
      // for both.
      dispatchEvent(new Event('blur'));
      const { now } = game.time;
      await frame((time += 5000));
      expect([game.paused, game.time.elapsed, game.time.now, frames.size]).toEqual([true, 0, now, 0]);
      comeBack();
      // Ten seconds have gone by since the last step, yet a single step follows, because resuming
      // restarts the pace.
      await frame((time += 5000));
      expect(game.time.now - now).toBeCloseTo(1000 / 60, 5);
    }
    expect(log).toEqual(['pause', 'resume', 'pause', 'resume', 'pause', 'resume']);
    game.runsInBackground = true;
    dispatchEvent(new Event('blur'));
    expect(game.paused).toBe(false);
  });

  it('has the page\'s proportions from the start, even while the page is zoomed out', () => {
    vi.spyOn(document.documentElement, 'clientWidth', 'get').mockReturnValue(390);
    vi.spyOn(document.documentElement, 'clientHeight', 'get').mockReturnValue(844);
    vi.stubGlobal('innerWidth', 512);
    vi.stubGlobal('innerHeight', 1109);
    game = new Game({ manual: true });
    // 1080 x 844 / 390 is 2337; the zoomed-out inner size would give 1080 x 1109 / 512, which is
    // 2339.
    expect([game.width, game.height]).toEqual([1080, 2337]);
    expect(game.canvas?.style.width).toBe('390px');
    // The system's own bar comes up.
    vi.spyOn(document.documentElement, 'clientHeight', 'get').mockReturnValue(784);
    dispatchEvent(new Event('resize'));
    expect(game.canvas?.style.height).toBe('784px');
  });

  it('is laid out, and as sharp, as on an upright page when the phone lies on its side at the start', () => {
    vi.stubGlobal('devicePixelRatio', 2);
    const open = (clientWidth: number, clientHeight: number, height?: number): unknown[] => {
      vi.spyOn(document.documentElement, 'clientWidth', 'get').mockReturnValue(clientWidth);
      vi.spyOn(document.documentElement, 'clientHeight', 'get').mockReturnValue(clientHeight);
      const screen = new Screen(document.body, undefined, height);
      const { width, resolution } = screen;
      // Units across times pixels per unit are the real pixels across: 390 x 2 = 780 for the
      // upright page.
      const shape = [screen.height, Math.round(width * resolution)];
      screen.destroy();
      return shape;
    };
    expect(open(390, 844)).toEqual([2337, 780]);
    expect(open(844, 390)).toEqual([2337, 780]);
    // With a height given, the page is taken as it lies, so the long side counts: 1684 is close to
    // 844 x 2.
    expect(open(844, 390, 500)).toEqual([500, 1684]);
  });
});
