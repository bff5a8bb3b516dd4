/*
 * Ties the made files into Vite in two ways that share only the stored config. While the dev
 * server runs, a request for a game's asset goes to one studio, which answers with the path of a
 * made file or null, and a change among the sources makes that studio forget before the page
 * reloads. After a build, the game's whole set is written into the output folder.
 */
import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { basename, join, resolve } from 'node:path';
import type { Plugin, ResolvedConfig } from 'vite';
import { typeOf } from '../fileTypes';
import { buildArt } from './build';
import { assetsFolder, isPartOfArt } from './catalogue';
import { Studio } from './studio';

/**
 * Gives the games the files that are made from sources: on request in development, all of them in a build.
 * A build needs the bundle's name, unless its root is the game's own folder.
 */
export function art(bundle?: string): Plugin {
  let config: ResolvedConfig;
  return {
    name: 'art',
    configResolved(resolved) {
      config = resolved;
    },
    configureServer(server) {
      const studio = new Studio();
      server.httpServer?.on('close', () => studio.close());
      server.watcher.on('all', (event, file) => {
        if (!isPartOfArt(file)) return;
        studio.forget();
        if (event === 'change') server.ws.send({ type: 'full-reload' });
      });
      server.middlewares.use((request, response, next) => {
        const address = decodeURIComponent((request.originalUrl ?? request.url ?? '').split('?')[0]);
        // `/quiz/assets/img/a.png` gives `quiz` and `img/a.png`. Any address that doesn't match
        // leaves both undefined and goes on to the next handler.
        const [, game, path] = /(?:^|\/)([\w-]+)\/assets\/(.+)$/.exec(address) ?? [];
        // A file that lies in the folder itself wins over a made one.
        if (!game || !path || !typeOf(path) || existsSync(join(assetsFolder(game), path))) return next();
        studio
          .file(game, path)
          .then(async (file) => {
            if (file === null) return next();
            // The file's name is the tag, so a 304 is only right as long as changed contents come
            // under another name.
            const tag = `"${basename(file)}"`;
            response.setHeader('Cache-Control', 'no-cache');
            response.setHeader('ETag', tag);
            if (request.headers['if-none-match'] === tag) {
              response.statusCode = 304;
              return response.end();
            }
            response.setHeader('Content-Type', typeOf(path) ?? '');
            response.end(await readFile(file));
          })
          .catch((error: unknown) => {
            config.logger.error(String(error), { timestamp: true });
            response.statusCode = 500;
            response.end(String(error));
          });
      });
    },
    async closeBundle() {
      // Vite runs this hook when a dev server closes, too.
      if (config.command !== 'build') return;
      const game = bundle ?? basename(config.root);
      if (!existsSync(assetsFolder(game))) return;
      const count = await buildArt(game, resolve(config.root, config.build.outDir));
      config.logger.info(`${game}: ${count} pictures, sounds and fonts`);
    },
  };
}
