import { ImageSource } from 'pixi.js';

/** Decodes a picture beside the main thread, so that frames go on; drawings (SVG) and old browsers take the longer way. */
export async function readPicture(file: Blob): Promise<ImageSource> {
  return new ImageSource({ resource: await decode(file) });
}

async function decode(file: Blob): Promise<ImageBitmap | HTMLImageElement> {
  if (typeof createImageBitmap === 'function' && !file.type.includes('svg')) return createImageBitmap(file);
  const image = new Image();
  const url = URL.createObjectURL(file);
  try {
    image.src = url;
    await image.decode();
    return image;
  } finally {
    URL.revokeObjectURL(url);
  }
}
