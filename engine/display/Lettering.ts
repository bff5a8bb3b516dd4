import { type CanvasTextMetrics, Color, Container, Text, TextStyle, type TextStyleOptions } from 'pixi.js';

/** Room around the letters for what reaches out of its line, as a part of the font size. */
const OVERHANG = 0.15;

export interface TextShadow {
  x: number;
  y: number;
  color: string | number;
  blur: number;
  /** What casts it. */
  on: 'both' | 'stroke' | 'fill';
}

/** One picture of the letters. `inset` moves it to where an outline would have moved it. */
interface Layer {
  style: TextStyle;
  inset: number;
}

/**
 * The letters of a text as PixiJS draws them: in one piece, or a piece for each line while they appear one after the
 * other. Then only the line that grows is drawn again, and nothing that stands moves.
 */
export class Lettering {
  readonly view = new Container();
  private readonly pieces: Text[] = [];
  private layers: Layer[] = [];
  private isByLine = false;

  /** For a changed style, before the next `show`. */
  forgetStyle(): void {
    this.layers = [];
  }

  /** As many letters of the text as `shown`, or for null all of it in one piece. */
  show(text: string, layout: CanvasTextMetrics, shown: number | null, shadow: TextShadow | null): void {
    const isByLine = shown !== null;
    if (this.layers.length === 0 || isByLine !== this.isByLine) this.layers = layersFor(layout, shadow, isByLine);
    this.isByLine = isByLine;
    const lines = isByLine ? shownLines(text, layout, shown) : [{ text, x: 0, y: 0 }];
    let count = 0;
    for (const { style, inset } of this.layers) {
      for (const line of lines) {
        if (line.text === '') continue;
        const piece = (this.pieces[count++] ??= this.view.addChild(new Text({ roundPixels: true })));
        if (piece.style !== style) piece.style = style;
        piece.text = line.text;
        piece.position.set(line.x + inset, line.y + inset);
      }
    }
    this.pieces.forEach((piece, index) => (piece.visible = index < count));
  }

  set resolution(value: number) {
    for (const piece of this.pieces) if (piece.resolution !== value) piece.resolution = value;
  }

  destroy(): void {
    this.view.destroy({ children: true });
  }
}

/** From bottom to top. A shadow that only the outline or only the fill casts needs a picture of its own below. */
function layersFor(layout: CanvasTextMetrics, shadow: TextShadow | null, isByLine: boolean): Layer[] {
  const { fontFamily, fontSize, fontWeight, fontStyle, fill, stroke, leading, align, letterSpacing, wordWrap, wordWrapWidth } = layout.style;
  const strokeThickness = layout.width - layout.maxLineWidth;
  const options: TextStyleOptions = {
    fontFamily, fontSize, fontWeight, fontStyle, fill, stroke, leading, letterSpacing, wordWrapWidth,
    align: isByLine ? 'left' : align,
    wordWrap: wordWrap && !isByLine,
    padding: Math.ceil(fontSize * OVERHANG),
  };
  const top = { style: new TextStyle(options), inset: 0 };
  if (!shadow || (shadow.on === 'stroke' && strokeThickness === 0)) return [top];
  const { x, y, color, blur, on } = shadow;
  const shaded = {
    ...options,
    padding: Math.ceil(fontSize * OVERHANG + Math.max(0, -x, -y) + 2 * blur),
    dropShadow: { angle: Math.atan2(y, x), distance: Math.hypot(x, y), color, alpha: new Color(color).alpha, blur },
  };
  if (on === 'both') return [{ style: new TextStyle(shaded), inset: 0 }];
  if (on === 'stroke') return [{ style: new TextStyle({ ...shaded, fill: undefined }), inset: 0 }, top];
  return [{ style: new TextStyle({ ...shaded, stroke: undefined }), inset: strokeThickness / 2 }, top];
}

function shownLines(text: string, layout: CanvasTextMetrics, shown: number) {
  const { lines, lineWidths, lineHeight, maxLineWidth, style } = layout;
  const share = style.align === 'center' ? 0.5 : style.align === 'right' ? 1 : 0;
  let end = 0;
  return lines.map((line, index) => {
    const start = text.indexOf(line, end);
    end = start + line.length;
    return {
      text: line.slice(0, Math.max(0, shown - start)),
      x: (maxLineWidth - lineWidths[index]) * share,
      y: index * lineHeight,
    };
  });
}
