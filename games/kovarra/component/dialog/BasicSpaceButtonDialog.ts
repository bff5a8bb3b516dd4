import type { DisplayObject } from 'engine/display/DisplayObject';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { BasicSpaceDialog } from 'games/kovarra/component/dialog/BasicSpaceDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** A text and a button. */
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
    void this.button.show();
    this.button.centerX = this.content.centerX;
    this.button.top = this.content.bottom + game.height * 0.03;
    this.content.add(this.button);
    this.resizeBackground();
  }

  override async show(): Promise<void> {
    this.button.onButtonClickedSignal.addOnce(() => this.onButtonClickedSignal.dispatch());
    await super.show();
  }
}
