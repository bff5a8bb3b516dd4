import type { Texture } from 'pixi.js';

/** Draws a texture as a sprite would show it, its top left corner at the place. */
export function drawTexture(pen: CanvasRenderingContext2D, texture: Texture, x: number, y: number): void {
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
