/*
 * Drives the counter page through taps on a stubbed game. `openCounter` parses page data, builds
 * both pages and puts the second on screen; `shown` reads back the number from the sprite's frame
 * and whether the label is singular.
 */
import { expect, it } from 'vitest';
import { addPicture } from 'engine/testing';
import { tap } from 'engine/testingInput';
import type { Sprite } from 'engine/display/Sprite';
import { CounterPageData } from 'games/zaffrins_flight/pages/CounterPageData';
import { onScreen } from 'games/zaffrins_flight/testing';
import { seatParty } from 'games/zaffrins_flight/testing/party';

function openCounter(counter_number?: number) {
  const { game } = seatParty();
  addPicture(game, 'numbers', 300, 300, 20);
  addPicture(game, 'button-pattern-medium', 648, 640);
  addPicture(game, 'option-button-medium', 419, 125, 2);
  const [, page] = new CounterPageData().parse({ text_key: 'questions.21_questions.topic_1', counter_number })!.build(game);
  game.world.add(page);
  const shown = () => [(onScreen(game, 'numbers') as Sprite).frame + 1, onScreen(game, 'question') ? 'question' : 'questions'];
  return { game, shown };
}

it('counts one question a tap, on the panel and on the button, and keeps the last', async () => {
  const { game, shown } = openCounter(20);
  expect(shown()).toEqual([20, 'questions']);
  const number = onScreen(game, 'numbers')!;
  const { left, top, width } = number;
  const targets = ['button-pattern-medium', 'option-button-medium'].map((key) => onScreen(game, key)!);
  // Even taps hit the panel and odd ones the button, nine each: 20 - 18 = 2.
  for (let i = 0; i < 18; i++) tap(game, targets[i % 2]);
  expect(shown()).toEqual([2, 'questions']);
  await game.run(80);
  tap(game, targets[0]);
  expect(shown()).toEqual([1, 'question']);
  tap(game, targets[1]);
  expect(shown()).toEqual([1, 'question']);
  // Numbers swell as they come, this one while the last one still did.
  await game.run(400);
  // The place and size were measured at 20, before the first tap, so a swell that grew from an
  // already swollen number would show here.
  for (const [now, before] of [[number.left, left], [number.top, top], [number.width, width]]) expect(now).toBeCloseTo(before);
});

// A missing count falls back to 20, 50 is cut to the sprite's 20 frames, and 5 is kept.
it.each([[undefined, 20], [50, 20], [5, 5]])('started at %s, begins with a number that it can show: %i', (count, first) => {
  expect(openCounter(count).shown()[0]).toBe(first);
});
