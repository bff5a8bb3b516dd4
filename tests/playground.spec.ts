/*
 * Drives the engine's playground page through `__GAME__`. `test` comes from Playwright itself, so
 * nothing that the fixtures in `./play` set up is at work here, and the first test gathers page
 * errors on its own. That test takes its list of screens from the menu and visits them by hash.
 * The others compare the pixels of a bitmap, or spoil WebGL before the page loads and see what the
 * game falls back on.
 */
import { expect, test } from '@playwright/test';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type {} from './play';

/** What the screen on missing files says on purpose. */
const EXPECTED = /missing|404/;

test('every screen of the playground opens by its address, and takes taps', async ({ page }) => {
  test.setTimeout(180_000);
  const errors: string[] = [];
  // The loop below assigns this variable itself, so the listeners mark an error with the screen
  // open at that moment. While the menu is read it is still empty.
  let shown = '';
  page.on('pageerror', (error) => errors.push(`${shown}: ${error.stack}`));
  page.on('console', (message) => {
    if (message.type() === 'error' && !EXPECTED.test(message.text())) errors.push(`${shown}: ${message.text()}`);
  });
  await page.setViewportSize({ width: 390, height: 844 });
  await page.goto('/playground/index.html');

  const names: string[] = [];
  for (const tab of [100, 290]) {
    await page.waitForFunction(() => __GAME__?.state.currentKey === 'menu' && __GAME__.world.children.length > 0);
    await page.mouse.click(tab, 36);
    // Walks the tree depth first. An object's name in the menu serves as hash and as state key
    // further down.
    names.push(...await page.evaluate(() => {
      const inside = (object: DisplayObject): string[] => [object.name, ...object.children.flatMap(inside)];
      return inside(__GAME__.world).filter((name) => name !== '');
    }));
  }
  // Without this, an empty menu would pass, as the loop would have nothing to open.
  expect(names.length).toBeGreaterThan(18);

  for (shown of names) {
    await page.evaluate((name) => (location.hash = name), shown);
    await page.waitForFunction((name) => __GAME__.state.currentKey === name && __GAME__.world.children.length > 0, shown);
    for (const [x, y] of [[195, 310], [110, 570], [280, 570], [110, 630], [280, 630]]) await page.mouse.click(x, y);
    await page.evaluate(() => __GAME__.run(500));
  }
  expect(errors).toEqual([]);
});

test('a bitmap shows all that was drawn on it bit by bit, also after the graphics card has lost it', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await page.goto('/playground/index.html#bitmaps');
  await page.waitForFunction(() => __GAME__?.renderer && __GAME__.state.currentKey === 'bitmaps' && __GAME__.world.children.length > 0);
  const changed = await page.evaluate(async () => {
    const game = __GAME__;
    const canvas = game.canvas!;
    game.pause();
    const pause = (ms = 0) => new Promise((resolve) => setTimeout(resolve, ms));
    const look = async (): Promise<Uint8ClampedArray> => {
      // Rendering and copying stay in one task: a WebGL canvas may drop its picture once the
      // browser has shown it, so an `await` between them could give empty pixels.
      await pause();
      game.render();
      const pen = new OffscreenCanvas(canvas.width, canvas.height).getContext('2d')!;
      pen.drawImage(canvas, 0, 0);
      return pen.getImageData(0, 0, canvas.width, canvas.height).data;
    };
    const pixels = [await look()];

    const sheet = game.make.bitmap(900, 900);
    game.add.image(90, 400, sheet);
    const ship = game.make.image(0, 0, 'ship');
    ship.anchor.set(0.5, 1);
    ship.scale.set(2, -1);
    ship.angle = 70;
    sheet.line({ x: 0, y: 0 }, { x: 900, y: 900 }, 50, 'red').clear().draw(ship, 450, 500);
    for (let i = 0; i < 30; i++) {
      // Some at once and some by themselves; over the edges too.
      if (i % 12 < 3) await look();
      sheet.line({ x: i * 31, y: i * 9 - 20 }, { x: 920 - i * 7, y: i * 30 }, 1 + i, 0x4477cc);
    }
    pixels.push(await look());
    sheet.forEachPixel((pixel) => pixel);
    pixels.push(await look());

    const { gl } = game.renderer as unknown as { gl: WebGLRenderingContext };
    const card = gl.getExtension('WEBGL_lose_context')!;
    // Listens before the context goes, so the event can't be missed. The pause after the loss lets
    // the page handle it first, as a context can't be restored before that.
    const isBack = new Promise((resolve) => canvas.addEventListener('webglcontextrestored', resolve, { once: true }));
    card.loseContext();
    await pause(100);
    card.restoreContext();
    await isBack;
    pixels.push(await look());
    // Four pictures make three comparisons, each with the one before: drawing must change
    // something, rewriting the same pixels and restoring the context must not. Differences up to 2
    // in a channel don't count.
    return pixels.slice(1).map((after, index) => after.some((value, at) => Math.abs(value - pixels[index][at]) > 2));
  });
  expect(changed).toEqual([true, false, false]);
});

test('a phone that gives WebGL and takes it back at once shows the game all the same', async ({ page }) => {
  await page.addInitScript(() => {
    const { prototype } = HTMLCanvasElement;
    const getContext = prototype.getContext as (...values: unknown[]) => RenderingContext | null;
    Object.assign(prototype, {
      getContext(this: HTMLCanvasElement, ...values: unknown[]) {
        const context = getContext.apply(this, values);
        // A 2D context can have `isContextLost` too, so `getExtension` is asked for as well.
        if (context && 'isContextLost' in context && 'getExtension' in context) context.getExtension('WEBGL_lose_context')?.loseContext();
        return context;
      },
    });
  });
  await page.goto('/playground/index.html');
  await page.waitForFunction(() => {
    // A canvas that has given WebGL gives null for `2d`, so the wait can only end on one that is
    // drawn without it.
    const pen = __GAME__?.canvas?.getContext('2d');
    return pen?.getImageData(0, 0, pen.canvas.width, pen.canvas.height).data.some((value) => value > 0);
  });
});

test('an app whose security policy forbids eval shows the game all the same', async ({ page }) => {
  await page.route('**/playground/index.html', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, headers: { ...response.headers(), 'content-security-policy': "script-src 'self' 'unsafe-inline'" } });
  });
  const open = async () => {
    await page.goto('/playground/index.html');
    await page.waitForFunction(() => __GAME__?.renderer);
    return page.evaluate(() => __GAME__.renderer?.name);
  };
  expect(await open()).toBe('webgl');
  // Takes hold because `open` loads the page anew. Without these scripts the game must still
  // start, only with the other renderer.
  await page.route('**/init-*.js', (route) => route.abort());
  expect(await open()).toBe('canvas');
});
