/*
 * Checks BookSequenceController from its content to the order of play. The first group guards the
 * shipped pages and phrases, so editing the content can mean updating the expected numbers here.
 * The others read single records into pages, resume from a saved place, and play through sets
 * until the next one is chosen. seatParty sets up the party and its state and has to run before a
 * controller is built; the tests then call getNextSequence and compare the activity handed out
 * with the set and index in that state.
 */
import { describe, expect, it } from 'vitest';
import phrases from 'games/zaffrins_flight/assets/lang/en.json';
import content from 'games/zaffrins_flight/assets/json/pages.json';
import { BookSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/BookSequenceController';
import type { Activity, JSONSequenceData } from 'games/zaffrins_flight/model/BookData';
import { seatParty } from 'games/zaffrins_flight/testing/party';

const records: readonly JSONSequenceData[] = content;
const firstText = (activity: Activity) => activity[0].text;

/** A small book: sets of two questions each, named by theme. */
function smallBook(...themes: string[]): JSONSequenceData[] {
  // Set numbers start at 1 and follow the order of the themes: 'intro', 'food' gives the texts 1a,
  // 1b, 2a and 2b. Each record is an activity of its own.
  return themes.flatMap((themeID, index) => ['a', 'b'].map((name) => (
    { setID: index + 1, themeID, type: 'OPEN_QUESTION', details: { text_key: `${index + 1}${name}` } })));
}

function tally(keys: readonly unknown[]): Record<string, number> {
  const counts: Record<string, number> = {};
  // A missing value is counted under 'undefined', so a record without an activity type shows up as
  // an extra key and fails the comparison.
  for (const key of keys) counts[String(key)] = (counts[String(key)] ?? 0) + 1;
  return counts;
}

describe("the game's own content", () => {
  const activityOf = ({ details }: JSONSequenceData) => details?.activity_type;

  it('has every kind of activity as often as planned, in sets of three to five', () => {
    // The numbers add up to 154, as do the types below and the set sizes (10 × 3 + 21 × 4 + 8 ×
    // 5). A record added to the content changes all three tallies.
    expect(tally(records.map(activityOf))).toEqual({
      Instructions: 6, HappyThoughts: 42, PopularOpinion: 9, WouldYouRather: 19, ThisOrThat: 13, Compliment: 6,
      Joke: 17, Friendship: 11, '20Questions': 8, TwoTruths: 9, Charades: 14,
    });
    expect(tally(records.map(({ type }) => type))).toEqual({
      OPEN_QUESTION: 68, PICK_ONE_OF_TWO: 32, MULTI_PAGE: 31, MULTI_OPTIONS: 9, COUNTER: 8, INTRO: 6,
    });
    seatParty();
    const { sets, book } = new BookSequenceController(records);
    expect([...sets.keys()]).toEqual(Array.from({ length: 39 }, (_, index) => index + 1));
    expect(tally([...sets.values()].map((set) => set.length))).toEqual({ 3: 10, 4: 21, 5: 8 });
    // Themes stand in the order of their lowest set number. The ids listed are 40 for 39 sets,
    // because set 17 is filed under both entertainment and music.
    expect([...book].map(([theme, ids]) => `${theme} ${[...ids.keys()].join(' ')}`)).toEqual([
      'intro 1 2 3', 'adventure 4 7 9 12', 'personal 5 16 18 26 28 31 33 34 35', 'childhood 6 14 21 38', 'animal 8', 'food 10 19 36',
      'entertainment 11 17 20 25 27 30 32 37 39', 'location 13 15 24 29', 'music 17 23', 'character 22',
    ]);
  });

  it('names only phrases that exist, and repeats none', () => {
    const keysIn = (value: unknown): string[] => {
      if (typeof value === 'string') return /^(questions|instructions)\./.test(value) ? [value] : [];
      // Walks lists and nested objects alike. What stands under counter_key is left out and isn't
      // held to be a phrase key.
      return typeof value === 'object' && value !== null
        ? Object.entries(value).flatMap(([name, item]) => (name === 'counter_key' ? [] : keysIn(item)))
        : [];
    };
    // Follows the key part by part and gives undefined for a missing branch instead of throwing. A
    // key that stops too early yields a table, which the check for a string refuses as well.
    const phrase = (key: string) => key.split('.').reduce<unknown>((table, part) => (table as Record<string, unknown> | undefined)?.[part], phrases);
    expect(keysIn(records).filter((key) => typeof phrase(key) !== 'string')).toEqual([]);
    // Keys are made unique first, so using one key twice is allowed. Two different keys with the
    // same text, whatever the capitals, are not.
    const texts = [...new Set(keysIn(records))].map((key) => String(phrase(key)).toLowerCase());
    expect(texts.filter((text, index) => texts.indexOf(text) !== index)).toEqual([]);
  });

  it('shares out the whole of every poll', () => {
    for (const { type, details } of records) {
      if (type !== 'MULTI_OPTIONS') continue;
      const results = (details?.options as { result: string }[]).map(({ result }) => result);
      // parseInt drops the percent sign but would also read 12.5% as 12, so the pattern below
      // insists on whole numbers, and on exactly five of them.
      expect(results.reduce((sum, result) => sum + parseInt(result, 10), 0)).toBe(100);
      expect(results.join()).toMatch(/^\d+%(,\d+%){4}$/);
    }
  });
});

describe('reading a record', () => {
  // Builds its controller at the time of the call, because seatParty has to come first. The empty
  // content means that only the given record is read.
  const read = (record: JSONSequenceData) => new BookSequenceController([]).parseSequence(record);
  const clue = { type: 'CHARADES', details: { text_key: 'clue' } };

  // An unusable record gives an empty list and no error, so one bad entry can't stop the rest from
  // being read.
  it.each<[string, JSONSequenceData]>([
    ['an unknown type', { type: 'TWO_TRUTHS', details: { text_key: 'x' } }],
    ['a question without a text', { type: 'OPEN_QUESTION', details: { title_key: 'x' } }],
    ['a question without details', { type: 'OPEN_QUESTION' }],
    ['a counter without a topic', { type: 'COUNTER', details: { counter_number: 20 } }],
    ['a picture without a text', { type: 'TEXT_WITH_IMAGE', details: { image_key: 'x' } }],
    ['a choice without a title', { type: 'PICK_ONE_OF_TWO', details: { answer_1_key: 'a', answer_2_key: 'b' } }],
  ])('drops %s', (_case, record) => {
    seatParty();
    expect(read(record)).toEqual([]);
  });

  it('puts what names no set and no theme into set 0 and the personal theme', () => {
    seatParty();
    const [page] = read({ themeID: '', type: 'OPEN_QUESTION', details: { text_key: 'x' } });
    // A page on its own is final unless its record says otherwise, and an activity type that isn't
    // given stays undefined.
    expect([page.setID, page.themeID, page.isFinalPageOfActivity, page.activityType]).toEqual([0, 'personal', true, undefined]);
  });

  it('lets the place among several pages decide which one is final, and their record name set and theme', () => {
    const { game } = seatParty();
    // Both flags are set the wrong way round on purpose, and set 5 and theme 'own' contradict the
    // outer record. Only place and outer record may count.
    const first = { setID: 5, themeID: 'own', type: 'CHARADES', details: { is_final_activity_page: true } };
    const last = { ...clue, details: { ...clue.details, is_final_activity_page: false } };
    const pages = read({ setID: 9, themeID: 'food', type: 'MULTI_PAGE', details: { pages: [first, last] } });
    expect(pages.map(({ setID, themeID, isFinalPageOfActivity }) => [setID, themeID, isFinalPageOfActivity]))
      .toEqual([[9, 'food', false], [9, 'food', true]]);
    expect(pages.flatMap((page) => page.build(game)).map((view) => view.constructor.name)).toEqual(['CharadesIntroPage', 'CharadesCluePage']);
    // This clue is the first page and the last, yet it doesn't become an intro page: a first place
    // alone doesn't make one.
    expect(read({ type: 'MULTI_PAGE', details: { pages: [clue] } })[0].build(game)[0].constructor.name).toBe('CharadesCluePage');
  });

  it('always ends a poll on its result', () => {
    const { game } = seatParty();
    const [poll] = read({ type: 'MULTI_OPTIONS', details: { is_final_activity_page: false, text_key: 'x', options: [{ key: 'a', result: '9%' }] } });
    // One record builds two views, the question and its result. The result is final even though
    // the record says false.
    expect(poll.build(game).map((view) => view.isFinalPageOfActivity)).toEqual([false, true]);
  });
});

describe('where a launch goes on', () => {
  // While the introduction is unfinished, the least seen intro set starts from its beginning: in
  // the fourth case the saved index 2 is dropped, and set 2 comes up because set 1 has a view.
  // Once it is finished, the saved set and index are taken up exactly, index 0 included.
  it.each([
    { saved: {}, set: 1, activity: 0 },
    { saved: { _setViews: { 1: 1 } }, set: 2, activity: 0 },
    { saved: { _setViews: { 1: 1, 2: 1, 3: 1 } }, set: 1, activity: 0 },
    { saved: { _currentSetID: 2, _currentActivityIndex: 2, _setViews: { 1: 1 } }, set: 2, activity: 0 },
    { saved: { _hasSeenIntroSet: true, _currentSetID: 12, _currentActivityIndex: 3 }, set: 12, activity: 3 },
    { saved: { _hasSeenIntroSet: true, _currentSetID: 12, _currentActivityIndex: 0 }, set: 12, activity: 0 },
  ])('$saved: set $set, activity $activity', ({ saved, set, activity }) => {
    const { state } = seatParty(saved);
    const book = new BookSequenceController(records);
    expect(book.getNextSequence()).toEqual(book.sets.get(set)![activity]);
    // The state names the activity just handed out and not the one after it, so closing the game
    // in the middle brings the same activity back.
    expect([state.currentSetID, state.currentActivityIndex]).toEqual([set, activity]);
  });

  it('however often the game is closed before it goes on', () => {
    let saved: object = { _hasSeenIntroSet: true, _currentSetID: 12, _currentActivityIndex: 2 };
    // Each launch builds the book and closes without asking for an activity. If building it moved
    // the saved index, the shift would add up over the launches and the last check would miss 2.
    for (let launches = 0; launches < 3; launches++) {
      const { state } = seatParty(saved);
      new BookSequenceController(records);
      saved = JSON.parse(JSON.stringify(state)) as object;
    }
    const { state } = seatParty(saved);
    new BookSequenceController(records).getNextSequence();
    expect(state.currentActivityIndex).toBe(2);
  });

  it('with another set when the content lost the saved one, which then counts for nothing', () => {
    const { state } = seatParty({ _hasSeenIntroSet: true, _currentSetID: 99, _currentActivityIndex: 1 });
    const book = new BookSequenceController(smallBook('intro', 'food'));
    const finished: number[] = [];
    book.onSetFinished.add((id) => finished.push(id));
    expect(firstText(book.getNextSequence())).toBe('2a');
    // Leaving a set that no longer exists isn't finishing it: no event is sent, no view is
    // counted, and its theme is an empty string.
    expect([finished, state.getSetViews(99), book.getThemeForSetId(99)]).toEqual([[], 0, '']);
  });
});

describe('playing on', () => {
  it('ends a set with the request after its last activity', () => {
    const { state, host } = seatParty();
    const book = new BookSequenceController(smallBook('intro', 'food', 'intro'));
    const finished: unknown[] = [];
    // Notes the state while the event is being sent. The view is already counted and the
    // introduction marked as seen, but currentSetID still names the finished set, so listeners can
    // rely on that order.
    book.onSetFinished.add((id, theme) => finished.push([id, theme, state.currentSetID, state.getSetViews(id), state.hasSeenIntroSet]));
    expect([book.getNextSequence(), book.getNextSequence()].map(firstText)).toEqual(['1a', '1b']);
    expect(finished).toEqual([]);
    // Set 2 is the only possible choice, since set 3 is another introduction.
    expect(firstText(book.getNextSequence())).toBe('2a');
    expect(finished).toEqual([[1, 'intro', 1, 1, true]]);
    expect(host.gameStateSave).toHaveBeenCalled();
  });

  it('hands out lists that may be emptied', () => {
    seatParty({ _hasSeenIntroSet: true });
    const book = new BookSequenceController(smallBook('food'));
    // Empties the list for 1a. The book has a single set, so after 1b the third request comes
    // round to 1a, which must still have its page.
    book.getNextSequence().length = 0;
    book.getNextSequence();
    expect(firstText(book.getNextSequence())).toBe('1a');
  });

  // The views are those after set 1 is finished. With all at 1, set 2 drops out because it shares
  // the food theme, leaving 3 and 4. In the last case 2 and 4 tie at 3 views and the theme decides
  // for 4, while intro set 5 is passed over although it has none.
  it.each([
    { case: 'another theme among equals', views: { 1: 1, 2: 1, 3: 1, 4: 1 }, next: [3, 4] },
    { case: 'the least seen, even of the same theme', views: { 1: 2, 2: 1, 3: 2, 4: 2 }, next: [2] },
    { case: 'never an introduction again', views: { 1: 4, 2: 3, 3: 4, 4: 3 }, next: [4] },
  ])('chooses $case', ({ views, next }) => {
    const chosen = new Set<number>();
    // The choice among equals may differ from round to round, so the results are collected: every
    // expected set has to turn up, and no other.
    for (let round = 0; round < 40; round++) {
      // Finishing set 1 adds a view, so it starts with one less than the table says. Index 1 is
      // its last activity: the first request hands that out, the second ends the set and chooses.
      const { state } = seatParty({ _hasSeenIntroSet: true, _currentSetID: 1, _currentActivityIndex: 1, _setViews: { ...views, 1: views[1] - 1 } });
      const book = new BookSequenceController(smallBook('food', 'food', 'music', 'animal', 'intro'));
      book.getNextSequence();
      book.getNextSequence();
      chosen.add(state.currentSetID);
    }
    expect([...chosen].sort()).toEqual(next);
  });

  it('knows a set of two themes by the first', () => {
    seatParty({ _hasSeenIntroSet: true, _currentSetID: 17 });
    const book = new BookSequenceController(records);
    expect(book.getCurrentTheme()).toBe('music');
    // Both ways lead to the very same list, not to a copy for each theme.
    expect(book.book.get('entertainment')!.get(17)).toBe(book.sets.get(17));
  });
});
