import { ImageSource } from 'pixi.js';

/** Decodes a picture beside the main thread where the browser can, so that frames go on. */
export async function readPicture(file: Blob): Promise<ImageSource> {
  return new ImageSource({ resource: await decode(file) });
}

/** Gives its memory back at once: a browser may wait for hundreds of megabytes before it looks for what nobody uses. */
export function closePicture(source: ImageSource): void {
  source.unload();
  if ('close' in source.resource) source.resource.close();
}

async function decode(file: Blob): Promise<ImageBitmap | HTMLImageElement> {
  try {
    return await createImageBitmap(file);
  } catch {
    // Drawings (SVG) and old browsers take the longer way; a broken file fails there, too.
    return decodeOnPage(file);
  }
}

async function decodeOnPage(file: Blob): Promise<HTMLImageElement> {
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
