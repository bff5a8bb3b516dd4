/*
 * Launches the book game without a page and gives tests the means to find and tap what it shows.
 * The console, `fetch` and the host's globals are replaced first, because the game is built on top
 * of them. From then on game time moves only through `game.run`, which the opening, tapping and
 * page-turning helpers call for the test. The controller singleton and the minigame prompt's
 * static fields outlive a single launch, so each launch resets them before it builds its game.
 */
import { existsSync, readFileSync } from 'node:fs';
import { vi } from 'vitest';
import type { HostBridge } from 'corvail-common/orbly/OrblyAPI';
import { DeviceUtil } from 'corvail-common/util/DeviceUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { tap } from 'engine/testingInput';
import { measureTextsPlainly } from 'engine/testingText';
import { beaconEvents, gameEvents, GameStatus } from 'host/bridge/names';
import { Game } from 'games/zaffrins_flight/Game';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { MinigamePrompt, MinigamePromptStatus } from 'games/zaffrins_flight/logic/sequence-controllers/MinigamePrompt';
import { BookState } from 'games/zaffrins_flight/state/BookState';

export interface LaunchOptions {
  /** The host's operations that answer otherwise than a friendly host's. */
  host?: Partial<HostBridge>;
  /**
   * Comes back as the host's `playerLocation`.
   */
  park?: string;
  /**
   * Each name also serves as that player's identifier, so the names should differ.
   */
  party?: readonly string[];
  /**
   * Handed over as the host's stored state; when left out, the host answers with an undefined
   * state.
   */
  saved?: object;
  /** Data files, by the end of their path, that arrive with other contents. */
  files?: Readonly<Record<string, string>>;
  isMaliGPU?: boolean;
}

/** A book that was launched without a page, on the game's own data. The test moves its clock. */
export interface Launch {
  game: Game;
  host: Record<keyof HostBridge, ReturnType<typeof vi.fn>>;
}

export function launchBook({ host = {}, park = 'elmscarpResort', party = ['Ada', 'Bo'], saved, files = {}, isMaliGPU = false }: LaunchOptions = {}): Launch {
  for (const method of ['log', 'error', 'warn'] as const) vi.spyOn(console, method).mockImplementation(() => {});
  vi.spyOn(DeviceUtil, 'isMaliGPU').mockReturnValue(isMaliGPU);
  vi.stubGlobal('fetch', async (url: string) => {
    // The first key that ends the address wins, and it is tried before the disk: 'config.json'
    // also replaces a file in any folder, or one that doesn't exist.
    const other = Object.keys(files).find((end) => url.endsWith(end));
    if (other !== undefined) return new Response(files[other]);
    const file = new URL(url, import.meta.url);
    // Only JSON files that exist beside this module are served. Everything else gets a 404 answer,
    // not a rejected promise.
    return url.endsWith('.json') && existsSync(file) ? new Response(readFileSync(file, 'utf8')) : new Response('', { status: 404 });
  });
  // The test's own operations are spread last, so they replace the friendly answers of the same
  // name.
  const answers = {
    gameInit: async () => ({ playerLocation: park, gameStateRead: { state: saved } }),
    openPlayerManagement: async () => ({ players: party.map((name) => ({ name, type: 'TYPE_PRIMARY', identifier: name })) }),
    ...host,
  };
  const operations = new Map<string, unknown>([
    ['gameEvents', gameEvents],
    ['KBeacon', { events: beaconEvents, sessionInit: vi.fn(async () => {}), sessionEnd: vi.fn(async () => {}) }],
    ...Object.entries(answers).map(([name, answer]) => [name, vi.fn(answer as () => unknown)] as const),
  ]);
  const bridge = new Proxy({}, {
    get: (_, name: string) => {
      // An operation nobody prepared gets a mock that resolves to an empty object. It is kept in
      // the map, so later reads return the same mock and its recorded calls.
      if (!operations.has(name)) operations.set(name, vi.fn(async () => ({})));
      return operations.get(name);
    },
  }) as Launch['host'];
  vi.stubGlobal('OrblyAPI', bridge);
  vi.stubGlobal('GameStatus', GameStatus);
  // `Reflect.set` reaches the field without a type check. Without the reset, a second launch in
  // the same test file would meet the previous launch's controller.
  Reflect.set(GameController, 'instance', undefined);
  Object.assign(MinigamePrompt, { status: MinigamePromptStatus.DONT_ASK, lastGameDisplay: 0 });
  measureTextsPlainly();
  return { game: new Game({ manual: true, width: 1080, height: 1920, seed: 1 }), host: bridge };
}

/** Plays on until the first page can be turned. */
export async function openBook(options?: LaunchOptions): Promise<Launch & { book: BookState }> {
  const launch = launchBook(options);
  const { game } = launch;
  // Up to 300 steps of 100 ms, thus 30 seconds of game time, before giving up.
  for (let i = 0; i < 300; i++) {
    await game.run(100);
    const book = game.state.current;
    if (book instanceof BookState && book['canInteractWithPages']) return { ...launch, book };
  }
  throw new Error(`The book stays closed; ${game.state.currentKey} is on.`);
}

/** The topmost object on the screen that shows this text or picture. */
export function onScreen(game: Game, name: string | RegExp): DisplayObject | undefined {
  const fits = (object: DisplayObject): boolean => {
    const shown = object instanceof Text ? object.text : object instanceof Sprite ? object.key : null;
    return typeof shown === 'string' && (typeof name === 'string' ? shown === name : name.test(shown)) && isInSight(object);
  };
  const search = (objects: readonly DisplayObject[]): DisplayObject | undefined => {
    // Later children are drawn over earlier ones, so the search runs backwards, on a copy because
    // `reverse` would reorder the live list.
    for (const object of [...objects].reverse()) {
      // Leaves out the whole branch, since children of a hidden or fully transparent object can't
      // be seen either.
      if (!object.visible || object.alpha === 0) continue;
      // Children lie over their parent, so they are asked first.
      const found = search(object.children) ?? (fits(object) ? object : undefined);
      if (found) return found;
    }
    return undefined;
  };
  return search(game.world.children);
}

function isInSight(object: DisplayObject): boolean {
  const { centerX, centerY } = object.worldBounds;
  const { width, height } = object.game;
  // Only the centre counts: an object half over the edge is in sight, one centred exactly on the
  // edge isn't.
  return centerX > 0 && centerX < width && centerY > 0 && centerY < height;
}

export async function tapOn(game: Game, name: string | RegExp, thenMs = 0): Promise<void> {
  const object = onScreen(game, name);
  // Fails here by name, so that a missing object isn't mistaken for a tap without effect.
  if (!object) throw new Error(`There is no ${name} on the screen.`);
  tap(game, object);
  await game.run(thenMs);
}

/** Taps the page's corner and lets the next page come. */
export async function turnPage(game: Game, thenMs = 1100): Promise<void> {
  // On the 1080 by 1920 screen this is about (1048, 1882), the bottom right corner.
  tap(game, { x: game.width * 0.97, y: game.height * 0.98 });
  await game.run(thenMs);
}
