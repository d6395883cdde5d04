import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';

import packageFile from './package.json' with { type: 'json' };
import { modernFonts } from './scripts/fonts.ts';
import { serviceWorker } from './scripts/service-worker.ts';

export default defineConfig({
  plugins: [react(), modernFonts(), serviceWorker('src/app/sw.js')],
  define: {
    'import.meta.env.FLAVOR': JSON.stringify(process.env.FLAVOR ?? ''),
    'import.meta.env.API_BASE_URL': JSON.stringify(process.env.API_BASE_URL ?? ''),
    'import.meta.env.VERSION': JSON.stringify(packageFile.version),
  },
  build: { outDir: process.env.BUILD_DIR ?? 'dist' },
  css: { modules: { localsConvention: 'camelCaseOnly' } },
});
