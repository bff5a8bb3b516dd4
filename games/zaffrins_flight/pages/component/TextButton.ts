/*
 * Builds a button from a picture and a label that share one middle. It adds no handler of its own,
 * so a press has no effect until an owner listens.
 */
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';

const LABEL_WIDTH = 0.85;

/** A picture with a label, around its origin. Owners hear the picture's presses as those of a child. */
export class TextButton extends Group {
  readonly image: Sprite;

  constructor(game: EngineGame, text: string, buttonKey = 'option-button-medium', buttonFrame = 0, fontSize = Game.FONT_SIZE_MEDIUM) {
    super(game, null);
    this.image = this.add(new Sprite(game, 0, 0, buttonKey, buttonFrame));
    this.image.anchor.set(0.5);
    this.image.inputEnabled = true;

    // The wrap width is taken from the picture once: 400 wide gives lines of 340. Scaling the
    // picture alone later doesn't break the lines anew.
    const label = this.add(new Text(game, 0, 0, text, {
      fontFamily: Game.DEFAULT_FONT,
      fontSize,
      fill: Game.TEXT_COLOR_YELLOW,
      align: 'center',
      wrapWidth: this.image.width * LABEL_WIDTH,
    }));
    label.anchor.set(0.5);
  }
}
