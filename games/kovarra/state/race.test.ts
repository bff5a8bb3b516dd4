/*
 * Takes a party through the stages of a race: the countdown, the race on the phone or at the
 * installation, the board of places and the reward. Most tests jump to a stage with a helper that
 * launches the game, waits for the hub, puts the first scripted race under way and then starts the
 * wanted state. Two clocks matter: running the game moves its pictures and screens, while the
 * countdown hangs on the page's intervals and date, which a test may hold and advance by itself. A
 * held clock has to be in place before the launch, and it is given back after each test.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { Sprite } from 'engine/display/Sprite';
import { listInSight } from 'engine/onScreen';
import type { LaunchOptions } from 'corvail-common/testing/launch';
import type { RaceCrew } from 'games/kovarra/component/race/RaceCrew';
import raceConfig from 'games/kovarra/assets/json/race-config.json';
import { RaceIdMessage } from 'games/kovarra/logic/comms/MessageTypes';
import { GameController } from 'games/kovarra/logic/GameController';
import { type RaceController, RaceState, RaceType } from 'games/kovarra/logic/RaceController';
import type { DeviceRaceState } from 'games/kovarra/state/DeviceRaceState';
import type { PostRacePlacementState } from 'games/kovarra/state/PostRacePlacementState';
import type { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { launchKovarra, onScreen, reach, tapOn, type Launch } from 'games/kovarra/testing';

/**
 * The saved fields that the parties here have in common; what a test passes to open is laid over
 * them and wins.
 */
const racer = { _ftueCompleted: true, _ftueCodeTutorial: true, _isSpaceRaceUnlocked: true, _queueType: 0 };
/**
 * One minute past the full hour, so that no full quarter of an hour, at which the hub offers a
 * race, is near.
 */
const NOW = new Date(2026, 5, 1, 12, 1).getTime();

interface Opened extends Launch {
  controller: GameController;
  races: RaceController;
}

/** Opens a screen of the race while the first scripted one is under way. */
async function open(state: string, saved: object = {}, options: LaunchOptions = {}): Promise<Opened> {
  // The spread order lets the saved fields of a test replace those of racer.
  const launched = launchKovarra({ ...options, saved: { ...racer, ...saved } });
  const { game } = launched;
  await reach(game, 'Hub');
  const controller = GameController.Instance;
  const races = controller.raceController;
  races.scheduleOnDeviceRaceFromLast(0);
  // Pins the race to the first script, so that its ships and places are known to the tests,
  // whatever the schedule chose.
  races.scheduledRace!.id = 0;
  races.beginRaceFlow();
  controller.state.sessionStarted = true;
  // Starts the state anew even when it is the hub, which is already open, so that it sees the race
  // under way.
  game.state.start(state);
  await reach(game, state);
  return { ...launched, controller, races };
}

/** The page's clock, on which the countdown runs. */
function holdClock(): void {
  // Fakes just these three; other timers stay real. An interval made before this call would not
  // follow advanceTimersByTime, hence the call ahead of the launch.
  vi.useFakeTimers({ now: NOW, toFake: ['setInterval', 'clearInterval', 'Date'] });
}

// Without this a held clock would reach into the next test. It does no harm where none was held.
afterEach(() => void vi.useRealTimers());

describe('before the race', () => {
  it('counts ten seconds away from the installation, and waits until the party has read', async () => {
    holdClock();
    const opened = await open('PreRace');
    const { game, controller } = opened;
    expect(onScreen(game, 'T-9')).toBeDefined();
    await game.run(3000);
    // Nine seconds of the held clock take the countdown from T-9 to T-0; running the game alone
    // doesn't move that clock.
    vi.advanceTimersByTime(9000);
    expect(onScreen(game, 'T-0')).toBeDefined();
    await tapOn(game, 'buttons.continue', 1000);
    // The dialog has been read, but the race begins with the next tick of the countdown, and it
    // isn't counted before.
    expect(controller.state.numRaces).toBe(0);
    vi.advanceTimersByTime(1000);
    await reach(game, 'DeviceRace');
    expect(controller.state.numRaces).toBe(1);
    const [, result] = opened.host.analyticsActionObjectLog.mock.calls.find(([action]) => action === 'Installation_Result')!;
    expect(result).toMatchObject({ 'installation.trigger': 0, 'game.plays': 1 });
    // The name is given as an array so that its dot is taken as part of the name and not as a path
    // into the object. There is no score yet, as the race is still to come.
    expect(result).not.toHaveProperty(['game.score']);
  });

  it('goes back to the hub when there is no race', async () => {
    // Launched without open, so no race is scheduled and the screen has nothing to count down to.
    const { game } = launchKovarra({ saved: racer, state: 'PreRace' });
    await reach(game, 'PreRace');
    await reach(game, 'Hub');
  });

  it.each([[0, 'InstallationRaceInProgress'], [10 * 60_000, 'DeviceRace']])(
    'sends nobody to watch a race that is long over: phone put away for %i ms', async (awayMs, next) => {
      holdClock();
      const { game, controller, races } = await open('Hub', {}, { resort: 'tollinWorld' });
      // Closes the race that open has put under way, so that one of the installation can take its
      // place.
      races.postRaceComplete();
      races.triggerDebugBeaconRace();
      races.beginRaceFlow();
      // Stands for the party's answer that it can see the installation, which spares the test the
      // question.
      controller.isInRangeOfInstallationPlayerConfirmed = true;
      game.state.start('PreRace');
      await reach(game, 'PreRace');
      await game.run(2000);
      expect(onScreen(game, 'T-25')).toBeDefined();
      // Moves the date without firing the intervals, as when the phone sleeps. The next tick then
      // finds the start either still ahead or ten minutes past.
      vi.setSystemTime(Date.now() + awayMs);
      // 23 of the 25 seconds are enough: the screen of the installation opens with about two left.
      vi.advanceTimersByTime(23_000);
      await reach(game, next);
    });

  // How the dialogs begin. Two questions come first, the second of them after a yes to the first
  // or when the room is known already; the hints follow.
  const [room, ceiling] = [/^Have you reached/, /^Look up, can you see/];
  const [guests, lookUp, launchSoon] = [/^Everyone at Kovarra/, /^Look up at the Drovane/, /^Your ship will exit/];
  // Each row holds the type of race, whether the party has confirmed the room before, the dialogs
  // with the button that answers them, and the next screen. A race is watched at the installation
  // if it is a beacon race and the view of the ceiling is confirmed; in the other rows it runs on
  // the phone.
  it.each<[string, RaceType, boolean, [RegExp, string][], string]>([
    ['not in the room', RaceType.BEACON, false, [[room, 'buttons.no'], [guests, 'buttons.continue']], 'DeviceRace'],
    ['without a view of the ceiling', RaceType.BEACON, false, [[room, 'buttons.yes'], [ceiling, 'buttons.no'], [guests, 'buttons.continue']], 'DeviceRace'],
    ['without a view, at its next race', RaceType.BEACON, true, [[ceiling, 'buttons.no'], [guests, 'buttons.continue']], 'DeviceRace'],
    ['below the window', RaceType.BEACON, true, [[ceiling, 'buttons.yes'], [guests, 'buttons.continue'], [lookUp, 'buttons.continue'], [launchSoon, 'buttons.continue']],
      'InstallationRaceInProgress'],
    ['below the window in a race of the phone', RaceType.BSHOW, true, [[ceiling, 'buttons.yes'], [guests, 'buttons.continue'], [launchSoon, 'buttons.continue']], 'DeviceRace'],
  ])('tells a party %s what it needs', async (_party, type, isInRoom, dialogs, next) => {
    holdClock();
    const { game, controller, races } = await open('Hub', {}, { resort: 'tollinWorld' });
    races.hasReceivedInstallationRaceMessage = true;
    races.scheduledRace = { id: 0, time: Date.now() + 50_000, type };
    controller.isInstallationFirstWayfindDialogConfirmed = isInRoom;
    game.state.start('PreRace');
    await reach(game, 'PreRace');
    await game.run(2000);
    for (const [text, answer] of dialogs) {
      // The dialog has to be in sight before its button is tapped, which also proves the order of
      // the dialogs. The two seconds after the tap bring in the next one.
      expect(listInSight(game)).toContainEqual(expect.stringMatching(text));
      await tapOn(game, answer, 2000);
    }
    // The race is 50 s away, and a party in range waits for it. For the others the held clock
    // stays where it is, so DeviceRace has to open without the countdown running out.
    if (controller.isInRangeOfInstallationPlayerConfirmed) vi.advanceTimersByTime(49_000);
    await reach(game, next);
  });

  it('gives way to the installation, which announces its own while the party waits', async () => {
    holdClock();
    const { game, controller, races } = await open('Hub', {}, { resort: 'tollinWorld' });
    races.hasReceivedInstallationRaceMessage = controller.isInRangeOfInstallationPlayerConfirmed = true;
    // A race of the phone, 30 s away, which the message of the installation will replace.
    races.scheduledRace = { id: 0, time: Date.now() + 30_000, type: RaceType.BSHOW };
    game.state.start('PreRace');
    await reach(game, 'PreRace');
    await game.run(2000);
    for (const text of [guests, launchSoon]) {
      expect(listInSight(game)).toContainEqual(expect.stringMatching(text));
      await tapOn(game, 'buttons.continue', 2000);
    }
    vi.advanceTimersByTime(1000);
    const shows = (...texts: string[]): boolean[] => texts.map((text) => onScreen(game, text) !== undefined);
    const caption = 'Watch the drovane above you to see the launch.';
    // One second of the 30 has gone. The caption belongs to a race of the installation and is
    // still absent.
    expect(shows('T-29', caption)).toEqual([true, false]);
    // Brings another race with its own id and time. The countdown must leave the old one and rise:
    // 58 s less the second that follows makes T-57.
    races.onRaceMessageReceived(new RaceIdMessage(4, Date.now() + 58_000));
    vi.advanceTimersByTime(1000);
    await game.run(2000);
    expect(shows('T-57', caption)).toEqual([true, true]);
    // The hint that a race of the phone leaves out now comes after all. The test doesn't answer
    // it, and the next screen opens nevertheless.
    expect(listInSight(game)).toContainEqual(expect.stringMatching(lookUp));
    vi.advanceTimersByTime(55_000);
    await reach(game, 'InstallationRaceInProgress');
    // The party goes on with the race that was announced, not with the one it began to wait for.
    expect(races.getIdOfScheduledRace()).toBe(4);
  });
});

describe('the race on the phone', () => {
  // Ships from the top of the screen to the bottom, that is from the first to the last. It sorts a
  // list of their indexes, so the ships themselves keep their order, on which the ids rest.
  const byPlace = (race: DeviceRaceState): number[] =>
    [...race.ships.keys()].sort((one, other) => race.ships[one].shipPosition.y - race.ships[other].shipPosition.y);

  it.each([[7, 3], [8, 2]])('%i gates bring the party to place %i, and the rockets end as the board shows', async (gates, place) => {
    // 30 base and 8 bonus parts make the 38 of the result; the pending one is left out there.
    const { game, races, controller } = await open('DeviceRace', { _shipBaseParts: 30, _shipPendingBaseParts: 1, _shipBonusParts: 8 });
    const race = game.state.current as DeviceRaceState;
    // Which ship is the party's depends on the race and on its parts, here with the pending one:
    // 30 + 1 + 8 = 39.
    const player = races.getShipIdForRace(0, 39);
    // It looks as in the hub; its rivals wear their colours, a third of them white.
    expect([player, 0].map((ship) => race.ships[ship].shipBody.tint)).toEqual([0xffffff, 0xde5c83]);
    const spawnGate = vi.spyOn(race, 'spawnGate');
    // The last gate has gone by.
    await game.run(53_200);
    expect(onScreen(game, 'race.race_in_progress')).toBeDefined();
    // Ten gates were sent and none is left on the screen. The brackets reach a member that isn't
    // public.
    expect([spawnGate.mock.calls.length, race['gates'].children.length]).toEqual([10, 0]);
    // Set after the last gate has gone, so that no real hit can change the number any more.
    race.numGatesHit = gates;
    await game.run(7100);
    // Takes out the shift of each ship's first child, so that the heights compare the places
    // alone.
    for (const ship of race.ships) ship.children[0].y = 0;
    const results = races.getRaceResults();
    // Sorting as text is enough here, as the places have one digit. The check proves that no place
    // is given twice or left out.
    expect(results.map(({ placement }) => placement).sort()).toEqual([1, 2, 3, 4, 5, 6, 7, 8]);
    // A placement in the results counts from 1, shipPlacement from 0: place 3 is stored as 2.
    expect([results[player], races.shipPlacement]).toEqual([{ placement: place, numShipParts: 38 }, place - 1]);
    expect(byPlace(race).map((ship) => results[ship].placement)).toEqual([1, 2, 3, 4, 5, 6, 7, 8]);
    const partsOfPlace = (wanted: number): number => results.find(({ placement }) => placement === wanted)!.numShipParts;
    expect([partsOfPlace(1), partsOfPlace(8) < 14]).toEqual([50, true]);
    expect(spawnGate).toHaveBeenCalledTimes(10);
    const { ships } = await reach<PostRacePlacementState>(game, 'PostRacePlacement');
    expect(controller.state.getMinigamePlays('DeviceRace')).toBe(1);
    // The score of this race is the number of gates hit, not the place.
    expect(controller.state.getMinigameScore('DeviceRace').currentScore).toBe(gates);
    expect(ships.filter(({ isPlayerShip }) => isPlayerShip).map(({ finishingPlace, totalParts }) => [finishingPlace, totalParts])).toEqual([[place, 38]]);
    // The board shows 40, one more than the 30 + 1 + 8 parts; in the same way 6 + 5 parts give
    // speed 12 at the installation.
    await game.run(8000);
    // The part that isn't fitted yet counts for the speed.
    expect(onScreen(game, '40')).toBeDefined();
  });

  it('ends with nobody behind the party who is faster, in all races and places', async () => {
    const { game, races, controller } = await open('DeviceRace');
    for (const { id } of raceConfig.races) {
      // Parts that lie exactly on a threshold are where the choice of places could slip by one.
      for (const parts of raceConfig.placingThresholds) {
        races.scheduledRace!.id = id;
        controller.state.shipBaseParts = parts;
        game.state.start('DeviceRace');
        // It follows on itself.
        await game.run(20);
        const race = await reach<DeviceRaceState>(game, 'DeviceRace');
        race.numGatesHit = 8;
        // Settles the places at once instead of running a whole race for each pair of script and
        // threshold.
        race['settlePlaces']();
        const speeds = [...races.getRaceResults()].sort((one, other) => one.placement - other.placement).map(({ numShipParts }) => numShipParts);
        // Index 0 is the winner, which fits shipPlacement. The loop below compares each rocket
        // with the one ahead and wants it strictly slower; two without parts in a row pass, as 0
        // is then compared with 1.
        expect(speeds[races.shipPlacement!]).toBe(parts);
        // Behind a rocket without parts there is nothing slower.
        for (const [ahead, speed] of speeds.slice(1).entries()) expect(speed).toBeLessThan(speeds[ahead] || 1);
      }
    }
  });

  it('lets the party steer within the screen, and counts each gate once', async () => {
    const { game } = await open('DeviceRace', {}, { pictures: true });
    const race = game.state.current as DeviceRaceState;
    const ship = race.ships[race.playerShipId];
    await game.run(2000);
    const { x } = ship;
    const { emitX, emitY } = race.particleEmitters[race.playerShipId];
    const flame = ship.children[0].children.find((part) => part instanceof Sprite && part.key === 'thruster-passive')!;
    // The particles have to start within the picture of the flame, wherever the ship stands.
    expect(flame.worldBounds.contains(emitX, emitY)).toBe(true);
    game.input.press(1, 250, 1700);
    await game.run(200);
    // 200 ms are 12 frames at sixty a second, and each moves the ship by 10.8, a hundredth of the
    // width: 129.6 to the left.
    expect(ship.x).toBeCloseTo(x - 12 * 10.8, 0);
    game.input.press(2, 830, 1700);
    const held = ship.x;
    await game.run(500);
    // With both arrows held the ship stands still.
    expect(ship.x).toBe(held);
    game.input.release(2, 830, 1700);
    // The thumb slides to the other arrow, which then looks pressed.
    game.input.move(1, 830, 1700);
    await game.run(3000);
    // Three seconds would carry it 180 × 10.8 = 1944, more than the whole width, so it has to stop
    // at its limit of 95 %, which is 1026. Frame 1 is the pressed arrow, frame 0 the idle one.
    expect([ship.x, race['leftButton'].frame, race['rightButton'].frame]).toEqual([1080 * 0.95, 0, 1]);
    game.input.release(1, 830, 1700);

    // Clears the gates under way, so that the one spawned next is the first child and no other can
    // be hit.
    race['gates'].destroyChildren();
    const { numGatesHit } = race;
    race.spawnGate();
    ship.x = race['gates'].children[0].worldBounds.centerX;
    await game.run(2100);
    // The ship stays in the gate's path while it goes by, yet the count rises by one.
    expect(race.numGatesHit).toBe(numGatesHit + 1);
  });
});

it('a race at the installation ends as its script says, and counts as one', async () => {
  const { game, races, controller } = await open('InstallationRaceInProgress', { _shipBaseParts: 6, _shipPendingBaseParts: 5 });
  expect(listInSight(game)).toEqual(expect.arrayContaining(['PINK ROCKET', 'SILVER TRAIL', '(Race Speed 12)']));
  await reach(game, 'PostRacePlacement', 70_000);
  // A script lists its ships in the order in which they finish, so the index of a ship plus 1 is
  // its place. With placings 2, 0, 1, ship 0 would come second.
  expect(races.getRaceResults().map(({ placement }) => placement)).toEqual(raceConfig.ships.map((_, ship) => raceConfig.races[0].placings.indexOf(ship) + 1));
  expect(controller.state.getMinigamePlays('DeviceRace')).toBe(1);
});

it('a race at the installation is over for a phone that was put away, too', async () => {
  holdClock();
  const { game } = await open('InstallationRaceInProgress');
  await game.run(3000);
  // The date leaps by ten minutes while the game has run for three seconds. The end has to follow
  // within two more, so it goes by the date and not by the time played.
  vi.setSystemTime(Date.now() + 10 * 60_000);
  await reach(game, 'PostRacePlacement', 2000);
});

// A step is the name of the installation, the plays, the score and the last part of the path. The
// race on the phone adds its own minigame and score; the one at the installation has a watch step
// instead.
it.each([
  ['on the phone', 'elmscarpResort', [
    ['SpaceRace', 1, undefined, 'racestarting'], ['SpaceRace', 1, undefined, 'interruption'], ['SpaceRace', 1, 8, 'minigame'],
    [undefined, 1, expect.any(Number), 'score'], ['SpaceRace', 1, 8, 'placing'], ['SpaceRace', 1, 8, 'result'],
  ]],
  ['at the installation', 'tollinWorld', [
    ['SpaceRace', 1, undefined, 'racestarting'], ['SpaceRace', 1, undefined, 'interruption'], ['SpaceRace', 1, 8, 'watch'],
    ['SpaceRace', 1, 8, 'placing'], ['SpaceRace', 1, 8, 'result'],
  ]],
])('the host is told of each step of a race %s', async (_where, resort, steps) => {
  holdClock();
  const { game, host, controller, races } = await open('Hub', {}, { resort });
  races.postRaceComplete();
  races.triggerDebugBeaconRace();
  races.beginRaceFlow();
  // Puts a training under way, so that the race has something to interrupt.
  controller.startGame('game_memory');
  // Drops what the hub has reported, so that the list begins with the race. It has to come before
  // PreRace starts.
  host.analyticsStateLog.mockClear();
  game.state.start('PreRace');
  await reach(game, 'PreRace');
  await game.run(2000);
  // What the training has earned.
  expect(onScreen(game, '2x Ship Upgrade')).toBeDefined();
  for (const answer of resort === 'tollinWorld' ? ['buttons.continue', 'buttons.yes', 'buttons.yes'] : ['buttons.continue', 'buttons.continue']) await tapOn(game, answer, 2200);
  // The red light goes with the word of the paused training.
  expect([onScreen(game, 'border-red'), onScreen(game, 'ZENTARO STARTING IN:')]).toEqual([undefined, expect.anything()]);
  // Moves both clocks in turn, so that the screen can follow each tick of the 25 seconds.
  for (let second = 0; second < 25; second++) {
    vi.advanceTimersByTime(1000);
    await game.run(100);
  }
  await reach(game, 'PostRacePlacement', 80_000);
  await game.run(8000);
  await tapOn(game, 'buttons.continue');
  await reach(game, 'PostRaceReview');
  // Keeps the reports that carry a number of plays; the others aren't steps of the race.
  const told = host.analyticsStateLog.mock.calls.filter(([, report]) => 'game.plays' in report);
  expect(told.map(([path, report]) => [report['installation.name'], report['game.plays'], report['game.score'], path.split('/').at(-1)])).toEqual(steps);
  const [, result] = host.analyticsActionObjectLog.mock.calls.find(([action]) => action === 'Installation_Result')!;
  expect(result['installation.trigger']).toBe(resort === 'tollinWorld' ? 1 : 0);
  // The interrupted training is over as well, and the end of the race has been noted.
  expect([controller.isInGame, races.timeOfLastRaceComplete !== undefined]).toEqual([false, true]);
});

it.each(['PreRace', 'DeviceRace', 'InstallationRaceInProgress', 'PostRacePlacement', 'PostRaceReview'])('the doors of %s open', async (state) => {
  const { game } = await open(state);
  await game.run(2500);
  const { doorL, doorR, doorClickBlocker } = game.state.current as SpaceBaseState;
  // The left door has gone out past the left edge and the right one past the right edge, and
  // nothing blocks the taps any more.
  expect([doorL!.right, doorR!.left, doorClickBlocker!.visible]).toEqual([0, game.width, false]);
});

describe('after the race', () => {
  // The board has four rows and starts one place above the party, held between the 1st and the
  // 5th. Placement 2 starts at index 1, the 2nd; placement 7 would start at 6 but is held at 4,
  // the 5th.
  it.each([
    [0, ['1st', '2nd', '3rd', '4th']], [1, ['1st', '2nd', '3rd', '4th']], [2, ['2nd', '3rd', '4th', '5th']],
    [5, ['5th', '6th', '7th', '8th']], [7, ['5th', '6th', '7th', '8th']],
  ])('shows the party of place %i among its neighbours', async (placement, rows) => {
    const opened = await open('Hub');
    const { game, races } = opened;
    races.shipPlacement = placement;
    game.state.start('PostRacePlacement');
    await reach(game, 'PostRacePlacement');
    await game.run(8000);
    expect(listInSight(game).filter((text) => /^\d(st|nd|rd|th)$/.test(text)).sort()).toEqual(rows);
    const heights = rows.map((row) => onScreen(game, row)!.worldBounds.y);
    // The rows stand in the order of their places from top to bottom.
    expect(heights).toEqual([...heights].sort((one, other) => one - other));
    // The screen leaves the placement as it was. The first three places, 0 to 2, get the picture
    // of the winners.
    expect([races.shipPlacement, onScreen(game, 'race-scoreboard-won') !== undefined]).toEqual([placement, placement < 3]);
    await tapOn(game, 'buttons.continue');
    await reach(game, 'PostRaceReview');
  });

  it.each([[0, 2, ['kovarraMaidenVoyage', 'kovarraLightspeed']], [7, 1, ['kovarraMaidenVoyage']]])(
    'place %i earns %i parts, which are stored at once', async (placement, parts, achievements) => {
      const { game, host, controller, races } = await open('Hub');
      const progress = vi.spyOn(controller.missionManager, 'addMissionPendingProgress');
      races.shipPlacement = placement;
      races.raceCompleted();
      // raceCompleted may save and grant by itself; clearing after it leaves what the review
      // screen does.
      host.gameStateSave.mockClear();
      host.grantAchievementToPlayers.mockClear();
      game.state.start('PostRaceReview');
      await reach(game, 'PostRaceReview');
      // Checked before any tap: the reward is saved when the screen opens, so a party that closes
      // the game without claiming still has it.
      expect(host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _shipPendingBaseParts: parts, _previousRacePlacement: placement });
      // Cuts off all up to the last hyphen, so kovarraTVQ-kovarraMaidenVoyage leaves
      // kovarraMaidenVoyage.
      expect(host.grantAchievementToPlayers.mock.calls.map(([id]) => String(id).replace(/.*-/, ''))).toEqual(achievements);
      const missions = [['PARTS_GATHERED', parts], ['RACE_PARTICIPATION', 1], ['RACE_WIN', 1]];
      // The win is last in the list, so the slice drops it for place 7. The order of the calls
      // counts too.
      expect(progress.mock.calls).toEqual(missions.slice(0, placement === 0 ? 3 : 2));
      await game.run(6000);
      expect((onScreen(game, 'race-crew') as RaceCrew).isCheering).toBe(placement < 3);
      await tapOn(game, 'buttons.claim');
      await reach(game, 'Hub');
      expect(races.getRaceState()).not.toBe(RaceState.RACE_FLOW_STARTED);
    });

  it.each([[0, false, 'Hub'], [2, true, 'Outro']])('pays place %i once when the game was closed before: merged %s', async (placement, _hasMerged, next) => {
    const { races, host } = await open('Hub');
    races.shipPlacement = placement;
    races.raceCompleted();
    // The save made when the race ended, before the reward was paid, becomes the start of a second
    // launch in a new session.
    const saved = { ...host.gameStateSave.mock.lastCall?.[1] as object, _sessionStarted: false, _hasMerged };
    const again = launchKovarra({ saved });
    await reach(again.game, 'PostRaceReview');
    await again.game.run(6000);
    expect(onScreen(again.game, placement ? '3rd' : '1st')).toBeDefined();
    const paid = again.host.gameStateSave.mock.lastCall?.[1];
    expect(paid).toMatchObject({ _previousRacePlacement: placement, _shipPendingBaseParts: placement ? 1 : 2 });
    // The mark of the open reward must leave the save together with the payment, or a further
    // launch would pay again.
    expect(paid).not.toHaveProperty('_unpaidRacePlacement');
    await tapOn(again.game, 'buttons.claim');
    await reach(again.game, next);
  });

  it('leads a party at the end of the second queue to the finale', async () => {
    const { game, host, controller } = await open('Hub', {}, { resort: 'tollinWorld' });
    // Set between the hub and the review: a merged party of the second queue that has had a race.
    // Its claim then leads to Outro instead of the hub.
    Object.assign(controller.state, { hasMerged: true, numRaces: 1, queueType: 1 });
    game.state.start('PostRaceReview');
    await reach(game, 'PostRaceReview');
    expect(host.grantAchievementToPlayers).toHaveBeenCalledWith('kovarraTVQ-kovarraMaidenVoyage', ['Ada', 'Bo'], true);
    await game.run(6000);
    await tapOn(game, 'buttons.claim');
    await reach(game, 'Outro');
  });
});
