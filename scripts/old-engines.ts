import { readFileSync } from 'node:fs';

import { minifySync, type Plugin } from 'vite';

const file = 'blank-page.js';

/** Tells the page which engines are too old for what the build makes of the code: see blank-page.js. */
export function oldEngines(): Plugin {
  let oldest = '';
  let source = '';
  return {
    name: 'old-engines',
    configResolved({ build, publicDir }) {
      oldest = /chrome(\d+)/.exec(String(build.target))?.[1] ?? '';
      source = `${publicDir}/${file}`;
    },
    transformIndexHtml() {
      // Before the application, which waits for it: so it must not come last.
      const when = { defer: true, fetchpriority: 'high' };
      const attrs = { src: `/${file}`, ...when, 'data-oldest': oldest };
      return [{ tag: 'script', attrs, injectTo: 'head-prepend' }];
    },
    /** The first visit waits for it, but not for its comments. Old engines can read no shorter form. */
    generateBundle() {
      const asWritten = { compress: false, codegen: { removeWhitespace: false } };
      const { code } = minifySync(file, readFileSync(source, 'utf8'), asWritten);
      this.emitFile({ type: 'asset', fileName: file, source: code.replace(/^\t+/gm, '') });
    },
  };
}
