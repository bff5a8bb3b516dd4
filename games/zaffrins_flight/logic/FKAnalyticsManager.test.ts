/*
 * Plays one whole visit and compares everything reported to the host with a single expected list.
 * The host's four analytics calls are replaced by listeners that write into one array, so the
 * order between the different kinds is checked too. The visit runs from the cover through the
 * entrance, the introduction, the trinkets and the lantern to the exit. The expected list is
 * grouped by stretches in which the line, the activities and the trinkets stay the same.
 */
import { expect, it, vi } from 'vitest';
import { ShowEffectResult } from 'corvail-common/orbly/ShowEffectController';
import { addPicture } from 'engine/testing';
import { tap } from 'engine/testingInput';
import { BookLogic } from 'games/zaffrins_flight/logic/BookLogic';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { onScreen, openBook, tapOn, turnPage } from 'games/zaffrins_flight/testing';

/** The pictures that are tapped, or that others stand on. */
const TAPPED = [
  ['queue-1', 1026, 712], ['queue-2', 1026, 712], ['button-large', 949, 171, 2], ['button-medium', 560, 158, 4], ['outro_background', 1080, 600],
  ['dialog-button-positive', 510, 176], ['emx_sp_1', 444, 363, 2], ['emx_sp_lantern', 444, 363, 2], ['button-pagination-arrow', 110, 180],
] as const;

const MINI = 'OffToOddmere:Mini';
const LANTERN = 'OffToOddmere:Installation:Lantern';
const PATH = 'content/game/inqueue';
/**
 * Follows from how the book is opened below: three names give the party size, the saved visits the
 * 4, and the host's answer the waiting time of 45.
 */
const PARTY = {
  'link.category': 'InQueue', 'land.name': 'EZ', 'attraction.name': 'Zaffrin', 'game.id': 'zaffrinsFlight', 'game.name': 'Off to Oddmere',
  'park.name': 'EMX', 'primary.player': 1, 'party.size': 3, 'party.visits': 4, 'attraction.estimatedWaitTime': 45,
};

type Fields = object;
type Report = [report: string, fields?: Fields];

it('tells the host all of a visit, from the cover to the way out', async () => {
  const told: Report[] = [];
  // Makes one listener for each kind of call. Fields that weren't given are left out of the entry,
  // because a pair with undefined would differ in length from the expected single element.
  const listen = (kind: string) => async (key: string, fields?: Fields) => void told.push(fields ? [`${kind} ${key}`, fields] : [`${kind} ${key}`]);
  const { game, book, host } = await openBook({
    party: ['Ada', 'Bo', 'Cleo'],
    saved: { _numVisits: 4 },
    host: {
      locationWaitTimeRead: async () => ({ waitTime: 45 }),
      analyticsStateLog: listen('state'), analyticsActionObjectLog: listen('action'),
      analyticsTimedActionStart: listen('start'), analyticsTimedActionEnd: listen('end'),
    },
  });
  // Entries without a fourth value pass undefined as their number of frames.
  for (const [key, width, height, frames] of TAPPED) addPicture(game, key, width, height, frames);
  const { state, showEffectController } = GameController.Instance;
  // The effect answers at once with success, and the same result is expected further down in
  // Installation_Result.
  vi.spyOn(showEffectController, 'triggerDefaultEffect').mockResolvedValue(ShowEffectResult.SUCCESS);
  /** Taps what may still be loading or on its way. */
  const tapOnce = async (name: string, waitMs = 600): Promise<void> => {
    // Waits for up to 600 steps of 50 ms, 30 seconds of game time, and stops as soon as the
    // picture is there. The run after it gives movement time to end before the tap.
    for (let i = 0; i < 600 && !onScreen(game, name); i++) await game.run(50);
    await game.run(waitMs);
    await tapOn(game, name, 100);
  };

  await game.run(600);
  await turnPage(game);
  for (const name of ['queue-1', 'button.continue', 'queue_select.confirm_dialog.yes']) await tapOnce(name);
  await game.run(2000);
  // Four turns lead through the introduction to the first page of a set from the book, which
  // matches the activity counts up to 4 in the expected list.
  for (let page = 0; page < 4; page++) await turnPage(game, 1700);
  // Chance has decided what comes after the introduction.
  const { currentSetID: set } = state;
  // Set, theme and activity are taken now, because the record is reset on the way out and the exit
  // already reports the set as -1.
  const theme = BookLogic.bookSequenceController.getThemeForSetId(set);
  const activity = book['currentPageView']!.activityType;

  await tapOnce('sprells_trinkets.confirm_page.yes', 1600);
  await tapOnce('button-pagination-arrow', 1000);
  await tapOnce('emx_sp_1');
  // Two taps on the arrow go from the first page of trinkets to the third, where the lantern is
  // tapped.
  for (let page = 1; page < 3; page++) {
    tap(game, book['spPage']['rightArrow']);
    await game.run(600);
  }
  await tapOnce('emx_sp_lantern');
  // Three times yes, once for each of the party, then the trigger and the way back from the
  // lantern. The three pairs of Declare reports below belong to these taps.
  for (const name of ['button.yes', 'button.yes', 'button.yes', 'button.tap_here', 'button.continue']) await tapOnce(name, 1200);
  await tapOnce('load_illustration');
  await tapOnce('button-corner-red');
  // One visit opens and ends one session and closes the game once; a second call of any of them
  // would fail here.
  expect([host.closeGame, OrblyAPI.KBeacon.sessionInit, OrblyAPI.KBeacon.sessionEnd].map((called) => vi.mocked(called).mock.calls.length)).toEqual([1, 1, 1]);

  const inSet = (index: number, name: string, completed: number): Fields =>
    ({ 'activity.set.index': index, 'activity.set.theme': name, 'activity.set.theme.completed': completed });
  // For pages of the introduction, which is set 1. The activity index runs one ahead of the plays:
  // the first play has index 2 and one completed.
  const happyThoughts = (plays: number): Fields =>
    ({ 'game.name.mini': 'HappyThoughts', 'game.plays': plays, 'activity.set.activityindex': plays + 1, ...inSet(1, 'intro', plays) });
  // Two plays of HappyThoughts already lie in the introduction, so if chance picks that kind again
  // this is its third play; any other kind is at its first.
  const first: Fields = {
    'game.name.mini': activity, 'game.plays': activity === 'HappyThoughts' ? 3 : 1, 'activity.set.activityindex': 0, ...inSet(set, theme, 1),
  };
  // The question whether to join the hunt is reported without a number of plays, the pages and
  // finds with one, hence two versions.
  const hunt: Fields = { 'game.name.mini': 'Trinkets' };
  const huntPlays: Fields = { ...hunt, 'game.plays': 1 };
  const lantern: Fields = { 'installation.name': 'Lantern' };
  // Compares the list as a whole, so an additional, absent or swapped report fails the test. The
  // line reads N/A until the entrance is chosen and A from then on.
  expect(told).toEqual([
    ...reports('N/A', 0, 0, [
      ['end OffToOddmere'], ['start OffToOddmere'],
      [`state ${PATH}/cutscene`, { cutscene: 'Welcome' }], [`state ${PATH}/cutscene/animation`, { cutscene: 'BookOpen' }], [`end ${MINI}:ItemsSession`],
      [`state ${PATH}/declare`], ['action Declare_LineA'], ['action Declare_Yes'],
    ]),
    ...reports('A', 0, 0, [[`start ${MINI}:Set`, inSet(1, 'intro', 0)]]),
    ...reports('A', 2, 0, [
      [`state ${PATH}/minigame`, happyThoughts(1)], [`start ${MINI}:HappyThoughts`, happyThoughts(1)], [`end ${MINI}:HappyThoughts`],
    ]),
    ...reports('A', 3, 0, [[`state ${PATH}/minigame`, happyThoughts(2)], [`start ${MINI}:HappyThoughts`, happyThoughts(2)]]),
    ...reports('A', 4, 0, [
      [`end ${MINI}:Set`], [`start ${MINI}:Set`, inSet(set, theme, 0)], [`end ${MINI}:HappyThoughts`],
      [`state ${PATH}/minigame`, first], [`start ${MINI}:${activity}`, first],
      [`start ${MINI}:Items`], [`start ${MINI}:ItemsSession`], ['action ShowItems', huntPlays], [`state ${PATH}/declare`, hunt],
      ['action Declare_Yes', hunt], [`state ${PATH}/trinkets/1_5`, huntPlays],
    ]),
    ...reports('A', 4, 1, [
      ['action FoundItem', { ...huntPlays, 'item.id': 'emx_sp_1' }],
      [`state ${PATH}/trinkets/2_5`, huntPlays], [`state ${PATH}/trinkets/3_5`, huntPlays],
      [`start ${LANTERN}`],
      ...[1, 2, 3].flatMap((): Report[] => [[`state ${PATH}/declare`, lantern], ['action Declare_Yes', lantern]]),
      [`state ${PATH}/installation/trigger`, lantern], [`start ${LANTERN}Trigger`, lantern],
      [`end ${LANTERN}Trigger`], ['action Installation_Trigger', lantern], [`state ${PATH}/installation/watch`, lantern],
      ['action Installation_Result', { ...lantern, 'installation.trigger': ShowEffectResult.SUCCESS }],
      [`state ${PATH}/installation/animation`, lantern],
    ]),
    ...reports('A', 4, 2, [
      ['action Installation_End', lantern], [`end ${LANTERN}`], [`end ${MINI}:ItemsSession`], ['action Back', huntPlays], [`end ${MINI}:Items`],
    ]),
    ...reports('A', 5, 2, [
      ['action Finished', huntPlays], [`end ${MINI}:${activity}`],
      [`state ${PATH}/outro/loadinstructions/1_1`, { 'activity.set.index': set, 'activity.set.activityindex': 0 }],
    ]),
    // The record is ready for the next ride.
    ...reports('A', 0, 0, [['end OffToOddmere'], ['action Exit', { 'activity.set.index': -1, 'activity.set.activityindex': 0 }]]),
  ]);
});

/** With what each of them carries: the party, its line, and how many activities and trinkets it is through with. */
function reports(line: string, activities: number, trinkets: number, list: readonly Report[]): Report[] {
  // Shared by a whole group, so a new group is needed as soon as one of the three values changes.
  const progress = { 'line.type': line, 'game.allplays': activities, 'item.completed': trinkets };
  // Reports of an end are expected without fields. For the others the own fields are spread last
  // and would win over the party's on an equal key.
  return list.map(([report, fields]) => (report.startsWith('end ') ? [report] : [report, { ...PARTY, ...progress, ...fields }]));
}
