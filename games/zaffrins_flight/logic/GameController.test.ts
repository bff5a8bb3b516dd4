/*
 * Launches the book against a mocked host and checks what GameController makes of the host's
 * answers, refusals and silence. openBook takes the saved record, files, seed and host overrides
 * of a case, and once it completes the tests read the shared controller, its save state and the
 * analytics data, or the calls that the host mocks recorded. Later tests act on the running
 * controller: choosing an entrance, starting the next ride, passing the turn. Some launch twice,
 * to see what a saved record brings back.
 */
import { describe, expect, it, vi } from 'vitest';
import { Park } from 'corvail-common/enum/Park';
import type { HostBridge } from 'corvail-common/orbly/OrblyAPI';
import { Queue } from 'games/zaffrins_flight/enum/Queue';
import { Game } from 'games/zaffrins_flight/Game';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';
import { openBook, type LaunchOptions } from 'games/zaffrins_flight/testing';

/**
 * A function rather than a ready promise, so that the rejection comes into being only when the
 * host is asked and has someone to handle it.
 */
const refuse = () => Promise.reject(new Error('no'));
/**
 * Never settles, so only a time limit on the asking side can get past it.
 */
const keepSilent = () => new Promise<never>(() => {});
const names = () => GameController.Instance.players.map(({ name }) => name);

describe('the start', () => {
  it.each<[string, LaunchOptions, string, string]>([
    ['the host names', { resort: Park.TVQ }, Park.TVQ, 'tvq'],
    ['the config names, when the host knows none', { resort: 'elsewhere', files: { 'config.json': `{"park":"${Park.TVQ}"}` } }, Park.TVQ, 'tvq'],
    ['counts otherwise', { resort: 'elsewhere' }, Park.EMX, 'emx'],
  ])('runs at the resort that %s', async (_case, options, park, prefix) => {
    const { host } = await openBook(options);
    expect([ZaffrinConfig.Instance.park, GameController.Instance.parkPrefix]).toEqual([park, prefix]);
    // GAME_EJECT is subscribed to exactly once at TVQ and not at all at EMX.
    const events = host.subscribeToEvent.mock.calls.filter(([event]) => event === OrblyAPI.gameEvents.GAME_EJECT);
    expect(events).toHaveLength(park === Park.TVQ ? 1 : 0);
    const name = prefix.toUpperCase();
    expect(FKAnalyticsManager.Instance.baseData).toMatchObject({ 'park.name': name, 'land.name': park === Park.TVQ ? 'QH' : 'EZ' });
    // The prefix was put together in init from the resort in capitals: 'tvq' gives
    // zaffrinsFlightTVQ before the hyphen.
    await GameController.Instance.achievementManager.onMergeReached();
    expect(host.grantAchievementToPlayers.mock.lastCall?.[0]).toBe(`zaffrinsFlight${name}-zaffrinReadyToFly`);
  });

  it.each<[string, Partial<HostBridge>, string[]]>([
    ['a party', {}, ['Ada', 'Bo']],
    ['an empty party', { openPlayerManagement: async () => ({ players: [] }) }, ['Player 1', 'Player 2']],
    ['a refusal', { openPlayerManagement: refuse }, ['Player 1', 'Player 2']],
  ])('has players, whatever the host answers: %s', async (_case, host, expected) => {
    await openBook({ host });
    expect(names()).toEqual(expected);
  });

  it('leads to the same activities whenever the seed is the same', async () => {
    const chosen = new Map<number, number>();
    // On the first pass a seed has no entry and is compared with its own result. The real check
    // comes on the second pass, when seeds 1 to 4 return.
    for (const seed of [1, 2, 3, 4, 1, 2, 3, 4]) {
      await openBook({ seed, saved: { _hasSeenIntro: true, _hasSeenIntroSet: true, _selectedQueueType: Queue.PRIMARY } });
      const { currentSetID } = GameController.Instance.state;
      expect(currentSetID).toBe(chosen.get(seed) ?? currentSetID);
      chosen.set(seed, currentSetID);
    }
    // Without this, a book that ignored the seed and took the same set each time would pass.
    expect(new Set(chosen.values()).size).toBeGreaterThan(1);
  });

  it('remembers who played when a game was left in its middle', async () => {
    await openBook({ saved: { _hasSeenIntro: true, _sessionStarted: true, _playerNames: ['Cleo'] } });
    const { previousSessionPlayerNames, state } = GameController.Instance;
    // getPlayers copies the saved names before it empties that same array for the new party.
    // Without the copy, Cleo would be lost here too.
    expect([previousSessionPlayerNames, state.playerNames]).toEqual([['Cleo'], ['Ada', 'Bo']]);
  });

  it('takes the stored game where the launch result is missing, and never writes over one that it could not read', async () => {
    const state = { _hasSeenIntro: true, _selectedQueueType: Queue.SECONDARY, _numVisits: 4 };
    const read = await openBook({ host: { gameInit: refuse, gameStateRead: async () => ({ state, status: '', created: '', updated: '' }) } });
    expect(GameController.Instance.state.numVisits).toBe(4);
    expect(read.host.gameStateSave).toHaveBeenCalled();

    // The party still answers, so getPlayers calls state.save() as usual; the host must see
    // nothing of it, or an empty record would replace the stored one.
    const unread = await openBook({ host: { gameInit: refuse, gameStateRead: refuse } });
    expect(unread.host.gameStateSave).not.toHaveBeenCalled();
  });

  it('counts the play time on from the last launch', async () => {
    // Has to come before the launch, because init starts the counting. Only setInterval is faked,
    // so other timers keep running during openBook.
    vi.useFakeTimers({ toFake: ['setInterval'] });
    await openBook({ saved: { _hasSeenIntro: true, _sessionPlayTime: 40 } });
    vi.advanceTimersByTime(3000);
    expect(GameController.Instance.state.sessionPlayTime).toBe(43);
    vi.useRealTimers();
  });

  it('reports the posted wait, however late the host names it', async () => {
    // Does nothing until the host is asked; then the promise's resolve takes its place. If nobody
    // asked, the call below would have no effect and the test would fail.
    let answer = (_wait: { waitTime: number }): void => {};
    const { game } = await openBook({ host: { locationWaitTimeRead: () => new Promise((resolve) => (answer = resolve)) } });
    await game.run(30_000);
    answer({ waitTime: 45 });
    await game.run(100);
    expect(FKAnalyticsManager.Instance.baseData['attraction.estimatedWaitTime']).toBe(45);
  });

  it('gets by without a host within half a minute', async () => {
    // These are waited for one after another during init, so their time limits add up and the sum
    // has to stay below the bound.
    const silent: Partial<HostBridge> = { gameInit: keepSilent, gameStateRead: keepSilent, openPlayerManagement: keepSilent };
    const { game } = await openBook({ host: silent });
    expect(game.time.now).toBeLessThan(28_000);
    expect(names()).toEqual(['Player 1', 'Player 2']);
  });
});

it.each([
  [Queue.PRIMARY, FKAnalyticsManager.QUEUE_A, 'emx-ez-zaffrin-lantern-queue'],
  [Queue.SECONDARY, FKAnalyticsManager.QUEUE_B, 'emx-ez-zaffrin-lantern-ada'],
])('entrance %s counts in the reports and for the lantern, now and after the next launch', async (queue, line, effect) => {
  const { host } = await openBook();
  GameController.Instance.setSelectedQueueType(queue);
  // Sends a report and reads the line type from the newest logged call, so it checks what goes out
  // and not just a field of the manager.
  const facts = () => {
    FKAnalyticsManager.Instance.trackState('path', 'id');
    const report = vi.mocked(OrblyAPI.analyticsStateLog).mock.calls.at(-1)?.[1];
    return [(report as Record<string, unknown>)['line.type'], GameController.Instance.showEffectController.defaultShowEffectName];
  };
  expect(facts()).toEqual([line, effect]);
  // The round trip through JSON leaves only what a stored record can hold and cuts every tie to
  // the live state. The last save must already contain the chosen entrance.
  const saved = JSON.parse(JSON.stringify(host.gameStateSave.mock.calls.at(-1)?.[1])) as object;
  await openBook({ saved });
  // Nobody chose an entrance on this launch: init applied the one from the record.
  expect(facts()).toEqual([line, effect]);
});

it('keeps for the next ride only what belongs to the party', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const saved = {
    _hasSeenIntro: true, _hasSeenIntroSet: true, _selectedQueueType: Queue.PRIMARY, _currentSetID: 9, _currentActivityIndex: 1, _numVisits: 2,
    _numberOfHappyThoughtsCreated: 12, _selectedTrinkets: ['x'], _setViews: { 1: 3, 9: 2 },
  };
  await openBook({ saved });
  const { state } = GameController.Instance;
  await GameController.Instance.recycleState();
  // It must be the same object, because the analytics manager holds a reference to it and would go
  // on reporting the old ride from a replaced one.
  expect(GameController.Instance.state).toBe(state);
  // Set 1 keeps its 3 views as an introduction, while the 2 views of set 9 are dropped with
  // everything else that recycleState doesn't pass to parse.
  expect([state.numVisits, state.numberOfHappyThoughtsCreated, state.getSetViews(1), state.playerNames]).toEqual([2, 12, 3, ['Ada', 'Bo']]);
  expect([state.hasSeenIntro, state.selectedQueueType, state.selectedTrinkets, state.getSetViews(9)]).toEqual([false, undefined, [], 0]);
  vi.useRealTimers();
});

it('gives everyone a turn', async () => {
  await openBook();
  const controller = GameController.Instance;
  const first = controller.getCurrentPlayer();
  controller.passPlayer();
  // With Ada and Bo the counter goes from 0 to 1, and the next pass gives (1 + 1) % 2 = 0, the
  // first player again.
  expect(controller.getCurrentPlayer()).not.toBe(first);
  controller.passPlayer();
  expect(controller.getCurrentPlayer()).toBe(first);
});

// Large and small come from 45 and 20 by one factor: 121.5 / 45 = 54 / 20 = 2.7 at a width of
// 1080, and 1.875 at 750. The squarer 1536 by 2048 gets only 2.56, so its texts are smaller than
// at 1080 although the screen is wider.
it.each([[1080, 1920, 121.5, 54], [1536, 2048, 115.2, 51.2], [750, 1334, 84.375, 37.5]])('sizes texts for %i by %i', (width, height, large, small) => {
  // A separate controller will do, as the sizes end up in static fields of Game.
  new GameController().calculateDefaultTextSizes(width, height);
  expect(Game.FONT_SIZE_LARGE).toBeCloseTo(large);
  expect(Game.FONT_SIZE_SMALL).toBeCloseTo(small);
});
