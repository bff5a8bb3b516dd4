/*
 * Opens a relay: it resets the shared RelayGameLogic, shows the instructions, and on the button
 * press fades to whichever repair the logic names for the first player.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { TwoTextDialog } from 'games/kovarra/component/dialog/TwoTextDialog';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { RelayGameLogic } from 'games/kovarra/minigame/relay/RelayGameLogic';
import { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** Explains the relay, in which the phone goes round and everybody repairs something. */
export class RelayGameIntroState extends SpaceBaseState {
  override preload(): void {
    super.preload();
    RelayGameState.loadSounds(this.load);
  }

  override create(): void {
    void super.create();
    // The logic is a single instance that outlives a relay, so score, turns and clock must be
    // reset before getNextState is asked. With the clock full again, that call gives a repair and
    // not the outro.
    RelayGameLogic.Instance.init();
    addFullScreen(this, 'background');
    void this.dismissOverlay();
    KVAnalyticsManager.Instance.trackInstructions(StateNames.GAME_RELAY_INTRO);
    playThrough(this.explain());
  }

  async transitionToGame(): Promise<void> {
    // getNextState takes the repair off the player's list, so it is called only when the screen
    // really changes to it.
    if (!this.isLeavingForRace) await this.fadeToState(RelayGameLogic.Instance.getNextState());
  }

  private async explain(): Promise<void> {
    const [main, sub] = ['main', 'sub'].map((part) => LocalizationManager.Instance.text(`relay.instructions_${part}`));
    const dialog = this.add.existing(new TwoTextDialog(this.game, main, sub, 'buttons.start', this.shutdownSignal));
    void dialog.show();
    // There is no time limit here: the relay waits until somebody presses the button.
    await PromiseUtil.signal(dialog.onButtonClickedSignal, this.shutdownSignal);
    await whileOpen(this, dialog.hide());
    dialog.destroy();
    await this.transitionToGame();
  }
}
