/*
 * Launches the whole book with one file replaced or one device trait set, and checks how far it
 * gets. Unusable texts, pages or hunt data must end in a single call to close the game, while a
 * broken config must not stop the book.
 */
import { expect, it } from 'vitest';
import { Game } from 'games/zaffrins_flight/Game';
import { launchBook } from 'games/zaffrins_flight/testing';

it.each([
  ['en.json', '{"broken'],
  ['pages.json', '{"broken'],
  ['pages.json', '[]'],
  ['sprells-trinkets.json', 'null'],
])('asks the host to close a book whose %s holds %s', async (file, content) => {
  // Two of the contents, [] and null, are valid JSON, so it is not enough for the loading state to
  // catch parse errors.
  const { game, host } = launchBook({ files: { [file]: content } });
  await game.run(1000);
  expect(host.closeGame).toHaveBeenCalledTimes(1);
  expect(game.state.currentKey).toBe('Load');
});

it('does without a config, and fits the texts to the screen before the book opens', async () => {
  const { game } = launchBook({ files: { 'config.json': '{"broken' } });
  while (game.state.currentKey !== 'BookState') await game.run(100);
  expect([Game.FONT_SIZE_LARGE, Game.FONT_SIZE_MEDIUM, Game.FONT_SIZE_SMALL]).toEqual([121.5, 81, 54]);
});

it.each([true, false])('keeps the drawing buffer where the picture would flicker: %s', (isMaliGPU) => {
  expect(launchBook({ isMaliGPU }).game.preserveDrawingBuffer).toBe(isMaliGPU);
});
