/*
 * Shows one keyboard at a time, with a note that answers what is submitted or cancelled. The two
 * buttons share the variable `keyboard`: `change` destroys the current one and puts a new one with
 * the chosen layout in its place. Each keyboard owns its note, and its replaced `destroy` takes
 * the note away too.
 */
import { Keyboard } from 'corvail-common/component/keyboard/Keyboard';
import { KeyboardOptions } from 'corvail-common/component/keyboard/KeyboardOptions';
import { KeyLayouts } from 'corvail-common/component/keyboard/KeyLayouts';
import { Rectangle } from 'engine/geometry';
import { queueComponentPictures } from 'tools/playground/components/pictures';
import { Example } from 'tools/playground/Example';
import { HEADING, LABEL } from 'tools/playground/look';

const HEIGHT = 420;
/** The last row of numbers is wider than the keyboard. */
const WIDTHS = { LETTERS: 960, NUMBERS: 640 };

/** The keyboard on the screen, with letters or numbers. */
export class Typist extends Example {
  override preload(): void {
    super.preload();
    queueComponentPictures(this.load);
  }

  override show(): void {
    let keyboard = this.keyboard('LETTERS');
    const change = (layout: keyof typeof KeyLayouts): void => {
      keyboard.destroy();
      keyboard = this.keyboard(layout);
    };
    this.button(this.centerX - 240, this.bottom - 80, 'Letters', () => change('LETTERS'));
    this.button(this.centerX + 240, this.bottom - 80, 'Numbers', () => change('NUMBERS'));
  }

  private keyboard(layout: keyof typeof KeyLayouts): Keyboard {
    const width = WIDTHS[layout];
    const keyboard = new Keyboard(this.game, new Rectangle(0, 0, width, HEIGHT), new KeyboardOptions({
      keys: KeyLayouts[layout], labelText: 'What is your name?', keyStyle: { ...LABEL, fontSize: 60 }, labelStyle: HEADING,
    }));
    // `x` is the left edge, so half the width is taken off: 480 for letters, 320 for numbers.
    keyboard.x = this.centerX - width / 2;
    keyboard.y = this.top + 200;
    const note = this.note('Type a name of up to 13 letters.');
    keyboard.onSubmit.add((name) => {
      // An empty name is falsy and gets the general greeting.
      note.text = `Hello ${name || 'whoever you are'}!`;
      keyboard.clearString();
    });
    keyboard.onCancel.add(() => {
      note.text = 'Cancelled.';
      keyboard.clearString();
    });
    // The original method is kept before it is replaced, and called with the keyboard as `this`.
    // Without the replacement, every change of layout would leave another note on the screen.
    const { destroy } = keyboard;
    keyboard.destroy = () => {
      note.destroy();
      destroy.call(keyboard);
    };
    return keyboard;
  }
}
