import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';

/** Builds the application with settings of its own, for what has to be decided at build time. */
export function build(folder: string, settings: { readonly [name: string]: string }): void {
  const command = ['node_modules/vite/bin/vite.js', 'build', '--emptyOutDir', '--bypass-lock'];
  execFileSync(process.execPath, command, {
    env: { ...process.env, BUILD_DIR: folder, ...settings },
    stdio: 'pipe',
  });
}

const types: { readonly [extension: string]: string } = {
  '.css': 'text/css',
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.svg': 'image/svg+xml',
};

/** Serves a built application on a free port; with a page for what it lacks, as many servers do. */
export async function serve(
  folder: string,
  missing?: string,
): Promise<{ address: string; stop: () => void }> {
  const server = createServer(({ url = '/' }, response) => {
    const { pathname } = new URL(url, 'http://localhost');
    const name = extname(pathname) === '' ? 'index.html' : pathname;
    try {
      const body = readFileSync(join(folder, name));
      response.setHeader('content-type', types[extname(name)] ?? 'application/octet-stream');
      response.end(body);
    } catch {
      response.setHeader('content-type', 'text/html');
      response.writeHead(missing ? 200 : 404).end(missing);
    }
  });
  await new Promise<void>((done) => server.listen(0, done));
  const { port } = server.address() as AddressInfo;
  return { address: `http://localhost:${port}`, stop: () => server.close() };
}
