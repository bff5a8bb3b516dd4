import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

const HEIGHT = 0.225;
const WRAP = 0.6;
/** Inside the plate's frame, in shares of the panel's height. */
const PLATE_HEIGHT = 0.38;
const PLATE_BOTTOM = 0.725;

/** Across the top of the screen, with a plate that says what to do. */
export class TopPanel extends Group {
  private readonly panel: Sprite;
  private readonly label: Text;

  /** `middle`: of a text that leaves room below itself, in shares of the panel's height; `lineSpacing`: in shares of the font size. */
  constructor(game: EngineGame, text: string, private readonly middle = 0.57, lineSpacing = -0.2) {
    super(game, null);
    this.panel = this.add(new Sprite(game, 0, 0, 'ui-top-panel'));
    this.panel.width = game.width;
    this.panel.height = game.height * HEIGHT;
    this.label = this.add(new Text(game, game.width / 2, 0, '', {
      fontFamily: Game.DEFAULT_FONT,
      fill: Game.TEXT_COLOR_WHITE,
      align: 'center',
      lineSpacing: lineSpacing * Game.FONT_SIZE_MEDIUM,
    }));
    this.label.setShadow(Game.TEXT_SHADOW_OFFSET_SMALL_X, Game.TEXT_SHADOW_OFFSET_SMALL_Y, Game.TEXT_SHADOW_DIAG, 0);
    this.label.anchor.set(0.5);
    this.text = text;
  }

  set text(value: string) {
    this.label.text = value;
    this.label.fontSize = Game.FONT_SIZE_MEDIUM;
    const { width, height } = this.panel;
    TextUtil.fitLines(this.label, width * WRAP, height * PLATE_HEIGHT);
    this.label.y = Math.min(height * this.middle, height * PLATE_BOTTOM - this.label.height / 2);
  }
}
