import { Rectangle, Texture, type TextureSource } from 'pixi.js';
import { Picture } from 'engine/files/Picture';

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

type NamedFrame = [name: string, frame: AtlasFrame];

/** The frames that an atlas file lists, in the order of that file. `text` is its content, JSON or XML. */
export function atlasPicture(source: TextureSource, text: string): Picture {
  const frames = text.trimStart().startsWith('<') ? framesOfXml(text) : framesOfJson(text);
  if (!frames.length) throw new Error('an atlas without frames');
  return new Picture(frames.map(([name, frame]) => ({ name, texture: textureOf(source, frame) })));
}

function framesOfJson(text: string): NamedFrame[] {
  // An object puts names that are whole numbers first ("10" before "09"), so these wear a mark while it is read.
  const { frames } = JSON.parse(text.replace(/"(\d+)"(?=\s*:)/g, '"#$1"')) as {
    frames: Record<string, AtlasFrame> | (AtlasFrame & { filename: string })[];
  };
  if (Array.isArray(frames)) return frames.map((frame) => [frame.filename, frame]);
  return Object.entries(frames).map(([name, frame]) => [name.replace(/^#(?=\d+$)/, ''), frame]);
}

function framesOfXml(text: string): NamedFrame[] {
  return [...text.matchAll(/<SubTexture\s([^>]*)>/g)].map(([, inside]) => {
    const values = new Map([...inside.matchAll(/(\w+)\s*=\s*"([^"]*)"/g)].map(([, name, value]) => [name, value]));
    const number = (name: string) => Number(values.get(name) ?? 0);
    return [values.get('name') ?? '', { frame: { x: number('x'), y: number('y'), w: number('width'), h: number('height') } }];
  });
}

function textureOf(source: TextureSource, { frame, rotated, spriteSourceSize: kept, sourceSize }: AtlasFrame): Texture {
  return new Texture({
    source,
    frame: rotated ? new Rectangle(frame.x, frame.y, frame.h, frame.w) : new Rectangle(frame.x, frame.y, frame.w, frame.h),
    orig: new Rectangle(0, 0, sourceSize?.w ?? frame.w, sourceSize?.h ?? frame.h),
    trim: kept && new Rectangle(kept.x, kept.y, kept.w, kept.h),
    rotate: rotated ? 2 : 0,
  });
}
