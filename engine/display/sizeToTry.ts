import { CanvasTextMetrics, type TextStyle } from 'pixi.js';

/** Widths grow with the font size but for so much. */
const EXACTNESS = 0.999;
/** The height of a line is told in whole units above and below the letters' foot. */
const ROUNDING = 2;

/**
 * The first font size, going down in steps of one, at which a text may be no higher than that. Measuring a text anew for
 * each size takes long; here its words are measured once, and sizes are left out that are certainly too large.
 */
export function sizeToTry(text: string, style: TextStyle, height: number): number {
  const { fontSize, leading, wordWrap, wordWrapWidth } = style;
  const context = CanvasTextMetrics._context;
  context.font = style._fontString;
  const widthOf = (letters: string): number => CanvasTextMetrics._measureTextAdvance(letters, 0, context) * EXACTNESS;
  const space = widthOf(' ');
  const paragraphs = text.trimEnd().split('\n').map((paragraph) => paragraph.trim().split(/\s+/).map(widthOf));

  const trial = style.clone();
  const lineHeight = (): number => CanvasTextMetrics.measureFont(trial._fontString).fontSize;
  const leastLine = (lineHeight() - ROUNDING) / fontSize;
  const isTooHigh = (): boolean => {
    const size = trial.fontSize;
    const gaps = countLines(paragraphs, space, wordWrap ? (wordWrapWidth * fontSize) / size : Number.MAX_VALUE) - 1;
    const heightWith = (line: number): number => line + gaps * (line + leading);
    // A font takes long to measure at a new size, so this comes last.
    return heightWith(leastLine * size) > height || heightWith(lineHeight()) > height;
  };
  while (trial.fontSize > 1 && isTooHigh()) trial.fontSize--;
  return trial.fontSize;
}

function countLines(paragraphs: readonly number[][], space: number, room: number): number {
  let lines = 0;
  for (const words of paragraphs) {
    let taken = Infinity;
    for (const word of words) {
      taken += space + word;
      if (taken <= room) continue;
      taken = word;
      lines++;
    }
  }
  return lines;
}
