import { execFile } from 'node:child_process';
import { readFileSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';
import { promisify } from 'node:util';

/** Builds the application with settings of its own, for what has to be decided at build time. */
export async function build(
  folder: string,
  settings: { readonly [name: string]: string },
  ...options: readonly string[]
): Promise<void> {
  const vite = ['node_modules/vite/bin/vite.js', 'build', '--emptyOutDir', '--bypass-lock'];
  const command = [...vite, ...options];
  const env = { ...process.env, BUILD_DIR: folder, ...settings };
  await promisify(execFile)(process.execPath, command, { env });
}

/** Builds what `npm start` builds, as the next version: one page has another word. */
export function buildNextVersion(folder: string): Promise<void> {
  const API_BASE_URL = `http://localhost:${process.env.API_PORT}`;
  return build(folder, { FLAVOR: 'dev', API_BASE_URL }, '--config', 'e2e/changed-word.config.ts');
}

const types: { readonly [extension: string]: string } = {
  '.css': 'text/css',
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.svg': 'image/svg+xml',
};

/** A server of a built application, and the way to it. */
interface Publisher {
  readonly address: string;
  /** What was asked for, in order. */
  readonly asked: string[];
  readonly stop: () => void;
}

interface Circumstances {
  /** What is sent in place of a file that is not there, as many servers do. */
  readonly missing?: string | undefined;
  /** Whether the line is cut when that many files have been asked for. */
  readonly isCut?: (count: number) => boolean;
}

/** Serves a built application on a free port. */
export async function serve(
  folder: string,
  { missing, isCut }: Circumstances = {},
): Promise<Publisher> {
  const asked: string[] = [];
  const server = createServer(({ url = '/', socket }, response) => {
    const { pathname } = new URL(url, 'http://localhost');
    const count = asked.push(pathname);
    if (isCut?.(count)) return socket.destroy();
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
  const stop = () => {
    server.close();
    server.closeAllConnections();
  };
  return { address: `http://localhost:${port}`, asked, stop };
}

/** Makes a built application the next version of itself, and changes its files. */
export function publishAs(
  folder: string,
  version: string,
  change = (text: string, _file: string) => text,
): void {
  const read = (file: string) => readFileSync(join(folder, file), 'utf8');
  const [before = ''] = /(?<=VERSION = ")[^"]+/.exec(read('sw.js')) ?? [];
  for (const file of ['index.html', 'sw.js']) {
    writeFileSync(join(folder, file), change(read(file).replaceAll(before, version), file));
  }
}
