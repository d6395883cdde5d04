import { readdirSync, readFileSync } from 'node:fs';

import { playwright } from '@vitest/browser-playwright';
import { defineConfig, type Plugin } from 'vitest/config';

import { launchOptions } from './scripts/chromium.mjs';
import { licences } from './scripts/licences.ts';
import { whereItStands } from './scripts/where-it-stands.ts';

/** A busy machine is slow, not broken. */
const patience = {
  testTimeout: 180_000,
  hookTimeout: 180_000,
  expect: { poll: { timeout: 30_000 } },
};
const browserTests = 'src/**/*.browser.test.{ts,tsx}';
const nodeTests = ['src/**/*.test.{ts,tsx}', 'server/**/*.test.ts', 'scripts/**/*.test.ts'];

/** Those that open screens of the application. */
const screenTests = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((file) => /(?<!\.browser)\.test\.tsx?$/.test(file))
  .map((file) => `src/${file.replaceAll('\\', '/')}`)
  .filter((file) => /open-screen|test-page/.test(readFileSync(file, 'utf8')));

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

/**
 * One after the other they share what they have loaded, which takes longer than most tests. Only those that
 * need the page of a browser have one.
 */
const inNode = (name: string, include: readonly string[], exclude: readonly string[]) => ({
  plugins: [iconNames, licences()],
  css,
  test: {
    ...patience,
    name,
    include: [...include],
    exclude: [...exclude],
    isolate: false,
    setupFiles: ['scripts/noon.ts'],
  },
});

export default defineConfig({
  test: {
    reporters: ['default', whereItStands()],
    projects: [
      inNode('node', nodeTests, [browserTests, ...screenTests]),
      inNode('node-screens', screenTests, []),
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
            provider: playwright({ launchOptions: launchOptions() }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
    ],
  },
});
