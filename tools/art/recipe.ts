import type { PrintStyle } from './render/print';
import type { Score } from './score';

/**
 * What a named file is made from. Recipes are plain data: their text is the key under which the result is cached,
 * so a file is only made again when something in it has changed.
 */
export type Recipe = PictureRecipe | SheetRecipe | AtlasRecipe | SoundRecipe | Score | FontRecipe;

export interface PictureOptions {
  /** Most colours of an indexed PNG. Without it 256 are tried, and kept when the picture looks the same. */
  colours?: number;
  /** Quality of a JPEG, 1 to 100. */
  quality?: number;
  /** A JPEG's pixels to a unit of its drawing, 1 if not given: fewer for what is seen from afar or in passing. */
  scale?: number;
  /** Prints the drawing like a page of an old picture book. */
  print?: PrintStyle;
}

export interface PictureRecipe extends PictureOptions {
  kind: 'picture';
  svg: string;
}

/** Frames of one size, in rows from the top left. */
export interface SheetRecipe extends PictureOptions {
  kind: 'sheet';
  frames: string[];
}

/** Frames of any size, packed without their transparent borders; the data file lists them in this order. */
export interface AtlasRecipe extends PictureOptions {
  kind: 'atlas';
  frames: AtlasFrame[];
  /** Pixels to a unit of the drawings, 1 if not given. The game shows them in their own size all the same. */
  scale?: number;
}

export interface AtlasFrame {
  name: string;
  /**
   * A list is drawn one over the other, the last one on top, by the game, when it first shows the frame. What many
   * frames share lies in the atlas only once.
   */
  svg: string | string[];
}

/** One voice of a sound. Frequencies in Hz, times in seconds. */
export interface Voice {
  wave: 'sine' | 'triangle' | 'square' | 'noise';
  start?: number;
  length: number;
  /** Frequency at the start and, when it glides, at the end. For noise: the centre of the band. */
  pitch: number | [number, number];
  volume?: number;
  attack?: number;
  /** How sharply the voice dies away: 1 is even, larger is quicker. */
  decay?: number;
  /** Width of a noise band as a fraction of its centre. */
  band?: number;
  /** Tremolo: times a second, and its depth from 0 to 1. */
  flutter?: [number, number];
}

export interface SoundRecipe {
  kind: 'sound';
  voices: Voice[];
  /** Length of the echoing room's tail, 0 for none. */
  room?: number;
  /** How high its peaks are next to those of other sounds, 1 if not given. Long sounds and noise seem louder than short ones. */
  level?: number;
}

/** A face of an `@fontsource` package, written as a TrueType file. */
export interface FontRecipe {
  kind: 'font';
  family: string;
  weight: number;
  style?: 'normal' | 'italic';
}

/**
 * The files of a folder by name, each with the function that gives its recipe. A recipe that gives several files names
 * all their endings: `numbers.png+json`, `click.ogg+m4a`.
 */
export type Artwork = Record<string, () => Recipe>;

export const picture = (svg: string, options: PictureOptions = {}): PictureRecipe => ({ kind: 'picture', svg, ...options });
export const sheet = (frames: string[], options: PictureOptions = {}): SheetRecipe => ({ kind: 'sheet', frames, ...options });
export const atlas = (frames: AtlasFrame[], options: PictureOptions & { scale?: number } = {}): AtlasRecipe => ({
  kind: 'atlas',
  frames,
  ...options,
});
export const sound = (voices: Voice[], room = 0, level?: number): SoundRecipe => ({ kind: 'sound', voices, room, level });
export const font = (family: string, weight: number, style: 'normal' | 'italic' = 'normal'): FontRecipe => ({
  kind: 'font',
  family,
  weight,
  style,
});
