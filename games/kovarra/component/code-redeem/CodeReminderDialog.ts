/*
 * Stacks a title, a picture, a text and an OK button into one column and offers them as a dialog.
 * After show has finished, the first press of the button is passed on through
 * onButtonClickedSignal; the owner then calls hide.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { EngineSignal } from 'engine/EngineSignal';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { TextButton } from 'games/kovarra/component/button/TextButton';
import { BasicSpaceDialog } from 'games/kovarra/component/dialog/BasicSpaceDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

/** Reminds the party of the codes in the queue. */
export class CodeReminderDialog extends BasicSpaceDialog {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  readonly button: TextButton;

  constructor(game: EngineGame, shutdownSignal: ShutdownSignal) {
    super(game, shutdownSignal);
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    const style = { ...Game.DEFAULT_FONT_STYLE, align: 'center' } as const;
    const title = new Text(game, 0, 0, phrases.text('code_redeem.reminder_title'), { ...style, fontSize: Game.FONT_SIZE_LARGE });
    // Shrinks a long translation to one line within 90% of the plate.
    TextUtil.scaleDownSingleLineTextToWidth(title, this.backplate.width * 0.9);
    const photo = new Sprite(game, 0, 0, 'code-example');
    scaleToSingleBound(photo, width * 0.7);
    const text = new Text(game, 0, 0, phrases.text('code_redeem.reminder'), {
      ...style, fontSize: Game.FONT_SIZE_MEDIUM, strokeThickness: Game.DEFAULT_STROKE_THICKNESS,
    });
    TextUtil.evenOutLines(text, width * 0.7);
    this.button = new TextButton(game, phrases.text('buttons.ok'), undefined, shutdownSignal);
    scaleToSingleBound(this.button, width * 0.8);
    // Each part hangs below the previous one with a gap of 1.5% of the screen's height. Sizes must
    // be final by now, since the next top is taken from the bottom of the part before.
    let top = 0;
    for (const part of [title, photo, text, this.button]) {
      part.centerX = 0;
      part.top = top;
      top = part.bottom + height * 0.015;
      this.content.add(part);
    }
    // On low screens, what the plate's hem needs.
    this.resizeBackground(true, Math.max(0.03, (width * 0.065) / height));
  }

  /** Until OK can be pressed, or the screen ends. */
  override async show(): Promise<void> {
    console.log('[CodeReminderDialog] show()');
    await super.show();
    // Listening starts only when the button has finished appearing; if the screen has ended or the
    // button reports failure, no press is ever passed on.
    if (this.isShutdown || !(await this.button.show())) return;
    // Once, so that a double tap gives the owner a single answer.
    this.button.onButtonClickedSignal.addOnce(() => this.onButtonClickedSignal.dispatch());
  }

  override async hide(): Promise<void> {
    // Not awaited, so the button leaves together with the dialog.
    void this.button.hide();
    // Drops a listener that is still waiting, so a press during the fade gives no late answer.
    this.button.onButtonClickedSignal.removeAll();
    await super.hide();
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }
}
