/*
 * Searches a plan for the even races and one for the odd, and turns both into JSON texts by file
 * name.
 */
import { type Plan, RaceSearch } from 'games/kovarra/tools/races/RaceSearch';

const ROUNDS = 500_000;

function recordsOf({ moves, places }: Plan, race: number): object[] {
  return moves.flatMap((list, ship) => list.map(({ start, span, lane }, index) => {
    // Times become fractions of the race: 171 gives 0.855.
    return { ship, startTime: start / 200, duration: span / 200, lane, place: places[race][ship][index] };
  }));
}

/** The scripts of the eight races, by their files. */
export function makeRaces(rounds = ROUNDS): Record<string, string> {
  const files: Record<string, string> = {};
  for (const parity of [0, 1]) {
    const plan = new RaceSearch(parity).run(rounds);
    plan.places.forEach((_, race) => {
      const records = recordsOf(plan, race).map((record) => `  ${JSON.stringify(record)}`);
      // Undoes the split by parity: race 3 of the odd ones is file 7.
      files[`json/race-${2 * race + parity}.json`] = `[\n${records.join(',\n')}\n]\n`;
    });
  }
  return files;
}
