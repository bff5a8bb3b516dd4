import { TextUtil } from 'corvail-common/util/TextUtil';
import type { Text, TextStyle } from 'engine/display/Text';
import { CutsceneScreen } from 'games/kovarra/component/CutsceneScreen';
import { Game } from 'games/kovarra/Game';

/** A page of the story's end, left by NEXT. */
export abstract class OutroPage extends CutsceneScreen {
  /** In the middle, as large as the style says but no taller than that share of the screen. Its owner sets its height. */
  protected addLine(text: string, tallest: number, style: TextStyle = {}): Text {
    const { width, height } = this.game;
    const line = this.addText(text, { strokeThickness: Game.FONT_STROKE_SMALL, wrapWidth: width * 0.9, ...style });
    TextUtil.scaleDownTextToHeight(line, height * tallest);
    // A long name has no place to break.
    TextUtil.scaleDownSingleLineTextToWidth(line, width * 0.95);
    TextUtil.evenOutLines(line, line.wrapWidth);
    line.x = width / 2;
    return line;
  }

  /** Gives its upper edge. */
  protected addNext(): number {
    const button = this.addArrowButton();
    button.x = this.game.width * 0.8;
    button.y = this.game.height * 0.9;
    return button.top;
  }
}
