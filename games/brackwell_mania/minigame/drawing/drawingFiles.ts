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
    'button-big-backplate': 'title/button-big-backplate.png',
    'button-big-frame': 'title/button-big-frame.png',
    'button-green-next': 'title/button-green-next.png',
    'timerbar-timer': 'common/timerbar-timer.png',
    'timerbar-frame-tile': 'common/timerbar-frame-tile.png',
  },
  sheets: { 'timerbar-icon': ['common/timerbar-icon.png', 104, 114] },
  sounds: { drawing_loop: 'maribet/drawing_loop' },
});
