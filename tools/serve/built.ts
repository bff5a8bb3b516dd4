/*
 * Answers HTTP requests on localhost from a folder of builds under .cache that is named after the
 * port. The host is built before the server listens, while a game or the playground is built
 * inside the first request that needs it. An address is decoded and normalised, then tried in turn
 * as a fixed address, a bridge script, a playground or game file, and last a file of the host. The
 * bridge's tag is put into a game's page while it is sent, so the built file stays unchanged.
 */
import { createReadStream, existsSync, rmSync, statSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createServer, type ServerResponse } from 'node:http';
import { extname, join, normalize } from 'node:path';
import { buildGame } from '../build/game';
import { buildHost } from '../build/host';
import { buildPlayground } from '../build/playground';
import { playableBundles } from '../bundles';
import { typeOf } from '../fileTypes';
import { projectRoot } from '../roots';
import { BridgeScripts, withBridge } from './bridge';

/**
 * Serves the games as built for tests, inside the host, and the playground. Each is built when it is first asked for.
 * Everything lies in a folder of this server's own, so that several can run at the same time.
 */
export async function serveBuilt(port: number): Promise<void> {
  const folder = join(projectRoot, '.cache', 'built', String(port));
  process.on('exit', () => rmSync(folder, { recursive: true, force: true }));
  // A signal's default end skips the exit handlers, so it is turned into a normal exit that
  // removes the folder.
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => process.exit());

  await buildHost(join(folder, 'host'));
  const scripts = new BridgeScripts();
  const builds = new Map<string, Promise<void>>();
  const built = async (name: string): Promise<string> => {
    const target = join(folder, name);
    const build = builds.get(name) ?? (name === 'playground' ? buildPlayground(target) : buildGame(name, target, 'test'));
    // The promise is stored before it is awaited, so requests that arrive during a build share it.
    builds.set(name, build);
    await build;
    return target;
  };

  const answer = async (path: string, response: ServerResponse): Promise<void> => {
    if (path === '/') return sendFile(join(folder, 'host/host/index.html'), response);
    if (path === '/playable.json') return send('playable.json', JSON.stringify(playableBundles()), response);
    const script = await scripts.at(path);
    if (script) return send(path, script, response);
    // "/games/chess/a/b.js" gives the game "chess" and the file "a/b.js". Without a match all
    // parts are undefined, and the host's files are tried.
    const [, playground, game, file] = /^\/(?:(playground)|games\/([^/]+))\/(.*)$/.exec(path) ?? [];
    if (playground) return sendFile(join(await built(playground), file), response);
    if (!game) return sendFile(join(folder, 'host', path), response);
    if (!playableBundles().includes(game)) return notFound(response);
    const asked = join(await built(game), file);
    if (extname(file) !== '.html') return sendFile(asked, response);
    send(asked, withBridge(await readFile(asked, 'utf8')), response);
  };

  createServer((request, response) => {
    const path = pathOf(request.url);
    if (path === null) {
      response.statusCode = 400;
      response.end('No address');
      return;
    }
    answer(path, response).catch((error: unknown) => {
      response.statusCode = 500;
      response.end(String(error));
    });
  }).listen(port, 'localhost');
}

/** Null for an address that can't be read. */
function pathOf(url = '/'): string | null {
  try {
    // Decoding comes first, so that "/a/..%2Fb" becomes "/a/../b" and then "/b". A malformed
    // escape such as "%" throws, which leads to status 400.
    return normalize(decodeURIComponent(new URL(url, 'http://localhost').pathname));
  } catch {
    return null;
  }
}

function send(name: string, body: string, response: ServerResponse): void {
  response.setHeader('Content-Type', typeOf(name) ?? 'text/plain');
  response.end(body);
}

function sendFile(file: string, response: ServerResponse): void {
  if (!existsSync(file) || !statSync(file).isFile()) return notFound(response);
  response.setHeader('Content-Type', typeOf(file) ?? 'application/octet-stream');
  createReadStream(file).pipe(response);
}

function notFound(response: ServerResponse): void {
  response.statusCode = 404;
  response.end('Not found');
}
