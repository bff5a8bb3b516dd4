/*
 * Types a text of five letters at 10 ms each and checks the letters shown, the sound and the
 * promise at chosen moments. `type` starts the typing without awaiting it and notes its end in
 * `isDone`, so a test can look on while the fake clock moves. The asynchronous advances matter:
 * they let the typing loop go on between two timers.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import type { Graphics } from 'engine/display/Graphics';
import { testGame } from 'engine/testing';
import { tap } from 'engine/testingInput';
import { TypewriterText } from './TypewriterText';

let game: Game;
let text: TypewriterText;
let background: Graphics;
let isDone: boolean;

function type(cancel?: EngineSignal): void {
  isDone = false;
  void text.typewriter(10, 'typing', background, cancel).then(() => (isDone = true));
}
const isSounding = (): boolean => [...game.sound.playing].some((sound) => sound.isPlaying);

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.useFakeTimers();
  game = testGame();
  background = game.add.graphics().beginFill(0).rect(0, 0, 100, 100);
  background.inputEnabled = true;
  text = new TypewriterText(game, 0, 0, 'ab cd');
});
afterEach(() => {
  game.destroy();
  vi.useRealTimers();
});

it('shows one letter after the other, paused or not, and then all', async () => {
  game.pause();
  type();
  for (const shown of [0, 1, 2, 3, 4]) {
    // The first round finds 0 letters shown but the sound already playing. The fifth delay
    // completes the text, and `null` then stands for no limit on the letters.
    expect([text.shownLetters, isSounding(), isDone]).toEqual([shown, true, false]);
    await vi.advanceTimersByTimeAsync(10);
  }
  expect([text.shownLetters, isSounding(), isDone]).toEqual([null, false, true]);
});

it('shows the rest on a tap, and types the next text again', async () => {
  type();
  await vi.advanceTimersByTimeAsync(15);
  tap(game, background);
  // The tap only sets a flag, which the loop reads when the delay under way ends, at 20 ms.
  await vi.advanceTimersByTimeAsync(5);
  expect([text.shownLetters, isSounding(), isDone, background.events.onPress.count]).toEqual([null, false, true, 0]);
  type();
  expect(text.shownLetters).toBe(0);
});

it('skips everything for good with the flag', async () => {
  text.clearText();
  text.isSkipping = true;
  type();
  await vi.advanceTimersByTimeAsync(0);
  expect([text.shownLetters, isSounding(), isDone, background.events.onPress.count]).toEqual([null, false, true, 0]);
});

it('stops where it is when the screen ends or the text is destroyed', async () => {
  const cancel = new EngineSignal();
  type(cancel);
  await vi.advanceTimersByTimeAsync(25);
  cancel.dispatch();
  await vi.advanceTimersByTimeAsync(0);
  // A cancelled typing resolves too, but leaves the two letters as they were instead of showing
  // the rest.
  expect([text.shownLetters, isSounding(), isDone]).toEqual([2, false, true]);
  type();
  text.destroy();
  // Without a cancel signal, the loop notices the destroyed text only after its current delay.
  await vi.advanceTimersByTimeAsync(10);
  expect([isSounding(), isDone]).toEqual([false, true]);
});
