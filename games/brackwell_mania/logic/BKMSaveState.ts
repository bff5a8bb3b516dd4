import { isFromEarlierRide, savedFields } from 'corvail-common/save/savedFields';
import type { GameController } from 'games/brackwell_mania/logic/GameController';
import { FINALE_ID } from 'games/brackwell_mania/minigame/poster/posterFile';
import { StateNames } from 'games/brackwell_mania/StateNames';

/** What is remembered of one minigame; the poster gallery keeps entries of its own. */
export interface MinigameSaveData {
  gameName: string;
  highscore: number;
  /** What counts for the quota. The villain's thefts may leave a fraction. */
  totalScore: number;
  /** Of the hub's node: 0 boxed, 1 unboxed, 2 midway, 3 complete. */
  level: number;
  /** The node's level that the hub has shown. */
  visualLevel: number;
  /** Plays that were finished, and those that were started. */
  numPlays: number;
  trackedPlays: number;
  /** Not yet counted by the results screen; less than 0 after a theft. */
  scorePendingResultsScreen: number;
}

const emptyEntry = (gameName: string): MinigameSaveData => ({
  gameName, highscore: 0, totalScore: 0, level: 0, visualLevel: 0, numPlays: 0, trackedPlays: 0, scorePendingResultsScreen: 0,
});

const FIELDS = {
  playersThatHaveBeenFirst: [] as string[],
  /** The hub has been reached. */
  ftueCompleted: false,
  /** The party reached the end of the queue, or caught the villain. */
  exitTriggered: false,
  playerNames: [] as string[],
  /** A visit is under way. */
  sessionStarted: false,
  /** The stage, which sets the difficulty. */
  forcedProgressionRound: 0,
  /** Games that the hub has led into. */
  forcedProgressionStep: 0,
  _minigameSaveData: [] as MinigameSaveData[],
  _completedPosterIds: [] as string[],
  hasEnteredPosterRoom: false,
  hasCompletedJailInstallation: false,
  hasCompletedPosterInstallation: false,
  lastPosterShown: 0,
  /** Plays that were started, over all visits. */
  allPlays: 0,
};

/** What the game remembers of the party from one launch to the next. */
export class BKMSaveState extends savedFields(FIELDS, {
  savedLater: ['playerNames', 'lastPosterShown', 'allPlays'],
  ofOneRide: ['exitTriggered', 'hasEnteredPosterRoom'],
}) {
  /** Out of the host's reach, which stores the ordinary fields. */
  readonly #controller: GameController;

  constructor(controller: GameController) {
    super();
    this.#controller = controller;
  }

  override parse(data?: unknown): this {
    super.parse(data);
    this._minigameSaveData = this._minigameSaveData.filter((entry) => typeof entry?.gameName === 'string').map(restoredEntry);
    // Each ride has its finale.
    if (isFromEarlierRide(data)) this._completedPosterIds = this._completedPosterIds.filter((id) => id !== FINALE_ID);
    return this;
  }

  get totalNumPlays(): number {
    return this._minigameSaveData.reduce((sum, { numPlays }) => sum + numPlays, 0);
  }

  /** 17 when every node of the hub is complete. */
  getGameProgress(): number {
    return this._minigameSaveData.reduce((sum, { visualLevel }) => sum + visualLevel, 0);
  }

  setPlayersThatHaveBeenFirst(names: string[]): void {
    this.playersThatHaveBeenFirst = names;
  }

  /** Makes the entry of a game that has none yet. */
  getMinigameSaveData(gameName: string): MinigameSaveData {
    const known = this._minigameSaveData.find((entry) => entry.gameName === gameName);
    if (known) return known;
    const entry = emptyEntry(gameName);
    this._minigameSaveData.push(entry);
    return entry;
  }

  setMinigameScore(gameName: string, score: number): void {
    const entry = this.getMinigameSaveData(gameName);
    entry.numPlays += 1;
    entry.scorePendingResultsScreen += score;
    entry.highscore = Math.max(entry.highscore, score);
    this.save();
    if (entry.numPlays === 1) void this.#controller.achievementManager.onGameUnlocked();
  }

  stealMinigameScore(gameName: string, amount: number): void {
    this.getMinigameSaveData(gameName).scorePendingResultsScreen -= amount;
    this.save();
  }

  getGameTargetLevel(gameName: string): number {
    return this.getMinigameSaveData(gameName).level;
  }

  setGameTargetLevel(gameName: string, level: number): void {
    this.getMinigameSaveData(gameName).level = level;
    this.save();
  }

  incrementGameTargetLevel(gameName: string): void {
    this.setGameTargetLevel(gameName, this.getGameTargetLevel(gameName) + 1);
  }

  getGameVisualLevel(gameName: string): number {
    return this.getMinigameSaveData(gameName).visualLevel;
  }

  setGameVisualLevel(gameName: string, level: number): void {
    this.getMinigameSaveData(gameName).visualLevel = level;
    this.save();
  }

  incrementGameVisualLevel(gameName: string): void {
    this.setGameVisualLevel(gameName, this.getGameVisualLevel(gameName) + 1);
    void this.#controller.achievementManager.onVisualLevelUpgrade();
  }

  getHasCompletedPoster(id: string): boolean {
    return this._completedPosterIds.includes(id);
  }

  addCompletedPoster(id: string): void {
    if (!this.getHasCompletedPoster(id)) this._completedPosterIds.push(id);
    this.save();
  }

  /** Counts a play that starts. It rides along with the next save. */
  trackMinigamePlay(gameName: string): void {
    this.getMinigameSaveData(wholeGame(gameName)).trackedPlays += 1;
    this.allPlays += 1;
  }

  getTrackedMinigamePlay(gameName: string): number {
    return this.getMinigameSaveData(wholeGame(gameName)).trackedPlays;
  }
}

/** The cowboy's later parts count for the first. */
function wholeGame(gameName: string): string {
  const parts: readonly string[] = [StateNames.GAME_CORLIN_BALANCE, StateNames.GAME_CORLIN_THROW];
  return parts.includes(gameName) ? StateNames.GAME_CORLIN_LASSO : gameName;
}

/** A damaged number counts as 0, or it would spoil all that are added to it. */
function restoredEntry(stored: MinigameSaveData): MinigameSaveData {
  const entry = emptyEntry(stored.gameName);
  for (const [key, value] of Object.entries(stored)) {
    if (key in entry && typeof value === 'number' && Number.isFinite(value)) Object.assign(entry, { [key]: value });
  }
  return entry;
}
