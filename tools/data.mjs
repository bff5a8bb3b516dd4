/*
 * Makes Kovarra's data, handing the command line's arguments on to `makeData`.
 */
import { load } from './run.mjs';

const { makeData } = await load('../games/kovarra/tools/makeData.ts');
await makeData(process.argv.slice(2));
