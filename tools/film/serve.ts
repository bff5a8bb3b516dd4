import type { IncomingMessage, ServerResponse } from 'node:http';
import { chromium } from '@playwright/test';
import { findChromium } from '../chromium.mjs';
import { projectRoot } from '../roots';
import { gameServer } from '../serve/development';
import type { Order, Outcome } from './Order';
import { shoot } from './shoot';

const IDLE_MS = 5 * 60_000;
/** More films at once only take longer each. */
const MOST_AT_ONCE = 3;

/**
 * Keeps the games and a browser at hand, so that each film after the first is quick. `GET /film` tells whose project this
 * is, `POST /film` takes an order. Ends by itself when nobody has asked for a while.
 */
export async function serveFilms(port: number): Promise<void> {
  const address = `http://localhost:${port}/`;
  const server = await gameServer({ port, strictPort: true, hmr: false }, 'vite-film');
  const browser = await chromium.launch({ executablePath: findChromium() });
  const end = (): void => void browser.close().finally(() => process.exit());
  browser.on('disconnected', () => process.exit());

  let idle = setTimeout(end, IDLE_MS);
  let running = 0;
  const waiting: (() => void)[] = [];
  server.middlewares.stack.unshift({
    route: '/film',
    handle: async (request: IncomingMessage, response: ServerResponse) => {
      // Pages of the web name where they come from. An order writes a file, so it is none of theirs.
      if (request.headers.origin !== undefined) return void response.writeHead(403).end('Not for pages');
      if (request.method !== 'POST') return void response.end(projectRoot);
      const order = await readOrder(request);
      if (!order) return void response.writeHead(400).end('No order');
      clearTimeout(idle);
      if (running >= MOST_AT_ONCE) await new Promise<void>((begin) => waiting.push(begin));
      running++;
      const outcome = await shoot(browser, address, order).catch((error: unknown): Outcome => ({ errors: [], failure: String(error) }));
      response.end(JSON.stringify(outcome));
      running--;
      waiting.shift()?.();
      clearTimeout(idle);
      idle = setTimeout(end, IDLE_MS);
    },
  });
  await server.listen();
}

/** Null for what can't be read. */
async function readOrder(request: IncomingMessage): Promise<Order | null> {
  let text = '';
  try {
    for await (const part of request.setEncoding('utf8')) text += part;
    return JSON.parse(text) as Order | null;
  } catch {
    return null;
  }
}
