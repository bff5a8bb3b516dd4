import { Resvg } from '@resvg/resvg-js';
import sharp from 'sharp';
import { facesOf } from './fontFile';
import { print, printScale, type PrintStyle } from './print';
import type { PictureOptions } from '../recipe';

/** Pixels with straight alpha, four bytes each. */
export interface Pixels {
  data: Buffer;
  width: number;
  height: number;
}

/** The mean difference, in steps of a colour channel, up to which an indexed picture counts as looking the same. */
const INVISIBLE_DIFFERENCE = 1.6;

/** Prints have few paints: the eye misses none of the tones left out between them, and the files are a quarter smaller. */
const PRINTED_QUALITY = 90;

export async function draw(svg: string, fontFolder: string, style?: PrintStyle, scale = 1): Promise<Pixels> {
  const font = { fontFiles: svg.includes('<text') ? await facesOf(svg, fontFolder) : [], loadSystemFonts: false };
  const drawing = new Resvg(svg, scale === 1 ? { font } : { font, fitTo: { mode: 'zoom', value: scale } });
  if (style) {
    const size = { width: drawing.width, height: drawing.height };
    const { pixels, width, height } = new Resvg(svg, { font, fitTo: { mode: 'zoom', value: printScale(size.width, size.height) } }).render();
    return print({ data: pixels, width, height }, size, style);
  }
  const { data, info } = await sharp(drawing.render().asPng()).ensureAlpha().raw().toBuffer({ resolveWithObject: true });
  return { data, width: info.width, height: info.height };
}

/** Writes pixels as the file kind asked for: a JPEG on black, or a PNG as small as it can be. */
export async function encode(pixels: Pixels, extension: string, options: PictureOptions): Promise<Buffer> {
  const raw = { width: pixels.width, height: pixels.height, channels: 4 as const };
  const image = () => sharp(pixels.data, { raw });
  if (extension === 'jpg') {
    return image()
      .flatten({ background: '#000' })
      .resize(Math.round(pixels.width * (options.scale ?? 1)))
      .jpeg({ quality: options.quality ?? 80, mozjpeg: true })
      .toBuffer();
  }
  const indexed = await image()
    .png({ palette: true, colours: options.colours ?? 256, quality: options.print ? PRINTED_QUALITY : 100, dither: options.print ? 0 : 0.8, effort: 5, compressionLevel: 9 })
    .toBuffer();
  if (options.colours || (await difference(pixels, indexed)) < INVISIBLE_DIFFERENCE) return indexed;
  return image().png({ compressionLevel: 9, adaptiveFiltering: true }).toBuffer();
}

async function difference(pixels: Pixels, png: Buffer): Promise<number> {
  const other = await sharp(png).ensureAlpha().raw().toBuffer();
  let sum = 0;
  for (let i = 0; i < pixels.data.length; i += 4) {
    const alpha = pixels.data[i + 3];
    const weight = alpha / 255;
    sum += Math.abs(alpha - other[i + 3]);
    for (let channel = 0; channel < 3; channel++) sum += weight * Math.abs(pixels.data[i + channel] - other[i + channel]);
  }
  return sum / pixels.data.length;
}
