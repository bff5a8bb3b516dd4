/*
 * Puts a party's saved state through its paces, with `seatParty` supplying the state together with
 * its host and controller. The first tests hand data to `parse` and compare the JSON that comes
 * out. The others check what setters and getters bring about: a save at the host, a grant, a
 * pending part, or the way to the outro.
 */
import { expect, it } from 'vitest';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { seatParty } from 'games/kovarra/testing';

/**
 * The four fields declared without a default, such as `_queueType`, are missing here because JSON
 * leaves out undefined values.
 */
const EMPTY = {
  _isSaveEnabled: true, _ftueCompleted: false, _ftueCodeTutorial: false, _sessionStarted: false, _onForcedProgression: true, _players: [],
  _shipBaseParts: 0, _shipPendingBaseParts: 0, _shipBonusParts: 0, _shipPendingBonusParts: 0, _minigameScores: [], _gameOrder: [],
  _progressThroughGameOrder: 0, _redeemedCodes: [], _missionProgressData: [], _hasMerged: false, _numRaces: 0, _sessionPlayTime: 0,
  _numVisits: 0, _numGamePlays: 0, _exitTriggered: false, _minigamePlays: {},
};

it('stores what a new party has, and reads back what it stored', async () => {
  const { state } = await seatParty();
  const stored = (): object => JSON.parse(JSON.stringify(state));
  state.parse(undefined);
  expect(stored()).toEqual(EMPTY);
  expect(Object.keys(stored())).toEqual(Object.keys(EMPTY));

  // The placement 0 means first and must come back as a value, not be dropped as falsy. The
  // mission record is incomplete yet kept, as `parse` asks only for a numeric id.
  const played = {
    ...EMPTY, _ftueCompleted: true, _onForcedProgression: false, _queueType: 1, _isSpaceRaceUnlocked: true, _previousRacePlacement: 0,
    _redeemedCodes: [[1, 6, 9, 11]], _minigamePlays: { game_memory: 2 }, _missionProgressData: [{ id: 3, progress: 1 }],
  };
  state.parse({ ...played, _minigamePlays: { game_pipes: null, game_memory: 2 }, _later: 1 });
  expect(stored()).toEqual(played);
  expect([state.getMinigamePlays('game_pipes'), state.incrementMinigamePlays('game_pipes')]).toEqual([0, 1]);
});

it('takes nothing of another kind', async () => {
  const { state } = await seatParty();
  // The order of games falls back to empty because it doesn't hold every game of the controller.
  state.parse({
    _ftueCompleted: 'yes', _onForcedProgression: null, _players: 'Ada', _shipBaseParts: '7', _minigameScores: { a: 1 }, _queueType: 'A', _minigamePlays: 3,
    _gameOrder: ['game_pipes', 'game_docking', 'game_of_chess'], _redeemedCodes: [7], _missionProgressData: [null],
  });
  // Had the 3 been kept in place of an object, setting a count on it would throw.
  expect(state.incrementMinigamePlays('game_pipes')).toBe(1);
  expect(JSON.parse(JSON.stringify(state))).toEqual({ ...EMPTY, _minigamePlays: { game_pipes: 1 } });
});

it('saves a chosen queue at once, and all else with the next save', async () => {
  const { state, host } = await seatParty();
  host.gameStateSave.mockClear();
  state.ftueCompleted = true;
  state.incrementMinigamePlays('game_pipes');
  expect(host.gameStateSave).not.toHaveBeenCalled();
  state.queueType = 0;
  expect(host.gameStateSave).toHaveBeenCalledTimes(1);
  expect(host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _ftueCompleted: true, _queueType: 0 });
});

it('knows when all six minigames have been played', async () => {
  const { state, granted, controller } = await seatParty();
  // `slice(1)` holds back the controller's first game, and keys outside the controller's list
  // don't make up for it.
  for (const key of ['DeviceRace', ...controller.games.slice(1), 'game_relay_locks']) state.getMinigameScore(key);
  expect(granted()).toEqual([]);
  expect(state.getMinigameScore('game_relay')).toBe(state.getMinigameScore('game_relay'));
  state.getMinigameScore('game_relay_wrench');
  expect(granted()).toEqual(['kovarraAstronaut']);
});

it('pays a part for a code', async () => {
  const { state } = await seatParty();
  state.addRedeemedCode([1, 2, 3, 4]);
  // The part reaches the state by way of the controller.
  expect([state.redeemedCodes, state.shipPendingBonusParts]).toEqual([[[1, 2, 3, 4]], 1]);
});

// The last column holds `canResumePostMerge` and `shouldForceOutroAfterRace`. The last three rows
// each break one condition: the merge, the second queue or the park.
it.each([
  ['tollinWorld', 1, true, 0, [true, false]],
  ['tollinWorld', 1, true, 1, [false, true]],
  ['tollinWorld', 1, false, 1, [false, false]],
  ['tollinWorld', 0, true, 1, [false, false]],
  ['elmscarpResort', 1, true, 0, [false, false]],
])('leads a party to its last race and out: %s, queue %i, merged %s, races %i', async (park, _queueType, _hasMerged, _numRaces, ways) => {
  const { state } = await seatParty({ _queueType, _hasMerged, _numRaces });
  KovarraConfig.Instance.park = park;
  expect([state.canResumePostMerge, state.shouldForceOutroAfterRace]).toEqual(ways);
});

it.each([
  ['a pause in a long queue', false, [1, 2]],
  ['a ride', true, [0, undefined]],
])('after %s knows of the races that still count', async (_, _hasMerged, races) => {
  // Both rows are 25 minutes old, so only the merge decides whether the races are forgotten.
  const { state } = await seatParty({ _hasMerged, _numRaces: 1, _previousRacePlacement: 2, _savedAt: Date.now() - 25 * 60_000 });
  expect([state.numRaces, state.lastRacePlacement]).toEqual(races);
});
