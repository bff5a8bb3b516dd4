/*
 * Lists the maze's assets by the keys its sprites and sounds use, and queues them all on a loader
 * in one call. The tables differ in how much of the path they hold, and loadMaze adds the rest.
 */
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { Loader } from 'engine/Loader';
import { ButtonPressTutorialPrompt } from 'games/brackwell_mania/minigame/hurlwing/ButtonPressTutorialPrompt';

const FOLDER = 'assets/minigame/planetary-putt';
/**
 * File names with extension, relative to FOLDER.
 */
const IMAGES = {
  'aliens-background': 'bg.jpg',
  'magnet-ray': 'button/Magnet_ray.png',
  'zorbo-player-panel': 'zorbo-player-panel.png',
  'claw-cord': 'claw_cord_tile.png',
  'alien-glow': 'alien_glow.png',
  'hatch-overlay': 'hole_overlay.png',
  'rainbow-arrow': 'rainbow-arrow.png',
};
/**
 * Full paths without extension, since one atlas lies outside FOLDER and each entry stands for two
 * files: 'magnet-head' loads zorbo-magnet.png and zorbo-magnet.json.
 */
export const MAZE_ATLASES = {
  'magnet-head': `${FOLDER}/button/zorbo-magnet`,
  'magnet-button': `${FOLDER}/button/zorbo-big-red-button`,
  obstacleHorizontal: `${FOLDER}/obstacles/horizontal_obstacle`,
  obstacleVertical: `${FOLDER}/obstacles/vertical_obstacle`,
  singleObstacle: `${FOLDER}/obstacles/single_obstacle`,
  'platform-glow': `${FOLDER}/alien/platform-glow`,
  platform: `${FOLDER}/alien/platform`,
  claw: `${FOLDER}/claw`,
  instruction_graphic_zorbo: 'assets/dialog/instruction_graphic_zorbo',
};
/** Size and number of their frames. */
export const MAZE_SHEETS = [
  ['aliens', `${FOLDER}/alien/alien.png`, 170, 189, 12],
  ['hatch-glowing', `${FOLDER}/hole-glowing.png`, 302, 302, 14],
  ['hole', `${FOLDER}/hole.png`, 235, 235, 2],
] as const;
/**
 * Names without folder or extension; loadMaze puts the sound folder in front.
 */
const SOUNDS = {
  'magnet-click': 'click_magnet',
  'magnet-loop': 'magnet_loop',
  'alien-in-hole': 'alien_hole',
  'hit-wall-1': 'hit_wall_1',
  'hit-wall-2': 'hit_wall_2',
  'hit-wall-3': 'hit_wall_3',
};

/** All that only the magnet maze shows, plays and reads. It stays for the next time. */
export function loadMaze(load: Loader): void {
  load.json('zorbo-levels', `${FOLDER}/zorbo-levels.json`);
  for (const [key, file] of Object.entries(IMAGES)) load.image(key, `${FOLDER}/${file}`);
  for (const [key, file] of Object.entries(MAZE_ATLASES)) load.atlas(key, `${file}.png`, `${file}.json`);
  for (const [key, file, width, height, count] of MAZE_SHEETS) load.sheet(key, file, width, height, count);
  for (const [key, file] of Object.entries(SOUNDS)) SoundUtil.loadSound(load, key, `assets/sound/zorbo/${file}`);
  // The prompt queues its own assets on the same loader, so they arrive with the maze's.
  ButtonPressTutorialPrompt.preload(load);
}
