/*
 * Plays the book in a running game and checks what pages report, how long they count as read,
 * where a corner can be tapped and how the curl follows a fold. Three of the tests start from a
 * saved state just before a two-page joke; the last one launches the book at its cover. Time
 * passes only in the steps given to `game.run` and in the helpers.
 */
import { expect, it, vi } from 'vitest';
import { tap } from 'engine/testingInput';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { LayoutType } from 'games/zaffrins_flight/model/LayoutType';
import { launchBook, onScreen, openBook, turnPage } from 'games/zaffrins_flight/testing';

/** The next activity is a joke: a page for the setup, another for the punchline. */
const BEFORE_JOKE = { _hasSeenIntro: true, _hasSeenIntroSet: true, _selectedQueueType: '1', _currentSetID: 4, _currentActivityIndex: 2 };

it('reports an activity by its first page only', async () => {
  const { game, host } = await openBook({ saved: BEFORE_JOKE });
  const states = () => host.analyticsStateLog.mock.calls.filter(([path]) => path === 'content/game/inqueue/minigame');
  const ended = () => host.analyticsTimedActionEnd.mock.calls.map(([key]) => key as unknown);
  await game.run(600);
  // Compares the whole list, so a second report would fail the test just as a missing one would.
  expect(states()).toEqual([[expect.anything(), expect.objectContaining({
    'game.name.mini': 'Joke', 'game.plays': 1, 'activity.set.index': 4, 'activity.set.activityindex': 2, 'activity.set.theme': 'adventure', 'activity.set.theme.completed': 1,
  })]]);
  expect(ended()).not.toContain('OffToOddmere:Mini:Joke');
  await turnPage(game);
  expect(ended().at(-1)).toBe('OffToOddmere:Mini:Joke');
  // Clears the first page's calls, so that the empty lists below speak for the punchline alone.
  host.analyticsTimedActionEnd.mockClear();
  host.analyticsStateLog.mockClear();
  await game.run(600);
  expect(states()).toEqual([]);
  await turnPage(game);
  expect(ended()).toEqual([]);
});

it('counts for the achievements with the time for which it was read', async () => {
  const { game } = await openBook({ saved: BEFORE_JOKE });
  await game.run(600);
  await turnPage(game);
  // Set up after the setup page has been turned, so the first recorded call belongs to the
  // punchline.
  const completed = vi.spyOn(GameController.Instance.achievementManager, 'onActivityCompleted');
  await game.run(5000);
  await turnPage(game);
  const [layout, ms] = completed.mock.calls[0];
  expect(layout).toBe(LayoutType.JOKE_PAGE);
  // More than the 5000 run above, because the page's timer goes on while the page folds away.
  expect(ms).toBeGreaterThan(5500);
  expect(ms).toBeLessThan(7000);
});

it('turns by the paper of its corner, not by the empty half of that picture', async () => {
  const { game, book } = await openBook({ saved: BEFORE_JOKE });
  const page = book['currentPageView']!;
  await game.run(600);
  const { left, width, centerY } = page['pageCorner']!.worldBounds;
  // At 0.4 of the width the tap falls in the left half of the picture, outside the hit area; 0.7
  // falls on the paper.
  tap(game, { x: left + width * 0.4, y: centerY });
  await game.run(1000);
  expect(page.exists).toBe(true);
  tap(game, { x: left + width * 0.7, y: centerY });
  await game.run(1000);
  expect(page.exists).toBe(false);
});

it('keeps the curl at the free edge of the cover that folds', async () => {
  const { game } = launchBook();
  while (!onScreen(game, 'page-bend')) await game.run(50);
  const edge = onScreen(game, 'cover')!.worldBounds.right;
  // Makes sure that the cover has already narrowed; at full width the comparison below would prove
  // little.
  expect(edge).toBeLessThan(game.width * 0.9);
  expect(onScreen(game, 'page-bend')!.worldBounds.right).toBeCloseTo(edge);
});
