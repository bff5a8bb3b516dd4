/*
 * Ties the short keys used in code to the pictures, frame sheets and sounds of the Tavvi part and
 * hands them to OwnFiles. The key lists are exported too, so that code which needs a whole series,
 * such as the slats of the sky, goes through the same keys that are registered here.
 */
import { OwnFiles } from 'games/brackwell_mania/component/OwnFiles';

/**
 * For pictures only; the sound paths below spell out their own folder.
 */
const FOLDER = 'minigame/tavvi';
const BALLOONS = `${FOLDER}/balloons`;
const LAYERS = `${FOLDER}/fg-layers`;
const EFFECTS = `${FOLDER}/effects`;

/** From the top of the sky down. */
export const SKY_KEYS = ['bg-scene-1', 'bg-scene-2', 'bg-scene-3', 'bg-scene-4', 'bg-scene-5'] as const;
/**
 * The position in the list decides the file, not the digit in the key, so new keys belong at the
 * end.
 */
export const GRAB_SOUNDS = ['balloon-grab-1', 'balloon-grab-2', 'balloon-grab-3', 'balloon-grab-4', 'balloon-grab-5'] as const;
export const POP_SOUNDS = ['balloon-pop-1', 'balloon-pop-2', 'balloon-pop-3'] as const;

/**
 * Counts from 1: the third grab key, balloon-grab-3, gets tavvi/grab_balloon_3. An empty list
 * gives an empty record.
 */
const numbered = <Value>(keys: readonly string[], valueOf: (number: number) => Value): Record<string, Value> =>
  Object.fromEntries(keys.map((key, index) => [key, valueOf(index + 1)]));

/**
 * These keys must match the strings passed to Sprite, such as score-icon in ScoreBar and steam in
 * Steam; a renamed key has to change in both places.
 */
export const tavviFiles = new OwnFiles({
  images: {
    'balloon-orange': `${BALLOONS}/balloon_orange.png`,
    'balloon-red': `${BALLOONS}/balloon_red.png`,
    'balloon-hazard': `${BALLOONS}/balloon_hazard.png`,
    'mini-volcanoes': `${LAYERS}/background_layer_1.png`,
    'ground-1': `${LAYERS}/foreground_layer_1.png`,
    'ground-2': `${LAYERS}/foreground_layer_2.png`,
    'tree-tilt-right': `${LAYERS}/tree_2_merged.png`,
    'tree-tilt-left': `${LAYERS}/tree_1_merged.png`,
    'lava-flow': `${LAYERS}/lava_fore_base.png`,
    'mini-dino': `${LAYERS}/smalldino_1.png`,
    'volcano-base': `${FOLDER}/volcano_base.png`,
    'lava-balloon': `${EFFECTS}/balloon_squigglelava.png`,
    steam: `${EFFECTS}/lavasteam.png`,
    puff: `${EFFECTS}/puff.png`,
    'balloon-pop': `${EFFECTS}/pop.png`,
    'instruction-graphic-volcano': 'dialog/instruction_graphic_volcano.png',
    'arrow-right': `${FOLDER}/ui/arrow_right.png`,
    'score-icon': `${FOLDER}/ui/score_icon.png`,
    'rank-star': `${FOLDER}/ui/rankstar.png`,
    'success-ray': 'minigame/corlin/success_ray.png',
    'star-green': 'minigame/corlin/star_green.png',
    'star-pink': 'minigame/corlin/star_pink.png',
    'star-blue': 'minigame/corlin/star_blue.png',
  },
  sheets: {
    'balloon-orange-pop': [`${BALLOONS}/balloon_orange_pop.png`, 495, 539],
    'balloon-red-pop': [`${BALLOONS}/balloon_red_pop.png`, 495, 539],
    'balloon-hazard-pop': [`${BALLOONS}/balloon_hazard_pop.png`, 514, 539],
    'tavvi-emotes': [`${FOLDER}/tavvi-emote-states.png`, 573, 600],
    ...numbered(SKY_KEYS, (number) => [`${FOLDER}/bg/scene_${number}.jpg`, 756, 190] as const),
  },
  sounds: {
    'balloon-correct': 'tavvi/balloon_correct',
    'countdown-beep': 'tavvi/countdown_beep',
    'volcano-explode': 'tavvi/volcano_explode',
    ...numbered(GRAB_SOUNDS, (number) => `tavvi/grab_balloon_${number}`),
    ...numbered(POP_SOUNDS, (number) => `tavvi/balloon_pop_${number}`),
  },
});
