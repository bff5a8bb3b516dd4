/*
 * Slides a reminder panel in from the left, then dims the screen behind it and lets an arrow
 * bounce below it. `show` resolves once the panel is in place and does not wait for the press; the
 * button starts `hide`, and `DialogClosedSignal` tells when that has finished. The arrow is
 * measured in screen coordinates first and only later becomes a child of the dialog.
 */
import { blackSheet } from 'corvail-common/component/blackSheet';
import { bringIn } from 'corvail-common/component/dialog/panel';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import type { Graphics } from 'engine/display/Graphics';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { BasicCTADialog } from 'games/brackwell_mania/component/BasicCTADialog';
import { BigButton } from 'games/brackwell_mania/component/BigButton';
import { installationOf } from 'games/brackwell_mania/component/installation';

const BOUNCE_MS = 300;
/** The part of the arrow that the panel covers. */
const ARROW_TUCKED_IN = 0.2;

/** Says that the footer is there when the party has come to the installation. GOT IT sends it away. */
export class PosterReminderDialog extends BasicCTADialog {
  readonly DialogClosedSignal = new EngineSignal<[]>();
  readonly largeButton: BigButton;
  private overlay?: Graphics;
  private largeArrow?: Sprite;

  constructor(game: EngineGame) {
    super(game);
    const phrases = LocalizationManager.Instance;
    this.largeButton = this.add(new BigButton(game, phrases.text('poster_reminder.btn_continue'), 'button-green-next'));
    scaleToBounds(this.largeButton, game.width * 0.5, game.height * 0.125);
    // Input goes off before the hiding starts, so that a second press can't start it again.
    this.largeButton.events.onChildPress.add(() => {
      this.ignoresInput = true;
      game.sound.play('snd_ui_click');
      void this.hide();
    });
    this.setTextContent(phrases.text('poster_reminder.dialog_title'), phrases.text(installationOf().reminder));
  }

  /**
   * The button is placed against the backplate, so this has to follow the base class's own layout.
   */
  override refit(): void {
    super.refit();
    this.largeButton.bringToTop();
    this.largeButton.centerX = this.backplate.centerX;
    this.largeButton.bottom = this.backplate.bottom;
  }

  override async show(): Promise<void> {
    const { game } = this;
    const { tweens, width, height } = game;
    const arrow = new Sprite(game, 0, 0, 'arrow_large');
    scaleToBounds(arrow, width * 0.35, height * 0.25);
    arrow.left = width * 0.25;
    // On a screen of 400 by 800 the arrow ends at 720 - 80 = 640. If it is 100 high, its top is at
    // 540 and the panel's bottom may be at 560 at most.
    arrow.bottom = height * 0.9 - width * 0.2;
    // At the height that its owner gives it, the panel would hide the arrow.
    this.bottom = Math.min(this.bottom, arrow.top + arrow.height * ARROW_TUCKED_IN);
    this.right = 0;
    this.visible = true;
    await bringIn(this, tweens.to(this, { centerX: width / 2 }, { duration: 500, easing: Easing.Sine.In }));
    // From the panel's place to the screen's.
    this.x = width / 2;
    this.pointToFooter(arrow);
  }

  /**
   * The sheet and the arrow go first, so that they don't travel out with the panel. Both are still
   * unset if the panel never got as far as pointing.
   */
  override async hide(): Promise<void> {
    this.overlay?.destroy();
    this.largeArrow?.destroy();
    await super.hide();
    this.DialogClosedSignal.dispatch();
  }

  override destroy(): void {
    this.DialogClosedSignal.dispose();
    super.destroy();
  }

  /** Dims the screen, and has the arrow bounce towards the lower left. */
  private pointToFooter(arrow: Sprite): void {
    // Children are placed relative to the dialog, so its own position is taken off again to keep
    // the sheet at the screen's corner and the arrow where `show` measured it.
    const { game, x, y } = this;
    this.overlay = this.addAt(blackSheet(game, 0.5), 0);
    this.overlay.x = -x;
    this.overlay.y = -y;
    this.overlay.inputEnabled = true;
    // Above the sheet but behind the panel, which hides the tucked-in end.
    this.largeArrow = this.addAt(arrow, 1);
    arrow.x -= x;
    arrow.y -= y;
    const away = game.width * 0.1;
    // Has no end of its own; it goes on until `hide` destroys the arrow.
    game.tweens.to(arrow, { x: arrow.x - away, y: arrow.y + away }, { duration: BOUNCE_MS, yoyo: true, repeat: Infinity });
  }
}
