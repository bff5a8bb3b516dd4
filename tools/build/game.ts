import { build } from 'vite';
import { art } from '../art/plugin';
import { gameFolder } from '../bundles';
import { roots } from '../roots';
import { gameFiles } from './gameFiles';
import { leanPixi } from './leanPixi';

/** What phones of 2019, and older ones, have long been updated to. */
export const TARGET = ['safari15.4', 'chrome93'];

/** What a game on a phone hardly ever needs. All else is one file, so that no screen has to wait for its code. */
const APART = /\/node_modules\/three\/|\/MockOrblyAPI\.ts$|\/pixi\.js\/lib\/unsafe-eval\//;

/**
 * Builds a game as a bundle of its own, with relative addresses only.
 * In a build for tests the running game can be reached from outside.
 */
export async function buildGame(bundle: string, outDir: string, mode: 'production' | 'test' = 'production'): Promise<void> {
  await build({
    configFile: false,
    root: gameFolder(bundle),
    base: './',
    mode,
    publicDir: false,
    logLevel: 'error',
    resolve: { alias: roots },
    plugins: [gameFiles(bundle), art(bundle), leanPixi()],
    build: {
      outDir,
      emptyOutDir: true,
      target: TARGET,
      assetsDir: '',
      modulePreload: { polyfill: false },
      license: { fileName: 'licences.md' },
      reportCompressedSize: false,
      rolldownOptions: { output: { codeSplitting: { groups: [{ name: 'game', test: (id) => !APART.test(id) }] } } },
    },
  });
}
