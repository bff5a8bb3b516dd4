/*
 * Stretches a background to the screen's width and centres a wrapped title on it, whose words can
 * be replaced later through the text setter.
 */
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

/** A title across the top of a screen. It takes the presses on it. */
export class HeaderBar extends Group {
  private readonly textField: Text;

  /** The size in pixels. */
  constructor(game: EngineGame, text: string, fontSize = 60) {
    super(game);
    const background = this.add(new Sprite(game, 0, 0, 'cta-header'));
    background.inputEnabled = true;
    // Scaled before the title is made, because the title's place and wrap width are taken from the
    // scaled size: 1000 wide, it wraps at 450 around 500.
    scaleToSingleBound(background, game.width);
    this.textField = this.add(new Text(game, background.width / 2, background.height * 0.45, text, {
      fontFamily: Game.CARNIVAL_FONT,
      fontSize,
      fill: Game.TEXT_COLOR_CREAM,
      stroke: Game.TEXT_COLOR_PINK,
      strokeThickness: Game.TEXT_STROKE_THICKNESS_LARGE,
      align: 'center',
      wrapWidth: background.width * 0.45,
    }));
    this.textField.anchor.set(0.5);
    this.textField.fixedSize = true;
  }

  set text(value: string) {
    // Style and wrap width stay as the constructor set them.
    this.textField.text = value;
  }
}
