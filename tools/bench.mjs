/*
 * Runs the TypeScript benchmarks in Chromium with the command line's arguments.
 */
import { load } from './run.mjs';
import { installChromium } from './chromium.mjs';

const { bench } = await load('bench/run.ts');
installChromium();
await bench(...process.argv.slice(2));
