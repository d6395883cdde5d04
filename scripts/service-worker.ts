import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, relative, sep } from 'node:path';

import type { Plugin } from 'vite';

import { isLaterSlice } from './fonts.ts';
import { isKanjiStrokes } from './stroke-data.ts';
import { isReaderFile } from './text-reader.ts';

/** Writes sw.js: the service worker with the list of built files, so that the application starts offline. */
export function serviceWorker(...sources: readonly string[]): Plugin {
  return {
    name: 'service-worker',
    writeBundle({ dir = 'dist' }) {
      const files = filesIn(dir).filter((file) => file !== 'sw.js');
      const hash = createHash('sha256');
      for (const file of files) hash.update(file).update(readFileSync(join(dir, file)));
      const addresses = files.map((file) => (file === 'index.html' ? '/' : `/${file}`));
      const lines = [
        `const VERSION = '${hash.digest('hex').slice(0, 12)}';`,
        `const FILES = ${JSON.stringify(addresses.filter((file) => !isLater(file)))};`,
        `const LATER = ${JSON.stringify(addresses.filter(isLater))};`,
      ];
      const code = sources.map((source) => readFileSync(source, 'utf8'));
      writeFileSync(join(dir, 'sw.js'), [...lines, ...code].join('\n'));
    },
    configureServer({ middlewares }) {
      middlewares.use('/sw.js', (_request, response) => {
        response.setHeader('content-type', 'text/javascript').end(farewell);
      });
    },
  };
}

/** Kept on the device once it has been used. */
const isLater = (file: string) => isLaterSlice(file) || isReaderFile(file) || isKanjiStrokes(file);

/** A build that was served here before would go on to answer in place of the development server. */
const farewell = `
self.addEventListener('install', () => self.skipWaiting());
self.addEventListener('activate', async () => {
  await registration.unregister();
  for (const client of await clients.matchAll()) client.navigate(client.url);
});`;

const filesIn = (folder: string): readonly string[] =>
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => relative(folder, join(entry.parentPath, entry.name)).replaceAll(sep, '/'))
    .sort();
