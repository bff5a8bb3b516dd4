export const RATE = 44100;

/** White noise that can be asked for any moment, so that it can repeat. */
export function noiseAt(seed: number, index: number): number {
  let x = Math.imul(index + 1, 0x85ebca6b) ^ Math.imul(seed + 1, 0x9e3779b1);
  x = Math.imul(x ^ (x >>> 15), 0xc2b2ae35);
  x = Math.imul(x ^ (x >>> 13), 0x27d4eb2f);
  return (x ^ (x >>> 16)) / 2 ** 31;
}

/** Value at a place from 0 to 1 along evenly spread points. */
export function along(points: readonly number[], place: number): number {
  const position = Math.min(1, Math.max(0, place)) * (points.length - 1);
  const index = Math.min(points.length - 2, Math.floor(position));
  return points.length === 1 ? points[0] : points[index] + (points[index + 1] - points[index]) * (position - index);
}

/** A slow change, worked out every 32 samples and straight in between. */
export function curve(size: number, value: (place: number) => number): Float32Array {
  const result = new Float32Array(size);
  let from = value(0);
  for (let start = 0; start < size; start += 32) {
    const to = value(Math.min(1, (start + 32) / size));
    const end = Math.min(size, start + 32);
    for (let i = start; i < end; i++) result[i] = from + ((to - from) * (i - start)) / 32;
    from = to;
  }
  return result;
}

export const listed = (pitch: number | number[]): number[] => (Array.isArray(pitch) ? pitch : [pitch]);

/** A band-pass that may move while it runs; `low` is its low-pass side. */
export class BandPass {
  low = 0;
  private first = 0;
  private second = 0;
  private slope = 0;
  private give = 1;

  tune(pitch: number, width: number): void {
    this.slope = Math.tan((Math.PI * Math.min(pitch, RATE * 0.45)) / RATE);
    this.give = width;
  }

  run(value: number): number {
    const rest = (value - this.second - (this.slope + this.give) * this.first) / (1 + this.slope * (this.slope + this.give));
    const band = this.first + this.slope * rest;
    this.low = this.second + this.slope * band;
    this.first = band + this.slope * rest;
    this.second = this.low + this.slope * band;
    return band * this.give;
  }
}
