/*
 * Builds the space game's reports and sends them through the base class. The controller sets
 * `record` and then calls `init`, both before any report, because the progress figures are read
 * from that record at the moment of sending. The methods for plays and scores put together a name
 * and figures and go through `trackState`. That one and the other three overrides add the progress
 * before they hand over to the base class.
 */
import { Park } from 'corvail-common/enum/Park';
import { AnalyticsManager, type ReportData } from 'corvail-common/orbly/AnalyticsManager';
import type { SpaceSaveState } from 'games/kovarra/model/SpaceSaveState';
import type { ByMinigame } from 'games/kovarra/StateNames';

/** Reports what the party does in the space game. Every report also tells how far the party has come. */
export class KVAnalyticsManager extends AnalyticsManager {
  /**
   * These keys name the figures inside a report and also index `gaNameMap`, so a new key needs an
   * entry there to get a dimension.
   */
  static readonly GAME_NAME_MINI = 'game.name.mini';
  static readonly GAME_NAME_MICRO = 'game.name.micro';
  static readonly GAME_SCORE = 'game.score';
  static readonly GAME_PLAYS = 'game.plays';
  static readonly GAME_ALLPLAYS = 'game.allplays';
  static readonly GAME_PROGRESS = 'game.progress';
  static readonly ITEM_ID = 'item.id';
  static readonly ITEM_COMPLETED = 'item.completed';
  static readonly CUTSCENE = 'cutscene';
  static readonly INSTALLATION_TRIGGER = 'installation.trigger';
  static readonly INSTALLATION_NAME = 'installation.name';

  /** What reports call a screen, by its key. Screens that are no game have no name. */
  static readonly gameNameMap: ByMinigame<string> = {
    game_asteroids: 'Pilot',
    game_docking: 'Specialist',
    game_energy_balls: 'Engineer',
    game_memory: 'Commander',
    game_pipes: 'Navigator',
    game_relay: 'Maintenance',
    game_relay_locks: 'Airlock',
    game_relay_outro: 'Maintenance',
    game_relay_scanner: 'Scanner',
    game_relay_switches: 'Switches',
    game_relay_wrench: 'Wrench',
    DeviceRace: 'SpaceRace',
  };

  private static instance?: KVAnalyticsManager;

  /** The party's record, which the controller hands over before the first report. */
  record!: SpaceSaveState;

  /**
   * Replaces the map of the base class and doesn't extend it. As a field it is set only after the
   * base constructor has run.
   */
  override gaNameMap: Record<string, string> = {
    [KVAnalyticsManager.GAME_NAME_MINI]: 'dimension7',
    [KVAnalyticsManager.GAME_NAME_MICRO]: 'dimension8',
    [KVAnalyticsManager.GAME_SCORE]: 'dimension9',
    [KVAnalyticsManager.GAME_PLAYS]: 'dimension10',
    [KVAnalyticsManager.GAME_ALLPLAYS]: 'dimension11',
    [KVAnalyticsManager.GAME_PROGRESS]: 'dimension12',
    [KVAnalyticsManager.ITEM_ID]: 'dimension13',
    [KVAnalyticsManager.ITEM_COMPLETED]: 'dimension14',
    [KVAnalyticsManager.CUTSCENE]: 'dimension15',
    [KVAnalyticsManager.INSTALLATION_TRIGGER]: 'dimension16',
    [KVAnalyticsManager.INSTALLATION_NAME]: 'dimension17',
  };

  static get Instance(): KVAnalyticsManager {
    return (KVAnalyticsManager.instance ??= new KVAnalyticsManager());
  }

  /**
   * The line starts as none, so the controller sets the queue type after this call; the other way
   * round it would be lost. Every park other than `Park.TVQ` is reported with the land EZ.
   */
  init(park: string, parkCode: string, hasPrimaryPlayer: boolean, partySize: number, partyVisits: number): void {
    const land = park === Park.TVQ ? AnalyticsManager.LAND_QH : AnalyticsManager.LAND_EZ;
    const line = AnalyticsManager.QUEUE_NONE;
    this.initialise('InQueue', land, 'Kovarra', 'kovarra', 'Zentaro', parkCode, line, hasPrimaryPlayer, partySize, partyVisits);
  }

  /** The players are asked to take their places. The play isn't counted yet, here and in the next two. */
  trackPassAndPlay(key: string): void {
    this.trackPlay('content/game/inqueue/minigame/passandplay', key, 'PassAndPlay');
  }

  trackInstructions(key: string): void {
    this.trackPlay('content/game/inqueue/minigame/instructions', key, 'Instructions');
  }

  trackGamePlay(key: string): void {
    this.trackPlay('content/game/inqueue/minigame', key, 'Game');
  }

  /** Comes after the play was counted. */
  trackScore(key: string, score: number): void {
    // The count already includes this play, so it isn't raised here. For a first play, the
    // instructions and the score both report 1.
    const name = KVAnalyticsManager.gameNameMap[key];
    this.trackState('content/game/inqueue/minigame/score', `${name}Score`, {
      [KVAnalyticsManager.GAME_NAME_MINI]: name,
      [KVAnalyticsManager.GAME_PLAYS]: this.record.getMinigamePlays(key),
      [KVAnalyticsManager.GAME_SCORE]: score,
    });
  }

  /**
   * `trackPlay` and `trackScore` come through here, so they needn't add the progress themselves.
   */
  override trackState(adobeStatePath: string, gaStateId: string, data?: ReportData): void {
    super.trackState(adobeStatePath, gaStateId, this.withProgress(data));
  }

  override trackAction(adobeAction: string, gaCategory: string, gaAction: string, gaLabel?: string, data?: ReportData): void {
    super.trackAction(adobeAction, gaCategory, gaAction, gaLabel, this.withProgress(data));
  }

  override startTiming(adobeTimingKey: string, data?: ReportData): void {
    super.startTiming(adobeTimingKey, this.withProgress(data));
  }

  /**
   * Hands back the promise of the base class, so a caller can wait for the report; the controller
   * doesn't.
   */
  override endTiming(adobeTimingKey: string, gaTimingKey: string, gaCategory: string, gaLabel?: string, data?: ReportData): Promise<void> {
    return super.endTiming(adobeTimingKey, gaTimingKey, gaCategory, gaLabel, this.withProgress(data));
  }

  private trackPlay(path: string, key: string, moment: string): void {
    const name = KVAnalyticsManager.gameNameMap[key];
    // The key and the moment form the id: `game_pipes` with `Instructions` becomes
    // `NavigatorInstructions`.
    this.trackState(path, `${name}${moment}`, {
      [KVAnalyticsManager.GAME_NAME_MINI]: name,
      [KVAnalyticsManager.GAME_PLAYS]: this.record.getMinigamePlays(key) + 1,
    });
  }

  /**
   * The default lets reports without data of their own carry the progress too.
   */
  private withProgress(data: ReportData = {}): ReportData {
    const { record } = this;
    // Waiting parts count like fitted ones, so fitting one changes nothing here: 38 + 2 + 1 + 1
    // gives `42_70`. The reports of a finished play are built before its reward is added, so they
    // show the new number of plays with the old number of parts.
    const parts = record.shipBaseParts + record.shipPendingBaseParts + record.shipBonusParts + record.shipPendingBonusParts;
    // A new object, which leaves the caller's data untouched. The progress comes after the spread
    // and wins over equal keys in it.
    return {
      ...data,
      [KVAnalyticsManager.GAME_ALLPLAYS]: record.numGamePlays,
      [KVAnalyticsManager.GAME_PROGRESS]: `${parts}_70`,
      [KVAnalyticsManager.ITEM_COMPLETED]: record.redeemedCodes.length,
    };
  }
}
