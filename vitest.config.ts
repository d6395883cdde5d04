import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';

import { chromium } from './scripts/chromium.mjs';

const executablePath = chromium();
const launchOptions = executablePath ? { executablePath } : {};
/** A busy machine is slow, not broken. */
const patience = {
  testTimeout: 180_000,
  hookTimeout: 180_000,
  expect: { poll: { timeout: 30_000 } },
};
const browserTests = 'src/**/*.browser.test.{ts,tsx}';

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          ...patience,
          name: 'node',
          include: ['src/**/*.test.ts', 'server/**/*.test.ts', 'scripts/**/*.test.ts'],
          exclude: [browserTests],
        },
      },
      {
        // Named here because they are found late on a cold start, and the page then loads again.
        optimizeDeps: {
          include: [
            '@sqlite.org/sqlite-wasm',
            'kysely',
            'react',
            'react-dom',
            'react-dom/client',
            'vitest-browser-react',
          ],
        },
        css: { modules: { localsConvention: 'camelCaseOnly' } },
        test: {
          ...patience,
          name: 'browser',
          include: [browserTests],
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            viewport: { width: 400, height: 860 },
            provider: playwright({ launchOptions }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
    ],
  },
});
