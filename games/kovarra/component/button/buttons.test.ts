/*
 * Puts the three kinds of button through the same checks in a running game. A table of makers lets
 * each test build its button with or without a signal that ends the screen. Showing and hiding are
 * started without waiting, because the game's clock moves only when the test runs it; the promises
 * are awaited afterwards. The last test covers the sound, which `ArrowButton` handles in its own
 * way.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { launch, reach } from 'corvail-common/testing/launch';
import { EngineSignal } from 'engine/EngineSignal';
import { addPicture } from 'engine/testing';
import { tap } from 'engine/testingInput';
import { ArrowButton } from 'games/kovarra/component/button/ArrowButton';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { TextButton } from 'games/kovarra/component/button/TextButton';
import { Game } from 'games/kovarra/Game';

let game: Game;

beforeEach(async () => {
  ({ game } = launch(Game, 'kovarra', { state: 'Intro' }));
  await reach(game, 'Intro');
  await game.run(1000);
  for (const key of ['next-line', 'next-circle', 'next-arrow', 'lightbeam', 'start-button-background', 'button-continue']) addPicture(game, key, 400, 200);
});

/**
 * Functions, not buttons: the table is built before `beforeEach` has set `game`.
 */
const BUTTONS = [
  ['arrow', (signal?: EngineSignal<[]>) => new ArrowButton(game, 'buttons.next', true, 60, false, signal)],
  ['call to action', (signal?: EngineSignal<[]>) => new CTAButton(game, 'START', 60, false, signal)],
  ['text', (signal?: EngineSignal<[]>) => new TextButton(game, 'CONTINUE', 60, signal)],
] as const;

it.each(BUTTONS)('the %s button counts presses from its arrival to its leaving, and looks the same each time', async (_, make) => {
  const button = make();
  button.x = game.width / 2;
  button.y = game.height / 2;
  // A scale other than 1 shows whether a button comes back to its owner's size the second time.
  button.scale.set(0.8);
  const clicked = vi.fn();
  button.onButtonClickedSignal.add(clicked);
  const looks: unknown[] = [];
  for (let showing = 1; showing <= 2; showing++) {
    const shown = button.show();
    // It looks complete already.
    await game.run(330);
    tap(game, button);
    // At 330 ms even the quickest button, which takes 350, is still arriving, so this tap must not
    // count.
    expect(clicked).toHaveBeenCalledTimes(showing - 1);
    await game.run(700);
    expect(await shown).toBe(true);
    looks.push([button.height, button.children.map(({ alpha }) => alpha)]);
    tap(game, button);
    expect(clicked).toHaveBeenCalledTimes(showing);
    const hidden = button.hide();
    // Tapped before the clock moves on: presses must stop counting with the call of `hide`, not
    // with the end of its animation.
    tap(game, button);
    await game.run(700);
    expect([await hidden, clicked.mock.calls.length]).toEqual([true, showing]);
  }
  expect(looks[1]).toEqual(looks[0]);
});

it.each(BUTTONS)('the %s button says that the screen ended while it came', async (_, make) => {
  const shutdown = new EngineSignal<[]>();
  const shown = make(shutdown).show();
  // Well before the end of any of the arrivals, so the signal is what settles `show`.
  await game.run(50);
  shutdown.dispatch();
  expect(await shown).toBe(false);
});

it('an arrow that its owner hides at once leaves without a sound', async () => {
  const play = vi.spyOn(game.sound, 'play');
  const button = new ArrowButton(game, 'buttons.next');
  button.x = game.width / 2;
  button.y = game.height / 2;
  button.onButtonClickedSignal.addOnce(() => void button.hide());
  // `addOnce` makes the rounds differ: the first press hides the button and plays nothing, the
  // second finds no listener and plays the one sound.
  for (const sounds of [0, 1]) {
    void button.show();
    await game.run(600);
    tap(game, button);
    await game.run(600);
    expect(play).toHaveBeenCalledTimes(sounds);
  }
});
