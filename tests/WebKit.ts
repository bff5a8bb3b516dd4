import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { type AddressInfo, createServer } from 'node:net';
import type { Readable } from 'node:stream';
import { text } from 'node:stream/consumers';
import { setTimeout as pause } from 'node:timers/promises';

/** Room for the host's largest phone beside its panels, and for the browser's bar. */
const WINDOW = { width: 1500, height: 1130 };
const LONGEST_SCRIPT_MS = 300_000;

/** The engine of iPhones in a window that nobody sees. Its driver speaks WebDriver, which is JSON over http. */
export class WebKit {
  private readonly processes: ChildProcess[] = [];
  private session = '';

  async start(): Promise<void> {
    // Also when a test hangs, and is given up.
    process.once('exit', this.close);
    const screen = spawn('Xvfb', ['-displayfd', '3', '-nolisten', 'tcp', '-screen', '0', `${WINDOW.width}x${WINDOW.height}x24`], {
      stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
    });
    this.processes.push(screen);
    const display = (await text(screen.stdio[3] as Readable)).trim();
    const port = await freePort();
    const driver = spawn('WebKitWebDriver', [`--port=${port}`], {
      // Drawn by the graphics driver, pages may crash where there is no graphics card.
      env: { ...process.env, DISPLAY: `:${display}`, WEBKIT_SKIA_ENABLE_CPU_RENDERING: '1' },
      stdio: 'ignore',
    });
    this.processes.push(driver);
    const address = `http://127.0.0.1:${port}`;
    while (!(await fetch(`${address}/status`).catch(() => null))) {
      if (!display || driver.exitCode !== null || driver.signalCode) throw new Error('WebKit did not start');
      await pause(50);
    }
    const { sessionId } = await send<{ sessionId: string }>(`${address}/session`, { capabilities: {} });
    this.session = `${address}/session/${sessionId}`;
    await this.call('/window/rect', { x: 0, y: 0, ...WINDOW });
    await this.call('/timeouts', { script: LONGEST_SCRIPT_MS });
  }

  /** The browser ends with its screen. */
  readonly close = (): void => {
    process.off('exit', this.close);
    for (const each of this.processes) each.kill();
  };

  async goto(url: string): Promise<void> {
    await this.call('/url', { url });
  }

  /** Runs a script in the page, or in the frame of the game that it shows. */
  async evaluate<Answer>(script: string | ((argument: never) => unknown), argument: unknown, isInGame = false): Promise<Answer> {
    const { value, error } = await this.call<{ value: Answer; error?: string }>('/execute/async', {
      script: `
        const [argument, done] = arguments;
        const page = ${isInGame} ? document.querySelector('iframe[title="Game"]').contentWindow : window;
        Promise.resolve().then(() => page.eval(${JSON.stringify(`(${script})`)})(argument))
          .then((value) => done({ value }), (error) => done({ error: error + '\\n' + error.stack }));`,
      args: [argument ?? null],
    });
    if (error) throw new Error(error);
    return value;
  }

  /** Clicks a place of the page, in CSS pixels. */
  async click(x: number, y: number): Promise<void> {
    const actions = [
      { type: 'pointerMove', x: Math.round(x), y: Math.round(y) },
      { type: 'pointerDown', button: 0 },
      { type: 'pointerUp', button: 0 },
    ];
    await this.call('/actions', { actions: [{ type: 'pointer', id: 'finger', actions }] });
  }

  /** The whole page as a PNG. */
  async screenshot(): Promise<Buffer> {
    return Buffer.from(await this.call<string>('/screenshot'), 'base64');
  }

  private call<Answer>(path: string, body?: object): Promise<Answer> {
    return send(this.session + path, body);
  }
}

async function send<Answer>(address: string, body?: object): Promise<Answer> {
  const response = await fetch(address, body && { method: 'POST', body: JSON.stringify(body) });
  const { value } = await response.json() as { value: Answer & { error?: string; message?: string } };
  if (!response.ok) throw new Error(`${value.error} ${value.message}`);
  return value;
}

async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  server.close();
  await once(server, 'close');
  return port;
}
