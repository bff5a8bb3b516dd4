import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import type { Page } from '@playwright/test';
import { PhraseLookup, type PhraseTable } from 'corvail-common/localization/PhraseLookup';
import { worded } from 'corvail-common/testing/worded';
import type {} from 'engine/forScripts';
import type { PointLike } from 'engine/geometry';
import type { Report } from 'host/reports';
import { projectRoot } from '../tools/roots';

/** Where a script runs: the host's page or the game's. */
type Scripted = Pick<Page, 'evaluate'>;

/** A game open in the host's phone, in whatever browser. */
export abstract class PhoneGame {
  abstract readonly page: Scripted;
  abstract readonly frame: Scripted;
  private readonly phrases: PhraseLookup;

  constructor(readonly bundle: string) {
    this.phrases = phrasesOf(bundle);
  }

  /** Taps a place, given in shares of the screen's width and height. */
  abstract tapAt(x: number, y: number): Promise<void>;

  /** What the phone shows now, as a PNG. */
  async screenshot(): Promise<Buffer> {
    await this.frame.evaluate(() => globalThis.__GAME__?.render());
    return this.photograph();
  }

  protected abstract photograph(): Promise<Buffer>;

  /** Waits in game time for an object, takes the time that a person takes to react, and taps its middle. See `find` for what names one. */
  async tap(name: string | RegExp): Promise<void> {
    await this.find(name);
    await this.run(REACTION_MS);
    const { x, y } = await this.find(name);
    await this.tapAt(x, y);
  }

  /**
   * Plays on until an object is in sight whose phrase (by its key, such as `hub.play`), text, name or picture is the
   * given one, and gives its middle in shares of the screen. Time runs as fast as the machine can.
   */
  async find(name: string | RegExp, longestMs = 60_000): Promise<PointLike> {
    const found = await this.waitFor('object', name, longestMs);
    if (!found) throw new Error(`No ${name} on the screen. There are: ${(await this.inSight()).join(' | ')}`);
    return found;
  }

  /** The object's middle and size in the game's units, if it is in sight now. */
  see(name: string | RegExp): Promise<{ x: number; y: number; width: number; height: number } | null> {
    return this.frame.evaluate(({ text = '', source, flags }) => {
      const box = __SCREEN__.onScreen(__GAME__, source === undefined ? text : new RegExp(source, flags))?.worldBounds;
      return box ? { x: box.centerX, y: box.centerY, width: box.width, height: box.height } : null;
    }, this.patternOf(name));
  }

  /** Plays on until the state of that key has built its screen. */
  async reach(state: string | RegExp, longestMs = 60_000): Promise<void> {
    const hasBegun = await this.waitFor('state', state, longestMs);
    if (!hasBegun) throw new Error(`${state} never began: ${await this.frame.evaluate(() => __GAME__.state.currentKey)} is on`);
  }

  /** Waits for a state that comes by the page's clock, on which no time can be hurried. The game plays on meanwhile. */
  async comesBy(state: string): Promise<void> {
    while (!(await this.playUntil('state', state, SLICE_MS))) await pause(SLICE_MS);
  }

  /** The clock of the game's page stands still from now on, that much later: a countdown on it, such as a race's, waits for the test. */
  async stopClock(later = 0): Promise<void> {
    await this.frame.evaluate((ms) => {
      const time = Date.now() + ms;
      const Before = Date;
      globalThis.Date = class extends Before {
        static override now(): number {
          return time;
        }

        constructor(...parts: [] | [number]) {
          super(...(parts.length > 0 ? parts : [time]) as [number]);
        }
      } as DateConstructor;
    }, later);
  }

  /** Lets that much game time pass, as fast as the machine can. Timers of the page keep their own pace. */
  async run(ms: number): Promise<void> {
    await this.frame.evaluate((time) => __GAME__.run(time), ms);
  }

  /** Texts, names and pictures in sight. */
  inSight(): Promise<string[]> {
    return this.frame.evaluate(() => __SCREEN__.listInSight(__GAME__));
  }

  async reports(operation: string): Promise<readonly unknown[][]> {
    const reports: readonly Report[] = await this.page.evaluate(() => host.reports());
    return reports.filter((report) => report.operation === operation).map(({ args }) => [...args]);
  }

  saved<State>(): Promise<State> {
    return this.page.evaluate((bundle) => host.saved(bundle) as State, this.bundle);
  }

  /** What the host brings takes a few seconds, in which the game may play on for longer than it was given. */
  private async waitFor(kind: Wanted['kind'], name: string | RegExp, longestMs: number): Promise<PointLike | null> {
    const start = Date.now();
    let place: PointLike | null = null;
    while (!place && Date.now() < start + HOST_TAKES_MS) place = await this.playUntil(kind, name, longestMs);
    return place;
  }

  private playUntil(kind: Wanted['kind'], name: string | RegExp, longestMs: number): Promise<PointLike | null> {
    return this.frame.evaluate(playUntil, { kind, longestMs, ...this.patternOf(name) });
  }

  private patternOf(name: string | RegExp): Pattern {
    const wanted = worded(name, (key) => this.phrases.find(key));
    return typeof wanted === 'string' ? { text: wanted } : { source: wanted.source, flags: wanted.flags };
  }
}

const REACTION_MS = 1000;
const SLICE_MS = 100;
const HOST_TAKES_MS = 5000;

interface Pattern {
  text?: string;
  source?: string;
  flags?: string;
}

function phrasesOf(bundle: string): PhraseLookup {
  const folder = join(projectRoot, 'games', bundle, 'assets/lang');
  const [file] = readdirSync(folder);
  return new PhraseLookup('en', JSON.parse(readFileSync(join(folder, file), 'utf8')) as PhraseTable);
}

interface Wanted extends Pattern {
  kind: 'object' | 'state';
  longestMs: number;
}

/**
 * Runs in the game's page: plays on until the wanted is there, and gives its middle in shares of the screen. While a
 * screen's code or files are on their way, which takes as long as the machine needs, no time counts.
 */
async function playUntil({ kind, text, source, flags, longestMs }: Wanted): Promise<PointLike | null> {
  const STEP_MS = 100;
  const game = __GAME__;
  const { load, state } = game;
  const pattern = text ?? new RegExp(source ?? '', flags);

  const find = (): PointLike | null => {
    if (kind === 'object') {
      const object = __SCREEN__.onScreen(game, pattern);
      if (!object) return null;
      const { x, y } = __SCREEN__.middleOf(object);
      return { x: x / game.width, y: y / game.height };
    }
    const key = state.isChanging ? null : state.currentKey;
    const isOn = key !== null && (typeof pattern === 'string' ? key.toLowerCase() === pattern.toLowerCase() : pattern.test(key));
    return isOn ? { x: 0.5, y: 0.5 } : null;
  };

  for (let time = 0; time < longestMs;) {
    const place = find();
    if (place) return place;
    const isLoading = !state.current || state.isChanging || state.isFetching || load['total'] > 0;
    await game.run(isLoading ? 1 : STEP_MS);
    if (!isLoading) time += STEP_MS;
    // The page's own tasks have their turn: answers of the host, timers, files.
    await new Promise((resolve) => setTimeout(resolve, isLoading ? 10 : 0));
  }
  return null;
}
