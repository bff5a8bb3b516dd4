import { CanvasSource, Rectangle, Texture, TextureSource } from 'pixi.js';
import { drawTexture } from 'engine/files/drawTexture';

/**
 * Puts parts of one size together, the first one at the bottom. A row of pictures that grows part by part needs little
 * memory this way: only those that are shown exist as a whole. `scale` is the parts' pixels to a unit.
 */
export function layeredTexture(parts: readonly Texture[], width: number, height: number, scale: number): Texture {
  const frame = new Rectangle(0, 0, width, height);
  const orig = new Rectangle(0, 0, width / scale, height / scale);
  if (typeof document === 'undefined') return new Texture({ source: new TextureSource({ width, height }), frame, orig });
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const pen = canvas.getContext('2d');
  for (const part of parts) {
    pen?.save();
    if (pen) drawTexture(pen, part, 0, 0);
    pen?.restore();
  }
  return new Texture({ source: new CanvasSource({ resource: canvas, autoGarbageCollect: true }), frame, orig });
}
