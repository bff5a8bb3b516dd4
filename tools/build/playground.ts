import { cpSync } from 'node:fs';
import { build } from 'vite';
import { projectRoot, roots } from '../roots';
import { leanPixi } from './leanPixi';

/** Builds the playground as the games are built, to measure the engine on it. */
export async function buildPlayground(outDir: string): Promise<void> {
  await build({
    configFile: false,
    root: `${projectRoot}tools/playground`,
    base: './',
    mode: 'test',
    publicDir: false,
    logLevel: 'error',
    resolve: { alias: roots },
    plugins: [leanPixi()],
    build: { outDir, emptyOutDir: true, assetsDir: '' },
  });
  cpSync(`${projectRoot}tools/playground/files`, `${outDir}/files`, { recursive: true });
}
