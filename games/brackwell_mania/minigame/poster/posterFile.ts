import type { PointLike } from 'engine/geometry';
import type { Loader } from 'engine/Loader';

/** A thing that is missing on a poster. */
export interface PosterTargetData {
  /** Its picture while it lies in the tray. */
  dragTag: string;
  /** And on the poster. */
  solvedTag: string;
  /** Its middle, in shares of the poster's width and height. */
  pos: PointLike;
}

/** The poster of the finale. */
export const FINALE_ID = 'volcano';

/** An entry of `assets/json/poster.json`. */
export interface PosterData {
  id: string;
  backgroundTag: string;
  completeTag: string;
  /** None for the poster of the finale. */
  targetItems: readonly PosterTargetData[];
}

/** Every picture of a poster, by its key. */
export function picturesOf({ backgroundTag, completeTag, targetItems }: PosterData): string[] {
  return [backgroundTag, completeTag, ...targetItems.flatMap(({ dragTag, solvedTag }) => [dragTag, solvedTag])];
}

export function loadPoster(load: Loader, poster: PosterData): void {
  for (const key of picturesOf(poster)) {
    const isWhole = key === poster.backgroundTag || key === poster.completeTag;
    load.image(key, `assets/poster/${key}.${isWhole ? 'jpg' : 'png'}`);
  }
}

export function loadPosterSound(load: Loader, key: string): void {
  load.sound(key, ['mp4', 'ogg'].map((ending) => `assets/sound/poster/${key}.${ending}`));
}
