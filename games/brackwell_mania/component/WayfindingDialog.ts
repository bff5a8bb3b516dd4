/*
 * Slides a photo, a question above it and a footer with two buttons over a darkened screen, and
 * gives back the answer. `show` starts from `reset`, brings the parts in and then leaves the
 * waiting to `waitForAnswer`; `hide` sends them back to where `reset` puts them. Answers pass
 * through `answer`, which holds back a yes at an installation until a second dialog has settled
 * it.
 */
import { blackSheet } from 'corvail-common/component/blackSheet';
import { LONG_PAUSE_MS } from 'corvail-common/component/dialog/restWhereTapped';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToCover, scaleToSingleBound, tabletFit } from 'corvail-common/util/ScaleUtil';
import type { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { ConfirmationDialog } from 'games/brackwell_mania/component/ConfirmationDialog';
import { TopPanel } from 'games/brackwell_mania/component/TopPanel';
import { YesNoDialog } from 'games/brackwell_mania/component/YesNoDialog';

/**
 * `TopPanel` has the same share as its height. The photo's place counts on that, so change both
 * together.
 */
const HEADER = 0.225;
const FOOTER = 0.2;
const SLIDE_MS = 350;
const SLIDE_DELAY_MS = 200;
const FADE_MS = 500;

/** Asks over a photo of a place whether the party is there. Where a yes starts the finale, it has to be confirmed. */
export class WayfindingDialog extends YesNoDialog {
  private readonly overlay: Graphics;
  private readonly wayfindingImage: Sprite;
  private readonly topUIGroup: Group;
  private readonly bottomUIGroup: Group;

  constructor(game: EngineGame, imageTag: string, text: string, readonly isInstallation: boolean) {
    super(game, 'button-green-next', 'button-orange-replay');
    const { width, height } = game;
    this.overlay = this.add(blackSheet(game, 0.75));
    this.overlay.inputEnabled = true;

    this.wayfindingImage = this.add(new Sprite(game, width / 2, 0, imageTag));
    this.wayfindingImage.anchor.set(0.5, 0);
    // The photo's upper edge lies behind the middle of the header. On a screen 1000 high it starts
    // at 112.5 and the footer at 800, so it has to cover at least 687.5.
    scaleToCover(this.wayfindingImage, width, height * (1 - FOOTER - HEADER / 2));
    this.topUIGroup = this.add(new TopPanel(game, text, 0.55, -0.15));

    this.bottomUIGroup = new Group(game, this);
    const footer = this.bottomUIGroup.add(new Sprite(game, 0, height * (1 - FOOTER), 'ui-bottom-panel'));
    footer.width = width;
    footer.height = height * FOOTER;
    const { yesButton, noButton } = this;
    scaleToSingleBound(yesButton, width * 0.45 * tabletFit(game));
    yesButton.left = width * 0.5;
    scaleToSingleBound(noButton, width * 0.4 * tabletFit(game));
    noButton.right = width * 0.475;
    // Adding them to the footer's group makes them slide along with it.
    for (const button of this.buttons) this.bottomUIGroup.add(button).bottom = height * 0.99;
    // Comes last, because it moves the groups by their edges, and those depend on what has been
    // put in.
    this.reset();
  }

  /** Until the party has answered. It stays on the screen. */
  async show(): Promise<boolean> {
    const { tweens, height } = this.game;
    // Makes a repeated `show` start from outside the screen too, wherever the parts were left.
    this.reset();
    this.overlay.visible = true;
    const slide = { duration: SLIDE_MS, delay: SLIDE_DELAY_MS };
    tweens.to(this.topUIGroup, { top: 0 }, slide);
    tweens.to(this.bottomUIGroup, { bottom: height }, slide);
    // What it shows is in its upper part: on squarer screens the footer hides the rest.
    const photo = tweens.to(this.wayfindingImage, { top: height * (HEADER / 2) }, slide);
    // The sheet takes 500 ms and the photo 200 + 350 = 550. Header and footer share the photo's
    // timing, so they have arrived too before the wait for an answer begins.
    await Promise.all([tweens.to(this.overlay, { alpha: 1 }, { duration: FADE_MS }), photo].map((tween) => PromiseUtil.tween2(tween)));
    return this.waitForAnswer();
  }

  async hide(): Promise<void> {
    const { tweens, height } = this.game;
    // Switched off before anything moves, as the buttons stay in sight during the slide.
    this.takesAnswers = false;
    const slide = { duration: SLIDE_MS };
    tweens.to(this.topUIGroup, { bottom: 0 }, slide);
    tweens.to(this.bottomUIGroup, { top: height }, slide);
    tweens.to(this.wayfindingImage, { top: height }, slide);
    // All four tweens last equally long, so waiting for the sheet is enough.
    await PromiseUtil.tween2(tweens.to(this.overlay, { alpha: 0 }, slide));
    this.overlay.visible = false;
  }

  reset(): void {
    const { height } = this.game;
    this.takesAnswers = false;
    this.topUIGroup.bottom = 0;
    this.bottomUIGroup.top = height;
    this.wayfindingImage.top = height;
    this.overlay.alpha = 0;
    this.overlay.visible = false;
  }

  /**
   * A no goes straight through, and so does a yes where there is no installation.
   */
  protected override answer(isYes: boolean): void {
    if (isYes && this.isInstallation) void this.confirm();
    else super.answer(isYes);
  }

  /**
   * The dialog goes into the game's own display list, not into this group, so it doesn't move with
   * the footer. Declining turns the yes into a no, so the caller of `show` can't tell it from a
   * press on the no button.
   */
  private async confirm(): Promise<void> {
    const phrases = LocalizationManager.Instance;
    const confirmation = this.game.add.existing(new ConfirmationDialog(
      this.game, phrases.text('installation_confirm_dialog.title'), phrases.text('installation_confirm_dialog.warning'),
      phrases.text('installation_confirm_dialog.no'), phrases.text('installation_confirm_dialog.yes'), true,
    ));
    // Not awaited, so that a press is already listened for while the confirmation is still
    // appearing.
    void confirmation.show(LONG_PAUSE_MS);
    const isConfirmed = await PromiseUtil.signal(confirmation.onButtonClickedSignal);
    // The answer is passed on after the confirmation has gone, so what follows it doesn't start
    // underneath.
    await confirmation.hide();
    super.answer(isConfirmed);
  }
}
