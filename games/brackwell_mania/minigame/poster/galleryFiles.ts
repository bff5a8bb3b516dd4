/*
 * Queues the pictures and sounds of the poster gallery and later takes them out of the cache
 * again. Loading takes the files of the given posters, the shared kit and the lists below;
 * unloading works out its keys from the same posters and lists. Both therefore need the same
 * posters, or pictures of the others stay behind. The kit, 'next-arrow' and 'banner' are left in
 * the cache.
 */
import type { Game } from 'engine/Game';
import type { Loader } from 'engine/Loader';
import { loadKit, SNATCH_KEYS, type KitKey } from 'games/brackwell_mania/component/kitFiles';
import { loadPoster, loadPosterSound, picturesOf, type PosterData } from 'games/brackwell_mania/minigame/poster/posterFile';

/** Stay for other screens. */
const KIT: readonly KitKey[] = [
  'close-game-btn', 'tiling-bar', 'button-big-backplate', 'button-big-frame', 'button-green-next', 'button-orange-replay',
  'ui-bottom-panel', 'ui-top-panel', 'button-back', ...SNATCH_KEYS,
];
const OWN_IMAGES = {
  'map-bg': 'hub/map-cosmetics/floor.jpg',
  'button-green-next-disabled': 'title/button-green-next-disabled.png',
  'poster-backlight': 'poster/backlight.png',
  'poster-glow-mask': 'poster/installation/poster-glow-mask.png',
  'poster-button-yes': 'poster/installation/poster-button-yes.png',
  'poster-button-no': 'poster/installation/poster-button-no.png',
  // For the finale, which so begins at once.
  'button-green-fire': 'poster/installation/button-fire.png',
  'inst-cannon': 'poster/installation/cannon.png',
  'inst-dart': 'poster/installation/dart.png',
};
/**
 * Key, path without its ending, then width and height of a frame. `as const` keeps each entry a
 * tuple; otherwise every part would be `string | number`, which fits neither a key nor a size.
 */
const OWN_SHEETS = [
  ['inst-loot', 'poster/installation/loot-sheet', 230, 230],
  ['balloon-orange-pop', 'minigame/tavvi/balloons/balloon_orange_pop', 495, 539],
] as const;
const SOUNDS = ['invalid_location', 'jigsaw_complete', 'valid_location'];

/** Queues the gallery's files, and those of every poster. */
export function loadGallery(load: Loader, posters: readonly PosterData[]): void {
  for (const poster of posters) loadPoster(load, poster);
  loadKit(load, ...KIT);
  load.image('next-arrow', 'assets/poster/next_arrow.png');
  load.image('banner', 'assets/common/banner.png');
  for (const [key, file] of Object.entries(OWN_IMAGES)) load.image(key, `assets/${file}`);
  for (const [key, file, width, height] of OWN_SHEETS) load.sheet(key, `assets/${file}.png`, width, height);
  for (const key of SOUNDS) loadPosterSound(load, key);
}

/** Forgets what only the gallery shows. */
export function unloadGallery({ cache }: Game, posters: readonly PosterData[]): void {
  // A poster with two targets gives six keys: background, complete picture and two for each
  // target.
  const pictures = [...posters.flatMap(picturesOf), ...Object.keys(OWN_IMAGES), ...OWN_SHEETS.map(([key]) => key)];
  for (const key of pictures) cache.removeImage(key);
  for (const key of SOUNDS) cache.removeSound(key);
}
