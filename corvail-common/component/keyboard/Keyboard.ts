/*
 * Draws a title, an optional text box and rows of keys over a background, and leaves what is typed
 * to a controller. A key's click goes to the controller, which changes the text and signals it;
 * the box listens to that same signal, as owners do through onChange. Sizes are shares of the
 * given bounds, and the keys' area depends on whether there is a box. Destroying the keyboard also
 * silences the controller.
 */
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import type { Game } from 'engine/Game';
import { Rectangle } from 'engine/geometry';
import type { Signal } from 'corvail-common/component/Signal';
import { Key } from 'corvail-common/component/keyboard/Key';
import { KeyboardController } from 'corvail-common/component/keyboard/KeyboardController';
import type { KeyboardOptions } from 'corvail-common/component/keyboard/KeyboardOptions';
import type { KeyLayout } from 'corvail-common/component/keyboard/KeyLayouts';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';

/** Sizes of a layout's keys and of the gaps between them. */
export interface KeyMeasures {
  width: number;
  height: number;
  xSpacing: number;
  ySpacing: number;
}

/** A keyboard on the screen for short texts. The title and the box with the text stand above its origin. */
export class Keyboard extends Group {
  readonly keysStyle: TextStyle;
  readonly controller: KeyboardController;
  readonly keys: Group;
  /**
   * Undefined when the options turn the output off.
   */
  readonly outputString?: Text;
  readonly bg: Sprite;

  /** Of `bounds`, the size counts; the caller places the keyboard itself. */
  constructor(game: Game, readonly bounds: Rectangle, options: KeyboardOptions) {
    super(game);
    const { width, height } = bounds;
    this.keysStyle = options.keysStyle;
    // Must exist before the box and the keys are made: both use it.
    this.controller = new KeyboardController(options);

    const title = this.add(new Text(game, bounds.centerX, -0.3 * height, options.labelText, options.labelStyle));
    title.anchor.set(0.5);
    this.keys = this.add(new Group(game, null));
    if (options.output) this.outputString = this.addOutput(options);
    // With a box the keys begin lower and share 0.75 of the height; without one they get the full
    // height.
    const keyBounds = options.output
      ? new Rectangle(0, 0.2 * height, width, 0.75 * height)
      : new Rectangle(0, 0.1 * height, width, height);
    this.showKeys(options.keys, keyBounds);

    // Added last but put at index 0, so that it lies behind everything else.
    this.bg = this.addAt(new Sprite(game, 0, 0, options.bgTexture), 0);
    this.bg.width = width;
    this.bg.height = height * (options.output ? 1.5 : 1.2);
  }

  /** The text is ready; it stays until it is cleared. */
  get onSubmit(): Signal<[string]> {
    return this.controller.submitSignal;
  }

  get onCancel(): Signal<[]> {
    return this.controller.cancelSignal;
  }

  get onChange(): Signal<[string]> {
    return this.controller.stringChangedSignal;
  }

  get currentString(): string {
    return this.controller.currentString;
  }

  /**
   * The controller clears silently, so the box has to be emptied here; listeners of onChange hear
   * nothing.
   */
  clearString(): void {
    this.controller.clearString();
    this.onStringChanged('');
  }

  override destroy(): void {
    this.controller.destroy();
    super.destroy();
  }

  /** Each row is centred, and all labels are as small as the tightest needs to be. */
  showKeys(keys: KeyLayout, keyBounds: Rectangle): void {
    const { width, height, xSpacing, ySpacing } = this.calculateKeyLayout(keys, keyBounds);
    const made = keys.flatMap((row, rowNumber) => {
      const widths = row.map((code) => Key.keyWidthMultiplier(code) * width);
      // With the letters at a width of 1000, the first row takes 10 × 70.833 + 110.5 + 10 × 12.5 =
      // 943.83. Half the rest, 28.08, plus half a gap of 6.25 puts its first key at 34.33.
      const extent = widths.reduce((sum, keyWidth) => sum + keyWidth, 0) + (row.length - 1) * xSpacing;
      let x = keyBounds.x + (keyBounds.width - extent) / 2 + xSpacing / 2;
      return row.map((code, index) => {
        const key = this.keys.add(new Key(this.game, code, this.controller.getTextureForKey(code), width, height, this.keysStyle));
        key.x = x;
        key.y = keyBounds.y + rowNumber * (height + ySpacing);
        key.pressedSignal.add((pressed) => this.controller.keyPressed(pressed));
        // Steps by this key's own width, since special keys are wider than the plain width.
        x += widths[index] + xSpacing;
        return key;
      });
    });
    // Runs after all keys are made, as each has shrunk its label on its own. Sizes of 0 are left
    // out, or one of them would make every label vanish.
    const smallest = Math.min(...made.map((key) => key.keyFontSize).filter((size) => size > 0));
    for (const key of made) key.keyFontSize = smallest;
  }

  /**
   * Splits the area into equal slots, each a plain key and a gap. At a width of 1000 and a padding
   * of 0.15, eleven keys make twelve slots of 83.333: 70.833 for the key, 12.5 for the gap. Three
   * rows in a height of 300 are 90 high and 15 apart, which fills it exactly.
   */
  calculateKeyLayout(keys: KeyLayout, keyBounds: Rectangle): KeyMeasures {
    // One more than the longest row has, as room for the wider keys.
    const slots = Math.max(0, ...keys.map((row) => row.length)) + 1;
    const padding = this.controller.options.xPaddingProportion;
    return {
      width: (keyBounds.width * (1 - padding)) / slots,
      height: (0.9 * keyBounds.height) / keys.length,
      xSpacing: (keyBounds.width * padding) / slots,
      ySpacing: (0.15 * keyBounds.height) / keys.length,
    };
  }

  /**
   * Harmless without a box, so clearString can call it either way.
   */
  onStringChanged(newString: string): void {
    if (this.outputString) this.outputString.text = newString;
  }

  private addOutput(options: KeyboardOptions): Text {
    const { width, height } = this.bounds;
    const box = this.add(new Sprite(this.game, 0, 0, options.outputBgTexture));
    scaleToSingleBound(box, 0.67 * width);
    // Centred after scaling, because the position follows from the final size.
    box.centerX = 0.5 * width;
    box.centerY = -0.075 * height;
    const text = this.add(new Text(this.game, box.centerX, box.top + 0.55 * box.height, '', options.outputStyle));
    text.anchor.set(0.5);
    // Only a keyboard with a box listens here; the controller's destroy ends it.
    this.controller.stringChangedSignal.add((typed) => this.onStringChanged(typed));
    return text;
  }
}
