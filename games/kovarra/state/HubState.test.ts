/*
 * Plays the hub through a launched game with simulated taps and passing time, and checks what the
 * party sees, what is saved, what the host is told and which screen follows. A test starts from a
 * saved state, waits for the hub, lets time run so that the arrival steps get on, and then taps or
 * raises an event. Race times are mostly steered with spies, so a case needn't wait for a
 * schedule. The delays belong to the cases: they place an event before, during or after an
 * animation.
 */
import { describe, expect, it, vi } from 'vitest';
import { tap } from 'engine/testingInput';
import { GameController } from 'games/kovarra/logic/GameController';
import { RaceState } from 'games/kovarra/logic/RaceController';
import type { HubState } from 'games/kovarra/state/HubState';
import { launchKovarra, onScreen, reach, tapOn, type Launch } from 'games/kovarra/testing';

/**
 * A party past its first-time steps. Without the flag for the code tutorial the hub would open
 * that tutorial on arrival and hold back the main button, so cases that aren't about it start from
 * here.
 */
const SEEN = { _ftueCompleted: true, _ftueCodeTutorial: true };
const MINUTE_MS = 60_000;

interface Visit extends Launch {
  hub: HubState;
  controller: GameController;
}

/**
 * Returns as soon as the hub is reached, while its arrival steps still run, so callers let time
 * pass before they tap. What is passed as saved takes the place of SEEN instead of adding to it,
 * which is why cases spread SEEN into their own object.
 */
async function visit(saved: object = SEEN, options: { resort?: string; height?: number; pictures?: boolean } = {}): Promise<Visit> {
  const launched = launchKovarra({ saved, ...options });
  const hub = await reach<HubState>(launched.game, 'Hub');
  return { ...launched, hub, controller: GameController.Instance };
}

/** How long it is until a race that the party may fly. */
function planRace({ controller }: Pick<Visit, 'controller'>, timeMs: number): void {
  // Calling this again in one test just changes the time: a spy on a method that is spied on
  // already is the same spy with a new return value. A negative time means that the race is
  // overdue.
  const { raceController } = controller;
  vi.spyOn(raceController, 'canShipParticipateInRace').mockReturnValue(true);
  vi.spyOn(raceController, 'getRaceState').mockReturnValue(RaceState.QUEUED_NOT_STARTED);
  vi.spyOn(raceController, 'getTimeUntilScheduledRaceMS').mockReturnValue(timeMs);
}

const actions = ({ host }: Launch): unknown[] => host.analyticsActionObjectLog.mock.calls.map(([action]) => action);
/**
 * With the common prefix cut off, the hub's report of an offer reads as hub. A list without that
 * entry therefore means that neither PLAY nor a race was offered.
 */
const states = ({ host }: Launch): unknown[] => host.analyticsStateLog.mock.calls.map(([path]) => String(path).replace('content/game/inqueue/', ''));
const lastSave = ({ host }: Launch): unknown => host.gameStateSave.mock.calls.at(-1)?.at(-1);

it('on a tablet, things on the sill keep their shape and MISSIONS leaves the rocket its crown', async () => {
  const { game, hub } = await visit({ ...SEEN, _shipBaseParts: 49, _shipBonusParts: 20 }, { height: 1440, pictures: true });
  await game.run(2000);
  // A low screen leaves the rocket less room, so its size must follow the height as well as the
  // width. The bounds are read after the fly-in; before it the rocket waits below the screen, and
  // the check would pass whatever its size.
  expect(hub.ship.worldBounds.top).toBeGreaterThan(hub.missionButton.bottom);
  const things = onScreen(game, 'hub-things')!.parent!.children;
  expect(things.map(({ scale }) => scale.x / scale.y)).toEqual(Array(7).fill(1));
});

describe('the first minute', () => {
  it('fits the parts, stores them before it celebrates, and sends the rocket off', async () => {
    const party = await visit({ ...SEEN, _shipPendingBaseParts: 2, _shipPendingBonusParts: 1 }, { pictures: true });
    const { game, hub, controller } = party;
    await game.run(2000);
    expect(onScreen(game, 'hub.play')).toBeUndefined();
    const isLit = (): boolean => hub.smallButtons.tint === 0xffffff;
    expect(isLit()).toBe(false);
    expect(hub.mainHubButton?.upgradeCounterText).toMatchObject({ visible: true, text: '3' });
    await tapOn(game, 'hub.upgrade', 700);
    const fitted = [[hub.levelDisplay.text, 0]];
    // Samples the rocket every 600 ms, about the time one part takes. The bonus count turns 1
    // while the speed still reads 3, and the last sample shows 4.
    for (let part = 0; part < 3; part++) {
      await game.run(600);
      fitted.push([hub.levelDisplay.text, controller.state.shipBonusParts]);
    }
    // The golden part comes last, since it may cover others. It is on the rocket before the speed says so.
    expect(fitted).toEqual([['1', 0], ['2', 0], ['3', 1], ['4', 1]]);
    expect([hub.ship.upgradeLayerLeft.frame, hub.ship.upgradeLayerRight.frame]).toEqual([1, 1]);
    expect([hub.shipUpgradeAnimation.visible, lastSave(party)]).toEqual([true, expect.objectContaining({ _shipBaseParts: 2, _shipBonusParts: 1 })]);
    await game.run(6000);
    expect([hub.shipUpgradeAnimation.visible, hub.gridBg.alpha, isLit()]).toEqual([false, 0, true]);
    // A second tap changes nothing.
    await tapOn(game, 'hub.play');
    await tapOn(game, 'hub.play', 700);
    expect(hub.shipGroup.bottom).toBeLessThan(1920);
    await reach(game, 'NarrativeBriefing');
    expect([controller.isInGame, controller.activeGameState]).toEqual([true, 'game_relay']);
    expect(actions(party)).toEqual(['Upgrade', 'StartGame']);
    expect(states(party).slice(0, 3)).toEqual(['hub/shipupgrade', 'hub/shipupgrade/animation', 'hub']);
  });

  it('keeps the parts for the next visit when a race comes first', async () => {
    const party = await visit({ ...SEEN, _shipPendingBaseParts: 2 });
    await party.game.run(2000);
    party.controller.raceController.transitionToRaceSignal.dispatch();
    await tapOn(party.game, 'hub.upgrade');
    await reach(party.game, 'PreRace');
    await party.game.run(3000);
    expect(lastSave(party)).toMatchObject({ _shipBaseParts: 0, _shipPendingBaseParts: 2 });
  });
});

describe('on arrival', () => {
  // Columns: what is saved on top of SEEN, the count of games at the last reminder, the time of
  // that reminder in ms, the interludes expected, and whether the end of the queue is due. With
  // -301000 the next reminder falls due at -301000 + 300000 = -1000, which has passed when the
  // clock starts at 0.
  it.each<[string, object, number, number, string[], boolean?]>([
    ['nothing', {}, 0, 0, []],
    ['the tutorial, once in a game', { _ftueCodeTutorial: false, _numGamePlays: 3 }, 0, 0, ['tutorial']],
    ['a reminder after a game without a code', { _numGamePlays: 1 }, 0, 0, ['reminder']],
    ['no second reminder for the same game', { _numGamePlays: 1 }, 1, 0, []],
    ['no reminder soon after a code', { _numGamePlays: 1, _shipBonusParts: 1 }, 0, 0, []],
    ['a reminder five minutes after the last', { _shipBonusParts: 1 }, 0, -301_000, ['reminder']],
    ['no reminder when all codes are found', { _shipBonusParts: 20 }, 0, -301_000, []],
    ['the question at the end of the queue before all else', { _ftueCodeTutorial: false }, 0, 0, ['question'], true],
  ])('%s', async (_, saved, playsAtLastReminder, lastReminderMs, expected, isAtEnd = false) => {
    const launched = launchKovarra({ saved: { ...SEEN, ...saved }, state: 'Hub' });
    const controller = GameController.Instance;
    // Set before the hub is reached, because building the screen fills in a missing reminder time
    // with the present. A 0 from the table becomes undefined for that purpose, so the five minutes
    // then count from the arrival.
    Object.assign(controller, { gamePlayCountAtLastCodeReminder: playsAtLastReminder, codeReminderTimer: lastReminderMs || undefined });
    vi.spyOn(controller, 'shouldShowExitReminder').mockReturnValue(isAtEnd);
    const hub = await reach<HubState>(launched.game, 'Hub');
    const shown: string[] = [];
    vi.spyOn(hub, 'showCodeTutorial').mockImplementation(async () => void shown.push('tutorial'));
    vi.spyOn(hub, 'showCodeReminder').mockImplementation(async () => void shown.push('reminder'));
    vi.spyOn(hub, 'showOutroConfirmation').mockImplementation(async () => void shown.push('question'));
    await launched.game.run(3000);
    expect(shown).toEqual(expected);
    expect(onScreen(launched.game, 'hub.play')).toBeDefined();
    if (expected.includes('reminder')) expect(controller.gamePlayCountAtLastCodeReminder).toBe(controller.state.numGamePlays);
  });

  it('stores that the tutorial has been read, for a party that closes the game right after it', async () => {
    const party = await visit({ _ftueCompleted: true }, { pictures: true });
    await party.game.run(4000);
    for (let page = 0; page < 4; page++) await tapOn(party.game, 'next-circle', 2000);
    expect(lastSave(party)).toMatchObject({ _ftueCodeTutorial: true });
  });

  it('offers nothing more once the party is on its way, to a race or to the finale', async () => {
    const racing = await visit();
    await racing.game.run(600);
    racing.controller.raceController.transitionToRaceSignal.dispatch();
    await reach(racing.game, 'PreRace');
    expect(states(racing).filter((name) => name === 'hub')).toEqual([]);

    const finishing = await visit();
    vi.spyOn(finishing.controller, 'shouldShowExitReminder').mockReturnValue(true);
    await finishing.game.run(2000);
    for (const answer of ['buttons.yes', 'buttons.yes']) await tapOn(finishing.game, answer, 2200);
    await reach(finishing.game, 'Outro');
    expect(states(finishing).filter((name) => name === 'hub')).toEqual([]);
  });

  it('asks a party that had closed the game at the end of the queue, and once though the host announces it again', async () => {
    const { game, raise } = await visit({ ...SEEN, _exitTriggered: true });
    await game.run(2500);
    // The question is open already, from the saved state. A second announcement has to join it, so
    // that one no is enough to close it and go on to PLAY.
    raise(OrblyAPI.gameEvents.GAME_EJECT);
    await game.run(700);
    await tapOn(game, 'buttons.no', 1500);
    expect(['buttons.no', 'hub.play'].map((name) => onScreen(game, name) !== undefined)).toEqual([false, true]);
  });

  it('lets a merged party race once, and then takes it to the finale', async () => {
    const party = await visit({ ...SEEN, _hasMerged: true });
    const { game, controller } = party;
    expect(controller.raceController.getRaceState()).toBe(RaceState.RACE_FLOW_STARTED);
    await reach(game, 'PreRace');
    expect(lastSave(party)).toMatchObject({ _hasMerged: true });
    // Takes the place of a race that has been flown. The hub reads this time to tell a merged
    // party's first pass, which goes to a race, from the next one, which goes to the finale.
    controller.raceController.timeOfLastRaceComplete = new Date();
    game.state.start('Hub');
    await reach(game, 'Outro');
  });
});

describe('the race', () => {
  it('takes the place of PLAY once its time has passed, unless the rocket is gone already', async () => {
    const party = await visit();
    const { game, hub } = party;
    await game.run(2000);
    // At exactly 0 the countdown shows and PLAY stays; a time below 0 brings the race.
    planRace(party, 0);
    await hub.raceTimerRefresh();
    expect([hub.isCountdownPanelShowing, hub.isShowingRaceButton]).toEqual([true, false]);
    planRace(party, -1);
    // Not awaited: once the refresh offers the race, its promise waits for a tap on the new
    // button, which comes further down.
    void hub.raceTimerRefresh();
    // Who meant PLAY doesn't begin a race.
    const place = hub.mainHubButton!.mainButton.worldPosition;
    // Two taps on the same spot, one as PLAY withdraws and one 350 ms later as the race button
    // comes in. Neither may count; the tap after another 700 ms does.
    tap(game, place);
    await game.run(350);
    tap(game, place);
    await game.run(700);
    await tapOn(game, 'hub.race');
    await reach(game, 'PreRace');
    expect(actions(party)).toEqual(['Installation_Trigger', 'Installation_Trigger', 'Installation_GameInterruption']);

    const other = await visit();
    await other.game.run(2000);
    await tapOn(other.game, 'hub.play', 100);
    planRace(other, -1);
    void other.hub.raceTimerRefresh();
    await other.game.run(600);
    expect(other.hub.isShowingRaceButton).toBe(false);
    await reach(other.game, 'NarrativeBriefing');
  });

  it('takes a party that has just pressed PLAY, whose minigame has not begun', async () => {
    const { game, controller } = await visit();
    await game.run(2000);
    await tapOn(game, 'hub.play', 200);
    // The takeoff lasts 750 ms and the tap was 200 ms ago, so the race comes before the hub has
    // told the controller to start a minigame.
    controller.raceController.transitionToRaceSignal.dispatch();
    await reach(game, 'PreRace');
    expect(controller.activeGameState).toBe('');
  });

  it('is offered at once when it is due, and counted down to when it is not', async () => {
    const launched = launchKovarra({ saved: SEEN });
    const hub = await reach<HubState>(launched.game, 'Hub');
    planRace({ controller: GameController.Instance }, -1);
    await launched.game.run(2500);
    expect([!!onScreen(launched.game, 'hub.race'), !!onScreen(launched.game, 'hub.play')]).toEqual([true, false]);
    // The text rounds to the nearest second: 499 ms give 0 and read NOW, 500 ms give 00:01, and
    // 59499 ms give 00:59. Minutes run on past 59, so 100 minutes read 100:00 and don't turn into
    // hours.
    for (const [time, text, fill] of [[499, 'NOW', '#52e8e5'], [500, '00:01', 'white'], [59_499, '00:59', 'white'], [100 * MINUTE_MS, '100:00', 'white']] as const) {
      planRace({ controller: GameController.Instance }, time);
      await hub.raceTimerRefresh();
      await launched.game.run(400);
      expect(onScreen(launched.game, text)).toMatchObject({ fill });
    }
    vi.mocked(GameController.Instance.raceController.canShipParticipateInRace).mockReturnValue(false);
    await hub.raceTimerRefresh();
    await launched.game.run(400);
    expect([hub.isCountdownPanelShowing, hub.countdownPanel.alpha]).toEqual([false, 0]);
  });
});

describe('leaving', () => {
  it.each([
    [['buttons.no'], ['Declare_No'], 'Hub'],
    [['buttons.yes', 'buttons.no'], ['Declare_Yes', 'Declare_No'], 'Hub'],
    [['buttons.yes', 'buttons.yes'], ['Declare_Yes', 'Declare_Yes'], 'Outro'],
  ])('at the end of the queue by %j', async (answers, reported, next) => {
    const party = await visit();
    await party.game.run(2000);
    party.raise(OrblyAPI.gameEvents.GAME_EJECT);
    await party.game.run(600);
    for (const answer of answers) await tapOn(party.game, answer, 2200);
    expect(actions(party)).toEqual(reported);
    await reach(party.game, next);
    expect(onScreen(party.game, 'buttons.yes')).toBeUndefined();
  });

  it.each<[string, object, string[], string[]]>([
    ['the tutorial', { ...SEEN, _ftueCodeTutorial: false }, [], ['next-circle', 'next-circle', 'next-circle', 'next-circle']],
    ['the reminder of the keycodes', { ...SEEN, _numGamePlays: 1 }, [], ['buttons.ok']],
    ['the question whether to quit', SEEN, ['quit-button'], ['buttons.back']],
  ])('at the end of the queue is asked over %s, which then goes on', async (_, saved, opening, answers) => {
    // Without its picture, the tutorial's page is as high as it is wide.
    const party = await visit(saved, { height: 3000 });
    const { game } = party;
    await game.run(3000);
    for (const name of opening) await tapOn(game, name, 700);
    party.raise(OrblyAPI.gameEvents.GAME_EJECT);
    // Announced twice while another dialog is open: one question appears, and a single no must
    // take it away and leave the dialog below waiting for its own answers.
    party.raise(OrblyAPI.gameEvents.GAME_EJECT);
    await game.run(600);
    await tapOn(game, 'buttons.no', 1200);
    expect(onScreen(game, 'buttons.yes')).toBeUndefined();
    for (const name of answers) await tapOn(game, name, 1500);
    await tapOn(game, 'hub.play');
    await reach(game, 'NarrativeBriefing');
  });

  it('at the end of the queue is not asked over a minigame', async () => {
    const party = await visit();
    const { game } = party;
    await game.run(2500);
    await tapOn(game, 'hub.play');
    await reach(game, 'NarrativeBriefing');
    party.host.analyticsStateLog.mockClear();
    party.raise(OrblyAPI.gameEvents.GAME_EJECT);
    await game.run(1000);
    expect([onScreen(game, 'buttons.yes'), states(party)]).toEqual([undefined, []]);
  });

  it.each([['buttons.back', 'Exit_Cancel', 0], ['buttons.quit', 'Exit_Confirm', 1]])('by the quit button and %s', async (answer, action, closings) => {
    const party = await visit();
    await party.game.run(2500);
    await tapOn(party.game, 'quit-button', 600);
    await tapOn(party.game, answer, 700);
    expect([actions(party), party.host.closeGame.mock.calls.length]).toEqual([['Exit', action], closings]);
    await tapOn(party.game, 'hub.play', 100);
    await reach(party.game, 'NarrativeBriefing');
  });

  it('warns of the stairs in the first queue of the second resort, before what is played walking', async () => {
    // The first pass: relay, asteroids, energy balls, docking, pipes, memory.
    const walking = [1, 2, 3, 4].map((place) => [0, place, true] as const);
    // Places count from 0 in the order above. In queue 0 the four middle minigames warn, while
    // relay at 0 and memory at 5 don't. Pipes, at 4, warns there but not in queue 1.
    for (const [queueType, place, warns] of [...walking, [0, 0, false], [0, 5, false], [1, 4, false]] as const) {
      const { game } = await visit({ ...SEEN, _queueType: queueType, _progressThroughGameOrder: place }, { resort: 'tollinWorld' });
      await game.run(2000);
      // Whoever has chosen can't choose otherwise while the rocket leaves.
      await tapOn(game, 'hub.play');
      // This tap has to be lost, since the hub's buttons ignore input from the takeoff on. The
      // 2300 ms then cover the takeoff and the dialog that may follow it.
      await tapOn(game, 'code-button', 2300);
      expect(!!onScreen(game, 'When Playing Zentaro')).toBe(warns);
      if (warns) await tapOn(game, 'buttons.continue');
      await reach(game, 'NarrativeBriefing');
    }
  });
});

describe('missions', () => {
  // Without their files, the cards are as high as they are wide.
  const height = 4500;
  // Progress is what has been credited before; pendingProgress is what was earned since and is
  // credited at the next visit to the hub.
  const mission = (id: number, progress: number, pendingProgress: number): object => ({ id, progress, pendingProgress, isActive: true, hasBeenCompleted: false });

  it('are credited one after the other, paid, replaced and stored', async () => {
    const party = await visit({ ...SEEN, _missionProgressData: [mission(0, 0, 5), mission(1, 2, 1)] }, { height });
    const { game, hub, controller } = party;
    await game.run(4500);
    const [first, second] = hub.missionDialog.missionPanels;
    // The first mission has been credited, and its bar stops at full despite 5 pending steps. The
    // second still shows its earlier 2 of 3, or 0.67, because its pending step waits until the
    // first has been paid.
    expect([first.bar.fill.width / first.bar.back.width, second.bar.fill.width / second.bar.back.width].map((share) => share.toFixed(2))).toEqual(['1.00', '0.67']);
    expect(controller.state.shipPendingBaseParts).toBe(0);
    await tapOn(game, 'buttons.continue', 5500);
    // Payment follows the tap, not the full bar: the first mission gives one part, and the second,
    // after the next tap, unlocks the race instead of giving another part.
    expect([controller.state.shipPendingBaseParts, !!controller.state.isSpaceRaceUnlocked]).toEqual([1, false]);
    await tapOn(game, 'buttons.continue', 3000);
    expect(controller.state.isSpaceRaceUnlocked).toBe(true);
    expect([first, second].map((panel) => panel.getMission()?.id)).toEqual([2, 3]);
    expect(onScreen(game, 'AWAITING MISSION')).toBeUndefined();
    await tapOn(game, 'buttons.home', 100);
    expect(lastSave(party)).toMatchObject({ _isSpaceRaceUnlocked: true, _shipPendingBaseParts: 1 });
    await game.run(2000);
    expect(onScreen(game, 'hub.upgrade')).toBeDefined();
  });

  it('are paid once, later, when a race takes the party away from the celebration', async () => {
    const { game, controller } = await visit({ ...SEEN, _missionProgressData: [mission(0, 0, 2), mission(1, 0, 0)] }, { height });
    await game.run(4500);
    expect(onScreen(game, 'mission.mission_complete_2')).toBeDefined();
    controller.raceController.transitionToRaceSignal.dispatch();
    await reach(game, 'PreRace');
    expect(controller.state.shipPendingBaseParts).toBe(0);
    controller.addPendingShipParts(1);
    game.state.start('Hub');
    await reach(game, 'Hub');
    await game.run(4500);
    await tapOn(game, 'buttons.continue', 2000);
    // One part was added by hand and one comes from the mission; a 3 would mean that it was paid
    // twice. Mission 2 has taken the place of mission 0, and mission 1, without progress, stays.
    expect([controller.state.shipPendingBaseParts, controller.missionManager.getActiveMissions().map(({ id }) => id)]).toEqual([2, [1, 2]]);
  });

  it('open and close as often as the party likes', async () => {
    const { game, hub } = await visit(SEEN, { height });
    await game.run(2500);
    for (let opening = 0; opening < 2; opening++) {
      await tapOn(game, 'hub.missions', 1200);
      expect(hub.missionDialog.visible).toBe(true);
      await tapOn(game, 'buttons.home', 800);
      expect(hub.missionDialog.visible).toBe(false);
    }
    await tapOn(game, 'hub.code');
    await reach(game, 'Redeem Code');
  });
});
