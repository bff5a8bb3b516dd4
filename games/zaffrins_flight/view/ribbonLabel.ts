import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';

/** The label of a ribbon that is tapped, anchored at its middle. */
export function ribbonLabel(game: EngineGame, text: string): Text {
  const label = new Text(game, 0, 0, text, { fontFamily: Game.DEFAULT_FONT, fontSize: Game.FONT_SIZE_LARGE, fill: Game.TEXT_BUTTON_COLOR });
  label.setShadow(Game.TEXT_SHADOW_OFFSET_MED_X, Game.TEXT_SHADOW_OFFSET_MED_Y, Game.TEXT_SHADOW_HARD);
  label.anchor.set(0.5);
  return label;
}
