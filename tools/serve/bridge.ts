import { join } from 'node:path';
import { BRIDGE_ADDRESS, SCENE_ADDRESS } from '../../host/bridge/addresses';
import { build, type LibraryFormats } from 'vite';
import { TARGET } from '../build/game';
import { projectRoot, roots } from '../roots';

/** The bridge is a classic script, so that it has run before any script of the page. */
const SCRIPTS: Record<string, { entry: string; format: LibraryFormats }> = {
  [BRIDGE_ADDRESS]: { entry: 'host/bridge/page.ts', format: 'iife' },
  [SCENE_ADDRESS]: { entry: 'host/bridge/scene.ts', format: 'es' },
};

/** The host's scripts for the games' pages, each compiled when it is first asked for. */
export class BridgeScripts {
  private readonly compiled = new Map<string, Promise<string>>();

  /** Undefined when the address is none of theirs. */
  at(address: string): Promise<string> | undefined {
    if (!(address in SCRIPTS)) return undefined;
    const known = this.compiled.get(address);
    if (known) return known;
    const code = compile(SCRIPTS[address]);
    this.compiled.set(address, code);
    // What failed is tried again: the fault may lie in a file that nobody watches for this.
    code.catch(() => this.compiled.delete(address));
    return code;
  }

  forget(): void {
    this.compiled.clear();
  }
}

async function compile({ entry, format }: { entry: string; format: LibraryFormats }): Promise<string> {
  const result = await build({
    configFile: false,
    logLevel: 'warn',
    root: projectRoot,
    publicDir: false,
    resolve: { alias: roots },
    build: { write: false, target: TARGET, lib: { entry: join(projectRoot, entry), formats: [format], name: 'host' } },
  });
  const [output] = Array.isArray(result) ? result : [result];
  if (!('output' in output)) throw new Error(`${entry} was not built`);
  return output.output[0].code;
}

/** Puts the bridge before everything else in a game's page. */
export function withBridge(page: string): string {
  const tag = `<script src="${BRIDGE_ADDRESS}"></script>`;
  return /<head[^>]*>/i.test(page) ? page.replace(/<head[^>]*>/i, (head) => head + tag) : tag + page;
}
