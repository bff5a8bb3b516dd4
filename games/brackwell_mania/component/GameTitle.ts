/*
 * Builds a plate centred on the group's place and lays two lines of localized text on it, both
 * placed in shares of the plate's size, so that they follow the screen's size with it.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

/** The plate with a minigame's name, below that of the character whose game it is. Its place is its middle. */
export class GameTitle extends Group {
  constructor(game: EngineGame, characterKey: string, titleKey: string) {
    super(game, null);
    const plate = this.add(new Sprite(game, 0, 0, 'title-backplate'));
    plate.anchor.set(0.5);
    plate.width = game.width * 0.55;
    plate.height = game.height * 0.2;
    const { width, height, top } = plate;

    // The plate's top is negative, as its anchor is its middle: with a height of 200 this line is
    // centred at -65 and the title at 15.
    this.addText(characterKey, top + height * 0.175, {
      fontFamily: Game.LOBSTER_FONT, fontStyle: 'italic', fontSize: Game.FONT_SIZE_MEDIUM, strokeThickness: Game.TEXT_STROKE_THICKNESS_LARGE,
    });
    const title = this.addText(titleKey, top + height * 0.575, {
      fontFamily: Game.CARNIVAL_FONT,
      fontSize: Game.FONT_SIZE_LARGE,
      strokeThickness: Game.TEXT_STROKE_THICKNESS_HUMONGOUS,
      align: 'center',
      wrapWidth: width * 0.8,
      lineSpacing: -0.3 * Game.FONT_SIZE_LARGE,
    });
    title.setShadow(Game.TEXT_SHADOW_OFFSET_MED_X, Game.TEXT_SHADOW_OFFSET_MED_Y, Game.TEXT_SHADOW_SOFT, 0);
    // Comes after wrapping, as only then is the number of lines, and with it the height, known.
    scaleToBounds(title, width * 0.75, height * 0.75);
  }

  private addText(key: string, y: number, style: TextStyle): Text {
    // The style is spread last, so a caller's fill or stroke would win over these.
    const text = this.add(new Text(this.game, 0, y, LocalizationManager.Instance.text(key), { fill: '#FDF0BA', stroke: '#AF1A3C', ...style }));
    text.anchor.set(0.5);
    return text;
  }
}
