/*
 * Turns one order into a picture file, using a browser that the caller keeps open. `shoot` opens a
 * fresh context, loads the host's page and opens the game in it; `photograph` then brings the game
 * to the wanted screen, moves its time on and takes the frames, and `sheet` lays them out.
 * Ordinary games have their loop stopped and advance only when told to, while the quiz runs in
 * real time. Failures come back in the outcome together with the page's errors.
 */
import type { Browser } from '@playwright/test';
import sharp, { type Sharp } from 'sharp';
import { ChromiumGame } from '../../tests/ChromiumGame';
import { seedChance, stopTime } from '../../tests/pageScripts';
import type { Order, Outcome } from './Order';

/** Runs on ordinary page elements, by the page's clock. */
const QUIZ = 'trivia_game';
const LONGEST_MS = 90_000;
/** A strip's pictures are this wide on the sheet; a single picture keeps its size. */
const FRAME_WIDTH = 270;
const FRAMES_A_ROW = 6;
const GAP = 8;
const CAPTION = 20;

/** The phone alone, as large as the page. */
const PHONE_ONLY = `
  main { display: block !important; }
  .beside, .drawer-handle { display: none !important; }
  .phone, .screen { width: 100vw !important; height: 100vh !important; transform: none !important; border-radius: 0 !important; outline: 0 !important; box-shadow: none !important; }`;

/** Opens a screen in the host, its loop stopped, and photographs it step by step. */
export async function shoot(browser: Browser, address: string, order: Order): Promise<Outcome> {
  const { bundle, options, width, height, density } = order;
  // Each order has its own context, so films that run at the same time share neither storage nor
  // scripts.
  const context = await browser.newContext({ viewport: { width, height }, deviceScaleFactor: density });
  const errors: string[] = [];
  let overdue: NodeJS.Timeout | undefined;
  try {
    const page = await context.newPage();
    page.on('pageerror', (error) => errors.push(error.stack ?? error.message));
    page.on('console', (message) => message.type() === 'error' && errors.push(message.text()));
    // These scripts have to be added before `goto`, as they run ahead of the page's own.
    if (bundle !== QUIZ) await page.addInitScript(stopTime);
    if (options.seed) await page.addInitScript(seedChance, options.seed);
    const tooLong = new Promise<never>((_, reject) => {
      overdue = setTimeout(() => reject(new Error(`Not there after ${LONGEST_MS / 1000} s`)), LONGEST_MS);
    });
    // The limit covers opening and photographing, not the making of the sheet. If it wins, `film`
    // is still under way, and closing the context below is what stops it.
    const frames = await Promise.race([tooLong, film()]);
    await (await sheet(frames, order)).toFile(order.out);
    return { errors };

    async function film(): Promise<Buffer[]> {
      await page.goto(address);
      await page.addStyleTag({ content: PHONE_ONLY });
      await page.evaluate(([name, chosen]) => host.open(name, chosen), [bundle, { asksForParty: false, motion: 'none', ...options }] as const);
      return photograph(new ChromiumGame(page, bundle), order);
    }
  } catch (error) {
    return { errors, failure: String(error) };
  } finally {
    // Without this the timer would run on after a film that went well.
    clearTimeout(overdue);
    await context.close();
  }
}

async function photograph(game: ChromiumGame, { options, steps, taps, pictures, everyMs, width, height, density }: Order): Promise<Buffer[]> {
  const isQuiz = game.bundle === QUIZ;
  // Moves time on: real waiting for the quiz, steps of the stopped loop for the others.
  const run = (ms: number): Promise<void> => (isQuiz ? game.page.waitForTimeout(ms) : game.run(ms));
  await game.started();
  // A state with arguments, such as `["PreRace",3]`, is awaited by its name alone. With no state
  // given, any but `Load` will do.
  if (!isQuiz) await game.reach(typeof options.state === 'object' ? options.state[0] : (options.state ?? /^(?!Load$)/));
  for (const step of steps) await ('wait' in step ? run(step.wait) : tap(game, step.tap));

  const camera = await game.page.context().newCDPSession(game.page);
  const frames: Buffer[] = [];
  let now = 0;
  // Sorted in a copy, so the order itself stays as it came.
  const due = [...taps].sort((a, b) => a.at - b.at);
  for (let picture = 0; picture < pictures; picture++) {
    const time = picture * everyMs;
    // Stops at each tap on the way to the picture. With pictures every 50 ms and a tap at 120, the
    // fourth round runs 20 ms from 100, taps, and then runs the other 30. Taps later than the last
    // picture are not made.
    while (due.length > 0 && due[0].at <= time) {
      const next = due.shift()!;
      await run(next.at - now);
      now = next.at;
      await tap(game, next.tap, true);
    }
    if (time > now) await run(time - now);
    now = time;
    // The loop stands still, so the canvas must be drawn by hand before it is photographed.
    if (!isQuiz) await game.frame.evaluate(() => __GAME__.render());
    // For a strip on a phone 390 wide this is 270 / 390, about 0.69, whatever the density.
    const scale = pictures === 1 ? density : FRAME_WIDTH / width;
    const { data } = await camera.send('Page.captureScreenshot', {
      format: 'png', optimizeForSpeed: true, clip: { x: 0, y: 0, width, height, scale },
    });
    frames.push(Buffer.from(data, 'base64'));
  }
  return frames;
}

/** What to tap: something by its text, name or picture, or a place such as `0.5,0.9`. `atOnce`: without the time that a person takes to react. */
async function tap(game: ChromiumGame, what: string, atOnce = false): Promise<void> {
  const [, x, y] = /^([\d.]+),([\d.]+)$/.exec(what) ?? [];
  if (x) await game.tapAt(Number(x), Number(y));
  else if (game.bundle === QUIZ) await game.screen.getByText(what).first().click();
  else if (!atOnce) await game.tap(what);
  else {
    // Finds the place and taps it directly, since `game.tap` would let time pass and put the
    // film's clock out of step.
    const place = await game.find(what);
    await game.tapAt(place.x, place.y);
  }
}

/** All pictures side by side, each with its time. */
async function sheet(frames: readonly Buffer[], { everyMs }: Order): Promise<Sharp> {
  if (frames.length === 1) return sharp(frames[0]);
  // Measured from the first picture, as scaling may round its height. All are taken with the same
  // clip and so are equally large.
  const { width = 0, height = 0 } = await sharp(frames[0]).metadata();
  const columns = Math.min(frames.length, FRAMES_A_ROW);
  const rows = Math.ceil(frames.length / columns);
  // With six columns, picture 7 stands in the second column of the second row: left 270 + 8, top
  // one height and one caption further down.
  const places = frames.map((_, index) => ({ left: (index % columns) * (width + GAP), top: Math.floor(index / columns) * (height + CAPTION) }));
  // The last column needs no gap after it: six pictures of 270 make 6 * 278 - 8 = 1660.
  const size = { width: columns * (width + GAP) - GAP, height: rows * (height + CAPTION) };
  const captions = places.map(({ left, top }, index) => `<text x="${left + 4}" y="${top + 15}">${index * everyMs} ms</text>`).join('');
  const layer = Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="${size.width}" height="${size.height}" font-family="sans-serif" font-size="14">${captions}</svg>`);
  // Each picture sits below its caption's strip; the captions are one transparent layer over the
  // whole sheet.
  return sharp({ create: { ...size, channels: 3, background: '#ffffff' } }).composite([
    ...frames.map((input, index) => ({ input, left: places[index].left, top: places[index].top + CAPTION })),
    { input: layer, left: 0, top: 0 },
  ]);
}
