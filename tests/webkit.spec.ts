import sharp from 'sharp';
import type { OpenOptions } from 'host/control';
import { seedChance, stopTime } from './pageScripts';
import type { PhoneGame } from './PhoneGame';
import { expect, test } from './play';

const SEED = 7;
/** The host's fourth screen. */
const TABLET = 3;
/** Six lines there. */
const LONG_QUESTION = 'Which of the many animals that live in the old forest behind the windmill can turn its head so far that it looks straight behind itself, and still hears a mouse under the snow at the same time?';
const FIELD_PX = 15;
/** Of 255, in one colour of a field's middle one. */
const MOST_DIFFERENCE = 50;
/** Letters stand a pixel elsewhere, and what moves is seen a moment earlier or later. */
const MOST_DIFFERENT_SHARE = 0.03;

/** What the party does, each time until the game is at rest. */
const PLAYS: Record<string, { options?: OpenOptions; steps: ((game: PhoneGame) => Promise<unknown>)[] }> = {
  zaffrins_flight: {
    steps: [
      (game) => restAt(game, 'page-corner'),
      async (game) => {
        await game.tapAt(0.95, 0.98);
        await restAt(game, 'queue-1');
      },
    ],
  },
  kovarra: {
    options: { party: ['Ada', 'Ben'], saved: { _ftueCompleted: true, _ftueCodeTutorial: true, _numVisits: 2 } },
    steps: [
      (game) => restAt(game, 'hub.play'),
      async (game) => {
        await game.tap('hub.play');
        await restAt(game, 'START');
      },
    ],
  },
  brackwell_mania: {
    options: { party: ['Ada', 'Ben'] },
    steps: [
      (game) => restAt(game, 'prompt-arrow'),
      async (game) => {
        await game.tap('prompt-arrow');
        await game.run(3000);
        await restAt(game, 'prompt-arrow');
      },
    ],
  },
  trivia_game: {
    options: { screen: TABLET },
    steps: [
      (game) => game.frame.evaluate(settle, "Let's Play"),
      async (game) => {
        await game.tapAt(0.5, 0.85);
        await game.frame.evaluate(settle, 'Question 1 of 5');
      },
      (game) => game.frame.evaluate((text) => void (document.querySelector('h1')!.textContent = text), LONG_QUESTION),
    ],
  },
};

async function restAt(game: PhoneGame, name: string): Promise<void> {
  await game.find(name);
  await game.run(2000);
}

/** Runs in the quiz's page: waits until that text is there and nothing moves. */
async function settle(text: string): Promise<void> {
  const isMoving = () => document.getAnimations().some(({ playState }) => playState === 'running');
  while (!document.body.innerText.includes(text) || isMoving()) await new Promise((resolve) => setTimeout(resolve, 50));
}

// As much as the host has in WebKit, so that its phones are as large.
test.use({ viewport: { width: 1500, height: 1092 } });

for (const [bundle, { options, steps }] of Object.entries(PLAYS)) {
  test(`${bundle} looks and plays in WebKit as in Chromium`, async ({ open, openInWebKit, page }) => {
    if (bundle !== 'trivia_game') await page.addInitScript(stopTime);
    await page.addInitScript(seedChance, SEED);
    const games = await Promise.all([open, openInWebKit].map((openIn) => openIn(bundle, { ...options, seed: SEED })));
    for (const step of steps) {
      await Promise.all(games.map(step));
      // What is there may not be drawn yet.
      await expect.poll(async () => differentShare(await Promise.all(games.map((game) => game.screenshot())))).toBeLessThan(MOST_DIFFERENT_SHARE);
    }
  });
}

/** The share of fields whose colours differ more than they may. */
async function differentShare(pictures: Buffer[]): Promise<number> {
  const [before, after] = await Promise.all(pictures.map(async (picture) => {
    const { width, height } = await sharp(picture).metadata();
    return sharp(picture).removeAlpha().resize(Math.round(width / FIELD_PX), Math.round(height / FIELD_PX), { fit: 'fill' }).raw().toBuffer();
  }));
  const fields = Array.from({ length: before.length / 3 }, (_, field) => [0, 1, 2].map((colour) => field * 3 + colour));
  const different = fields.filter((colours) => colours.some((place) => Math.abs(before[place] - after[place]) > MOST_DIFFERENCE));
  return different.length / fields.length;
}
