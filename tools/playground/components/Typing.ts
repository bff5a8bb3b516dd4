/*
 * Types a sentence onto a page as soon as the screen opens, and again at the press of a button.
 * The page is handed to the typewriter so that a tap on it can finish the text early. The note
 * below changes when the typing starts and when its promise resolves.
 */
import { TypewriterText } from 'corvail-common/component/text/TypewriterText';
import { COLORS, HEADING } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';
import { queueSounds } from 'tools/playground/sounds';

const WORDS = 'Far above the clouds, where the lanterns never go out, a very small ship was looking for somewhere to land.';

/** A text that appears letter by letter. */
export class Typing extends Example {
  override preload(): void {
    super.preload();
    queueSounds(this.load);
  }

  override show(): void {
    const page = this.add.graphics(this.left, this.top).beginFill(COLORS.panel).roundRect(0, 0, 960, 800, 40);
    page.inputEnabled = true;
    // The text is centred on the page, which is 800 high, and wraps at 840 to stay inside its
    // width of 960.
    const text = new TypewriterText(this.game, this.centerX, this.top + 400, WORDS, { ...HEADING, align: 'center', wrapWidth: 840 });
    text.anchor.set(0.5);
    this.world.add(text);

    const type = async (): Promise<void> => {
      note.text = 'Tap the page to see the rest at once.';
      await text.typewriter(30, 'hum', page);
      note.text = 'No word jumps to another line on the way.';
    };
    this.button(this.centerX - 240, this.bottom - 80, 'Type', () => void type());
    this.button(this.centerX + 240, this.bottom - 80, 'Hide', () => text.clearText());
    const note = this.note('');
    // This call has to come after `note` is declared, because `type` writes to it at once.
    void type();
  }
}
