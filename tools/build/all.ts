import { join } from 'node:path';
import { readdirSync, readFileSync, rmSync } from 'node:fs';
import { gzipSync } from 'node:zlib';
import { playableBundles } from '../bundles';
import { projectRoot } from '../roots';
import { buildGame } from './game';

/** Builds every game that has an entry page into `dist/`, side by side. */
export async function buildAll(): Promise<void> {
  const dist = join(projectRoot, 'dist');
  rmSync(dist, { recursive: true, force: true });
  await Promise.all(playableBundles().map(async (bundle) => {
    const folder = join(dist, bundle);
    await buildGame(bundle, folder);
    console.log(`dist/${bundle}: ${Math.round(scriptSize(folder) / 1000)} kB of compressed script`);
  }));
}

const scriptSize = (folder: string): number =>
  readdirSync(folder)
    .filter((file) => file.endsWith('.js'))
    .reduce((sum, file) => sum + gzipSync(readFileSync(join(folder, file))).length, 0);
