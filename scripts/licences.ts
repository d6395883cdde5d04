import { readdirSync, readFileSync } from 'node:fs';

import type { Plugin } from 'vite';

import packageFile from '../package.json' with { type: 'json' };

/** What a learner's device never gets: the local server's own packages, and what others need outside of a browser. */
const elsewhere: ReadonlySet<string> = new Set([
  '@hono/node-server',
  'hono',
  'node-fetch',
  'opencollective-postinstall',
  'socket.io',
  'xmlhttprequest-ssl',
]);

/** Built into the application as data, not as code. */
const data = ['@madcat/kanjivg'];

interface PackageFile {
  readonly version: string;
  readonly license: string;
  readonly homepage?: string;
  readonly dependencies?: Readonly<Record<string, string>>;
}

const name = 'virtual:licences';

/** The licences of all that the application contains, read from the installed packages. */
export function licences(): Plugin {
  return {
    name: 'licences',
    resolveId: (id) => (id === name ? `\0${name}` : null),
    load(id) {
      if (id !== `\0${name}`) return null;
      const packages = withNeeded([...Object.keys(packageFile.dependencies), ...data]);
      return `export const packages = ${JSON.stringify(packages.map(licenceOf))};`;
    },
  };
}

function withNeeded(names: readonly string[]): readonly string[] {
  const found = new Set(names.filter((one) => !elsewhere.has(one)));
  // A set also visits what is added on the way.
  for (const one of found) {
    for (const needed of Object.keys(packageOf(one).dependencies ?? {})) {
      if (!elsewhere.has(needed)) found.add(needed);
    }
  }
  return [...found].sort();
}

function licenceOf(one: string) {
  const { version, license, homepage } = packageOf(one);
  const file = readdirSync(folderOf(one)).find((entry) => /^(licen[cs]e|copying)/i.test(entry));
  const text = file ? readFileSync(new URL(file, folderOf(one)), 'utf8').trim() : '';
  return { name: one, version, licence: license, homepage: homepage ?? '', text };
}

const folderOf = (one: string) => new URL(`../node_modules/${one}/`, import.meta.url);

const packageOf = (one: string) =>
  JSON.parse(readFileSync(new URL('package.json', folderOf(one)), 'utf8')) as PackageFile;
