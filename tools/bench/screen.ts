import type { Browser, Frame } from '@playwright/test';
import { median } from './median';
import { Meter } from './Meter';
import { isUncovered, openGame } from './opened';

/** Visits after which all that is kept for good is there. */
const FIRST_VISITS = 3;
const VISITS = 5;
const LONGEST_MS = 60_000;

export interface ScreenResult {
  frameMs: number;
  /** From the call until it is no longer covered, its files and code at hand. */
  againMs: number;
  /** Megabytes that each further visit leaves behind. */
  heapPerVisit: number;
}

/** Opens a screen of an engine game by its key, and again and again. */
export async function measureScreen(browser: Browser, address: string, bundle: string, state: string): Promise<ScreenResult> {
  const page = await browser.newPage({ viewport: { width: 1200, height: 920 } });
  const meter = await Meter.of(page);
  await page.goto(address);
  const frame = await openGame(page, bundle, { state });
  await frame.waitForFunction(() => '__GAME__' in globalThis);
  await frame.waitForFunction(isUncovered, state, { polling: 'raf', timeout: LONGEST_MS });
  const frameMs = await meter.scriptPerFrame(frame);

  const times = await visit(frame, state, FIRST_VISITS);
  const before = await meter.heap();
  times.push(...await visit(frame, state, VISITS));
  const heapPerVisit = ((await meter.heap()) - before) / VISITS;
  await page.close();
  return { frameMs, againMs: median(times), heapPerVisit };
}

async function visit(frame: Frame, state: string, count: number): Promise<number[]> {
  const times: number[] = [];
  for (let visit = 0; visit < count; visit++) {
    const start = Date.now();
    const former = await frame.evaluateHandle((key) => {
      const [object] = __GAME__.world.children;
      __GAME__.state.start(key);
      return object;
    }, state);
    await frame.waitForFunction((object) => !object?.exists, former, { polling: 'raf', timeout: LONGEST_MS });
    await former.dispose();
    await frame.waitForFunction(isUncovered, state, { polling: 'raf', timeout: LONGEST_MS });
    times.push(Date.now() - start);
  }
  return times;
}
