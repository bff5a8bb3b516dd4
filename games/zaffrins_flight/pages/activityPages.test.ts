/*
 * Turns single records into pages and checks what these show, whose turn they announce, and what
 * turning them reports and earns. The helper `build` makes the pages of one record, and `find` and
 * `backdrop` look up parts of a finished page. Tests seat their own party, whose state and host
 * mocks then tell what the pages did. Where time matters, a test starts a page's promise, runs the
 * game's clock and then looks at the outcome.
 */
import { describe, expect, it } from 'vitest';
import { addPicture } from 'engine/testing';
import type { Game } from 'engine/Game';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import shipped from 'games/zaffrins_flight/assets/json/pages.json';
import phrases from 'games/zaffrins_flight/assets/lang/en.json';
import { TurnDirection } from 'games/zaffrins_flight/enum/TurnDirection';
import { BookSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/BookSequenceController';
import { OutroSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/OutroSequenceController';
import type { JSONSequenceData, PageDetails } from 'games/zaffrins_flight/model/BookData';
import type { Page } from 'games/zaffrins_flight/pages/Page';
import { onScreen } from 'games/zaffrins_flight/testing';
import { seatParty } from 'games/zaffrins_flight/testing/party';

const QUESTION = { text_key: 'questions.open.question_1_text', activity_type: 'HappyThoughts' };
const question = (details: PageDetails = {}): JSONSequenceData => ({ type: 'OPEN_QUESTION', details: { ...QUESTION, ...details } });
/**
 * One record with two inner pages, so it counts as one activity although it is turned twice.
 */
const joke: JSONSequenceData = {
  type: 'MULTI_PAGE',
  details: { pages: ['setup', 'punchline'].map((half) => ({ type: 'JOKE_PAGE', details: { text_key: `questions.joke.joke_1_${half}` } })) },
};
const charade: JSONSequenceData = {
  type: 'MULTI_PAGE',
  details: { pages: [{ type: 'CHARADES' }, { type: 'CHARADES', details: { text_key: 'questions.charades.clue_1' } }] },
};

/** The views of an activity as the book would hand them out. */
function build(game: Game, record: JSONSequenceData): Page[] {
  const views = new BookSequenceController([]).parseSequence(record).flatMap((page) => page.build(game));
  // The index runs over the pages of the whole record, so the two halves of a joke get 0 and 1.
  views.forEach((view, index) => {
    view.pageIndexWithinActivity = index;
  });
  return views;
}

/**
 * Looks just at the direct children of the page's first child and returns the first match; text
 * nested deeper isn't found.
 */
function find(page: Page, text: RegExp): Text | undefined {
  return page.children[0].children.find((child): child is Text => child instanceof Text && text.test(child.text));
}
const backdrop = (page: Page) => page.children[0].children.find((child) => child instanceof Sprite && child.key?.startsWith('happy'));

describe('whose turn it is', () => {
  const named = (pages: Page[]) => pages.map((page) => find(page, /^Pass to /)?.text);

  it('moves on with every activity that hands over the phone, and with no other', () => {
    const { game } = seatParty();
    const activities = [question(), joke, question(), charade, { type: 'COUNTER', details: { text_key: 'x' } }];
    // With Ada and Bo seated, the first question goes to Ada. The joke names nobody and uses up no
    // turn, so Bo gets the second question, Ada the charade and Bo the counter. Where an activity
    // has two pages, the name is on the first.
    expect(activities.map((record) => named(build(game, record)))).toEqual([
      ['Pass to Ada'], [undefined, undefined], ['Pass to Bo'], ['Pass to Ada', undefined], ['Pass to Bo', undefined],
    ]);
  });

  it('is on one line, however long the name', () => {
    const name = 'Maximilian Alexander Ferdinand the Third of Oddmere';
    const { game } = seatParty({}, [name]);
    for (const height of [1440, 1920]) {
      // Gives the backdrop two shapes on the same screen: 1440 leads to a picture 1080 by 1440,
      // and 1920 to one 1080 by 1080. The narrower of the two limits below has to hold for both.
      addPicture(game, 'happy_thoughts_1', 1080, 1920 * 1080 / height);
      const [page] = build(game, question());
      const line = find(page, /^Pass to /)!;
      expect(line.text).toBe(`Pass to ${name}`);
      expect(line.width).toBeLessThanOrEqual(Math.min(game.width * 0.85, backdrop(page)!.width * 0.78));
    }
  });
});

describe('a question', () => {
  it('stands between what is above it and the end of its cloud, and never over the first', () => {
    const { game } = seatParty();
    for (const key of ['happy_thoughts_1', 'happy_thoughts_2']) addPicture(game, key, 1080, 1450);
    const [plain] = build(game, question());
    const [instructed] = build(game, question({ instruction_key: 'instructions.everyone_answer' }));
    const above = find(instructed, /^Everyone answer/)!;
    // The free space between a text above and the question, negative if they overlap.
    const gap = (page: Page, over: Text) => page.text!.top - over.bottom;
    expect(gap(plain, find(plain, /^Pass/)!)).toBeGreaterThan(gap(instructed, above));
    // The question is in the middle of its space: as far from the instruction as from the line at
    // 80% of the backdrop's bottom edge.
    expect(gap(instructed, above)).toBeCloseTo(backdrop(instructed)!.bottom * 0.8 - instructed.text!.bottom);

    // A backdrop this low has no room left for the question, which then begins right at the bottom
    // of the line above instead of moving up over it.
    for (const key of ['happy_thoughts_1', 'happy_thoughts_2']) addPicture(game, key, 1080, 400);
    const [crowded] = build(game, question());
    expect(gap(crowded, find(crowded, /^Pass/)!)).toBeCloseTo(0);
  });

  it('keeps its background, which the next one has not', () => {
    const { game } = seatParty();
    const book = new BookSequenceController([]);
    const records = [question(), charade, question()].flatMap((record) => book.parseSequence(record));
    // Builds the same parsed data anew at each call, so equal results show that the choice of
    // picture stays with the data and isn't made again for each view.
    const pictures = () => records.map((data) => (backdrop(data.build(game)[0]) as Sprite).key);
    const first = pictures();
    // The charade adds two entries, which makes four with the questions. Their pictures alternate,
    // and sorting leaves open which of the two comes first.
    expect(first.slice(0, 2).sort()).toEqual(['happy_thoughts_1', 'happy_thoughts_2']);
    expect(first.slice(2)).toEqual(first.slice(0, 2));
    expect(pictures()).toEqual(first);
  });
});

it('a joke announces itself, then only lands', () => {
  const { game } = seatParty();
  const { joke_prefix, joke_1_setup, joke_1_punchline } = phrases.questions.joke;
  expect(build(game, joke).map((page) => [page.text?.text, page.isFinalPageOfActivity])).toEqual([
    [joke_prefix + joke_1_setup, false],
    [joke_1_punchline, true],
  ]);
});

it('an activity is reported once, from its first page on until that is turned', async () => {
  const { game, host, state } = seatParty({ _activityPlays: { Joke: 2 } });
  // Adds up both logs, so that a second report of either kind would show in the number.
  const reports = () => [...host.analyticsStateLog.mock.calls, ...host.analyticsActionObjectLog.mock.calls].length;
  const [setup, punchline] = build(game, joke);
  await setup.readyToTurn();
  expect(state.getActivityPlays('Joke')).toBe(3);
  // The stored count was 2, so this play is the third, and the report already carries the raised
  // number.
  expect(host.analyticsStateLog.mock.calls.at(-1)).toEqual([
    'content/game/inqueue/minigame', expect.objectContaining({ 'game.name.mini': 'Joke', 'game.plays': 3 }),
  ]);
  // The turn needs the clock to move on, so it is started first, then the game runs, and the
  // promise is awaited last.
  const turned = setup.turn(TurnDirection.LEFT);
  await game.run(600);
  await turned;
  const before = reports();
  await punchline.readyToTurn();
  void punchline.turn(TurnDirection.LEFT);
  await game.run(600);
  // Getting the second page ready and turning it changes neither the count of plays nor the number
  // of reports.
  expect([state.getActivityPlays('Joke'), reports()]).toEqual([3, before]);
});

it('one activity of each kind earns an achievement, at the sixth', async () => {
  const { game, granted, controller } = seatParty();
  const kinds = new Map<string, JSONSequenceData>();
  for (const record of shipped as JSONSequenceData[]) {
    const inner = record.details?.pages as JSONSequenceData[] | undefined;
    // A record with inner pages goes by the type of its first one. A later record of the same kind
    // replaces the earlier one but keeps its place in the map, so one of each kind remains.
    if (record.type !== 'INTRO') kinds.set(inner?.[0].type ?? record.type, record);
  }
  const earned: number[] = [];
  let finished = 0;
  for (const record of kinds.values()) {
    for (const page of build(game, record)) {
      const turned = page.turn(TurnDirection.LEFT);
      await game.run(1200);
      await turned;
      if (page.isFinalPageOfActivity) finished += 1;
    }
    // Notes after each activity how often the achievement has been granted so far: five zeros and
    // then a one mean that it came with the sixth, and once.
    earned.push(granted().filter((achievement) => achievement === 'zaffrinHappyThoughts').length);
  }
  expect([earned, finished, controller.state.layoutTypesCompleted.length]).toEqual([[0, 0, 0, 0, 0, 1], 6, 6]);
});

it('the last page stays, with the record ready for the next ride', async () => {
  const { game, controller, state, granted } = seatParty({ _sessionStarted: true, _hasSeenIntro: true, _currentSetID: 4 });
  controller.exitConfirmed = true;
  const [page] = new OutroSequenceController().getNextSequence().flatMap((data) => data.build(game));
  game.world.add(page);
  expect(onScreen(game, 'Enjoy your flight!')).toBeDefined();
  let isReady = false;
  // Not awaited, because the promise is expected to stay open; the flag would tell if it were
  // fulfilled during the minute that follows.
  void page.readyToTurn().then(() => (isReady = true));
  await game.run(60_000);
  // The party began with a started session and set 4; false and -1 show that both were reset while
  // the page was up.
  expect([isReady, state.sessionStarted, state.currentSetID, granted()]).toEqual([false, false, -1, ['zaffrinReadyToFly']]);
});
