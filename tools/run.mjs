import { fileURLToPath } from 'node:url';
import { installPackages } from './install.mjs';

const tools = fileURLToPath(new URL('.', import.meta.url));

/** Loads one of the TypeScript tools, by its path from here, once the packages that it needs are there. */
export async function load(module) {
  installPackages();
  const { runnerImport } = await import('vite');
  const { NODE_ENV } = process.env;
  const options = { configFile: false, logLevel: 'warn' };
  const { module: { roots } } = await runnerImport(`${tools}roots.ts`, options);
  const loaded = await runnerImport(tools + module, { ...options, resolve: { alias: roots } });
  // Loading leaves "development" behind, and the games would be built for that.
  if (NODE_ENV === undefined) delete process.env.NODE_ENV;
  return loaded.module;
}
