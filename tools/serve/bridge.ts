import { join } from 'node:path';
import { build } from 'vite';
import { projectRoot, roots } from '../roots';

/** Where a game's page finds the host's script. */
export const BRIDGE_ADDRESS = '/host-bridge.js';

/** The host's script as one classic script, so that it has run before any script of the page. */
export async function compileBridge(): Promise<string> {
  const result = await build({
    configFile: false,
    logLevel: 'warn',
    root: projectRoot,
    publicDir: false,
    resolve: { alias: roots },
    build: {
      write: false,
      lib: { entry: join(projectRoot, 'host/bridge/page.ts'), formats: ['iife'], name: 'hostBridge' },
    },
  });
  const [output] = Array.isArray(result) ? result : [result];
  if (!('output' in output)) throw new Error('The host bridge was not built');
  return output.output[0].code;
}

/** Puts the host's script before everything else in a game's page. */
export function withBridge(page: string): string {
  const tag = `<script src="${BRIDGE_ADDRESS}"></script>`;
  return /<head[^>]*>/i.test(page) ? page.replace(/<head[^>]*>/i, (head) => head + tag) : tag + page;
}
