import { MaxRectsPacker, Rectangle } from 'maxrects-packer/dist/maxrects-packer.mjs';
import type { Pixels } from './picture';

/** What the oldest phones take as one texture, and what nearly all do. */
const USUAL_SIDE = 2048;
const LARGEST_SIDE = 4096;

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
  let columns = Math.min(frames.length, Math.max(1, Math.floor(USUAL_SIDE / width)));
  // No empty places, if the frames can be laid out without.
  const full = [...Array(columns).keys()].map((less) => columns - less).find((each) => frames.length % each === 0);
  if (full && (frames.length / full) * height <= USUAL_SIDE) columns = full;
  return {
    width: columns * width,
    height: Math.ceil(frames.length / columns) * height,
    places: frames.map((_, index) => ({ x: (index % columns) * width, y: Math.floor(index / columns) * height })),
  };
}

/** What is left of a frame without its transparent border, and where in the frame it was. */
export interface Cutting extends Pixels {
  left: number;
  top: number;
}

/**
 * Cuts the transparent border off, but for a line of one pixel: without it the edge would look torn when the picture is
 * shown turned or smaller. Of an empty frame one pixel stays.
 */
export function cutOff({ data, width, height }: Pixels): Cutting {
  let [left, top, right, bottom] = [width, height, -1, -1];
  for (let y = 0, i = 3; y < height; y++) {
    for (let x = 0; x < width; x++, i += 4) {
      if (data[i] === 0) continue;
      left = Math.min(left, x);
      right = Math.max(right, x);
      top = Math.min(top, y);
      bottom = y;
    }
  }
  if (right < 0) return { data: Buffer.alloc(4), width: 1, height: 1, left: 0, top: 0 };
  [left, top] = [Math.max(0, left - 1), Math.max(0, top - 1)];
  const size = { width: Math.min(width, right + 2) - left, height: Math.min(height, bottom + 2) - top };
  const kept = Buffer.alloc(size.width * size.height * 4);
  for (let row = 0; row < size.height; row++) {
    const start = ((top + row) * width + left) * 4;
    data.copy(kept, row * size.width * 4, start, start + size.width * 4);
  }
  return { data: kept, ...size, left, top };
}

/** Frames of any size, packed close with two pixels between them. */
export function layOutPacked(frames: readonly Pixels[]): Layout {
  for (const side of [USUAL_SIDE, LARGEST_SIDE]) {
    const packer = new MaxRectsPacker(side, side, 2, { smart: true, pot: false, square: false });
    const boxes = frames.map(({ width, height }) => new Rectangle(width, height));
    packer.addArray([...boxes]);
    if (packer.bins.length !== 1) continue;
    const { width, height } = packer.bins[0];
    return { width, height, places: boxes.map(({ x, y }) => ({ x, y })) };
  }
  throw new Error('The frames of an atlas need more than one texture');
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

/** A frame of one drawing, or of several that the game lays over each other, by their numbers. */
interface NamedFrame {
  filename: string;
  parts: number[];
  layered: boolean;
}

/** The data file of an atlas: a list, since games also ask for frames by number, and an object would put numeric names first. */
export function describe(image: string, frames: readonly NamedFrame[], drawings: readonly Pixels[], cuttings: readonly Cutting[], layout: Layout, scale = 1): string {
  const places = drawings.map(({ width, height }, index) => {
    const { left, top, width: w, height: h } = cuttings[index];
    return {
      frame: { ...layout.places[index], w, h },
      rotated: false,
      trimmed: w < width || h < height,
      spriteSourceSize: { x: left, y: top, w, h },
      sourceSize: { w: width, h: height },
    };
  });
  const list = frames.map(({ filename, parts, layered }) => (layered ? { filename, layers: parts } : { filename, ...places[parts[0]] }));
  const meta = { image, format: 'RGBA8888', size: { w: layout.width, h: layout.height }, scale: String(scale) };
  return JSON.stringify({ frames: list, parts: frames.some(({ layered }) => layered) ? places : undefined, meta });
}
