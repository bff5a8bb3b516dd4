import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

/** Leads to the installation. A tap is its `events.onChildPress`; its owner slides it in and out. */
export class HubFooter extends Group {
  /** The icon may rise above it. */
  readonly panel: Sprite;

  constructor(game: EngineGame, imageTag: string, textString: string) {
    super(game);
    const panel = (this.panel = this.add(new Sprite(game, 0, 0, 'hub-footer-panel')));
    scaleToSingleBound(panel, game.width);
    const icon = this.add(new Sprite(game, 0, 0, imageTag));
    icon.scale.set(panel.scale.x, panel.scale.y);
    icon.bottom = panel.bottom;
    for (const part of [panel, icon]) {
      part.inputEnabled = true;
      part.pixelPerfect = true;
    }
    const text = this.add(new Text(game, panel.width * 0.64, panel.height * 0.6, textString, {
      fontFamily: Game.DEFAULT_FONT,
      fontSize: Game.FONT_SIZE_MEDIUM,
      fill: Game.TEXT_COLOR_WHITE,
      align: 'center',
      lineSpacing: -0.2 * Game.FONT_SIZE_MEDIUM,
    }));
    text.setShadow(Game.TEXT_SHADOW_OFFSET_SMALL_X, Game.TEXT_SHADOW_OFFSET_SMALL_Y, Game.TEXT_SHADOW_HARD, 0);
    text.anchor.set(0.5);
    TextUtil.evenOutLines(text, panel.width * 0.65);
  }
}
