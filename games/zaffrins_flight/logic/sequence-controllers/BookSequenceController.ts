/*
 * Turns the content records into activities grouped by set and by theme, then deals them out one
 * at a time. Parsing fills two maps that hold the same set arrays, one keyed by set id and one by
 * theme. The position in the book lives in the saved state of GameController, as a set id and an
 * activity index, so that state has to be loaded before this class is constructed. Each request
 * moves the index on; when it runs past the set, the set is counted as seen, listeners are told
 * and the best ranked set takes over.
 */
import { shuffle } from 'corvail-common/util/CollectionUtil';
import { EngineSignal } from 'engine/EngineSignal';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import type { ISequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/ISequenceController';
import type { Activity, ActivitySet, Book, JSONSequenceData } from 'games/zaffrins_flight/model/BookData';
import { LayoutType } from 'games/zaffrins_flight/model/LayoutType';
import { CharadesPageData } from 'games/zaffrins_flight/pages/CharadesPageData';
import { CounterPageData } from 'games/zaffrins_flight/pages/CounterPageData';
import { IntroPageData } from 'games/zaffrins_flight/pages/IntroPageData';
import { JokePageData } from 'games/zaffrins_flight/pages/JokePageData';
import { MultiPageOptionData } from 'games/zaffrins_flight/pages/MultiPageOptionData';
import { OpenQuestionPageData } from 'games/zaffrins_flight/pages/OpenQuestionPageData';
import type { PageData } from 'games/zaffrins_flight/pages/PageData';
import { PickOneOfTwoPageData } from 'games/zaffrins_flight/pages/PickOneOfTwoPageData';
import { TextPicturePageData } from 'games/zaffrins_flight/pages/TextPicturePageData';

/**
 * MULTI_PAGE has no entry because parseSequence splits such a record into its nested pages first.
 * For a type without an entry parsePage returns an empty activity, which parseBook skips.
 */
const PAGE_DATA: ReadonlyMap<string, new () => PageData> = new Map<string, new () => PageData>([
  [LayoutType.INTRO, IntroPageData],
  [LayoutType.TEXT_WITH_IMAGE, TextPicturePageData],
  [LayoutType.JOKE_PAGE, JokePageData],
  [LayoutType.OPEN_QUESTION, OpenQuestionPageData],
  [LayoutType.CHARADES, CharadesPageData],
  [LayoutType.PICK_ONE_OF_TWO, PickOneOfTwoPageData],
  [LayoutType.COUNTER, CounterPageData],
  [LayoutType.MULTI_OPTIONS, MultiPageOptionData],
]);

const SET_TIMING = 'OffToOddmere:Mini:Set';

/** Hands out the book's activities, set by set: the least seen first, and no theme twice in a row if it can be helped. */
export class BookSequenceController implements ISequenceController {
  static readonly THEME_INTRO = 'intro';

  /** Set id and theme of a set whose last activity is over. */
  readonly onSetFinished = new EngineSignal<[number, string]>();
  sets!: Map<number, ActivitySet>;
  book!: Book;
  /** The next activity is the one at which the app was last closed. */
  private repeatsActivity = false;

  constructor(records: readonly JSONSequenceData[]) {
    this.parseBook(records);
    GameController.Instance.bookSequenceController = this;
  }

  /**
   * Rebuilds both maps from nothing and needs GameController's state, since it reads
   * hasSeenIntroSet. Records with the same setID join one set in file order, even if they are not
   * neighbours in the file.
   */
  parseBook(records: readonly JSONSequenceData[]): void {
    this.sets = new Map();
    this.book = new Map();
    const introSetIDs: number[] = [];
    for (const record of records) {
      const activity = this.parseSequence(record);
      if (!activity.length) continue;
      const setID = activity[0].setID ?? 0;
      const theme = activity[0].themeID ?? '';
      const set = getOrAdd(this.sets, setID, () => []);
      set.push(activity);
      // The theme's map gets the very array that sets holds, so activities pushed later show up in
      // both.
      getOrAdd(this.book, theme, () => new Map<number, ActivitySet>()).set(setID, set);
      if (theme === BookSequenceController.THEME_INTRO && !introSetIDs.includes(setID)) introSetIDs.push(setID);
    }
    const controller = GameController.Instance;
    controller.introSetIDs = introSetIDs;
    // Once the introduction is over, the first request after a start repeats the saved activity.
    // Before that, the index and set id go to -1, which matches no set, so the introduction starts
    // again from its first activity.
    this.repeatsActivity = controller.state.hasSeenIntroSet;
    if (!controller.state.hasSeenIntroSet) {
      controller.state.currentSetID = -1;
      controller.state.currentActivityIndex = -1;
    }
  }

  parseSequence(record: JSONSequenceData): Activity {
    const activity = record.type === LayoutType.MULTI_PAGE ? this.parseMultiPage(record) : parsePage(record);
    // For a multi-page record the nested calls have already stamped the pages with their own ids;
    // the outer record's ids overwrite them here, so that the whole activity belongs to one set.
    for (const page of activity) {
      page.setID = record.setID || 0;
      page.themeID = record.themeID || 'personal';
    }
    return activity;
  }

  /**
   * With a set of three activities and a saved index of 1, the first call after a restart gives
   * activity 1 and the next one activity 2; the third raises the index to 3, which ends the set
   * and starts another at 0. A saved set id that the content no longer has yields an empty set and
   * so leads straight to a new one. The returned list is a copy, but its pages are the book's own
   * objects.
   */
  getNextSequence(): Activity {
    const { state } = GameController.Instance;
    state.currentActivityIndex = this.repeatsActivity ? Math.max(0, state.currentActivityIndex) : state.currentActivityIndex + 1;
    this.repeatsActivity = false;
    if (state.currentActivityIndex >= this.getSafeSet(state.currentSetID).length) this.setNewSet();
    console.log('[BookController].getNextSequence currentActivityIndex', state.currentActivityIndex);
    return [...this.getSafeSet(state.currentSetID)[state.currentActivityIndex]];
  }

  setNewSet(): number {
    const { state } = GameController.Instance;
    // Finishing comes before ranking: the raised view count and hasSeenIntroSet must already be in
    // place when getPrioSetIds reads them. An unknown set, such as -1 at the start, is not counted
    // as finished.
    if (this.getSafeSet(state.currentSetID).length) this.finishSet(state.currentSetID, this.getCurrentTheme());
    const next = this.getPrioSetIds()[0];
    state.currentSetID = next;
    state.currentActivityIndex = 0;
    FKAnalyticsManager.Instance.startTiming(SET_TIMING, setFields(next, this.getThemeForSetId(next)));
    return next;
  }

  /** The best candidate first. */
  getPrioSetIds(): number[] {
    const { state } = GameController.Instance;
    const currentTheme = this.getCurrentTheme();
    const intro: number[] = [];
    const current: number[] = [];
    const others: number[] = [];
    for (const [theme, sets] of this.book) {
      const list = theme === BookSequenceController.THEME_INTRO ? intro : theme === currentTheme ? current : others;
      list.push(...sets.keys());
    }
    const fewestViewsFirst = (a: number, b: number) => state.getSetViews(a) - state.getSetViews(b);
    // The sort is stable, so among sets with equal views the shuffled order stays and other themes
    // come before the current one. Views outrank the theme: with A at 1 and B at 0 from other
    // themes and C at 0 from the current one, the order is B, C, A.
    const ranked = [...shuffle(others), ...shuffle(current)].sort(fewestViewsFirst);
    if (state.hasSeenIntroSet) return ranked;
    console.log('[BookController].getRandomSetId Intro themes inserted first');
    return [...intro.sort(fewestViewsFirst), ...ranked];
  }

  getCurrentTheme(): string {
    return this.getThemeForSetId(GameController.Instance.state.currentSetID);
  }

  /**
   * Reads the theme from the set's first page. The second index needs no guard because parseBook
   * stores no empty activity; an unknown set gives an empty text.
   */
  getThemeForSetId(setID: number): string {
    return this.getSafeSet(setID)[0]?.[0].themeID ?? '';
  }

  getSafeSet(setID: number): ActivitySet {
    return this.sets.get(setID) ?? [];
  }

  private finishSet(setID: number, theme: string): void {
    const { state } = GameController.Instance;
    state.setSetViews(setID, state.getSetViews(setID) + 1);
    if (theme === BookSequenceController.THEME_INTRO) state.hasSeenIntroSet = true;
    this.onSetFinished.dispatch(setID, theme);
    void FKAnalyticsManager.Instance.endTiming(SET_TIMING, 'Set', 'Activity', theme, setFields(setID, theme));
  }

  /** The place decides which page completes the activity, whatever the pages say. */
  private parseMultiPage(record: JSONSequenceData): Activity {
    const nested = (record.details?.pages ?? []) as JSONSequenceData[];
    const pages = nested.flatMap((page) => this.parseSequence(page).slice(0, 1));
    // Counted after the nested records are parsed, so if the last one gave no page, the page
    // before it becomes the final one.
    pages.forEach((page, index) => {
      page.isFinalPageOfActivity = index === pages.length - 1;
    });
    return pages;
  }
}

function parsePage(record: JSONSequenceData): Activity {
  const Data = PAGE_DATA.get(record.type);
  const page = Data && new Data().parse(record.details);
  return page ? [page] : [];
}

function setFields(setID: number, theme: string): Record<string, unknown> {
  return {
    [FKAnalyticsManager.ACTIVITY_SET_INDEX]: setID,
    [FKAnalyticsManager.ACTIVITY_SET_THEME]: theme,
    [FKAnalyticsManager.ACTIVITY_SET_THEME_COMPLETED]: GameController.Instance.state.getActivityPlays(theme),
  };
}

/**
 * Calls make just when the key has no value, and returns the stored object itself, so a caller can
 * go on to change it in place.
 */
function getOrAdd<K, V>(map: Map<K, V>, key: K, make: () => V): V {
  const found = map.get(key);
  if (found !== undefined) return found;
  const made = make();
  map.set(key, made);
  return made;
}
