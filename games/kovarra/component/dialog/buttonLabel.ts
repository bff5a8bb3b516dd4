import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Game } from 'games/kovarra/Game';

/** The label of a picture that is pressed, centred on it. Presses go through it. */
export function buttonLabel(game: EngineGame, button: DisplayObject, label: string): Text {
  const text = new Text(game, button.centerX, button.centerY, label, {
    ...Game.DEFAULT_FONT_STYLE,
    fontSize: Game.FONT_SIZE_LARGE,
    strokeThickness: Game.DEFAULT_STROKE_THICKNESS,
    align: 'center',
  });
  text.setShadow(2, 2, Game.DEFAULT_FONT_STROKE, 2, 'stroke');
  text.anchor.set(0.5);
  text.fixedSize = true;
  return text;
}
