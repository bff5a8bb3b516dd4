import { defineConfig } from '@playwright/test';
import { findChromium } from './tools/chromium.mjs';

// Workers read this file too: they must find the port that the first reading chose.
process.env.JOURNEYS_PORT ??= String(10_000 + Math.floor(Math.random() * 20_000));
const port = process.env.JOURNEYS_PORT;
const address = `http://localhost:${port}`;

export default defineConfig({
  testDir: 'tests',
  // Of its own, like the port: several runs may go on at the same time.
  outputDir: `test-results/${port}`,
  fullyParallel: true,
  // Half of the processors, as it is without this, leaves many idle once lint and unit tests are done.
  workers: '75%',
  forbidOnly: !!process.env.CI,
  // Only for what hangs: other work on the machine must not fail a journey.
  timeout: 240_000,
  // A busy machine brings a tap late, when what it was meant for has moved on.
  retries: 2,
  expect: { timeout: 30_000 },
  reporter: process.env.CI ? 'dot' : 'list',
  use: {
    baseURL: address,
    viewport: { width: 1200, height: 920 },
    launchOptions: { executablePath: findChromium() },
    screenshot: 'only-on-failure',
  },
  webServer: { command: `node tools/serveBuilt.mjs ${port}`, url: address, timeout: 120_000, gracefulShutdown: { signal: 'SIGTERM', timeout: 2000 } },
});
