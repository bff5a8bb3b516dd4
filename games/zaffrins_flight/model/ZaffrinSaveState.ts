import { isFromEarlierRide, savedFields } from 'corvail-common/save/savedFields';
import type { Counts } from 'corvail-common/save/storedCounts';

/** Found last, it ends the ride. */
export const LANTERN_TRINKET = 'emx_sp_lantern';

const Fields = savedFields({
  numActivitiesCompleted: 0,
  _selectedTrinkets: [] as string[],
  showSprellsTrinkets: false,
  hasSeenIntro: false,
  hasSeenSprellsTrinketsIntro: false,
  /** A `Queue` value; absent while no entrance is chosen. */
  selectedQueueType: String,
  /** Whoever fills the list saves once at the end. */
  playerNames: [] as string[],
  sessionStarted: false,
  _layoutTypesCompleted: [] as string[],
  numberOfHappyThoughtsCreated: 0,
  /** Seconds. */
  sessionPlayTime: 0,
  numVisits: 0,
  currentActivityIndex: 0,
  currentDrawingPromptIndex: 1,
  currentSetID: -1,
  hasSeenIntroSet: false,
  /** The host has said that the party reached the end of the queue. */
  exitTriggered: false,
  _setViews: {} as Counts,
  _activityPlays: {} as Counts,
}, {
  savedLater: ['playerNames', 'sessionPlayTime', 'currentDrawingPromptIndex'],
  ofOneRide: ['exitTriggered', 'selectedQueueType'],
});

/** What the book remembers between two launches and between two rides of the same party. */
export class ZaffrinSaveState extends Fields {
  override parse(data?: unknown): this {
    console.log('[Savestate] parse', data);
    super.parse(data);
    if (isFromEarlierRide(data)) this._selectedTrinkets = this._selectedTrinkets.filter((key) => key !== LANTERN_TRINKET);
    return this;
  }

  get selectedTrinkets(): readonly string[] {
    return this._selectedTrinkets;
  }

  get layoutTypesCompleted(): readonly string[] {
    return this._layoutTypesCompleted;
  }

  getSetViews(setID: number): number {
    return this._setViews[setID] || 0;
  }

  setSetViews(setID: number, views: number): void {
    this._setViews[setID] = views;
    console.log('[Savestate] setView set', setID, 'to', views);
    this.save();
  }

  getActivityPlays(key: string): number {
    return this._activityPlays[key] || 0;
  }

  /** Doesn't save: the count rides along with the next save. */
  incrementActivityPlays(key: string): number {
    return (this._activityPlays[key] = this.getActivityPlays(key) + 1);
  }

  addLayoutTypeCompleted(layoutType: string): void {
    if (!this._layoutTypesCompleted.includes(layoutType)) this._layoutTypesCompleted.push(layoutType);
    this.save();
  }

  isTrinketSelected(trinket: string): boolean {
    return this._selectedTrinkets.includes(trinket);
  }

  setTrinketValue(trinket: string, selected: boolean): void {
    const at = this._selectedTrinkets.indexOf(trinket);
    if (selected && at < 0) this._selectedTrinkets.push(trinket);
    if (!selected && at >= 0) this._selectedTrinkets.splice(at, 1);
    this.save();
  }
}
