import { setTimeout as pause } from 'node:timers/promises';
import sharp from 'sharp';
import type { OpenOptions } from 'host/control';
import { seedChance, stopTime } from './pageScripts';
import { PhoneGame } from './PhoneGame';
import type { WebKit } from './WebKit';

/** A game open in WebKit. An engine game plays only as the test has it play. */
export class WebKitGame extends PhoneGame {
  readonly page = this.scripted(false);
  readonly frame = this.scripted(true);

  private constructor(private readonly webKit: WebKit, bundle: string) {
    super(bundle);
  }

  /** Opens a game in the host that is served at that address. */
  static async open(webKit: WebKit, address: string, bundle: string, options: OpenOptions = {}): Promise<WebKitGame> {
    const game = new WebKitGame(webKit, bundle);
    const { seed, state } = options;
    await webKit.goto(address);
    if (seed) await game.page.evaluate(seedChance, seed);
    await game.page.evaluate(prepareGame, [
      ...(bundle === 'trivia_game' ? [] : [`(${stopTime})()`]),
      ...(seed ? [`(${seedChance})(${seed})`] : []),
    ]);
    await game.page.evaluate(([name, chosen]) => host.open(name, chosen), [bundle, { asksForParty: false, motion: 'none', ...options }] as const);
    await game.started();
    if (state) await game.reach(typeof state === 'string' ? state : state[0]);
    return game;
  }

  async tapAt(x: number, y: number): Promise<void> {
    const { left, top, width, height } = await this.place();
    await this.webKit.click(left + x * width, top + y * height);
  }

  /** What went wrong in the game's page. */
  errors(): Promise<string[]> {
    return this.page.evaluate(() => gameErrors);
  }

  protected async photograph(): Promise<Buffer> {
    // The browser has drawn once the next picture begins.
    await this.page.evaluate(() => new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve))));
    return sharp(await this.webKit.screenshot()).extract(await this.place()).png().toBuffer();
  }

  private async started(): Promise<void> {
    const hasStarted = (isQuiz: boolean) => {
      const page = document.querySelector<HTMLIFrameElement>('iframe[title="Game"]')?.contentWindow as typeof globalThis | null | undefined;
      return !!(isQuiz ? page?.document.querySelector('#app > *') : page?.__GAME__?.renderer);
    };
    while (!(await this.page.evaluate(hasStarted, this.bundle === 'trivia_game'))) {
      const [error] = await this.errors();
      if (error) throw new Error(error);
      await pause(50);
    }
  }

  private place(): Promise<{ left: number; top: number; width: number; height: number }> {
    return this.page.evaluate(() => {
      const { left, top, width, height } = document.querySelector('iframe[title="Game"]')!.getBoundingClientRect();
      return { left: Math.round(left), top: Math.round(top), width: Math.round(width), height: Math.round(height) };
    });
  }

  private scripted(isInGame: boolean): PhoneGame['page'] {
    return { evaluate: (script: string | ((argument: never) => unknown), argument?: unknown): Promise<never> => this.webKit.evaluate(script, argument, isInGame) };
  }
}

declare global {
  /** What the host's page heard of errors in the game's, in WebKit. */
  var gameErrors: string[];
}

/** Runs in the host's page, since the driver has no script before a page's own: the game's page asks the host for its line first of all. */
function prepareGame(scripts: string[]): void {
  const errors: string[] = (globalThis.gameErrors = []);
  const connect = window.connectGame!;
  window.connectGame = (line) => {
    const page = document.querySelector<HTMLIFrameElement>('iframe[title="Game"]')!.contentWindow as Window & typeof globalThis;
    page.addEventListener('error', ({ error, message, target }) => {
      const missing = target instanceof page.Element && (target.getAttribute('src') ?? target.getAttribute('href'));
      errors.push(missing ? `${missing} is missing` : `${message}\n${error?.stack}`);
    }, true);
    page.addEventListener('unhandledrejection', ({ reason }) => errors.push(`${reason}\n${reason?.stack}`));
    page.console.error = (...parts: unknown[]) => errors.push(parts.join(' '));
    for (const script of scripts) page.eval(script);
    return connect(line);
  };
}
