import { defineConfig } from '@playwright/test';

import { chromium } from './scripts/chromium.mjs';

const port = Number(process.env.PORT ?? 4173);
const executablePath = chromium();

export default defineConfig({
  testDir: 'e2e',
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 400, height: 860 },
    launchOptions: executablePath ? { executablePath } : {},
  },
  webServer: {
    command: 'node scripts/start.mjs',
    url: `http://localhost:${port}`,
    reuseExistingServer: false,
  },
});
