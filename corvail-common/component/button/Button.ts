/*
 * Gives the engine's button fixed frame names, a click callback and an optional label. The label
 * is a child text, made when a text is first set and reused for later texts and styles. Its place
 * depends on the button's anchor, so `setAnchor` moves the two together.
 */
import { Button as EngineButton } from 'engine/display/Button';
import { Text, type TextStyle } from 'engine/display/Text';
import type { Game } from 'engine/Game';
import type { Pointer } from 'engine/Pointer';

export type ButtonCallback = (button: EngineButton, pointer: Pointer) => void;

/** A button with a frame for each state, and a label in its middle if it has a text. */
export class Button extends EngineButton {
  protected textField?: Text;
  private textStyle: TextStyle = {};

  constructor(
    game: Game, x: number, y: number, key: string, callback?: ButtonCallback | null, callbackContext?: object,
    text?: string, style?: TextStyle,
  ) {
    super(game, x, y, key, null, { over: 'over', out: 'out', down: 'down', up: 'out' });
    if (callback) this.onClick.add(callback, callbackContext);
    // The style comes first, so that the label is created with it.
    if (style) this.style = style;
    if (text) this.text = text;
  }

  /** Empty without a label. */
  get text(): string {
    return this.textField?.text ?? '';
  }

  set text(value: string) {
    if (this.textField) {
      this.textField.text = value;
      return;
    }
    this.textField = this.add(new Text(this.game, 0, 0, value, this.textStyle));
    this.textField.anchor.set(0.5);
    this.centerLabel();
  }

  get style(): TextStyle {
    return this.textStyle;
  }

  set style(value: TextStyle) {
    this.textStyle = value;
    this.textField?.setStyle(value);
  }

  /** The label stays in the button's middle. */
  setAnchor(x: number, y = x): void {
    this.anchor.set(x, y);
    this.centerLabel();
  }

  private centerLabel(): void {
    if (!this.textField) return;
    // With anchor 1 and a natural width of 200 this is -100. Natural sizes serve because the
    // button's scale applies to its child as well.
    this.textField.x = (0.5 - this.anchor.x) * this.naturalWidth;
    this.textField.y = (0.5 - this.anchor.y) * this.naturalHeight;
  }
}
