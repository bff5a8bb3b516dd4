import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import type { LevelFile } from 'games/brackwell_mania/minigame/hurlwing/grid';
import { faultsOf } from 'games/brackwell_mania/tools/maze/levelRules';
import { MazeTrial } from 'games/brackwell_mania/tools/maze/MazeTrial';
import { playLevel } from 'games/brackwell_mania/tools/maze/playLevel';
import { Ways } from 'games/brackwell_mania/tools/maze/Ways';

const { tutorial, levels } = JSON.parse(readFileSync(new URL('../../assets/minigame/planetary-putt/zorbo-levels.json', import.meta.url), 'utf8')) as LevelFile;

it('the mazes are drawn by the rules, and no two are alike', () => {
  expect(faultsOf(levels)).toEqual([]);
});

// `npm run mazes` plays them a few hundred times.
it('two people find their way through every maze, also the first time', async () => {
  const trial = await MazeTrial.open(1920);
  const slow = [tutorial, ...levels].flatMap((level, index) => {
    trial.show(level);
    const ways = new Ways(trial);
    const times = (['practised', 'novice'] as const).map((pair) => playLevel(trial, ways, pair, index + 1));
    return times[0] < 20 && times[1] < 40 ? [] : [{ index, times }];
  });
  expect(slow).toEqual([]);
});
