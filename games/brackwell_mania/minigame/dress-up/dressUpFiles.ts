import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { Cache } from 'engine/Cache';
import type { Loader } from 'engine/Loader';
import { loadKit, TIMER_KEYS } from 'games/brackwell_mania/component/kitFiles';
import { Curtain } from 'games/brackwell_mania/component/Curtain';
import { DressUpOptions } from 'games/brackwell_mania/minigame/dress-up/DressUpOptions';

const FOLDER = 'assets/minigame/dress-up/';

const IMAGES: Readonly<Record<string, string>> = {
  'cloud-backplate': `${FOLDER}Cloud_backplate.png`,
  'cloud-particle': `${FOLDER}Cloud_particle.png`,
  grumbo: `${FOLDER}Grumbo_base.png`,
  'assembly-arrow': `${FOLDER}ui/arrow.png`,
  'button-reveal': `${FOLDER}ui/Reveal_btn.png`,
  'correct-tick': `${FOLDER}ui/Results_correct.png`,
  'incorrect-cross': `${FOLDER}ui/Results_incorrect.png`,
  'button-results': `${FOLDER}ui/ToggleItemBtn_Results.png`,
  'button-arms': `${FOLDER}ui/ToggleItemBtn_Arms.png`,
  'button-body': `${FOLDER}ui/ToggleItemBtn_Body.png`,
  'button-face': `${FOLDER}ui/ToggleItemBtn_Face.png`,
  'button-feet': `${FOLDER}ui/ToggleItemBtn_Feet.png`,
  'button-hat': `${FOLDER}ui/ToggleItemBtn_Hat.png`,
  'button-prop': `${FOLDER}ui/ToggleItemBtn_Prop.png`,
  'button-waist': `${FOLDER}ui/ToggleItemBtn_Waist.png`,
  'tutorial-diagram': `${FOLDER}ui/tutorial_diagram.png`,
  infographic: 'assets/dialog/instruction_graphic_grumbo.png',
};

/** Mostly empty pictures, without their ending: what is cut off their borders takes no memory. */
const ATLASES: Readonly<Record<string, string>> = {
  shadow: `${FOLDER}Shadow_Grumbo`,
  'grumbo-blink': `${FOLDER}blink`,
  ...Object.fromEntries(['arms_base', ...DressUpOptions.OPTIONS_MAP.flat()].map((key) => [key, `${FOLDER}${key.split('_')[0]}/${key}`])),
};

const SOUNDS = ['complete', 'countdown_loop', 'toggle'];
const keyOf = (sound: string): string => `grumbo-${sound.replace('_', '-')}`;

export function loadDressUp(load: Loader): void {
  for (const [key, file] of Object.entries(IMAGES)) load.image(key, file);
  for (const [key, file] of Object.entries(ATLASES)) load.atlas(key, `${file}.png`, `${file}.json`);
  load.image('room-bg', 'assets/cutscene/background.jpg');
  for (const sound of SOUNDS) SoundUtil.loadSound(load, keyOf(sound), `assets/sound/grumbo/${sound}`);
  loadKit(load, ...Curtain.KEYS, ...TIMER_KEYS, 'cta-header', 'tiling-bar', 'next-button', 'character-dialog-backplate', 'prompt-arrow',
    'typewriter_loop', 'snd_ui_click');
}

export function forgetDressUp(cache: Cache): void {
  for (const key of [...Object.keys(IMAGES), ...Object.keys(ATLASES), ...TIMER_KEYS, ...SOUNDS.map(keyOf)]) cache.remove(key);
}
