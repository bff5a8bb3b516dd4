import { expect, test } from '@playwright/test';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type {} from './play';

/** What the screen on missing files says on purpose. */
const EXPECTED = /missing|404/;

test('every screen of the playground opens by its address, and takes taps', async ({ page }) => {
  test.setTimeout(180_000);
  const errors: string[] = [];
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
    names.push(...await page.evaluate(() => {
      const inside = (object: DisplayObject): string[] => [object.name, ...object.children.flatMap(inside)];
      return inside(__GAME__.world).filter((name) => name !== '');
    }));
  }
  expect(names.length).toBeGreaterThan(18);

  for (shown of names) {
    await page.evaluate((name) => (location.hash = name), shown);
    await page.waitForFunction((name) => __GAME__.state.currentKey === name && __GAME__.world.children.length > 0, shown);
    for (const [x, y] of [[195, 310], [110, 570], [280, 570], [110, 630], [280, 630]]) await page.mouse.click(x, y);
    await page.evaluate(() => __GAME__.run(500));
  }
  expect(errors).toEqual([]);
});
