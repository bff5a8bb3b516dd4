import { fileURLToPath } from 'node:url';

/** The folders whose modules are imported by their path from the project's root. */
const FOLDERS = ['engine', 'corvail-common', 'shared-libraries', 'games', 'host', 'tools'];

export const projectRoot = fileURLToPath(new URL('..', import.meta.url));

export const roots = FOLDERS.map((folder) => ({
  find: new RegExp(`^${folder}/`),
  replacement: `${projectRoot}${folder}/`,
}));
