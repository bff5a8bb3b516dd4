import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { projectRoot } from './roots';

const games = join(projectRoot, 'games');

export const gameFolder = (bundle: string): string => join(games, bundle);

/** The games that have an entry page, by the folder of each. */
export const playableBundles = (): string[] => readdirSync(games).filter((bundle) => existsSync(join(gameFolder(bundle), 'index.html')));
