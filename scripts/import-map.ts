import type { Plugin } from 'vite';

import { firstFilesOf } from './first-files.ts';

/** Where each script and style lies, by names that are the same in all versions. */
type ImportMap = Readonly<Record<string, string>>;

const inPage = /(?<=<script type="importmap">).*?(?=<\/script>)/;

/**
 * Gives the page the import map as it has become: Vite writes it there too early, with scripts that it
 * then leaves out. What a device needs first comes first.
 */
export function finalImportMap(): Plugin {
  return {
    name: 'final-import-map',
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        const [map, page] = [bundle['importmap.json'], bundle['index.html']];
        if (map?.type !== 'asset' || page?.type !== 'asset') return;
        const first = firstFilesOf(bundle);
        const parts = Object.entries(importsOf(String(map.source)));
        const isFirst = ([, file]: readonly [string, string]) => Number(first.has(file));
        const imports = Object.fromEntries(parts.sort((a, b) => isFirst(b) - isFirst(a)));
        page.source = String(page.source).replace(inPage, () => JSON.stringify({ imports }));
        delete bundle['importmap.json'];
      },
    },
  };
}

export const importMapTextIn = (page: string): string => inPage.exec(page)?.[0] ?? '';
export const importMapIn = (page: string): ImportMap => importsOf(importMapTextIn(page));

const importsOf = (text: string) => (JSON.parse(text) as { readonly imports: ImportMap }).imports;
