/*
 * Checks the class that `savedFields` builds: what `parse` takes from stored data, what lapses
 * with the ride, and which setters save. Records are mostly compared in the form that JSON gives
 * them, so a key whose value is undefined doesn't count. `place` is both saved at once and of one
 * ride, so it serves both kinds of test.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { savedFields } from './savedFields';
import type { Counts } from './storedCounts';

/** With a field of every kind. */
class Progress extends savedFields({
  numVisits: 0, step: 1, name: '', started: false, isFirst: true, players: [] as object[],
  place: Number, isOpen: Boolean, _plays: {} as Counts,
}, { savedAtOnce: ['place'], ofOneRide: ['place', 'started'] }) {
  playsOf(key: string): number {
    return this._plays[key] ?? 0;
  }
}

/**
 * `_place` and `_isOpen` are missing, since `Number` and `Boolean` fields have no key until they
 * are set.
 */
const AT_FIRST = { _isSaveEnabled: true, _numVisits: 0, _step: 1, _name: '', _started: false, _isFirst: true, _players: [], _plays: {} };
const MINUTE_MS = 60_000;
const stored = (record: object): unknown => JSON.parse(JSON.stringify(record));
const gameStateSave = vi.fn(async () => {});

beforeEach(() => {
  gameStateSave.mockClear();
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.stubGlobal('GameStatus', { GAME_STATUS_IN_PROGRESS: 'going on' });
  vi.stubGlobal('OrblyAPI', { gameStateSave });
});

// The last column holds what differs from `AT_FIRST`. A `_step` of 0 or 0.5 becomes 1, being below
// the default or not whole, whereas a `_place` of 0 stays.
it.each([
  ['nothing', undefined, {}],
  ['an empty list', [], {}],
  ['empty values', { _numVisits: null, _step: 0, _isFirst: null, _place: null, _plays: null }, {}],
  ['values of another kind', {
    _numVisits: '3', _step: [2], _name: 7, _started: 1, _isFirst: 0, _players: 'Ada', _place: '1', _isOpen: {}, _plays: { a: '1', b: null }, _other: 1,
  }, {}],
  ['damaged numbers', { _numVisits: -1, _step: 0.5, _place: -1 }, {}],
  ['what it stored', {
    _numVisits: 3, _step: 2, _name: 'Ada', _started: true, _isFirst: false, _players: [{ id: 1 }], _place: 0, _isOpen: false, _plays: { a: 0, b: 2 },
  }, {
    _numVisits: 3, _step: 2, _name: 'Ada', _started: true, _isFirst: false, _players: [{ id: 1 }], _place: 0, _isOpen: false, _plays: { a: 0, b: 2 },
  }],
])('restores from %s', (_, data, expected) => {
  // Begins with a filled record, so that a field which `parse` fails to reset would show.
  const full = new Progress().parse({ _numVisits: 9, _place: 9, _isOpen: true, _players: [1], _plays: { z: 1 } });
  expect(stored(full.parse(data))).toEqual({ ...AT_FIRST, ...expected });
});

it('keeps its own values, whatever another record does', () => {
  const [one, other] = [new Progress().parse(), new Progress().parse()];
  // `parse` copies the default list; a shared one would carry this entry into `other`.
  one.players.push({});
  one.numVisits += 1;
  expect(stored(other)).toEqual(AT_FIRST);
  expect(one.playsOf('toString')).toBe(0);
});

// The limit is 20 minutes either way: 19 keeps `place`, 21 drops it and puts `started` back to
// false. Without a numeric `_savedAt` the ride counts as the same.
it.each([
  ['within the ride', 19 * MINUTE_MS, 2, true],
  ['with the clock a little back', -19 * MINUTE_MS, 2, true],
  ['on the next ride', 21 * MINUTE_MS, undefined, false],
  ['with the clock set back', -24 * 60 * MINUTE_MS, undefined, false],
  ['without a time', null, 2, true],
])('knows of the ride %s', (_, age, place, started) => {
  const clock = vi.spyOn(Date, 'now').mockReturnValue(1e12);
  const record = new Progress().parse({ _numVisits: 3, _place: 2, _started: true });
  record.save();
  clock.mockReturnValue(1e12 + (age ?? 0));
  const restored = new Progress().parse({ ...record, ...(age === null && { _savedAt: null }) });
  expect([restored.numVisits, restored.place, restored.started]).toEqual([3, place, started]);
});

it('saves at once what should, and drops the key of a value taken back', () => {
  const record = new Progress().parse();
  record.numVisits = 4;
  expect(gameStateSave).not.toHaveBeenCalled();
  record.place = 2;
  expect(gameStateSave).toHaveBeenCalledTimes(1);
  expect(stored(record)).toMatchObject({ _numVisits: 4, _place: 2 });
  record.place = undefined;
  expect(Object.keys(record)).not.toContain('_place');
});
