/*
 * Adds a switch for input to the button and keeps the frames of its normal states beside one for
 * the disabled state. A later change of either goes through `updateState`, which shows the frames
 * at once and adapts input after a short delay. Switching off leaves the stored frames alone, so
 * they come back when the button is enabled again.
 */
import type { Game } from 'engine/Game';
import { Button, type ButtonCallback } from 'corvail-common/component/button/Button';

export type FrameName = string | number;

/** Input changes a moment later, so that the press that causes it still ends as it began. */
const INPUT_DELAY_MS = 1;

/** A button that can be switched off, and then has a frame of its own. */
export class DisablingButton extends Button {
  protected originalOverFrame: FrameName;
  protected originalOutFrame: FrameName;
  protected originalDownFrame: FrameName;
  protected originalUpFrame: FrameName;
  protected disabledFrame: FrameName;
  protected dBool: boolean;

  constructor(
    game: Game, x: number, y: number, key: string, callback?: ButtonCallback | null, callbackContext?: object,
    overFrame: FrameName = 'over', outFrame: FrameName = 'out', downFrame: FrameName = 'down', upFrame: FrameName = 'out',
    disabledFrame: FrameName = 'disabled', disabled = false,
  ) {
    super(game, x, y, key, callback, callbackContext);
    this.originalOverFrame = overFrame;
    this.originalOutFrame = outFrame;
    this.originalDownFrame = downFrame;
    this.originalUpFrame = upFrame;
    this.disabledFrame = disabledFrame;
    this.dBool = disabled;
    // No press can be under way yet, so input is set here without the delay.
    this.showFrames();
    this.inputEnabled = !disabled;
  }

  get disabled(): boolean {
    return this.dBool;
  }

  set disabled(value: boolean) {
    this.dBool = value;
    this.updateState();
  }

  changeFrames(over: FrameName, out: FrameName, down: FrameName, up: FrameName, disabled: FrameName): void {
    this.originalOverFrame = over;
    this.originalOutFrame = out;
    this.originalDownFrame = down;
    this.originalUpFrame = up;
    this.disabledFrame = disabled;
    this.updateState();
  }

  updateState(): void {
    this.showFrames();
    this.game.time.once(INPUT_DELAY_MS, () => {
      // Both values are read when the timer fires: the last of several quick changes wins, and a
      // button destroyed meanwhile is left alone.
      if (this.exists) this.inputEnabled = !this.disabled;
    });
  }

  private showFrames(): void {
    const { disabledFrame } = this;
    // Input stays on for a moment after switching off, so all four states need the disabled frame;
    // otherwise the pointer could bring a normal one back.
    this.setFrames(this.disabled ? { over: disabledFrame, out: disabledFrame, down: disabledFrame, up: disabledFrame } : {
      over: this.originalOverFrame,
      out: this.originalOutFrame,
      down: this.originalDownFrame,
      up: this.originalUpFrame,
    });
  }
}
