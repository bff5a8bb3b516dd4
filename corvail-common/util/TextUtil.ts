import type { Text } from 'engine/display/Text';

export interface IFontSize {
  fontSize: number;
}

/** Keeps texts in proportion to the screen and makes them fit the space that a layout gives them. */
export class TextUtil {
  /** The width of the screen that design font sizes refer to. */
  static fontSizeModifier = 400;

  /** To be called once, before a game's font sizes are derived. Squarer screens get smaller texts. */
  static calculateFontSizeModifier(gameWidth: number, gameHeight: number): void {
    const ratio = Math.max(gameWidth, gameHeight) / Math.min(gameWidth, gameHeight);
    TextUtil.fontSizeModifier = ratio <= 1.5 ? 600 : 400;
  }

  static getFontSize(gameWidth: number, fontPtSize: number): number {
    return (fontPtSize / TextUtil.fontSizeModifier) * gameWidth;
  }

  static leftPad(text: string | number, padText: string, width: number): string {
    return padding(text, padText, width) + text;
  }

  static rightPad(text: string | number, padText: string, width: number): string {
    return text + padding(text, padText, width);
  }

  /** Two-digit minutes and seconds, to the nearest second. */
  static formattedTime(seconds: number): string {
    const time = Math.max(0, Math.round(seconds));
    return `${TextUtil.leftPad(Math.floor(time / 60), '0', 2)}:${TextUtil.leftPad(time % 60, '0', 2)}`;
  }

  static getOrdinalFormattedString(n: number): string {
    const isTeen = [11, 12, 13].includes(n % 100);
    const suffix = isTeen ? undefined : ['th', 'st', 'nd', 'rd'][n % 10];
    return `${n}${suffix ?? 'th'}`;
  }

  /** For texts without word wrap. */
  static scaleDownSingleLineTextToWidth(text: Text, width: number): void {
    TextUtil.scaleText(text, width, (object, limit) => object.width > limit && object.fontSize > 1);
  }

  static scaleDownTextToHeight(text: Text, height: number): void {
    text.skipSizesHigherThan(height);
    TextUtil.scaleText(text, height, (object, limit) => object.height > limit && object.fontSize > 1);
  }

  /** Wraps a text as narrowly as it goes without a further line, so that no word is left alone. `width`: the widest it may be. */
  static evenOutLines(text: Text, width: number): void {
    text.wrapWidth = width;
    const { height } = text;
    for (let share = 0.95; share > 0.5; share -= 0.05) {
      text.wrapWidth = width * share;
      if (text.height <= height) continue;
      text.wrapWidth = width * (share + 0.05);
      return;
    }
  }

  /** Wraps a text to a width, shrinks it to a height and evens out its lines. */
  static fitLines(text: Text, width: number, height: number): void {
    text.wrapWidth = width;
    TextUtil.scaleDownTextToHeight(text, height);
    TextUtil.evenOutLines(text, width);
  }

  /** Ends at the latest at a font size equal to the height: some texts can't grow. */
  static scaleUpTextToHeight(text: Text, height: number): void {
    TextUtil.scaleText(text, height, (object, limit) => object.height < limit && object.fontSize < limit, true);
  }

  static equalizeFontSizes(textObjects: readonly IFontSize[], equalizeOnSmallest: boolean): void {
    const sizes = textObjects.map((object) => object.fontSize);
    const size = equalizeOnSmallest ? Math.min(...sizes) : Math.max(0, ...sizes);
    for (const object of textObjects) object.fontSize = size;
  }

  /**
   * Changes the font size one unit at a time for as long as the condition holds. One at a time, because the height of
   * a wrapped text doesn't fall evenly: the first size that fits is the largest.
   */
  static scaleText(
    text: Text,
    limit: number,
    condition: (text: Text, limit: number) => boolean,
    increment = false,
  ): void {
    const step = increment ? 1 : -1;
    while (condition(text, limit)) text.fontSize += step;
  }
}

function padding(text: string | number, padText: string, width: number): string {
  return padText.repeat(Math.max(0, width - String(text).length));
}
