/*
 * Builds a key from a button and a label that shows the key's own code, and reports clicks through
 * a signal. The owner adds the key to its group, listens to the signal, and may afterwards set one
 * font size for all its keys.
 */
import { Button } from 'engine/display/Button';
import { Group } from 'engine/display/Group';
import { Text, type TextStyle } from 'engine/display/Text';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import type { KeyCode } from 'corvail-common/component/keyboard/KeyCode';
import { SpecialChar } from 'corvail-common/component/keyboard/SpecialChars';
import { TextUtil } from 'corvail-common/util/TextUtil';

const WIDTHS: ReadonlyMap<KeyCode, number> = new Map([
  [SpecialChar.DELETE, 1.56],
  [SpecialChar.CANCEL, 1.83],
  [SpecialChar.SUBMIT, 3.125],
]);

/** One key of a keyboard. */
export class Key extends Group {
  /** A click, with the key's code. */
  readonly pressedSignal = new EngineSignal<[KeyCode]>();
  private readonly label: Text;

  /** The size is that of a plain key; special keys are wider. */
  constructor(game: Game, keyCode: KeyCode, keyTexture: string, width: number, height: number, fontStyle: TextStyle) {
    super(game, null);
    const button = this.add(new Button(game, 0, 0, keyTexture, () => this.pressedSignal.dispatch(keyCode), { out: 0, down: 1 }));
    // The width must be set before the label reads the button's centre and its room. A plain width
    // of 70.833 makes DELETE 110.5 wide.
    button.width = width * Key.keyWidthMultiplier(keyCode);
    button.height = height;
    this.label = this.add(new Text(game, button.centerX, button.centerY, keyCode, fontStyle));
    this.label.anchor.set(0.5, 0.45);
    // Long codes shrink to 95% of the button, so keys can end up with different font sizes.
    TextUtil.scaleDownSingleLineTextToWidth(this.label, button.width * 0.95);
  }

  /** A key's width in plain keys. */
  static keyWidthMultiplier(code: KeyCode): number {
    return WIDTHS.get(code) ?? 1;
  }

  get keyFontSize(): number {
    return this.label.fontSize;
  }

  set keyFontSize(value: number) {
    this.label.fontSize = value;
  }

  override destroy(): void {
    // Drops the listeners, so a destroyed key reports nothing more.
    this.pressedSignal.dispose();
    super.destroy();
  }
}
