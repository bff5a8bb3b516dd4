import { AudioSprite } from 'engine/AudioSprite';
import { Clock } from 'engine/Clock';
import { Sound, type SoundOptions } from 'engine/Sound';
import { Voice } from 'engine/files/Voice';
import type { SoundMarker } from 'engine/files/SoundData';
import type { Game } from 'engine/Game';

/** Browsers allow sound only from a touch on, and don't agree on which part of it counts. Its beginning never does. */
const UNLOCKING = ['mousedown', 'pointerup', 'touchend', 'click'] as const;

/** What the game lets be heard. */
export class Sounds {
  /** For `Sound`: all that were started and haven't ended. */
  readonly playing = new Set<Sound>();
  private opened: AudioContext | null | undefined;
  private output: GainNode | null = null;
  private isMuted = false;

  constructor(readonly game: Game) {
    game.onPause.add(this.suspend, this);
    game.onResume.add(this.wake, this);
    if (typeof window === 'undefined') return;
    for (const type of UNLOCKING) window.addEventListener(type, this.wake, { capture: true, passive: true });
  }

  /** The page's way to the loudspeaker; null where there is none. */
  get context(): AudioContext | null {
    if (this.opened === undefined) this.open();
    return this.opened ?? null;
  }

  get isAudible(): boolean {
    return this.opened?.state === 'running' && !this.game.paused;
  }

  get muted(): boolean {
    return this.isMuted;
  }

  set muted(value: boolean) {
    this.isMuted = value;
    if (this.output) this.output.gain.value = value ? 0 : 1;
  }

  /** A new play each time, over those that are under way. */
  play(key: string, options?: SoundOptions): Sound {
    return this.make(key, options).play();
  }

  /** A sound to keep, not started. */
  make(key: string, options?: SoundOptions): Sound {
    return new Sound(this.game, key, options);
  }

  playRandom(keys: readonly string[]): Sound {
    return this.play(this.game.random.pick(keys));
  }

  audioSprite(key: string): AudioSprite {
    return new AudioSprite(this.game, key);
  }

  /** Works out the samples of a sound's file, beside the main thread; null when nothing could play them. */
  async decode(file: ArrayBuffer): Promise<AudioBuffer | null> {
    return (await this.context?.decodeAudioData(file)) ?? null;
  }

  voice(samples: AudioBuffer, part: SoundMarker | null, loop: boolean): Voice | null {
    return this.opened && this.output ? new Voice(this.opened, this.output, samples, part, loop) : null;
  }

  /** A sound without a key must not go on for ever; single plays end by themselves. */
  stopLoops(key: string): void {
    for (const sound of [...this.playing]) {
      if (sound.loop && sound.key === key) sound.stop();
    }
  }

  step(): void {
    for (const sound of [...this.playing]) sound.step(Clock.STEP_MS);
  }

  /** Single plays ring out over the next screen, loops end with theirs. Nobody is told. */
  endState(): void {
    for (const sound of [...this.playing]) {
      sound.onStop.removeAll();
      if (sound.loop) sound.halt();
    }
  }

  destroy(): void {
    for (const sound of [...this.playing]) sound.halt();
    this.game.onPause.remove(this.suspend, this);
    this.game.onResume.remove(this.wake, this);
    if (typeof window !== 'undefined') {
      for (const type of UNLOCKING) window.removeEventListener(type, this.wake, true);
    }
    this.opened?.close().catch(ignore);
    this.opened = null;
  }

  private open(): void {
    this.opened = null;
    if (typeof AudioContext === 'undefined') return;
    try {
      const context = new AudioContext();
      this.output = context.createGain();
      this.output.gain.value = this.isMuted ? 0 : 1;
      this.output.connect(context.destination);
      this.opened = context;
      if (this.game.paused) this.suspend();
    } catch (error) {
      console.warn('This device plays no sound.', error);
    }
  }

  /** At each touch: also brings the sound back after a call or an alarm took it away. */
  private readonly wake = (): void => {
    if (!this.game.paused && this.context && this.context.state !== 'running') this.context.resume().catch(ignore);
  };

  private suspend(): void {
    this.opened?.suspend().catch(ignore);
  }
}

/** A device that refuses stays silent; there is nothing else to do about it. */
function ignore(): void {}
