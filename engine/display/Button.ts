import type { Bitmap } from 'engine/display/Bitmap';
import { Sprite } from 'engine/display/Sprite';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import type { Pointer } from 'engine/Pointer';

type Frame = number | string;

/** The frames of a button's looks; `out` stands in for those that aren't given. */
export interface ButtonFrames {
  /** At rest. */
  out?: Frame;
  /** Under a mouse that isn't pressed. */
  over?: Frame;
  down?: Frame;
  /** After a release. */
  up?: Frame;
}

type Look = keyof ButtonFrames;

/** A picture that is clicked: pressed, and released with the finger still on it. */
export class Button extends Sprite {
  readonly onClick = new EngineSignal<[button: Button, pointer: Pointer]>();
  private looks: ButtonFrames = {};
  private look: Look = 'out';

  constructor(
    game: Game, x = 0, y = 0, key?: string | Bitmap | null,
    onClick?: ((button: Button, pointer: Pointer) => void) | null, frames: ButtonFrames = {},
  ) {
    super(game, x, y, key);
    this.inputEnabled = true;
    this.setFrames(frames);
    if (onClick) this.onClick.add(onClick);
    this.events.onOver.add((_, pointer) => this.showLook(pointer.isDown ? 'down' : 'over'));
    this.events.onOut.add(() => this.showLook('out'));
    this.events.onPress.add(() => this.showLook('down'));
    this.events.onRelease.add(() => this.showLook('up'));
    this.events.onReleaseOver.add((_, pointer) => this.onClick.dispatch(this, pointer));
  }

  /** Shows the new frame of its present look at once. */
  setFrames(frames: ButtonFrames): void {
    this.looks = frames;
    this.showLook(this.look);
  }

  /** A button that is switched off while it is held comes up again. */
  override get inputEnabled(): boolean {
    return super.inputEnabled;
  }

  override set inputEnabled(value: boolean) {
    super.inputEnabled = value;
    if (!value) this.letGo();
  }

  override letGo(): void {
    if (this.look === 'down') this.showLook('up');
  }

  override destroy(): void {
    this.onClick.dispose();
    super.destroy();
  }

  private showLook(look: Look): void {
    this.look = look;
    const frame = this.looks[look] ?? this.looks.out;
    if (frame !== undefined) this.frame = frame;
  }
}
