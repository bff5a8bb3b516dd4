/*
 * Plays the drawing game with simulated touches and simulated time, and checks its turns and
 * score, the strokes on the paper and the layout. `open` seats a party and starts the state, and
 * `getReady` leads a turn to the moment when drawing is allowed. From there the tests let time
 * pass with `game.run` and look at the state's public fields.
 */
import { expect, it, vi } from 'vitest';
import { Bitmap } from 'engine/display/Bitmap';
import { move, press, release, tap } from 'engine/testingInput';
import type { DrawingState } from 'games/brackwell_mania/minigame/drawing/DrawingState';
import { onScreen, reach, seatParty, tapOn, type Party } from 'games/brackwell_mania/testing';

const KEY = 'Game-drawing';

interface Drawing extends Party {
  screen: DrawingState;
}

async function open(names = ['Ada', 'Bo'], height = 1920): Promise<Drawing> {
  const party = await seatParty({ party: names, pictures: true, height });
  party.game.state.start(KEY);
  return { ...party, screen: await reach<DrawingState>(party.game, KEY) };
}

/** Until the next player may draw. */
async function getReady({ game, screen }: Drawing): Promise<void> {
  await game.run(4000);
  await tapOn(game, 'common.ready');
  // In short steps, since the shared time starts running together with `canDraw`: a longer step
  // would use up some of it unseen.
  while (!screen.paper.canDraw) await game.run(10);
}

it('players take turns until the shared time is over, and only guessed drawings count', async () => {
  const drawing = await open();
  const { game, screen, controller, granted, reports } = drawing;
  const drawers: string[] = [];
  // These turns use 4 + 10 = 14 of the 40 seconds that two players share.
  for (const seconds of [4, 10]) {
    await getReady(drawing);
    drawers.push(screen.currentPlayer.name);
    expect(onScreen(game, `${screen.currentPlayer.name.toUpperCase()}, DRAW SOMETHING YOU CAN SEE FROM AROUND YOU`)).toBeTruthy();
    await game.run(seconds * 1000);
    // A second tap guesses nothing more.
    await tapOn(game, 'drawing.done', 100);
    await tapOn(game, 'drawing.done', 100);
  }
  expect([screen.score, granted()]).toEqual([2, ['brackwellQuickDraw']]);
  await getReady(drawing);
  drawers.push(screen.currentPlayer.name);
  // With two players the third turn is the first one's again.
  expect([drawers[0] === drawers[1], drawers[0] === drawers[2]]).toEqual([false, true]);
  // 26 seconds are left. The paper is still open after 25.9 and closed after 26.1, which also
  // shows that the time stands still between turns.
  await game.run(25_900);
  expect(screen.paper.canDraw).toBe(true);
  await game.run(200);
  expect([screen.paper.canDraw, controller.currentGameScore]).toEqual([false, 2]);
  // After the end this press guesses nothing, so the score stays 2.
  await tapOn(game, 'drawing.done');
  await reach(game, 'Game-results');
  expect([controller.currentGameScore, controller.state.getMinigameSaveData(KEY).numPlays]).toEqual([2, 1]);
  const turn = ['minigame/passandplay', 'Clear'];
  expect(reports()).toEqual(['minigame', 'Mirthbox:Mini:Maribet', ...turn, ...turn, ...turn]);
  expect(game.input.maxPointers).toBe(4);
});

it('a finger leaves a dot and lines, along the edge too, and nothing outside a turn', async () => {
  const drawing = await open();
  const { game, screen } = drawing;
  const strokes: string[] = [];
  // The spies write down each stroke instead of painting it. Places are rounded and count from the
  // paper's corner, not the screen's.
  vi.spyOn(Bitmap.prototype, 'draw').mockImplementation(function (this: Bitmap, _stamp, x, y) {
    strokes.push(`dot ${Math.round(x)},${Math.round(y)}`);
    return this;
  });
  vi.spyOn(Bitmap.prototype, 'line').mockImplementation(function (this: Bitmap, from, to, _width, _color, ends = 'round') {
    strokes.push(`${Math.round(from.x)},${Math.round(from.y)} to ${Math.round(to.x)},${Math.round(to.y)}${ends === 'round' ? '' : ' with gaps'}`);
    return this;
  });
  const { left, top, width } = screen.paper.worldBounds;
  const clears = vi.spyOn(Bitmap.prototype, 'clear');
  press(game, left + 100, top + 100);
  release(game, left + 100, top + 100);
  // The turn hasn't begun, so `canDraw` is still false and the touch is dropped.
  expect(strokes).toEqual([]);

  await getReady(drawing);
  // The turn itself begins with a wipe; the button adds the second one further down.
  expect(clears).toHaveBeenCalledTimes(1);
  tap(game, { x: left + 50, y: top + 60 });
  press(game, left + 100, top + 100);
  move(game, left + 200, top + 100);
  // 50 to the left of the paper and 300 above it, which is held at its corner 0,0.
  move(game, left - 50, top - 300);
  release(game, left - 50, top - 300);
  // From outside, nothing begins.
  press(game, left + 100, top - 60);
  move(game, left + 100, top + 60);
  release(game, left + 100, top + 60);
  // Four strokes and no more: the press that began above the paper left nothing, though it moved
  // onto it.
  expect(strokes).toEqual(['dot 50,60', 'dot 100,100', '100,100 to 200,100', '200,100 to 0,0']);

  // A thumb that rests on the paper's edge keeps nobody from drawing.
  press(game, left + width - 5, top + 500);
  await game.run(1500);
  // The 2 makes this another finger than the resting one.
  press(game, left + 300, top + 300, 2);
  move(game, left + 310, top + 300, 2);
  expect(strokes.slice(-2)).toEqual(['dot 300,300', '300,300 to 310,300']);
  release(game, left + 310, top + 300, 2);
  await tapOn(game, 'drawing.clear');
  expect(clears).toHaveBeenCalledTimes(2);
});

it.each([1440, 1920, 2337])('paper, panel and buttons stand below one another on a screen %i high', async (height) => {
  const { screen } = await open(['Ada'], height);
  const { topMessageBar, paper, buttonClear, buttonNext } = screen;
  expect(paper.top).toBeGreaterThan(topMessageBar.bottom);
  expect(paper.height).toBeGreaterThan(400);
  expect(paper.bottom).toBeLessThan(buttonClear.top);
  expect(buttonClear.right).toBeLessThan(buttonNext.left);
  expect(buttonNext.bottom).toBeLessThan(height);
});
