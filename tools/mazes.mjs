/*
 * Examines mazes in parallel, with this one module as both the main thread and its workers. The
 * main thread deals the levels out, collects a report per level by message, prints them sorted and
 * sets the exit code.
 */
import { parseArgs } from 'node:util';
import { isMainThread, parentPort, Worker, workerData } from 'node:worker_threads';
import { load } from './run.mjs';

// Plays the toy game's mazes: `npm run mazes -- --only 3,7 --runs 60`. 0 is the tutorial.

const module = await load('../games/brackwell_mania/tools/maze/examineMaze.ts');

if (isMainThread) await main();
else {
  // Keeps what the examined code logs in a worker out of the printed table.
  console.log = () => {};
  for (const index of workerData.indexes) parentPort.postMessage(await module.examineMaze(index, workerData.runs));
  // Ends only this thread, and the exit event then settles its promise in main.
  process.exit();
}

async function main() {
  const { values } = parseArgs({ options: { only: { type: 'string' }, runs: { type: 'string', default: '20' } } });
  const wanted = values.only?.split(',').map(Number) ?? module.readLevels().map((_, index) => index);
  const reports = [];
  const workers = Math.min(4, wanted.length);
  await Promise.all(Array.from({ length: workers }, (_, share) => new Promise((resolve, reject) => {
    // Deals like cards: of five levels among four workers, share 0 gets the first and the fifth.
    const indexes = wanted.filter((_, place) => place % workers === share);
    const worker = new Worker(new URL(import.meta.url), { workerData: { indexes, runs: Number(values.runs) } });
    worker.on('message', (report) => reports.push(report)).on('error', reject).on('exit', resolve);
  })));
  reports.sort((one, other) => one.index - other.index);
  console.log('Seconds of play: median / nine of ten');
  console.table(reports.map(({ faults, ...report }) => ({ ...report, faults: faults.join('; ') })));
  const drawn = module.faultsOfAll();
  for (const fault of drawn) console.error(fault);
  // A worker that exits early still resolves, so only the missing reports give it away.
  const isWrong = reports.length < wanted.length || drawn.length > 0 || reports.some(({ faults }) => faults.length > 0);
  process.exitCode = isWrong ? 1 : 0;
}
