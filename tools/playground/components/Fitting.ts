/*
 * Puts two texts and two pictures on boxes of one size and fits each in its own way. The buttons
 * change a single count, from which both texts are written and fitted again.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds, scaleToCover } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { Text } from 'engine/display/Text';
import { COLORS, LABEL } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

/**
 * The four bars part the singular from the plural, and the count picks one: 1 gives 'Only one star
 * is left', 3 gives '3 stars are left'.
 */
const PHRASES = {
  stars: 'Only one star is left |||| %{smart_count} stars are left',
  story: '%{name} counted them twice, and twice there was one more than before.',
};
const BOX = { width: 440, height: 260 };
const FONT_SIZE = 80;

/** Texts and pictures that fit the space they are given, and phrases that fit their number. */
export class Fitting extends Example {
  override show(): void {
    LocalizationManager.Instance.init('en', PHRASES);
    const right = this.right - BOX.width;
    const line = this.text(this.left, this.top, 0);
    const block = this.text(right, this.top, BOX.width);

    // box draws the panel first, so the picture lies on it, and hands the position back as the
    // sprite's first two arguments.
    const inside = this.add.sprite(...this.box(this.left, this.top + 320), 'ship');
    scaleToBounds(inside, BOX.width, BOX.height);
    const cover = this.add.sprite(...this.box(right, this.top + 320), 'tile');
    scaleToCover(cover, BOX.width, BOX.height);
    cover.alpha = 0.6;

    let count = 3;
    const write = (): void => {
      line.text = LocalizationManager.Instance.textWithCount('stars', count);
      // Fitting starts from the full size each time. Otherwise a text once made small would stay
      // small after it got shorter.
      line.fontSize = FONT_SIZE;
      TextUtil.scaleDownSingleLineTextToWidth(line, BOX.width);
      block.text = LocalizationManager.Instance.textWithReplacements('story', { name: 'Ann'.repeat(count) });
      block.fontSize = FONT_SIZE;
      TextUtil.scaleDownTextToHeight(block, BOX.height);
    };
    // The count stops at 0 because repeat throws on a negative number. At 0 the name in the story
    // is empty.
    this.button(this.centerX - 240, this.bottom - 80, 'Less', () => { count = Math.max(0, count - 1); write(); });
    this.button(this.centerX + 240, this.bottom - 80, 'More', () => { count++; write(); });
    this.note('Inside the box, or over all of it.');
    write();
  }

  private text(x: number, y: number, wrapWidth: number): Text {
    this.box(x, y);
    return this.add.text(x, y, '', { ...LABEL, wrapWidth });
  }

  private box(x: number, y: number): [number, number] {
    this.add.graphics(x, y).beginFill(COLORS.panel).rect(0, 0, BOX.width, BOX.height);
    return [x, y];
  }
}
