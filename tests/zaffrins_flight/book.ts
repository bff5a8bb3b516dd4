import { expect, test as base, type Options, type Play } from '../play';

export const GAME = 'zaffrins_flight';

/** A game that was under way, at the last activity of a set. */
export const UNDER_WAY = {
  _hasSeenIntro: true, _hasSeenIntroSet: true, _sessionStarted: true, _selectedQueueType: '1', _currentSetID: 28, _currentActivityIndex: 2,
  _playerNames: ['Ada', 'Bruno', 'Cleo'],
};
const FOLD_MS = 1100;

export const test = base.extend<{ openBook: (options?: Options) => Promise<Play> }>({
  openBook: async ({ open }, use) => {
    await use(async (options) => {
      const game = await open(GAME, options);
      await openCover(game);
      return game;
    });
  },
});

/** Lets the book open itself, until its first page takes a tap. */
export async function openCover(game: Play): Promise<void> {
  await game.reach('BookState');
  await game.find('cover');
  while (await isOn(game, 'cover')) await game.run(200);
  await game.run(600);
}

/** Waits for the page's corner, taps it, and lets the next page come. */
export async function turn(game: Play, pages = 1): Promise<void> {
  for (let page = 0; page < pages; page++) {
    await game.find('page-corner');
    // Grown far enough to be hit.
    await game.run(500);
    await game.tapAt(0.95, 0.98);
    await game.run(FOLD_MS);
  }
}

/** Turns pages until something is on the screen. */
export async function turnTo(game: Play, name: string | RegExp, most = 12): Promise<void> {
  for (let page = 0; page < most; page++) {
    if (await isOn(game, name)) return;
    await turn(game);
  }
  await game.find(name);
}

export async function isOn(game: Play, name: string | RegExp): Promise<boolean> {
  return (await game.see(name)) !== null;
}

/** From the cover to the first page of the introduction, by the front entrance. */
export async function begin(game: Play): Promise<void> {
  await turn(game);
  await game.tap('queue-1');
  await game.run(400);
  await game.tap('button.continue');
  await game.run(600);
  await game.tap('queue_select.confirm_dialog.yes');
  await game.run(FOLD_MS + 600);
}

/** Goes on with a game that was under way, to the end of its first activity. */
export async function resume(game: Play): Promise<void> {
  await game.tap('resume.yes');
  await game.run(1500);
  await turn(game);
}

/** Answers the question for the hunt's room, and shows the page with a trinket. */
export async function openTrinkets(game: Play, trinket: string): Promise<void> {
  await game.find('sprells_trinkets.confirm_page.yes');
  await game.run(1600);
  await game.tap('sprells_trinkets.confirm_page.yes');
  await game.run(1200);
  await leafTo(game, trinket);
}

/** Goes on in the hunt's pages until something is on the screen. */
export async function leafTo(game: Play, name: string): Promise<void> {
  for (let page = 0; page < 7 && !(await isOn(game, name)); page++) {
    await game.tapAt(0.98, 0.5);
    await game.run(500);
  }
}

export async function triggerLantern(game: Play): Promise<void> {
  await game.tap('emx_sp_lantern');
  await answerLantern(game);
}

/** Says that the party stands at the lantern, and sets it off. */
export async function answerLantern(game: Play): Promise<void> {
  for (const step of [1500, 1200, 800]) {
    await game.run(step);
    await game.tap('button.yes');
  }
  await game.run(1500);
  await game.tap('button.tap_here');
}

/** Closes the book by its ribbon. */
export async function quit(game: Play): Promise<void> {
  await game.tap('button-icon-quit');
  await expect.poll(() => game.reports('closeGame')).toHaveLength(1);
}
