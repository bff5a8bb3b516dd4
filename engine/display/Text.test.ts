/*
 * Checks the size of texts, their drawing letter by letter, their styles, and what remains of them
 * once destroyed. Sizes are read right after a change, without a step of the game, while the drawn
 * pieces are looked at by calling the render hook by hand. The last test needs a real garbage
 * collection, for which it switches on a flag of V8.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { Text as Piece } from 'pixi.js';
import { beforeEach, describe, expect, it } from 'vitest';
import type { Text } from 'engine/display/Text';
import type { Game } from 'engine/Game';
import { testGame } from 'engine/testing';

// Here each letter is half the font size wide, and a line 1.2 times the size high.

let game: Game;

beforeEach(() => {
  game = testGame();
});

/**
 * Rounded to hundredths, so that tiny remainders of fractional sizes don't fail the exact
 * comparison.
 */
function sizeOf({ width, height }: Text): number[] {
  return [width, height].map((length) => Math.round(length * 100) / 100);
}

describe('a text\'s size', () => {
  it.each<[string, string | number, (text: Text) => void, number[]]>([
    ['one line', 'Hello', () => {}, [50, 24]],
    ['a number', 12345, () => {}, [50, 24]],
    ['no words, one line high', '', () => {}, [0, 24]],
    ['new words', 'Hello', (text) => { text.text = 'Hi'; }, [20, 24]],
    ['a new size', 'Hello', (text) => { text.fontSize = 10.5; }, [26.25, 12.6]],
    ['line breaks, closer together', 'a\nbcd', (text) => { text.lineSpacing = -4; }, [30, 44]],
    ['wrapped at spaces', 'one two three', (text) => { text.wrapWidth = 80; }, [70, 48]],
    ['not wrapped any more', 'one two', (text) => { text.wrapWidth = 40; text.wrapWidth = 0; }, [70, 24]],
    ['with an outline', 'Hello', (text) => text.setStyle({ stroke: 'red', strokeThickness: 6 }), [56, 30]],
    ['without its shadow', 'Hello', (text) => text.setShadow(50, 50, 'black', 2), [50, 24]],
    ['letters that are still to come', 'Hello', (text) => { text.shownLetters = 1; }, [50, 24]],
    ['scaled', 'Hello', (text) => { text.height = 12; text.scale.x = -2; }, [100, 12]],
    ['always the same, if it is fixed', 'Hello', (text) => { text.fixedSize = true; text.scale.set(0); text.width = 7; }, [50, 24]],
  ])('%s', (_, words, change, expected) => {
    const text = game.add.text(0, 0, words, { fontSize: 20 });
    change(text);
    expect(sizeOf(text)).toEqual(expected);
  });

  it('grows from its anchor', () => {
    const text = game.add.text(100, 100, 'ab', { fontSize: 20 });
    text.anchor.set(0.5, 1);
    text.text = 'abcd';
    // Now 40 by 24, with half the width on each side of x = 100 and all of the height above y =
    // 100.
    expect([text.left, text.top, text.right, text.bottom]).toEqual([80, 76, 120, 100]);
  });
});

/** The pieces that the next picture shows: their letters and places. */
function drawn(text: Text): [letters: string, x: number, y: number][] {
  const letters = text.pixi.children[0];
  Reflect.apply(text.pixi.onRender ?? (() => {}), text.pixi, [{ resolution: 1 }]);
  // Pieces that aren't needed stay in the view, hidden, to be used again.
  return letters.children.filter((piece) => piece instanceof Piece).filter((piece) => piece.visible)
    .map((piece) => [piece.text, piece.x, piece.y]);
}

it('shows letter by letter what stands where it will stand in the end', () => {
  // Eight letters fit into 80, so the lines are "a a b", an empty one, "ab cdef" and "ab". The
  // widest has 70, which puts the first at (70 - 50) / 2 = 10 and the last at 25.
  const text = game.add.text(0, 0, 'a a b\n\nab cdef ab', { fontSize: 20, align: 'center', wrapWidth: 80 });
  const steps: [shown: number, lines: [string, number, number][]][] = [
    [0, []],
    [1, [['a', 10, 0]]],
    [6, [['a a b', 10, 0]]],
    [10, [['a a b', 10, 0], ['ab ', 0, 48]]],
    [15, [['a a b', 10, 0], ['ab cdef', 0, 48]]],
    [99, [['a a b', 10, 0], ['ab cdef', 0, 48], ['ab', 25, 72]]],
  ];
  // Spaces and line breaks count too: the third line starts at index 7, so 10 shown letters give
  // it three, "ab " with its space.
  for (const [shown, lines] of steps) {
    text.shownLetters = shown;
    expect(drawn(text)).toEqual(lines);
  }
  // Showing all of the same words keeps a piece for each line, or they could shift at the end.
  // Only new words are drawn in one piece.
  text.shownLetters = null;
  expect(drawn(text)).toEqual(steps[5][1]);
  text.text = 'new\nwords';
  expect(drawn(text)).toEqual([['new\nwords', 0, 0]]);
});

it('keeps what a new style leaves out', () => {
  const text = game.add.text(0, 0, 'a', { fontSize: 20, fill: 0xff0000, align: 'center', strokeThickness: 2 });
  // An undefined value counts as left out, so the size stays 20.
  text.setStyle({ fill: 'blue', fontSize: undefined });
  const { fontSize, fill, align, stroke, strokeThickness } = text;
  expect({ fontSize, fill, align, stroke, strokeThickness }).toEqual({
    fontSize: 20, fill: 'blue', align: 'center', stroke: 'black', strokeThickness: 2,
  });
});

it('does no harm once destroyed', () => {
  const text = game.add.text(0, 0, 'a');
  text.destroy();
  text.destroy();
  // None of these may throw. The width can still be measured, as it needs only the words and the
  // style.
  text.text = 'b';
  text.setStyle({ fontSize: 5, fill: 'red', stroke: 'red', strokeThickness: 1, wrapWidth: 9, align: 'right' });
  text.setShadow(1, 1);
  text.fixedSize = true;
  text.scale.set(2);
  text.anchor.set(1);
  text.shownLetters = 3;
  expect(text.width).toBeGreaterThan(0);
});

it('goes from memory once destroyed, though its measures are remembered', async () => {
  // Made in a function of its own, so that only the weak reference comes out and no variable of
  // the test holds the text.
  const make = (): WeakRef<Text> => {
    const text = game.add.text(0, 0, 'Remember me');
    // Reading the width makes PixiJS remember the measures together with the style, whose listener
    // leads back to the text until `destroy` removes it.
    expect(text.width).toBeGreaterThan(0);
    text.destroy();
    return new WeakRef(text);
  };
  const text = make();
  // A new WeakRef keeps its target alive until the current job ends, so the collection has to come
  // after an await.
  await game.run(100);
  setFlagsFromString('--expose-gc');
  // The flag gives `gc` only to contexts that are created after it was set, hence a new one.
  const collectGarbage: () => void = runInNewContext('gc');
  collectGarbage();
  expect(text.deref()).toBeUndefined();
});
