/** Lightness and two colour axes (green to red, blue to yellow), in which equal steps look equally large. */
export type Lab = [lightness: number, a: number, b: number];
/**
 * Gamma-encoded channels on a scale of 0 to 255. `fromLab` can return fractions and values outside
 * that range; `toHex` rounds and clamps them.
 */
export type Rgb = [red: number, green: number, blue: number];

/**
 * Drops the first character unchecked. Three digits are doubled first: `#f80` becomes `ff8800`,
 * hence [255, 136, 0].
 */
export function parseHex(hex: string): Rgb {
  const digits = hex.slice(1);
  const full = digits.length === 3 ? [...digits].map((digit) => digit + digit).join('') : digits;
  return [0, 2, 4].map((at) => Number.parseInt(full.slice(at, at + 2), 16)) as Rgb;
}

export const toHex = (rgb: Rgb): string =>
  `#${rgb.map((value) => Math.max(0, Math.min(255, Math.round(value))).toString(16).padStart(2, '0')).join('')}`;

/**
 * Undoes the sRGB curve, from 0..255 to 0..1. The 255 is folded into the constants: 10.31475 is
 * 0.04045 * 255, and 3294.6 is 12.92 * 255.
 */
const toLinear = (value: number): number => (value <= 10.31475 ? value / 3294.6 : ((value / 255 + 0.055) / 1.055) ** 2.4);
/**
 * Negative light, which `fromLab` can produce, takes the straight branch; a fractional power of it
 * would be NaN.
 */
const fromLinear = (value: number): number => 255 * (value <= 0.0031308 ? 12.92 * value : 1.055 * value ** (1 / 2.4) - 0.055);

/** OKLab, after Björn Ottosson. */
export function toLab([red, green, blue]: Rgb): Lab {
  const r = toLinear(red);
  const g = toLinear(green);
  const b = toLinear(blue);
  const l = Math.cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b);
  const m = Math.cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b);
  const s = Math.cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b);
  return [
    0.2104542553 * l + 0.793617785 * m - 0.0040720468 * s,
    1.9779984951 * l - 2.428592205 * m + 0.4505937099 * s,
    0.0259040371 * l + 0.7827717662 * m - 0.808675766 * s,
  ];
}

export function fromLab([lightness, a, b]: Lab): Rgb {
  const l = (lightness + 0.3963377774 * a + 0.2158037573 * b) ** 3;
  const m = (lightness - 0.1055613458 * a - 0.0638541728 * b) ** 3;
  const s = (lightness - 0.0894841775 * a - 1.291485548 * b) ** 3;
  return [
    fromLinear(4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s),
    fromLinear(-1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s),
    fromLinear(-0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s),
  ];
}

/** One paint in all its tones, from the deepest shadow to the highest light. */
export type Ramp = readonly string[];
export type Ramps = Readonly<Record<string, Ramp>>;

/** The paint at a lightness, between its tones. */
export function toneAt(ramp: readonly Lab[], lightness: number): Lab {
  // Needs tones sorted from dark to light. Beyond either end, the end tone comes back with its own
  // lightness, not the one asked for.
  const above = ramp.findIndex((tone) => tone[0] >= lightness);
  if (above === 0) return ramp[0];
  if (above < 0) return ramp[ramp.length - 1];
  const [low, high] = [ramp[above - 1], ramp[above]];
  // The tone before the first one that is light enough is strictly darker, so the divisor is never
  // 0. Between 0.4 and 0.8, a lightness of 0.5 gives a share of 0.25.
  const share = (lightness - low[0]) / (high[0] - low[0]);
  return [lightness, low[1] + share * (high[1] - low[1]), low[2] + share * (high[2] - low[2])];
}

/** The paint that comes closest to a colour in hue and strength; its lightness decides little. */
export function nearestRamp<K extends string>(ramps: ReadonlyMap<K, readonly Lab[]>, [lightness, a, b]: Lab): K {
  let best: K | undefined;
  let least = Infinity;
  for (const [name, ramp] of ramps) {
    const tone = toneAt(ramp, lightness);
    // Between a ramp's tones the last term is 0, as `toneAt` returns the lightness asked for. It
    // counts beyond the ends: 0.1 past them adds 0.003.
    const distance = (tone[1] - a) ** 2 + (tone[2] - b) ** 2 + 0.3 * (tone[0] - lightness) ** 2;
    if (distance < least) {
      least = distance;
      best = name;
    }
  }
  if (best === undefined) throw new Error('A print needs at least one paint');
  return best;
}

export const labRamps = (ramps: Ramps): Map<string, Lab[]> =>
  new Map(Object.entries(ramps).map(([name, tones]) => [name, tones.map((tone) => toLab(parseHex(tone)))]));
