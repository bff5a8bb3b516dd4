import { expect, test as base, type Frame, type FrameLocator, type Page } from '@playwright/test';
import type { OpenOptions } from 'host/control';
import type { Report } from 'host/reports';
import type {} from 'engine/forScripts';

/** Building a game at its first opening takes its time, which isn't the test's. */
const LONGEST_BUILD_MS = 300_000;

export interface Options extends OpenOptions {
  /** What the page may write as an error, since the test provokes it. */
  errors?: RegExp;
}

/** A game open in the host's phone. */
export class Play {
  /** The game's page, for games of ordinary page elements. */
  readonly screen: FrameLocator;

  constructor(readonly page: Page, readonly bundle: string) {
    this.screen = page.frameLocator('iframe[title="Game"]');
  }

  get frame(): Frame {
    const frame = this.findFrame();
    if (!frame) throw new Error(`${this.bundle} is not open`);
    return frame;
  }

  /** Taps a place, given in shares of the screen's width and height. */
  async tapAt(x: number, y: number): Promise<void> {
    const place = await this.place(x, y);
    await this.page.mouse.click(place.x, place.y);
  }

  /** Holds a finger at each place until the function that it gives is called. Places as for `tapAt`. */
  async hold(...places: (readonly [x: number, y: number])[]): Promise<() => Promise<void>> {
    const touchPoints = await Promise.all(places.map(async ([x, y], id) => ({ id, ...await this.place(x, y) })));
    const session = await this.page.context().newCDPSession(this.page);
    await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
    return async () => {
      await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
      await session.detach();
    };
  }

  /** Waits in game time for an object, and taps its middle. See `find` for what names one. */
  async tap(name: string | RegExp): Promise<void> {
    const { x, y } = await this.find(name);
    await this.tapAt(x, y);
  }

  /**
   * Plays on until an object is in sight whose text, name or picture is the given one, and gives its middle
   * in shares of the screen. Time runs as fast as the machine can.
   */
  async find(name: string | RegExp, longestMs = 60_000): Promise<{ x: number; y: number }> {
    const pattern = typeof name === 'string' ? { text: name } : { source: name.source, flags: name.flags };
    const found = await this.playUntil(findOnScreen, pattern, longestMs);
    if (!found) throw new Error(`No ${name} on the screen. There are: ${(await this.inSight()).join(' | ')}`);
    return found;
  }

  /** Plays on until the state of that key has begun. */
  async reach(state: string, longestMs = 60_000): Promise<void> {
    const key = await this.playUntil((wanted) => __GAME__?.state.currentKey === wanted, state, longestMs);
    if (!key) throw new Error(`${state} never began: ${await this.frame.evaluate(() => __GAME__?.state.currentKey)} is on`);
  }

  /** Lets that much game time pass, as fast as the machine can. Timers of the page keep their own pace. */
  async run(ms: number): Promise<void> {
    await this.frame.evaluate((time) => __GAME__.run(time), ms);
  }

  /** Texts, names and pictures in sight. */
  inSight(): Promise<string[]> {
    return this.frame.evaluate(() => __SCREEN__.listInSight(__GAME__));
  }

  async reports(operation: string): Promise<readonly unknown[][]> {
    const reports: readonly Report[] = await this.page.evaluate(() => host.reports());
    return reports.filter((report) => report.operation === operation).map(({ args }) => [...args]);
  }

  saved<State>(): Promise<State> {
    return this.page.evaluate((bundle) => host.saved(bundle) as State, this.bundle);
  }

  /** Closes the game's page at once and opens it again. */
  async reopen(): Promise<void> {
    const old = this.frame;
    await this.page.evaluate(() => host.reopen());
    await expect.poll(() => old.isDetached()).toBe(true);
    await this.started();
  }

  /** The page is there; an engine game has begun. */
  async started(): Promise<void> {
    // A new frame is empty at first, and has no address yet.
    await expect.poll(() => this.findFrame() !== null, { timeout: 20_000 }).toBe(true);
    await this.frame.waitForLoadState();
    if (this.bundle !== 'trivia_game') await this.frame.waitForFunction(() => __GAME__?.renderer && __GAME__.state.currentKey);
  }

  private findFrame(): Frame | null {
    return this.page.frame({ url: new RegExp(`/games/${this.bundle}/`) });
  }

  private async place(x: number, y: number): Promise<{ x: number; y: number }> {
    const box = await this.page.locator('iframe[title="Game"]').boundingBox();
    if (!box) throw new Error('The phone is not in sight');
    return { x: box.x + x * box.width, y: box.y + y * box.height };
  }

  /** Steps the game until the condition gives something or the game time is over. */
  private async playUntil<Argument, Result>(
    condition: (argument: Argument) => Result,
    argument: Argument,
    longestMs: number,
  ): Promise<Result | null> {
    const stop = Date.now() + longestMs;
    for (let time = 0; time < longestMs && Date.now() < stop; time += SLICE_MS) {
      const result = await this.frame.evaluate(condition as never, argument as never) as Result;
      if (result) return result;
      await this.frame.evaluate((ms) => __GAME__.run(ms), Math.min(SLICE_MS, longestMs - time));
    }
    return null;
  }
}

const SLICE_MS = 100;

interface Pattern {
  text?: string;
  source?: string;
  flags?: string;
}

/** Runs in the game's page: the middle of the object, in shares of the screen. */
function findOnScreen({ text = '', source, flags }: Pattern): { x: number; y: number } | null {
  const object = __SCREEN__.onScreen(__GAME__, source === undefined ? text : new RegExp(source, flags));
  if (!object) return null;
  const { x, y } = __SCREEN__.middleOf(object);
  return { x: x / __GAME__.width, y: y / __GAME__.height };
}

/**
 * Runs in every page before its scripts: fewer pictures a second, since drawing without a graphics card takes most of
 * the machine. A game makes up for the steps in between.
 */
function drawRarely(): void {
  const request = window.requestAnimationFrame.bind(window);
  const cancel = window.cancelAnimationFrame.bind(window);
  const requests = new Map<number, number>();
  window.requestAnimationFrame = (callback) => {
    const timer = window.setTimeout(() => requests.set(timer, request((time) => {
      requests.delete(timer);
      callback(time);
    })), 50);
    return timer;
  };
  window.cancelAnimationFrame = (timer) => {
    clearTimeout(timer);
    cancel(requests.get(timer) ?? 0);
    requests.delete(timer);
  };
}

/** `open` puts a game into the phone. Any error that its page doesn't expect fails the test, and so does a missing file. */
export const test = base.extend<{ open: (bundle: string, options?: Options) => Promise<Play> }>({
  open: async ({ page }, use, info) => {
    await page.addInitScript(drawRarely);
    const faults: string[] = [];
    let expected: RegExp | undefined;
    page.on('pageerror', (error) => faults.push(error.stack ?? error.message));
    page.on('console', (message) => message.type() === 'error' && faults.push(message.text()));
    page.on('response', (response) => response.status() >= 400 && faults.push(`${response.status()} ${response.url()}`));

    await use(async (bundle, { errors, ...options } = {}) => {
      expected = errors;
      const start = Date.now();
      await page.request.get(`/games/${bundle}/index.html`, { timeout: LONGEST_BUILD_MS, failOnStatusCode: true });
      info.setTimeout(info.timeout + Date.now() - start);
      if (page.url() === 'about:blank') await page.goto('/');
      await page.evaluate(([name, chosen]) => host.open(name, chosen), [bundle, { asksForParty: false, motion: 'none', ...options }] as const);
      const play = new Play(page, bundle);
      await play.started();
      if (options.state) await play.reach(typeof options.state === 'string' ? options.state : options.state[0]);
      return play;
    });

    expect(faults.filter((fault) => !expected?.test(fault)), 'errors in the page').toEqual([]);
  },
});

export { expect };
