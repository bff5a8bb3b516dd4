import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { playableBundles } from '../bundles';
import { projectRoot } from '../roots';
import { buildGame } from './game';

/** Builds every game that has an entry page into `dist/`, side by side. */
export async function buildAll(): Promise<void> {
  const dist = join(projectRoot, 'dist');
  rmSync(dist, { recursive: true, force: true });
  await Promise.all(playableBundles().map(async (bundle) => {
    await buildGame(bundle, join(dist, bundle));
    console.log(`dist/${bundle}`);
  }));
}
