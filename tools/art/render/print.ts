import sharp from 'sharp';
import { labRamps, nearestRamp, parseHex, toLab, type Ramps, type Rgb } from './colour';
import type { Pixels } from './picture';

/**
 * Makes a drawing look like a page of an old picture book: few flat paints, ink lines where it turns dark, hatched
 * shadows.
 */
export interface PrintStyle {
  ink: string;
  paints: Ramps;
  /** How strong the lines inside are, 0 to 1. */
  lines: number;
  /** Distance between the hatching's lines in pixels of the finished picture; 0 for flat shadows. */
  hatching: number;
}

/** Pixels that are worked on at most, so that a full page takes no longer than a few figures. */
const MOST_PIXELS = 4_500_000;
const BITS = 6;
const SIDE = 1 << BITS;

/** How much larger than the finished picture the drawing has to be, so that hard edges become smooth ones. */
export const printScale = (width: number, height: number): number => Math.max(1, Math.min(2, Math.sqrt(MOST_PIXELS / (width * height))));

interface Inks {
  /** For each colour, rounded, the tone it's printed in, and the tone of its hatching. */
  tones: Uint8Array;
  hatches: Uint8Array;
  /** How much of the hatching's distance is covered. */
  cover: Float32Array;
}

const known = new Map<string, Inks>();

function mixInks(paints: Ramps): Inks {
  const key = JSON.stringify(paints);
  const before = known.get(key);
  if (before) return before;
  const labs = labRamps(paints);
  const colours = new Map(Object.entries(paints).map(([name, tones]) => [name, tones.map(parseHex)]));
  const count = SIDE ** 3;
  const inks: Inks = { tones: new Uint8Array(count * 3), hatches: new Uint8Array(count * 3), cover: new Float32Array(count) };
  const step = 255 / (SIDE - 1);
  for (let index = 0; index < count; index++) {
    const rgb: Rgb = [(index >> (2 * BITS)) * step, ((index >> BITS) % SIDE) * step, (index % SIDE) * step];
    const lab = toLab(rgb);
    const name = nearestRamp(labs, lab);
    const ramp = labs.get(name) ?? [];
    let tone = 0;
    ramp.forEach((each, at) => {
      if (Math.abs(each[0] - lab[0]) < Math.abs(ramp[tone][0] - lab[0])) tone = at;
    });
    const paint = colours.get(name) ?? [];
    inks.tones.set(paint[tone], index * 3);
    // Thin and half as dark, so that a text on a shadow stays easy to read.
    const below = paint[Math.max(0, tone - 1)];
    inks.hatches.set(paint[tone].map((value, channel) => (value + below[channel]) / 2), index * 3);
    inks.cover[index] = [0, 0.42, 0.24][tone] ?? 0;
  }
  known.set(key, inks);
  return inks;
}

/** Averages over a square around each pixel, twice, which comes close to a soft blur. */
function blur(source: Float32Array, width: number, height: number, radius: number): Float32Array {
  const size = Math.max(1, Math.round(radius));
  let from = source;
  for (let pass = 0; pass < 2; pass++) from = blurColumns(blurRows(from, width, height, size), width, height, size);
  return from;
}

function blurRows(source: Float32Array, width: number, height: number, size: number): Float32Array {
  const result = new Float32Array(source.length);
  const share = 1 / (2 * size + 1);
  for (let y = 0; y < height; y++) {
    const row = y * width;
    const last = row + width - 1;
    let sum = source[row] * size;
    for (let x = 0; x < size; x++) sum += source[Math.min(last, row + x)];
    for (let x = 0; x < width; x++) {
      sum += source[Math.min(last, row + x + size)];
      result[row + x] = sum * share;
      sum -= source[Math.max(row, row + x - size)];
    }
  }
  return result;
}

function blurColumns(source: Float32Array, width: number, height: number, size: number): Float32Array {
  const result = new Float32Array(source.length);
  const share = 1 / (2 * size + 1);
  const sums = new Float32Array(width);
  const at = (y: number): number => Math.max(0, Math.min(height - 1, y)) * width;
  for (let y = -size; y < size; y++) {
    const row = at(y);
    for (let x = 0; x < width; x++) sums[x] += source[row + x];
  }
  for (let y = 0; y < height; y++) {
    const [row, enter, leave] = [y * width, at(y + size), at(y - size)];
    for (let x = 0; x < width; x++) {
      sums[x] += source[enter + x];
      result[row + x] = sums[x] * share;
      sums[x] -= source[leave + x];
    }
  }
  return result;
}

const clamp = (value: number): number => Math.max(0, Math.min(1, value));

/** Prints a drawing that is larger than the picture wanted, by `printScale`. Its colours are multiplied by their alpha. */
export async function print({ data, width, height }: Pixels, size: { width: number; height: number }, style: PrintStyle): Promise<Pixels> {
  const scale = width / size.width;
  const count = width * height;
  const inks = mixInks(style.paints);
  const ink = parseHex(style.ink);
  const light = new Float32Array(count);
  for (let i = 0, at = 0; i < count; i++, at += 4) {
    light[i] = (0.3 * data[at] + 0.59 * data[at + 1] + 0.11 * data[at + 2] + 0.85 * (255 - data[at + 3])) / 255;
  }
  const near = blur(light, width, height, 0.7 * scale);
  const far = blur(light, width, height, 2 * scale);

  const result = Buffer.alloc(count * 4);
  const period = style.hatching * scale * Math.SQRT2;
  for (let y = 0, i = 0; y < height; y++) {
    for (let x = 0; x < width; x++, i++) {
      const at = i * 4;
      const alpha = data[at + 3];
      if (alpha === 0) continue;
      const toLevel = (SIDE - 1) / alpha;
      const red = Math.round(data[at] * toLevel);
      const green = Math.round(data[at + 1] * toLevel);
      const blue = Math.round(data[at + 2] * toLevel);
      const colour = (red << (2 * BITS)) | (green << BITS) | blue;
      const hatched = period > 0 && (x + y) % period < inks.cover[colour] * period;
      const paint = hatched ? inks.hatches : inks.tones;
      const line = style.lines * clamp((far[i] - near[i] - 0.02) / 0.014);
      for (let channel = 0; channel < 3; channel++) {
        result[at + channel] = paint[colour * 3 + channel] * (1 - line) + ink[channel] * line;
      }
      result[at + 3] = alpha;
    }
  }
  const { data: small, info } = await sharp(result, { raw: { width, height, channels: 4 } })
    .resize(size.width, size.height, { kernel: 'lanczos3', fit: 'fill' })
    .raw()
    .toBuffer({ resolveWithObject: true });
  return { data: small, width: info.width, height: info.height };
}
