import type { Browser } from '@playwright/test';
import { isUncovered, openGame } from './opened';

/** Some screens go on to the next one before they are ever uncovered. */
const PATIENCE_MS = 5000;
/** A screen fetches more behind what it first shows. */
const STAY_MS = 2000;

declare global {
  interface Window {
    /** The most that decoded pictures have held at one time. */
    mostPictureBytes: number;
  }
}

/** The most megabytes of decoded pictures that a game holds on a way through all of its screens; 0 without the engine. */
export async function measurePictureMemory(browser: Browser, address: string, bundle: string): Promise<number> {
  const page = await browser.newPage({ viewport: { width: 1200, height: 920 } });
  await page.addInitScript(watchPictures);
  await page.goto(address);
  const frame = await openGame(page, bundle);
  await frame.waitForLoadState();
  const screens = await frame.evaluate(() => ('__GAME__' in globalThis ? [...__GAME__.state['fetches'].keys()] : []));
  for (const screen of screens) {
    // The loading screen opens the next one by itself.
    const wanted = screen === 'Load' ? null : screen;
    if (wanted) await frame.evaluate((key) => __GAME__.state.start(key), wanted);
    await frame.waitForFunction(isUncovered, wanted, { timeout: wanted ? PATIENCE_MS : 0 }).catch(() => {});
    await page.waitForTimeout(STAY_MS);
  }
  const most = screens.length > 0 ? await frame.evaluate(() => window.mostPictureBytes) : 0;
  await page.close();
  return most / 1e6;
}

/** Runs in the page before its scripts. A picture that was closed has no size. */
function watchPictures(): void {
  const decode = window.createImageBitmap as (...values: unknown[]) => Promise<ImageBitmap>;
  const pictures: ImageBitmap[] = [];
  window.mostPictureBytes = 0;
  window.createImageBitmap = async (...values: unknown[]) => {
    const picture = await decode(...values);
    pictures.push(picture);
    const bytes = pictures.reduce((sum, { width, height }) => sum + width * height * 4, 0);
    window.mostPictureBytes = Math.max(window.mostPictureBytes, bytes);
    return picture;
  };
}
