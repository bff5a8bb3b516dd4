import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { ShowEffectController } from 'corvail-common/orbly/ShowEffectController';
import { useDesktopHost } from 'corvail-common/orbly/api/useDesktopHost';
import { countPlayTime } from 'corvail-common/orbly/countPlayTime';
import { hearQueueEnd } from 'corvail-common/orbly/hearQueueEnd';
import { hasPrimaryPlayer, partyOrPlaceholders } from 'corvail-common/orbly/party';
import { openPartyCard } from 'corvail-common/orbly/partyCard';
import { readPostedWait, reportPostedWait } from 'corvail-common/orbly/postedWait';
import { settleResort } from 'corvail-common/orbly/settleResort';
import { restoreAtLaunch } from 'corvail-common/save/restoreAtLaunch';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Queue } from 'games/zaffrins_flight/enum/Queue';
import { Game } from 'games/zaffrins_flight/Game';
import { FKAchievementManager } from 'games/zaffrins_flight/logic/FKAchievementManager';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import type { BookSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/BookSequenceController';
import { SprellsTrinketsSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/SprellsTrinketsSequenceController';
import type { SprellsTrinketsParkData } from 'games/zaffrins_flight/logic/sequence-controllers/SprellsTrinketsSequenceController';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';
import { ZaffrinSaveState } from 'games/zaffrins_flight/model/ZaffrinSaveState';

/** The party, its saved record and the flags of this visit; connects the book to the host at start. */
export class GameController {
  private static instance?: GameController;

  state!: ZaffrinSaveState;
  players: PartyPlayer[] = [];
  playerTurnCounter = 0;
  /** The party said that its ride begins: only the end page is left to show. */
  exitConfirmed = false;
  reachedTrinketRoom = false;
  shouldPromptToResume = true;
  /** Who played when the app last closed in the middle of a game. */
  previousSessionPlayerNames?: string[];
  introSetIDs: number[] = [];
  /** Hands out the activities of the book that is open. */
  bookSequenceController?: BookSequenceController;
  parkPrefix!: string;
  readonly achievementManager = new FKAchievementManager(this);
  readonly showEffectController = new ShowEffectController();
  readonly sprellsTrinketsSequenceController = new SprellsTrinketsSequenceController(this);

  private hearsQueueEnd = false;
  private readonly hostReady: Promise<void>;

  static get Instance(): GameController {
    return (GameController.instance ??= new GameController());
  }

  /** Needs the parsed configuration. */
  constructor() {
    this.hostReady = ZaffrinConfig.Instance.useOrblyAPI ? Promise.resolve() : useDesktopHost();
  }

  /** The party reached the end of the queue, on this launch or an earlier one. */
  get exitTriggered(): boolean {
    return this.state.exitTriggered;
  }
  set exitTriggered(value: boolean) {
    this.state.exitTriggered = value;
  }

  /** Always completes, whatever the host answers. `onResortKnown` comes before the party is asked for. */
  async init(trinkets: Record<string, SprellsTrinketsParkData>, onResortKnown?: () => void): Promise<void> {
    console.log('[GameController] init()');
    const analytics = FKAnalyticsManager.Instance;
    this.state = analytics.record = new ZaffrinSaveState();
    await this.hostReady;
    const result = await restoreAtLaunch(this.state);
    this.parkPrefix = settleResort(ZaffrinConfig.Instance, result?.playerLocation);
    onResortKnown?.();
    await this.getPlayers();

    const resort = this.parkPrefix.toUpperCase();
    this.achievementManager.initialise(this.players, `zaffrinsFlight${resort}`);
    analytics.init(ZaffrinConfig.Instance.park, resort, this.hasPrimaryPlayer(), this.players.length, this.state.numVisits);
    reportPostedWait(this.getEstimatedWaitTime(), analytics);
    this.applyQueueType(this.state.selectedQueueType);
    countPlayTime(this.state);
    this.showEffectController.init();
    this.sprellsTrinketsSequenceController.init(trinkets);
  }

  setSelectedQueueType(queue: string): void {
    this.state.selectedQueueType = queue;
    this.applyQueueType(queue);
  }

  /** Starts the record afresh for the next ride; what belongs to the party stays. */
  async recycleState(): Promise<void> {
    console.log('[GameController] recycleState()');
    const { state } = this;
    state.parse({
      _setViews: Object.fromEntries(this.introSetIDs.map((id) => [id, state.getSetViews(id)])),
      _playerNames: [...state.playerNames],
      _sessionStarted: false,
      _numberOfHappyThoughtsCreated: state.numberOfHappyThoughtsCreated,
      _numVisits: state.numVisits,
    });
    state.save();
  }

  async getPlayers(): Promise<void> {
    const { state } = this;
    if (state.sessionStarted) this.previousSessionPlayerNames = [...state.playerNames];
    try {
      const answer = await openPartyCard();
      this.players = partyOrPlaceholders(answer?.players);
      state.playerNames.length = 0;
      state.playerNames.push(...this.players.map((player) => player.name));
      state.save();
    } catch (error) {
      console.log('OpenPlayerManagement Error ', error);
      this.players = partyOrPlaceholders();
    }
  }

  /** Hears the host's end of the queue; a second call does nothing. */
  createOutroSubscription(): void {
    if (this.hearsQueueEnd) return;
    this.hearsQueueEnd = true;
    hearQueueEnd(() => {
      // A party that has said so itself holds the record of its next ride.
      if (!this.exitConfirmed) this.exitTriggered = true;
    });
  }

  calculateDefaultTextSizes(width: number, height: number): void {
    TextUtil.calculateFontSizeModifier(width, height);
    Game.FONT_SIZE_LARGE = TextUtil.getFontSize(width, 45);
    Game.FONT_SIZE_MEDIUM = TextUtil.getFontSize(width, 30);
    Game.FONT_SIZE_SMALL = TextUtil.getFontSize(width, 20);
  }

  getEstimatedWaitTime(): Promise<number | undefined> {
    return readPostedWait();
  }

  hasPrimaryPlayer(): boolean {
    return hasPrimaryPlayer(this.players);
  }

  /** Those of the chosen entrance; an earlier ride may have brought others. */
  allTrinketsSelected(): boolean {
    return this.sprellsTrinketsSequenceController.sprellsTrinketsRawData.trinkets.every((key) => this.state.isTrinketSelected(key));
  }

  getCurrentPlayer(): string {
    return this.players[this.playerTurnCounter].name;
  }

  passPlayer(): void {
    this.playerTurnCounter = (this.playerTurnCounter + 1) % this.players.length;
  }

  /** What the reports and the lantern make of the entrance; none before one is chosen. */
  applyQueueType(queue?: string): void {
    const config = ZaffrinConfig.Instance;
    const analytics = FKAnalyticsManager.Instance;
    if (queue === Queue.PRIMARY) {
      analytics.lineType = FKAnalyticsManager.QUEUE_A;
      this.showEffectController.defaultShowEffectName = config.lanternEffectEMXQueueATag;
    } else if (queue === Queue.SECONDARY) {
      analytics.lineType = FKAnalyticsManager.QUEUE_B;
      this.showEffectController.defaultShowEffectName = config.lanternEffectEMXQueueBTag;
    } else {
      analytics.lineType = FKAnalyticsManager.QUEUE_NONE;
      this.showEffectController.defaultShowEffectName = '';
    }
  }
}
