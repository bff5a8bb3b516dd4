import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';

/** A minigame. It ends exactly once, by itself or by a race that interrupts it, and then posts its score. */
export abstract class SpaceGameBaseState extends SpaceBaseState {
  isScorePosted = false;
  /** How long a single round may take before the game gives it up. */
  MAX_PLAYTIME_BEFORE_STUCK = Infinity;

  override init(): void {
    super.init();
    this.isScorePosted = false;
  }

  endGame(isInterrupted = false): void {
    if (this.isScorePosted) return;
    this.isScorePosted = true;
    this.onEndGame();
    this.postScore(isInterrupted);
  }

  /** Stops what must not go on while the score is taken. */
  onEndGame(): void {}

  /** What shows, until the screen ends, where it has no picture. */
  protected paintWall(colour: number): void {
    const { stage } = this;
    const { backgroundColor } = stage;
    stage.backgroundColor = colour;
    this.shutdownSignal.addOnce(() => (stage.backgroundColor = backgroundColor));
  }

  override async transitionToPreRaceState(): Promise<void> {
    if (!this.canLeaveForRace) return;
    this.endGame(true);
    await super.transitionToPreRaceState();
  }

  abstract postScore(isInterrupted: boolean): void;
}
