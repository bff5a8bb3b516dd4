import { createReadStream, existsSync, rmSync, statSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createServer, type ServerResponse } from 'node:http';
import { extname, join, normalize } from 'node:path';
import { buildGame } from '../build/game';
import { buildHost } from '../build/host';
import { playableBundles } from '../bundles';
import { projectRoot } from '../roots';
import { BRIDGE_ADDRESS, compileBridge, withBridge } from './bridge';

const TYPES: Record<string, string> = {
  '.css': 'text/css',
  '.html': 'text/html',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.m4a': 'audio/mp4',
  '.ogg': 'audio/ogg',
  '.otf': 'font/otf',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
};

/**
 * Serves the games as built for tests, inside the host. A game is built when it is first asked for.
 * Everything lies in a folder of this server's own, so that several can run at the same time.
 */
export async function serveBuilt(port: number): Promise<void> {
  const folder = join(projectRoot, '.cache', 'built', String(port));
  process.on('exit', () => rmSync(folder, { recursive: true, force: true }));
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => process.exit());

  const [bridge] = await Promise.all([compileBridge(), buildHost(join(folder, 'host'))]);
  const games = new Map<string, Promise<void>>();
  const built = (bundle: string): Promise<void> => {
    const build = games.get(bundle) ?? buildGame(bundle, join(folder, bundle), 'test');
    games.set(bundle, build);
    return build;
  };

  const answer = async (path: string, response: ServerResponse): Promise<void> => {
    if (path === '/') return sendFile(join(folder, 'host/host/index.html'), response);
    if (path === '/playable.json') return send('.json', JSON.stringify(playableBundles()), response);
    if (path === BRIDGE_ADDRESS) return send('.js', bridge, response);
    const [, bundle, file] = /^\/games\/([^/]+)\/(.*)$/.exec(path) ?? [];
    if (!bundle) return sendFile(join(folder, 'host', path), response);
    if (!playableBundles().includes(bundle)) return notFound(response);
    await built(bundle);
    if (extname(file) !== '.html') return sendFile(join(folder, bundle, file), response);
    send('.html', withBridge(await readFile(join(folder, bundle, file), 'utf8')), response);
  };

  createServer((request, response) => {
    const path = normalize(decodeURIComponent(new URL(request.url ?? '/', 'http://localhost').pathname));
    answer(path, response).catch((error: unknown) => {
      response.statusCode = 500;
      response.end(String(error));
    });
  }).listen(port);
}

function send(ending: string, body: string, response: ServerResponse): void {
  response.setHeader('Content-Type', TYPES[ending]);
  response.end(body);
}

function sendFile(file: string, response: ServerResponse): void {
  if (!existsSync(file) || !statSync(file).isFile()) return notFound(response);
  response.setHeader('Content-Type', TYPES[extname(file)] ?? 'application/octet-stream');
  createReadStream(file).pipe(response);
}

function notFound(response: ServerResponse): void {
  response.statusCode = 404;
  response.end('Not found');
}
