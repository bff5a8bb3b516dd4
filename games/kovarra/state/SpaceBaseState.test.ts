/*
 * Checks what a screen does when a race is announced, when its doors move and when it ends, by
 * running small screens in a real game loop. Each test seats a party, opens a screen with `open`,
 * and lets game time pass with `game.run` or `reach`. Races are announced by hand through the
 * controller's signal, so a test decides at which moment of a screen's life the request arrives.
 */
import { describe, expect, it, vi } from 'vitest';
import { tap } from 'engine/testingInput';
import type { State } from 'engine/State';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { SpaceGameBaseState } from 'games/kovarra/state/SpaceGameBaseState';
import { onScreen, reach, seatParty, type Party } from 'games/kovarra/testing';

/**
 * Takes the place of the countdown screen and starts as that one does, with the doors shut and no
 * fade.
 */
class RaceScreen extends SpaceBaseState {
  override init(): void {
    super.init(true, false);
  }
}

/**
 * Writes down both hooks in the order they are called: `'stopped'` when the game ends, then
 * whether the score was posted for an interrupted game.
 */
class Pipes extends SpaceGameBaseState {
  readonly ends: unknown[] = [];

  override onEndGame(): void {
    this.ends.push('stopped');
  }

  override postScore(isInterrupted: boolean): void {
    this.ends.push(isInterrupted);
  }
}

/** The current screen hears of a race, as it does every second while one is due. */
const announceRace = ({ controller }: Party): void => controller.raceController.transitionToRaceSignal.dispatch();

/**
 * The countdown screen and the hub are registered too, because the screens under test move on to
 * them by key.
 */
async function open<Screen extends State>(party: Party, key: string, ScreenClass: new () => Screen): Promise<Screen> {
  for (const [other, Other] of [['PreRace', RaceScreen], ['Hub', SpaceBaseState], [key, ScreenClass]] as const) party.game.state.add(other, Other);
  party.game.state.start(key);
  return reach<Screen>(party.game, key);
}

describe('a race', () => {
  it('shuts the doors, which open on the race, and is reported once', async () => {
    // Two plays on record, so the reports below must name the coming race as the third.
    const party = await seatParty({ _minigamePlays: { DeviceRace: 2 } });
    const { game, host, table, controller } = party;
    await open(party, 'game_pipes', SpaceBaseState);
    const shake = vi.spyOn(game.camera, 'shake');
    const begin = vi.spyOn(controller.raceController, 'beginRaceFlow');
    announceRace(party);
    // Half of the 1000 ms that the doors take. The second announcement falls into the slide and
    // must change nothing.
    await game.run(500);
    announceRace(party);
    const { doorL, doorR } = game.state.current as SpaceBaseState;
    // The doors mirror each other: whatever the left one has covered, the right one has too, so
    // the two edges add up to the width of 1080.
    expect([doorL!.right > 0, doorL!.right < 540, doorL!.right + doorR!.left]).toEqual([true, true, 1080]);
    // Now 1100 ms in: the slide is over, but the 200 ms of shaking are not, so the old screen is
    // still there to be measured.
    await game.run(600);
    expect([doorL!.left, doorL!.right, doorR!.left, doorR!.right].map(Math.round)).toEqual([0, 540, 540, 1080]);
    expect(shake).toHaveBeenCalledWith(0.005, 200);
    const race = await reach<SpaceBaseState>(game, 'PreRace');
    expect([race.doorL!.right, race.doorR!.left]).toEqual([540, 540]);
    expect(begin).toHaveBeenCalledTimes(1);
    expect(host.analyticsActionObjectLog.mock.calls).toEqual([
      ['Installation_Trigger', expect.objectContaining({ 'installation.name': 'SpaceRace', 'game.plays': 3 })],
      ['Installation_GameInterruption', expect.objectContaining({ 'game.name.mini': 'Navigator', 'game.plays': 3 })],
    ]);
    expect(table.isShutdown).toBe(true);
  });

  it('waits for a screen that is still loading', async () => {
    const party = await seatParty();
    const begin = vi.spyOn(party.controller.raceController, 'beginRaceFlow');
    const pipes = await open(party, 'game_pipes', class extends Pipes {
      override preload(): void {
        super.preload();
        // The doors aren't built until `create`, and a screen without them turns the race down and
        // keeps listening.
        announceRace(party);
      }
    });
    expect([begin.mock.calls.length, pipes.ends]).toEqual([0, []]);
    announceRace(party);
    // Checked without letting any time pass: the minigame has to be stopped and posted as
    // interrupted before the doors begin to move.
    expect([begin.mock.calls.length, pipes.ends]).toEqual([1, ['stopped', true]]);
    await reach(party.game, 'PreRace');
  });

  it('is all that comes next, once a screen has taken it', async () => {
    const party = await seatParty();
    const screen = await open(party, 'Table 2', SpaceBaseState);
    announceRace(party);
    expect(screen.isLeavingForRace).toBe(true);
    screen.startState('Hub');
    void screen.fadeToState('Hub');
    // Shorter than the doors need, so the old screen must still be current. Had either request for
    // the hub gone through, the key would have changed.
    await party.game.run(600);
    expect(party.game.state.currentKey).toBe('Table 2');
    await reach(party.game, 'PreRace', 1500);
  });

  it('is left to the next screen by one that is on its way out', async () => {
    const party = await seatParty();
    const screen = await open(party, 'Table 2', SpaceBaseState);
    const begin = vi.spyOn(party.controller.raceController, 'beginRaceFlow');
    // The fade marks the screen as leaving at once, so the announcement right after it is passed
    // over and the hub takes the next one.
    void screen.fadeToState('Hub');
    announceRace(party);
    await reach(party.game, 'Hub');
    expect(begin).not.toHaveBeenCalled();
    announceRace(party);
    await reach(party.game, 'PreRace');
  });
});

it('takes no press behind doors that move or are shut', async () => {
  const party = await seatParty();
  const { game } = party;
  const race = await open(party, 'Race', RaceScreen);
  const pressed = vi.fn();
  const plate = race.make.graphics();
  plate.beginFill(0xffffff);
  // Covers the whole screen, so a tap that gets past the doors is sure to hit it.
  plate.rect(0, 0, 1080, 1920);
  plate.inputEnabled = true;
  plate.events.onPress.add(pressed);
  race.add.existing(plate);
  tap(game, { x: 540, y: 900 });
  const opening = race.openDoors();
  // At 900 of 1000 ms the doors are almost open, yet presses stay blocked until the slide has
  // finished.
  await game.run(900);
  tap(game, { x: 540, y: 900 });
  expect(pressed).not.toHaveBeenCalled();
  await game.run(200);
  await opening;
  tap(game, { x: 540, y: 900 });
  expect(pressed).toHaveBeenCalledTimes(1);
});

it('posts a minigame\'s score once, whatever ends it', async () => {
  const party = await seatParty();
  const pipes = await open(party, 'game_pipes', Pipes);
  // Raised here to show that the next screen goes back to a single pointer.
  party.game.input.maxPointers = 4;
  pipes.endGame();
  // Neither a second end nor the race may post again, so the only entry is the first one, as not
  // interrupted.
  pipes.endGame(true);
  announceRace(party);
  expect(pipes.ends).toEqual(['stopped', false]);
  await reach(party.game, 'PreRace');
  expect(party.game.input.maxPointers).toBe(1);
  party.game.state.start('game_pipes');
  await reach(party.game, 'game_pipes');
  party.game.state.start('Hub');
  await reach(party.game, 'Hub');
  expect(pipes.ends).toEqual(['stopped', false]);
});

it('saves when a screen ends, even one that fails to', async () => {
  class Broken extends SpaceBaseState {
    override shutdown(): void {
      // The save hangs on the shutdown signal and not on this method, so it must happen even when
      // the method throws.
      throw new Error('half built');
    }
  }
  const party = await seatParty();
  await open(party, 'Broken', Broken);
  // Forgets earlier saves, so that the one counted below belongs to the end of this screen.
  party.host.gameStateSave.mockClear();
  party.state.ftueCompleted = true;
  party.game.state.start('Hub');
  await reach(party.game, 'Hub');
  expect(party.host.gameStateSave).toHaveBeenCalledTimes(1);
  expect(party.host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _ftueCompleted: true });
});

it.each([false, true])('shows its key on request: %s', async (showStateNames) => {
  const party = await seatParty();
  // Set before the screen opens, since `create` reads it just once. The configuration is shared,
  // so each run sets its own value.
  KovarraConfig.Instance.showStateNames = showStateNames;
  await open(party, 'Redeem Code', SpaceBaseState);
  expect(onScreen(party.game, 'Redeem Code') !== undefined).toBe(showStateNames);
});
