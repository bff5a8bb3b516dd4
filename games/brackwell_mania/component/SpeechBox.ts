import { TypewriterText } from 'corvail-common/component/text/TypewriterText';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

const LETTER_MS = 15;
const TEXT_POINTS = 35;
const WRAP = 0.94;
const NAME_POINTS = 36;

/** The board along the lower edge of a story: what a character says is typed on it, under the character's name. */
export class SpeechBox extends Group {
  readonly text: TypewriterText;
  private readonly nameText: Text;
  private readonly boardHeight: number;

  constructor(game: EngineGame) {
    super(game, null);
    const { width, height } = game;
    const top = this.add(new Sprite(game, 0, 0, 'cut-scene-text-box-top'));
    scaleToSingleBound(top, width);
    const middle = this.add(new Sprite(game, 0, 0, 'cut-scene-text-box-middle'));
    middle.width = width;
    middle.height = height * 0.37;
    middle.top = top.bottom;
    this.boardHeight = middle.bottom;

    this.text = this.add(new TypewriterText(game, width * 0.03, middle.top, '', {
      fontFamily: Game.DEFAULT_FONT,
      fontSize: TextUtil.getFontSize(width, TEXT_POINTS),
      fill: Game.TEXT_COLOR_WHITE,
      wrapWidth: width * WRAP,
    }));
    this.text.setShadow(Game.TEXT_SHADOW_OFFSET_MED_X, Game.TEXT_SHADOW_OFFSET_MED_Y, Game.TEXT_SHADOW_DIAG, 0);
    // Both by the width: the board's height differs from phone to phone, the plate on it doesn't.
    this.nameText = this.add(new Text(game, width * 0.18, width * 0.14, '', {
      fontFamily: Game.CARNIVAL_FONT,
      fill: Game.TEXT_COLOR_CHAR_FILL,
      stroke: Game.TEXT_COLOR_CHAR_STROKE,
      strokeThickness: width * 0.01,
    }));
    this.nameText.anchor.set(0.5);
  }

  /** Also wipes off what the last one said. */
  set speaker(name: string) {
    this.nameText.text = name;
    this.nameText.fontSize = TextUtil.getFontSize(this.game.width, NAME_POINTS);
    TextUtil.scaleDownSingleLineTextToWidth(this.nameText, this.game.width * 0.28);
    this.text.text = '';
  }

  /**
   * Until the words stand there. They take up at most that share of the board and end above the given place; a press on
   * the target shows them at once.
   */
  async write(words: string, heightShare: number, lowest: number, target: DisplayObject, cancel?: EngineSignal): Promise<void> {
    const { width } = this.game;
    this.text.text = words;
    this.text.fontSize = TextUtil.getFontSize(width, TEXT_POINTS);
    TextUtil.fitLines(this.text, width * WRAP, Math.min(this.boardHeight * heightShare, lowest - this.y - this.text.y));
    await this.text.typewriter(LETTER_MS, 'typewriter_loop', target, cancel);
  }
}
