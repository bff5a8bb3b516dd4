import { existsSync } from 'node:fs';
import { copyFile, mkdir } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { assetsFolder } from './catalogue';
import { Studio } from './studio';

/**
 * Writes every picture, sound and font that the sources of a game make to `<outDir>/assets/`, under the names that the
 * game asks for. A real file among the game's assets wins over its source. Gives the number of files, or fails with
 * the names of all that couldn't be made.
 */
export function buildArt(bundle: string, outDir: string): Promise<number> {
  return makeArt(bundle, async (path, source) => {
    const target = join(outDir, 'assets', path);
    await mkdir(dirname(target), { recursive: true });
    await copyFile(source, target);
  });
}

/** Makes the same files without writing them anywhere: whoever builds the game next finds them in the cache. */
export async function makeArt(bundle: string, use?: (path: string, source: string) => Promise<void>): Promise<number> {
  const studio = new Studio();
  try {
    const catalogue = await studio.catalogue(bundle);
    const make = async (path: string): Promise<void> => {
      const real = join(assetsFolder(bundle), path);
      const source = existsSync(real) ? real : await studio.file(bundle, path);
      if (source !== null) await use?.(path, source);
    };
    const results = await Promise.allSettled([...catalogue.entries.keys()].map(make));
    const faults = [...catalogue.faults, ...results.flatMap((result) => (result.status === 'rejected' ? [String(result.reason)] : []))];
    if (faults.length > 0) throw new Error(faults.join('\n'));
    return catalogue.entries.size;
  } finally {
    studio.close();
  }
}
