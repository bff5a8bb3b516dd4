import { setTimeout as pause } from 'node:timers/promises';
import sharp from 'sharp';
import type { OpenOptions } from 'host/control';
import { PhoneGame } from './PhoneGame';
import type { WebKit } from './WebKit';

/** A game open in WebKit. Game time passes only when the test plays on. */
export class WebKitGame extends PhoneGame {
  readonly page = this.scripted(false);
  readonly frame = this.scripted(true);

  constructor(private readonly webKit: WebKit, bundle: string) {
    super(bundle);
  }

  /** Opens a game in the host at that address, which must be the browser's first page there. */
  static async open(webKit: WebKit, address: string, bundle: string, { state, ...options }: OpenOptions = {}): Promise<WebKitGame> {
    const game = new WebKitGame(webKit, bundle);
    await webKit.goto(address);
    await game.page.evaluate(watchGame);
    await game.page.evaluate(([name, chosen]) => host.open(name, chosen), [bundle, { asksForParty: false, motion: 'none', state, ...options }] as const);
    await game.started();
    if (state) await game.reach(typeof state === 'string' ? state : state[0]);
    return game;
  }

  async tapAt(x: number, y: number): Promise<void> {
    const { left, top, width, height } = await this.place();
    await this.webKit.click(left + x * width, top + y * height);
  }

  /** The phone's screen. */
  async screenshot(): Promise<Buffer> {
    if (this.bundle !== 'trivia_game') await this.frame.evaluate(() => __GAME__.render());
    return sharp(await this.webKit.screenshot()).extract(await this.place()).png().toBuffer();
  }

  /** What the page wrote as errors. */
  errors(): Promise<string[]> {
    return this.page.evaluate(() => globalThis.gameErrors);
  }

  private async started(): Promise<void> {
    const hasStarted = (isQuiz: boolean) => (isQuiz ? document.readyState === 'complete' && location.href !== 'about:blank' : !!globalThis.__GAME__?.renderer);
    while (!(await this.frame.evaluate(hasStarted, this.bundle === 'trivia_game').catch(() => false))) await pause(50);
  }

  private place(): Promise<{ left: number; top: number; width: number; height: number }> {
    return this.page.evaluate(() => {
      const { left, top, width, height } = document.querySelector('iframe[title="Game"]')!.getBoundingClientRect();
      return { left: Math.round(left), top: Math.round(top), width, height };
    });
  }

  private scripted(isInGame: boolean): PhoneGame['page'] {
    return { evaluate: (script: string | ((argument: never) => unknown), argument?: unknown): Promise<never> => this.webKit.evaluate(script, argument, isInGame) };
  }
}

declare global {
  var gameErrors: string[];
}

/** Runs in the host's page: hears of errors in each game's page from its first script on, and stops its loop. */
function watchGame(): void {
  const errors: string[] = (globalThis.gameErrors = []);
  const connect = window.connectGame!;
  window.connectGame = (line) => {
    const page = document.querySelector<HTMLIFrameElement>('iframe[title="Game"]')!.contentWindow as Window & typeof globalThis;
    page.addEventListener('error', ({ error, message, target }) => {
      const missing = target instanceof page.Element && (target.getAttribute('src') ?? target.getAttribute('href'));
      errors.push(missing ? `${missing} is missing` : `${message}\n${error?.stack}`);
    }, true);
    page.addEventListener('unhandledrejection', ({ reason }) => errors.push(`${reason}\n${reason?.stack}`));
    const log = page.console.error.bind(page.console);
    page.console.error = (...parts: unknown[]) => {
      errors.push(parts.join(' '));
      log(...parts);
    };
    if (!page.location.pathname.includes('/trivia_game/')) page.requestAnimationFrame = () => 0;
    return connect(line);
  };
}
