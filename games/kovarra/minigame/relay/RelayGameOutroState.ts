/*
 * Shows the party how many repairs of the relay it has completed, then leads back to the story.
 * `create` sets `tellResult` going, which takes its numbers from `RelayGameLogic`, waits for the
 * button and hands over to `transitionToOutro`. That covers the screen, finishes the game and
 * starts the debriefing, unless a race takes the screen first. The pictures of the repairs are let
 * go at shutdown, whichever way the screen ends.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { BasicSpaceButtonDialog } from 'games/kovarra/component/dialog/BasicSpaceButtonDialog';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { RelayGameLogic } from 'games/kovarra/minigame/relay/RelayGameLogic';
import { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** Tells how many repairs the party has done. */
export class RelayGameOutroState extends SpaceBaseState {
  override create(): void {
    void super.create();
    addFullScreen(this, 'background');
    void this.dismissOverlay();
    KVAnalyticsManager.Instance.trackScore(StateNames.GAME_RELAY_INTRO, RelayGameLogic.Instance.numTasksComplete);
    playThrough(this.tellResult());
  }

  async transitionToOutro(): Promise<void> {
    await whileOpen(this, this.showOverlay());
    // With a race on its way the screen already has somewhere to go, so neither is the game
    // finished here nor the debriefing started.
    if (this.isLeavingForRace) return;
    GameController.Instance.finishGame();
    this.startState(StateNames.NARRATIVE_DEBRIEFING);
  }

  override shutdown(): void {
    RelayGameState.unloadRepairs(this.game);
    super.shutdown();
  }

  private async tellResult(): Promise<void> {
    const { game, shutdownSignal } = this;
    const { numTasksComplete, numGamesPlayed } = RelayGameLogic.Instance;
    const phrases = LocalizationManager.Instance;
    // The total is the number of repairs played, not a goal: two played and both done reads 2/2.
    const text = phrases.textWithReplacements('relay.outro', { tasks_completed: numTasksComplete, tasks_total: numGamesPlayed });
    const dialog = this.add.existing(new BasicSpaceButtonDialog(
      game, text, phrases.text('relay.button_ok'), shutdownSignal, TextUtil.getFontSize(game.width, 30),
    ));
    void dialog.show();
    await PromiseUtil.signal(dialog.onButtonClickedSignal, shutdownSignal);
    void dialog.hide();
    await this.transitionToOutro();
  }
}
