import { readFileSync } from 'node:fs';
import { basename, extname } from 'node:path';

import type { Plugin } from 'vite';

const packages = new URL('../node_modules/', import.meta.url);
const sources = [
  'tesseract.js/dist/worker.min.js',
  'tesseract.js-core/tesseract-core-simd-lstm.js',
  'tesseract.js-core/tesseract-core-simd-lstm.wasm',
  '@tesseract.js-data/jpn/4.0.0_best_int/jpn.traineddata.gz',
  '@tesseract.js-data/jpn_vert/4.0.0_best_int/jpn_vert.traineddata.gz',
];

/** Another version has another folder: what a device has kept of this one then gives way. */
const { version } = JSON.parse(
  readFileSync(new URL('tesseract.js/package.json', packages), 'utf8'),
) as { version: string };
const folder = `text-reader-${version}`;

const files = new Map(sources.map((source) => [basename(source), new URL(source, packages)]));

/** Serves what reads Japanese in pictures with the application. The reader asks for these files by name. */
export function textReader(): Plugin {
  return {
    name: 'text-reader',
    config: () => ({
      define: {
        'import.meta.env.TEXT_READER': JSON.stringify({
          folder: `/${folder}`,
          files: [...files.keys()],
        }),
      },
    }),
    configureServer({ middlewares }) {
      middlewares.use(`/${folder}`, ({ url = '' }, response, next) => {
        const file = files.get(url.slice(1));
        if (!file) return next();
        const type = { '.js': 'text/javascript', '.wasm': 'application/wasm' }[extname(url)];
        if (type) response.setHeader('content-type', type);
        response.end(readFileSync(file));
      });
    },
    generateBundle() {
      for (const [name, file] of files) {
        this.emitFile({ type: 'asset', fileName: `${folder}/${name}`, source: readFileSync(file) });
      }
    },
  };
}

/** They are large: a device fetches them when the camera is first used. */
export const isReaderFile = (file: string): boolean => file.startsWith(`/${folder}/`);
