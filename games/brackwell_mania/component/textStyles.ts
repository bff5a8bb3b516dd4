import type { TextStyle } from 'engine/display/Text';
import { Game } from 'games/brackwell_mania/Game';

/** The look of a plain text, in pixels. */
export const plainText = (fontSize = Game.FONT_SIZE_MEDIUM): TextStyle => ({
  fontFamily: Game.DEFAULT_FONT, fontSize, fill: Game.TEXT_COLOR_WHITE, align: 'center',
});
