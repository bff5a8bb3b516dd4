/*
 * Plays two turns of the drawing game: the first draws, clears and ends by the button, the second
 * is left to run out of time. The paper's own pixels show whether the strokes arrived.
 */
import { expect, test } from '../play';

test('two players draw and guess until their time is over', async ({ open }) => {
  test.setTimeout(240_000);
  const game = await open('brackwell_mania', { party: ['Ada', 'Ben'], state: 'Game-drawing' });
  // The pattern takes either player's name, so the same steps open both turns.
  const startTurn = async (): Promise<void> => {
    await game.find(/^PASS TO (ADA|BEN)$/);
    await game.run(3000);
    await game.tap('common.ready');
    await game.find(/, DRAW SOMETHING/);
    await game.run(1000);
  };
  await startTurn();
  // Counts the pixels that aren't fully transparent, whatever their colour.
  const dark = (): Promise<number> => game.frame.evaluate(() => {
    const { paper } = __GAME__.state.current as unknown as { paper: { drawingArea: { forEachPixel(look: (pixel: { a: number }) => unknown): void } } };
    let count = 0;
    paper.drawingArea.forEachPixel((pixel) => {
      if (pixel.a > 0) count++;
      return pixel;
    });
    return count;
  });
  expect(await dark()).toBe(0);
  await game.tapAt(0.5, 0.5);
  expect(await dark()).toBeGreaterThan(100);
  await game.tap('drawing.clear');
  expect(await dark()).toBe(0);
  await game.tap('drawing.done');
  await startTurn();
  // Nobody draws or taps done in this turn, so only the clock can end it.
  await game.reach('Game-results', 60_000);
  const saved = await game.saved<{ _minigameSaveData: { gameName: string; numPlays: number }[] }>();
  expect(saved._minigameSaveData).toContainEqual(expect.objectContaining({ gameName: 'Game-drawing', numPlays: 1 }));
});
