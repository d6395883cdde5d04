import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';

import packageFile from './package.json' with { type: 'json' };
import { contentSecurity } from './scripts/content-security.ts';
import { modernFonts } from './scripts/fonts.ts';
import { wholeIcons } from './scripts/icons.ts';
import { finalImportMap } from './scripts/import-map.ts';
import { lastingAssets } from './scripts/lasting-assets.ts';
import { licences } from './scripts/licences.ts';
import { oldEngines } from './scripts/old-engines.ts';
import { serviceWorker } from './scripts/service-worker.ts';
import { strokeData } from './scripts/stroke-data.ts';
import { textReader } from './scripts/text-reader.ts';

const { FLAVOR: flavor = '', API_BASE_URL: apiBaseUrl = '' } = process.env;
const { OPERATOR: operator = '', SUPPORT_EMAIL: supportEmail = '' } = process.env;
const { WEB_BASE_URL: webBaseUrl = '' } = process.env;

/** On a busy machine every plugin is slow: that is no news to who builds. */
const checks = { bundlerTimings: false };

/**
 * What a visit begins with comes in a few files instead of a hundred and fifty. React has one of its own,
 * which stays on the device when a new version arrives.
 */
const firstFiles = [
  { name: 'react', test: /node_modules\/(react|react-dom|scheduler)\//, priority: 4 },
  { name: 'start', tags: ['$initial' as const], priority: 3 },
  { name: 'landing', test: /guest-landing-page/, priority: 2 },
  { name: 'home', test: /home-screen|more-cards/, priority: 1 },
  { name: 'pages', minShareCount: 20 }, // else each page would fetch it in ten
];

export default defineConfig({
  plugins: [
    react(),
    modernFonts(),
    wholeIcons(),
    strokeData(),
    textReader(),
    licences(),
    oldEngines(),
    finalImportMap(),
    contentSecurity({ flavor, apiBaseUrl, webBaseUrl }),
    serviceWorker('src/app/sw.js', checks),
    lastingAssets(),
  ],
  define: {
    'import.meta.env.FLAVOR': JSON.stringify(flavor),
    'import.meta.env.API_BASE_URL': JSON.stringify(apiBaseUrl),
    'import.meta.env.WEB_BASE_URL': JSON.stringify(webBaseUrl),
    'import.meta.env.VERSION': JSON.stringify(packageFile.version),
    'import.meta.env.OPERATOR': JSON.stringify(operator.trim()),
    'import.meta.env.SUPPORT_EMAIL': JSON.stringify(supportEmail.trim()),
  },
  publicDir: `${import.meta.dirname}/public`, // also for the gallery, whose root is elsewhere
  build: {
    outDir: process.env.BUILD_DIR ?? 'dist',
    // Every browser that runs the application preloads modules by itself.
    modulePreload: { polyfill: false },
    // Scripts import each other by names that stay: when one changes, the others are not fetched anew.
    chunkImportMap: true,
    rolldownOptions: {
      checks,
      // Each new version names all files again, and hashes of these letters compress best.
      output: { codeSplitting: { groups: firstFiles }, hashCharacters: 'hex' },
    },
  },
  worker: { rolldownOptions: { checks } },
  css: { modules: { localsConvention: 'camelCaseOnly' } },
});
