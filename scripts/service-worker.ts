import { createHash } from 'node:crypto';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join, posix, relative, sep } from 'node:path';

import { build, type Plugin, type Rolldown } from 'vite';

import { firstFilesOf } from './first-files.ts';
import { isLaterSlice } from './fonts.ts';
import { importMapIn } from './import-map.ts';
import { isKanjiStrokes } from './stroke-data.ts';
import { isReaderFile } from './text-reader.ts';

/** Writes sw.js: the service worker with what it has to know, so that the application starts offline. */
export function serviceWorker(source: string, checks: Rolldown.ChecksOptions): Plugin {
  return {
    name: 'service-worker',
    async writeBundle({ dir = 'dist' }, bundle) {
      const lines = Object.entries(factsOf(dir, firstFilesOf(bundle))).map(
        ([name, fact]) => `const ${name} = ${JSON.stringify(fact)};`,
      );
      writeFileSync(join(dir, 'sw.js'), [...lines, await codeOf(source, checks)].join('\n'));
    },
    configureServer({ middlewares }) {
      middlewares.use('/sw.js', (_request, response) => {
        response.setHeader('content-type', 'text/javascript').end(farewell);
      });
    },
  };
}

/**
 * The files that the device is to keep, except for scripts and styles: the page names those, and a new
 * version has to cost little. In both lists, what is needed first comes first.
 */
function factsOf(dir: string, needed: ReadonlySet<string>) {
  const files = filesIn(dir).filter((file) => file !== '/sw.js');
  const version = versionOf(dir, files);
  const page = markedPage(join(dir, 'index.html'), version);
  const parts = Object.values(importMapIn(page));
  const others = files.filter((file) => file !== '/index.html' && !parts.includes(file));
  const kept = others.filter((file) => !isLater(file));
  const isFirst = (file: string) => needed.has(file) || page.includes(`="${file}"`);
  const first = kept.filter(isFirst);
  return {
    VERSION: version,
    FILES: Array.from(new Set([...first, ...kept]), (file) => markedFile(dir, file)),
    FIRST: { parts: parts.filter(isFirst).length, files: first.length },
    LATER: Array.from(new Set(others.filter(isLater).map((file) => `${posix.dirname(file)}/`))),
  };
}

async function codeOf(source: string, checks: Rolldown.ChecksOptions): Promise<string> {
  const rolldownOptions = { input: source, output: { format: 'iife' }, checks } as const;
  const options = { write: false, modulePreload: false, rolldownOptions } as const;
  const built = await build({ configFile: false, logLevel: 'warn', build: options });
  const [file] = (built as Rolldown.RolldownOutput).output;
  return file.code;
}

function versionOf(dir: string, files: readonly string[]): string {
  const hash = createHash('sha256');
  for (const file of files) hash.update(file).update(readFileSync(join(dir, file)));
  return hash.digest('hex').slice(0, 12);
}

/** With its version, so that the service worker of another one does not take it. */
function markedPage(file: string, version: string): string {
  const mark = `<meta name="version" content="${version}" />`;
  const page = readFileSync(file, 'utf8').replace('<head>', `<head>\n    ${mark}`);
  writeFileSync(file, page);
  return page;
}

/** In folders files have names of their own for each version. Others are known by what is in them. */
const markedFile = (dir: string, file: string): string =>
  posix.dirname(file) === '/' ? `${file}?${versionOf(dir, [file])}` : file;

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
    .map((entry) => `/${relative(folder, join(entry.parentPath, entry.name)).replaceAll(sep, '/')}`)
    .sort();
