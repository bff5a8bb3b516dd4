/*
 * Taps the keys of a real keyboard in a test game and checks the text, the signals and the
 * geometry. Most tests build their keyboard with make, and type finds each key on the screen by
 * its index in the flattened layout. That relies on the keyboard adding its keys row by row, in
 * the layout's order.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Game } from 'engine/Game';
import { Rectangle } from 'engine/geometry';
import { addPicture, testGame } from 'engine/testing';
import { tap } from 'engine/testingInput';
import { Key } from './Key';
import { Keyboard } from './Keyboard';
import { KeyboardOptions, type KeyboardParams } from './KeyboardOptions';
import { KeyLayouts } from './KeyLayouts';

let game: Game;
beforeEach(() => {
  game = testGame();
  addPicture(game, 'kb-bg', 500, 300);
  addPicture(game, 'kb-output', 300, 50);
  for (const key of ['regular', 'delete', 'cancel', 'submit']) addPicture(game, `kb-${key}`, 80, 80, 2);
});
afterEach(() => game.destroy());

function make(params?: KeyboardParams): Keyboard {
  const keyboard = new Keyboard(game, new Rectangle(0, 0, 1000, 400), new KeyboardOptions(params));
  keyboard.y = 500;
  return keyboard;
}

/** Taps the keys by their place in the layout. */
function type(keyboard: Keyboard, ...codes: string[]): void {
  // indexOf finds the first match, so a code that stands twice in a layout would reach only its
  // first key.
  const all = keyboard.controller.options.keys.flat();
  for (const code of codes) tap(game, keyboard.keys.children[all.indexOf(code)]);
}

it('types, corrects, submits and cancels', () => {
  const keyboard = make();
  const [changed, submitted, cancelled] = [vi.fn(), vi.fn(), vi.fn()];
  keyboard.onChange.add(changed);
  keyboard.onSubmit.add(submitted);
  keyboard.onCancel.add(cancelled);
  type(keyboard, '', 'OK', 'T', 'E', 'S', 'T', 'OK', '', 'CANCEL');
  expect(changed.mock.calls.flat()).toEqual(['T', 'TE', 'TES', 'TEST', 'TES']);
  // An empty text is submitted too, and submitting keeps the text: the next deletion still turns
  // TEST into TES.
  expect(submitted.mock.calls.flat()).toEqual(['', 'TEST']);
  expect(cancelled.mock.calls).toEqual([[]]);
  expect([keyboard.currentString, keyboard.outputString?.text]).toEqual(['TES', 'TES']);
  keyboard.clearString();
  // The count stays at 5, because clearing empties the box without telling the listeners of
  // onChange.
  expect([keyboard.currentString, keyboard.outputString?.text, changed.mock.calls.length]).toEqual(['', '', 5]);
});

// A limit of 0 counts as missing and becomes the default 13; fifteen taps go beyond both limits.
it.each([[0, 13], [2, 2]])('a limit of %d stops at %d letters', (charLimit, most) => {
  const keyboard = make({ charLimit });
  type(keyboard, ...Array(15).fill('A'));
  expect(keyboard.currentString).toBe('A'.repeat(most));
});

it('takes back a whole letter, however it is written', () => {
  // The rocket takes two UTF-16 units, so cutting off one unit would leave half a character
  // behind.
  const keyboard = make({ keys: [['🚀', 'ABC', '']] });
  type(keyboard, 'ABC', '🚀', '');
  expect(keyboard.currentString).toBe('ABC');
});

// Expected are x, y, width and height. Key 10 is DELETE: ten steps of 70.833 + 12.5 after the
// first key's 34.333 give 867.667. Without output the keys start at 0.1 of the height, 40 instead
// of 80.
it.each([
  [{}, 0, [34.333, 80, 70.833, 90]],
  [{}, 10, [867.667, 80, 110.5, 90]],
  [{}, 20, [816.4375, 185, 129.625, 90]],
  [{}, 28, [687.24, 290, 221.354, 90]],
  [{ keys: KeyLayouts.NUMBERS }, 0, [162.5, 80, 212.5, 67.5]],
  [{ keys: KeyLayouts.NUMBERS }, 11, [496.219, 316.25, 664.063, 67.5]],
  [{ output: false, xPaddingProportion: 0 }, 1, [101.667, 40, 83.333, 120]],
])('with %o, key %d stands in its place', (params, index, expected) => {
  const keyboard = make(params);
  const key = keyboard.keys.children[index];
  const [button] = key.children;
  [key.x, key.y, button.width, button.height].forEach((value, i) => expect(value).toBeCloseTo(expected[i], 2));
  // The only row that names output turns it off, hence 1.2 times 400 there and 1.5 times 400
  // elsewhere.
  expect([keyboard.bg.width, keyboard.bg.height]).toEqual([1000, 'output' in params ? 480 : 600]);
  expect(keyboard.children[0]).toBe(keyboard.bg);
  const sizes = keyboard.keys.children.map((child) => (child instanceof Key ? child.keyFontSize : 0));
  expect(new Set(sizes).size).toBe(1);
});

it('tells nobody any more once it is destroyed', () => {
  const keyboard = make();
  const changed = vi.fn();
  keyboard.onChange.add(changed);
  keyboard.destroy();
  // Goes straight to the controller, as the keys are gone with the keyboard.
  keyboard.controller.keyPressed('A');
  expect(changed).not.toHaveBeenCalled();
});
