/*
 * Registers the hub's pictures and sounds with the loader. Shared pieces go through loadKit() by
 * key, while most of the hub's own files are queued from lists whose keys double as file names.
 * Nothing is awaited here; the loader takes the requests.
 */
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { Loader } from 'engine/Loader';
import { CONFIRMATION_KEYS, type KitKey, loadKit } from 'games/brackwell_mania/component/kitFiles';

/** The dialogs that the hub may show, and its bars. */
const KIT: readonly KitKey[] = [
  ...CONFIRMATION_KEYS, 'big-btn-left-clean', 'big-btn-right-clean', 'big-btn-left-neutral', 'big-btn-right-neutral',
  'tiling-bar', 'next-button', 'arrow_large', 'prompt-arrow', 'hub-footer-panel', 'poster-icon', 'jail-icon',
  'character-dialog-backplate', 'character-dialog-corlin', 'character-dialog-zorbo', 'character-dialog-porcell', 'character-dialog-maribet',
  'character-dialog-grumbo', 'character-dialog-kommo', 'character-dialog-tavvi',
  'button-big-backplate', 'button-big-frame', 'button-green-next', 'button-orange-replay', 'ui-top-panel', 'ui-bottom-panel',
  'poster-room-wayfind', 'jail-wayfind', 'progress-bar', 'progress-bar-fill', 'snd_ui_click', 'snd_back', 'typewriter_loop',
];
/**
 * Each key is also the name of a PNG in assets/hub, so renaming one means renaming the file.
 */
const IMAGES = [
  'cta-spotlight', 'cta-arrow', 'hub-header-panel',
  'stageicon_0', 'stageicon_1', 'stageicon_2', 'stageicon_3', 'stageicon_highlighted', 'stageicon_connector_base',
];
const CHARACTERS_AND_PLAYSETS = ['node-char-corlin', 'node-char-zorbo', 'node-char-kommo', 'node-char-porcell', 'node-grumbo', 'node-maribet'];
/**
 * These are loaded as atlases, so each needs a JSON file beside its PNG. Moving a key to the list
 * above would load it as one plain picture.
 */
const GROWING_PLAYSETS = ['node-corlin', 'node-zorbo', 'node-kommo', 'node-porcell', 'node-tavvi'];
const NODE_SOUNDS = ['snd_unbox', 'snd_node_upgrade', 'snd_node_complete'];

/** Queues what the hub shows, with all that opens on it. */
export function loadHub(load: Loader): void {
  loadKit(load, ...KIT);
  load.image('map-bg', 'assets/hub/map-cosmetics/floor.jpg');
  // The key and the file name differ here, so this one can't join a list.
  load.image('close-game-btn', 'assets/common/exit-button.png');
  for (const key of IMAGES) load.image(key, `assets/hub/${key}.png`);
  const folder = 'assets/hub/nodes';
  // The sheet is cut into frames of 391 by 520 pixels; a redrawn sheet must keep that grid.
  load.sheet('node-box', `${folder}/node-box.png`, 391, 520);
  for (const key of CHARACTERS_AND_PLAYSETS) load.image(key, `${folder}/${key}.png`);
  for (const key of GROWING_PLAYSETS) load.atlas(key, `${folder}/${key}.png`, `${folder}/${key}.json`);
  for (const key of NODE_SOUNDS) SoundUtil.loadSound(load, key, `assets/sound/hub/${key}`);
}
