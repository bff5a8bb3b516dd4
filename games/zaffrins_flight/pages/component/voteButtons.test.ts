/*
 * Checks the layout of answers and their votes, and the moment at which a tap counts. A fresh game
 * with pictures of known size is made before each test, as the widgets measure their pictures
 * while they are constructed. Most expectations compare edges and middles of a widget's own parts,
 * so they don't depend on exact pixels.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { Text } from 'engine/display/Text';
import type { Game } from 'engine/Game';
import { addPicture, testGame } from 'engine/testing';
import { press, release } from 'engine/testingInput';
import { LargeOptionButton } from 'games/zaffrins_flight/pages/component/LargeOptionButton';
import { OptionButton } from 'games/zaffrins_flight/pages/component/OptionButton';
import { OptionResult } from 'games/zaffrins_flight/pages/component/OptionResult';

const LONG = 'An answer that goes on and on until it has filled more lines than a bar can hold at the size it would like best';
let game: Game;

beforeEach(() => {
  game = testGame();
  addPicture(game, 'option-button-large', 697, 125, 3);
  addPicture(game, 'button-pattern-large', 896, 500);
  addPicture(game, 'selection_tick', 100, 100);
});

describe('an answer in a bar', () => {
  it('shows as many ticks as told, in the middle together with its text', () => {
    const button = new OptionButton(game, 'Soup');
    // The label is the first child because the button adds it to the group before there are any
    // ticks.
    const label = button.tickGroup.children[0];
    const places = [2, 5, 1, -2].map((count) => {
      button.setTicks(count);
      expect(button.tickGroup.centerX).toBeCloseTo(button.image.centerX);
      // Ticks push the label to the left of the origin. Without ticks it is in the middle itself,
      // so the last entry is false; -1 leaves room for rounding.
      return [button.tickCount, label.worldBounds.centerX < -1];
    });
    expect(places).toEqual([[2, true], [5, true], [1, true], [0, false]]);
    // Taking a tick from an empty row changes nothing, and the count doesn't fall below 0.
    button.removeTick();
    expect(button.tickCount).toBe(0);
  });

  it('makes a long text fit', () => {
    const button = new OptionButton(game, LONG);
    const result = new OptionResult(game, LONG, '30%');
    for (const [text, bar] of [[button.tickGroup.children[0], button.image], [result.textField, result.image]]) {
      expect(text.height).toBeLessThanOrEqual(bar.height * 0.85);
      expect(text).toBeInstanceOf(Text);
    }
    expect(result.textField.left).toBeGreaterThan(result.resultField.right);
  });
});

it('shows the share of an answer as a length', () => {
  // An empty share can't be parsed and counts as 0. The others are compared as a ratio, 50 / 20 =
  // 2.5, which holds for any width of the bar.
  const [half, fifth, none] = ['50%', '20%', ''].map((share) => new OptionResult(game, 'Soup', share).band.width);
  expect([half / fifth, none]).toEqual([expect.closeTo(2.5), 0]);
});

it('keeps ticks in the middle that come while the last one still swells', async () => {
  const { buttonImage, tickGroup } = game.world.add(new LargeOptionButton(game, 'Soup'));
  for (let votes = 0; votes < 3; votes++) {
    tickGroup.addTick();
    // Short enough for the next tick to arrive during the swelling, which the row must stop before
    // it measures itself.
    await game.run(80);
  }
  await game.run(300);
  expect(tickGroup.centerX).toBeCloseTo(buttonImage.centerX);
});

it('keeps a long large answer on its panel, above the bar for the votes', () => {
  const { answer, buttonImage } = new LargeOptionButton(game, LONG);
  expect(answer.top).toBeGreaterThan(0);
  expect(answer.bottom).toBeLessThan(buttonImage.top);
});

it('selects an answer in a bar at the press, and a large one when the finger lifts, wherever that is', () => {
  const small = game.world.add(new OptionButton(game, 'Soup'));
  small.x = 540;
  small.y = 1600;
  const large = game.world.add(new LargeOptionButton(game, 'Soup'));
  // The panel starts at the widget's origin, so the press at 540, 200 lands on it, while the
  // release at 1900 is far below.
  large.x = 90;
  const selected: string[] = [];
  small.onSelectedSignal.add(() => selected.push('small'));
  large.onSelectedSignal.add(() => selected.push('large'));
  press(game, 540, 1600);
  expect(selected).toEqual(['small']);
  release(game, 540, 1600);
  press(game, 540, 200);
  expect(selected).toEqual(['small']);
  release(game, 540, 1900);
  expect(selected).toEqual(['small', 'large']);
});
