import { MaxRectsPacker, Rectangle } from 'maxrects-packer/dist/maxrects-packer.mjs';
import type { Pixels } from './picture';

/** What old phones still take as one texture. */
const LARGEST_SIDE = 2048;

export interface Place {
  x: number;
  y: number;
}

export interface Layout {
  width: number;
  height: number;
  places: Place[];
}

/** Frames of one size side by side, in as few rows as a texture allows. */
export function layOutRows(frames: readonly Pixels[]): Layout {
  const { width, height } = frames[0];
  if (frames.some((frame) => frame.width !== width || frame.height !== height)) throw new Error('Frames of a sheet differ in size');
  let columns = Math.min(frames.length, Math.max(1, Math.floor(LARGEST_SIDE / width)));
  // No empty places, if the frames can be laid out without.
  const full = [...Array(columns).keys()].map((less) => columns - less).find((each) => frames.length % each === 0);
  if (full && (frames.length / full) * height <= LARGEST_SIDE) columns = full;
  return {
    width: columns * width,
    height: Math.ceil(frames.length / columns) * height,
    places: frames.map((_, index) => ({ x: (index % columns) * width, y: Math.floor(index / columns) * height })),
  };
}

/** Frames of any size, packed close with two pixels between them. */
export function layOutPacked(frames: readonly Pixels[]): Layout {
  const packer = new MaxRectsPacker(LARGEST_SIDE, LARGEST_SIDE, 2, { smart: true, pot: false, square: false });
  const boxes = frames.map(({ width, height }) => new Rectangle(width, height));
  packer.addArray([...boxes]);
  if (packer.bins.length !== 1) throw new Error('The frames of an atlas need more than one texture');
  const { width, height } = packer.bins[0];
  return { width, height, places: boxes.map(({ x, y }) => ({ x, y })) };
}

export function join(frames: readonly Pixels[], layout: Layout): Pixels {
  const data = Buffer.alloc(layout.width * layout.height * 4);
  frames.forEach((frame, index) => {
    const place = layout.places[index];
    for (let row = 0; row < frame.height; row++) {
      frame.data.copy(data, ((place.y + row) * layout.width + place.x) * 4, row * frame.width * 4, (row + 1) * frame.width * 4);
    }
  });
  return { data, width: layout.width, height: layout.height };
}

/** The data file of an atlas. Frames keep their order, since the games also name them by number. */
export function describe(image: string, names: readonly string[], frames: readonly Pixels[], layout: Layout): string {
  const entries = names.map((name, index) => {
    const { width: w, height: h } = frames[index];
    const size = { w, h };
    return [
      name,
      { frame: { ...layout.places[index], ...size }, rotated: false, trimmed: false, spriteSourceSize: { x: 0, y: 0, ...size }, sourceSize: size },
    ] as const;
  });
  const meta = { image, format: 'RGBA8888', size: { w: layout.width, h: layout.height }, scale: '1' };
  return JSON.stringify({ frames: Object.fromEntries(entries), meta });
}
