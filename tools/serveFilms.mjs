/*
 * Makes sure of Chromium, then starts the film server with the number from the command line.
 */
import { load } from './run.mjs';
import { installChromium } from './chromium.mjs';

const { serveFilms } = await load('film/serve.ts');
installChromium();
await serveFilms(Number(process.argv[2]));
