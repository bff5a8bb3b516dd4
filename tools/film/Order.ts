import type { OpenOptions } from 'host/control';

/** What happens before the film, one after the other. */
export type Step = { tap: string } | { wait: number };

/** What somebody wants to see. */
export interface Order {
  bundle: string;
  options: OpenOptions;
  steps: Step[];
  /** Taps in the middle of the film, in ms from its beginning. */
  taps: { at: number; tap: string }[];
  width: number;
  height: number;
  /** Device pixels to a CSS pixel. */
  density: number;
  pictures: number;
  everyMs: number;
  /** Where the sheet goes, as a full path. */
  out: string;
}

export interface Outcome {
  /** What the page wrote as errors. */
  errors: string[];
  /** Why there is no film. */
  failure?: string;
}
