/*
 * Lists the pictures, the sheet, the atlases and the sounds of the throwing game under the keys by
 * which they are asked for. Two lists of keys are exported as well, and the sound entries for them
 * are built from those same lists, so a key is written down just once.
 */
import { OwnFiles } from 'games/brackwell_mania/component/OwnFiles';

const FOLDER = 'minigame/corlin';

/**
 * The position decides the file: index 1 holds `corlin-toss-target-2` and loads
 * `corlin/toss_target_2`. A new key belongs at the end, with a file of the next number; another
 * order would give the keys other sounds.
 */
export const TOSS_SOUNDS = ['corlin-toss-target-1', 'corlin-toss-target-2', 'corlin-toss-target-3'] as const;
export const BREAK_SOUNDS = ['corlin-target-break-1', 'corlin-target-break-2', 'corlin-target-break-3'] as const;

/**
 * Pictures are named with their extension, atlases and sounds without.
 */
export const throwFiles = new OwnFiles({
  images: {
    arrow: `${FOLDER}/arrow.png`,
    'basket-symbol': `${FOLDER}/basket_symbol.png`,
    'target-symbol': `${FOLDER}/target_symbol.png`,
    target: `${FOLDER}/target.png`,
    'target-shadow': `${FOLDER}/target_shadow.png`,
    cactus: `${FOLDER}/cactus.png`,
    'carriage-roof': `${FOLDER}/carriage_roof.png`,
    clouds: `${FOLDER}/clouds.png`,
    'bg-detail': `${FOLDER}/bg_detail.png`,
    'throw-tiling-bg': `${FOLDER}/throw-tiling-bg.png`,
    'lasso-floor-tiling': `${FOLDER}/lasso-floor-tiling.png`,
    'snatch-radialfx': `${FOLDER}/snatch_radialfx.png`,
    'snatch-star-green': `${FOLDER}/star_green.png`,
    'snatch-star-pink': `${FOLDER}/star_pink.png`,
    'snatch-star-blue': `${FOLDER}/star_blue.png`,
    'instruction-graphic-corlin-throw': 'dialog/instruction_graphic_corlin3.png',
    'character-dialog-corlin': 'dialog/character_dialog_corlin.png',
  },
  sheets: { 'target-anim': [`${FOLDER}/target_anim.png`, 512, 256] },
  atlases: {
    'throw-target-shard': `${FOLDER}/target-tumbling`,
    trotto: `${FOLDER}/trotto-run-sheet`,
  },
  sounds: {
    'corlin-target-basket': 'corlin/target_basket',
    'corlin-train-loop': 'corlin/train_loop',
    'corlin-trotto-run': 'corlin/trotto_run',
    ...Object.fromEntries(TOSS_SOUNDS.map((key, index) => [key, `corlin/toss_target_${index + 1}`])),
    ...Object.fromEntries(BREAK_SOUNDS.map((key, index) => [key, `corlin/target_break_${index + 1}`])),
  },
});
