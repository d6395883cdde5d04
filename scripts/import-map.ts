import type { Plugin } from 'vite';

/** Says in the page where each script and style lies, by names that are the same in all versions. */
const inPage = /(?<=<script type="importmap">).*?(?=<\/script>)/;

/**
 * Gives the page the import map as it has become: Vite writes it there too early, with scripts that it
 * then leaves out.
 */
export function finalImportMap(): Plugin {
  return {
    name: 'final-import-map',
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        const [map, page] = [bundle['importmap.json'], bundle['index.html']];
        if (map?.type !== 'asset' || page?.type !== 'asset') return;
        page.source = String(page.source).replace(inPage, () => String(map.source));
        delete bundle['importmap.json'];
      },
    },
  };
}

export const importMapIn = (page: string): string => inPage.exec(page)?.[0] ?? '{}';
