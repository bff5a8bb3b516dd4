/*
 * Runs one Vite server behind two doors: plain http, and https with this machine's own
 * certificate. The https server has no handling of its own, as it passes requests to Vite's
 * middlewares and upgrades to Vite's http server. Vite must listen first, because the https port
 * is derived from the one it got.
 */
import { createServer as createSecureServer } from 'node:https';
import { networkInterfaces } from 'node:os';
import { createServer, type ServerOptions, type ViteDevServer } from 'vite';
import { art } from '../art/plugin';
import { TARGET } from '../build/game';
import { projectRoot, roots } from '../roots';
import { certificate } from './certificate';
import { localHost } from './plugin';

const PORT = Number(process.env.PORT ?? 5173);

/** Serves the host and the games on this machine, and over https to phones in the same network. */
export async function startServer(): Promise<void> {
  const server = await gameServer({ port: PORT, host: true }, 'vite');
  await server.listen();
  const local = server.resolvedUrls?.local[0] ?? `http://localhost:${PORT}/`;

  const addresses = networkAddresses();
  const secure = createSecureServer(await certificate(addresses), server.middlewares);
  // WebSocket handshakes arrive as upgrade events and bypass the middlewares, so without this line
  // a page opened over https gets no live reload.
  secure.on('upgrade', (request, socket, head) => server.httpServer?.emit('upgrade', request, socket, head));
  // The port is read from the resolved address, as Vite may have moved on from a taken one: 5173
  // leads to 5174 here.
  const port = await listen(secure, Number(new URL(local).port) + 1);

  console.log(`\n  On this machine:   ${local}`);
  for (const address of addresses) console.log(`  On a phone nearby: https://${address}:${port}/`);
  if (addresses.length > 0) console.log('  (the phone warns of the certificate at first: it is this machine\'s own)');
}

/** The host and the games, made on request. Servers that run at the same time need caches of different names. */
export const gameServer = (options: ServerOptions, cache: string): Promise<ViteDevServer> =>
  createServer({
    configFile: false,
    root: projectRoot,
    appType: 'mpa',
    publicDir: false,
    cacheDir: `.cache/${cache}`,
    clearScreen: false,
    resolve: { alias: roots },
    plugins: [localHost(), art()],
    oxc: { target: TARGET },
    optimizeDeps: { entries: ['host/index.html', 'games/*/index.html'], rolldownOptions: { transform: { target: TARGET } } },
    server: { ...options, watch: { ignored: ['**/.cache/**', '**/dist/**', '**/test-results/**'] } },
  });

function networkAddresses(): string[] {
  return Object.values(networkInterfaces()).flatMap((list) =>
    (list ?? []).filter(({ family, internal }) => family === 'IPv4' && !internal).map(({ address }) => address));
}

/** Listens on the port, or on the next free one. */
function listen(server: ReturnType<typeof createSecureServer>, port: number): Promise<number> {
  return new Promise((resolve, reject) => {
    server.once('listening', () => resolve(port));
    // This listener stays, since each taken port raises the error anew. With 5174 and 5175 taken,
    // the promise resolves to 5176.
    server.on('error', (error: NodeJS.ErrnoException) => {
      if (error.code !== 'EADDRINUSE') return reject(error);
      port += 1;
      server.listen(port);
    });
    server.listen(port);
  });
}
