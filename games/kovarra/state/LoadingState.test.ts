/*
 * Launches the game with chosen stored records, parties and files, and drives it through the
 * loading screen by stepping its clock and tapping on texts. Most waits run in small steps until a
 * text or a state turns up, so they don't depend on how long loading takes. What comes out is read
 * from the controller's state, from the texts on screen and from the calls that the mocked host
 * received. The cases cover first launches, continuing, starting again, returning after a long
 * time, broken files and switches in the configuration.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { PauseUtil } from 'corvail-common/util/PauseUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Text } from 'engine/display/Text';
import { tap } from 'engine/testingInput';
import raceConfig from 'games/kovarra/assets/json/race-config.json';
import { GameController } from 'games/kovarra/logic/GameController';
import { MapController } from 'games/kovarra/logic/MapController';
import type { LoadingState } from 'games/kovarra/state/LoadingState';
import { launchKovarra, onScreen, reach, tapOn } from 'games/kovarra/testing';

const party = [{ name: 'Ada', type: '', identifier: '' }, { name: 'Bo', type: '', identifier: '' }];
/**
 * The stored game that the tests vary. Its completed introduction makes the hub the first screen,
 * and its three ship parts tell a kept game (3) from one begun anew (0).
 */
const underWay = { _sessionStarted: true, _ftueCompleted: true, _players: party, _shipBaseParts: 3 };

/**
 * Walks the display tree depth first, an object's own text before those of its children, so the
 * result keeps the order of the tree.
 */
const textsIn = (object: DisplayObject): string[] =>
  [...(object instanceof Text ? [object.text] : []), ...object.children.flatMap(textsIn)];

it('shows itself for a second, then opens the story at a first launch', async () => {
  // Set before the launch, so that no call is missed; at the end there must have been just one,
  // with the game.
  const bringSoundBack = vi.spyOn(PauseUtil, 'addHooks');
  const { game, host } = launchKovarra();
  // Still within the second that the loading screen stays at least.
  await game.run(900);
  expect(onScreen(game, 'intro.loading_text')).toBeDefined();
  expect(game.state.currentKey).toBe('Load');
  await reach(game, 'Intro', 2000);
  const { state, missionManager, achievementManager } = GameController.Instance;
  // The prefix joins the lower-case game name with the park's prefix in capitals.
  expect([state.sessionStarted, missionManager.getActiveMissions().length, achievementManager.achievementPrefix]).toEqual([true, 2, 'kovarraEMX']);
  expect([MapController.Instance.planets.size, host.openPlayerManagement.mock.calls.length]).toEqual([69, 1]);
  expect(bringSoundBack.mock.calls).toEqual([[game]]);
});

it('goes on with a stored game when the party wants to, even if it answers at once', async () => {
  const { game } = launchKovarra({ saved: underWay });
  while (!onScreen(game, 'buttons.continue')) await game.run(50);
  // No other party was given to the launch, so the dialog doesn't name the stored players.
  expect(onScreen(game, /Ada/)).toBeUndefined();
  // Taps as soon as the button is there and again in later rounds, 40 at most, so the first answer
  // can fall while the dialog is still arriving.
  for (let i = 0; i < 40 && game.state.currentKey === 'Load'; i++) {
    if (onScreen(game, 'buttons.continue')) await tapOn(game, 'buttons.continue');
    await game.run(50);
  }
  await reach(game, 'Hub');
  expect(GameController.Instance.state.shipBaseParts).toBe(3);
});

it('starts again when the party confirms it', async () => {
  const { game } = launchKovarra({ saved: underWay });
  // Two steps: starting again has to be confirmed before the stored game is given up.
  for (const name of ['buttons.start_again', 'buttons.yes']) {
    while (!onScreen(game, name)) await game.run(50);
    await game.run(600);
    await tapOn(game, name);
  }
  await reach(game, 'Intro');
  // The three stored parts are gone, so the record really was reset.
  expect(GameController.Instance.state.shipBaseParts).toBe(0);
});

it.each([300, 1000])('keeps the stored game of a child that taps on every %i ms, from the loading on', async (gapMs) => {
  const { game } = launchKovarra({ saved: underWay, pictures: true });
  while (!onScreen(game, 'intro.loading_text')) await game.run(50);
  // Ten seconds of tapping on one spot: 34 taps at a gap of 300 ms, 10 at a gap of 1000 ms.
  for (let time = 0; time < 10_000; time += gapMs) {
    // On START AGAIN, and then on YES.
    tap(game, { x: 800, y: 1110 });
    await game.run(gapMs);
  }
  // The question must still be open and the stored parts untouched: blind tapping may ask for a
  // new start but must not confirm it.
  expect([onScreen(game, 'buttons.yes') !== undefined, GameController.Instance.state.shipBaseParts]).toEqual([true, 3]);
});

// The first column only completes the test's name; the second holds the fields that are laid over
// the record before each launch.
it.each([
  ['after the end of the queue was announced', { _exitTriggered: true }],
  ['with the last page open', { _exitTriggered: true, _hasMerged: true }],
  ['after its last race', { _exitTriggered: true, _hasMerged: true, _numRaces: 1, _previousRacePlacement: 0 }],
])('begins ride after ride like the first, though the game was left %s', async (_, left) => {
  // Only the date is faked, so that the hours between visits can be skipped; other timers stay
  // real.
  vi.useFakeTimers({ toFake: ['Date'] });
  // Registered at once, so the real clock comes back even if an expectation fails.
  onTestFinished(() => void vi.useRealTimers());
  for (const resort of ['elmscarpResort', 'tollinWorld']) {
    let saved: object = { ...underWay, _ftueCodeTutorial: true, _queueType: 1, _savedAt: Date.now() };
    // The hours add up, as each step starts from the date already set: the launches come 0.5, 24.5
    // and 8784.5 hours after the first record.
    for (const hours of [0.5, 24, 365 * 24]) {
      vi.setSystemTime(Date.now() + hours * 3_600_000);
      // The row's fields come last and win over what the previous visit saved, so each visit
      // begins from the same leftover.
      const { game, host } = launchKovarra({ saved: { ...saved, ...left }, resort });
      // At the second resort the party has to choose and confirm a queue after continuing, which
      // makes three taps instead of one.
      for (const name of ['buttons.continue', ...(resort === 'tollinWorld' ? ['intro.queue-2', 'intro.queue_yes'] : [])]) {
        while (!onScreen(game, name)) await game.run(50);
        await game.run(1700);
        await tapOn(game, name);
      }
      await reach(game, 'Hub');
      await game.run(2500);
      expect(onScreen(game, 'hub.play')).toBeDefined();
      GameController.Instance.state.save();
      // What the host was last given to store becomes the record of the next launch, so visits
      // pile up as on a real phone.
      saved = host.gameStateSave.mock.lastCall?.[1] as object;
    }
    // Three launches make three visits, and the ship parts survive all of them.
    expect(saved).toMatchObject({ _shipBaseParts: 3, _numVisits: 3 });
  }
});

it('names the party of a stored game to another one', async () => {
  const { game } = launchKovarra({ saved: underWay, party: ['Cleo'] });
  while (!onScreen(game, 'buttons.continue')) await game.run(50);
  // The names are matched in their stored order, with anything between them.
  expect(textsIn((game.state.current as LoadingState).continueDialog!).join()).toMatch(/Ada.*Bo/);
});

it('reports who comes back to a stored game, and times the visit anew', async () => {
  // Log lines are switched on because the last expectation reads an event from console.log.
  const files = { '/config.json': JSON.stringify({ enableConsoleLogs: true }) };
  const { game, host } = launchKovarra({ saved: { ...underWay, _numVisits: 2 }, party: ['Cleo'], files });
  while (!onScreen(game, 'buttons.continue')) await game.run(50);
  await game.run(600);
  await tapOn(game, 'buttons.continue');
  // The values shared by the reports. The visits still stand at the stored 2, as these are sent
  // before the new visit is counted.
  const always = {
    'attraction.name': 'Kovarra', 'game.id': 'kovarra', 'game.name': 'Zentaro', 'land.name': 'EZ', 'line.type': 'N/A', 'link.category': 'InQueue',
    'park.name': 'EMX', 'party.size': 1, 'party.visits': 2, 'primary.player': 1, 'game.allplays': 0, 'game.progress': '3_70', 'item.completed': 0,
  };
  expect(host.analyticsStateLog.mock.calls).toEqual([['content/game/inqueue/resume/newgroup', always]]);
  expect(host.analyticsActionObjectLog.mock.calls).toEqual([['ContinueGame', always]]);
  expect(host.analyticsTimedActionEnd.mock.calls).toEqual([['Zentaro']]);
  // The old timing was ended with the name alone; the new one starts with the visit counted, so 2
  // has become 3.
  expect(host.analyticsTimedActionStart.mock.calls).toEqual([['Zentaro', { ...always, 'party.visits': 3 }]]);
  const event = { eventCategory: 'Resume', eventAction: 'ContinueGame', eventLabel: 'NewGroup' };
  expect(vi.mocked(console.log)).toHaveBeenCalledWith('send', expect.objectContaining(event));
});

// The first content can't be parsed at all; the other three are valid JSON without the data that
// the game needs.
it.each([
  ['strings.json', '{"broken'],
  ['mission-config.json', '[]'],
  ['race-config.json', 'null'],
  ['map.json', '{}'],
])('asks host and party to close a game whose %s holds %s', async (file, content) => {
  const { game, host } = launchKovarra({ files: { [file]: content } });
  await game.run(3000);
  expect(host.closeGame).toHaveBeenCalledTimes(1);
  // Looked for as a whole sentence and not by a phrase key, since with a broken strings.json there
  // are no phrases to look up.
  expect(onScreen(game, "The game can't start. Please close it and try again.")).toBeDefined();
});

it('gives movements to the races that there are', async () => {
  const { game } = launchKovarra({ files: { 'race-config.json': JSON.stringify({ ...raceConfig, races: raceConfig.races.slice(0, 3) }) } });
  const add = vi.spyOn(GameController.Instance.raceController, 'addRaceMovementData');
  await reach(game, 'Intro');
  // Compares only the first argument of the calls: one call per race, in rising order.
  expect(add.mock.calls.map(([race]) => race)).toEqual([0, 1, 2]);
});

it.each([true, false])('writes log lines only on request: %s', async (enableConsoleLogs) => {
  const { game } = launchKovarra({ files: { '/config.json': JSON.stringify({ enableConsoleLogs }) } });
  // Keeps hold of the mock: without the switch the loading state puts an empty function in place
  // of console.log, which has no record of calls.
  const log = vi.mocked(console.log);
  await reach(game, 'Intro');
  expect(log.mock.calls.some(([line]) => String(line).includes('[GameController] init()'))).toBe(enableConsoleLogs);
});

it.each([true, false])('keeps the drawing buffer where the picture would flicker: %s', (isMaliGPU) => {
  expect(launchKovarra({ isMaliGPU }).game.preserveDrawingBuffer).toBe(isMaliGPU);
});
