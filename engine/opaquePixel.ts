import type { Texture } from 'pixi.js';

const HALF_OPAQUE = 128;

let pixel: CanvasRenderingContext2D | null | undefined;

/** Whether a picture covers what lies behind that place, which counts from its top left corner. */
export function isOpaqueAt(texture: Texture, x: number, y: number): boolean {
  const { frame, orig, trim, rotate, source } = texture;
  const resource: unknown = source.resource;
  pixel ??= typeof document === 'undefined' ? null : onePixel();
  if (!pixel || rotate !== 0 || !isDrawable(resource)) return true;
  const scale = frame.width / (trim ?? orig).width;
  const left = (x - (trim?.x ?? 0)) * scale;
  const top = (y - (trim?.y ?? 0)) * scale;
  if (left < 0 || top < 0 || left >= frame.width || top >= frame.height) return false;
  const { resolution } = source;
  pixel.clearRect(0, 0, 1, 1);
  pixel.drawImage(resource, Math.floor((frame.x + left) * resolution), Math.floor((frame.y + top) * resolution), 1, 1, 0, 0, 1, 1);
  return pixel.getImageData(0, 0, 1, 1).data[3] >= HALF_OPAQUE;
}

function onePixel(): CanvasRenderingContext2D | null {
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = 1;
  return canvas.getContext('2d', { willReadFrequently: true });
}

function isDrawable(resource: unknown): resource is CanvasImageSource {
  return resource instanceof HTMLImageElement || resource instanceof HTMLCanvasElement
    || resource instanceof ImageBitmap || resource instanceof HTMLVideoElement;
}
