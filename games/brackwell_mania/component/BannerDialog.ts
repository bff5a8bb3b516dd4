/*
 * Runs a modal question as a timed sequence. `show` blocks presses beneath with the shade, slides
 * both banners in, grows the text box and only then lets the two buttons take presses. A press
 * goes through `onBtnClick`, which closes both buttons before it dispatches the answer. `hide`
 * plays the parts in reverse order, text box first. Subclasses fill the text box and set its
 * height on the screen.
 */
import { blackSheet } from 'corvail-common/component/blackSheet';
import { restWhereTapped } from 'corvail-common/component/dialog/restWhereTapped';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import type { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { BasicCTADialog } from 'games/brackwell_mania/component/BasicCTADialog';
import { BigButtonPair, type ButtonPairLook } from 'games/brackwell_mania/component/BigButtonPair';

const SHADE_MS = 500;
const BANNERS_IN_MS = 300;
const BANNERS_OUT_MS = 150;

/**
 * A question over the whole screen, between two banners: false from the left button, true from the right one. It answers
 * once, from when it has arrived, and can be shown again. Its owner hides it.
 */
export abstract class BannerDialog extends Group {
  /**
   * Carries true for the right button and false for the left. It belongs to this dialog, which
   * disposes it in `destroy`.
   */
  readonly onButtonClickedSignal = new EngineSignal<[boolean]>();
  readonly shade: Graphics;
  readonly topBanner: Group;
  readonly bottomBanner: BigButtonPair;
  readonly textBox: BasicCTADialog;

  constructor(game: EngineGame, leftLabel: string, rightLabel: string, look: ButtonPairLook, shadeOpacity = 0.75) {
    super(game);
    const { width, height } = game;
    this.shade = this.add(blackSheet(game, shadeOpacity));
    this.shade.alpha = 0;

    this.topBanner = new Group(game, this);
    scaleToSingleBound(this.topBanner.add(new Sprite(game, 0, 0, 'banner-header')), width);
    // Both banners start just outside the screen, this one above the top edge and the other below
    // the bottom edge, which is also where `hideBanners` returns them.
    this.topBanner.bottom = 0;
    this.bottomBanner = this.add(new BigButtonPair(game, leftLabel, rightLabel, look));
    this.bottomBanner.top = height;
    for (const button of [this.bottomBanner.leftBtn, this.bottomBanner.rightBtn]) {
      button.events.onPress.add(() => this.onBtnClick(button === this.bottomBanner.rightBtn));
    }
    this.textBox = this.add(new BasicCTADialog(game));
    // Only x is set here; y is left to the subclass.
    this.textBox.x = width / 2;
    this.visible = false;
  }

  /** Until its answers count. `pauseMs`: as for `restWhereTapped`. */
  async show(pauseMs?: number): Promise<void> {
    // The shade takes input from the first moment, while the buttons stay closed until everything
    // has arrived, so an early tap can't answer. The shade's 500 ms fade isn't awaited: the
    // banners (300 ms) and then the box (250 ms) take longer.
    this.visible = true;
    this.shade.inputEnabled = true;
    this.bottomBanner.takesPresses = false;
    this.game.tweens.to(this.shade, { alpha: 1 }, { duration: SHADE_MS });
    await this.showBanners();
    await this.textBox.showScaling();
    this.bottomBanner.takesPresses = true;
    restWhereTapped(this, pauseMs);
  }

  async hide(): Promise<void> {
    this.bottomBanner.takesPresses = false;
    this.game.tweens.to(this.shade, { alpha: 0 }, { duration: SHADE_MS });
    await this.textBox.hideScaling();
    await this.hideBanners();
    this.shade.inputEnabled = false;
    this.visible = false;
  }

  async showBanners(): Promise<void> {
    const { tweens, height } = this.game;
    const { topBanner, bottomBanner } = this;
    topBanner.visible = bottomBanner.visible = true;
    tweens.to(topBanner, { top: 0 }, { duration: BANNERS_IN_MS });
    // The target is measured by the banner sprite alone, since the buttons stick out above it.
    // Both slides last equally long, so awaiting one covers the other.
    await PromiseUtil.tween2(tweens.to(bottomBanner, { top: height - bottomBanner.banner.height }, { duration: BANNERS_IN_MS }));
  }

  async hideBanners(): Promise<void> {
    const { tweens, height } = this.game;
    const { topBanner, bottomBanner } = this;
    tweens.to(topBanner, { bottom: 0 }, { duration: BANNERS_OUT_MS });
    await PromiseUtil.tween2(tweens.to(bottomBanner, { top: height }, { duration: BANNERS_OUT_MS }));
    topBanner.visible = bottomBanner.visible = false;
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }

  protected soundOf(isRight: boolean): string {
    return isRight ? 'snd_ui_click' : 'snd_back';
  }

  protected onBtnClick(isRight: boolean): void {
    // Closing both buttons before the dispatch keeps it to one answer per showing; the next `show`
    // opens them again.
    this.bottomBanner.takesPresses = false;
    this.game.sound.play(this.soundOf(isRight));
    this.onButtonClickedSignal.dispatch(isRight);
  }
}
