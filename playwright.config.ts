import { defineConfig } from '@playwright/test';

import { launchOptions } from './scripts/chromium.mjs';

// Ports and a build of their own: the tests run beside `npm start`.
process.env.PORT ??= '4273';
process.env.API_PORT ??= '4100';
process.env.BUILD_DIR ??= 'dist-test';

const address = `http://localhost:${process.env.PORT}`;

/**
 * They take longest, and much of that is the time of questions, in which the machine has nothing to do. So two
 * of them run beside the others from the start: at the end they would run alone.
 */
const longTests = /(first-visit|play|versus)\.spec/;

/**
 * All workers share one server. Each test has a world of its own there, named by a header on every
 * request (see e2e/fixtures.ts), so tests run side by side and never clean up.
 */
export default defineConfig({
  testDir: 'e2e',
  outputDir: `test-results/${process.env.PORT}`, // two runs at once would clear each other's files
  fullyParallel: true,
  workers: '75%',
  projects: [
    { name: 'long', testMatch: longTests, workers: '25%' },
    { name: 'short', testIgnore: longTests, workers: '50%' },
  ],
  // A busy machine is slow, not broken. What only passes the second time is called flaky at the end.
  timeout: 180_000,
  expect: { timeout: 40_000 },
  retries: 1,
  use: {
    baseURL: address,
    viewport: { width: 400, height: 860 },
    launchOptions: launchOptions(),
  },
  webServer: {
    // Without a shell between them it ends with the tests, also with those that stood still and were ended.
    command: `${process.platform === 'win32' ? '' : 'exec '}node scripts/start.mjs`,
    url: address,
    reuseExistingServer: false,
  },
});
