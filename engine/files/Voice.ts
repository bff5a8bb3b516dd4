import type { SoundMarker } from 'engine/files/SoundData';

/** Long enough that a changing volume doesn't crackle. */
const GLIDE_S = 0.01;
/** By then it has glided to silence. Cut off, a sound ends with a crack. */
const FADE_S = 0.06;

/** One play of a sound as it is heard. */
export class Voice {
  private readonly source: AudioBufferSourceNode;
  private readonly gain: GainNode;
  private isNew = true;

  constructor(private readonly context: BaseAudioContext, output: AudioNode, samples: AudioBuffer, part: SoundMarker | null, loop: boolean) {
    this.gain = context.createGain();
    this.gain.connect(output);
    this.source = context.createBufferSource();
    this.source.buffer = samples;
    this.source.connect(this.gain);
    this.source.onended = () => this.gain.disconnect();
    this.source.loop = loop;
    if (!part) {
      this.source.start();
      return;
    }
    const start = part.start / 1000;
    const length = part.duration / 1000;
    this.source.loopStart = start;
    this.source.loopEnd = start + length;
    this.source.start(0, start, loop ? undefined : length);
  }

  set loop(value: boolean) {
    this.source.loop = value;
  }

  set volume(value: number) {
    const { gain } = this.gain;
    if (this.isNew) gain.value = value;
    else gain.setTargetAtTime(value, this.context.currentTime, GLIDE_S);
    this.isNew = false;
  }

  stop(): void {
    this.volume = 0;
    this.source.stop(this.context.currentTime + FADE_S);
  }
}
