import { gzipSync } from 'node:zlib';
import type { Browser, Page } from '@playwright/test';
import type { BaseState } from 'corvail-common/state/BaseState';
import { Meter } from './Meter';
import { gameFrame, openGame } from './opened';

const PLAY_MS = 120_000;
const TAP_EVERY_MS = 800;

export interface GameResult {
  scriptKb: number;
  firstTapMs: number;
  firstFramesMs: number;
  /** Once the browser has compiled what runs all the time. */
  frameMs: number;
  /** Plays for two minutes and gives the megabytes in use afterwards. */
  playForHeap: () => Promise<number>;
}

/** Opens a game in the host like a family that plays it for the first time. */
export async function measureGame(browser: Browser, address: string, bundle: string): Promise<GameResult> {
  const page = await browser.newPage({ viewport: { width: 1200, height: 920 } });
  const meter = await Meter.of(page);
  const scripts: Promise<number>[] = [];
  page.on('response', (response) => {
    if (!response.url().includes(`/games/${bundle}/`) || !response.url().endsWith('.js')) return;
    scripts.push(response.body().then((body) => gzipSync(body).length));
  });
  await page.goto(address);
  const hostHeap = await meter.heap();

  const start = Date.now();
  const frame = await openGame(page, bundle);
  await frame.waitForFunction(findTappable, null, { polling: 'raf', timeout: 120_000 });
  const firstTapMs = Date.now() - start;
  const scriptKb = (await Promise.all(scripts)).reduce((sum, size) => sum + size, 0) / 1000;

  return {
    scriptKb,
    firstTapMs,
    firstFramesMs: await meter.scriptPerFrame(frame, 60),
    frameMs: await meter.scriptPerFrame(frame),
    playForHeap: async () => {
      await play(page, bundle);
      const heap = (await meter.heap()) - hostHeap;
      await page.close();
      return heap;
    },
  };
}

async function play(page: Page, bundle: string): Promise<void> {
  const end = Date.now() + PLAY_MS;
  while (Date.now() < end) {
    const frame = gameFrame(page, bundle);
    // A tap may have closed the game.
    if (!frame) await page.evaluate((name) => host.open(name), bundle);
    const place = await frame?.evaluate(findTappable).catch(() => null);
    const box = await page.locator('iframe').boundingBox({ timeout: 60_000 });
    if (place && box) await page.mouse.click(box.x + place.x * box.width, box.y + place.y * box.height);
    await page.waitForTimeout(TAP_EVERY_MS);
  }
}

/** Runs in the game's page: a place that takes a tap, in shares of the screen; null while there is none. */
function findTappable(): { x: number; y: number } | null {
  const pick = <T>(list: T[]): T | undefined => list[Math.floor(Math.random() * list.length)];
  if (!('__GAME__' in globalThis)) {
    const button = pick([...document.querySelectorAll('button')].filter((each) => each.offsetWidth > 0 && !each.disabled));
    if (!button) return null;
    const { x, y, width, height } = button.getBoundingClientRect();
    return { x: (x + width / 2) / innerWidth, y: (y + height / 2) / innerHeight };
  }
  const game = __GAME__;
  const state = game.state.current as BaseState | null;
  if (!state || game.state.currentKey === 'Load' || state.fadeImage?.visible) return null;
  const object = pick(__SCREEN__.tappable(game));
  if (!object) return null;
  const { x, y } = __SCREEN__.middleOf(object);
  return { x: x / game.width, y: y / game.height };
}
