import type { DisplayObject } from 'engine/display/DisplayObject';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { BasicSpaceDialog } from 'games/kovarra/component/dialog/BasicSpaceDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** The panel comes, the button unfolds, and rests for half a second. */
const RESTED_MS = 1500;

/** A text and a button, which answers once at each showing. */
export class BasicSpaceButtonDialog extends BasicSpaceDialog {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  readonly button: CTAButton;

  constructor(
    game: EngineGame,
    text: string,
    label: string,
    shutdownSignal: ShutdownSignal,
    labelSize?: number,
    customScale = false,
    extra?: DisplayObject,
  ) {
    super(game, shutdownSignal, text, customScale, extra);
    this.button = new CTAButton(game, label, labelSize, customScale, shutdownSignal);
    this.button.centerX = this.dialogText?.centerX ?? 0;
    this.button.top = this.content.bottom + game.height * 0.025;
    this.content.add(this.button);
    this.resizeBackground();
  }

  override async show(): Promise<void> {
    await super.show();
    if (this.isShutdown) return;
    void this.button.show();
    this.button.onButtonClickedSignal.addOnce(() => {
      this.onButtonClickedSignal.dispatch();
      this.game.sound.play('cta-button');
    });
  }

  /** For the end of a time limit: whoever is still tapping then must not close the dialog unread. */
  waitForRest(): void {
    this.content.ignoresInput = true;
    this.game.time.once(RESTED_MS, () => (this.content.ignoresInput = false));
  }

  override async hide(): Promise<void> {
    void this.button.hide();
    this.button.onButtonClickedSignal.removeAll();
    await super.hide();
  }

  override setTextWidth(width: number): void {
    super.setTextWidth(width);
    if (!this.dialogText) return;
    this.button.centerX = this.dialogText.centerX;
    this.button.top = this.dialogText.bottom + this.game.height * 0.05;
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }
}
