/*
 * Knows the file behind each key of the shared pieces and queues those a screen asks for. A screen
 * passes single keys or the ready-made lists to loadKit, which looks up each key's table and calls
 * the loader's method for that kind. Nothing is loaded until the caller starts the loader. The key
 * type comes from the tables themselves, so a new entry can be used at once and a misspelt key
 * doesn't compile.
 */
import type { Loader } from 'engine/Loader';

/** What the dialogs, bars and buttons show, by its key. Each screen queues what its pieces need. */
const IMAGES = {
  'tiling-bar': 'common/CTAbar_tilingbg',
  'cta-header': 'dialog/cta_header',
  'next-button': 'common/next-button',
  phone: 'common/phone',
  'left-figure': 'common/left_figure',
  'right-figure': 'common/right_figure',
  'face-to-face': 'common/face-to-face',
  'timer-icon': 'common/timer-icon',
  'timerbar-frame-tile': 'common/timerbar-frame-tile',
  'timerbar-timer': 'common/timerbar-timer',
  'progress-bar': 'common/progress-bar',
  'progress-bar-fill': 'common/progress-bar-fill',
  'button-big-backplate': 'title/button-big-backplate',
  'button-big-frame': 'title/button-big-frame',
  'button-green-next': 'title/button-green-next',
  'button-green-home': 'title/button-green-home',
  'button-orange-replay': 'title/button-orange-replay',
  'button-green-fire': 'poster/installation/button-fire',
  'button-back': 'title/button-back',
  'instruction-dialog-backplate-top': 'dialog/CTA_dialog_top',
  'instruction-dialog-backplate-mid': 'dialog/CTA_dialog_mid',
  'instruction-dialog-backplate-btm-noprompt': 'dialog/CTA_dialog_btm_noprompt',
  'character-dialog-backplate': 'dialog/character_dialog_backplate',
  'character-dialog-corlin': 'dialog/character_dialog_corlin',
  'character-dialog-grumbo': 'dialog/character_dialog_grumbo',
  'character-dialog-kommo': 'dialog/character_dialog_kommo',
  'character-dialog-maribet': 'dialog/character_dialog_maribet',
  'character-dialog-porcell': 'dialog/character_dialog_porcell',
  'character-dialog-tavvi': 'dialog/character_dialog_tavvi',
  'character-dialog-zorbo': 'dialog/character_dialog_zorbo',
  'banner-header': 'common/midway-header',
  'banner-footer': 'common/midway-footer',
  'big-btn-left-clean': 'dialog/BigBtn_left_clean',
  'big-btn-right-clean': 'dialog/BigBtn_right_clean',
  'big-btn-left-neutral': 'dialog/BigBtn_left_neutral',
  'big-btn-right-neutral': 'dialog/BigBtn_right_neutral',
  'snatch-radialfx': 'minigame/corlin/snatch_radialfx',
  'snatch-star-pink': 'minigame/corlin/star_pink',
  'snatch-star-blue': 'minigame/corlin/star_blue',
  'snatch-star-green': 'minigame/corlin/star_green',
  'cta-curtain': 'common/cta-curtain',
  'hub-footer-panel': 'hub/hub-footer-panel',
  'poster-icon': 'hub/poster-icon',
  'jail-icon': 'hub/jail-icon',
  'poster-room-wayfind': 'hub/poster-room-wayfind',
  'jail-wayfind': 'hub/jail-wayfind',
  'ui-top-panel': 'common/ui-top-panel',
  'ui-bottom-panel': 'common/ui-bottom-panel.jpg',
  arrow_large: 'common/arrow_large',
  'generic-header': 'common/generic-header',
  logo: 'common/logo',
  'close-game-btn': 'common/exit-button',
  'cut-scene-lights-back': 'cutscene/lights_back',
  'cut-scene-lights-front': 'cutscene/lights_front',
  'cut-scene-lights-strip': 'cutscene/lights_strip',
  'cut-scene-text-box-top': 'cutscene/textbox_top',
  'cut-scene-text-box-middle': 'cutscene/textbox_middle',
} as const;

/**
 * Path, then the width and height of one frame in pixels. The path has no ending, because loadKit
 * always adds .png here.
 */
const SHEETS = {
  'timerbar-icon': ['common/timerbar-icon', 104, 114],
  'big-btn-lights': ['dialog/bigbtn_lights', 635, 640],
  'prompt-arrow': ['dialog/prompt-arrow', 180, 170],
} as const;

/** One press, its opposite, and a line that is typed, each in two encodings. */
const SOUNDS = {
  snd_ui_click: ['ui/ui_click.m4a', 'ui_click.ogg'],
  snd_back: ['ui/back.m4a', 'back.ogg'],
  typewriter_loop: ['ui/typewriter_loop.m4a', 'ui/typewriter_loop.ogg'],
} as const;

/**
 * A key may stand in one table only: loadKit looks through images first, then sheets, and would
 * never reach a second entry of the same name.
 */
export type KitKey = keyof typeof IMAGES | keyof typeof SHEETS | keyof typeof SOUNDS;

/**
 * Also narrows the type: once images and sheets are ruled out, the compiler knows that the key
 * belongs to a sound.
 */
const has = <T extends object>(table: T, key: PropertyKey): key is keyof T => key in table;

/**
 * Only queues, in the order given. A key passed twice is handed to the loader twice, so lists that
 * overlap rely on how it treats repeats.
 */
export function loadKit(load: Loader, ...keys: KitKey[]): void {
  for (const key of keys) {
    if (has(IMAGES, key)) {
      const file = IMAGES[key];
      // A dot anywhere in the path means that the ending is already there:
      // 'common/ui-bottom-panel.jpg' stays as it is, while 'common/phone' becomes
      // 'assets/common/phone.png'. A folder with a dot in its name would therefore lose the .png.
      load.image(key, `assets/${file.includes('.') ? file : `${file}.png`}`);
    } else if (has(SHEETS, key)) {
      const [file, width, height] = SHEETS[key];
      load.sheet(key, `assets/${file}.png`, width, height);
    } else {
      // Hands over both encodings under one key, so that the phone can get the one it plays:
      // snd_back becomes 'assets/sound/ui/back.m4a' and 'assets/sound/back.ogg'.
      load.sound(key, SOUNDS[key].map((file) => `assets/sound/${file}`));
    }
  }
}

/** For the pieces that nearly every minigame has. */
export const DIALOG_KEYS: readonly KitKey[] = [
  'instruction-dialog-backplate-top', 'instruction-dialog-backplate-mid', 'instruction-dialog-backplate-btm-noprompt',
];
/**
 * Contains the dialog's three parts already, so a screen with a confirmation needn't pass
 * DIALOG_KEYS as well.
 */
export const CONFIRMATION_KEYS: readonly KitKey[] = [...DIALOG_KEYS, 'banner-header', 'banner-footer', 'big-btn-lights'];
export const PASS_KEYS: readonly KitKey[] = ['tiling-bar', 'next-button', 'phone', 'left-figure', 'right-figure'];
/**
 * Two images and a sheet: a list may mix the kinds, as loadKit sorts out each key by itself. The
 * key 'timer-icon' is a different picture and isn't included.
 */
export const TIMER_KEYS: readonly KitKey[] = ['timerbar-frame-tile', 'timerbar-timer', 'timerbar-icon'];
export const FOOTLIGHTS_KEYS: readonly KitKey[] = [
  'cut-scene-lights-back', 'cut-scene-lights-front', 'cut-scene-lights-strip', 'prompt-arrow',
];
export const SNATCH_KEYS: readonly KitKey[] = ['snatch-radialfx', 'snatch-star-pink', 'snatch-star-blue', 'snatch-star-green'];
