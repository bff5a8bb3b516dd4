import { TextureSource } from 'pixi.js';
import { DrawnSource } from 'engine/display/DrawnSource';
import type { Sprite } from 'engine/display/Sprite';
import { drawTexture } from 'engine/files/drawTexture';
import { type Picture, sheetPicture } from 'engine/files/Picture';
import { type PointLike, Rectangle } from 'engine/geometry';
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
  private canvas: DrawnSource | null;

  /** Sizes are rounded up to whole pixels. It may have several frames, side by side. */
  constructor(private readonly game: Game, width: number, height: number, readonly key: string | null = null, frames = 1) {
    this.width = Math.max(1, Math.ceil(width));
    this.height = Math.max(1, Math.ceil(height));
    this.canvas = DrawnSource.ofSize(this.width, this.height);
    this.source = this.canvas ?? new TextureSource({ width: this.width, height: this.height });
    this.picture = sheetPicture(this.source, this.width / frames, this.height);
    if (key !== null) game.cache.setPicture(key, this.picture);
  }

  /** Whether what is drawn or shown larger or smaller has soft edges. */
  get smoothed(): boolean {
    return this.source.scaleMode === 'linear';
  }

  set smoothed(value: boolean) {
    this.source.scaleMode = value ? 'linear' : 'nearest';
    if (this.canvas) this.canvas.pen.imageSmoothingEnabled = value;
  }

  /** The sprite's picture as it stands, scaled and turned, with its anchor at the place. */
  draw(sprite: Sprite, x: number, y: number): this {
    const { scale, anchor, rotation, alpha } = sprite;
    const { texture } = sprite.pixi;
    // The circle in which it lies however it is turned.
    const reachX = Math.max(Math.abs(anchor.x), Math.abs(1 - anchor.x)) * texture.width * scale.x;
    const reachY = Math.max(Math.abs(anchor.y), Math.abs(1 - anchor.y)) * texture.height * scale.y;
    return this.paint(boxAround({ x, y }, { x, y }, Math.hypot(reachX, reachY)), (pen) => {
      pen.translate(x, y);
      pen.rotate(rotation);
      pen.scale(scale.x, scale.y);
      pen.globalAlpha = alpha;
      drawTexture(pen, texture, -anchor.x * texture.width, -anchor.y * texture.height);
    });
  }

  /** An area of a loaded picture's frame, unscaled, its top left corner at the place. */
  copy(key: string, frame: number | string, area: Rectangle, x: number, y: number): this {
    return this.paint(new Rectangle(x, y, area.width, area.height), (pen) => {
      pen.beginPath();
      pen.rect(x, y, area.width, area.height);
      pen.clip();
      drawTexture(pen, this.game.cache.picture(key).texture(frame), x - area.x, y - area.y);
    });
  }

  /**
   * Straight. Lines drawn from point to point join smoothly by their round ends; flat ones end right at the points.
   * The colour is a number or a CSS colour.
   */
  line(from: PointLike, to: PointLike, width: number, color: number | string, ends: 'round' | 'flat' = 'round'): this {
    return this.paint(boxAround(from, to, width / 2), (pen) => {
      pen.strokeStyle = typeof color === 'string' ? color : `#${color.toString(16).padStart(6, '0')}`;
      pen.lineWidth = width;
      pen.lineCap = ends === 'round' ? 'round' : 'butt';
      pen.beginPath();
      pen.moveTo(from.x, from.y);
      pen.lineTo(to.x, to.y);
      pen.stroke();
    });
  }

  clear(): this {
    this.canvas?.clear();
    return this;
  }

  /** Replaces every pixel by what the function makes of it. The record it gets is the same each time. */
  forEachPixel(change: (pixel: Pixel) => Pixel): this {
    return this.paint(new Rectangle(0, 0, this.width, this.height), (pen) => {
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
    this.canvas = null;
    this.source.unload();
    if (this.key !== null && this.game.cache.hasImage(this.key)) this.game.cache.removeImage(this.key);
  }

  /** Draws something that lies in the area. */
  private paint(area: Rectangle, by: (pen: CanvasRenderingContext2D) => void): this {
    const { canvas } = this;
    if (!canvas) return this;
    canvas.pen.save();
    by(canvas.pen);
    canvas.pen.restore();
    canvas.touch(area);
    return this;
  }
}

function boxAround(one: PointLike, other: PointLike, distance: number): Rectangle {
  const left = Math.min(one.x, other.x) - distance;
  const top = Math.min(one.y, other.y) - distance;
  return new Rectangle(left, top, Math.abs(one.x - other.x) + 2 * distance, Math.abs(one.y - other.y) + 2 * distance);
}
