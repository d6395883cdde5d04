import { createHash } from 'node:crypto';

import { tsImport } from 'tsx/esm/api';
import type { Plugin } from 'vite';

import type * as Environment from '../src/core/system/environment';
import { importMapTextIn } from './import-map.ts';

/**
 * Writes into the built page what it may load. Whatever finds its way into a text or a link can then
 * neither run nor send anything away. The development server does without: it needs inline scripts.
 */
export function contentSecurity(settings: Environment.BuildSettings): Plugin {
  let problem = '';
  return {
    name: 'content-security',
    apply: 'build',
    generateBundle: {
      order: 'post', // the page is as it will be
      async handler(_options, bundle) {
        const page = bundle['index.html'];
        if (page?.type !== 'asset') return;
        const text = String(page.source);
        const server = await serverOf(settings);
        ({ problem } = server);
        const policy = policyFor(server.origin, importMapTextIn(text));
        const tag = `<meta http-equiv="Content-Security-Policy" content="${policy}" />`;
        page.source = text.replace('<head>', () => `<head>\n    ${tag}`);
      },
    },
    /** Below the list of all files, where it is seen. */
    closeBundle() {
      if (problem) console.warn(`\nThis build is misconfigured: ${problem}\n`);
    },
  };
}

/** `api` is the origin of the server, or empty. */
function policyFor(api: string, importMap: string): string {
  const mapHash = createHash('sha256').update(importMap).digest('base64');
  const media = `'self' ${api} https: data: blob:`; // portraits and lessons come from anywhere
  return Object.entries({
    'default-src': "'self'",
    // For SQLite and the text reader. A worker has to be a file of ours, not a blob.
    'script-src': `'self' 'wasm-unsafe-eval' 'sha256-${mapHash}'`,
    'style-src': "'self' 'unsafe-inline'",
    'connect-src': `'self' ${api} ${api.replace(/^http/, 'ws')}`,
    'img-src': media,
    'media-src': media,
    'font-src': "'self' data:",
    'object-src': "'none'",
    'frame-src': "'none'",
    'base-uri': "'none'",
    'form-action': "'none'",
  })
    .map(([directive, sources]) => `${directive} ${sources.trim()}`)
    .join('; ');
}

/** Without an origin where the settings cannot work. The application then says why, and nothing else. */
async function serverOf(settings: Environment.BuildSettings) {
  // Vite reads its configuration without a bundler, which the application's own modules need.
  const environment = await tsImport('../src/core/system/environment.ts', import.meta.url);
  const { EnvConfigError, resolveAppEnv } = environment as typeof Environment;
  try {
    return { origin: new URL(resolveAppEnv(settings).apiBaseUrl).origin, problem: '' };
  } catch (error) {
    if (error instanceof EnvConfigError) return { origin: '', problem: error.message };
    throw error;
  }
}
