import { writeFileSync } from 'node:fs';
import { makeCodes } from 'games/kovarra/tools/makeCodes';
import { makePipeLevels } from 'games/kovarra/tools/pipes/makePipeLevels';
import { makeRaces } from 'games/kovarra/tools/races/makeRaces';

/** What each gives: texts by their files below `assets/`. */
const MAKERS: Readonly<Record<string, () => Record<string, string> | Promise<Record<string, string>>>> = {
  codes: () => makeCodes(),
  pipes: () => makePipeLevels(),
  races: () => makeRaces(),
};

/** Writes the game's data files of these kinds, or of all. The same program gives the same files. */
export async function makeData(kinds: readonly string[]): Promise<void> {
  const unknown = kinds.find((kind) => !(kind in MAKERS));
  if (unknown !== undefined) throw new Error(`No data is called "${unknown}", only ${Object.keys(MAKERS).join(', ')}`);
  for (const kind of kinds.length ? kinds : Object.keys(MAKERS)) {
    for (const [file, text] of Object.entries(await MAKERS[kind]())) {
      writeFileSync(new URL(`../assets/${file}`, import.meta.url), text);
      console.log(`games/kovarra/assets/${file}`);
    }
  }
}
