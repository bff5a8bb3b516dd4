/*
 * Provides the contents that the sliding panel shows: columns of text that shrink to fit, and a
 * word with an animation for right or wrong. A column's subclass hands its styles to the
 * constructor and its texts to fill, and the two are matched by position, so their order and
 * number must agree. The feedback group works apart from that and reports through a promise
 * whether its animation could finish.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { GREEN, RED, YELLOW } from 'games/kovarra/minigame/memory/colours';

const FEEDBACK_FONT_SIZE = 90;

/** What all texts of the panel share. */
export const panelStyle = (): TextStyle => ({
  fontFamily: Game.DEFAULT_FONT,
  fill: Game.DEFAULT_FONT_COLOUR,
  fontSize: Game.FONT_SIZE_MEDIUM,
  stroke: Game.DEFAULT_FONT_STROKE,
  strokeThickness: Game.FONT_STROKE_SMALL,
  align: 'center',
});

/** Texts below one another about a middle line, made smaller together until they fit. */
class TextColumn extends Group {
  private readonly lines: readonly Text[];
  /**
   * The sizes as designed. Each fill starts from them again, so one long text does not leave later
   * ones small.
   */
  private readonly sizes: readonly number[];

  constructor(game: EngineGame, private readonly mostHeight: number, styles: readonly TextStyle[]) {
    super(game);
    this.lines = styles.map((style) => {
      const line = this.add(new Text(game, 0, 0, '', { ...panelStyle(), ...style }));
      line.anchor.set(0.5, 0);
      return line;
    });
    // Read from the finished lines, so that a style without a size of its own counts with the one
    // from panelStyle.
    this.sizes = this.lines.map(({ fontSize }) => fontSize);
  }

  /**
   * Fits the width line by line first, then the height of the whole column, and places the lines
   * last, when their heights are final.
   */
  protected fill(...texts: readonly string[]): void {
    this.lines.forEach((line, index) => {
      line.fontSize = this.sizes[index];
      line.text = texts[index];
      if (line.wrapWidth) TextUtil.evenOutLines(line, this.game.width * 0.9);
      // Also where it wraps: a long name is a single word.
      TextUtil.scaleDownSingleLineTextToWidth(line, this.game.width * 0.94);
    });
    const height = (): number => this.lines.reduce((sum, line) => sum + line.height, 0);
    // Each pass takes one off every line, which keeps the difference between them: sizes of 60 and
    // 50 become 52 and 42 after eight passes. The height is measured anew each time, as smaller
    // text may also wrap into fewer lines.
    while (height() > this.mostHeight) for (const line of this.lines) line.fontSize--;
    let top = 0;
    for (const line of this.lines) {
      line.y = top;
      top += line.height;
    }
  }
}

/** What the commander has to do now. */
export class InstructionGroup extends TextColumn {
  constructor(game: EngineGame, mostHeight: number) {
    super(game, mostHeight, [{ fill: YELLOW }, { wrapWidth: game.width * 0.9 }]);
  }

  show(instructions: string, name: string): void {
    // The name goes on top, so the order is the reverse of the parameters.
    this.fill(name, instructions);
  }
}

/** What a player has to remember. */
export class DialogInstructionTextGroup extends TextColumn {
  constructor(game: EngineGame, mostHeight: number) {
    const fontSize = Game.FONT_SIZE_LARGE;
    const wrapWidth = game.width * 0.9;
    super(game, mostHeight, [{ fontSize, fill: YELLOW }, { fontSize, wrapWidth }, { fontSize, wrapWidth, fill: YELLOW }]);
  }

  setDialogInstructions(playerName: string, taskNumber: string, task: string): void {
    this.fill(playerName, LocalizationManager.Instance.textWithReplacements('memory.task_notification', { nth: taskNumber }), task);
  }
}

/** Says whether the commander was right. Its origin is the middle of its lower edge. */
export class FeedbackAnimationGroup extends Group {
  private readonly animation: Sprite;

  constructor(game: EngineGame, isCorrect: boolean, mostHeight: number) {
    super(game);
    const { width, height } = game;
    const word = this.add(new Text(game, 0, 0, LocalizationManager.Instance.text(isCorrect ? 'memory.correct' : 'memory.incorrect'), {
      fontFamily: Game.DEFAULT_FONT, fontSize: FEEDBACK_FONT_SIZE, fill: isCorrect ? GREEN : RED,
    }));
    word.anchor.set(0.5, 1);
    // The word stands on the origin, so its top is negative: with a word 100 high, the bars end at
    // -100, right above it.
    this.animation = this.add(new Sprite(game, 0, word.top, isCorrect ? 'correct-bars' : 'incorrect-bars'));
    this.animation.anchor.set(0.5, 1);
    // The bars get what the word leaves over. With 169 to fill, a word of 100 and a screen 1000
    // high, that is the smaller of 200 and 69.
    scaleToBounds(this.animation, width * 0.55, Math.min(height * 0.2, mostHeight - word.height));
    // Not set to loop, unlike the power bars, because playAnimation waits for its end.
    this.animation.animations.add('feedback', null, 18);
  }

  /** False when the screen ended meanwhile. */
  playAnimation(shutdownSignal: ShutdownSignal): Promise<boolean> {
    // Both outcomes are turned into a value, so the caller needs no catch.
    return PromiseUtil.animation(this.animation.play('feedback'), shutdownSignal).then(() => true, () => false);
  }
}
