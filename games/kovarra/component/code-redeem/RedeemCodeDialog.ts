import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import type { Game as EngineGame } from 'engine/Game';
import { ArrowButton } from 'games/kovarra/component/button/ArrowButton';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** The keypad for the codes that hang in the queue. */
export class RedeemCodeDialog extends Group {
  /** Tells whether a code was redeemed. */
  readonly onButtonClickedSignal = new EngineSignal<[isSuccess: boolean]>();
  private readonly backButton: ArrowButton;

  /** Queues the files that every screen with a code button needs. */
  static preload(game: EngineGame): void {}

  constructor(game: EngineGame, shutdownSignal: ShutdownSignal) {
    super(game);
    this.backButton = this.add(new ArrowButton(game, 'buttons.back', false, undefined, false, shutdownSignal));
    this.backButton.x = game.width / 2;
    this.backButton.y = game.height * 0.9;
    this.backButton.onButtonClickedSignal.addOnce(() => this.onButtonClickedSignal.dispatch(false));
  }

  show(): void {
    void this.backButton.show();
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }
}
