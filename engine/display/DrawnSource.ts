import { CanvasSource, ExtensionType, extensions, type glUploadImageResource } from 'pixi.js';
import { Rectangle } from 'engine/geometry';

/** More boxes than these are sent as one. */
const MOST_BOXES = 8;

/** A canvas that is drawn on bit by bit. Only what was touched goes to the graphics card: all of it would take very long. */
export class DrawnSource extends CanvasSource {
  /** What the card doesn't know yet, in whole pixels; null when all that it knows is out of date. */
  news: Rectangle[] | null = null;
  /** Holds all that isn't transparent. */
  inked: Rectangle | null = null;
  private isSending = false;

  private constructor(readonly pen: CanvasRenderingContext2D) {
    super({ resource: pen.canvas, autoGarbageCollect: true });
    this.uploadMethodId = 'drawn';
  }

  /** Null without a page, or when the browser has no room for it left. */
  static ofSize(width: number, height: number): DrawnSource | null {
    if (typeof document === 'undefined') return null;
    const canvas = document.createElement('canvas');
    canvas.width = width;
    canvas.height = height;
    // What is sent is read from it first.
    const pen = canvas.getContext('2d', { willReadFrequently: true });
    return pen && new DrawnSource(pen);
  }

  /** Something was drawn inside the box. */
  touch(box: Rectangle): void {
    // Soft edges reach a pixel further.
    const left = Math.max(0, Math.floor(box.left) - 1);
    const top = Math.max(0, Math.floor(box.top) - 1);
    const width = Math.min(this.width, Math.ceil(box.right) + 1) - left;
    const height = Math.min(this.height, Math.ceil(box.bottom) + 1) - top;
    if (width <= 0 || height <= 0) return;
    const touched = new Rectangle(left, top, width, height);
    this.inked = this.inked ? around([this.inked, touched]) : touched;
    this.news?.push(touched);
    if (this.news && this.news.length > MOST_BOXES) this.news = [around(this.news)];
    this.send();
  }

  clear(): void {
    this.pen.clearRect(0, 0, this.width, this.height);
    this.inked = null;
    this.news = null;
    this.send();
  }

  /** Once for all that is drawn in one go. */
  private send(): void {
    if (this.isSending) return;
    this.isSending = true;
    queueMicrotask(() => {
      this.isSending = false;
      this.update();
      this.news = [];
    });
  }
}

function around(boxes: readonly Rectangle[]): Rectangle {
  const left = Math.min(...boxes.map((box) => box.left));
  const top = Math.min(...boxes.map((box) => box.top));
  const right = Math.max(...boxes.map((box) => box.right));
  const bottom = Math.max(...boxes.map((box) => box.bottom));
  return new Rectangle(left, top, right - left, bottom - top);
}

const upload: typeof glUploadImageResource.upload = (source, texture, gl) => {
  if (!(source instanceof DrawnSource)) return;
  const { target, format, type, internalFormat } = texture;
  const { pixelWidth, pixelHeight, pen } = source;
  let { news } = source;
  if (!news || texture.width !== pixelWidth || texture.height !== pixelHeight) {
    // A new one is transparent.
    gl.texImage2D(target, 0, internalFormat, pixelWidth, pixelHeight, 0, format, type, null);
    texture.width = pixelWidth;
    texture.height = pixelHeight;
    news = source.inked ? [source.inked] : [];
  }
  for (const { x, y, width, height } of news) {
    gl.texSubImage2D(target, 0, x, y, format, type, pen.getImageData(x, y, width, height));
  }
};
extensions.add({ type: ExtensionType.TextureUploaderWebGL, name: 'drawn', ref: { id: 'drawn', upload } });
