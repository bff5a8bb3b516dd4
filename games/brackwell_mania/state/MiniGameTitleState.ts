/*
 * Presents a minigame before a play: it reports the visit, lifts the overlay, sets the button
 * pulsing, and on the first press hands over to the base class to start the game.
 */
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { MiniGameInfoState } from 'games/brackwell_mania/state/MiniGameInfoState';

/** Names a minigame, and starts it. */
export class MiniGameTitleState extends MiniGameInfoState {
  override create(): void {
    super.create();
    BKMAnalyticsManager.Instance.onGameTitle(this.currentGameState);
    this.buttonNext.events.onChildPress.addOnce(() => playThrough(this.transitionToGame()));
    playThrough(this.invite());
  }

  override async transitionToGame(): Promise<void> {
    this.game.sound.play('snd_ui_click');
    // Sent before the base class darkens the screen and leaves.
    BKMAnalyticsManager.Instance.onGameTitleAction(this.currentGameState);
    await super.transitionToGame();
  }

  private async invite(): Promise<void> {
    await whileOpen(this, this.dismissOverlay());
    this.buttonNext.startPulse();
  }
}
