/*
 * Plays the outro in a launched game, tapping from page to page as a party would. openOutro()
 * starts right in the state with the given save and party, and tapWhenThere() does the waiting and
 * tapping. The tests look at the roles dealt, the texts in sight, the reports sent, the saves made
 * through the host, and the way on to the race.
 */
import { expect, it, vi } from 'vitest';
import type { LaunchOptions } from 'corvail-common/testing/launch';
import { listInSight } from 'engine/onScreen';
import phrases from 'games/kovarra/assets/lang/strings.json';
import { LoadInstruction } from 'games/kovarra/component/outro/LoadInstruction';
import { dealRoles } from 'games/kovarra/component/outro/roles';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import type { OutroState } from 'games/kovarra/state/OutroState';
import type { PreRaceState } from 'games/kovarra/state/PreRaceState';
import { launchKovarra, onScreen, reach, tapOn, type Launch } from 'games/kovarra/testing';

const secondQueue = { resort: 'tollinWorld', saved: { _ftueCompleted: true, _queueType: 1 } };

async function openOutro(options: LaunchOptions): Promise<Launch> {
  const launched = launchKovarra({ state: 'Outro', ...options });
  await reach(launched.game, 'Outro');
  return launched;
}

/** Waits for the text, lets it arrive, and taps it. */
async function tapWhenThere({ game }: Launch, name: string): Promise<void> {
  // Counts game time in steps of 100 ms, and gives up after 15,100 ms without the text.
  for (let time = 0; !onScreen(game, name); time += 100) {
    if (time > 15_000) throw new Error(`${name} never came`);
    await game.run(100);
  }
  await game.run(600);
  await tapOn(game, name);
  // Gives the page time to go. The next one may have a button of the same name, and the old one
  // would be found in its stead.
  await game.run(900);
}

it('deals every role once before one comes again', () => {
  // The shuffle leaves the list as it is, so the order is fixed: with five roles, the sixth dealt
  // is the first again.
  const roles = dealRoles(6, { shuffle: (list) => list }).map(({ title }) => title);
  expect([new Set(roles.slice(0, 5)).size, roles.length, roles[5]]).toEqual([5, 6, roles[0]]);
});

it('gives each of six players a role, and asks a host again that doesn\'t close the game', async () => {
  const party = ['A', 'Bo', 'Cleo', 'Dan', 'Eve', 'A name that nobody could ever break'];
  // The promise of closeGame() stays open, as with a host that doesn't act on it.
  const launched = await openOutro({ party, saved: { _ftueCompleted: true }, host: { closeGame: () => new Promise(() => {}) } });
  const { game, host } = launched;
  expect(host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _hasMerged: true });
  const pages: string[] = [];
  // Two pages come before the six roles, so there are eight taps. What is noted is the page after
  // each tap: the roles come with taps 2 to 7, the last page with tap 8.
  for (let page = 0; page < 2 + party.length; page++) {
    await tapWhenThere(launched, 'buttons.next');
    await game.run(600);
    pages.push(listInSight(game).join(' ').replace(/\s+/g, ' '));
  }
  // Each is praised for its own.
  for (const role of ['pilot', 'engineer', 'commander', 'maintenance', 'navigator'] as const) {
    const [title, praise] = [phrases.outro[`role_${role}`], phrases.outro[`role_${role}_description`]];
    // Holds for an empty list too, so the next line makes sure that the role did turn up.
    expect(pages.filter((page) => page.includes(title)).every((page) => page.includes(praise))).toBe(true);
    expect(pages.some((page) => page.includes(title))).toBe(true);
  }
  await tapWhenThere(launched, 'buttons.quit');
  expect(GameController.Instance.state.ftueCompleted).toBe(false);
  expect(host.closeGame).toHaveBeenCalledTimes(1);
  // The second tap has to reach the host again, but must not save once more.
  const saves = host.gameStateSave.mock.calls.length;
  await game.run(2000);
  await tapOn(game, 'buttons.quit');
  await game.run(100);
  expect([host.closeGame.mock.calls.length, host.gameStateSave.mock.calls.length]).toEqual([2, saves]);
});

it.each([
  ['the first time', false],
  ['after a race that followed', true],
])('reports each page, and times each role by itself: %s', async (_, isBack) => {
  const launched = await openOutro({ party: ['Ada', 'Bo'], saved: { _ftueCompleted: true, _numRaces: 1, _hasMerged: isBack } });
  const told: unknown[][] = [];
  for (const method of ['trackState', 'trackAction', 'startTiming', 'endTiming'] as const) {
    // Only the values are noted, not the method, so the expected list below is about their order
    // and content.
    vi.spyOn(KVAnalyticsManager.Instance, method).mockImplementation(async (...values: unknown[]) => void told.push(values));
  }
  // Who has merged before doesn't get the page of Outro3, so there is one tap less: five, not six.
  for (let page = isBack ? 1 : 0; page < 6; page++) await tapWhenThere(launched, 'buttons.next');
  await tapWhenThere(launched, 'buttons.quit');
  const cutscene = (name: string): unknown[] => ['content/game/inqueue/outro/cutscene', `Outro${name}`, { cutscene: name }];
  const game = { 'game.name.mini': 'RoleAssignment' };
  const timing = 'Zentaro:Mini:RoleAssignment';
  const role = [['content/game/inqueue/minigame', 'RoleAssignmentGame', game], [timing, game], [timing, 'RoleAssignment', 'Game', '', game]];
  expect(told).toEqual([
    ...['MissionComplete', 'FastestShip', ...(isBack ? [] : ['ReadyForTakeOff'])].map(cutscene),
    ['content/game/inqueue/minigame/instructions', 'RoleAssignmentInstructions', game],
    ...role,
    ...role,
    ...(isBack ? [] : [['content/game/inqueue/outro/loadinstructions', 'LoadInstructions']]),
    ['Exit', 'Outro', 'Exit', ''],
    ['Zentaro', 'Zentaro', 'Game', ''],
  ]);
});

it.each([
  ['while the party watches', 3000],
  ['before the ring is there', 0],
])('offers the race once five minutes have passed: %s', async (_, watched) => {
  const launched = await openOutro(secondQueue);
  const { game, host } = launched;
  await tapWhenThere(launched, 'buttons.next');
  // Small steps, so that the loop ends soon after the timer has come, and before the ring where
  // nothing is watched.
  while (!onScreen(game, /T-5:00$/)) await game.run(20);
  await game.run(watched);
  const page = (game.state.current as OutroState).gameGroup!.children.find((child) => child instanceof LoadInstruction)!;
  expect(page.countGroup !== undefined).toBe(watched > 0);
  // Who just closes the app during the ride finds the race afterwards.
  expect(host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _hasMerged: true, _isSpaceRaceUnlocked: true });
  if (watched) {
    // Drops the saves made while the page was built, so that the order checked below is that of
    // this tap.
    host.gameStateSave.mockClear();
    await tapOn(game, 'quit-button');
    expect(host.closeGame).toHaveBeenCalledTimes(1);
    // With the time of boarding.
    expect(host.gameStateSave).toHaveBeenCalledBefore(host.closeGame);
    host.closeGame.mockClear();
  }
  // Holds the clock 400 ms before the wait is over, and the page has to offer the race at that
  // point.
  vi.spyOn(Date, 'now').mockReturnValue(page.startTimerTime + LoadInstruction.WAIT_FOR_CONTINUE_MS - 400);
  page.onTimeUpdate();
  await game.run(3000);
  expect([onScreen(game, 'buttons.quit'), page.countGroup?.exists ?? false]).toEqual([undefined, false]);
  expect(onScreen(game, 'You can complete your Zentaro now.')).toBeDefined();
  await tapOn(game, 'buttons.continue');
  const countdown = await reach<PreRaceState>(game, 'PreRace');
  expect(GameController.Instance.raceController.getTimeUntilScheduledRaceMS()).toBeLessThanOrEqual(0);
  await tapWhenThere(launched, 'buttons.continue');
  // Ends the countdown by hand, with no need to run through it.
  countdown.timeUntilRaceMs = 0;
  countdown.refreshCountdownTimer();
  await reach(game, 'DeviceRace');
  expect(host.closeGame).not.toHaveBeenCalled();
});
