/*
 * Queues what the docking minigame shows and plays on the loader it is given. Plain images come
 * from a table of keys and paths, while atlases and sounds get both key and path from one short
 * name. Three of the images lie outside the docking folder and carry no docking prefix in their
 * keys.
 */
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { Loader } from 'engine/Loader';

const FOLDER = 'assets/minigame/docking';
const IMAGES: Readonly<Record<string, string>> = {
  'docking-bg': `${FOLDER}/background_docking.jpg`,
  'docking-frame': `${FOLDER}/frame.png`,
  'docking-docks': `${FOLDER}/docks.png`,
  'docking-tractor-cone': `${FOLDER}/tractor_cone.png`,
  'docking-scanner-flare': `${FOLDER}/scanner-flare.png`,
  'docking-booster-flare': `${FOLDER}/booster-flare.png`,
  'docking-success-flare': `${FOLDER}/success-flare.png`,
  'docking-button': `${FOLDER}/direction-button.png`,
  'progress-bar-border': 'assets/common/progress-bar-border.png',
  'progress-bar-inner': 'assets/common/progress-bar-inner.png',
  'eb-instruction-panel': 'assets/minigame/energy-ball/eb-instruction-panel.jpg',
  'tutorial-triangle': `${FOLDER}/tutorial_triangle.png`,
};
const ATLASES = ['cursors', 'shapes', 'thruster'];
const SOUNDS = ['hold-start', 'hold-fail', 'hold-progress', 'hold-success', 'movement-loop'];

export function loadDocking(load: Loader): void {
  for (const [key, file] of Object.entries(IMAGES)) load.image(key, file);
  for (const name of ATLASES) load.atlas(`docking-${name}`, `${FOLDER}/${name}.png`, `${FOLDER}/${name}.json`);
  // The key keeps its hyphens, but the path takes an underscore for the first one: 'hold-start'
  // gives the key docking-hold-start and the path ending in hold_start. A name with two hyphens
  // would keep the second.
  for (const name of SOUNDS) SoundUtil.loadSound(load, `docking-${name}`, `assets/sound/docking/${name.replace('-', '_')}`);
  load.sheet('tutorial-phone', `${FOLDER}/tutorial_phone.png`, 843, 363);
}
