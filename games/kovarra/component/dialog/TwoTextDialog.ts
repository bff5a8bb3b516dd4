/*
 * Stacks an optional title, a body and a button from top to bottom, each placed under the one
 * before, and then has the base class fit the background to them. The button's press goes out
 * through the dialog's own signal. Showing brings in the dialog first and its button second;
 * hiding goes the other way round.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Text, type TextStyle } from 'engine/display/Text';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { BasicSpaceDialog } from 'games/kovarra/component/dialog/BasicSpaceDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

/** A title, a text and a button, which alone takes the key of its phrase. It answers once and is shown once. */
export class TwoTextDialog extends BasicSpaceDialog {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  readonly button: CTAButton;

  constructor(
    game: EngineGame,
    title: string | undefined,
    body: string,
    buttonKey: string,
    shutdownSignal: ShutdownSignal,
    size?: number,
    bodySize = size,
    isBodyLeft = true,
  ) {
    super(game, shutdownSignal);
    const padding = game.width * 0.05;
    let top = padding;
    const addText = (text: string, style: TextStyle): void => {
      const line = this.content.add(new Text(game, 0, top, text, {
        ...Game.DEFAULT_FONT_STYLE,
        strokeThickness: Game.FONT_STROKE_SMALL,
        ...style,
      }));
      TextUtil.evenOutLines(line, game.width * 0.8);
      line.anchor.set(0.5, 0);
      line.fixedSize = true;
      this.fitLongNames(line);
      // Read only after the text has been broken and fitted, since both can change its height.
      // With a padding of 50, a text that ends at 170 puts the next one at 220.
      top = line.bottom + padding;
    };
    // Without a title, or with an empty one, nothing is added and the body itself starts at the
    // padding.
    if (title) addText(title, { fill: Game.FONT_COLOUR_BLUE, fontSize: size ?? Game.FONT_SIZE_MEDIUM, align: 'center' });
    addText(body, { fontSize: bodySize ?? Game.FONT_SIZE_MEDIUM, align: isBodyLeft ? 'left' : 'center' });

    this.button = new CTAButton(game, LocalizationManager.Instance.text(buttonKey), undefined, false, shutdownSignal);
    this.button.onButtonClickedSignal.addOnce(() => this.onButtonClickedSignal.dispatch());
    this.button.centerX = 0;
    // `top` already holds one padding below the body, so the gap is one and a half: 50 + 25 = 75
    // in a game 1000 wide.
    this.button.top = top + padding / 2;
    this.content.add(this.button);
    this.resizeBackground();
  }

  override async show(): Promise<void> {
    await super.show();
    // Not awaited: `show` is over when the dialog has arrived, while its button may still be
    // coming in.
    if (!this.isShutdown) void this.button.show();
  }

  override async hide(): Promise<void> {
    if (await this.button.hide()) await super.hide();
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }
}
