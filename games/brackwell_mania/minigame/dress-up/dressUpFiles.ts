/*
 * Maps the picture and sound keys of the dress-up game to their paths, in one OwnFiles object. The
 * clothes are not listed by hand: their entries are derived from DressUpOptions.OPTIONS_MAP, so a
 * new option there also needs its atlas in the matching folder.
 */
import { OwnFiles } from 'games/brackwell_mania/component/OwnFiles';
import { DressUpOptions } from 'games/brackwell_mania/minigame/dress-up/DressUpOptions';

/**
 * The infographic and the sounds lie outside it and spell out their own paths.
 */
const FOLDER = 'minigame/dress-up';

/**
 * For the clothes, the part of a key before its first underscore names the subfolder: 'arms_base'
 * becomes minigame/dress-up/arms/arms_base. A key without an underscore would be its own folder
 * name.
 */
export const dressUpFiles = new OwnFiles({
  images: {
    'cloud-backplate': `${FOLDER}/Cloud_backplate.png`,
    'cloud-particle': `${FOLDER}/Cloud_particle.png`,
    grumbo: `${FOLDER}/Grumbo_base.png`,
    'assembly-arrow': `${FOLDER}/ui/arrow.png`,
    'button-reveal': `${FOLDER}/ui/Reveal_btn.png`,
    'correct-tick': `${FOLDER}/ui/Results_correct.png`,
    'incorrect-cross': `${FOLDER}/ui/Results_incorrect.png`,
    'button-results': `${FOLDER}/ui/ToggleItemBtn_Results.png`,
    'button-arms': `${FOLDER}/ui/ToggleItemBtn_Arms.png`,
    'button-body': `${FOLDER}/ui/ToggleItemBtn_Body.png`,
    'button-face': `${FOLDER}/ui/ToggleItemBtn_Face.png`,
    'button-feet': `${FOLDER}/ui/ToggleItemBtn_Feet.png`,
    'button-hat': `${FOLDER}/ui/ToggleItemBtn_Hat.png`,
    'button-prop': `${FOLDER}/ui/ToggleItemBtn_Prop.png`,
    'button-waist': `${FOLDER}/ui/ToggleItemBtn_Waist.png`,
    'tutorial-diagram': `${FOLDER}/ui/tutorial_diagram.png`,
    infographic: 'dialog/instruction_graphic_grumbo.png',
  },
  // Mostly empty pictures: what is cut off their borders takes no memory.
  atlases: {
    shadow: `${FOLDER}/Shadow_Grumbo`,
    'grumbo-blink': `${FOLDER}/blink`,
    ...Object.fromEntries(['arms_base', ...DressUpOptions.OPTIONS_MAP.flat()].map((key) => [key, `${FOLDER}/${key.split('_')[0]}/${key}`])),
  },
  sounds: {
    'grumbo-complete': 'grumbo/complete',
    'grumbo-countdown-loop': 'grumbo/countdown_loop',
    'grumbo-toggle': 'grumbo/toggle',
  },
});
