/*
 * Pins down how the saved state is read back and when it is sent to the host. The first two tests
 * compare plain data that has been through JSON; the last one counts the calls of the host's save
 * function around each change.
 */
import { expect, it } from 'vitest';
import { ZaffrinSaveState } from 'games/zaffrins_flight/model/ZaffrinSaveState';
import { seatParty } from 'games/zaffrins_flight/testing/party';

/**
 * The trip through JSON gives the form that can be stored: fields that are undefined vanish, which
 * is why the fresh state below lists no _selectedQueueType.
 */
const stored = (state: ZaffrinSaveState) => JSON.parse(JSON.stringify(state)) as Record<string, unknown>;

it.each([[undefined], [null], [{}], [[]]])('starts afresh from %j', (data) => {
  const { state } = seatParty();
  expect(stored(state.parse(data))).toEqual({
    _isSaveEnabled: true, _numActivitiesCompleted: 0, _selectedTrinkets: [], _showSprellsTrinkets: false, _hasSeenIntro: false,
    _hasSeenSprellsTrinketsIntro: false, _playerNames: [], _sessionStarted: false, _layoutTypesCompleted: [], _numberOfHappyThoughtsCreated: 0,
    _sessionPlayTime: 0, _numVisits: 0, _currentActivityIndex: 0, _currentDrawingPromptIndex: 1, _currentSetID: -1, _hasSeenIntroSet: false,
    _exitTriggered: false, _setViews: {}, _activityPlays: {},
  });
});

// A stored 0 gives way to a default that isn't 0: the prompt index comes back as 1 and the set id
// as -1. A null count reads as 0 and is dropped. 'constructor' returns its stored 4 and 'toString'
// 0, so names that plain objects inherit don't pass for counts.
it('gives back what it stored, and drops what it knows nothing of', () => {
  const { state } = seatParty({
    _currentSetID: 5, _currentDrawingPromptIndex: 0, _selectedQueueType: '2', _setViews: { 3: 2, 4: null }, _activityPlays: { Joke: 1, constructor: 4 }, _old: 1,
  });
  const again = new ZaffrinSaveState().parse(stored(state));
  expect([again.currentSetID, again.currentDrawingPromptIndex, again.selectedQueueType]).toEqual([5, 1, '2']);
  expect([3, 4, 5].map((id) => again.getSetViews(id))).toEqual([2, 0, 0]);
  expect(['Joke', 'constructor', 'toString'].map((key) => again.getActivityPlays(key))).toEqual([1, 4, 0]);
  expect(stored(again)).toMatchObject({ _setViews: { 3: 2 } });
  expect(stored(again)).not.toHaveProperty('_old');
  expect(new ZaffrinSaveState().parse({ _currentSetID: 0 }).currentSetID).toBe(-1);
});

it('tells the host of every change that matters at once, and of the others with the next one', () => {
  const { state, host } = seatParty();
  // Clears earlier calls first, so the number returned belongs to this change alone.
  const saves = (change: () => void) => {
    host.gameStateSave.mockClear();
    change();
    return host.gameStateSave.mock.calls.length;
  };
  expect(saves(() => {
    state.sessionPlayTime += 1;
    state.currentDrawingPromptIndex = 4;
    state.playerNames = ['Ada'];
    expect(state.incrementActivityPlays('Joke')).toBe(1);
  })).toBe(0);
  // This one save also carries the play time and the activity count that were changed before
  // without saving.
  expect(saves(() => state.setTrinketValue('key', true))).toBe(1);
  expect(host.gameStateSave.mock.calls[0][1]).toMatchObject({ _sessionPlayTime: 1, _activityPlays: { Joke: 1 }, _selectedTrinkets: ['key'] });
  // Selecting a thing again, or removing one that isn't there, leaves the list as it is but still
  // saves.
  expect(saves(() => state.setTrinketValue('key', true))).toBe(1);
  expect(saves(() => state.setTrinketValue('crown', false))).toBe(1);
  expect(state.selectedTrinkets).toEqual(['key']);
  // Two calls, two saves, yet a single entry in the list.
  expect(saves(() => {
    state.addLayoutTypeCompleted('COUNTER');
    state.addLayoutTypeCompleted('COUNTER');
  })).toBe(2);
  expect(state.layoutTypesCompleted).toEqual(['COUNTER']);
  state.setTrinketValue('key', false);
  expect(state.isTrinketSelected('key')).toBe(false);
});
