import type { Browser, Page } from '@playwright/test';
import { median } from './median';
import { Meter } from './Meter';

/** Small, since only the script counts here and not the drawing, which has no graphics card. */
const VIEW = { width: 195, height: 422 };
const ROUNDS = 3;
const CHANGES = 30;

export interface PlaygroundResult {
  engineMs: number;
  pixiMs: number;
  /** After thirty changes of state, and after thirty more. */
  heap: number;
  heapLater: number;
}

/** The engine against bare PixiJS on the same scene, in turns, and the memory that changes of state leave behind. */
export async function measurePlayground(browser: Browser, address: string): Promise<PlaygroundResult> {
  const engine: number[] = [];
  const pixi: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    engine.push(await withPage(browser, `${address}#benchmark`, (page, meter) => meter.scriptPerFrame()));
    pixi.push(await withPage(browser, `${address}#benchmark-pixi`, (page, meter) => meter.scriptPerFrame()));
  }
  const heaps = await withPage(browser, address, async (page, meter) => {
    await changeStates(page, CHANGES);
    const heap = await meter.heap();
    await changeStates(page, CHANGES);
    return { heap, heapLater: await meter.heap() };
  });
  return { engineMs: median(engine), pixiMs: median(pixi), ...heaps };
}

async function withPage<Result>(browser: Browser, address: string, measure: (page: Page, meter: Meter) => Promise<Result>): Promise<Result> {
  const page = await browser.newPage({ viewport: VIEW });
  const meter = await Meter.of(page);
  await page.goto(address);
  await page.waitForTimeout(2000);
  const result = await measure(page, meter);
  await page.close();
  return result;
}

/** Back and forth between the menu and a screen full of sprites. */
async function changeStates(page: Page, count: number): Promise<void> {
  for (let change = 0; change < count; change++) {
    await page.evaluate(async (key) => {
      __GAME__.state.start(key);
      await __GAME__.run(500);
    }, change % 2 ? 'menu' : 'benchmark');
    await page.waitForTimeout(50);
  }
}
