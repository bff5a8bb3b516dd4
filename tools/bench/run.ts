/*
 * Measures the built playground and games in one Chromium and prints the figures. After the server
 * is up, bench takes one of three ways: the named screens of a game, one whole game, or the engine
 * and then the playable games. Before measuring a page, isBuilt asks the server for it, and a
 * failure is printed and skipped without stopping the rest. Measurements follow one another, so
 * that they don't slow each other down; only the long plays at the end run together.
 */
import { type Browser, chromium } from '@playwright/test';
import { playableBundles } from '../bundles';
import { findChromium } from '../chromium.mjs';
import { serveBuilt } from '../serve/built';
import { measureGame } from './game';
import { measureOpening } from './opening';
import { measurePictureMemory } from './pictureMemory';
import { measurePictures } from './pictures';
import { measurePlayground } from './playground';
import { measureScreen } from './screen';

/**
 * From 10,000 to 29,999, picked anew for each run, so that two runs at once seldom meet on the
 * same port.
 */
const PORT = 10_000 + Math.floor(Math.random() * 20_000);
const ADDRESS = `http://localhost:${PORT}/`;
/** Of the pictures that a bare page draws. */
const LEAST_PICTURES = 0.8;

/**
 * Prints how fast and how large the games and the engine are, the script's times on a processor slowed four times.
 * With a game's bundle only that one, and with keys of its screens those.
 */
export async function bench(bundle?: string, ...screens: string[]): Promise<void> {
  await serveBuilt(PORT);
  const browser = await chromium.launch({ executablePath: findChromium() });
  if (screens.length > 0 && bundle) await benchScreens(browser, bundle, screens);
  else {
    if (!bundle) await benchEngine(browser);
    await benchGames(browser, bundle ? [bundle] : playableBundles());
  }
  await browser.close();
  // Ends the process without waiting for anything still open, such as a listening server.
  process.exit();
}

async function benchEngine(browser: Browser): Promise<void> {
  if (!(await isBuilt('playground'))) return;
  const { engineMs, pixiMs, heap, heapLater } = await measurePlayground(browser, `${ADDRESS}playground/index.html`);
  console.log('Engine');
  // A ratio above 1 means that the engine needs more time than bare PixiJS: 3 ms against 2 ms
  // gives 1.50.
  console.log(`  500 moving sprites: ${engineMs.toFixed(2)} ms of script per frame; bare PixiJS ${pixiMs.toFixed(2)} ms; ratio ${(engineMs / pixiMs).toFixed(2)}`);
  console.log(`  heap after thirty changes of state: ${heap.toFixed(1)} MB; after sixty ${heapLater.toFixed(1)} MB`);
}

async function benchGames(browser: Browser, bundles: readonly string[]): Promise<void> {
  // Each entry keeps its game's page open until it has been played. Started together at the end,
  // three games take about two minutes instead of six.
  const plays: (() => Promise<void>)[] = [];
  for (const bundle of bundles) {
    if (!(await isBuilt(`games/${bundle}`))) continue;
    console.log(bundle);
    await printPictures(browser, bundle);
    const { scriptKb, firstTapMs, firstFramesMs, frameMs, playForHeap } = await measureGame(browser, ADDRESS, bundle);
    console.log(`  ${scriptKb.toFixed(0)} kB of compressed script until the first tap, which may come after ${firstTapMs} ms`);
    console.log(`  on 10 Mbit/s it begins to show after ${await measureOpening(browser, ADDRESS, bundle)} ms`);
    console.log(`  ${frameMs.toFixed(2)} ms of script per frame; ${firstFramesMs.toFixed(2)} ms in the first seconds, when the browser still compiles`);
    const pictureMb = await measurePictureMemory(browser, ADDRESS, bundle);
    // Games without the engine give 0 and get no line.
    if (pictureMb > 0) console.log(`  at most ${pictureMb.toFixed(0)} MB of decoded pictures on a way through all screens`);
    plays.push(async () => console.log(`${bundle}: heap ${(await playForHeap()).toFixed(1)} MB`));
  }
  console.log('After two minutes of play:');
  // Each line appears when its own play ends, so the games may come in another order than above,
  // which is why the line names its bundle.
  await Promise.all(plays.map((play) => play()));
}

async function benchScreens(browser: Browser, bundle: string, screens: readonly string[]): Promise<void> {
  if (!(await isBuilt(`games/${bundle}`))) return;
  for (const screen of screens) {
    console.log(`${bundle}, ${screen}`);
    await printPictures(browser, bundle, screen);
    const { frameMs, againMs, heapPerVisit } = await measureScreen(browser, ADDRESS, bundle, screen);
    console.log(`  ${frameMs.toFixed(2)} ms of script per frame`);
    console.log(`  opened again within ${againMs} ms; each visit leaves ${heapPerVisit.toFixed(2)} MB behind`);
  }
}

async function printPictures(browser: Browser, bundle: string, screen?: string): Promise<void> {
  const { perSecond, bare, ratio } = await measurePictures(browser, ADDRESS, bundle, screen);
  // Judges the unrounded ratio: 48 pictures against 60 just pass at 0.8, while 0.797 prints as
  // 0.80 and is still called too slow. The verdict is only text and stops nothing.
  const verdict = ratio < LEAST_PICTURES ? `, less than ${LEAST_PICTURES}: too slow` : '';
  console.log(`  ${perSecond.toFixed(0)} pictures a second without a graphics card; a bare page ${bare.toFixed(0)}; ratio ${ratio.toFixed(2)}${verdict}`);
}

async function isBuilt(page: string): Promise<boolean> {
  const response = await fetch(`${ADDRESS}${page}/index.html`);
  // The body of a failed answer is printed as the reason.
  if (!response.ok) console.log(`${page} can't be built:\n${await response.text()}`);
  return response.ok;
}
