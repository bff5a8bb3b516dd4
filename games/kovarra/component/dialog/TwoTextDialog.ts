import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { Text } from 'engine/display/Text';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { BasicSpaceDialog } from 'games/kovarra/component/dialog/BasicSpaceDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

/** A title, a text and a button, which alone takes the key of its phrase. */
export class TwoTextDialog extends BasicSpaceDialog {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  readonly button: CTAButton;

  constructor(
    game: EngineGame,
    title: string | undefined,
    body: string,
    buttonKey: string,
    shutdownSignal: ShutdownSignal,
    size = Game.FONT_SIZE_MEDIUM,
    bodySize = size,
    isBodyLeft = true,
  ) {
    super(game, shutdownSignal);
    const wrapWidth = game.width * 0.8;
    const gap = game.height * 0.03;
    if (title !== undefined) {
      this.content.add(new Text(game, 0, 0, title, { ...Game.FONT_STYLE_TITLE, fontSize: size, wrapWidth, align: 'center' }));
    }
    const align = isBodyLeft ? 'left' : 'center';
    const text = new Text(game, 0, 0, body, { ...Game.DEFAULT_FONT_STYLE, fontSize: bodySize, wrapWidth, align });
    text.top = this.content.bottom + gap;
    this.content.add(text);
    this.button = new CTAButton(game, LocalizationManager.Instance.text(buttonKey), undefined, false, shutdownSignal);
    void this.button.show();
    this.button.centerX = text.centerX;
    this.button.top = text.bottom + gap;
    this.content.add(this.button);
    this.button.onButtonClickedSignal.addOnce(() => this.onButtonClickedSignal.dispatch());
    this.resizeBackground();
  }
}
