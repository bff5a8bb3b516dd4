/*
 * Lays out a dialog page as a column that grows downwards. Subclasses call addHeading, addBelow
 * and addNext in the order the parts should appear, and columnBottom remembers where the next one
 * starts. addNext belongs at the end, because it fits the background to the height of the finished
 * content.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { ArrowButton } from 'games/kovarra/component/button/ArrowButton';
import { BasicSpaceDialog } from 'games/kovarra/component/dialog/BasicSpaceDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

const NEXT_LABEL_SIZE = 70;

/** What is told about keycodes: a column with a title on beams of light, a text, a picture and NEXT. */
export abstract class KeycodePage extends BasicSpaceDialog {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  readonly nextButton: ArrowButton;
  /**
   * Lower edge of the last part added, in the content's coordinates. Parts put straight into the
   * content do not move it.
   */
  private columnBottom = 0;

  constructor(game: EngineGame, shutdownSignal: ShutdownSignal, text?: string, customScale?: boolean) {
    super(game, shutdownSignal, text, customScale);
    // Built here but not yet part of the page; a subclass that never calls addNext has no visible
    // button.
    this.nextButton = new ArrowButton(game, 'buttons.next', true, NEXT_LABEL_SIZE, false, shutdownSignal);
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }

  protected addHeading(titleKey: string, textKey: string, gap = 0): void {
    const { game } = this;
    const { width, height } = game;
    const beams = new Sprite(game, 0, 0, 'lightbeams');
    scaleToBounds(beams, width, height);
    this.addBelow(beams);
    // Added directly and not through addBelow, because the title lies on the beams and must not
    // lengthen the column.
    const title = this.content.add(this.makeText(LocalizationManager.Instance.text(titleKey)));
    title.anchor.set(0.5);
    // The x stays 0, the middle of the column, as the anchor is centred.
    title.y = beams.centerY;
    const text = this.makeText(LocalizationManager.Instance.text(textKey), {
      fill: Game.FONT_COLOUR_BLUE, fontSize: Game.FONT_SIZE_MEDIUM, strokeThickness: width * 0.015,
    });
    // The lines are evened out before the text is placed, since that can change its height.
    TextUtil.evenOutLines(text, width * 0.8);
    this.addBelow(text, gap);
  }

  /** Large and white, unless the style says otherwise. */
  protected makeText(text: string, style = {}): Text {
    const { game } = this;
    return new Text(game, 0, 0, text, {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_LARGE, strokeThickness: game.width * 0.02, align: 'center', ...style,
    });
  }

  /** Puts it at the lower end of the column. */
  protected addBelow<T extends DisplayObject>(part: T, gap = 0): T {
    part.centerX = 0;
    // With the column at 300 and a gap of 20, a part 100 high spans 320 to 420, and 420 is where
    // the next begins. The part needs its final size by now.
    part.top = this.columnBottom + gap;
    this.columnBottom = part.bottom;
    return this.content.add(part);
  }

  protected addNext(gap: number): void {
    const { width, height } = this.game;
    // Scaled first, because addBelow reads the button's lower edge.
    scaleToBounds(this.nextButton, width * 0.5, height * 0.15);
    // The margin set below depends on the content with the button in it: content 0.8 of the screen
    // high would allow 0.09 and gets 0.075, while 0.9 leaves 0.04.
    this.addBelow(this.nextButton, gap);
    // On squarer screens the plate's ends come closer, lest they leave the screen.
    this.resizeBackground(true, Math.min(0.075, 0.49 - this.content.height / height / 2));
  }
}
