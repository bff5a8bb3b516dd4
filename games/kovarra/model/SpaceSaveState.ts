import { Park } from 'corvail-common/enum/Park';
import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { isFromEarlierRide, savedFields } from 'corvail-common/save/savedFields';
import type { Counts } from 'corvail-common/save/storedCounts';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import type { GameController } from 'games/kovarra/logic/GameController';

/** The two queues of the second resort. */
export enum Queue {
  PRIMARY,
  SECONDARY,
}

export interface MinigameScore {
  /** 0: none yet. Where the score is a time, less is better. */
  highScore: number;
  currentScore: number;
  wasHighScoreInLastPlay: boolean;
  /** The minigame's key. */
  gameName: string;
}

export interface MissionSaveData {
  id: number;
  /** Already shown to the party. */
  progress: number;
  pendingProgress: number;
  isActive: boolean;
  hasBeenCompleted: boolean;
}

const FIELDS = {
  /** The story intro has been seen to its end. */
  ftueCompleted: false,
  ftueCodeTutorial: false,
  /** A game is under way. */
  sessionStarted: false,
  _onForcedProgression: true,
  /** The party as the host last named it. */
  players: [] as PartyPlayer[],
  shipBaseParts: 0,
  shipPendingBaseParts: 0,
  shipBonusParts: 0,
  shipPendingBonusParts: 0,
  minigameScores: [] as MinigameScore[],
  gameOrder: [] as string[],
  progressThroughGameOrder: 0,
  _redeemedCodes: [] as number[][],
  /** A `Queue`; absent while none is chosen. */
  queueType: Number,
  _missionProgressData: [] as MissionSaveData[],
  isSpaceRaceUnlocked: Boolean,
  /** The party reached the end of the queue. */
  hasMerged: false,
  numRaces: 0,
  /** Seconds. */
  sessionPlayTime: 0,
  numVisits: 0,
  numGamePlays: 0,
  _previousRacePlacement: Number,
  /** From 0, of a race that is over and whose reward the party hasn't had yet. */
  unpaidRacePlacement: Number,
  /** The host has said that the party is at the end of the queue. */
  exitTriggered: false,
  _minigamePlays: {} as Counts,
};

/**
 * What the game remembers of the party from one launch to the next. What can't be had again saves at once; all else goes
 * along with the next save, at the latest when the screen is left.
 */
export class SpaceSaveState extends savedFields(FIELDS, {
  savedAtOnce: ['queueType', 'unpaidRacePlacement', 'exitTriggered'],
  ofOneRide: ['exitTriggered', 'hasMerged', 'queueType'],
}) {
  /** Out of the host's reach, which stores the ordinary fields. */
  readonly #controller: GameController;

  constructor(controller: GameController) {
    super();
    this.#controller = controller;
  }

  override parse(data?: unknown): this {
    console.log(`[SaveState] Data is: ${JSON.stringify(data)}`);
    super.parse(data);
    // A pause in a long queue is no end of the ride: its races count until the party has boarded.
    if (isFromEarlierRide(data) && Object(data)._hasMerged === true) {
      this.numRaces = 0;
      this.lastRacePlacement = undefined;
    }
    this.players = this.players.filter((player) => typeof player?.name === 'string');
    this.minigameScores = this.minigameScores.filter((score) => typeof score?.gameName === 'string');
    const { games } = this.#controller;
    this.gameOrder = games.every((key) => this.gameOrder.includes(key)) ? this.gameOrder.filter((key) => games.includes(key)) : [];
    this._redeemedCodes = this._redeemedCodes.filter(Array.isArray);
    this._missionProgressData = this._missionProgressData.filter((mission) => typeof mission?.id === 'number');
    return this;
  }

  /** The party is on its first pass through the minigames. */
  get isInForcedProgression(): boolean {
    return this._onForcedProgression;
  }
  set isInForcedProgression(value: boolean) {
    this._onForcedProgression = value;
  }

  /** 0 for first. */
  get lastRacePlacement(): number | undefined {
    return this._previousRacePlacement;
  }
  set lastRacePlacement(value: number | undefined) {
    this._previousRacePlacement = value;
  }

  get redeemedCodes(): number[][] {
    return this._redeemedCodes;
  }

  /** Only the second resort has two queues. */
  get needsQueue(): boolean {
    return KovarraConfig.Instance.park === Park.TVQ && this.queueType === undefined;
  }

  /** The outro offers one race before the party leaves. */
  get canResumePostMerge(): boolean {
    return this.isAtEndOfSecondQueue && this.numRaces === 0;
  }

  get shouldForceOutroAfterRace(): boolean {
    return this.isAtEndOfSecondQueue && this.numRaces > 0;
  }

  getMinigamePlays(key: string): number {
    return this._minigamePlays[key] || 0;
  }

  incrementMinigamePlays(key: string): number {
    return (this._minigamePlays[key] = this.getMinigamePlays(key) + 1);
  }

  /** Makes the record of a game that has none yet. From then on the game counts as played. */
  getMinigameScore(key: string): MinigameScore {
    const known = this.minigameScores.find((score) => score.gameName === key);
    if (known) return known;
    const score = { highScore: 0, currentScore: 0, wasHighScoreInLastPlay: false, gameName: key };
    this.addMinigameScore(score);
    return score;
  }

  addMinigameScore(score: MinigameScore): void {
    this.minigameScores.push(score);
    const { games, achievementManager } = this.#controller;
    const played = new Set(this.minigameScores.map(({ gameName }) => gameName));
    if (games.includes(score.gameName) && games.every((key) => played.has(key))) void achievementManager.onAllMinigamesPlayed();
  }

  addRedeemedCode(code: number[]): void {
    this.redeemedCodes.push(code);
    this.#controller.addPendingBonusShipParts(1);
  }

  getMissionById(id: number): MissionSaveData | undefined {
    return this._missionProgressData.find((mission) => mission.id === id);
  }

  getOrCreateMission(id: number): MissionSaveData {
    const known = this.getMissionById(id);
    if (known) return known;
    const mission = { id, progress: 0, pendingProgress: 0, isActive: false, hasBeenCompleted: false };
    this._missionProgressData.push(mission);
    return mission;
  }

  getIsMissionActive(id: number): boolean { return this.getMissionById(id)?.isActive ?? false; }
  setIsMissionActive(id: number, value: boolean): void { this.getOrCreateMission(id).isActive = value; }

  getProgressForMission(id: number): number { return this.getMissionById(id)?.progress ?? 0; }
  setProgressForMission(id: number, value: number): void { this.getOrCreateMission(id).progress = value; }

  getPendingProgressForMission(id: number): number { return this.getMissionById(id)?.pendingProgress ?? 0; }
  setPendingProgressForMission(id: number, value: number): void { this.getOrCreateMission(id).pendingProgress = value; }

  getHasBeenCompletedForMission(id: number): boolean { return this.getMissionById(id)?.hasBeenCompleted ?? false; }
  setHasBeenCompletedForMission(id: number, value: boolean): void { this.getOrCreateMission(id).hasBeenCompleted = value; }

  private get isAtEndOfSecondQueue(): boolean {
    return this.hasMerged && KovarraConfig.Instance.park === Park.TVQ && this.queueType === Queue.SECONDARY;
  }
}
