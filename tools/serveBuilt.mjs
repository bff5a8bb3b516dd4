import { load } from './run.mjs';

const { serveBuilt } = await load('serve/built.ts');
await serveBuilt(Number(process.argv[2]));
