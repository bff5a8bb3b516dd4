import { EngineSignal } from 'engine/EngineSignal';
import { Voice } from 'engine/files/Voice';
import type { SoundData, SoundMarker } from 'engine/files/SoundData';
import type { Game } from 'engine/Game';

export interface SoundOptions {
  volume?: number;
  loop?: boolean;
  /** The part to play, of a sound with markers. */
  marker?: string;
}

/** A play that can't be heard at once still may begin this late; after that it would only surprise. */
const LATEST_START_MS = 400;

/**
 * One sound, to be played again and again. It keeps time by the game's steps, whether or not it can be heard: locked,
 * without a file or without loudspeaker it ends, and says so, when it would have ended.
 */
export class Sound {
  game: Game | null;
  /** When it has played to its end, and when it is stopped; not at the turns of a loop, nor when the game pauses. */
  readonly onStop = new EngineSignal<[Sound]>();
  readonly marker?: string;
  private data: SoundData | null;
  private part: SoundMarker | null = null;
  private voice: Voice | null = null;
  private playing = false;
  private loudness: number;
  /** Undefined: as its marker says. */
  private repeats?: boolean;
  private position = 0;

  /** Made by `game.sound`. */
  constructor(game: Game, readonly key: string, options: SoundOptions = {}) {
    this.game = game;
    this.data = game.cache.sounds.get(key);
    this.marker = options.marker;
    this.part = this.partOf(this.marker);
    this.loudness = options.volume ?? 1;
    this.repeats = options.loop;
  }

  /** What was asked for, also while it is locked, paused or has no file. */
  get isPlaying(): boolean {
    return this.playing;
  }

  /** In milliseconds. */
  get duration(): number {
    return this.part?.duration ?? this.data?.duration ?? 0;
  }

  get volume(): number {
    return this.loudness;
  }

  set volume(value: number) {
    this.loudness = value;
    if (this.voice) this.voice.volume = value;
  }

  get loop(): boolean {
    return this.repeats ?? this.part?.loop ?? false;
  }

  set loop(value: boolean) {
    this.repeats = value;
    if (this.voice) this.voice.loop = value;
  }

  /** From the beginning, also when it is playing already. */
  play(marker = this.marker): this {
    if (!this.game) return this;
    this.halt();
    this.data = this.game.cache.sounds.get(this.key) ?? this.data;
    if (!this.data && !this.game.isDestroyed) console.error(`No sound is loaded under the key "${this.key}".`);
    this.part = this.partOf(marker);
    // The wall clock goes on while the game is paused: what it plays then would all burst out afterwards.
    this.position = this.game.paused ? LATEST_START_MS + 1 : 0;
    this.playing = true;
    this.game.sound.playing.add(this);
    this.speakUp();
    return this;
  }

  stop(): void {
    if (!this.playing) return;
    this.halt();
    this.onStop.dispatch(this);
  }

  /** Ends it without a word. */
  halt(): void {
    this.playing = false;
    this.game?.sound.playing.delete(this);
    this.voice?.stop();
    this.voice = null;
  }

  /** Stops it for good. */
  destroy(): void {
    this.stop();
    this.onStop.dispose();
    this.game = null;
    this.data = null;
  }

  /** One step of the game has passed. */
  step(ms: number): void {
    if (this.data?.isDecoding) return;
    this.speakUp();
    this.position += ms;
    const { duration } = this;
    if (this.position < duration) return;
    if (this.loop) this.position = duration > 0 ? this.position % duration : 0;
    else this.end();
  }

  private end(): void {
    // The loudspeaker is a moment behind the game: the last of it may ring out, but not later on, after a silence.
    if (!this.part && this.game?.sound.isAudible) this.voice = null;
    this.stop();
  }

  private speakUp(): void {
    const samples = this.data?.samples;
    const sounds = this.game?.sound;
    if (this.voice || !samples || !sounds?.isAudible) return;
    if (!this.loop && this.position > LATEST_START_MS) return;
    this.position = 0;
    this.voice = sounds.voice(samples, this.part, this.loop);
    if (this.voice) this.voice.volume = this.loudness;
  }

  private partOf(marker?: string): SoundMarker | null {
    return (marker !== undefined && this.data?.markers[marker]) || null;
  }
}
