/*
 * Tests the hunt against the real content file: which list a resort and entrance get, and when the
 * hunt may interrupt the book. Each hunt is the one that belongs to a newly seated party's
 * controller, so its rules run on that party's saved state.
 */
import { describe, expect, it, vi } from 'vitest';
import trinkets from 'games/zaffrins_flight/assets/json/sprells-trinkets.json';
import type { SprellsTrinketsSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/SprellsTrinketsSequenceController';
import { seatParty, type Party } from 'games/zaffrins_flight/testing/party';

function startHunt(prefix: 'emx' | 'tvq', queue?: string): Party & { hunt: SprellsTrinketsSequenceController } {
  const party = seatParty({ _selectedQueueType: queue });
  // Has to be set before init, which uses the prefix to pick the resort's part of the file.
  party.controller.parkPrefix = prefix;
  const hunt = party.controller.sprellsTrinketsSequenceController;
  hunt.init(trinkets);
  return { ...party, hunt };
}

// No entrance and entrance '1' both lead to the primary list; '2' leads to the secondary one.
it.each([
  ['emx', undefined, 20, 'emx_sp_1'], ['emx', '1', 20, 'emx_sp_1'], ['emx', '2', 26, 'emx_b_sp_1'], ['tvq', undefined, 32, 'tvq_sp_1'],
] as const)('at %s with entrance %s there are %d things to find, from %s on', (prefix, queue, count, first) => {
  const { hunt } = startHunt(prefix, queue);
  expect([hunt.totalTrinketsToFind, hunt.sprellsTrinketsRawData.trinkets[0]]).toEqual([count, first]);
});

// Found things are saved as bare keys in one list, without resort or entrance, so a key used twice
// would count as found in both places.
it('names every thing once in the whole file', () => {
  const keys = Object.values(trinkets).flatMap(({ primary_queue, secondary_queue }) => [...primary_queue.trinkets, ...secondary_queue.trinkets]);
  expect(new Set(keys).size).toBe(keys.length);
});

describe('drops in over the book', () => {
  it('at first, and then once more than five minutes have passed', () => {
    const { hunt } = startHunt('emx');
    const now = vi.spyOn(Date, 'now').mockReturnValue(1_000_000);
    expect(hunt.canInterrupt()).toBe(true);
    hunt.lastDisplayTime = 1_000_000;
    // Exactly 300000 ms after the last display is still too early; one more millisecond is enough.
    now.mockReturnValue(1_300_000);
    expect(hunt.canInterrupt()).toBe(false);
    now.mockReturnValue(1_300_001);
    expect(hunt.canInterrupt()).toBe(true);
  });

  it('only while something is left to find and the party wants to', () => {
    const { hunt, state } = startHunt('emx');
    for (const key of hunt.sprellsTrinketsRawData.trinkets) state.setTrinketValue(key, true);
    expect(hunt.canInterrupt()).toBe(false);
    // One thing is missing again, and with no display time set the pause doesn't hold the hunt
    // back. Opting out then stops it although that thing is still to be found.
    state.setTrinketValue('emx_sp_7', false);
    expect(hunt.canInterrupt()).toBe(true);
    hunt.hasOptedOutOfSP = true;
    expect(hunt.canInterrupt()).toBe(false);
  });
});
