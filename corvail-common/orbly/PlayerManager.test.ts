/*
 * Checks how a party is cut into rounds, what replaces a refused or empty answer from the host,
 * and how the last names are kept. Each test gets a fresh manager, while the mock of the bridge is
 * shared, so answers are queued with the `Once` variants and used up by the test that queued them.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { PlayerManager } from './PlayerManager';

const party = ['A', 'B', 'C', 'D'].map((name) => ({ name, type: '', identifier: name }));
const openPlayerManagement = vi.fn();
let manager: PlayerManager;

beforeEach(() => {
  vi.stubGlobal('OrblyAPI', { openPlayerManagement });
  manager = new PlayerManager();
});

// Groups are capped at the party's size and null means one round per player, so 3 players in
// groups of 5 give three rounds of three. Zero rounds stay zero. In 'BA BC DC DA', B, C and D each
// keep their seat for two rounds running.
it.each([
  [3, 1, undefined, false, 'A B C'],
  [3, 2, undefined, false, 'AB BC CA'],
  [3, 2, undefined, true, 'BA BC AC'],
  [4, 2, undefined, true, 'BA BC DC DA'],
  [2, 2, 5, true, 'BA BA BA BA BA'],
  [3, 2, 4, false, 'AB BC CA AB'],
  [3, 5, null, false, 'ABC BCA CAB'],
  [3, 1, 0, false, ''],
  [0, 2, undefined, false, ''],
])('seats %d players in groups of %d', (count, size, rounds, fixedPairs, expected) => {
  manager.players = party.slice(0, count);
  const session = manager.getPlayerSession(size, rounds, fixedPairs);
  expect(session.map((group) => group.map(({ name }) => name).join('')).join(' ')).toBe(expected);
});

it('shuffles the party itself', () => {
  manager.players = [...party];
  const session = manager.getPlayerSession(1, undefined, false, true);
  expect(session.map(([player]) => player)).toEqual(manager.players);
  // Whoever sat last before the shuffle must not come first after it.
  expect(manager.players[0]).not.toBe(party[3]);
  expect(new PlayerManager().getPlayerSession(2)).toEqual([]);
});

it('asks the host for the party, and lets two placeholders play without an answer', async () => {
  openPlayerManagement.mockResolvedValueOnce({ players: party });
  expect(await manager.openPlayerManagement()).toEqual(party);
  // Equal but not the same object: the manager holds copies of the host's players.
  expect(manager.players?.[0]).not.toBe(party[0]);

  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  const placeholders = ['Player 1', 'Player 2'].map((name) => ({ name, type: '', identifier: '' }));
  for (const answer of [{ players: [] }, {}, undefined]) {
    openPlayerManagement.mockResolvedValueOnce(answer);
    expect(await manager.openPlayerManagement()).toEqual(placeholders);
  }
  openPlayerManagement.mockRejectedValueOnce({ code: 1 });
  expect(await manager.openPlayerManagement()).toEqual(placeholders);
  // Only the rejection is logged; the three empty answers before it pass in silence.
  expect(log.mock.calls).toEqual([['openPlayerManagement Error {"code":1}']]);
});

it('remembers a copy of the last names', () => {
  manager.prevPlayerNames = null;
  expect(manager.prevPlayerNames).toBeUndefined();
  const names = ['Ann', 'Ben'];
  manager.prevPlayerNames = names;
  names.pop();
  manager.prevPlayerNames = undefined;
  expect(manager.prevPlayerNames).toEqual(['Ann', 'Ben']);
});
