import { vi, type Mock } from 'vitest';
import type { EventName, HostBridge } from 'corvail-common/orbly/OrblyAPI';
import { augmentedRealityEvents, beaconEvents, CameraAccessStatus, CameraType, gameEvents, GameStatus } from 'host/bridge/names';

export interface HostOptions {
  /** Operations that answer otherwise than a friendly host's. */
  host?: Partial<HostBridge>;
  party?: readonly string[];
  /** Where the party is. */
  resort?: string;
  /** The last save. */
  saved?: object;
}

/** The host's operations; each records its calls. */
export type Operations = Record<keyof HostBridge, Mock>;

export interface FakeHost {
  host: Operations;
  /** Tells the game's subscribers of an event, such as `OrblyAPI.gameEvents.GAME_EJECT`. */
  raise<Payload>(event: EventName<Payload>, payload?: Payload): void;
}

type Handler = (payload: unknown) => void;

/** Puts a host in place that answers at once, for one test. Whatever it isn't told to answer, it answers with an empty record. */
export function fakeHost({ host = {}, party = ['Ada', 'Bo'], resort = 'elmscarpResort', saved }: HostOptions = {}): FakeHost {
  const handlers = new Map<unknown, Set<Handler>>();
  // It keeps each record as it was then: the game goes on writing into its own.
  const gameStateSave: Mock = vi.fn(async (_status: string, record: object) => {
    gameStateSave.mock.lastCall![1] = JSON.parse(JSON.stringify(record));
  });
  const answers: Partial<Record<keyof HostBridge, unknown>> = {
    gameInit: async () => ({ playerLocation: resort, gameStateRead: { state: saved } }),
    openPlayerManagement: async () => ({
      players: party.map((name, index) => ({ name, type: index ? 'TYPE_SECONDARY' : 'TYPE_PRIMARY', identifier: name })),
    }),
    subscribeToEvent: async (event: unknown, handler: Handler) => void handlers.set(event, (handlers.get(event) ?? new Set()).add(handler)),
    unsubscribeToEvent: async (event: unknown, handler: Handler) => void handlers.get(event)?.delete(handler),
    ...host,
  };
  const operations = new Map<string, unknown>([
    ['gameEvents', gameEvents],
    ['KBeacon', {
      events: beaconEvents,
      sessionInit: vi.fn(async () => {}),
      sessionEnd: vi.fn(async () => {}),
      triggerEffect: vi.fn(async () => {}),
    }],
    ['AugmentedReality', { events: augmentedRealityEvents, isAvailable: vi.fn(async () => false) }],
    ['gameStateSave', gameStateSave],
    ...Object.entries(answers).map(([name, answer]) => [name, vi.fn(answer as () => unknown)] as const),
  ]);
  const bridge = new Proxy({}, {
    get: (_, name: string) => {
      if (!operations.has(name)) operations.set(name, vi.fn(async () => ({})));
      return operations.get(name);
    },
  }) as Operations;
  for (const [name, value] of Object.entries({ OrblyAPI: bridge, GameStatus, CameraAccessStatus, CameraType })) vi.stubGlobal(name, value);
  return { host: bridge, raise: (event, payload) => handlers.get(event)?.forEach((handler) => handler(payload)) };
}
