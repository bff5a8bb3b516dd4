/*
 * Centres a ribbon on the group's origin and fits a single line of text to it.
 */
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

/** A ribbon with one line on it, such as COMPLETED. */
export class TextBanner extends Group {
  constructor(game: EngineGame, textString: string) {
    super(game, null);
    const banner = this.add(new Sprite(game, 0, 0, 'banner'));
    banner.anchor.set(0.5);
    // A little above the ribbon's middle: if it is 200 high, the text's middle is 86 below its
    // top, at -14.
    const text = this.add(new Text(game, banner.centerX, banner.top + banner.height * 0.43, textString, {
      fontFamily: Game.DEFAULT_FONT, fontSize: Game.FONT_SIZE_LARGE, fill: Game.TEXT_COLOR_YELLOW, align: 'center',
    }));
    text.anchor.set(0.5);
    // A long text gets smaller here, so that it keeps off the outer tenth on either side.
    TextUtil.scaleDownSingleLineTextToWidth(text, banner.width * 0.8);
    text.setShadow(Game.TEXT_SHADOW_OFFSET_MED_X, Game.TEXT_SHADOW_OFFSET_MED_Y, Game.TEXT_SHADOW_HARD, 0);
  }
}
