import { fileURLToPath } from 'node:url';
import { load } from './run.mjs';

const { roots } = await load('roots.ts');
const { runnerImport } = await import('vite');
const makers = fileURLToPath(new URL('../games/kovarra/tools/makeData.ts', import.meta.url));
const { module } = await runnerImport(makers, { configFile: false, logLevel: 'warn', resolve: { alias: roots } });
await module.makeData(process.argv.slice(2));
