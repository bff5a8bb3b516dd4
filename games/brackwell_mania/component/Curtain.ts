/*
 * Two mirrored halves slide in from the sides to cover the screen and slide out again, and a
 * footer can rise at the lower edge once they have met. A press on that footer runs into
 * showWayfindDialog, which asks for confirmation if the poster room was entered before, and
 * otherwise shows the way and ends in either the scene change or the reminder.
 * canClickInstallationButton keeps a second press out while that runs. The dialogs are added to
 * this group's parent, not to the group, so the curtain needs a parent before the footer is
 * pressed.
 */
import { blackSheet } from 'corvail-common/component/blackSheet';
import { Park } from 'corvail-common/enum/Park';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import { ConfirmationDialog } from 'games/brackwell_mania/component/ConfirmationDialog';
import { HubFooter } from 'games/brackwell_mania/component/HubFooter';
import { hasInstallation, installationOf } from 'games/brackwell_mania/component/installation';
import type { KitKey } from 'games/brackwell_mania/component/kitFiles';
import { PosterReminderDialog } from 'games/brackwell_mania/component/PosterReminderDialog';
import { WayfindingDialog } from 'games/brackwell_mania/component/WayfindingDialog';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { CutSceneState } from 'games/brackwell_mania/state/CutSceneState';
import { StateNames } from 'games/brackwell_mania/StateNames';

const CURTAIN_MS = 500;
const FOOTER_MS = 350;
/** Open, it hangs so far outside, in shares of the screen's width: a shaking screen doesn't show it. */
const ASIDE = 0.03;

/**
 * Closes over a minigame between turns, closed at first. While it is closed it may carry the footer, by which a party
 * that has come to the installation leaves the game. Its owner adds it to the screen at once: its dialogs go there.
 */
export class Curtain extends Group {
  /** What a screen with a curtain loads. */
  static readonly KEYS: readonly KitKey[] = [
    'cta-curtain', 'hub-footer-panel', 'poster-icon', 'jail-icon', 'poster-room-wayfind', 'jail-wayfind', 'ui-top-panel', 'ui-bottom-panel',
    'arrow_large', 'button-big-backplate', 'button-big-frame', 'button-green-next', 'button-orange-replay',
  ];

  private readonly curtainLeft: Sprite;
  private readonly curtainRight: Sprite;
  private readonly footer: HubFooter;
  private readonly clickBlocker: Graphics;
  private curtainsShowing = true;
  private canClickInstallationButton = true;
  private installationWayfindingDialog?: WayfindingDialog;
  private posterReminderDialog?: PosterReminderDialog;

  constructor(game: EngineGame, footerStartsShowing = false) {
    super(game);
    const { width, height } = game;
    const [left, right] = [0, 1].map(() => {
      const half = this.add(new Sprite(game, 0, 0, 'cta-curtain'));
      half.width = width / 2;
      half.height = height;
      return half;
    });
    // Mirroring about the sprite's origin moves its edges, so the half is placed by its left edge
    // only after the flip.
    left.scale.x *= -1;
    left.left = 0;
    right.left = width / 2;
    this.curtainLeft = left;
    this.curtainRight = right;

    const { footerIcon, footerText } = installationOf();
    this.footer = this.add(new HubFooter(game, footerIcon, LocalizationManager.Instance.text(footerText)));
    // Placed by its bottom edge the footer is in view; placed by its top edge at the same height
    // it lies just below the screen, where slideIn can fetch it. Without an installation it stays
    // down there even if the caller asks for it.
    if (footerStartsShowing && hasInstallation()) this.footer.bottom = height;
    else this.footer.top = height;
    this.footer.events.onChildPress.add(() => {
      if (this.footer.isMeant) void this.showWayfindDialog();
    });

    this.clickBlocker = blackSheet(game, 0);
    this.clickBlocker.inputEnabled = true;
  }

  /** It is closed. */
  get isShowing(): boolean {
    return this.curtainsShowing;
  }

  async show(showFooter = false): Promise<void> {
    const { tweens, width } = this.game;
    const close = { duration: CURTAIN_MS, easing: Easing.Sine.In };
    tweens.to(this.curtainLeft, { left: 0 }, close);
    // Waiting for one half is enough, as both move for the same 500 ms.
    await PromiseUtil.tween2(tweens.to(this.curtainRight, { left: width / 2 }, close));
    if (showFooter && hasInstallation()) {
      await PromiseUtil.tween2(this.footer.slideIn({ duration: FOOTER_MS, easing: Easing.Sine.In }));
      // hide() took the presses away; they count again only when the footer has arrived. Without a
      // footer the flag stays as it was.
      this.canClickInstallationButton = true;
    }
    // Set last, so isShowing stays false while a curtain that was open closes and its footer
    // rises, and showPosterReminder does nothing until then.
    this.curtainsShowing = true;
  }

  async hide(): Promise<void> {
    const { tweens, width, height } = this.game;
    // Cleared before anything moves, so that a press on the sinking footer opens no dialog.
    this.canClickInstallationButton = false;
    const open = { duration: CURTAIN_MS, easing: Easing.Sine.Out };
    // On a screen 1000 wide the left half stops with its right edge at -30, the right half with
    // its left edge at 1030.
    tweens.to(this.curtainLeft, { right: -width * ASIDE }, open);
    tweens.to(this.footer, { top: height }, { duration: FOOTER_MS, easing: Easing.Sine.Out });
    await PromiseUtil.tween2(tweens.to(this.curtainRight, { left: width * (1 + ASIDE) }, open));
    this.curtainsShowing = false;
  }

  /** What a press on the footer leads to. */
  async showWayfindDialog(): Promise<void> {
    if (!this.canClickInstallationButton) return;
    // Cleared before the first await: a second tap while a dialog is open would otherwise start
    // the same path again.
    this.canClickInstallationButton = false;
    const { state } = GameController.Instance;
    if (state.hasEnteredPosterRoom) {
      await this.warnOfLeaving();
      return;
    }
    const dialog = this.wayfindingDialog;
    // The dialog is kept between presses, so whatever the parent has been given since would lie
    // above it.
    dialog.bringToTop();
    const isThere = await dialog.show();
    // Once this is true, the next press takes the way through warnOfLeaving instead.
    state.hasEnteredPosterRoom = isThere;
    BKMAnalyticsManager.Instance.onPosterRoomWayfind(isThere);
    if (isThere) {
      this.transitionToInstallation();
    } else {
      await dialog.hide();
      await this.showPosterReminder();
    }
    this.canClickInstallationButton = true;
  }

  /** Leaves the minigame, without a score and without a fade. */
  transitionToInstallation(): void {
    if (BrackwellConfig.Instance.park === Park.TVQ) {
      CutSceneState.showCutScene(this.game, 'grubbet_caught', StateNames.HUB);
      return;
    }
    // The hub leads to the same game again afterwards.
    const { state } = GameController.Instance;
    // A step of 3 becomes 2, while 0 stays 0 and never turns negative.
    state.forcedProgressionStep = Math.max(0, state.forcedProgressionStep - 1);
    CutSceneState.showCutScene(this.game, 'posters_intro', StateNames.POSTER);
  }

  async showPosterReminder(): Promise<void> {
    const { parent, footer, clickBlocker, game } = this;
    if (!this.isShowing || !parent) return;
    if (!this.posterReminderDialog) {
      this.posterReminderDialog = new PosterReminderDialog(game);
      this.posterReminderDialog.x = game.width / 2;
      this.posterReminderDialog.y = game.height * 0.6;
    }
    const reminder = this.posterReminderDialog;
    // The order of adding is the order of layers: the blocker over the screen, the reminder over
    // the blocker, the footer on top. During showWayfindDialog a press on the raised footer still
    // does nothing, because the flag is cleared until the reminder has closed.
    parent.add(clickBlocker);
    parent.add(reminder);
    await reminder.show();
    // The arrow points at it, and nothing dims it.
    parent.add(footer);
    await PromiseUtil.signal(reminder.DialogClosedSignal);
    parent.remove(reminder);
    this.add(footer);
    parent.remove(clickBlocker);
  }

  override destroy(): void {
    // The blocker and the reminder are never children of this group, and the footer isn't one
    // while the reminder is open, so destroying the group alone would miss them.
    this.clickBlocker.destroy();
    this.posterReminderDialog?.destroy();
    this.footer.destroy();
    super.destroy();
  }

  /**
   * Built at the first press and added to the parent only then; later presses get the same dialog.
   */
  private get wayfindingDialog(): WayfindingDialog {
    if (!this.installationWayfindingDialog) {
      const { photo, question, isInstallation } = installationOf();
      this.installationWayfindingDialog = new WayfindingDialog(this.game, photo, LocalizationManager.Instance.text(question), isInstallation);
      this.parent?.add(this.installationWayfindingDialog);
    }
    return this.installationWayfindingDialog;
  }

  private async warnOfLeaving(): Promise<void> {
    const phrases = LocalizationManager.Instance;
    const info = GameController.Instance.gameInfo.get(GameController.Instance.currentGameState ?? '');
    const gameName = `${phrases.text(info?.titleCharacterKey)}\n${phrases.text(info?.titleTextKey)}`;
    const dialog = new ConfirmationDialog(
      this.game, phrases.text('minigame_exit_confirm_dialog.title'),
      phrases.textWithReplacements('minigame_exit_confirm_dialog.warning', { game_name: gameName }),
      phrases.text('minigame_exit_confirm_dialog.no'), phrases.text('minigame_exit_confirm_dialog.yes'), false, 1,
    );
    dialog.textBox.keepLines();
    this.parent?.add(dialog);
    // Connected before show() is awaited, so that a click during it is heard. Only the first click
    // counts.
    dialog.onButtonClickedSignal.addOnce((isLeaving) => {
      this.game.sound.play(isLeaving ? 'snd_ui_click' : 'snd_back');
      if (isLeaving) this.transitionToInstallation();
      else void dialog.hide();
    });
    await dialog.show();
    // showWayfindDialog returns right after this method without reaching its own reset, so the
    // flag is given back here.
    this.canClickInstallationButton = true;
  }
}
