/*
 * Types a character's words on a plate, holds an arrow there until a press, and slides away to the
 * right. A subclass first places `backplate` and then calls `fillPlate`, which measures name, text
 * and arrow from it. `writeMessage`, `waitForTap` and `hide` work on what `fillPlate` made, so
 * they need it to have run. A line is usually written first and waited for afterwards, since the
 * two are separate promises.
 */
import { TypewriterText } from 'corvail-common/component/text/TypewriterText';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import { ArrowPrompt } from 'games/brackwell_mania/component/ArrowPrompt';
import { Game } from 'games/brackwell_mania/Game';

const TEXT_POINTS = 26;
const WRAP = 0.75;

/** What a character says, typed out on a plate under its name. */
export abstract class SpeechPanel extends Group {
  /** Milliseconds a letter. */
  readonly TYPEWRITER_DELAY = 5;
  /**
   * Must be set, sized and placed before `fillPlate`, which reads its bounds once. If it moves
   * alone later, name and arrow stay behind.
   */
  backplate!: Sprite;
  protected characterName!: Text;
  protected textField!: TypewriterText;
  protected prompt!: ArrowPrompt;

  abstract show(): Promise<void>;

  async hide(): Promise<void> {
    const { tweens, width } = this.game;
    // The panel's left edge ends at the screen's right edge. The words are wiped off after that,
    // so they don't vanish in plain sight.
    await PromiseUtil.tween2(tweens.to(this, { left: width }, { duration: 500, easing: Easing.Sine.In }));
    this.visible = false;
    this.textField.text = '';
  }

  /** Until the whole line stands there. */
  async writeMessage(message: string): Promise<void> {
    const { backplate, textField, game } = this;
    textField.text = message;
    // Back to the full size before fitting, or a line would keep the small letters of a longer one
    // before it.
    textField.fontSize = TextUtil.getFontSize(game.width, TEXT_POINTS);
    TextUtil.fitLines(textField, backplate.width * WRAP, backplate.height * 0.45);
    // Comes after the fitting, because the centre depends on the height the text has by then.
    textField.centerY = backplate.centerY - backplate.height * 0.065;
    await textField.typewriter(this.TYPEWRITER_DELAY, 'typewriter_loop');
  }

  /** Shows the arrow until the panel is pressed, or what else counts as its press. */
  async waitForTap(otherPress?: Promise<unknown>): Promise<void> {
    this.prompt.visible = true;
    // A missing `otherPress` has to be filtered out: a race with undefined in it is over at once,
    // and the arrow would vanish without a press.
    await Promise.race([PromiseUtil.signal(this.events.onChildPress), otherPress].filter(Boolean));
    this.prompt.visible = false;
  }

  /** Puts name, text and arrow on the plate, which has its place by then. */
  protected fillPlate(game: EngineGame, name: string): void {
    const { backplate } = this;
    const { width, height, centerX, centerY } = backplate;
    this.characterName = this.add(new Text(game, centerX, centerY - height * 0.365, name, {
      fontFamily: Game.CARNIVAL_FONT,
      fontSize: TextUtil.getFontSize(game.width, 23),
      fill: Game.TEXT_COLOR_CHAR_FILL,
      stroke: Game.TEXT_COLOR_CHAR_STROKE,
      strokeThickness: game.width * 0.015,
    }));
    this.characterName.anchor.set(0.5);
    TextUtil.scaleDownSingleLineTextToWidth(this.characterName, width * 0.2);

    // Starts half of `WRAP` left of the middle, so the column is centred: on a plate 800 wide it
    // begins 300 left of the centre and is 600 wide.
    this.textField = this.add(new TypewriterText(game, centerX - width * 0.375, centerY, '', {
      fontFamily: Game.DEFAULT_FONT,
      fontSize: TextUtil.getFontSize(game.width, TEXT_POINTS),
      fill: Game.TEXT_COLOR_WHITE,
      wrapWidth: width * WRAP,
    }));
    this.textField.setShadow(game.width * 0.005, game.width * 0.005, Game.TEXT_SHADOW_DIAG, 0);

    this.prompt = this.add(new ArrowPrompt(game, centerX - width * 0.012, centerY + height * 0.299));
    scaleToSingleBound(this.prompt, width * 0.14);
    this.prompt.visible = false;
  }
}
