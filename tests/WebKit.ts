import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer, type AddressInfo } from 'node:net';
import { setTimeout as pause } from 'node:timers/promises';

/** Room for the host's largest phone beside its panels, and for the browser's bar. */
const WINDOW = { width: 1500, height: 1130 };

/**
 * The engine of iPhones in a window of its own, on a screen that nobody sees. Its driver speaks JSON over http: see the
 * WebDriver recommendation of the W3C.
 */
export class WebKit {
  private readonly processes: ChildProcess[] = [];
  private session = '';

  static async start(): Promise<WebKit> {
    const webKit = new WebKit();
    try {
      await webKit.begin();
      return webKit;
    } catch (error) {
      await webKit.close();
      throw error;
    }
  }

  private async begin(): Promise<void> {
    const screen = spawn('Xvfb', ['-displayfd', '3', '-nolisten', 'tcp', '-screen', '0', `${WINDOW.width}x${WINDOW.height}x24`], { stdio: ['ignore', 'ignore', 'ignore', 'pipe'] });
    this.processes.push(screen);
    const [display] = await once(screen.stdio[3]!, 'data');
    const port = await freePort();
    this.processes.push(spawn('WebKitWebDriver', [`--port=${port}`], {
      // Without its own drawing of pages by the processor, the page's process may crash where there is no graphics card.
      env: { ...process.env, DISPLAY: `:${String(display).trim()}`, WEBKIT_SKIA_ENABLE_CPU_RENDERING: '1' },
      stdio: 'ignore',
    }));
    const address = `http://127.0.0.1:${port}/session`;
    while (!(await fetch(address.replace(/session$/, 'status')).catch(() => null))) await pause(50);
    const { sessionId } = await this.send<{ sessionId: string }>(address, { capabilities: {} });
    this.session = `${address}/${sessionId}`;
    await this.call('/window/rect', { x: 0, y: 0, ...WINDOW });
    await this.call('/timeouts', { script: 300_000 });
  }

  async close(): Promise<void> {
    if (this.session) await fetch(this.session, { method: 'DELETE' }).catch(() => {});
    for (const each of this.processes) each.kill();
  }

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

  async screenshot(): Promise<Buffer> {
    const response = await fetch(`${this.session}/screenshot`);
    const { value } = await response.json() as { value: string };
    return Buffer.from(value, 'base64');
  }

  private call<Answer>(path: string, body: object): Promise<Answer> {
    return this.send(this.session + path, body);
  }

  private async send<Answer>(address: string, body: object): Promise<Answer> {
    const response = await fetch(address, { method: 'POST', body: JSON.stringify(body) });
    const { value } = await response.json() as { value: Answer & { message?: string } };
    if (!response.ok) throw new Error(value.message);
    return value;
  }
}

async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  server.close();
  await once(server, 'close');
  return port;
}
