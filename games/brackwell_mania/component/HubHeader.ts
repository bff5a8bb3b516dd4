/*
 * Lays one line of text on a panel as wide as the screen and shrinks the line if it is too long.
 */
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

/** Says at the top of the hub what there is to do. */
export class HubHeader extends Group {
  constructor(game: EngineGame, text: string) {
    super(game);
    const panel = this.add(new Sprite(game, 0, 0, 'hub-header-panel'));
    scaleToSingleBound(panel, game.width);
    const { width, height } = panel;
    const line = this.add(new Text(game, width * 0.15, height * 0.375, text, {
      fontFamily: Game.DEFAULT_FONT, fontSize: Game.FONT_SIZE_LARGE, fill: Game.TEXT_COLOR_WHITE,
    }));
    line.setShadow(Game.TEXT_SHADOW_OFFSET_SMALL_X, Game.TEXT_SHADOW_OFFSET_SMALL_Y, Game.TEXT_SHADOW_HARD, 0);
    // Anchored at its left end, the line keeps its start when it is scaled down: on a panel 1000
    // wide it begins at 150 and ends at 750 at the latest.
    line.anchor.set(0, 0.5);
    TextUtil.scaleDownSingleLineTextToWidth(line, width * 0.6);
  }
}
