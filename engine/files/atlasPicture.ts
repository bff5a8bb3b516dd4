import { Rectangle, Texture, type TextureSource } from 'pixi.js';
import { layeredTexture } from 'engine/files/layeredTexture';
import { Picture, type PictureFrame } from 'engine/files/Picture';

interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

interface AtlasFrame {
  /** Its place in the file; of a turned frame, the size is that of the upright picture. */
  frame: Box;
  rotated?: boolean;
  /** What was kept of the picture when its transparent border was cut off, and its size before. */
  spriteSourceSize?: Box;
  sourceSize?: { w: number; h: number };
}

/** A frame put together from parts, by their numbers in the file's list of parts, the first one at the bottom. */
interface LayeredFrame {
  filename: string;
  layers: number[];
}

interface AtlasFile {
  frames: Record<string, AtlasFrame> | ((AtlasFrame & { filename: string }) | LayeredFrame)[];
  parts?: AtlasFrame[];
  /** Pixels to a unit, as a text. */
  meta?: { scale?: string };
}

/** The frames that an atlas file lists, in the order of that file. `text` is its content, JSON or XML. */
export function atlasPicture(source: TextureSource, text: string): Picture {
  const frames = text.trimStart().startsWith('<') ? framesOfXml(source, text) : framesOfJson(source, text);
  if (!frames.length) throw new Error('an atlas without frames');
  return new Picture(source, frames);
}

function framesOfJson(source: TextureSource, text: string): PictureFrame[] {
  // An object puts names that are whole numbers first ("10" before "09"), so these wear a mark while it is read.
  const { frames, parts = [], meta } = JSON.parse(text.replace(/"(\d+)"(?=\s*:)/g, '"#$1"')) as AtlasFile;
  const scale = Number(meta?.scale ?? 1) || 1;
  if (!Array.isArray(frames)) {
    return Object.entries(frames).map(([name, frame]) => ({ name: name.replace(/^#(?=\d+$)/, ''), texture: textureOf(source, frame, scale) }));
  }
  const pieces = parts.map((part) => textureOf(source, part));
  return frames.map((frame) => {
    if (!('layers' in frame)) return { name: frame.filename, texture: textureOf(source, frame, scale) };
    const layers = frame.layers.map((number) => pieces[number]);
    return { name: frame.filename, texture: () => layeredTexture(layers, layers[0].width, layers[0].height, scale) };
  });
}

function framesOfXml(source: TextureSource, text: string): PictureFrame[] {
  return [...text.matchAll(/<SubTexture\s([^>]*)>/g)].map(([, inside]) => {
    const values = new Map([...inside.matchAll(/(\w+)\s*=\s*"([^"]*)"/g)].map(([, name, value]) => [name, value]));
    const number = (name: string) => Number(values.get(name) ?? 0);
    const frame = { x: number('x'), y: number('y'), w: number('width'), h: number('height') };
    return { name: values.get('name') ?? '', texture: textureOf(source, { frame }) };
  });
}

function textureOf(source: TextureSource, { frame, rotated, spriteSourceSize: kept, sourceSize }: AtlasFrame, scale = 1): Texture {
  return new Texture({
    source,
    frame: rotated ? new Rectangle(frame.x, frame.y, frame.h, frame.w) : new Rectangle(frame.x, frame.y, frame.w, frame.h),
    orig: new Rectangle(0, 0, (sourceSize?.w ?? frame.w) / scale, (sourceSize?.h ?? frame.h) / scale),
    trim: kept && new Rectangle(kept.x / scale, kept.y / scale, kept.w / scale, kept.h / scale),
    rotate: rotated ? 2 : 0,
  });
}
