import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { EngineSignal } from 'engine/EngineSignal';
import { Button } from 'engine/display/Button';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { RedeemCodeDialog } from 'games/kovarra/component/code-redeem/RedeemCodeDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

const SECOND_TAP_MS = 300;

/** Opens the keypad over a running minigame, and tells when it is open. The screen loads what `RedeemCodeDialog.preload` queues. */
export class CodeButton extends Group {
  readonly toggleCodeScreen = new EngineSignal<[isOpen: boolean]>();
  /** Ends when the keypad that was opened last is closed, or the screen ends. */
  visit?: Promise<void>;
  /** The keypad covers the game. */
  isOpen = false;

  constructor(game: EngineGame, private shutdownSignal: ShutdownSignal, buttonAssetTag = 'code_btn_splitscreen') {
    super(game);
    const button = this.add(new Button(game, 0, 0, buttonAssetTag, () => (this.visit = this.onCodeButtonClicked())));
    const label = this.add(new Text(game, button.centerX, button.centerY, 'Code', {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_MEDIUM, strokeThickness: Game.FONT_STROKE_SMALL,
    }));
    label.anchor.set(0.5);
    TextUtil.scaleDownSingleLineTextToWidth(label, button.width * 0.8);
  }

  /** Ends at the keypad when the screen does; nobody is then told that it has closed. */
  async onCodeButtonClicked(): Promise<void> {
    this.isOpen = true;
    this.toggleCodeScreen.dispatch(true);
    const dialog = new RedeemCodeDialog(this.game, this.shutdownSignal);
    dialog.show();
    this.takeSecondTap();
    try {
      await PromiseUtil.signal(dialog.onButtonClickedSignal, this.shutdownSignal);
    } catch {
      return;
    }
    dialog.destroy();
    this.takeSecondTap();
    this.isOpen = false;
    this.toggleCodeScreen.dispatch(false);
  }

  override destroy(): void {
    this.toggleCodeScreen.dispose();
    this.shutdownSignal = undefined;
    super.destroy();
  }

  /** The keypad comes and goes at once, with a key under the code button and READY under BACK: a double tap must not press both. */
  private takeSecondTap(): void {
    const { add, height, time, width } = this.game;
    const cover = add.existing(new Sprite(this.game));
    cover.width = width;
    cover.height = height;
    cover.inputEnabled = true;
    time.once(SECOND_TAP_MS, () => cover.destroy());
  }
}
