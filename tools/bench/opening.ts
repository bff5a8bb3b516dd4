import type { Browser } from '@playwright/test';
import type { BaseState } from 'corvail-common/state/BaseState';
import type {} from 'engine/forScripts';
import { median } from './median';
import { Meter } from './Meter';
import { openGame } from './opened';

/** 10 Mbit a second, in bytes. */
const NETWORK = 1.25e6;
const ROUNDS = 3;

/** Milliseconds from the tap that opens a game until it begins to show something, with nothing in the browser's cache. The median. */
export async function measureOpening(browser: Browser, address: string, bundle: string): Promise<number> {
  const times: number[] = [];
  while (times.length < ROUNDS) times.push(await openOnce(browser, address, bundle));
  return median(times);
}

async function openOnce(browser: Browser, address: string, bundle: string): Promise<number> {
  const page = await browser.newPage({ viewport: { width: 1200, height: 920 } });
  await Meter.of(page);
  await page.goto(address);
  const network = await page.context().newCDPSession(page);
  await network.send('Network.emulateNetworkConditions', { offline: false, latency: 0, downloadThroughput: NETWORK, uploadThroughput: NETWORK });
  const start = Date.now();
  const frame = await openGame(page, bundle);
  await frame.waitForFunction(showsSomething, null, { polling: 'raf', timeout: 120_000 });
  const time = Date.now() - start;
  await page.close();
  return time;
}

/** Runs in the game's page. An engine game is black until its first screen after the loading one uncovers itself. */
function showsSomething(): boolean {
  if (!('__GAME__' in globalThis)) return document.querySelector('button') !== null;
  const { current, currentKey, isChanging } = __GAME__.state;
  const overlay = (current as BaseState | null)?.fadeImage;
  return currentKey !== 'Load' && !isChanging && overlay !== undefined && overlay.alpha < 1;
}
