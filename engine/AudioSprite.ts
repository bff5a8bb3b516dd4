import { Sound } from 'engine/Sound';
import type { Game } from 'engine/Game';

/** Several sounds in one file: one for each marker, in the order of the markers. */
export class AudioSprite {
  readonly sounds: readonly Sound[];

  constructor(game: Game, readonly key: string) {
    const markers = game.cache.sounds.get(key)?.markers ?? {};
    this.sounds = Object.keys(markers).map((marker) => new Sound(game, key, { marker }));
  }

  get(marker: string): Sound | null {
    return this.sounds.find((sound) => sound.marker === marker) ?? null;
  }

  /** Null for an unknown marker. */
  play(marker: string): Sound | null {
    return this.get(marker)?.play() ?? null;
  }

  /** One marker's sound, or all. */
  stop(marker?: string): void {
    for (const sound of this.sounds) {
      if (marker === undefined || sound.marker === marker) sound.stop();
    }
  }

  destroy(): void {
    for (const sound of this.sounds) sound.destroy();
  }
}
