import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import type { Plugin } from 'vite';

import { basicJapaneseSlices } from './fonts.ts';

/** Writes sw.js: the service worker with the list of built files, so that the application starts offline. */
export function serviceWorker(source: string): Plugin {
  return {
    name: 'service-worker',
    apply: 'build',
    writeBundle({ dir = 'dist' }) {
      const files = readdirSync(dir, { recursive: true, withFileTypes: true })
        .filter((entry) => entry.isFile() && entry.name !== 'sw.js')
        .map((entry) => join(entry.parentPath, entry.name).slice(dir.length))
        .sort();
      const basic = basicJapaneseSlices();
      const isLater = (file: string) => {
        const slice = /^\/assets\/((?:noto-sans-jp|klee-one)-[\w-]+?)-[\w-]{8}\.woff2$/.exec(
          file,
        )?.[1];
        return slice !== undefined && !basic.has(slice);
      };
      const hash = createHash('sha256');
      for (const file of files) hash.update(file).update(readFileSync(join(dir, file)));
      const lines = [
        `const VERSION = '${hash.digest('hex').slice(0, 12)}';`,
        `const FILES = ${JSON.stringify(files.filter((file) => !isLater(file)))};`,
        `const LATER = ${JSON.stringify(files.filter(isLater))};`,
      ];
      writeFileSync(join(dir, 'sw.js'), `${lines.join('\n')}\n${readFileSync(source, 'utf8')}`);
    },
  };
}
