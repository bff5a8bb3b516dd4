import { load } from './run.mjs';

// It ends with whoever started it, even one that was killed and could say nothing.
process.stdin.on('end', () => process.exit()).resume();

const { serveBuilt } = await load('serve/built.ts');
await serveBuilt(Number(process.argv[2]));
