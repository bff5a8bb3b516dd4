import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { Loader } from 'engine/Loader';
import { loadShip } from 'games/kovarra/component/ship/loadShip';

const SOUNDS = ['collect-fuel', 'game-start', 'hit-asteroid-0', 'hit-asteroid-1', 'hit-asteroid-2', 'shield-down'];
const FOLDER = 'minigame/asteroids';
const IMAGES: Readonly<Record<string, string>> = {
  'asteroids-background': `${FOLDER}/asteroids_bg.jpg`,
  'asteroids-grid': `${FOLDER}/grid.png`,
  'asteroids-overlay': 'common/overlay.png',
  'asteroids-topui': 'common/frame-header.png',
  'asteroid-incoming-alert': `${FOLDER}/incoming.png`,
  'asteroids-pickup': `${FOLDER}/pickup.png`,
  'ship-shield': `${FOLDER}/shield.png`,
  'asteroids-lane': `${FOLDER}/lanes.png`,
  'asteroids-streak': `${FOLDER}/streak.png`,
  'asteroids-ast1': `${FOLDER}/asteroid1.png`,
  'asteroids-ast2': `${FOLDER}/asteroid2.png`,
  'asteroids-ast3': `${FOLDER}/asteroid3.png`,
  'asteroids-ast4': `${FOLDER}/asteroid4.png`,
  'asteroids-fuelcell-scanner': `${FOLDER}/scanner.png`,
  'asteroid-collision': `${FOLDER}/asteroid_collision.png`,
  'fuelcell-collision': `${FOLDER}/fuelcell_collision.png`,
  'asteroids-crew': `${FOLDER}/crew_window.png`,
  fingerprint: `${FOLDER}/tutorial/fingerprint.png`,
  'eb-instruction-panel': 'minigame/energy-ball/eb-instruction-panel.jpg',
  'asteroids-tutorial-topbar': `${FOLDER}/tutorial/top_bar.png`,
  'asteroids-tutorial-bottombar': `${FOLDER}/tutorial/bottom_bar.png`,
  'asteroids-tutorial-pause-glow': `${FOLDER}/tutorial/pause_glow.png`,
  'asteroids-tutorial-arrow': `${FOLDER}/tutorial/arrow.png`,
};

export function loadAsteroids(load: Loader): void {
  for (const name of SOUNDS) SoundUtil.loadSound(load, `asteroids-sfx-${name}`, `assets/sound/asteroids/${name}`);
  loadShip(load);
  for (const [key, file] of Object.entries(IMAGES)) load.image(key, `assets/${file}`);
  const folder = `assets/${FOLDER}`;
  load.atlas('asteroids-trail', `${folder}/anim_dottedtrail.png`, `${folder}/anim_dottedtrail.json`);
  load.atlas('asteroids-tutorial-phone-icon', `${folder}/tutorial/phone_icon.png`, `${folder}/tutorial/phone_icon.json`);
  load.sheet('asteroids-tutorial-group', `${folder}/tutorial/group.png`, 1128, 600);
  load.sheet('asteroids-tutorial-player', `${folder}/tutorial/player.png`, 533, 586);
}
