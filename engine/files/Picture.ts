import { Rectangle, Texture, TextureSource } from 'pixi.js';

export interface PictureFrame {
  readonly name: string;
  /** A function makes it when it is first shown. */
  readonly texture: Texture | (() => Texture);
}

/**
 * A picture with its frames in file order, reached by number or by name. Whoever shows it keeps it: it stays whole
 * when its key is removed or given to another file.
 */
export class Picture {
  private readonly frames: (Texture | (() => Texture))[];
  private readonly numbers = new Map<string, number>();

  /** `source` is the file that its frames are taken from. */
  constructor(readonly source: TextureSource, frames: readonly PictureFrame[]) {
    this.frames = frames.map((frame) => frame.texture);
    frames.forEach((frame, index) => this.numbers.set(frame.name, index));
  }

  get frameCount(): number {
    return this.frames.length;
  }

  /** The number of a frame; the first one's for a name or number that the picture doesn't have. */
  numberOf(frame: number | string = 0): number {
    const number = typeof frame === 'string' ? this.numbers.get(frame) : frame;
    return number !== undefined && this.frames[number] ? number : 0;
  }

  texture(frame?: number | string): Texture {
    const number = this.numberOf(frame);
    const texture = this.frames[number];
    if (typeof texture !== 'function') return texture;
    const made = texture();
    this.frames[number] = made;
    return made;
  }

  hasFrame(frame: number | string): boolean {
    return typeof frame === 'string' ? this.numbers.has(frame) : this.frames[frame] !== undefined;
  }
}

export function wholePicture(source: TextureSource): Picture {
  return new Picture(source, [{ name: '0', texture: new Texture({ source }) }]);
}

/** Frames of one size, row by row from the top left; `count` leaves out what lies behind it. */
export function sheetPicture(source: TextureSource, frameWidth: number, frameHeight: number, count = Infinity): Picture {
  const columns = Math.floor(source.width / frameWidth);
  const rows = Math.floor(source.height / frameHeight);
  const total = Math.min(count, columns * rows);
  if (!(total >= 1)) throw new Error(`no frame of ${frameWidth} x ${frameHeight} in ${source.width} x ${source.height}`);
  return new Picture(source, Array.from({ length: total }, (_, index) => {
    const left = (index % columns) * frameWidth;
    const top = Math.floor(index / columns) * frameHeight;
    return { name: String(index), texture: new Texture({ source, frame: new Rectangle(left, top, frameWidth, frameHeight) }) };
  }));
}
