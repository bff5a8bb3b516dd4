/*
 * Adds the party's progress to state, action and timing reports on their way to the shared
 * analytics base class. GameController.init puts the save record in place first, then calls init
 * with the resort and party facts. From then on the overridden methods merge the caller's fields
 * with two counts read from that record at the moment of the call, and hand the result to the base
 * class. The record is shared with the controller, not copied, so reports follow its changes
 * without being told.
 */
import { Park } from 'corvail-common/enum/Park';
import { AnalyticsManager } from 'corvail-common/orbly/AnalyticsManager';
import type { ZaffrinSaveState } from 'games/zaffrins_flight/model/ZaffrinSaveState';

export type ReportFields = Record<string, unknown>;

/** Every report of the book game goes through here and carries how far the party has come. */
export class FKAnalyticsManager extends AnalyticsManager {
  static readonly GAME_NAME = 'game.name.mini';
  static readonly GAME_PLAYS = 'game.plays';
  static readonly GAME_ALLPLAYS = 'game.allplays';
  static readonly ACTIVITY_SET_INDEX = 'activity.set.index';
  static readonly ACTIVITY_SET_ACTIVITY_INDEX = 'activity.set.activityindex';
  static readonly ACTIVITY_SET_THEME = 'activity.set.theme';
  static readonly ACTIVITY_SET_THEME_COMPLETED = 'activity.set.theme.completed';
  static readonly ITEM_ID = 'item.id';
  static readonly ITEM_COMPLETED = 'item.completed';
  static readonly CUTSCENE = 'cutscene';
  static readonly INSTALLATION_TRIGGER = 'installation.trigger';
  static readonly INSTALLATION_NAME = 'installation.name';

  private static instance?: FKAnalyticsManager;

  /** The party's record, which the controller hands over before the first report. */
  record!: ZaffrinSaveState;

  /**
   * Created on first use and then kept, so the record and line type set by GameController are the
   * ones that every later caller sees.
   */
  static get Instance(): FKAnalyticsManager {
    return (FKAnalyticsManager.instance ??= new FKAnalyticsManager());
  }

  constructor() {
    super();
    // Has to follow super(), because `this` can't be touched before it. A field key and its
    // dimension belong together: a new key needs its own entry here.
    this.gaNameMap = {
      [FKAnalyticsManager.GAME_NAME]: 'dimension7',
      [FKAnalyticsManager.GAME_PLAYS]: 'dimension8',
      [FKAnalyticsManager.GAME_ALLPLAYS]: 'dimension9',
      [FKAnalyticsManager.ACTIVITY_SET_INDEX]: 'dimension10',
      [FKAnalyticsManager.ACTIVITY_SET_ACTIVITY_INDEX]: 'dimension11',
      [FKAnalyticsManager.ACTIVITY_SET_THEME]: 'dimension12',
      [FKAnalyticsManager.ACTIVITY_SET_THEME_COMPLETED]: 'dimension13',
      [FKAnalyticsManager.ITEM_ID]: 'dimension14',
      [FKAnalyticsManager.ITEM_COMPLETED]: 'dimension15',
      [FKAnalyticsManager.CUTSCENE]: 'dimension16',
      [FKAnalyticsManager.INSTALLATION_TRIGGER]: 'dimension17',
      [FKAnalyticsManager.INSTALLATION_NAME]: 'dimension18',
    };
  }

  init(park: string, parkString: string, hasPrimaryPlayer: boolean, partySize: number, partyVisits: number): void {
    // Only TVQ counts as QH; any other park value falls to EZ. The line starts as none, and
    // GameController.init applies a saved entrance right afterwards.
    const land = park === Park.TVQ ? AnalyticsManager.LAND_QH : AnalyticsManager.LAND_EZ;
    const line = AnalyticsManager.QUEUE_NONE;
    this.initialise('InQueue', land, 'Zaffrin', 'zaffrinsFlight', 'Off to Oddmere', parkString, line, hasPrimaryPlayer, partySize, partyVisits);
  }

  /** Where in the book the party is, for reports that aren't about one activity. */
  static bookPlace(): ReportFields {
    // Reads the shared instance, so it throws while no record is set. The tracking methods don't
    // add these fields themselves; a caller passes them in as data.
    const { record } = FKAnalyticsManager.Instance;
    return {
      [FKAnalyticsManager.ACTIVITY_SET_INDEX]: record.currentSetID,
      [FKAnalyticsManager.ACTIVITY_SET_ACTIVITY_INDEX]: record.currentActivityIndex,
    };
  }

  override trackState(statePath: string, stateId: string, data: ReportFields = {}): void {
    super.trackState(statePath, stateId, this.withProgress(data));
  }

  override trackAction(action: string, category: string, gaAction: string, label: string, data: ReportFields = {}): void {
    super.trackAction(action, category, gaAction, label, this.withProgress(data));
  }

  override startTiming(timingKey: string, data: ReportFields = {}): void {
    super.startTiming(timingKey, this.withProgress(data));
  }

  /**
   * The counts are taken when the call is made, not when the base class finishes. A rejection
   * there reaches whoever awaits this.
   */
  override async endTiming(timingKey: string, gaTimingKey: string, category: string, label: string, data: ReportFields = {}): Promise<void> {
    await super.endTiming(timingKey, gaTimingKey, category, label, this.withProgress(data));
  }

  private withProgress(data: ReportFields): ReportFields {
    // The two counts come after the spread, so they win over fields of the same name in data. The
    // caller's object stays unchanged.
    return {
      ...data,
      [FKAnalyticsManager.GAME_ALLPLAYS]: this.record.numActivitiesCompleted,
      [FKAnalyticsManager.ITEM_COMPLETED]: this.record.selectedTrinkets.length,
    };
  }
}
