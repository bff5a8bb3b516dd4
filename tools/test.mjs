/*
 * Runs the project's whole check: it installs what the tools need, makes the art, then runs types,
 * lint, unit tests and journeys side by side. Both test runners write JSON reports into the
 * results folder, from which the totals are counted once all four steps have ended. The exit code
 * comes from the steps' own exit codes and not from these totals, so a lint error fails the run
 * even at "0 failed".
 */
import { spawn } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { installChromium } from './chromium.mjs';
import { installPackages } from './install.mjs';
import { load } from './run.mjs';
import { installWebKit } from './webkit.mjs';

const root = fileURLToPath(new URL('..', import.meta.url));
const results = `${root}.cache/results/`;

installPackages();
installChromium();
installWebKit();
// Old reports must go first, or a runner that dies before writing would have the last run's
// numbers counted.
rmSync(results, { recursive: true, force: true });
mkdirSync(results, { recursive: true });

const { makeAllArt } = await load('art/makeAll.ts');
const start = Date.now();
await makeAllArt();
console.log(`Pictures, sounds and fonts: made (${Math.round((Date.now() - start) / 1000)} s)`);

const unitResults = `${results}unit.json`;
const journeyResults = `${results}journeys.json`;

// The journeys take longest. One worker for the unit tests loads each game only once, which leaves them more of the machine.
const outcomes = await Promise.all([
  check('Types', 'tsc'),
  check('Lint', 'eslint', ['.']),
  check('Unit tests', 'vitest', ['run', '--silent=passed-only', '--maxWorkers=1', '--reporter=dot', '--reporter=json', `--outputFile.json=${unitResults}`]),
  check('Journeys', 'playwright', ['test', '--reporter=dot,json'], { PLAYWRIGHT_JSON_OUTPUT_FILE: journeyResults }),
]);

const unit = read(unitResults);
const { stats: journeys, errors = [] } = read(journeyResults);
// A file that can't be loaded names no tests, and counts as one.
const unloaded = (unit.testResults ?? []).filter(({ message }) => message).length + errors.length;
/**
 * A flaky journey failed at first and passed on a retry, so it counts as passed.
 */
const passed = (unit.numPassedTests ?? 0) + (journeys?.expected ?? 0) + (journeys?.flaky ?? 0);
const failed = (unit.numFailedTests ?? 0) + (journeys?.unexpected ?? 0) + unloaded;
console.log(`\n${passed} passed, ${failed} failed`);
process.exit(outcomes.every(Boolean) ? 0 : 1);

/** Runs one step beside the others, and shows what it said when it is done. */
function check(name, command, args = [], settings = {}) {
  const start = Date.now();
  const step = spawn('npx', ['--no-install', command, ...args], {
    cwd: root,
    env: { ...process.env, ...settings, ...(process.stdout.isTTY ? {} : { NO_COLOR: '1' }) },
    stdio: ['ignore', 'pipe', 'pipe'],
    shell: process.platform === 'win32',
  });
  // Output is gathered and not passed through, as the steps run together and their lines would
  // mix. It is printed for a failed step only.
  let said = '';
  for (const stream of [step.stdout, step.stderr]) stream.setEncoding('utf8').on('data', (text) => (said += text));
  return new Promise((resolve) => {
    // Unlike "exit", "close" waits until both streams have ended, so the text is complete.
    step.on('close', (code) => {
      const seconds = Math.round((Date.now() - start) / 1000);
      console.log(`${name}: ${code === 0 ? 'fine' : 'FAILED'} (${seconds} s)`);
      if (code !== 0) console.log(said);
      resolve(code === 0);
    });
  });
}

function read(file) {
  // A missing report becomes an empty object, whose absent counts add up as 0.
  return existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {};
}
