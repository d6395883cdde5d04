import { execFileSync, spawn } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { delimiter, join, resolve } from 'node:path';

import type { Page } from '@playwright/test';

import { javaIn, packApk } from '../scripts/android/pack.mjs';
import { files } from '../scripts/android/tools.mjs';

const folder = resolve(
  'test-results',
  `${process.env.PORT}/phone-${process.env.TEST_WORKER_INDEX}`,
);
const apk = join(folder, 'velunkora.apk');
const [tests, libraries] = [join(folder, 'tests'), [files.json, files.platform]];
/** Of the application itself, once it is built. */
export let classes = '';

/** Packs the page that the tests have built, and what stands in for Android. */
export function buildPhone(): void {
  mkdirSync(tests, { recursive: true });
  const apiBaseUrl = `http://localhost:${process.env.API_PORT}`;
  const made = { name: 'Velunkora', apiBaseUrl, isCleartextAllowed: true };
  classes = packApk(String(process.env.BUILD_DIR), apk, made);
  const path = [classes, ...libraries].join(delimiter);
  const sources = javaIn('android/test');
  execFileSync('javac', ['-nowarn', '-encoding', 'UTF-8', '-d', tests, '-cp', path, ...sources]);
}

/** The application's own classes, run outside of a phone, with the test's browser as their web view. */
export class RunningPhone {
  private constructor(
    private readonly address: string,
    readonly stop: () => void,
  ) {}

  /** `launch` holds what another application sends along. */
  static async start(launch: { readonly [key: string]: string }): Promise<RunningPhone> {
    const path = [tests, classes, ...libraries].join(delimiter);
    const args = ['-cp', path, 'PhoneOnJvm', apk, JSON.stringify(launch)];
    const process = spawn('java', args, { stdio: ['ignore', 'pipe', 'inherit'] });
    const port = await new Promise<string>((done, failed) => {
      process.stdout.once('data', (data) => done(String(data).trim()));
      process.once('exit', (code) => failed(new Error(`The phone ended with ${code}`)));
    });
    return new RunningPhone(`http://127.0.0.1:${port}`, () => process.kill());
  }

  async ask(path: string, body: unknown = {}): Promise<unknown> {
    const text = await (await this.send(path, JSON.stringify(body))).text();
    return text === '' ? null : JSON.parse(text);
  }

  /** What the phone was made to do. */
  done = async (): Promise<string> => String(await this.ask('done'));

  /** Everything at the application's address comes from it; so do the answers of `phone`. */
  async showIn(page: Page): Promise<void> {
    await page.route('https://localhost/**', async (route) => {
      const request = route.request();
      const { pathname } = new URL(request.url());
      const path = pathname.startsWith('/phone/') ? pathname : `/web${pathname}`;
      const answer = this.send(path.slice(1), request.postData() ?? '');
      const reply = await answer.catch(() => null);
      if (!reply) return route.abort(); // the test is over, and its phone stopped
      const contentType = reply.headers.get('content-type') ?? '';
      const body = Buffer.from(await reply.arrayBuffer());
      await route.fulfill({ status: reply.status, contentType, body });
    });
    await page.addInitScript(addPhone);
    void this.runScripts(page);
  }

  private async runScripts(page: Page): Promise<void> {
    while (!page.isClosed()) {
      const reply = await this.send('script', '').catch(() => null);
      if (!reply) return;
      const script = await reply.text();
      await page.evaluate(script).catch(() => {}); // the page may be loading: it asks by itself then
    }
  }

  private readonly send = (path: string, body: string) =>
    fetch(`${this.address}/${path}`, { method: 'POST', body });
}

/** A web view's methods answer at once. */
function addPhone() {
  const ask =
    (method: string) =>
    (...given: readonly unknown[]): unknown => {
      const request = new XMLHttpRequest();
      request.open('POST', `/phone/${method}`, false);
      request.send(JSON.stringify(given));
      if (request.status !== 200) throw new Error('Java exception was raised');
      return (JSON.parse(request.responseText) as readonly unknown[])[0];
    };
  const phone = new Proxy({}, { get: (_, method) => ask(String(method)) });
  Object.assign(globalThis, { phone });
}

/** Takes away what Chromium has and Android's web view lacks. */
export function impoverish(): void {
  const missing = ['speechSynthesis', 'Notification', 'PushManager', 'SharedArrayBuffer'];
  for (const name of missing) Reflect.deleteProperty(globalThis, name);
  for (const name of ['share', 'canShare']) Reflect.deleteProperty(Navigator.prototype, name);
}
