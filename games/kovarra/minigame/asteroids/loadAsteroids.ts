/*
 * Registers the sounds, pictures and animations of the asteroids game with the loader, under the
 * keys by which sprites later ask for them. Fixed tables map keys to files or frames,
 * loadAsteroids walks through them, and loadShip adds what the ship needs. The keys are the only
 * link to the drawing code: Lane and the effects name them as plain strings, so a key renamed here
 * has to change there too.
 */
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { Loader } from 'engine/Loader';
import { loadShip } from 'games/kovarra/component/ship/loadShip';

/**
 * Each name serves in both key and path: 'shield-down' becomes the key 'asteroids-sfx-shield-down'
 * and the path 'assets/sound/asteroids/shield-down', without a file extension.
 */
const SOUNDS = ['collect-fuel', 'game-start', 'hit-asteroid-0', 'hit-asteroid-1', 'hit-asteroid-2', 'shield-down'];
const FOLDER = 'minigame/asteroids';
/**
 * Paths start below assets/, and some lead out of this game's folder: 'asteroids-overlay' is
 * loaded from assets/common/overlay.png.
 */
const IMAGES: Readonly<Record<string, string>> = {
  'asteroids-background': `${FOLDER}/asteroids_bg.jpg`,
  'asteroids-grid': `${FOLDER}/grid.png`,
  'asteroids-overlay': 'common/overlay.png',
  'asteroids-topui': 'common/frame-header.png',
  'asteroids-crew': `${FOLDER}/crew_window.png`,
  'eb-instruction-panel': 'minigame/energy-ball/eb-instruction-panel.jpg',
  'asteroids-tutorial-topbar': `${FOLDER}/tutorial/top_bar.png`,
  'asteroids-tutorial-bottombar': `${FOLDER}/tutorial/bottom_bar.png`,
  'asteroids-tutorial-pause-glow': `${FOLDER}/tutorial/pause_glow.png`,
};
/** What flies about, all in one file, since old phones take long to change from one file to another in every frame. */
const PIECES: Readonly<Record<string, string>> = {
  'asteroid-incoming-alert': 'incoming',
  'asteroids-pickup': 'pickup',
  'ship-shield': 'shield',
  'asteroids-lane': 'lanes',
  'asteroids-streak': 'streak',
  'asteroids-ast1': 'asteroid1',
  'asteroids-ast2': 'asteroid2',
  'asteroids-ast3': 'asteroid3',
  'asteroids-ast4': 'asteroid4',
  'asteroids-fuelcell-scanner': 'scanner',
  'asteroid-collision': 'asteroid_collision',
  'fuelcell-collision': 'fuelcell_collision',
  fingerprint: 'fingerprint',
  'asteroids-tutorial-arrow': 'arrow',
};

export function loadAsteroids(load: Loader): void {
  for (const name of SOUNDS) SoundUtil.loadSound(load, `asteroids-sfx-${name}`, `assets/sound/asteroids/${name}`);
  loadShip(load);
  for (const [key, file] of Object.entries(IMAGES)) load.image(key, `assets/${file}`);
  const folder = `assets/${FOLDER}`;
  // Every piece passes the same picture and JSON file and differs only in key and frame name:
  // Lane's 'asteroid-incoming-alert' is the frame 'incoming'.
  for (const [key, name] of Object.entries(PIECES)) load.frame(key, `${folder}/pieces.png`, `${folder}/pieces.json`, name);
  load.atlas('asteroids-trail', `${folder}/anim_dottedtrail.png`, `${folder}/anim_dottedtrail.json`);
  load.atlas('asteroids-tutorial-phone-icon', `${folder}/tutorial/phone_icon.png`, `${folder}/tutorial/phone_icon.json`);
  load.sheet('asteroids-tutorial-group', `${folder}/tutorial/group.png`, 1128, 600);
  load.sheet('asteroids-tutorial-player', `${folder}/tutorial/player.png`, 533, 586);
}
