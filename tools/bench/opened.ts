import type { Frame, Page } from '@playwright/test';
import type { BaseState } from 'corvail-common/state/BaseState';
import type {} from 'engine/forScripts';
import type { OpenOptions } from 'host/control';

/** Opens a game in the host's page, for a family that plays it for the first time. */
export async function openGame(page: Page, bundle: string, options: OpenOptions = {}): Promise<Frame> {
  const all: OpenOptions = { asksForParty: false, motion: 'none', mood: 'normal', screen: 0, ...options };
  await page.evaluate(([name, chosen]) => host.open(name, chosen), [bundle, all] as const);
  for (;;) {
    const frame = gameFrame(page, bundle);
    if (frame) return frame;
    await page.waitForTimeout(5);
  }
}

export const gameFrame = (page: Page, bundle: string): Frame | undefined =>
  page.frames().find((each) => each.url().includes(`/games/${bundle}/`));

/** Runs in the game's page: whether a screen, or any after the loading screen, is on and no longer covered. */
export function isUncovered(key: string | null): boolean {
  const { current, currentKey } = __GAME__.state;
  const isWanted = key === null ? currentKey !== 'Load' : currentKey === key;
  return current !== null && isWanted && !(current as BaseState).fadeImage?.visible;
}
