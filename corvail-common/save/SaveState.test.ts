/*
 * Checks which saves of a record reach the host and with what fields, through a mock in place of
 * the host call. The mock lists its arguments in `saved`, which is emptied before every test.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { SaveState } from './SaveState';

class Record extends SaveState {
  _numVisits = 0;

  override parse(data?: { _numVisits?: number }): this {
    this._numVisits = data?._numVisits ?? 0;
    return this;
  }
}

/** What reached the host, as it stood at the call. */
const saved: unknown[] = [];
/**
 * The spread copies the fields at the call: `forceSave` passes the record itself, which `clear`
 * changes later.
 */
const gameStateSave = vi.fn(async (status: string, state: object) => void saved.push([status, { ...state }]));

beforeEach(() => {
  saved.length = 0;
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.stubGlobal('GameStatus', { GAME_STATUS_IN_PROGRESS: 'going on' });
  vi.stubGlobal('OrblyAPI', { gameStateSave });
});

it('writes its own fields, and after disableSave only by force', () => {
  const record = new Record().parse({ _numVisits: 3 });
  record.save();
  record.disableSave();
  record.save();
  record.clear();
  expect(saved).toEqual([
    ['going on', { _isSaveEnabled: true, _savedAt: expect.any(Number), _numVisits: 3 }],
    ['going on', { _isSaveEnabled: false, _savedAt: expect.any(Number), _numVisits: 0 }],
  ]);
});

it('logs a refused write and goes on', async () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  gameStateSave.mockRejectedValueOnce({ full: true });
  const record = new Record().parse({ _numVisits: 3 });
  record.save();
  // `save` returns before the refusal arrives, so the test has to wait for the log line.
  await vi.waitFor(() => expect(error).toHaveBeenCalledWith('[SaveState] save() failed {"full":true}'));
  expect(record._numVisits).toBe(3);
});
