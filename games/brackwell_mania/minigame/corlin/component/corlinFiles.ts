import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { Cache } from 'engine/Cache';
import type { Loader } from 'engine/Loader';

const FOLDER = 'assets/minigame/corlin/';
const DIALOG_FOLDER = 'assets/dialog/';

const IMAGES = {
  'tiling-bg': 'tiling-bg.jpg',
  clouds: 'clouds.png',
  'bg-detail': 'bg_detail.png',
  'carriage-base': 'carriage_base.png',
  'carriage-0': 'carriage_blue.png',
  'carriage-1': 'carriage_green.png',
  'carriage-2': 'carriage_yellow.png',
  'hands-base': 'hands_base.png',
  hand: 'hand.png',
  'warning-tile': 'warningstrip_tile.png',
  'target-0': 'target_0.png',
  'target-1': 'target_1.png',
  'target-2': 'target_2.png',
  'target-10': 'target_10.png',
  'target-dropping-1': 'target_dropping_1.png',
  'target-dropping-2': 'target_dropping_2.png',
  'target-dropping-10': 'target_dropping_10.png',
  'lasso-fuse-spark': 'fuse_spark.png',
  'lasso-tiling-front': 'lasso_tiling_front.png',
  'lasso-tiling-back': 'lasso_tiling_back.png',
  'lasso-icon': 'lasso_icon.png',
  'target-whole-icon': 'target_whole_icon.png',
} as const;

const INSTRUCTIONS = {
  'instruction-graphic-corlin-lasso': 'instruction_graphic_corlin1.png',
  'instruction-graphic-corlin-balance': 'instruction_graphic_corlin2.png',
} as const;

/** Without their ending: each is a picture and its list of frames. */
const ATLASES = {
  'track-sheet': 'track_sheet',
  'lasso-sheet': 'lasso_sheet',
  'train-front-grubbet': 'train_front_grubbet',
  'lasso-prompt': 'lasso-prompt',
  'tutorial-arrow': 'tutorial-arrow',
} as const;

const SHEETS = {
  'lasso-explosion': ['cracker_explosion.png', 672, 507],
  'balance-prompt': ['balance_prompt.png', 375, 371],
} as const;

export type CorlinPicture = keyof typeof IMAGES | keyof typeof INSTRUCTIONS | keyof typeof ATLASES | keyof typeof SHEETS;

const has = <T extends object>(table: T, key: PropertyKey): key is keyof T => key in table;

export function loadPictures(load: Loader, keys: readonly CorlinPicture[]): void {
  for (const key of keys) {
    if (has(IMAGES, key)) load.image(key, FOLDER + IMAGES[key]);
    else if (has(INSTRUCTIONS, key)) load.image(key, DIALOG_FOLDER + INSTRUCTIONS[key]);
    else if (has(ATLASES, key)) load.atlas(key, `${FOLDER}${ATLASES[key]}.png`, `${FOLDER}${ATLASES[key]}.json`);
    else load.sheet(key, FOLDER + SHEETS[key][0], SHEETS[key][1], SHEETS[key][2]);
  }
}

/** "corlin-pull-crate" lies in `pull_crate`. */
export function loadSounds(load: Loader, keys: readonly string[]): void {
  for (const key of keys) SoundUtil.loadSound(load, key, `assets/sound/corlin/${key.replace('corlin-', '').replaceAll('-', '_')}`);
}

export function forget(cache: Cache, keys: readonly string[]): void {
  for (const key of keys) cache.remove(key);
}

/** The keys of a sound that comes in three takes. */
export const takes = (key: string): string[] => [1, 2, 3].map((number) => `${key}-${number}`);
