import { CanvasTextMetrics, type TextStyle } from 'pixi.js';

/** Widths grow with the font size but for so much. */
const EXACTNESS = 0.999;
/** The height of a line is told in whole units above and below the letters' foot. */
const ROUNDING = 2;

/** Lines break after these as well as at spaces. */
const PIECES = /[^-\u00ad\u2010\u2013\u2014]+[-\u00ad\u2010\u2013\u2014]?|[-\u00ad\u2010\u2013\u2014]/g;

/** What no line breaks within. */
interface Piece {
  readonly width: number;
  /** The space before it, unless it begins a line. */
  readonly gap: number;
}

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
  const piecesOf = (word: string): Piece[] =>
    (word.match(PIECES) ?? ['']).map((piece, index) => ({ width: widthOf(piece), gap: index === 0 ? space : 0 }));
  const paragraphs = text.trimEnd().split('\n').map((paragraph) => paragraph.trim().split(/\s+/).flatMap(piecesOf));

  const trial = style.clone();
  const lineHeight = (): number => CanvasTextMetrics.measureFont(trial._fontString).fontSize;
  const leastLine = (lineHeight() - ROUNDING) / fontSize;
  const isTooHigh = (): boolean => {
    const size = trial.fontSize;
    const gaps = countLines(paragraphs, wordWrap ? (wordWrapWidth * fontSize) / size : Number.MAX_VALUE) - 1;
    const heightWith = (line: number): number => line + gaps * (line + leading);
    // A font takes long to measure at a new size, so this comes last.
    return heightWith(leastLine * size) > height || heightWith(lineHeight()) > height;
  };
  while (trial.fontSize > 1 && isTooHigh()) trial.fontSize--;
  return trial.fontSize;
}

function countLines(paragraphs: readonly Piece[][], room: number): number {
  let lines = 0;
  for (const pieces of paragraphs) {
    let taken = Infinity;
    for (const { width, gap } of pieces) {
      taken += gap + width;
      if (taken <= room) continue;
      taken = width;
      lines++;
    }
  }
  return lines;
}
