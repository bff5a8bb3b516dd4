/*
 * Checks what is settled when a visit starts: the resort, whether the party has changed, and the
 * names to play under. These are plain functions fed from tables; hearQueueEnd() runs against a
 * stub host that keeps its handlers in a set.
 */
import { expect, it, vi } from 'vitest';
import { Park } from 'corvail-common/enum/Park';
import { hearQueueEnd } from './hearQueueEnd';
import { isOtherParty, partyOrPlaceholders } from './party';
import { settleResort } from './settleResort';

it.each([
  [Park.EMX, Park.TVQ, Park.TVQ, 'tvq'],
  [Park.TVQ, 'car park', Park.TVQ, 'tvq'],
  [Park.TVQ, undefined, Park.TVQ, 'tvq'],
  ['', undefined, Park.EMX, 'emx'],
  ['car park', Park.EMX, Park.EMX, 'emx'],
])('configured for "%s" and seen at "%s", the party is at %s', (configured, seen, park, prefix) => {
  const config = { park: configured };
  // settleResort() writes its choice into the config, so the call has to stand before config.park
  // is read in this array.
  expect([settleResort(config, seen), config.park]).toEqual([prefix, park]);
});

// In the last row every earlier name is still there, so only the different length tells that the
// party has changed.
it.each([[['A', 'B'], ['B', 'A'], false], [['A', 'B'], ['A', 'C'], true], [['A', 'B'], ['A'], true], [['A'], ['A', 'B'], true]])(
  'after %j, %j are others: %s', (earlier, now, expected) => expect(isOtherParty(earlier, now)).toBe(expected));

it.each([
  ['[{"name":"Ada"},{"name":null},{},{"name":7},{"name":" "}]', 'Ada,Player 2,Player 3,Player 4,Player 5'],
  ['[]', 'Player 1,Player 2'],
  ['null', 'Player 1,Player 2'],
])('of the host\'s %s, it lets %s play', (named, expected) => {
  expect(partyOrPlaceholders(JSON.parse(named)).map(({ name }) => name).join()).toBe(expected);
});

it("hears the end of the queue until it doesn't want to any more, whatever the host does", () => {
  const handlers = new Set<() => void>();
  vi.stubGlobal('OrblyAPI', {
    gameEvents: { GAME_EJECT: 'eject' },
    subscribeToEvent: (_event: string, handler: () => void) => handlers.add(handler),
    // Deletes by identity, so stopping works only if the very function that was subscribed is
    // handed over again.
    unsubscribeToEvent: (event: string, handler: () => void) => event === 'eject' && handlers.delete(handler),
  });
  const onEnd = vi.fn();
  const stop = hearQueueEnd(onEnd);
  for (const handler of handlers) handler();
  expect(onEnd).toHaveBeenCalledTimes(1);
  stop();
  expect(handlers.size).toBe(0);
  // Without the global, both calls throw inside tellHost(), which swallows the error, so neither
  // hearing nor stopping may fail here.
  vi.stubGlobal('OrblyAPI', undefined);
  hearQueueEnd(onEnd)();
});
