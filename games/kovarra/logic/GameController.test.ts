/*
 * Exercises the controller's party, record, minigame order, scoring and rocket parts against a
 * simulated host. The launch, mending and queue-end tests call `launchKovarra` first, then take
 * the instance and await `init`, because the controller reads its configuration while it is
 * constructed. The others get a controller from `seatParty`, mostly with a prepared record.
 * Records are written with the underscored field names in which they are stored, while
 * expectations mix the live getters with the second argument of the latest `gameStateSave`. Most
 * tables give the input first and the expected outcome last.
 */
import { describe, expect, it, vi } from 'vitest';
import { Random } from 'engine/Random';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { launchKovarra, seatParty } from 'games/kovarra/testing';

/**
 * Spelled out instead of read from the controller, so a changed order of `MINIGAMES` fails the
 * progression test. The score tests also store it as a ready order.
 */
const FIRST_PASS = ['game_relay', 'game_asteroids', 'game_energy_balls', 'game_docking', 'game_pipes', 'game_memory'];
/**
 * A function, so each host call gets its own rejection at the moment it is made. `Promise<never>`
 * lets it stand in for calls with different results.
 */
const refuse = (): Promise<never> => Promise.reject(new Error('no'));

describe('a launch', () => {
  const saved = { _numVisits: 3, _players: [{ name: 'Ada', type: '', identifier: 'a' }, { name: 'Bo', type: '', identifier: 'b' }] };

  // The columns after the options are the names that play, whether they count as a new party, the
  // names kept in the record, and the visits. Placeholders play but never replace stored names:
  // with an empty party, Player 1 and Player 2 play while Ada and Bo stay recorded. In the last
  // row the record can't be read, so there are no earlier names to compare and the answer is
  // false.
  it.each([
    ['the party of last time', {}, ['Ada', 'Bo'], false, 'Ada,Bo', 3],
    ['the same players in another order', { party: ['Bo', 'Ada'] }, ['Bo', 'Ada'], true, 'Bo,Ada', 3],
    ['a single player', { party: ['Ada'] }, ['Ada'], true, 'Ada', 3],
    ['a host that names nobody', { party: [] }, ['Player 1', 'Player 2'], true, 'Ada,Bo', 3],
    ['a host that refuses the party', { host: { openPlayerManagement: refuse } }, ['Player 1', 'Player 2'], true, 'Ada,Bo', 3],
    ['a host that names players who are none', { host: { openPlayerManagement: async () => ({ players: JSON.parse('[null]') }) } }, ['Player 1', 'Player 2'], true, 'Ada,Bo', 3],
    ['a player without a name', { host: { openPlayerManagement: async () => ({ players: JSON.parse('[{"name":"Ada"},{"name":null}]') }) } }, ['Ada', 'Player 2'], true, 'Ada,Player 2', 3],
    ['a host that gives no launch result', { host: { gameInit: refuse, gameStateRead: refuse } }, ['Ada', 'Bo'], false, 'Ada,Bo', 0],
  ])('copes with %s', async (_, options, names, isNew, stored, visits) => {
    launchKovarra({ saved, ...options });
    const controller = GameController.Instance;
    await controller.init();
    expect(controller.players.map(({ name }) => name)).toEqual(names);
    expect(controller.isPlayingWithNewParty()).toBe(isNew);
    // Played and stored names are checked apart because they differ whenever the host names nobody
    // usable.
    expect([controller.state.players.map(({ name }) => name).join(), controller.state.numVisits]).toEqual([stored, visits]);
  });

  // An unknown resort ends up with the same code and land as `elmscarpResort`. Queue types 0 and 1
  // become lines A and B, and an absent one becomes N/A.
  it.each([
    ['tollinWorld', 'tvq', 'QH', 0, 'A'],
    ['tollinWorld', 'tvq', 'QH', 1, 'B'],
    ['elmscarpResort', 'emx', 'EZ', undefined, 'N/A'],
    ['the moon', 'emx', 'EZ', undefined, 'N/A'],
  ])('reports %s', async (resort, code, land, _queueType, line) => {
    launchKovarra({ resort, saved: { _queueType }, host: { locationWaitTimeRead: async () => ({ waitTime: 35 }) } });
    const controller = GameController.Instance;
    await controller.init();
    // `init` doesn't wait for the posted wait time, so the 35 minutes may reach the base data only
    // after `init` has completed.
    await vi.waitFor(() => expect(KVAnalyticsManager.Instance.baseData).toMatchObject({
      'park.name': code.toUpperCase(), 'land.name': land, 'line.type': line, 'attraction.estimatedWaitTime': 35, 'party.size': 2, 'primary.player': 1,
    }));
    expect(controller.parkPrefix).toBe(code);
  });

  it('counts the play time on from the last launch', async () => {
    // Faked before `init`, which starts the counting. Only the interval is replaced, so other
    // timers run on as usual.
    vi.useFakeTimers({ toFake: ['setInterval'] });
    launchKovarra({ saved: { _sessionPlayTime: 40 } });
    const controller = GameController.Instance;
    await controller.init();
    vi.advanceTimersByTime(3000);
    expect(controller.state.sessionPlayTime).toBe(43);
  });

  it('mends the parts of an older record', async () => {
    // The order is fitted base, pending base, fitted bonus, pending bonus. With 45 of 49 fitted,
    // 10 pending shrink to 4, and 3 of 20 bonus parts leave room for 17. Fitted parts must be cut
    // first: 52 would otherwise leave a room of -3 and make the pending count negative.
    for (const [stored, mended] of [[[45, 10, 3, 30], [45, 4, 3, 17]], [[52, 0, 25, 2], [49, 0, 20, 0]]]) {
      const [_shipBaseParts, _shipPendingBaseParts, _shipBonusParts, _shipPendingBonusParts] = stored;
      launchKovarra({ saved: { _shipBaseParts, _shipPendingBaseParts, _shipBonusParts, _shipPendingBonusParts } });
      const controller = GameController.Instance;
      await controller.init();
      // Relies on the order in which `getShipState` lists its properties.
      expect(Object.values(controller.getShipState())).toEqual(mended);
    }
  });
});

it('fits the texts to the screen', async () => {
  const { controller } = await seatParty();
  // The base sizes 45, 35, 25 and 15 all grow by 2.7 here. At a height of 1440 the factor is 1.8,
  // which turns 45 into 81.
  controller.calculateDefaultTextSizes(1080, 1920);
  expect([Game.FONT_SIZE_EXTRA_LARGE, Game.FONT_SIZE_LARGE, Game.FONT_SIZE_MEDIUM, Game.FONT_SIZE_SMALL]).toEqual([121.5, 94.5, 67.5, 40.5]);
  // The title style has to be rebuilt after the sizes are set, or it would not carry the new large
  // size.
  expect(Game.FONT_STYLE_TITLE.fontSize).toBe(94.5);
  controller.calculateDefaultTextSizes(1080, 1440);
  expect(Game.FONT_SIZE_EXTRA_LARGE).toBe(81);
});

it('starts again with nothing but the party and its visits', async () => {
  const { controller, state, host } = await seatParty({
    _numVisits: 4, _ftueCompleted: true, _shipBaseParts: 9, _queueType: 1, _gameOrder: FIRST_PASS, _players: [{ name: 'Ada' }],
  });
  // Puts the line on B first, so the N/A expected below has to come from `startNewGame`.
  controller.setAnalyticsQueueType(state.queueType);
  await controller.startNewGame();
  expect(host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _sessionStarted: true, _numVisits: 4, _players: [{ name: 'Ada' }] });
  // `state` was taken before the restart, so this also shows that the record is emptied in place
  // and not exchanged for another object.
  expect([state.ftueCompleted, state.shipBaseParts, state.queueType, state.gameOrder]).toEqual([false, 0, undefined, []]);
  expect(KVAnalyticsManager.Instance.baseData).toMatchObject({ 'line.type': 'N/A' });
});

describe('the end of the queue', () => {
  it('is heard once, and asked about at most every eight minutes', async () => {
    const { host, raise } = launchKovarra({ saved: { _sessionStarted: true } });
    // The controller notes the time of the last reminder when it is constructed, so the clock must
    // be faked before the instance is first asked for.
    vi.useFakeTimers({ toFake: ['Date'] });
    const controller = GameController.Instance;
    await controller.init();
    const heard = vi.fn();
    controller.exitBeaconTriggeredSignal.add(heard);
    // Asking has an effect: a yes restarts the eight minutes, a no leaves them running.
    const asksAfter = (minutes: number): boolean => {
      vi.advanceTimersByTime(minutes * 60_000);
      return controller.shouldShowExitReminder();
    };
    // Nine minutes are enough, but the end of the queue hasn't been reached, so the answer is no
    // and the waiting time isn't used up.
    const answers = [asksAfter(9)];
    raise(OrblyAPI.gameEvents.GAME_EJECT);
    raise(OrblyAPI.gameEvents.GAME_EJECT);
    // Goes past the host's event straight to the setter, whose own guard must keep the signal from
    // being sent again.
    controller.isExitBeaconTriggered = true;
    // The nine minutes from before count, so the first answer is yes at once. Seven minutes later
    // it is still too early, and two more make nine, which is over eight.
    answers.push(asksAfter(0), asksAfter(7), asksAfter(2));
    expect(heard).toHaveBeenCalledTimes(1);
    expect(answers).toEqual([false, true, false, true]);

    // Whoever closes the game there is asked at once when it opens again, unless the party starts afresh.
    const saved = host.gameStateSave.mock.lastCall?.[1] as object;
    for (const startsAgain of [false, true]) {
      launchKovarra({ saved });
      const reopened = GameController.Instance;
      await reopened.init();
      if (startsAgain) await reopened.startNewGame();
      // A stored end of the queue sets the last reminder to 0, so the first question is due and
      // the second, at the same faked time, is not. After a fresh start the stored flag is gone,
      // and the new controller hasn't heard the end itself, so both answers are no.
      expect([reopened.shouldShowExitReminder(), reopened.shouldShowExitReminder()]).toEqual([!startsAgain, false]);
    }
    vi.useRealTimers();
  });
});

describe('the order of the minigames', () => {
  it('is fixed for the first pass, and never repeats the last game after it', async () => {
    const { controller, state } = await seatParty();
    const played = Array.from({ length: 6 }, () => {
      const key = controller.getNextGame();
      expect(controller.getNextGame()).toBe(key);
      // A race in between must not move the order on, or every second minigame would be passed
      // over.
      controller.postMinigameScore('DeviceRace', 1);
      controller.postMinigameScore(key, 1);
      return key;
    });
    expect(played).toEqual(FIRST_PASS);
    // Six races and six minigames make 12 plays. Each minigame of the first pass earns 2 parts
    // whatever its score, which makes 12 as well. The pass counts as running until the next game
    // is asked for.
    expect([state.isInForcedProgression, state.shipPendingBaseParts, state.numGamePlays]).toEqual([true, 12, 12]);
    controller.getNextGame();
    expect(state.isInForcedProgression).toBe(false);
    // `game_memory` closed the first pass, so it may not open the second; it lands in fourth
    // place.
    expect(state.gameOrder[3]).toBe('game_memory');
    // Sorting copies leaves the record's order alone and shows that no game was lost or doubled.
    expect([...state.gameOrder].sort()).toEqual([...FIRST_PASS].sort());
  });
});

describe('the rounds of a minigame', () => {
  // Without fixed pairs the group moves along the order and wraps round: 1, 2, 0 gives 1-2, 2-0,
  // 0-1. With them, 2 stays first in rounds one and two, and 0 stays second in rounds two and
  // three. Five players in four rounds don't play equally often: 0 and 4 get one turn, the others
  // two.
  it.each([
    [3, [1, 2, 0], 1, undefined, false, [[1], [2], [0]]],
    [3, [1, 2, 0], 2, undefined, false, [[1, 2], [2, 0], [0, 1]]],
    [3, [1, 2, 0], 2, undefined, true, [[2, 1], [2, 0], [1, 0]]],
    [2, [1, 0], 2, 2, true, [[0, 1], [0, 1]]],
    [4, [3, 0, 2, 1], 2, 4, true, [[0, 3], [0, 2], [1, 2], [1, 3]]],
    [5, [0, 1, 2, 3, 4], 2, 4, true, [[1, 0], [1, 2], [3, 2], [3, 4]]],
    [1, [0], 2, undefined, true, []],
  ])('of %i players from the order %j, in groups of %i', async (players, order, groupSize, rounds, fixedPairs, session) => {
    const { controller } = await seatParty({}, Array.from({ length: players }, (_, index) => `Player ${index}`));
    // Hands out a fresh copy for each shuffle, since a row may build its session twice.
    vi.spyOn(Random.prototype, 'shuffle').mockImplementation(() => [...order]);
    expect(controller.getPlayerSession(groupSize, rounds, fixedPairs)).toEqual(session);
    // The rows with fixed pairs all use groups of two, so both methods must agree, except that a
    // lone player gets a round from `getPairSession`.
    if (fixedPairs) expect(controller.getPairSession(rounds)).toEqual(players === 1 ? [[0, 0]] : session);
  });
});

describe('a score', () => {
  // Outside the first pass, where 2 parts are earned only by a new best.
  const free = { _onForcedProgression: false, _gameOrder: FIRST_PASS };

  // A stored best of 0 means that there is none yet, so a first count of 0 is no record. A time
  // that was cut short never becomes the best, not even the first one, while a count does.
  it.each([
    ['a better count', 'game_asteroids', 20, 25, true, 25, 2],
    ['a lower count', 'game_asteroids', 20, 15, true, 20, 1],
    ['a first count of nothing', 'game_asteroids', 0, 0, true, 0, 1],
    ['a count of a game that was cut short', 'game_asteroids', 20, 25, false, 25, 2],
    ['a slower time', 'game_docking', 35, 40.2, true, 35, 1],
    ['a faster time', 'game_docking', 35, 30, true, 30, 2],
    ['a time of a game that was cut short', 'game_docking', 35, 0.00001, false, 35, 1],
    ['the first time, cut short', 'game_docking', 0, 0.00001, false, 0, 1],
  ])('of %s', async (_, key, highScore, score, isPlayedToEnd, best, parts) => {
    // The flag starts as true, so a play without a new best has to clear it.
    const { controller, state, host } = await seatParty({ ...free, _minigameScores: [{ gameName: key, highScore, currentScore: 1, wasHighScoreInLastPlay: true }] });
    controller.postMinigameScore(key, score, isPlayedToEnd);
    expect(state.getMinigameScore(key)).toMatchObject({ highScore: best, currentScore: score, wasHighScoreInLastPlay: parts === 2 });
    expect([state.shipPendingBaseParts, controller.missionManager.getMissionById(1)?.pendingProgress]).toEqual([parts, 1]);
    expect(host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _shipPendingBaseParts: parts, _numGamePlays: 1 });
  });

  it('is a canned one when games are skipped', async () => {
    const { controller, state } = await seatParty();
    KovarraConfig.Instance.skipGames = true;
    // Both post 0, yet the timed game is recorded as 75 and the counted one as 10.
    for (const key of ['game_docking', 'game_asteroids']) controller.postMinigameScore(key, 0);
    expect(state.minigameScores.map(({ currentScore }) => currentScore)).toEqual([75, 10]);
  });

  it('of a race counts as a play and earns nothing by itself', async () => {
    const { controller, state } = await seatParty();
    controller.postMinigameScore('DeviceRace', 8);
    expect([state.numGamePlays, state.getMinigamePlays('DeviceRace'), state.progressThroughGameOrder, controller.getTotalShipParts()]).toEqual([1, 1, 0, 0]);
    expect(controller.missionManager.hasPendingMissionProgressToAward()).toBe(false);
  });
});

describe('rocket parts', () => {
  // With 48 fitted, one of two parts finds room. With 40 fitted and 9 waiting none does, and the
  // mission must not advance either.
  it.each([
    [48, 0, 2, 1],
    [40, 9, 2, 0],
    [10, 3, 2, 2],
  ])('stop at what the rocket can hold: %i fitted, %i waiting, %i more', async (_shipBaseParts, _shipPendingBaseParts, count, added) => {
    const { controller, state } = await seatParty({ _shipBaseParts, _shipPendingBaseParts });
    controller.addPendingShipParts(count);
    expect(state.shipPendingBaseParts).toBe(_shipPendingBaseParts + added);
    expect(controller.missionManager.getMissionById(0)?.pendingProgress).toBe(added);
  });

  it('for codes stop as well', async () => {
    // 18 fitted and 1 waiting leave room for one of the three, so 2 wait and the mission gains 1.
    const { controller, state } = await seatParty({ _shipBonusParts: 18, _shipPendingBonusParts: 1 });
    controller.addPendingBonusShipParts(3);
    expect([state.shipPendingBonusParts, controller.missionManager.getMissionById(0)?.pendingProgress]).toEqual([2, 1]);
  });

  it('are fitted one by one, and counted for the achievements', async () => {
    const { controller, granted } = await seatParty({ _shipBaseParts: 38, _shipPendingBaseParts: 2, _shipBonusParts: 1, _shipPendingBonusParts: 1 });
    // The level text is one more than the fitted parts, 38 + 1 + 1 = 40, and leaves out the three
    // that wait.
    expect([controller.numShipPartsToAward, controller.getShipLevelText()]).toEqual([3, '40']);
    controller.redeemSinglePendingShipPart();
    controller.redeemSinglePendingShipPart();
    controller.redeemSinglePendingBonusShipPart();
    // Fitting only moves parts from waiting to fitted, so the total of 42 is the same as before.
    expect([controller.hasShipPartsToAward, controller.getShipLevelText(), controller.getTotalShipParts()]).toEqual([false, '43', 42]);
    // The fitted count goes through 40, 41 and 42, and each step meets the target of 40 and sends
    // the grant again.
    expect(granted()).toEqual(['kovarraInterstellar', 'kovarraInterstellar', 'kovarraInterstellar']);
  });
});
