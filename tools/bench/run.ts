import { chromium } from '@playwright/test';
import { playableBundles } from '../bundles';
import { findChromium } from '../chromium.mjs';
import { serveBuilt } from '../serve/built';
import { measureGame } from './game';
import { measurePlayground } from './playground';

const PORT = 20_000 + Math.floor(Math.random() * 20_000);
const ADDRESS = `http://localhost:${PORT}/`;

/** Prints how fast and how large the games and the engine are, on a processor slowed four times. */
export async function bench(): Promise<void> {
  await serveBuilt(PORT);
  const browser = await chromium.launch({ executablePath: findChromium() });

  if (await isBuilt('playground')) {
    const { engineMs, pixiMs, heap, heapLater } = await measurePlayground(browser, `${ADDRESS}playground/index.html`);
    console.log('Engine');
    console.log(`  500 moving sprites: ${engineMs.toFixed(2)} ms of script per frame; bare PixiJS ${pixiMs.toFixed(2)} ms; ratio ${(engineMs / pixiMs).toFixed(2)}`);
    console.log(`  heap after thirty changes of state: ${heap.toFixed(1)} MB; after sixty ${heapLater.toFixed(1)} MB`);
  }

  const plays: (() => Promise<void>)[] = [];
  for (const bundle of playableBundles()) {
    if (!(await isBuilt(`games/${bundle}`))) continue;
    const { scriptKb, firstTapMs, firstFramesMs, frameMs, playForHeap } = await measureGame(browser, ADDRESS, bundle);
    console.log(`${bundle}\n  ${scriptKb.toFixed(0)} kB of compressed script, first tap after ${firstTapMs} ms`);
    console.log(`  ${frameMs.toFixed(2)} ms of script per frame; ${firstFramesMs.toFixed(2)} ms in the first seconds, when the browser still compiles`);
    plays.push(async () => console.log(`${bundle}: heap ${(await playForHeap()).toFixed(1)} MB`));
  }
  console.log('After two minutes of play:');
  await Promise.all(plays.map((play) => play()));
  await browser.close();
  process.exit();
}

async function isBuilt(page: string): Promise<boolean> {
  const response = await fetch(`${ADDRESS}${page}/index.html`);
  if (!response.ok) console.log(`${page} can't be built:\n${await response.text()}`);
  return response.ok;
}
