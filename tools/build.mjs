/*
 * Builds all playable games, through the TypeScript module that `load` brings in.
 */
import { load } from './run.mjs';

const { buildAll } = await load('build/all.ts');
await buildAll();
