import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { BasicSpaceButtonDialog } from 'games/kovarra/component/dialog/BasicSpaceButtonDialog';
import { GameController, type PlayerSession } from 'games/kovarra/logic/GameController';
import { SpaceGameBaseState } from 'games/kovarra/state/SpaceGameBaseState';
import { playThrough } from 'corvail-common/state/sequence';
import { StateNames } from 'games/kovarra/StateNames';

/** What a round that was not played counts: a time of 0 would be no time at all. */
const UNPLAYED_S = 0.00001;

/** A game for two at the two ends of the phone, against the clock. Each round has its own time; the sum is posted. */
export abstract class PairGameState extends SpaceGameBaseState {
  playersSession: PlayerSession = [];
  /** In milliseconds, one for each round. */
  roundTimes: number[] = [];

  /** Else the time counts neither as a best time nor for the achievement. */
  protected abstract get isPlayedToEnd(): boolean;

  /** Takes the average of the rounds, in seconds. */
  protected abstract testAchievement(average: number): Promise<void>;

  override postScore(_isInterrupted: boolean): void {
    const seconds = this.roundTimes.map((ms) => (ms === 0 ? UNPLAYED_S : ms / 1000));
    const total = seconds.reduce((sum, time) => sum + time, 0);
    const { isPlayedToEnd } = this;
    GameController.Instance.postMinigameScore(this.stateName, total, isPlayedToEnd);
    if (isPlayedToEnd) void this.testAchievement(total / seconds.length);
  }

  /** The round has taken too long. Tells so, and ends the game. */
  onGameTimeout(): void {
    playThrough(this.tellTimeout());
  }

  onGameOver(): void {
    this.endGame();
    this.transitionToOutro();
  }

  transitionToOutro(): void {
    if (this.isLeavingForRace) return;
    GameController.Instance.finishGame();
    void this.fadeToState(StateNames.NARRATIVE_DEBRIEFING);
  }

  protected makeTimeoutDialog(text: string, label: string): BasicSpaceButtonDialog {
    return new BasicSpaceButtonDialog(this.game, text, label, this.shutdownSignal);
  }

  private async tellTimeout(): Promise<void> {
    const [text, label] = ['description', 'button'].map((key) => LocalizationManager.Instance.text(`activity_timout.${key}`));
    const dialog = this.add.existing(this.makeTimeoutDialog(text, label));
    dialog.waitForRest();
    await dialog.show();
    await PromiseUtil.signal(dialog.onButtonClickedSignal, this.shutdownSignal);
    await dialog.hide();
    if (dialog.isShutdown) return;
    dialog.destroy();
    this.endGame();
    this.transitionToOutro();
  }
}
