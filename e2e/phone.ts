import { execFileSync, spawn } from 'node:child_process';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { delimiter, dirname, join, resolve } from 'node:path';

import type { Page, Request } from '@playwright/test';

import { filesIn, javaIn, packApk } from '../scripts/android/pack.mjs';
import { files } from '../scripts/android/tools.mjs';
import { places } from '../src/core/places';
import { surround } from './web-view';

const folder = resolve(
  'test-results',
  `${process.env.PORT}/phone-${process.env.TEST_WORKER_INDEX}`,
);
const home = 'https://localhost/**';
const apk = join(folder, 'velunkora.apk');
const [tests, timed] = [join(folder, 'tests'), join(folder, 'timed')];
const libraries = [files.json, files.platform];
/** Of the application itself, once it is built. */
export let classes = '';

/** Packs the page that the tests have built, and what stands in for Android. */
export function buildPhone(): void {
  mkdirSync(tests, { recursive: true });
  const apiBaseUrl = `http://localhost:${process.env.API_PORT}`;
  const made = { name: 'Velunkora', apiBaseUrl, isCleartextAllowed: true };
  classes = packApk(String(process.env.BUILD_DIR), apk, { ...made, places: Object.keys(places) });
  const path = [classes, ...libraries].join(delimiter);
  const sources = javaIn('android/test');
  execFileSync('javac', ['-nowarn', '-encoding', 'UTF-8', '-d', tests, '-cp', path, ...sources]);
  for (const file of filesIn(classes)) setClockOf(file);
}

/** Copies a class that asks `PhoneClock` for the time, in place of `System`. */
function setClockOf(file: string): void {
  const named = (name: string) => `\0${String.fromCharCode(name.length)}${name}`;
  const code = readFileSync(join(classes, file), 'latin1');
  mkdirSync(join(timed, dirname(file)), { recursive: true });
  const changed = code.replace(named('java/lang/System'), named('PhoneClock'));
  writeFileSync(join(timed, file), changed, 'latin1');
}

const mayKnowConnection = () =>
  execFileSync('aapt', ['dump', 'permissions', apk], { encoding: 'utf8' }).includes(
    'ACCESS_NETWORK_STATE',
  );

/** For what a worker loads some web views ask another part of the application. */
function askerOf(request: Request): 'page' | 'worker' | '' {
  if (request.isNavigationRequest()) return 'page';
  const isFromScript = request.headers()['referer']?.endsWith('.js');
  return isFromScript && request.resourceType() !== 'script' ? 'worker' : '';
}

/** The application's own classes, run outside of a phone, with the test's browser as their web view. */
export class RunningPhone {
  private page: Page | null = null;

  private constructor(
    private readonly address: string,
    readonly stop: () => void,
  ) {}

  /** `launch` holds what another application sends along. */
  static async start(launch: { readonly [key: string]: string }): Promise<RunningPhone> {
    const path = [tests, timed, ...libraries].join(delimiter);
    const manifest = join(`${apk}.parts`, 'AndroidManifest.xml');
    const args = ['-cp', path, 'PhoneOnJvm', apk, JSON.stringify(launch), manifest];
    const process = spawn('java', args, { stdio: ['ignore', 'pipe', 'inherit'] });
    const port = await new Promise<string>((done, failed) => {
      process.stdout.once('data', (data) => done(String(data).trim()));
      process.once('exit', (code) => failed(new Error(`The phone ended with ${code}`)));
    });
    return new RunningPhone(`http://127.0.0.1:${port}`, () => process.kill());
  }

  async ask(path: string, body: unknown = {}): Promise<unknown> {
    const reply = await this.send(path, JSON.stringify(body));
    if (!reply.ok) throw new Error(`The phone failed at ${path}`);
    const text = await reply.text();
    return text === '' ? null : JSON.parse(text);
  }

  /** A file as the page gets it. */
  async read(file: string): Promise<Buffer> {
    return Buffer.from(await (await this.send(`web/${file}`, '')).arrayBuffer());
  }

  /** What the phone was made to do. */
  done = async (): Promise<string> => String(await this.ask('done'));

  /** Opens the page as the application wants it. */
  async showIn(page: Page): Promise<void> {
    await this.surround(page);
    void this.runScripts();
    await page.waitForURL(home);
  }

  /** Android ends the process of the page. Answers what opens then. */
  endPage(reason: 'memory' | 'crash'): Promise<Page> {
    return this.openAgain(() => this.ask('page/ended', [reason]));
  }

  /** Android ends the whole application while nobody looks at it, and the learner comes back. */
  reopen(): Promise<Page> {
    return this.openAgain(() => this.ask('reopen'));
  }

  private async openAgain(end: () => Promise<unknown>): Promise<Page> {
    const { page } = this;
    if (!page) throw new Error('Nothing is open.');
    await this.ask('page/moved', [page.url()]);
    await page.close();
    const next = await page.context().newPage();
    await this.surround(next);
    await end();
    await next.waitForURL(home);
    return next;
  }

  /** Everything at the application's address comes from it; so do the answers of `phone`. */
  private async surround(page: Page): Promise<void> {
    await page.route(home, async (route) => {
      const { pathname } = new URL(route.request().url());
      const answer = await this.answer(`web${pathname}`, askerOf(route.request()));
      await (answer ? route.fulfill(answer) : route.abort());
    });
    page.on('dialog', async (question) => {
      const answer = await this.answer(question.message(), question.defaultValue());
      const isKnown = answer?.status === 200;
      const end = isKnown ? question.accept(String(answer.body)) : question.dismiss();
      await end.catch(() => {}); // the page may be gone
    });
    await page.addInitScript(surround, mayKnowConnection());
    this.page = page;
  }

  private async runScripts(): Promise<void> {
    while (true) {
      const script = await this.answer('script', '');
      if (!script) return;
      // The page may be loading: it asks by itself then.
      await this.page?.evaluate(String(script.body)).catch(() => {});
    }
  }

  /** All of it, as a page takes it; null when the test is over, and its phone stopped. */
  private async answer(path: string, body: string) {
    try {
      const reply = await this.send(path, body);
      const contentType = reply.headers.get('content-type') ?? '';
      return { status: reply.status, contentType, body: Buffer.from(await reply.arrayBuffer()) };
    } catch {
      return null;
    }
  }

  private readonly send = (path: string, body: string) =>
    fetch(`${this.address}/${path}`, { method: 'POST', body });
}
