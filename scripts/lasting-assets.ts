import { existsSync } from 'node:fs';
import { join, resolve } from 'node:path';

import type { Plugin } from 'vite';

/** The files of a build have other names once they change: no browser need ask for them again. */
export function lastingAssets(): Plugin {
  return {
    name: 'lasting-assets',
    configurePreviewServer({ config, middlewares }) {
      const folder = resolve(config.root, config.build.outDir, 'assets');
      middlewares.use('/assets', ({ url = '' }, response, next) => {
        // In place of a file that is not there comes the page.
        const isThere = existsSync(join(folder, new URL(url, 'http://localhost').pathname));
        if (isThere) response.setHeader('cache-control', 'max-age=31536000, immutable');
        next();
      });
    },
  };
}
