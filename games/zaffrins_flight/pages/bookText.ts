import { TextUtil } from 'corvail-common/util/TextUtil';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';

export interface BookTextOptions {
  /** A design size, which the screen's width turns into pixels. */
  size: number;
  color?: string;
  /** Where lines are broken; 0 for one line. */
  wrap?: number;
  outlined?: boolean;
  shadowed?: boolean;
}

/** A centred text in the book's face, not yet added to anything. */
export function bookText(game: EngineGame, text: string, options: BookTextOptions): Text {
  const { size, color = Game.TEXT_COLOR, wrap = 0, outlined = false, shadowed = false } = options;
  const made = new Text(game, 0, 0, text, {
    fontFamily: Game.DEFAULT_FONT,
    fontSize: TextUtil.getFontSize(game.width, size),
    fill: color,
    align: 'center',
    wrapWidth: wrap,
  });
  if (outlined) made.setStyle({ stroke: Game.TEXT_STROKE_COLOR, strokeThickness: Game.TEXT_STROKE_THICKNESS });
  if (shadowed) made.setShadow(Game.TEXT_SHADOW_OFFSET_MED_X, Game.TEXT_SHADOW_OFFSET_MED_Y, Game.TEXT_SHADOW_SOFT, 1);
  return made;
}

/** Ties two short words at the end of a paragraph, so that the last one isn't alone on its line. */
export const tieShortEnd = (text: string): string => text.replace(/\b(\S{1,4}) (\S{1,6})$/gm, '$1\u00a0$2');
