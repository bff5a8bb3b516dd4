import { join } from 'node:path';
import type { Plugin } from 'vite';
import { buildInfo, BUILD_INFO_PATH } from '../buildInfo';
import { playableBundles } from '../bundles';
import { projectRoot } from '../roots';
import { BridgeScripts, withBridge } from './bridge';

/** Pages in deeper folders are for development, and open without the host. */
const GAME_PAGE = /^\/games\/[^/]+\/[^/]*$/;

/** True for the address of a request that came over no network. */
export const isThisMachine = (address = ''): boolean => /^((::ffff:)?127\.[\d.]+|::1)$/.test(address);

/** Serves the host's page as the root, and the games with the bridge that the host app would put into their pages. */
export function localHost(): Plugin {
  const scripts = new BridgeScripts();
  return {
    name: 'local-host',
    apply: 'serve',
    configureServer(server) {
      server.watcher.on('change', (file) => {
        if (!file.startsWith(join(projectRoot, 'host', 'bridge'))) return;
        scripts.forget();
        server.ws.send({ type: 'full-reload' });
      });
      // The phones' network may play, but opens no files in this machine's editor.
      server.middlewares.use('/__open-in-editor', ({ socket }, response, next) => {
        if (isThisMachine(socket.remoteAddress)) return next();
        response.statusCode = 403;
        response.end('Only for this machine');
      });
      server.middlewares.use((request, response, next) => {
        const [path] = (request.url ?? '').split('?');
        const send = (type: string, body: string) => {
          response.setHeader('Content-Type', type);
          response.setHeader('Cache-Control', 'no-cache');
          response.end(body);
        };
        if (path === '/') request.url = '/host/index.html';
        const script = scripts.at(path);
        if (script) script.then((code) => send('text/javascript', code), next);
        else if (path === '/playable.json') send('application/json', JSON.stringify(playableBundles()));
        else if (path.startsWith('/games/') && path.endsWith(BUILD_INFO_PATH)) send('application/json', JSON.stringify(buildInfo()));
        else next();
      });
    },
    transformIndexHtml: {
      order: 'post',
      handler: (page, { path }) => (GAME_PAGE.test(path) ? withBridge(page) : page),
    },
  };
}
