/*
 * Shows a styled title, a story typed letter by letter, words fitted into a box, and a text that
 * ignores its panel's tilt and scale. preload() queues the font that the title names, and show()
 * hands each part its top edge. After that two repeating timers and a tween keep things moving,
 * without an update().
 */
import fontFile from '@fontsource/paytone-one/files/paytone-one-latin-400-normal.woff2?url';
import { COLORS, HEADING, LABEL } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

const STORY = 'Once upon a time, a whole family stood in a queue. Nobody was bored: they had this to read, letter by letter.';

/** Texts can be measured at once, and nothing jumps while one is typed. */
export class Texts extends Example {
  override preload(): void {
    super.preload();
    this.load.font('Paytone One', fontFile);
  }

  override show(): void {
    const loud = { ...HEADING, fontFamily: 'Paytone One', fontSize: 100, fill: COLORS.sun, stroke: COLORS.coral, strokeThickness: 16 };
    const title = this.add.text(this.centerX, this.top + 20, 'Shadow & stroke', loud);
    title.anchor.set(0.5, 0);
    title.setShadow(6, 10, '#00000080', 0, 'both');

    this.typed(this.top + 170);
    this.fitted(this.top + 450);
    this.fixed(this.top + 670);
    this.note('The text in the tilted, breathing panel keeps its size and stands upright.');
  }

  private typed(top: number): void {
    const story = this.add.text(this.centerX, top, STORY, { ...LABEL, fontSize: 52, align: 'center', wrapWidth: 900 });
    story.anchor.set(0.5, 0);
    let letters = 0;
    story.shownLetters = 0;
    // The count runs 40 steps past the story's length, so the whole text stands for about 1.6 s
    // (40 times 40 ms) before it begins again at 0.
    this.time.repeat(40, () => (story.shownLetters = letters++ % (STORY.length + 40)));
  }

  /** The largest size at which the words fit into the box. */
  private fitted(top: number): void {
    const box = this.add.graphics(this.left, top).beginFill(COLORS.panel).roundRect(0, 0, 960, 200, 24);
    const text = this.add.text(box.centerX, box.centerY, '', { ...LABEL, align: 'center', wrapWidth: 900 });
    text.anchor.set(0.5);
    const words = ['Short', 'Somewhat longer words', 'So many words that they only fit into this box when they are set much smaller than the others'];
    const next = (): void => {
      text.text = words[0];
      // Moves the words just shown to the end of the list, so that the three take turns.
      words.push(...words.splice(0, 1));
      // The loop below can only shrink, so each turn starts from the largest size; otherwise a
      // short text would keep the small size of the long one before it.
      text.fontSize = 150;
      // The limits leave a margin of 10 above and below and 20 at each side of the 960 by 200 box.
      while (text.height > 180 || text.width > 920) text.fontSize--;
    };
    next();
    this.time.repeat(2000, next);
  }

  private fixed(top: number): void {
    const panel = this.add.graphics(this.centerX, top + 160).beginFill(COLORS.plum).roundRect(-300, -110, 600, 220, 24);
    panel.angle = -12;
    this.tweens.to(panel.scale, { x: 0.6, y: 0.6 }, { duration: 1500, yoyo: true, repeat: Infinity });
    const text = panel.add(this.make.text(0, 0, 'Fixed size', HEADING));
    text.anchor.set(0.5);
    text.fixedSize = true;
  }
}
