/*
 * Loads the development server's TypeScript through the runner and starts it.
 */
import { load } from './run.mjs';

const { startServer } = await load('serve/development.ts');
await startServer();
