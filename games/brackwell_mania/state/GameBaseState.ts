import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import type { GameInfo } from 'games/brackwell_mania/model/GameInfo';
import { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';

/** What a minigame can be set to; without any data, all has its default. */
export interface Settings {
  parse(data: object): void;
}

/** A minigame. It posts its score once, at its end, and then goes on to the results. */
export abstract class GameBaseState extends BrackwellBaseState {
  /** How long a single round may take before the game gives it up, in ms. */
  MAX_TIMEOUT_STUCK_MS = Infinity;
  /** What reports call this part of a game that has several. */
  _trackMicroName = '';
  private _trackFirstRound = true;
  private _trackMicroFirstRound = true;

  override init(...args: unknown[]): void {
    super.init(...args);
    this._trackFirstRound = true;
    this._trackMicroFirstRound = true;
  }

  /** The game's fixed settings; nothing for a game that the data file doesn't know. */
  loadConfig<T extends Settings>(Type: new () => T): T | undefined {
    return this.gameInfo && parsed(Type, this.gameInfo.minigameSettings);
  }

  /** The settings of the party's stage, or of the last one that there is. */
  loadDifficultyConfig<T extends Settings>(Type: new () => T): T | undefined {
    const levels = this.gameInfo?.difficultyLevels;
    if (!Array.isArray(levels)) return undefined;
    return this.getDifficulty(this.parseDifficultySettings(levels, Type), GameController.Instance.state.forcedProgressionRound);
  }

  parseDifficultySettings<T extends Settings>(levels: readonly object[], Type: new () => T): T[] {
    return levels.map((level) => parsed(Type, level));
  }

  getDifficulty<T>(levels: readonly T[], roundIndex: number): T | undefined {
    return levels[Math.min(roundIndex, levels.length - 1)];
  }

  async transitionTo(key: string): Promise<void> {
    await this.fadeToState(key);
  }

  /** At the start of each turn of a part. */
  trackMicroStart(): void {
    const analytics = BKMAnalyticsManager.Instance;
    analytics.onGameTime(this.stateName);
    analytics.onMicroGameStart(this.stateName, this._trackMicroName);
    if (!this._trackMicroFirstRound) return;
    this._trackMicroFirstRound = false;
    analytics.onMicroTime(this.stateName, this._trackMicroName);
  }

  trackMicroEnd(score: number): void {
    BKMAnalyticsManager.Instance.onGameScore(this.stateName, score, this._trackMicroName);
    BKMAnalyticsManager.Instance.onMicroTime(this.stateName, this._trackMicroName, false, score);
  }

  /** Counts once in each play. */
  trackGameStartTime(): void {
    if (!this._trackFirstRound) return;
    this._trackFirstRound = false;
    BKMAnalyticsManager.Instance.onGameTime(this.stateName);
  }

  trackGameState(totalScore: number | null = null, micro: string | null = null): void {
    BKMAnalyticsManager.Instance.onGameState(this.stateName, totalScore, micro);
  }

  trackGameInstructions(micro: string | null = null): void {
    BKMAnalyticsManager.Instance.onGameInstructions(this.stateName, micro);
  }

  trackGamePassAndPlay(micro: string | null = null): void {
    BKMAnalyticsManager.Instance.onGamePassAndPlay(this.stateName, micro);
  }

  private get gameInfo(): GameInfo | undefined {
    return GameController.Instance.gameInfo.get(this.stateName);
  }
}

function parsed<T extends Settings>(Type: new () => T, data: object): T {
  const settings = new Type();
  settings.parse(data);
  return settings;
}
