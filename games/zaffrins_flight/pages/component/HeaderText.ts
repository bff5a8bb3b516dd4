/*
 * Sets the first character of a title large on a square picture and the rest beside it in smaller
 * type. Sizes follow from the screen's width, and the square is sized first because both texts
 * take their places from its edges.
 */
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';

const SQUARE = 0.16;
const REST_WIDTH = 0.43;

/** A title with a drop cap. Its origin is the top left corner of the drop cap's square. */
export class HeaderText extends Group {
  constructor(game: EngineGame, pageTypeTitle: string, headerGraphic = 'header-graphic') {
    super(game, null);
    const { width } = game;
    const square = this.add(new Sprite(game, 0, 0, headerGraphic));
    square.width = square.height = width * SQUARE;

    const style = { fontFamily: Game.DEFAULT_FONT, fill: Game.TEXT_COLOR_RED };
    // An empty title gives two empty texts here, not an error, since slice accepts it.
    const cap = this.add(new Text(game, 0, 0, pageTypeTitle.slice(0, 1), {
      ...style,
      fontSize: TextUtil.getFontSize(width, 70),
      stroke: Game.TEXT_STROKE_COLOR,
      strokeThickness: Game.TEXT_STROKE_THICKNESS,
    }));
    cap.setShadow(Game.TEXT_SHADOW_OFFSET_SMALL_X, Game.TEXT_SHADOW_OFFSET_SMALL_Y, Game.TEXT_SHADOW_SOFT);
    cap.centerX = square.centerX;
    cap.centerY = square.centerY;

    // On a screen 1000 wide the square takes 160 and this text wraps at 430, so the header stays
    // within 590.
    const rest = this.add(new Text(game, 0, 0, pageTypeTitle.slice(1), {
      ...style,
      fontSize: TextUtil.getFontSize(width, 30),
      wrapWidth: width * REST_WIDTH,
      lineSpacing: -15,
    }));
    rest.left = square.right;
    rest.top = square.top + square.height * 0.3;
  }
}
