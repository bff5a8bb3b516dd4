/*
 * Names the pictures and sounds of the charades game, loads them, and frees those that are not to
 * stay in the cache. Both functions take the list of animals from the caller, and it has to be the
 * same one, or pictures of animals left out of the second call remain in memory.
 */
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { Cache } from 'engine/Cache';
import type { Loader } from 'engine/Loader';
import { loadKit } from 'games/brackwell_mania/component/kitFiles';

/** Freed when the game ends. */
const OWN_IMAGES: Readonly<Record<string, string>> = {
  arrow: 'dialog/arrow.png',
  'porcell-background': 'minigame/porcell/background.jpg',
  'barn-01': 'minigame/porcell/barn_01.png',
  'barn-02': 'minigame/porcell/barn_02.png',
  'porcell-overlay': 'minigame/porcell/overlay.png',
  'pass-radio-btn': 'minigame/kommo/radio_btn_blank.png',
  'pass-radio-btn-glow': 'minigame/kommo/radio_btn_glow.png',
  'guessed-radio-btn': 'minigame/porcell/radio_green_btn_blank.png',
  'guessed-radio-btn-glow': 'minigame/porcell/radio_green_btn_glow.png',
  'throw-success-burst': 'minigame/corlin/snatch_radialfx.png',
  'lasso-snatch-star-green': 'minigame/corlin/star_green.png',
  'lasso-snatch-star-pink': 'minigame/corlin/star_pink.png',
  'lasso-snatch-star-blue': 'minigame/corlin/star_blue.png',
};
/**
 * Loaded together with the images above but left in the cache by freeCharades. A key belongs in
 * one of the two tables: in both, this file path would win and the image would still be freed.
 */
const KEPT_IMAGES: Readonly<Record<string, string>> = {
  'cta-curtain-landscape': 'common/cta-curtain-landscape.jpg',
  'hold-on-forehead': 'dialog/hold-on-forehead.png',
  'player-watching': 'dialog/player_2.png',
  'bshow-tutorial': 'minigame/porcell/bshow-tutorial.png',
  'timer-icon': 'common/timer-icon.png',
};
/**
 * Atlases, each a picture with a JSON file of its frames; the instruction bar builds these keys
 * from "left" and "right".
 */
const FIGURES = ['in-game-character-left', 'in-game-character-right'];
export const NEW_ANIMAL_SOUNDS = ['porcell-new-animal-1', 'porcell-new-animal-2', 'porcell-new-animal-3'];
/**
 * Includes the new-animal sounds, so one list serves both loading and freeing.
 */
const SOUNDS = ['porcell-correct', 'porcell-incorrect', ...NEW_ANIMAL_SOUNDS];

export function loadCharades(load: Loader, animals: readonly string[]): void {
  loadKit(load, 'tiling-bar', 'next-button');
  for (const [key, file] of Object.entries({ ...OWN_IMAGES, ...KEPT_IMAGES })) load.image(key, `assets/${file}`);
  for (const key of FIGURES) load.atlas(key, `assets/minigame/porcell/${key}.png`, `assets/minigame/porcell/${key}.json`);
  // The bare animal name is the cache key, so it must differ from every other image key here.
  for (const animal of animals) load.image(animal, `assets/minigame/porcell/animal_${animal}.png`);
  // The file name comes from the key: porcell-new-animal-1 becomes new_animal_1.
  for (const key of SOUNDS) SoundUtil.loadSound(load, key, `assets/sound/porcell/${key.replace('porcell-', '').replaceAll('-', '_')}`);
}

export function freeCharades(cache: Cache, animals: readonly string[]): void {
  for (const key of [...Object.keys(OWN_IMAGES), ...FIGURES, ...animals]) cache.removeImage(key);
  for (const key of SOUNDS) cache.removeSound(key);
}
