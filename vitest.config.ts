import { playwright } from '@vitest/browser-playwright';
import { defineConfig, type Plugin } from 'vitest/config';

import { chromium } from './scripts/chromium.mjs';
import { licences } from './scripts/licences.ts';
import { whereItStands } from './scripts/where-it-stands.ts';

const executablePath = chromium();
const launchOptions = executablePath ? { executablePath } : {};
/** A busy machine is slow, not broken. */
const patience = {
  testTimeout: 180_000,
  hookTimeout: 180_000,
  expect: { poll: { timeout: 30_000 } },
};
const browserTests = 'src/**/*.browser.test.{ts,tsx}';
const css = { modules: { localsConvention: 'camelCaseOnly' } } as const;

/** To load the files of all icons would take longer than most tests, and in Node nobody sees them. */
const iconNames: Plugin = {
  name: 'icon-names',
  enforce: 'pre',
  transform: {
    filter: { id: /icons\/catalogue\.ts$/ },
    handler: (code) =>
      code.replace(/export \{ default as (\w+) \} from .*/g, `export const $1 = '<svg id="$1"/>';`),
  },
};

export default defineConfig({
  test: {
    reporters: ['default', whereItStands()],
    projects: [
      {
        plugins: [iconNames, licences()],
        css,
        test: {
          ...patience,
          name: 'node',
          include: ['src/**/*.test.{ts,tsx}', 'server/**/*.test.ts', 'scripts/**/*.test.ts'],
          exclude: [browserTests],
          setupFiles: ['scripts/noon.ts'],
        },
      },
      {
        // Named here because they are found late on a cold start, and the page then loads again.
        optimizeDeps: {
          include: [
            '@noble/hashes/legacy.js',
            '@sqlite.org/sqlite-wasm',
            'kysely',
            'react',
            'react-dom',
            'react-dom/client',
            'vitest-browser-react',
          ],
        },
        css,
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
