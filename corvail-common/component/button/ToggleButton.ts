/*
 * Keeps an on/off state that flips with a press, and swaps the whole set of frames to match.
 * Frames and input are handled by the parent class: setting `toggled` hands it one of two sets
 * through `changeFrames`. Being disabled is separate from being on, and neither changes the other.
 */
import type { Game } from 'engine/Game';
import type { ButtonCallback } from 'corvail-common/component/button/Button';
import { DisablingButton, type FrameName } from 'corvail-common/component/button/DisablingButton';

/** A switch: each press turns it on or off, and both have their own frames. */
export class ToggleButton extends DisablingButton {
  private t = false;

  constructor(
    game: Game, x: number, y: number, key: string, callback?: ButtonCallback | null, callbackContext?: object,
    private readonly upFrame: FrameName = 'out',
    private readonly downFrame: FrameName = 'down',
    private readonly overFrame: FrameName = 'over',
    private readonly normalDisabledFrame: FrameName = 'disabled',
    private readonly toggledUpFrame: FrameName = 'toggleout',
    private readonly toggledDownFrame: FrameName = 'toggledown',
    private readonly toggledOverFrame: FrameName = 'toggleover',
    private readonly toggledDisabledFrame: FrameName = 'toggledisabled',
  ) {
    super(game, x, y, key, callback, callbackContext, overFrame, upFrame, downFrame, upFrame, normalDisabledFrame);
    // On the press and not on the click, so that a click callback already reads the new value.
    this.events.onPress.add(() => (this.toggled = !this.toggled));
  }

  override get disabled(): boolean {
    // Needed beside the setter: with a setter alone, the override would read as undefined.
    return super.disabled;
  }

  /** Its own frames for on or off come back, whatever they were changed to. */
  override set disabled(value: boolean) {
    // Not idle: the setter hands its frames over again even when the value is unchanged.
    this.toggled = this.t;
    super.disabled = value;
  }

  get toggled(): boolean {
    return this.t;
  }

  set toggled(value: boolean) {
    this.t = value;
    if (value) {
      const { toggledOverFrame, toggledUpFrame, toggledDownFrame, toggledDisabledFrame } = this;
      this.changeFrames(toggledOverFrame, toggledUpFrame, toggledDownFrame, toggledUpFrame, toggledDisabledFrame);
    } else {
      this.changeFrames(this.overFrame, this.upFrame, this.downFrame, this.upFrame, this.normalDisabledFrame);
    }
  }
}
