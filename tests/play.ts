import { expect, type Page, test as base } from '@playwright/test';
import type { OpenOptions } from 'host/control';
import { ChromiumGame } from './ChromiumGame';

/** Building a game at its first opening takes its time, which isn't the test's. */
const LONGEST_BUILD_MS = 300_000;

export interface Options extends OpenOptions {
  /** Settings of the game's `config.json` that are other than in the file. */
  config?: object;
  /** What the page may write as an error, since the test provokes it. */
  errors?: RegExp;
}

/**
 * Runs in every page before its scripts. A page that shows an engine game gets one picture in five seconds, and with it
 * a few steps: time passes when the test plays on, however slow the machine is, which draws without a graphics card. What
 * is timed by `performance`, such as the typing of texts, keeps up with the game's time.
 */
function drawRarely(): void {
  const request = window.requestAnimationFrame.bind(window);
  const cancel = window.cancelAnimationFrame.bind(window);
  const requests = new Map<number, number>();
  const now = performance.now.bind(performance);
  performance.now = () => now() + (globalThis.__GAME__?.time.now ?? 0);
  window.requestAnimationFrame = (callback) => {
    // A frame begins as an empty page, so its address is only known now.
    if (!/\/games\/(?!trivia_game)/.test(location.pathname)) return request(callback);
    const timer = window.setTimeout(() => requests.set(timer, request((time) => {
      requests.delete(timer);
      callback(time);
    })), 5000);
    return timer;
  };
  window.cancelAnimationFrame = (id) => {
    clearTimeout(id);
    cancel(requests.get(id) ?? id);
    requests.delete(id);
  };
}

/** Has the browser play the animations of style sheets in a fifth of their time. */
async function hurryAnimations(page: Page): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  await browser.send('Animation.enable');
  await browser.send('Animation.setPlaybackRate', { playbackRate: 5 });
}

/** `open` puts a game into the phone. Any error that its page doesn't expect fails the test, and so does a missing file. */
export const test = base.extend<{ open: (bundle: string, options?: Options) => Promise<ChromiumGame> }>({
  open: async ({ page }, use, info) => {
    await page.addInitScript(drawRarely);
    await hurryAnimations(page);
    const faults: string[] = [];
    let expected: RegExp | undefined;
    page.on('pageerror', (error) => faults.push(error.stack ?? error.message));
    page.on('console', (message) => message.type() === 'error' && faults.push(message.text()));
    page.on('response', (response) => response.status() >= 400 && faults.push(`${response.status()} ${response.url()}`));

    await use(async (bundle, { errors, config, ...options } = {}) => {
      expected = errors;
      const start = Date.now();
      await page.request.get(`/games/${bundle}/index.html`, { timeout: LONGEST_BUILD_MS, failOnStatusCode: true });
      info.setTimeout(info.timeout + Date.now() - start);
      if (config) {
        await page.route(`**/games/${bundle}/assets/json/config.json`, async (route) => {
          const response = await route.fetch();
          await route.fulfill({ response, json: { ...(await response.json() as object), ...config } });
        });
      }
      if (page.url() === 'about:blank') await page.goto('/');
      await page.evaluate(([name, chosen]) => host.open(name, chosen), [bundle, { asksForParty: false, motion: 'none', ...options }] as const);
      const play = new ChromiumGame(page, bundle);
      await play.started();
      if (options.state) await play.reach(typeof options.state === 'string' ? options.state : options.state[0]);
      return play;
    });

    expect(faults.filter((fault) => !expected?.test(fault)), 'errors in the page').toEqual([]);
  },
});

export { expect, type ChromiumGame as Play };
