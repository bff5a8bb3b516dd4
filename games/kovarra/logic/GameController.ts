import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { useDesktopHost } from 'corvail-common/orbly/api/useDesktopHost';
import { countPlayTime } from 'corvail-common/orbly/countPlayTime';
import { hearQueueEnd } from 'corvail-common/orbly/hearQueueEnd';
import { hasPrimaryPlayer, partyOrPlaceholders } from 'corvail-common/orbly/party';
import { openPartyCard } from 'corvail-common/orbly/partyCard';
import { readPostedWait, reportPostedWait } from 'corvail-common/orbly/postedWait';
import { roundsOf } from 'corvail-common/orbly/roundsOf';
import { settleResort } from 'corvail-common/orbly/settleResort';
import { restoreAtLaunch } from 'corvail-common/save/restoreAtLaunch';
import { getNumberRange, shuffle, shuffleNonRepeatingArray } from 'corvail-common/util/CollectionUtil';
import { MotionUtil } from 'corvail-common/util/MotionUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { EngineSignal } from 'engine/EngineSignal';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { Game } from 'games/kovarra/Game';
import { KVAchievementManager } from 'games/kovarra/logic/KVAchievementManager';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { MissionType } from 'games/kovarra/logic/mission/Mission';
import { MissionManager } from 'games/kovarra/logic/mission/MissionManager';
import { RaceController } from 'games/kovarra/logic/RaceController';
import { Queue, SpaceSaveState } from 'games/kovarra/model/SpaceSaveState';
import { MINIGAMES, StateNames, type ByMinigame } from 'games/kovarra/StateNames';

/** The rounds of a minigame, each the players who take part, by their place in the party. The first is the captain. */
export type PlayerSession = number[][];

export interface KVPlayer extends PartyPlayer {
  /** The relay's repairs that this player may still get. */
  relayPossibleGames: string[];
}

export interface ShipPartsState {
  baseParts: number;
  pendingBaseParts: number;
  bonusParts: number;
  pendingBonusParts: number;
}

/** Where the score is a time in seconds, less is better. */
const IS_TIMED: ByMinigame<boolean> = {
  [StateNames.GAME_DOCKING]: true,
  [StateNames.GAME_ENERGY_BALLS]: true,
  [StateNames.GAME_PIPES]: true,
  [StateNames.GAME_RELAY_INTRO]: false,
  [StateNames.GAME_ASTEROIDS]: false,
  [StateNames.GAME_MEMORY]: false,
};

/** The party of this visit, its record, and the rules of its progress: the next minigame, scores and rocket parts. */
export class GameController {
  static readonly MAX_NUM_SHIP_PARTS = 49;
  static readonly MAX_NUM_BONUS_PARTS = 20;
  static readonly TIMED_GAMES: readonly string[] = Object.keys(IS_TIMED).filter((key) => IS_TIMED[key]);
  static readonly TIME_BETWEEN_EXIT_REMINDERS_MS = 480_000;

  private static instance?: GameController;

  state = new SpaceSaveState(this);
  players: KVPlayer[] = [];
  /** The party that the record named before this visit. */
  previousPlayers: PartyPlayer[] = [];
  /** The minigames in the order of the first pass. */
  readonly games: readonly string[] = MINIGAMES;
  readonly achievementManager = new KVAchievementManager(this);
  readonly raceController = new RaceController(this);
  readonly missionManager = new MissionManager(this);
  parkPrefix = '';

  /** A minigame was started and hasn't come to its normal end. */
  isInGame = false;
  /** The minigame that was started last. */
  activeGameState = '';

  isInstallationFirstWayfindDialogConfirmed = false;
  isInRangeOfInstallationPlayerConfirmed = false;

  /** The party reached the end of the queue. */
  readonly exitBeaconTriggeredSignal = new EngineSignal<[]>();
  timeOfLastExitReminder = Date.now();

  /** On the game's clock. */
  codeReminderTimer?: number;
  gamePlayCountAtLastCodeReminder = 0;

  private _isExitBeaconTriggered = false;
  private readonly hostReady: Promise<void>;

  static get Instance(): GameController {
    return (GameController.instance ??= new GameController());
  }

  /** Needs the parsed configuration. */
  constructor() {
    this.hostReady = KovarraConfig.Instance.useOrblyAPI ? Promise.resolve() : useDesktopHost();
    void this.hostReady.then(() => MotionUtil.checkGyroAvailability());
  }

  /** Always completes, whatever the host answers. `onRecordKnown` comes before the party is asked for. */
  async init(onRecordKnown?: () => void): Promise<void> {
    console.log('[GameController] init()');
    const analytics = KVAnalyticsManager.Instance;
    this.state = analytics.record = new SpaceSaveState(this);
    await this.hostReady;
    const result = await restoreAtLaunch(this.state);
    this.parkPrefix = settleResort(KovarraConfig.Instance, result?.playerLocation);
    this.validateState();
    // The app was closed at the end of the queue: the party is asked as soon as it can be.
    if (this.state.exitTriggered) this.timeOfLastExitReminder = 0;
    onRecordKnown?.();
    await this.fetchNewPlayers();

    const resort = this.parkPrefix.toUpperCase();
    analytics.init(KovarraConfig.Instance.park, resort, this.hasPrimaryPlayer(), this.players.length, this.state.numVisits);
    reportPostedWait(this.getEstimatedWaitTime(), analytics);
    this.setAnalyticsQueueType(this.state.queueType);
    const stopHearing = hearQueueEnd(() => this.onExitBeaconTriggered(stopHearing));
    countPlayTime(this.state);
  }

  async fetchNewPlayers(): Promise<void> {
    const { state } = this;
    this.previousPlayers = state.players;
    try {
      const named = (await openPartyCard())?.players;
      this.players = readyToPlay(named);
      if (named?.length) state.players = partyOrPlaceholders(named);
    } catch (error) {
      console.log('OpenPlayerManagement Error: ', error);
      this.players = readyToPlay();
    }
  }

  /** Without stored names it can't be told, and counts as the same party. */
  isPlayingWithNewParty(): boolean {
    const { players, previousPlayers } = this;
    if (!previousPlayers.length) return false;
    return players.length !== previousPlayers.length || players.some(({ name }, index) => name !== previousPlayers[index].name);
  }

  /** Starts the record afresh; the party and the count of its visits stay. */
  async startNewGame(): Promise<void> {
    const { state } = this;
    state.parse({ _players: [...state.players], _numVisits: state.numVisits });
    state.sessionStarted = true;
    state.save();
    this.setAnalyticsQueueType(state.queueType);
  }

  hasActiveSession(): boolean {
    return this.state.sessionStarted;
  }

  hasPrimaryPlayer(): boolean {
    return hasPrimaryPlayer(this.players);
  }

  getEstimatedWaitTime(): Promise<number | undefined> {
    return readPostedWait();
  }

  setAnalyticsQueueType(queue?: Queue): void {
    const { QUEUE_A, QUEUE_B, QUEUE_NONE } = KVAnalyticsManager;
    KVAnalyticsManager.Instance.lineType = queue === Queue.PRIMARY ? QUEUE_A : queue === Queue.SECONDARY ? QUEUE_B : QUEUE_NONE;
  }

  calculateDefaultTextSizes(width: number, height: number): void {
    TextUtil.calculateFontSizeModifier(width, height);
    Game.FONT_SIZE_EXTRA_LARGE = TextUtil.getFontSize(width, 45);
    Game.FONT_SIZE_LARGE = TextUtil.getFontSize(width, 35);
    Game.FONT_SIZE_MEDIUM = TextUtil.getFontSize(width, 25);
    Game.FONT_SIZE_SMALL = TextUtil.getFontSize(width, 15);
    Game.buildFontStyles();
  }

  startGame(key: string): void {
    this.isInGame = true;
    this.activeGameState = key;
  }

  /** `activeGameState` stays, for what comes after the game. */
  finishGame(): void {
    this.isInGame = false;
  }

  /** The host says that the party reached the end of the queue. */
  onExitBeaconTriggered(stopHearing: () => void): void {
    this.isExitBeaconTriggered = true;
    stopHearing();
  }

  /** Counts once in a run: the party doesn't leave the end of the queue again. */
  set isExitBeaconTriggered(value: boolean) {
    if (this._isExitBeaconTriggered) return;
    this._isExitBeaconTriggered = value;
    // An empty record is that of the party's next ride.
    if (this.state.sessionStarted) this.state.exitTriggered = value;
    this.exitBeaconTriggeredSignal.dispatch();
  }

  /** At most once in eight minutes. */
  shouldShowExitReminder(): boolean {
    const now = Date.now();
    const isDue = now - this.timeOfLastExitReminder > GameController.TIME_BETWEEN_EXIT_REMINDERS_MS;
    const isAtEnd = this._isExitBeaconTriggered || this.state.exitTriggered;
    if (!isAtEnd || !isDue) return false;
    this.timeOfLastExitReminder = now;
    return true;
  }

  getGameCount(): number {
    return this.games.length;
  }

  /** The minigame on offer. It stays the same until a score is posted. */
  getNextGame(): string {
    const { state } = this;
    if (!state.gameOrder.length) state.gameOrder = [...this.games];
    if (state.progressThroughGameOrder >= state.gameOrder.length) {
      shuffleNonRepeatingArray(state.gameOrder);
      state.progressThroughGameOrder = 0;
      state.isInForcedProgression = false;
    }
    return state.gameOrder[state.progressThroughGameOrder];
  }

  /**
   * With as many rounds as players, which is the default, each plays equally often. In fixed pairs, whoever stays on for
   * the next round keeps the same side of the phone. A group that is larger than the party gets no rounds.
   */
  getPlayerSession(groupSize = 1, rounds = this.players.length, fixedPairs = false): PlayerSession {
    if (groupSize > this.players.length) {
      console.log('[GameController] Error, Group Size is bigger than player.');
      return [];
    }
    const session = roundsOf(shuffle(getNumberRange(this.players.length)), groupSize, rounds, fixedPairs);
    console.log('[GameController] Players session is ', session);
    return session;
  }

  /** Rounds in fixed pairs. Who plays alone gets one round, at both ends of the phone. */
  getPairSession(rounds?: number): PlayerSession {
    return this.players.length === 1 ? [[0, 0]] : this.getPlayerSession(2, rounds, true);
  }

  isTimeBasedGame(key: string): boolean {
    return GameController.TIMED_GAMES.includes(key);
  }

  /** The party has a score of it, if only from a play that a race cut short, and needs no tutorial any more. */
  hasCompletedMinigame(key: string): boolean {
    return this.state.minigameScores.some((score) => score.gameName === key);
  }

  /**
   * Counts the play, rewards it and saves. A time is a best time only when the game was played to its last round:
   * whoever ends one earlier says so.
   */
  postMinigameScore(key: string, rawScore: number, isPlayedToEnd = true): void {
    const { state } = this;
    const isRace = key === StateNames.DEVICE_RACE;
    const isTimed = this.isTimeBasedGame(key);
    state.numGamePlays += 1;
    if (!isRace) state.progressThroughGameOrder += 1;
    const plays = state.incrementMinigamePlays(key);
    this.reportScore(key, rawScore, plays);

    const record = state.getMinigameScore(key);
    const score = KovarraConfig.Instance.skipGames ? (isTimed ? 75 : 10) : rawScore;
    const isBetter = record.highScore === 0 ? score !== 0 : isTimed ? score < record.highScore : score > record.highScore;
    record.currentScore = score;
    record.wasHighScoreInLastPlay = isBetter && (isPlayedToEnd || !isTimed);
    if (record.wasHighScoreInLastPlay) record.highScore = score;

    if (!isRace) {
      this.addPendingShipParts(this.getNumberPartsEarnedForLastPlayOf(key));
      this.missionManager.addMissionPendingProgress(MissionType.GAME_PLAYED, 1);
    }
    state.save();
  }

  getNumberPartsEarnedForLastPlayOf(key: string): number {
    return this.state.isInForcedProgression || this.state.getMinigameScore(key).wasHighScoreInLastPlay ? 2 : 1;
  }

  addPendingShipParts(count: number): void {
    const { state } = this;
    const added = Math.min(count, GameController.MAX_NUM_SHIP_PARTS - state.shipBaseParts - state.shipPendingBaseParts);
    if (added <= 0) return;
    state.shipPendingBaseParts += added;
    this.missionManager.addMissionPendingProgress(MissionType.PARTS_GATHERED, added);
  }

  addPendingBonusShipParts(count: number): void {
    const { state } = this;
    const added = Math.min(count, GameController.MAX_NUM_BONUS_PARTS - state.shipBonusParts - state.shipPendingBonusParts);
    if (added <= 0) return;
    state.shipPendingBonusParts += added;
    this.missionManager.addMissionPendingProgress(MissionType.PARTS_GATHERED, added);
  }

  get numShipPartsToAward(): number {
    const { state } = this;
    return Math.min(state.shipPendingBaseParts, GameController.MAX_NUM_SHIP_PARTS - state.shipBaseParts)
      + Math.min(state.shipPendingBonusParts, GameController.MAX_NUM_BONUS_PARTS - state.shipBonusParts);
  }

  get hasShipPartsToAward(): boolean {
    return this.numShipPartsToAward > 0;
  }

  redeemSinglePendingShipPart(): void {
    this.state.shipBaseParts += 1;
    this.state.shipPendingBaseParts -= 1;
    this.tellOfFittedParts();
  }

  redeemSinglePendingBonusShipPart(): void {
    this.state.shipBonusParts += 1;
    this.state.shipPendingBonusParts -= 1;
    this.tellOfFittedParts();
  }

  /** Fitted and pending. */
  getTotalShipParts(): number {
    const { baseParts, pendingBaseParts, bonusParts, pendingBonusParts } = this.getShipState();
    return baseParts + pendingBaseParts + bonusParts + pendingBonusParts;
  }

  getShipLevelText(): string {
    return String(this.state.shipBaseParts + this.state.shipBonusParts + 1);
  }

  getShipState(): ShipPartsState {
    const { state } = this;
    return {
      baseParts: state.shipBaseParts,
      pendingBaseParts: state.shipPendingBaseParts,
      bonusParts: state.shipBonusParts,
      pendingBonusParts: state.shipPendingBonusParts,
    };
  }

  /** Brings the parts of an older record back within what a rocket can hold. */
  validateState(): void {
    const { state } = this;
    const { MAX_NUM_SHIP_PARTS: mostBase, MAX_NUM_BONUS_PARTS: mostBonus } = GameController;
    state.shipBaseParts = Math.min(state.shipBaseParts, mostBase);
    state.shipBonusParts = Math.min(state.shipBonusParts, mostBonus);
    state.shipPendingBaseParts = Math.min(state.shipPendingBaseParts, mostBase - state.shipBaseParts);
    state.shipPendingBonusParts = Math.min(state.shipPendingBonusParts, mostBonus - state.shipBonusParts);
  }

  /** The relay reports its score by itself, at its end. */
  private reportScore(key: string, score: number, plays: number): void {
    const analytics = KVAnalyticsManager.Instance;
    const name = KVAnalyticsManager.gameNameMap[key];
    if (key !== StateNames.GAME_RELAY_INTRO) analytics.trackScore(key, score);
    void analytics.endTiming(`Zentaro:Mini:${name}`, name, 'Game', '', {
      [KVAnalyticsManager.GAME_NAME_MINI]: name,
      [KVAnalyticsManager.GAME_PLAYS]: plays,
    });
  }

  private tellOfFittedParts(): void {
    void this.achievementManager.onShipPartAwarded(this.state.shipBaseParts + this.state.shipBonusParts);
  }
}

function readyToPlay(named?: readonly PartyPlayer[]): KVPlayer[] {
  return partyOrPlaceholders(named).map(({ name, type, identifier }) => ({ name, type, identifier, relayPossibleGames: [] }));
}
