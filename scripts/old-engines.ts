import type { Plugin } from 'vite';

/** Tells the page which engines are too old for what the build makes of the code: see blank-page.js. */
export function oldEngines(): Plugin {
  let oldest = '';
  return {
    name: 'old-engines',
    configResolved({ build }) {
      oldest = /chrome(\d+)/.exec(String(build.target))?.[1] ?? '';
    },
    transformIndexHtml() {
      // Before the application, which waits for it: so it must not come last.
      const when = { defer: true, fetchpriority: 'high' };
      const attrs = { src: '/blank-page.js', ...when, 'data-oldest': oldest };
      return [{ tag: 'script', attrs, injectTo: 'head-prepend' }];
    },
  };
}
