import { defineConfig } from 'vitest/config';
import { roots } from './tools/roots.ts';

export default defineConfig({
  resolve: { alias: roots },
  test: {
    include: ['{engine,corvail-common,shared-libraries,games,host,tools}/**/*.test.{ts,tsx}'],
    environment: 'node',
    setupFiles: ['engine/testingSetup.ts'],
    restoreMocks: true,
    unstubGlobals: true,
  },
});
