/** What is asked of an instrument. */
export interface Tone {
  /** Seconds from the start of the sound. */
  at: number;
  /** In Hz. Several are a glide, evenly spread over the note. For air: the middle of its band. */
  pitch: number | number[];
  /** Seconds, for what is blown. What is struck or plucked rings for its own time, `ring` times as long. */
  length?: number;
  ring?: number;
  volume?: number;
  /** Loudness along a blown note, evenly spread. */
  swell?: number[];
  /** 0.5 is a felt mallet, 2 a metal one. */
  hard?: number;
  /** Times a second, and depth in cents. */
  vibrato?: [number, number];
  /** Times a second, and depth from 0 to 1. */
  flutter?: [number, number];
  /** Width of a band of air as a fraction of its middle. */
  width?: number;
}

/** An instrument. Beside the tone it gets the seed of its noise, and the samples of a loop that it fills, or 0. */
export type Player = (tone: Tone, seed: number, lap: number) => Float32Array;
