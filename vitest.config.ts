import { defineConfig } from 'vitest/config';
import { roots } from './tools/roots.ts';

export default defineConfig({
  resolve: { alias: roots },
  test: {
    include: ['{engine,corvail-common,shared-libraries,games,host,tools}/**/*.test.{ts,tsx}'],
    environment: 'node',
    // A storage of Node's own would keep out the one of the tests' pages. Older versions have none, and don't know the flag.
    execArgv: ['--no-experimental-webstorage'].filter((flag) => process.allowedNodeEnvironmentFlags.has(flag)),
    // The other checks run at the same time, and a slow machine is no fault.
    testTimeout: 120_000,
    hookTimeout: 120_000,
    setupFiles: ['engine/testingSetup.ts', 'engine/testingCleanup.ts'],
    // One load of a game serves all files; what a test changes for good, it sets back.
    isolate: false,
    restoreMocks: true,
    unstubGlobals: true,
  },
});
