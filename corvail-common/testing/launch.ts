import { existsSync, readFileSync } from 'node:fs';
import { expect, onTestFinished, vi } from 'vitest';
import { OrblyCamera } from 'corvail-common/component/camera/OrblyCamera';
import { fakeHost, type FakeHost, type HostOptions } from 'corvail-common/testing/fakeHost';
import { artFile, createImageBitmap } from 'corvail-common/testing/artFiles';
import { DeviceUtil } from 'corvail-common/util/DeviceUtil';
import { Clock } from 'engine/Clock';
import type { Game, GameOptions } from 'engine/Game';
import { startAt, type WantedState } from 'engine/startAt';
import type { State } from 'engine/State';
import { measureTextsPlainly } from 'engine/testingText';

export interface LaunchOptions extends HostOptions {
  /** What comes after the loading screen, in place of the game's own choice. */
  state?: WantedState;
  isMaliGPU?: boolean;
  /**
   * Pictures have their real sizes and frames, for tests that press or measure a whole screen. Loading takes a moment. A
   * picture or sound that is shown or played without being loaded fails the test.
   */
  pictures?: boolean;
  /** Data files, by the end of their path, that arrive with other contents. */
  files?: Readonly<Record<string, string>>;
  width?: number;
  height?: number;
  seed?: number;
}

/** A game that runs without a page. The test moves its clock. */
export interface Launch<Played extends Game = Game> extends FakeHost {
  game: Played;
}

const LONGEST_START_MS = 30_000;
const MADE_BY_BUILD = { 'build-info.json': '{ "time": "20260101.120000", "hash": "0000000" }' };
/** What the engine says of a picture or sound that isn't there. */
const MISSING = /^No (picture|sound) is loaded/;

/** Launches an engine game on the data files of its own folder, before a host that answers as the options say. */
export function launch<Played extends Game>(
  GameClass: new (options: GameOptions) => Played,
  bundle: string,
  { state, files = {}, width = 1080, height = 1920, seed = 1, isMaliGPU = false, pictures = false, ...hostOptions }: LaunchOptions = {},
): Launch<Played> {
  for (const method of ['log', 'error', 'warn'] as const) vi.spyOn(console, method).mockImplementation(() => {});
  vi.stubGlobal('fetch', async (url: string) => {
    const [, text] = Object.entries({ ...MADE_BY_BUILD, ...files }).find(([end]) => url.endsWith(end)) ?? [];
    if (text !== undefined) return new Response(text);
    const file = new URL(`../../games/${bundle}/${url}`, import.meta.url);
    if (url.endsWith('.json') && existsSync(file)) return new Response(readFileSync(file, 'utf8'));
    return pictures ? artFile(bundle, url.replace(/^assets\//, '')) : new Response('', { status: 404 });
  });
  if (pictures) {
    vi.stubGlobal('createImageBitmap', createImageBitmap);
    const missing: unknown[] = [];
    vi.mocked(console.error).mockImplementation((message) => void (MISSING.test(String(message)) && missing.push(message)));
    onTestFinished(() => expect(missing, 'pictures and sounds').toEqual([]));
  }
  vi.spyOn(DeviceUtil, 'isMaliGPU').mockReturnValue(isMaliGPU);
  // Another file's test in the same process may have answered.
  OrblyCamera.cameraPermissionsChecked = false;
  const host = fakeHost(hostOptions);
  measureTextsPlainly();
  const game = new GameClass({ manual: true, width, height, seed });
  // What it still loads then would otherwise fail in the next test.
  onTestFinished(() => game.destroy());
  if (state) startAt(game, state);
  return { game, ...host };
}

/** Plays on until that screen has begun, and gives it. The time in which its code and files are fetched doesn't count. */
export async function reach<Screen extends State>(game: Game, key: string, longestMs = LONGEST_START_MS): Promise<Screen> {
  let left = longestMs;
  while (game.state.currentKey !== key || game.state.isChanging) {
    if (left <= 0) throw new Error(`${key} never began: ${game.state.currentKey} is on.`);
    const isWaiting = game.state.isFetching || game.state.isChanging;
    if (!isWaiting) left -= 100;
    await game.run(isWaiting ? Clock.STEP_MS : 100);
  }
  return game.state.current as Screen;
}
