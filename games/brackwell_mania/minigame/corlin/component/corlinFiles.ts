/*
 * Names the pictures, sheets, atlases and sounds that the three parts, lasso, balance and throw,
 * each load. Groups that several parts need are spread into their lists, so a changed path holds
 * for every part that uses the group. Sound paths are derived from their keys, while the other
 * files are given key by key.
 */
import { OwnFiles } from 'games/brackwell_mania/component/OwnFiles';

const FOLDER = 'minigame/corlin';
const PORTRAIT = { 'character-dialog-corlin': 'dialog/character_dialog_corlin.png' };
/**
 * For the lasso and the throw; the balance part does without.
 */
const BURST = {
  'snatch-radialfx': `${FOLDER}/snatch_radialfx.png`,
  'snatch-star-green': `${FOLDER}/star_green.png`,
  'snatch-star-pink': `${FOLDER}/star_pink.png`,
  'snatch-star-blue': `${FOLDER}/star_blue.png`,
};
/**
 * The two strips that `addTrainScenery` scrolls at different speeds.
 */
const SKY = { clouds: `${FOLDER}/clouds.png`, 'bg-detail': `${FOLDER}/bg_detail.png` };
/**
 * `Item` builds its key from its value, as in `target-10` for a crate, so a new value needs a
 * picture here.
 */
const LOAD = {
  'target-1': `${FOLDER}/target_1.png`,
  'target-2': `${FOLDER}/target_2.png`,
  'target-10': `${FOLDER}/target_10.png`,
  'target-dropping-1': `${FOLDER}/target_dropping_1.png`,
};
/**
 * `addTrainScenery` runs through frames 0 to 4 of it.
 */
const RAILS = { 'track-sheet': `${FOLDER}/track_sheet` };

/** The keys of a sound that comes in three takes. */
export const takes = (key: string): string[] => [1, 2, 3].map((number) => `${key}-${number}`);

/** "corlin-pull-crate" lies in `pull_crate`. */
const sounds = (...keys: string[]): Record<string, string> =>
  Object.fromEntries(keys.map((key) => [key, key.replace('-', '/').replaceAll('-', '_')]));

/**
 * Crackers score 0, hence `target-0`. A pulled item flies off as `target-dropping-` and its value,
 * so 2 and 10 join the 1 from `LOAD`. For sounds, the first hyphen becomes a slash and the others
 * underscores: `corlin-throw-lasso-1` is read from `corlin/throw_lasso_1`.
 */
export const lassoFiles = new OwnFiles({
  images: {
    ...SKY,
    ...LOAD,
    ...BURST,
    ...PORTRAIT,
    'tiling-bg': `${FOLDER}/tiling-bg.jpg`,
    'carriage-base': `${FOLDER}/carriage_base.png`,
    'target-0': `${FOLDER}/target_0.png`,
    'target-dropping-2': `${FOLDER}/target_dropping_2.png`,
    'target-dropping-10': `${FOLDER}/target_dropping_10.png`,
    'lasso-fuse-spark': `${FOLDER}/fuse_spark.png`,
    'lasso-tiling-front': `${FOLDER}/lasso_tiling_front.png`,
    'lasso-tiling-back': `${FOLDER}/lasso_tiling_back.png`,
    'lasso-icon': `${FOLDER}/lasso_icon.png`,
    'lasso-tap': `${FOLDER}/tap.png`,
    'target-whole-icon': `${FOLDER}/target_whole_icon.png`,
    'instruction-graphic-corlin-lasso': 'dialog/instruction_graphic_corlin1.png',
  },
  sheets: { 'lasso-explosion': [`${FOLDER}/cracker_explosion.png`, 672, 507] },
  atlases: {
    ...RAILS,
    'lasso-sheet': `${FOLDER}/lasso_sheet`,
    'train-front-grubbet': `${FOLDER}/train_front_grubbet`,
    'lasso-prompt': `${FOLDER}/lasso-prompt`,
    'tutorial-arrow': `${FOLDER}/tutorial-arrow`,
  },
  sounds: sounds(
    ...takes('corlin-throw-lasso'), ...takes('corlin-pull-lasso'), 'corlin-pull-crate', 'corlin-pull-target', 'corlin-cracker-explode',
  ),
});

/**
 * `Carriage` draws a number from 0 to 2 for its key, so the three carriage pictures have to keep
 * these numbers.
 */
export const balanceFiles = new OwnFiles({
  images: {
    ...SKY,
    ...LOAD,
    ...PORTRAIT,
    'tiling-bg': `${FOLDER}/tiling-bg.jpg`,
    'carriage-0': `${FOLDER}/carriage_blue.png`,
    'carriage-1': `${FOLDER}/carriage_green.png`,
    'carriage-2': `${FOLDER}/carriage_yellow.png`,
    'hands-base': `${FOLDER}/hands_base.png`,
    'warning-tile': `${FOLDER}/warningstrip_tile.png`,
    'instruction-graphic-corlin-balance': 'dialog/instruction_graphic_corlin2.png',
  },
  sheets: { 'balance-prompt': [`${FOLDER}/balance_prompt.png`, 375, 371] },
  atlases: RAILS,
  sounds: sounds(...takes('corlin-target-fall'), ...takes('corlin-target-break')),
});

/**
 * Has neither `LOAD` nor `RAILS`: its targets, carriage roof and floor are pictures of its own.
 */
export const throwFiles = new OwnFiles({
  images: {
    ...SKY,
    ...BURST,
    ...PORTRAIT,
    arrow: `${FOLDER}/arrow.png`,
    'basket-symbol': `${FOLDER}/basket_symbol.png`,
    'target-symbol': `${FOLDER}/target_symbol.png`,
    target: `${FOLDER}/target.png`,
    'target-shadow': `${FOLDER}/target_shadow.png`,
    cactus: `${FOLDER}/cactus.png`,
    'carriage-roof': `${FOLDER}/carriage_roof.png`,
    'throw-tiling-bg': `${FOLDER}/throw-tiling-bg.png`,
    'lasso-floor-tiling': `${FOLDER}/lasso-floor-tiling.png`,
    'instruction-graphic-corlin-throw': 'dialog/instruction_graphic_corlin3.png',
  },
  sheets: { 'target-anim': [`${FOLDER}/target_anim.png`, 512, 256] },
  atlases: {
    'throw-target-shard': `${FOLDER}/target-tumbling`,
    trotto: `${FOLDER}/trotto-run-sheet`,
  },
  sounds: sounds(
    ...takes('corlin-toss-target'), ...takes('corlin-target-break'), 'corlin-target-basket', 'corlin-trotto-run', 'corlin-train-loop',
  ),
});
