/*
 * Runs `restoreAtLaunch` against a host that answers, refuses or stays silent. A row gives what
 * `gameInit` and `gameStateRead` do, the visits the record should then hold, and whether a later
 * `save` may reach the host. Slow answers come by the clock of the test game, which moves on while
 * the restore is pending.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Game } from 'engine/Game';
import { testGame } from 'engine/testing';
import { useHostGame } from 'corvail-common/orbly/callHost';
import { SaveState } from './SaveState';
import { restoreAtLaunch } from './restoreAtLaunch';

class Record extends SaveState {
  _numVisits = 0;

  override parse(data?: { _numVisits?: number }): this {
    if (data?._numVisits === -1) throw new Error('broken');
    this._numVisits = data?._numVisits ?? 0;
    return this;
  }
}

/** Answers after so much game time; never, without it. */
const after = <T>(ms: number, answer: T) => () => new Promise<T>((resolve) => game.time.once(ms, () => resolve(answer)));
const keepSilent = () => new Promise<never>(() => {});
const refuse = (): Promise<never> => Promise.reject(new Error('no'));
const stored = { state: { _numVisits: 3 } };

let game: Game;

beforeEach(() => {
  game = testGame();
  useHostGame(game);
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.stubGlobal('GameStatus', { GAME_STATUS_IN_PROGRESS: 'going on' });
});

afterEach(() => game.destroy());

// After a launch result, `refuse` as the second answer also shows that `gameStateRead` isn't
// asked: its refusal would disable saving.
it.each([
  ['comes with the launch result', async () => ({ gameStateRead: stored }), refuse, 3, true],
  ['is missing at the first launch', async () => ({}), refuse, 0, true],
  ['is missing in an empty answer', async () => undefined, refuse, 0, true],
  ['is replaced when it is broken', async () => ({ gameStateRead: { state: { _numVisits: -1 } } }), refuse, 0, true],
  ['is asked for once more after a refusal', refuse, async () => stored, 3, true],
  ['may take its time', after(19_000, { gameStateRead: stored }), refuse, 3, true],
  ['may take its time after a refusal', refuse, after(9_000, stored), 3, true],
  ['is kept when it can\'t be read', refuse, refuse, 0, false],
  ['is kept when the host is silent', keepSilent, keepSilent, 0, false],
])('the stored game %s', async (_, gameInit, gameStateRead, visits, isSaved) => {
  const gameStateSave = vi.fn(async () => {});
  vi.stubGlobal('OrblyAPI', { gameInit, gameStateRead, gameStateSave });
  const record = new Record();
  const restored = restoreAtLaunch(record);
  // Outlasts the 20,000 ms launch timeout and the short second wait for a silent host. Awaiting
  // the restore first would hang, as `after` needs game time to pass.
  await game.run(22_100);
  const result = await restored;
  record.save();
  expect(record._numVisits).toBe(visits);
  expect(gameStateSave).toHaveBeenCalledTimes(isSaved ? 1 : 0);
  // An empty answer still gives an object; nothing comes back when `gameInit` itself fails, even
  // if the second request succeeds.
  expect(result === undefined).toBe(gameInit === refuse || gameInit === keepSilent);
});
