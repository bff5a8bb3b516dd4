/*
 * Drives the four button classes with simulated presses and taps in a test game, and checks
 * frames, tints, labels and callbacks. They share a picture of 200 by 100 with the frames named in
 * `FRAMES`. Delays, cooldowns and fades pass through `game.run`, which lets a test look shortly
 * before and shortly after their end. The generic buttons come from `make`, which attaches one
 * shared mock that is cleared before each of their tests.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import { addPicture, testGame } from 'engine/testing';
import { press, release, tap } from 'engine/testingInput';
import { Button } from './Button';
import { DisablingButton } from './DisablingButton';
import { GenericButton, type GenericButtonConfig } from './GenericButton';
import { ToggleButton } from './ToggleButton';

const FRAMES = ['over', 'out', 'down', 'disabled', 'toggleover', 'toggleout', 'toggledown', 'toggledisabled'];

let game: Game;
beforeEach(() => {
  game = testGame();
  addPicture(game, 'button', 200, 100, FRAMES);
});
afterEach(() => game.destroy());

/**
 * Turns the frame's number back into its name, which works as long as the picture numbers its
 * frames in the order of `FRAMES`.
 */
const look = (button: Button): string => FRAMES[button.frame];

describe('a plain button', () => {
  it('shows its state, and calls back in the context', () => {
    const context = { clicks: 0 };
    const button = game.world.add(new Button(game, 50, 50, 'button', function (this: typeof context) { this.clicks++; }, context));
    const looks = [look(button)];
    press(game, 100, 100);
    looks.push(look(button));
    release(game, 100, 100);
    expect([...looks, look(button)]).toEqual(['out', 'down', 'out']);
    expect(context.clicks).toBe(1);
  });

  // An undefined y takes the value of x by the parameter's default, so the first row expects 0.5
  // twice.
  it.each([[0.5, undefined, [0.5, 0.5]], [1, 0, [1, 0]]])('keeps its label in the middle at anchor %d, %d', (x, y, anchor) => {
    const button = game.world.add(new Button(game, 300, 300, 'button', null, undefined, 'Go'));
    // The scale would expose a label offset that is counted twice or not scaled at all. At anchor
    // 1, 0 the button covers 400 by 200, and both centres lie at 100, 400.
    button.scale.set(2);
    button.setAnchor(x, y);
    expect([button.anchor.x, button.anchor.y]).toEqual(anchor);
    const [label] = button.children;
    expect([label.worldBounds.centerX, label.worldBounds.centerY]).toEqual([button.centerX, button.centerY]);
  });
});

describe('a button that can be switched off', () => {
  it('looks it at once, and is deaf a moment later', async () => {
    const click = vi.fn();
    const button = game.world.add(new DisablingButton(game, 0, 0, 'button', click));
    button.disabled = true;
    // The frame has changed already, but input waits for its timer, which the next run lets fire.
    expect([look(button), button.inputEnabled]).toEqual(['disabled', true]);
    await game.run(20);
    tap(game, button);
    expect([look(button), click.mock.calls.length]).toEqual(['disabled', 0]);
    button.disabled = false;
    await game.run(20);
    tap(game, button);
    expect([look(button), click.mock.calls.length]).toEqual(['out', 1]);
  });

  it('may be so from the beginning, and may be destroyed by its own click', async () => {
    const off = game.world.add(new DisablingButton(game, 0, 0, 'button', null, undefined, 'over', 'out', 'down', 'out', 'disabled', true));
    expect([look(off), off.inputEnabled]).toEqual(['disabled', false]);
    // Enabling starts the timer, and the button is destroyed before it fires. Without the check
    // for `exists`, the callback would switch input on for a dead button.
    off.disabled = false;
    off.destroy();
    await game.run(20);
    expect(off.inputEnabled).toBe(false);
  });
});

it('a toggle changes sides with every press, and is switched off on either', () => {
  const toggle = game.world.add(new ToggleButton(game, 0, 0, 'button'));
  const looks: string[] = [];
  for (let i = 0; i < 2; i++) {
    press(game, 10, 10);
    looks.push(look(toggle));
    release(game, 10, 10);
    looks.push(look(toggle));
  }
  // The flip happens on the press, so the pressed frame already belongs to the new side.
  expect(looks).toEqual(['toggledown', 'toggleout', 'down', 'out']);
  // These frames are wrong on purpose: switching off must show `disabled` and not the `over` given
  // here as the disabled frame.
  toggle.changeFrames('over', 'down', 'down', 'out', 'over');
  toggle.disabled = true;
  expect(look(toggle)).toBe('disabled');
  toggle.toggled = true;
  expect([look(toggle), toggle.disabled]).toEqual(['toggledisabled', true]);
});

describe('a generic button', () => {
  const clicked = vi.fn();
  const make = (config: GenericButtonConfig = {}): GenericButton => {
    const button = new GenericButton(game, { backgroundKey: 'button', text: 'Go', ...config });
    button.onClickedSignal.add(clicked);
    return button;
  };
  beforeEach(() => void clicked.mockClear());

  it('dims for its cooldown, and counts no click meanwhile', async () => {
    const button = make({ waitTime: 500 });
    tap(game, button.image);
    // 480 ms lie within the cooldown of 500, so the second tap is lost; the 40 ms after it reach
    // 520 and end it.
    await game.run(480);
    tap(game, button.image);
    expect([button.image.tint, button.text.tint, clicked.mock.calls.length]).toEqual([0xcccccc, 0xcccccc, 1]);
    await game.run(40);
    expect(button.image.tint).toBe(0xffffff);
    tap(game, button.image);
    expect(clicked).toHaveBeenCalledTimes(2);
  });

  it('does nothing when nobody listens, and stays dim when the screen is left', async () => {
    const shutdownSignal = new EngineSignal();
    // A tint of 0 counts as not given, which is why white is expected below.
    const button = make({ shutdownSignal, upTint: 0 });
    button.onClickedSignal.remove(clicked);
    tap(game, button.image);
    expect(button.image.tint).toBe(0xffffff);
    button.onClickedSignal.add(clicked);
    tap(game, button.image);
    // Breaks off the cooldown before any game time has passed. `onClick` then returns without
    // clearing its flag or its tint, so the later tap finds the button still busy.
    shutdownSignal.dispatch();
    await game.run(50);
    tap(game, button.image);
    expect([button.image.tint, clicked.mock.calls.length]).toEqual([0xcccccc, 1]);
  });

  it('takes clicks once it is shown, and until it is gone', async () => {
    const button = make();
    void button.delayedFadeIn(1000);
    // The delay of 1000 and the fade of 250 end at 1250: at 1200 a tap is ignored, at 1300 it
    // counts.
    await game.run(1200);
    tap(game, button.image);
    expect(clicked).not.toHaveBeenCalled();
    await game.run(100);
    tap(game, button.image);
    expect([button.alpha, clicked.mock.calls.length]).toEqual([1, 1]);
    // Even a cooldown of 0 is awaited, so the game has to run a little before the next tap can
    // count.
    await game.run(20);
    void button.fadeOut();
    await game.run(100);
    tap(game, button.image);
    expect(clicked).toHaveBeenCalledTimes(2);
    await game.run(150);
    expect([button.visible, button.enabled]).toEqual([false, false]);
  });

  it('comes back when it is shown while it still fades out', async () => {
    const button = make();
    // The fade out is stopped halfway by the fade in. If it still went on to its last steps, it
    // would hide and disable the button that has just come back.
    void button.fadeOut();
    await game.run(100);
    void button.delayedFadeIn(0);
    await game.run(500);
    expect([button.visible, button.enabled, button.alpha]).toEqual([true, true, 1]);
  });

  it('fits its label, and asks for a picture', () => {
    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    const button = make({ text: 'Many words in many lines' });
    // 0.9 of the picture's height of 100.
    expect(button.text.height).toBeLessThanOrEqual(90);
    addPicture(game, 'common-button', 300, 100);
    expect(new GenericButton(game, {}).image.width).toBe(300);
    // One message for two buttons, since the first was given a picture.
    expect(error.mock.calls).toEqual([["[Generic Button] 'backgroundKey' will soon be a required parameter."]]);
  });
});
