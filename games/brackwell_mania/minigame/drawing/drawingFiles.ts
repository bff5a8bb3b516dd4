/*
 * Lists the pictures and the sound of the drawing game, under the keys by which its screen, its
 * buttons and its paper ask for them.
 */
import { OwnFiles } from 'games/brackwell_mania/component/OwnFiles';

const FOLDER = 'minigame/drawing';

export const drawingFiles = new OwnFiles({
  images: {
    'drawing-background': `${FOLDER}/Drawing_BG.jpg`,
    'drawing-instruction-back': `${FOLDER}/DrawingInstructionPanel.png`,
    'drawing-draw-area': `${FOLDER}/DrawingArea.png`,
    'drawing-draw-area-back': `${FOLDER}/DrawingAreaBack.jpg`,
    'drawing-stamp': `${FOLDER}/stamp.png`,
    'button-clear': `${FOLDER}/Bigbtn_clear_btn.png`,
  },
  sounds: { drawing_loop: 'maribet/drawing_loop' },
});
