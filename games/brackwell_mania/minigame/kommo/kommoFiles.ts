/*
 * Queues the pictures, the walking figure's atlas and the sounds of the supply drop on the loader
 * it is given, together with what the button prompt needs. Two tables pair each cache key with a
 * file name, so a plain picture or sound is added by one more entry.
 */
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { Loader } from 'engine/Loader';
import { ButtonPressTutorialPrompt } from 'games/brackwell_mania/minigame/hurlwing/ButtonPressTutorialPrompt';

const FOLDER = 'assets/minigame/kommo';
/**
 * The key is what display code asks for, as KommoGameTimerPanel does with 'kommo-timerbox'. Change
 * a key here and in its users together; the file name matters only here.
 */
const IMAGES = {
  'kommo-background': 'Army_Main_background.jpg',
  'radio-base': 'radio_button_base.png',
  'radio-btn': 'radio_btn_blank.png',
  'radio-btn-arrow': 'radio_btn_arrow.png',
  'radio-btn-glow': 'radio_btn_glow.png',
  'radio-btn-spark': 'radio_btn_spark.png',
  'tutorial-kommo': 'tutorial_kommo.png',
  'tutorial-walkie-talkie': 'tutorial_walkie_talkies.png',
  'correct-icon': 'ArmyPopup_success_ico.png',
  'incorrect-icon': 'ArmyPopup_failure_ico.png',
  'correct-icon-wheel': 'ArmyPopup_wheel_success.png',
  'incorrect-icon-wheel': 'ArmyPopup_wheel_failure.png',
  'correct-icon-background': 'ArmyPopup_successframe_default.png',
  'incorrect-icon-background': 'ArmyPopup_failureframe.png',
  'kommo-supply-crate': 'SupplyCrate_default.png',
  'kommo-supply-crate-shadow': 'SupplyCrate_shadow.png',
  'crate-icon': 'crate_icon.png',
  'timer-bar-back': 'Kommo_dropbar_back.png',
  'timer-bar-front': 'Kommo_dropbar_bar.png',
  'kommo-timerbox': 'kommo_timerbox.png',
};
/**
 * The names carry no file extension, unlike the pictures: SoundUtil.loadSound is handed the bare
 * path.
 */
const SOUNDS = {
  'kommo-move': 'kommo_move',
  'tick-correct': 'tick_correct',
  'tick-incorrect': 'tick_incorrect',
  'crate-fall-correct': 'crate_fall_correct',
};

/** All that only the supply drop shows and plays. It stays for the next time. */
export function loadSupplyDrop(load: Loader): void {
  for (const [key, file] of Object.entries(IMAGES)) load.image(key, `${FOLDER}/${file}`);
  // An atlas needs two files, the picture and the JSON that describes its frames, so it can't sit
  // in IMAGES. KommoSprite builds its walk on this key.
  load.atlas('army-man', `${FOLDER}/ArmyMan_walk.png`, `${FOLDER}/ArmyMan_walk.json`);
  for (const [key, file] of Object.entries(SOUNDS)) SoundUtil.loadSound(load, key, `assets/sound/kommo/${file}`);
  ButtonPressTutorialPrompt.preload(load);
}
