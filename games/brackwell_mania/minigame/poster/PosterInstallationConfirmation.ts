/*
 * Slides a question bar and two answer buttons onto the screen, waits for the answer, and slides
 * them off again. show() resolves with the answer but leaves everything in place, so its caller
 * has to call hide(). The same objects are moved each time, which lets show() run again after
 * hide().
 */
import { bringIn } from 'corvail-common/component/dialog/panel';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import type { Game } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import type { BigButton } from 'games/brackwell_mania/component/BigButton';
import { MessageBar } from 'games/brackwell_mania/component/MessageBar';
import { YesNoDialog } from 'games/brackwell_mania/component/YesNoDialog';

const BAR_SLIDE = { duration: 500, easing: Easing.Back.Out };
const BUTTON_SLIDE = { duration: 300, easing: Easing.Back.Out };
/** For the question alone. */
const READING_MS = 2500;

/** Asks whether the party stands before the poster of the finale. The same prompt serves again and again. */
export class PosterInstallationConfirmation extends YesNoDialog {
  private readonly topMessageBar: MessageBar;
  private _isShowing = false;

  constructor(game: Game) {
    super(game, 'poster-button-yes', 'poster-button-no');
    const { width, height } = game;
    // Index 0 puts the bar beneath the buttons.
    this.topMessageBar = this.addAt(new MessageBar(game, LocalizationManager.Instance.text('poster.installation_confirmation'), 32), 0);
    this.topMessageBar.centerY = -this.topMessageBar.height;
    for (const button of this.buttons) {
      scaleToBounds(button, width * 0.475, height * 0.18);
      // The button's top edge lies exactly on the screen's lower edge, just out of sight.
      button.bottom = height + button.height;
    }
    this.yesButton.left = width * 0.51;
    this.noButton.right = width * 0.49;
  }

  isShowing(): boolean {
    return this._isShowing;
  }

  /** The answer, which counts once both buttons have all but arrived. */
  async show(): Promise<boolean> {
    const { game } = this;
    this._isShowing = true;
    game.tweens.to(this.topMessageBar, { centerY: game.height / 2 }, BAR_SLIDE);
    // Counted from the start of the bar's slide, so its 500 ms are part of the 2500.
    await PromiseUtil.time(game, READING_MS);
    await Promise.all(this.buttons.map((button) => bringIn(button, this.slide(button, true))));
    return this.waitForAnswer();
  }

  async hide(): Promise<void> {
    this._isShowing = false;
    this.takesAnswers = false;
    for (const button of this.buttons) this.slide(button, false);
    // Waiting for the bar is enough: the buttons need 300 ms, the bar 500.
    await PromiseUtil.tween2(this.game.tweens.to(this.topMessageBar, { centerY: -this.topMessageBar.height }, BAR_SLIDE));
  }

  /** Reckoned from its frame: the cap may be on its way back from a press. */
  private slide(button: BigButton, isComing: boolean): Tween {
    const { height, tweens } = this.game;
    const ownHeight = button.frame.height * button.scale.y;
    // On a screen 1920 high, a button 300 high comes to y = 1900.8 - 300 = 1600.8, which leaves 1%
    // of the height free below it.
    return tweens.to(button, { y: isComing ? height * 0.99 - ownHeight : height }, BUTTON_SLIDE);
  }
}
