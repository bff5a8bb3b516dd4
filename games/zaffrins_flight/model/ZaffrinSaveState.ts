import { SaveState } from 'corvail-common/save/SaveState';
import { storedCounts, type Counts } from 'corvail-common/save/storedCounts';

/**
 * What the book remembers between two launches and between two rides of the same party.
 * The own fields, each with a leading underscore, are what the host stores.
 */
export class ZaffrinSaveState extends SaveState {
  private _numActivitiesCompleted!: number;
  private _selectedTrinkets!: string[];
  private _showSprellsTrinkets!: boolean;
  private _hasSeenIntro!: boolean;
  private _hasSeenSprellsTrinketsIntro!: boolean;
  private _selectedQueueType?: string;
  private _playerNames!: string[];
  private _sessionStarted!: boolean;
  private _layoutTypesCompleted!: string[];
  private _numberOfHappyThoughtsCreated!: number;
  private _sessionPlayTime!: number;
  private _numVisits!: number;
  private _currentActivityIndex!: number;
  private _currentDrawingPromptIndex!: number;
  private _currentSetID!: number;
  private _hasSeenIntroSet!: boolean;
  private _setViews!: Counts;
  private _activityPlays!: Counts;

  override parse(data?: unknown): this {
    console.log('[Savestate] parse', data);
    const stored = (typeof data === 'object' && data !== null ? data : {}) as Record<string, unknown>;
    const value = <T>(key: string, fallback: T): T => (stored[key] ? (stored[key] as T) : fallback);
    this._numActivitiesCompleted = value('_numActivitiesCompleted', 0);
    this._selectedTrinkets = value('_selectedTrinkets', []);
    this._showSprellsTrinkets = value('_showSprellsTrinkets', false);
    this._hasSeenIntro = value('_hasSeenIntro', false);
    this._hasSeenSprellsTrinketsIntro = value('_hasSeenSprellsTrinketsIntro', false);
    if (stored._selectedQueueType === undefined) delete this._selectedQueueType;
    else this._selectedQueueType = stored._selectedQueueType as string;
    this._playerNames = value('_playerNames', []);
    this._sessionStarted = value('_sessionStarted', false);
    this._layoutTypesCompleted = value('_layoutTypesCompleted', []);
    this._numberOfHappyThoughtsCreated = value('_numberOfHappyThoughtsCreated', 0);
    this._sessionPlayTime = value('_sessionPlayTime', 0);
    this._numVisits = value('_numVisits', 0);
    this._currentActivityIndex = value('_currentActivityIndex', 0);
    this._currentDrawingPromptIndex = value('_currentDrawingPromptIndex', 1);
    this._currentSetID = value('_currentSetID', -1);
    this._hasSeenIntroSet = value('_hasSeenIntroSet', false);
    this._setViews = storedCounts(stored._setViews);
    this._activityPlays = storedCounts(stored._activityPlays);
    return this;
  }

  get numActivitiesCompleted(): number {
    return this._numActivitiesCompleted;
  }
  set numActivitiesCompleted(value: number) {
    this._numActivitiesCompleted = value;
    this.save();
  }

  get selectedTrinkets(): readonly string[] {
    return this._selectedTrinkets;
  }

  get showSprellsTrinkets(): boolean {
    return this._showSprellsTrinkets;
  }
  set showSprellsTrinkets(value: boolean) {
    this._showSprellsTrinkets = value;
    this.save();
  }

  get hasSeenIntro(): boolean {
    return this._hasSeenIntro;
  }
  set hasSeenIntro(value: boolean) {
    this._hasSeenIntro = value;
    this.save();
  }

  get hasSeenSprellsTrinketsIntro(): boolean {
    return this._hasSeenSprellsTrinketsIntro;
  }
  set hasSeenSprellsTrinketsIntro(value: boolean) {
    this._hasSeenSprellsTrinketsIntro = value;
    this.save();
  }

  /** A `Queue` value; absent while no entrance is chosen. */
  get selectedQueueType(): string | undefined {
    return this._selectedQueueType;
  }
  set selectedQueueType(value: string | undefined) {
    this._selectedQueueType = value;
    this.save();
  }

  /** The record's own list: whoever fills it saves once at the end. */
  get playerNames(): string[] {
    return this._playerNames;
  }
  set playerNames(value: string[]) {
    this._playerNames = value;
  }

  get sessionStarted(): boolean {
    return this._sessionStarted;
  }
  set sessionStarted(value: boolean) {
    this._sessionStarted = value;
    this.save();
  }

  get layoutTypesCompleted(): readonly string[] {
    return this._layoutTypesCompleted;
  }

  get numberOfHappyThoughtsCreated(): number {
    return this._numberOfHappyThoughtsCreated;
  }
  set numberOfHappyThoughtsCreated(value: number) {
    this._numberOfHappyThoughtsCreated = value;
    this.save();
  }

  /** Seconds; changes every second, so it rides along with the next save. */
  get sessionPlayTime(): number {
    return this._sessionPlayTime;
  }
  set sessionPlayTime(value: number) {
    this._sessionPlayTime = value;
  }

  get numVisits(): number {
    return this._numVisits;
  }
  set numVisits(value: number) {
    this._numVisits = value;
    this.save();
  }

  get currentActivityIndex(): number {
    return this._currentActivityIndex;
  }
  set currentActivityIndex(value: number) {
    this._currentActivityIndex = value;
    this.save();
  }

  get currentDrawingPromptIndex(): number {
    return this._currentDrawingPromptIndex;
  }
  set currentDrawingPromptIndex(value: number) {
    this._currentDrawingPromptIndex = value;
  }

  get currentSetID(): number {
    return this._currentSetID;
  }
  set currentSetID(value: number) {
    this._currentSetID = value;
    this.save();
  }

  get hasSeenIntroSet(): boolean {
    return this._hasSeenIntroSet;
  }
  set hasSeenIntroSet(value: boolean) {
    this._hasSeenIntroSet = value;
    this.save();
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
