/** Parts of a sound by name, in milliseconds from its beginning. */
export type SoundMarkers = Readonly<Record<string, SoundMarker>>;

export interface SoundMarker {
  readonly start: number;
  readonly duration: number;
  readonly loop?: boolean;
}

/**
 * A loaded sound. The file is here before its samples are: those are worked out on the side, so that no screen waits
 * for them.
 */
export class SoundData {
  /** Null while the samples are worked out, and for good when there is nothing to play them. */
  samples: AudioBuffer | null = null;
  isDecoding = true;

  /** `length` is in milliseconds, as the file tells it. */
  constructor(private readonly length: number, samples: Promise<AudioBuffer | null>, readonly markers: SoundMarkers = {}) {
    void samples.then((result) => {
      this.samples = result;
      this.isDecoding = false;
    });
  }

  get duration(): number {
    return this.samples ? this.samples.duration * 1000 : this.length;
  }
}
