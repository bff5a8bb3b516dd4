/*
 * Queues on the loader the pictures, sheets, atlas and sounds for the hub, its windows, the ship,
 * the missions and the help for codes. Other components later ask for them by the keys given here,
 * so a key can't be renamed on this side alone. Nothing here waits for a download: loadHub returns
 * as soon as everything is queued.
 */
import { Park } from 'corvail-common/enum/Park';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { Loader } from 'engine/Loader';
import { WindowThings } from 'games/kovarra/component/hub/WindowThings';
import { loadShip, loadShipSounds } from 'games/kovarra/component/ship/loadShip';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';

/**
 * Each name is both the key and the file name: 'hub-grid' comes from assets/hub/hub-grid.png. A
 * picture whose file is named otherwise needs a line of its own in loadHub.
 */
const HUB_IMAGES = [
  'hub-button-backplate', 'hub-button-upgrade-counter', 'hub-frame', 'hub-grid', 'quit-button', 'missions-button',
];
const MISSION_IMAGES = [
  'mission-window', 'mission-window-tall', 'mission-reward-window', 'mission-wheel', 'text-lines', 'ship-part-icon', 'race-icon',
  'progress-bar-back', 'progress-bar-fill', 'progress-bar-fill-change', 'progress-bar-frame',
];
/**
 * The key also ends the path, which is passed on without a file extension.
 */
const SOUNDS = [
  'button-appear', 'ship-fly-in', 'ship-take-off', 'click-minigame', 'click-launch', 'race_speed_increased',
  'missions_bar_fill', 'missions_complete_anim', 'missions_prebar_fill',
];

/** Queues what the hub shows, with all that opens on it. */
export function loadHub(load: Loader): void {
  load.atlas('hub-buttons', 'assets/hub/hub-buttons.png', 'assets/hub/hub-buttons.json');
  load.image('bg-space-clean', 'assets/common/bg-space-clean.jpg');
  WindowThings.preload(load);
  for (const key of [...HUB_IMAGES, ...MISSION_IMAGES]) load.image(key, `assets/hub/${key}.png`);
  load.image('code-button', 'assets/button/code_btn.png');
  load.image('code-button-glow', 'assets/button/code_btn_glow.png');
  // The keypad has a single picture under the first key. The second keeps the file at hand for the way back.
  for (const key of ['boost-symbol', 'hub-boost-symbol']) load.sheet(key, 'assets/hub/boost-symbol.png', 256, 256);
  for (const key of SOUNDS) SoundUtil.loadSound(load, key, `assets/sound/hub/${key}`);
  loadShip(load);
  loadShipSounds(load);
  loadKeycodeHelp(load);
  loadMergePoints(load);
}

function loadKeycodeHelp(load: Loader): void {
  const folder = 'assets/code-redeem/tutorial';
  load.image('code-example', `${folder}/sample_1.png`);
  // The first sample is thus queued under two keys, code-example and codes-tutorial-sample1.
  for (const step of [1, 2, 3, 4]) load.image(`codes-tutorial-sample${step}`, `${folder}/sample_${step}.png`);
  load.sheet('codes-tutorial-3anim', `${folder}/sample_3_anim.png`, 388, 109);
  load.image('lightbeams', 'assets/common/lightbeams.png');
  load.image('switches-fx', 'assets/minigame/relay/switches/switch_fx.png');
  for (const key of ['intro-start', 'intro-end']) SoundUtil.loadSound(load, key, `assets/sound/ui/${key}`);
}

/** Where the queues of the resort end. */
function loadMergePoints(load: Loader): void {
  // Only this park gets a merge-2. Code that asks for that key has to check the park first.
  if (KovarraConfig.Instance.park === Park.TVQ) {
    for (const queue of [1, 2]) load.image(`merge-${queue}`, `assets/hub/merge-${queue}-tvq.png`);
  } else {
    load.image('merge-1', 'assets/hub/merge-1-emx.png');
  }
}
