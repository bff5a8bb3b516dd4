/*
 * Measures how playable a maze level is by running it on a simulated board, without a page. For
 * each screen height a trial is opened and shown the level, a map of ways is built from it, and
 * searches and simulated players then share both. The trial keeps its weight and flight between
 * runs, so the order in which these are set matters.
 */
import 'engine/testingSetup';
import { readFileSync } from 'node:fs';
import { Random } from 'engine/Random';
import type { LevelFile } from 'games/brackwell_mania/minigame/hurlwing/grid';
import { faultsOf } from 'games/brackwell_mania/tools/maze/levelRules';
import { MazeTrial } from 'games/brackwell_mania/tools/maze/MazeTrial';
import { NO_HANDS, PAIRS, playLevel } from 'games/brackwell_mania/tools/maze/playLevel';
import { HOLDS, searchWay } from 'games/brackwell_mania/tools/maze/searchWay';
import { Ways } from 'games/brackwell_mania/tools/maze/Ways';

export { faultsOf } from 'games/brackwell_mania/tools/maze/levelRules';

const WEIGHTS = [0.4, 0.65, 0.9];
const PHONES = [1920, 2337];
const TABLET = 1440;
/**
 * Ways keeps this much free on each side of the body, so a straight passage has to be at least 80
 * wider than the alien.
 */
const NARROWEST_GAP = 40;
const WILD_STEPS = 1200;
const GIVEN_UP_S = 60;

/** Seconds of play, and what is wrong with the level. */
export interface MazeReport {
  index: number;
  practised: string;
  novice: string;
  untouched: string;
  afterWildPlay: string;
  faults: string[];
}

/** The tutorial first. */
export function readLevels(): LevelFile['levels'] {
  const { tutorial, levels } = JSON.parse(readFileSync(new URL('../../assets/minigame/planetary-putt/zorbo-levels.json', import.meta.url), 'utf8')) as LevelFile;
  return [tutorial, ...levels];
}

/**
 * Leaves out the tutorial, which readLevels puts at index 0.
 */
export const faultsOfAll = (): string[] => faultsOf(readLevels().slice(1));

/** Plays one level on phones and a tablet with light and heavy aliens, by people, perfect hands and wild ones. */
export async function examineMaze(index: number, runs: number): Promise<MazeReport> {
  const level = readLevels()[index];
  const faults: string[] = [];
  const times: Record<keyof typeof PAIRS, number[]> = { practised: [], novice: [] };
  let [untouched, worst]: [number | null, number] = [null, 0];
  for (const height of [...PHONES, TABLET]) {
    const trial = await MazeTrial.open(height);
    trial.show(level);
    // Has to come after show, because the walls, the lit hatch and the alien's starting place are
    // read from the trial.
    const ways = new Ways(trial);
    if (new Ways(trial, NARROWEST_GAP).length === Infinity) faults.push(`a gap is too narrow at ${height}`);
    for (const weight of height === TABLET ? [0.65] : WEIGHTS) {
      trial.weight = weight;
      if (height !== PHONES[0] && !searchWay(trial, ways)) faults.push(`no way at ${height} with weight ${weight}`);
      if (height === TABLET) continue;
      for (const pair of ['practised', 'novice'] as const) {
        // With 10 runs, two phones and three weights give 60 times per pair. At least one run is
        // needed, since spread reads from both lists.
        for (let seed = 1; seed <= runs; seed++) times[pair].push(playLevel(trial, ways, pair, seed));
      }
    }
    if (height === TABLET) continue;
    // The loop above ends on 0.9, so the middle weight is set again.
    trial.weight = 0.65;
    if (height === PHONES[1]) untouched = searchWay(trial, ways, { kept: 150, untouched: true });
    // 10 runs make 3 wild seeds per phone, and only the slowest rescue is kept.
    for (let seed = 1; seed <= Math.ceil(runs / 4); seed++) worst = Math.max(worst, playWildly(trial, ways, seed));
  }
  if (!untouched) faults.push('no way without touching a wall');
  if (worst >= GIVEN_UP_S) faults.push('stuck after wild play');
  return { index, practised: spread(times.practised), novice: spread(times.novice), untouched: `${untouched?.toFixed(1)}`, afterWildPlay: worst.toFixed(1), faults };
}

/** Wild hands for 20 s, then two novices take over wherever the alien is: the seconds that these need. */
function playWildly(trial: MazeTrial, ways: Ways, seed: number): number {
  const random = new Random(seed);
  trial.flight = trial.start;
  let held = NO_HANDS;
  for (let step = 0; step < WILD_STEPS; step++) {
    if (step % 25 === 0) held = random.pick([...HOLDS]);
    // Reaching the hatch by luck needs no rescue, so it counts as 0 s.
    if (trial.step(held)) return 0;
  }
  return playLevel(trial, ways, 'novice', seed, trial.flight);
}

/** The median, and what nine of ten keep to. */
function spread(times: readonly number[]): string {
  const sorted = [...times].sort((one, other) => one - other);
  // Of 60 sorted times this takes those at index 30 and 54.
  return [0.5, 0.9].map((share) => sorted[Math.floor(sorted.length * share)].toFixed(1)).join(' / ');
}
