import { writeFile } from 'node:fs/promises';
import { createServer, get } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as pause } from 'node:timers/promises';
import { expect, type Page, test as base } from '@playwright/test';
import type { OpenOptions } from 'host/control';
import { hasWebKit } from '../tools/webkit.mjs';
import { ChromiumGame } from './ChromiumGame';
import { WebKit } from './WebKit';
import { WebKitGame } from './WebKitGame';

/** Building a game at its first opening takes its time, which isn't the test's. */
const LONGEST_BUILD_MS = 300_000;
const STYLES_LATE_MS = 300;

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

interface Browsers {
  open: (bundle: string, options?: Options) => Promise<ChromiumGame>;
  openInWebKit: (bundle: string, options?: OpenOptions) => Promise<WebKitGame>;
}

/**
 * `open` puts a game into the phone, and `openInWebKit` does so in the engine of iPhones. Any error that its page doesn't
 * expect fails the test, and so does a missing file.
 */
export const test = base.extend<Browsers>({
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

  /** WebKit doesn't hold scripts back for style sheets that stand after them: here those always come late. */
  openInWebKit: async ({ baseURL }, use, info) => {
    info.skip(!hasWebKit(), 'WebKit is not installed');
    const faults: string[] = [];
    const server = createServer(({ url = '' }, response) => void get(baseURL + url, async (answer) => {
      if (answer.statusCode !== 200) faults.push(`${answer.statusCode} ${url}`);
      if (url.endsWith('.css')) await pause(STYLES_LATE_MS);
      response.writeHead(answer.statusCode!, answer.headers);
      answer.pipe(response);
    })).listen(0, 'localhost');
    const webKit = new WebKit();
    let game: WebKitGame | undefined;
    try {
      await webKit.start();
      await use(async (bundle, options) => {
        const { port } = server.address() as AddressInfo;
        return (game = await WebKitGame.open(webKit, `http://localhost:${port}/`, bundle, options));
      });
      if (game && info.status !== info.expectedStatus) await writeFile(info.outputPath('webkit.png'), await game.screenshot());
      expect([...faults, ...await game?.errors() ?? []], 'errors in WebKit').toEqual([]);
    } finally {
      webKit.close();
      server.close();
    }
  },
});

export { expect, type ChromiumGame as Play };
