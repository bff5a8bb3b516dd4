import { useDesktopHost } from 'corvail-common/orbly/api/useDesktopHost';
import { callHost } from 'corvail-common/orbly/callHost';
import { hearQueueEnd } from 'corvail-common/orbly/hearQueueEnd';
import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { hasPrimaryPlayer, isOtherParty, partyOrPlaceholders } from 'corvail-common/orbly/party';
import { openPartyCard } from 'corvail-common/orbly/partyCard';
import { readPostedWait } from 'corvail-common/orbly/postedWait';
import { settleResort } from 'corvail-common/orbly/settleResort';
import { ShowEffectController } from 'corvail-common/orbly/ShowEffectController';
import { restoreAtLaunch } from 'corvail-common/save/restoreAtLaunch';
import { MotionUtil } from 'corvail-common/util/MotionUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { EngineSignal } from 'engine/EngineSignal';
import { Game } from 'games/brackwell_mania/Game';
import { BKMAchievementManager } from 'games/brackwell_mania/logic/BKMAchievementManager';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { BKMSaveState } from 'games/brackwell_mania/logic/BKMSaveState';
import { MAX_NODE_LEVEL } from 'games/brackwell_mania/logic/nodeLevels';
import { PlayerManager } from 'games/brackwell_mania/logic/PlayerManager';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { GameInfo } from 'games/brackwell_mania/model/GameInfo';
import { MINIGAMES } from 'games/brackwell_mania/StateNames';

/** `assets/json/game-info.json`. */
export interface GameInfoFile {
  unlockOrder: string[];
  games: { stateName: string; node?: object }[];
}

/** The party of this visit, its record, and the rules of its progress: quotas, the order of the games, stages, reminders. */
export class GameController {
  static readonly CORE_GAMES: readonly string[] = MINIGAMES;
  static readonly TIME_BETWEEN_INSTALLATION_REMINDERS_MS = 300_000;
  static readonly TIME_TO_FIRST_EXIT_REMINDER_MS = 1_800_000;
  static readonly TIME_BETWEEN_EXIT_REMINDERS_MS = 480_000;

  private static instance?: GameController;

  players: PartyPlayer[] = [];
  /** By the key of each game's screen. */
  readonly gameInfo = new Map<string, GameInfo>();
  /** In which the hub leads into them. */
  gameOrder: string[] = [];
  state = new BKMSaveState(this);
  readonly playerManager = new PlayerManager();
  readonly achievementManager = new BKMAchievementManager(this, GameController.CORE_GAMES);
  readonly showEffectController = new ShowEffectController();
  parkPrefix = '';
  /** Who played a visit that wasn't ended. */
  previousSessionPlayerNames?: string[];
  /** The game that is being played, and its last score. */
  currentGameState: string | null = null;
  currentGameScore = 0;
  /** The end of the queue was reached. */
  readonly onExitTriggeredSignal = new EngineSignal<[]>();
  timeOfLastInstallationReminder = Date.now();
  timeOfLastExitReminder = Date.now();
  exitReminderCount = 0;
  numPlaysOfLastExitReminder = 0;
  /** The stage that the hub has announced in this run. */
  private _currentForcedProgressionRound?: number;
  private isVisitOver = false;
  private closing?: Promise<void>;
  private readonly hostReady: Promise<void>;

  static get Instance(): GameController {
    return (GameController.instance ??= new GameController());
  }

  /** Needs the parsed configuration. */
  constructor() {
    BKMAnalyticsManager.Instance.controller = this;
    this.hostReady = BrackwellConfig.Instance.debug ? useDesktopHost() : Promise.resolve();
    void this.hostReady.then(() => MotionUtil.checkGyroAvailability());
  }

  /** Always completes, whatever the host answers. */
  async init(file: GameInfoFile): Promise<void> {
    console.log('[GameController] init()');
    for (const entry of file.games) this.gameInfo.set(entry.stateName, new GameInfo(() => this.state).parse(entry));
    this.gameOrder = file.unlockOrder;
    await this.hostReady;
    const result = await restoreAtLaunch(this.state);
    const config = BrackwellConfig.Instance;
    this.parkPrefix = settleResort(config, result?.playerLocation);
    if (config.unlockAllHubNodes) this.unlockAllGames();

    const isSecondResort = this.parkPrefix === 'tvq';
    this.showEffectController.init();
    this.showEffectController.defaultShowEffectName = isSecondResort ? config.showEffectNameTVQ : config.showEffectNameEMX;
    if (isSecondResort && config.useTVQExitBeacon) hearQueueEnd(() => this.onExitBeaconTriggered());
  }

  async openPlayerManagement(): Promise<void> {
    const { state } = this;
    try {
      this.players = partyOrPlaceholders((await openPartyCard())?.players);
      if (state.sessionStarted) this.previousSessionPlayerNames = [...state.playerNames];
      state.playerNames = this.players.map(({ name }) => name);
      // A visit under way is saved with these names only when the party goes on with it, or they would count as its own.
      if (!state.sessionStarted) state.save();
    } catch (error) {
      console.log('OpenPlayerManagement Error ', error);
      this.players = partyOrPlaceholders();
    }
    this.playerManager.setupPlayers(this.players);
  }

  didPlayersChange(): boolean {
    const { previousSessionPlayerNames: previous, state } = this;
    return !!previous?.length && isOtherParty(previous, state.playerNames);
  }

  hasPrimaryPlayer(): boolean {
    return hasPrimaryPlayer(this.players);
  }

  getEstimatedWaitTime(): Promise<number | undefined> {
    return readPostedWait();
  }

  getQuotaTargetForGame(key: string): number {
    return this.quotaPerPerson(key) * this.players.length;
  }

  getQuotaProgressForGame(key: string): number {
    return this.state.getMinigameSaveData(key).totalScore;
  }

  getQuotaToRedeemForGameResults(key: string): number {
    return this.state.getMinigameSaveData(key).scorePendingResultsScreen;
  }

  /** What it means for the game's node in the hub and for the achievements. True when it fills the quota. */
  rewardPendingScore(key: string): boolean {
    const { state } = this;
    const score = this.getQuotaProgressForGame(key);
    const gain = this.getQuotaToRedeemForGameResults(key);
    const target = this.getQuotaTargetForGame(key);
    const isFull = score + gain >= target;
    const hasFilledQuota = isFull && score < target;
    if (hasFilledQuota) void this.achievementManager.onQuotaReached(key);
    // A quota that was filled in the first stage completes the node with the next play.
    if (gain >= 0 && state.forcedProgressionRound === 0) state.incrementGameTargetLevel(key);
    else if (gain >= 0 && isFull) state.setGameTargetLevel(key, MAX_NODE_LEVEL);
    return hasFilledQuota;
  }

  /** Rides along with the next save: until then the score is stored as pending. */
  redeemPendingScoreForGameResults(key: string): void {
    const entry = this.state.getMinigameSaveData(key);
    entry.totalScore += entry.scorePendingResultsScreen;
    entry.scorePendingResultsScreen = 0;
  }

  /** Keeps the share of each quota that was filled when more or fewer people go on with a visit. */
  recalculateQuotas(): void {
    const before = this.previousSessionPlayerNames?.length ?? 0;
    const now = this.players.length;
    if (before === 0 || before === now) return;
    for (const key of GameController.CORE_GAMES) {
      const entry = this.state.getMinigameSaveData(key);
      const newTarget = this.quotaPerPerson(key) * now;
      const oldTarget = (newTarget / now) * before;
      if (oldTarget === 0) continue;
      entry.totalScore = Math.ceil(newTarget * (entry.totalScore / oldTarget));
    }
  }

  /** A party that closed the app between a game's end and its results gets them now: no later play of the first stage would bring them. */
  makeUpForMissedResults(): void {
    const { state } = this;
    if (state.forcedProgressionRound > 0) return;
    for (const key of GameController.CORE_GAMES) {
      const { level, numPlays } = state.getMinigameSaveData(key);
      if (level !== 1 || numPlays === 0) continue;
      this.rewardPendingScore(key);
      this.redeemPendingScoreForGameResults(key);
    }
  }

  getAreAllQuotasComplete(): boolean {
    return GameController.CORE_GAMES.every((key) => this.getQuotaProgressForGame(key) >= this.getQuotaTargetForGame(key));
  }

  getAreAllGamesUnlocked(): boolean {
    return GameController.CORE_GAMES.every((key) => this.state.getGameTargetLevel(key) >= 1);
  }

  unlockAllGames(): void {
    for (const key of this.gameOrder) Object.assign(this.state.getMinigameSaveData(key), { level: 1, visualLevel: 1 });
  }

  getGameToPlayNext(): string {
    return this.gameOrder[this.state.forcedProgressionStep % this.gameOrder.length];
  }

  /** A party that closed the app in a game that it has never finished is led there again. */
  leadBackToUnplayedGame(): void {
    const { state, gameOrder } = this;
    const last = gameOrder[(state.forcedProgressionStep - 1) % gameOrder.length];
    if (last && state.getMinigameSaveData(last).numPlays === 0) state.forcedProgressionStep -= 1;
  }

  /** The stage: 0 for the first time through the games. */
  calculateForcedProgressionRound(): number {
    return Math.floor(this.state.forcedProgressionStep / this.gameOrder.length);
  }

  /** The stage has yet to be announced. */
  get didJustStartForcedProgressionRound(): boolean {
    return this.state.forcedProgressionRound !== this._currentForcedProgressionRound;
  }

  startForcedProgressionRound(stage: number): void {
    this._currentForcedProgressionRound = stage;
  }

  /** Counts as the reminder, and so does the next one. */
  shouldShowInstallationReminder(): boolean {
    const now = Date.now();
    const isDue = now > this.timeOfLastInstallationReminder + GameController.TIME_BETWEEN_INSTALLATION_REMINDERS_MS;
    if (!isDue || this.state.totalNumPlays < 1) return false;
    this.timeOfLastInstallationReminder = now;
    return true;
  }

  shouldShowExitReminder(): boolean {
    const now = Date.now();
    const { TIME_TO_FIRST_EXIT_REMINDER_MS: first, TIME_BETWEEN_EXIT_REMINDERS_MS: later } = GameController;
    const { totalNumPlays } = this.state;
    const isDue = now > this.timeOfLastExitReminder + (this.exitReminderCount === 0 ? first : later);
    if (!isDue || totalNumPlays < GameController.CORE_GAMES.length || totalNumPlays - this.numPlaysOfLastExitReminder < 2) return false;
    this.exitReminderCount += 1;
    this.timeOfLastExitReminder = now;
    this.numPlaysOfLastExitReminder = totalNumPlays;
    return true;
  }

  /** Once at the end of each play. */
  postScore(key: string, score: number): void {
    this.currentGameScore = score;
    this.state.setMinigameScore(key, score);
    this.state.forcedProgressionRound = this.calculateForcedProgressionRound();
  }

  /** A new game for the same party. */
  async recycleState(): Promise<void> {
    console.log('[GameController] Recycling state');
    const { state } = this;
    state.parse({ _playerNames: [...state.playerNames], _sessionStarted: false, _allPlays: state.allPlays });
    state.save();
  }

  /** The party has done all that there was to do: its record is cleared, and the end of the queue is no news any more. */
  endVisit(): void {
    this.isVisitOver = true;
    this.state.clear();
  }

  /** Counts once. */
  onExitBeaconTriggered(): void {
    if (this.isVisitOver || this.state.exitTriggered) return;
    this.state.exitTriggered = true;
    this.onExitTriggeredSignal.dispatch();
  }

  /** Rejects when the host refuses; the installation then listens again. While one closing is under way there is no second. */
  closeGame(): Promise<void> {
    return (this.closing ??= this.close().finally(() => (this.closing = undefined)));
  }

  calculateDefaultTextSizes(width: number, height: number): void {
    TextUtil.calculateFontSizeModifier(width, height);
    Game.FONT_SIZE_EXTRA_LARGE = TextUtil.getFontSize(width, 60);
    Game.FONT_SIZE_LARGE = TextUtil.getFontSize(width, 40);
    Game.FONT_SIZE_MEDIUM = TextUtil.getFontSize(width, 20);
    Game.FONT_SIZE_SMALL = TextUtil.getFontSize(width, 10);
  }

  private async close(): Promise<void> {
    await BKMAnalyticsManager.Instance.onFullGameTime(false);
    this.showEffectController.shutdown();
    try {
      await callHost(() => OrblyAPI.closeGame());
    } catch (error) {
      this.showEffectController.openSession();
      throw error;
    }
  }

  private quotaPerPerson(key: string): number {
    return this.gameInfo.get(key)?.quotaPerPerson ?? 0;
  }
}
