import { CanvasSource, Texture, TextureSource } from 'pixi.js';
import type { Sprite } from 'engine/display/Sprite';
import { Picture } from 'engine/files/Picture';
import type { PointLike, Rectangle } from 'engine/geometry';
import type { Game } from 'engine/Game';

/** A pixel's colours and alpha, from 0 to 255. */
export interface Pixel {
  r: number;
  g: number;
  b: number;
  a: number;
}

/** An off-screen picture to draw on, bit by bit. Sprites show it, and with a key it is in the cache as well. */
export class Bitmap {
  readonly width: number;
  readonly height: number;
  readonly picture: Picture;
  private readonly source: TextureSource;
  /** Null without a page to draw on, as in tests, and once destroyed. */
  private pen: CanvasRenderingContext2D | null = null;
  private isStale = false;

  /** Sizes are rounded up to whole pixels. */
  constructor(private readonly game: Game, width: number, height: number, readonly key: string | null = null) {
    this.width = Math.max(1, Math.ceil(width));
    this.height = Math.max(1, Math.ceil(height));
    if (typeof document === 'undefined') {
      this.source = new TextureSource({ width: this.width, height: this.height });
    } else {
      const canvas = document.createElement('canvas');
      canvas.width = this.width;
      canvas.height = this.height;
      this.pen = canvas.getContext('2d');
      this.source = new CanvasSource({ resource: canvas, autoGarbageCollect: true });
    }
    const texture = new Texture({ source: this.source });
    this.picture = new Picture([{ name: '0', texture }]);
    if (key !== null) game.cache.addImage(key, texture);
  }

  /** Whether what is drawn or shown larger or smaller has soft edges. */
  get smoothed(): boolean {
    return this.source.scaleMode === 'linear';
  }

  set smoothed(value: boolean) {
    this.source.scaleMode = value ? 'linear' : 'nearest';
    if (this.pen) this.pen.imageSmoothingEnabled = value;
  }

  /** The sprite's picture as it stands, scaled and turned, with its anchor at the place. */
  draw(sprite: Sprite, x: number, y: number): this {
    const { scale, anchor, rotation, alpha } = sprite;
    return this.paint((pen) => {
      pen.translate(x, y);
      pen.rotate(rotation);
      pen.scale(scale.x, scale.y);
      pen.globalAlpha = alpha;
      const { texture } = sprite.pixi;
      drawTexture(pen, texture, -anchor.x * texture.width, -anchor.y * texture.height);
    });
  }

  /** An area of a loaded picture's frame, unscaled, its top left corner at the place. */
  copy(key: string, frame: number | string, area: Rectangle, x: number, y: number): this {
    return this.paint((pen) => {
      pen.beginPath();
      pen.rect(x, y, area.width, area.height);
      pen.clip();
      drawTexture(pen, this.game.cache.picture(key).texture(frame), x - area.x, y - area.y);
    });
  }

  /** Straight, with round ends, so that lines drawn from point to point join smoothly. The colour is a number or a CSS colour. */
  line(from: PointLike, to: PointLike, width: number, color: number | string): this {
    return this.paint((pen) => {
      pen.strokeStyle = typeof color === 'string' ? color : `#${color.toString(16).padStart(6, '0')}`;
      pen.lineWidth = width;
      pen.lineCap = 'round';
      pen.beginPath();
      pen.moveTo(from.x, from.y);
      pen.lineTo(to.x, to.y);
      pen.stroke();
    });
  }

  clear(): this {
    return this.paint((pen) => pen.clearRect(0, 0, this.width, this.height));
  }

  /** Replaces every pixel by what the function makes of it. The record it gets is the same each time. */
  forEachPixel(change: (pixel: Pixel) => Pixel): this {
    return this.paint((pen) => {
      const image = pen.getImageData(0, 0, this.width, this.height);
      const { data } = image;
      const pixel: Pixel = { r: 0, g: 0, b: 0, a: 0 };
      for (let i = 0; i < data.length; i += 4) {
        pixel.r = data[i];
        pixel.g = data[i + 1];
        pixel.b = data[i + 2];
        pixel.a = data[i + 3];
        const { r, g, b, a } = change(pixel);
        data[i] = r;
        data[i + 1] = g;
        data[i + 2] = b;
        data[i + 3] = a;
      }
      pen.putImageData(image, 0, 0);
    });
  }

  /** Nothing can be drawn on it any more; sprites keep what they show. */
  destroy(): void {
    this.pen = null;
    this.source.unload();
    if (this.key !== null && this.game.cache.hasImage(this.key)) this.game.cache.removeImage(this.key);
  }

  private paint(by: (pen: CanvasRenderingContext2D) => void): this {
    if (!this.pen) return this;
    this.pen.save();
    by(this.pen);
    this.pen.restore();
    this.refresh();
    return this;
  }

  /** Once for all that is drawn in one go: sending a large picture to the graphics card takes a while. */
  private refresh(): void {
    if (this.isStale) return;
    this.isStale = true;
    queueMicrotask(() => {
      this.isStale = false;
      this.source.update();
    });
  }
}

function drawTexture(pen: CanvasRenderingContext2D, texture: Texture, x: number, y: number): void {
  const image = texture.source.resource as CanvasImageSource | undefined;
  if (!image) return;
  const { frame, trim, orig, rotate } = texture;
  const left = x + (trim?.x ?? 0);
  const top = y + (trim?.y ?? 0);
  const width = trim?.width ?? orig.width;
  const height = trim?.height ?? orig.height;
  if (rotate === 0) {
    pen.drawImage(image, frame.x, frame.y, frame.width, frame.height, left, top, width, height);
    return;
  }
  // The atlas keeps it turned clockwise by a quarter.
  pen.translate(left, top + height);
  pen.rotate(-Math.PI / 2);
  pen.drawImage(image, frame.x, frame.y, frame.width, frame.height, 0, 0, height, width);
}
