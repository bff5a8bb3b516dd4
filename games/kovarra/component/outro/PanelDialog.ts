/*
 * Shows texts on a band that starts hidden. showDialog has to come first, as it makes the band
 * visible and unfolds it; showText then runs through a list, using the two fade methods and the
 * button for each text. The fades can also be called directly, and isShowing tells them whether an
 * old text must go first.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { ArrowButton } from 'games/kovarra/component/button/ArrowButton';

/** A band across the screen that unfolds and can tell one text after the other. It shades nothing. */
export class PanelDialog extends Group {
  readonly backplate: Sprite;
  readonly whiteText: Text;
  readonly nextButton: ArrowButton;
  /** The last text has been read. */
  readonly onComplete = new EngineSignal<[]>();
  /**
   * Vertical scale after the height limit, which showDialog unfolds to.
   */
  readonly origBackplateScale: number;
  /** A text can be seen. */
  isShowing = false;

  constructor(game: EngineGame, whiteTextStyle: TextStyle) {
    super(game);
    const { width, height } = game;
    const backplate = (this.backplate = this.add(new Sprite(game, 0, 0, 'instruction-panel-backplate')));
    backplate.anchor.set(0.5);
    scaleToSingleBound(backplate, width);
    // Limits the height alone, so on a wide screen the picture is flattened but still spans the
    // width.
    backplate.height = Math.min(backplate.height, height * 0.25);
    backplate.alpha = 0.9;
    this.origBackplateScale = backplate.scale.y;
    this.whiteText = this.add(new Text(game, 0, 0, '', whiteTextStyle));
    this.whiteText.anchor.set(0.5);
    this.nextButton = this.add(new ArrowButton(game, 'buttons.next', true, 70));
    this.nextButton.centerX = backplate.centerX;
    this.nextButton.centerY = backplate.bottom;
    this.visible = false;
  }

  async showDialog(): Promise<void> {
    const { backplate, origBackplateScale: y } = this;
    // Starts at 30 percent of the full height; the easing overshoots a little before it settles.
    backplate.scale.y = y * 0.3;
    this.visible = true;
    await PromiseUtil.tween2(this.game.tweens.to(backplate.scale, { y }, { duration: 500, easing: Easing.Back.Out }));
  }

  /** Each text stays until NEXT is clicked. */
  async showText(strings: readonly string[]): Promise<void> {
    const { game, nextButton } = this;
    for (const text of strings) {
      await this.fadeInText(text);
      await PromiseUtil.time(game, 200);
      // Listens before the button appears, so that a click during its appearance isn't lost.
      const isRead = PromiseUtil.signal(nextButton.onButtonClickedSignal);
      await nextButton.show();
      await isRead;
      // Drops listeners added from elsewhere too, so don't rely on them beyond one text.
      nextButton.onButtonClickedSignal.removeAll();
      await Promise.all([nextButton.hide(), this.fadeOutText()]);
    }
    // An empty list gets here at once.
    this.onComplete.dispatch();
  }

  async fadeInText(whiteTextString: string): Promise<void> {
    const { backplate, game, whiteText } = this;
    // Without this wait, the old text would be swapped while still visible.
    if (this.isShowing) await this.fadeOutText();
    whiteText.text = whiteTextString;
    whiteText.x = backplate.x;
    whiteText.y = backplate.y;
    whiteText.alpha = 0;
    this.isShowing = true;
    await PromiseUtil.tween2(game.tweens.to(whiteText, { alpha: 1 }, { duration: 500 }));
  }

  async fadeOutText(): Promise<void> {
    await PromiseUtil.tween2(this.game.tweens.to(this.whiteText, { alpha: 0 }, { duration: 300 }));
    this.isShowing = false;
  }

  override destroy(): void {
    this.onComplete.dispose();
    super.destroy();
  }
}
