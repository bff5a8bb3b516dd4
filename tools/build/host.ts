import { join } from 'node:path';
import { build } from 'vite';
import { buildArt } from '../art/build';
import { projectRoot, roots } from '../roots';

/** Builds the host's own page, for serving built games without a development server. */
export async function buildHost(outDir: string): Promise<void> {
  await build({
    configFile: false,
    root: projectRoot,
    publicDir: false,
    logLevel: 'error',
    resolve: { alias: roots },
    build: { outDir, emptyOutDir: true, assetsDir: 'host', rollupOptions: { input: join(projectRoot, 'host/index.html') } },
  });
  await buildArt('host', join(outDir, 'host'));
}
