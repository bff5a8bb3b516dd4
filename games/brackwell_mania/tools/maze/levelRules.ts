import type { Grid, LevelData } from 'games/brackwell_mania/minigame/hurlwing/grid';

const HATCH_IDS = [8, 3, 4, 7, 6, 2, 3, 8, 5, 1, 1, 3, 3, 7, 5, 6, 3, 3, 4];
const MOST_ALIKE = 0.4;

/** What is wrong with how the levels are drawn, a line each. */
export function faultsOf(levels: readonly LevelData[]): string[] {
  const faults = levels.flatMap((level, index) => faultsOfLevel(level, HATCH_IDS[index]).map((fault) => `${index + 1}: ${fault}`));
  levels.forEach((level, index) => levels.slice(index + 1).forEach((other, after) => {
    if (likeness(level.obstacles, other.obstacles) > MOST_ALIKE) faults.push(`${index + 1}: much like ${index + after + 2}`);
  }));
  return levels.length === HATCH_IDS.length ? faults : [...faults, `${levels.length} levels`];
}

function faultsOfLevel({ hatchID, obstacles }: LevelData, wantedHatch: number): string[] {
  if (obstacles.length !== 15 || obstacles.some((row) => row.length !== 10 || row.some((cell) => !['|', '-', 'S', ' '].includes(cell)))) {
    return ['not a grid of 15 rows and 10 columns'];
  }
  const cells = obstacles.flat();
  const start = cells.indexOf('S');
  const row = Math.floor(start / 10);
  const upright = runs(columnsOf(obstacles), '|');
  const level = runs(obstacles, '-');
  const rules: [isKept: boolean, fault: string][] = [
    [hatchID === wantedHatch, 'another hatch'],
    [cells.filter((cell) => cell === 'S').length === 1, 'not one start'],
    [row >= 1 && row <= 13, 'a start at the edge'],
    [!'|-'.includes(cells[start - 10] ?? '|'), 'a wall above the start, into which the alien would be set'],
    [isBetween(sum(upright), 6, 30) && isBetween(sum(level), 8, 30), 'too few or too many cells of wall'],
    [isBetween(upright.length, 2, 9) && isBetween(level.length, 4, 10), 'too few or too many walls'],
    [Math.max(...upright) <= 13 && Math.max(...level) <= 9, 'a wall that is too long'],
  ];
  return rules.flatMap(([isKept, fault]) => (isKept ? [] : [fault]));
}

const isBetween = (value: number, least: number, most: number): boolean => value >= least && value <= most;
const sum = (values: readonly number[]): number => values.reduce((total, value) => total + value, 0);
const columnsOf = (grid: Grid): Grid => grid[0].map((_, column) => grid.map((row) => row[column]));

/** The lengths of all walls of that kind. */
function runs(lines: Grid, kind: string): number[] {
  return lines.flatMap((line) => line.join('').split(/[^|-]|(?<=\|)(?=-)|(?<=-)(?=\|)/).filter((run) => run.startsWith(kind)).map((run) => run.length));
}

/** The share of walls that two grids have in common, the second also turned over. */
function likeness(one: Grid, other: Grid): number {
  const isWall = (cell: string): boolean => cell === '|' || cell === '-';
  const turned = [other, [...other].reverse(), other.map((row) => [...row].reverse()), [...other].reverse().map((row) => [...row].reverse())];
  return Math.max(...turned.map((grid) => {
    const pairs = one.flatMap((row, r) => row.map((cell, c) => Number(isWall(cell)) + Number(isWall(grid[r][c]))));
    return pairs.filter((count) => count === 2).length / pairs.filter((count) => count > 0).length;
  }));
}
