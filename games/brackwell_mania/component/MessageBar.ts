import { TextUtil } from 'corvail-common/util/TextUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Text, type TextStyle } from 'engine/display/Text';
import { TileSprite } from 'engine/display/TileSprite';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

/** As a share of the screen's width. */
const WRAP = 0.96;
/** On top of the font's own distance between lines, as a share of its size. */
const LINE_SPACING = -0.3;

const barText = (fontSize: number): TextStyle => ({
  fontFamily: Game.DEFAULT_FONT,
  fontSize,
  fill: Game.TEXT_COLOR_WHITE,
  stroke: Game.TEXT_COLOR_BLUE,
  strokeThickness: Game.TEXT_STROKE_THICKNESS_HUMONGOUS,
  align: 'center',
});

/** Runs along the bar towards its start. Presses go through it. */
function runningBackground(game: EngineGame, length: number, thickness: number): TileSprite {
  const tiles = new TileSprite(game, 0, 0, length, thickness, 'tiling-bar');
  const scale = thickness / tiles.tileHeight;
  tiles.tileScale.set(scale, scale);
  tiles.autoScroll(-game.width * 0.25, 0);
  return tiles;
}

/** A band across the screen that says what to do. A text that had to shrink stays small until its size is set again. */
export class MessageBar extends Group {
  readonly tilingBackground: TileSprite;
  readonly instructionText: Text;
  private readonly thickness: number;

  /** The size in points. */
  constructor(game: EngineGame, text = '', fontSize = 40) {
    super(game);
    const { width, height } = game;
    this.thickness = height * 0.15;
    this.tilingBackground = this.add(runningBackground(game, width, this.thickness));
    this.instructionText = this.add(new Text(game, width / 2, this.thickness * 0.48, text, barText(TextUtil.getFontSize(width, fontSize))));
    this.instructionText.anchor.set(0.5);
    this.fit();
  }

  set text(value: string) {
    this.instructionText.text = value;
    this.fit();
  }

  /** In pixels. */
  set fontSize(value: number) {
    this.instructionText.fontSize = value;
    this.fit();
  }

  private fit(): void {
    const { instructionText, game: { width } } = this;
    instructionText.wrapWidth = width * WRAP;
    // Lines that have shrunk stand closer together, but never on one another.
    for (let pass = 0; pass < 2; pass++) {
      instructionText.lineSpacing = instructionText.fontSize * LINE_SPACING;
      TextUtil.scaleDownTextToHeight(instructionText, this.thickness * 0.88);
      // A long name has no place to wrap.
      TextUtil.scaleDownSingleLineTextToWidth(instructionText, width);
    }
    TextUtil.evenOutLines(instructionText, width * WRAP);
  }
}

/** Runs up the screen, for a phone that is held sideways. */
export class LandscapeMessageBar extends Group {
  readonly tilingBackground: TileSprite;
  readonly instructionText: Text;
  private readonly originalFontSize: number;

  constructor(game: EngineGame, text = '', fontSize = 50) {
    super(game);
    const { width, height } = game;
    const thickness = width * 0.2;
    this.tilingBackground = this.add(runningBackground(game, height, thickness));
    this.originalFontSize = TextUtil.getFontSize(width, fontSize);
    this.instructionText = this.add(new Text(game, height / 2, thickness * 0.48, text, barText(this.originalFontSize)));
    this.instructionText.anchor.set(0.5);
    TextUtil.scaleDownSingleLineTextToWidth(this.instructionText, height * 0.95);
    this.angle = -90;
  }

  /** Doesn't fit it: `setTextWidth` does. */
  set text(value: string) {
    this.instructionText.text = value;
  }

  setTextWidth(width: number): void {
    this.instructionText.fontSize = this.originalFontSize;
    TextUtil.scaleDownSingleLineTextToWidth(this.instructionText, width);
  }
}

export class MessageBarWithContent extends Group {
  constructor(game: EngineGame, content: DisplayObject) {
    super(game);
    const thickness = content.height * 1.3;
    this.add(runningBackground(game, game.width, thickness));
    this.add(content);
    content.x = game.width / 2;
    content.y = thickness / 2;
  }
}

export class MessageBarWithHeader extends Group {
  constructor(game: EngineGame, headerString: string, subtextString: string) {
    super(game);
    const content = new Group(game, null);
    const addLine = (words: string, style: TextStyle, hold: number): void => {
      const line = content.add(new Text(game, 0, 0, words, style));
      line.anchor.set(0.5, hold);
      TextUtil.scaleDownSingleLineTextToWidth(line, game.width * 0.95);
    };
    addLine(headerString, { ...barText(Game.FONT_SIZE_EXTRA_LARGE), fill: Game.TEXT_COLOR_YELLOW }, 0.9);
    addLine(subtextString, barText(Game.FONT_SIZE_LARGE), 0.1);
    this.add(new MessageBarWithContent(game, content));
  }
}
