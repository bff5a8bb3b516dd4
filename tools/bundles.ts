import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { projectRoot } from './roots';

/** The four games, by the folder that each has under `games/`. */
export const BUNDLES = ['zaffrins_flight', 'kovarra', 'brackwell_mania', 'trivia_game'] as const;

export const gameFolder = (bundle: string): string => join(projectRoot, 'games', bundle);

/** The bundles that have an entry page. */
export const playableBundles = (): string[] => BUNDLES.filter((bundle) => existsSync(join(gameFolder(bundle), 'index.html')));
