/** Parts of a sound by name, in milliseconds from its beginning. */
export type SoundMarkers = Readonly<Record<string, { readonly start: number; readonly duration: number; readonly loop?: boolean }>>;

/**
 * A loaded sound. Its file is here before its samples are: those are worked out on the side, so that no screen waits
 * for them.
 */
export class SoundData {
  /** Null while the samples are worked out, and for good when that failed. */
  samples: AudioBuffer | null = null;
  isSettled = false;

  constructor(samples: Promise<AudioBuffer | null>, readonly markers: SoundMarkers = {}) {
    void samples.then((result) => {
      this.samples = result;
      this.isSettled = true;
    });
  }

  /** In milliseconds; 0 as long as it isn't known. */
  get duration(): number {
    return (this.samples?.duration ?? 0) * 1000;
  }
}
