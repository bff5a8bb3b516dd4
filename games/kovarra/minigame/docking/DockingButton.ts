import { EngineSignal } from 'engine/EngineSignal';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';

const PRESSED_TINT = 0xd8c8c0;

/** Steers towards its corner as long as any finger holds it. */
export class DockingButton extends Sprite {
  readonly pressedSignal = new EngineSignal<[isDown: boolean]>();
  private _isDown = false;
  private fingers = 0;

  constructor(game: EngineGame) {
    super(game, 0, 0, 'docking-button');
    this.inputEnabled = true;
    this.events.onPress.add(this.onButtonPressed, this);
    this.events.onRelease.add(this.onButtonReleased, this);
  }

  get isDown(): boolean {
    return this._isDown;
  }

  onButtonPressed(): void {
    this.fingers++;
    this.pressedSignal.dispatch(true);
    this.setDown(true);
  }

  onButtonReleased(): void {
    // It may have been switched off under the finger.
    this.fingers = Math.max(0, this.fingers - 1);
    if (this.fingers > 0) return;
    this.setDown(false);
    this.pressedSignal.dispatch(false);
  }

  disable(): void {
    this.inputEnabled = false;
    this.fingers = 0;
    this.setDown(false);
  }

  enable(): void {
    this.inputEnabled = true;
  }

  /** The phone took the finger away, as when the page is hidden. */
  override letGo(): void {
    if (this._isDown) this.onButtonReleased();
  }

  override destroy(): void {
    this.pressedSignal.dispose();
    super.destroy();
  }

  private setDown(isDown: boolean): void {
    this._isDown = isDown;
    this.tint = isDown ? PRESSED_TINT : 0xffffff;
  }
}
