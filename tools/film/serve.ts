import type { IncomingMessage } from 'node:http';
import { chromium } from '@playwright/test';
import { findChromium } from '../chromium.mjs';
import { projectRoot } from '../roots';
import { gameServer } from '../serve/development';
import type { Order } from './Order';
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
    handle: async (request: IncomingMessage, response: { end(text: string): void }) => {
      if (request.method !== 'POST') return response.end(projectRoot);
      clearTimeout(idle);
      if (running >= MOST_AT_ONCE) await new Promise<void>((begin) => waiting.push(begin));
      running++;
      const order = JSON.parse(await textOf(request)) as Order;
      response.end(JSON.stringify(await shoot(browser, address, order)));
      running--;
      waiting.shift()?.();
      clearTimeout(idle);
      idle = setTimeout(end, IDLE_MS);
    },
  });
  await server.listen();
}

async function textOf(request: IncomingMessage): Promise<string> {
  let text = '';
  for await (const part of request.setEncoding('utf8')) text += part;
  return text;
}
