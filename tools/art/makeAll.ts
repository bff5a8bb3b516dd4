import { playableBundles } from '../bundles';
import { makeArt } from './build';

/** Puts the art of all games into the cache, so that no test has to wait for it. */
export async function makeAllArt(): Promise<void> {
  for (const bundle of ['host', ...playableBundles()]) await makeArt(bundle);
}
