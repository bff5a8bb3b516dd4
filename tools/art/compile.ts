import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { readdir, rename, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { build } from 'vite';
import { projectRoot, roots } from '../roots';

export const cacheFolder = join(projectRoot, '.cache', 'art');

/** All files below a folder, sorted, with 2 before 10. */
export async function filesBelow(folder: string): Promise<string[]> {
  if (!existsSync(folder)) return [];
  const entries = await readdir(folder, { recursive: true, withFileTypes: true });
  return entries
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath, entry.name))
    .sort((one, other) => one.localeCompare(other, 'en', { numeric: true }));
}

async function fingerprint(files: readonly string[]): Promise<string> {
  const hash = createHash('sha256');
  for (const file of files) {
    const { mtimeMs, size } = await stat(file);
    hash.update(`${file} ${mtimeMs} ${size}\n`);
  }
  return hash.digest('hex').slice(0, 16);
}

const running = new Map<string, Promise<string>>();

/**
 * Turns the drawing modules and the worker into scripts that Node runs as they are. Gives the folder that holds them:
 * `worker.cjs`, and the modules as `0.cjs`, `1.cjs` and so on. Nothing is done when no source has changed: the pipeline's,
 * the modules themselves or what they share.
 */
export async function compile(modules: readonly string[], shared: readonly string[]): Promise<string> {
  const own = await filesBelow(join(projectRoot, 'tools', 'art'));
  const stamp = await fingerprint([...own, ...shared, ...modules]);
  const folder = join(cacheFolder, 'code', stamp);
  if (existsSync(folder)) return folder;
  let run = running.get(stamp);
  if (!run) {
    run = write(folder, modules).finally(() => running.delete(stamp));
    running.set(stamp, run);
  }
  return run;
}

async function write(folder: string, modules: readonly string[]): Promise<string> {
  const input: Record<string, string> = { worker: join(projectRoot, 'tools', 'art', 'worker.ts') };
  modules.forEach((file, index) => (input[index] = file));
  const draft = `${folder}.${process.pid}`;
  await build({
    configFile: false,
    root: projectRoot,
    logLevel: 'error',
    resolve: { alias: roots },
    publicDir: false,
    ssr: { noExternal: ['maxrects-packer'] },
    build: {
      ssr: true,
      outDir: draft,
      emptyOutDir: false,
      minify: false,
      rolldownOptions: { input, output: { format: 'cjs', exports: 'named', entryFileNames: '[name].cjs', chunkFileNames: 'shared-[hash].cjs' } },
    },
  });
  if (!existsSync(folder)) await rename(draft, folder);
  return folder;
}
