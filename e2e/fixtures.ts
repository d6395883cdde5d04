import { randomUUID } from 'node:crypto';

import {
  expect,
  test as base,
  type APIRequestContext,
  type BrowserContext,
  type Locator,
  type Page,
} from '@playwright/test';

import { seed } from '../server/shared/learners';

// Some machines ask the network for a second address of "localhost", and wait for it.
const api = `http://127.0.0.1:${process.env.API_PORT}`;

/** The test's own world on the local server: nobody else sees what it does there. */
export class Server {
  constructor(
    private readonly request: APIRequestContext,
    private readonly world: string,
  ) {}

  /** Sets a test switch, such as `config`, `status`, `learner` or `faults`. */
  async set(name: string, data: object): Promise<unknown> {
    const headers = { 'x-world': this.world };
    const reply = await this.request.post(`${api}/test/${name}`, { data, headers });
    expect(reply.ok()).toBe(true);
    return ((await reply.json()) as { data: unknown }).data;
  }

  async received(
    path: string,
  ): Promise<readonly { method: string; path: string; body: unknown }[]> {
    const headers = { 'x-world': this.world };
    const reply = await this.request.get(`${api}/test/requests`, { headers });
    const { data } = (await reply.json()) as {
      data: { method: string; path: string; body: unknown }[];
    };
    return data.filter((one) => one.path.startsWith(path));
  }

  /** Until a change is there: a page keeps it first, and sends it a moment later. */
  async hasReceived(method: string, path: string): Promise<void> {
    const methods = async () => (await this.received(path)).map((one) => one.method);
    await expect.poll(methods).toContain(method);
  }
}

interface Fixtures {
  readonly world: string;
  readonly server: Server;
  /** Whether the application is kept on the device from the first visit on, or only for `keptOnDevice`. */
  readonly isKeptAtOnce: boolean;
  readonly serviceWorker: void;
}

export const test = base.extend<Fixtures>({
  world: async ({}, use) => use(randomUUID()), // oxlint-disable-line no-empty-pattern -- Playwright reads the parameter
  extraHTTPHeaders: async ({ world }, use) => use({ 'x-world': world }),
  server: async ({ request, world }, use) => use(new Server(request, world)),
  isKeptAtOnce: [false, { option: true }],
  serviceWorker: [
    async ({ browser, isKeptAtOnce }, use) => {
      const hold = (context: BrowserContext) => void context.addInitScript(holdServiceWorker);
      if (!isKeptAtOnce) browser.on('context', hold);
      await use();
      browser.off('context', hold);
    },
    { auto: true },
  ],
});
export { expect };

/** Several pages are in the document at once; people see only one. */
export const seen = (page: Page): Locator => page.locator('.page:visible').last();

export async function signIn(page: Page): Promise<void> {
  await page.goto('/auth/login');
  await sendPassword(page, seed.email);
  await expect(page.getByRole('navigation', { name: 'Main' })).toBeVisible();
}

/** Something comes into the inbox of who signs in here. */
export const tell = (server: Server, title: string, link?: string): Promise<unknown> =>
  server.set('notify', {
    email: seed.email,
    kind: 'social',
    title: { en: title, id: title },
    ...(link && { link }),
  });

/** Fills in the sign-in form that is shown. */
export async function sendPassword(
  page: Page,
  email: string,
  password = seed.password,
): Promise<void> {
  await page.getByLabel('Email').fill(email);
  await page.getByRole('textbox', { name: 'Password' }).fill(password);
  await page.getByRole('button', { name: 'Sign in', exact: true }).click();
}

/**
 * Meanwhile nothing takes the page too long, and no notice leaves: a busy machine answers late, and looks
 * late. Only what is to be done in a second or more waits.
 */
export async function holdTime(page: Page, act: () => Promise<void>): Promise<void> {
  await page.evaluate(() => {
    const time = Object.assign(globalThis, { isHeld: true });
    const setTimeout = (run: (...given: unknown[]) => void, delay = 0, ...given: unknown[]) => {
      const timer = setInterval(() => {
        if (time.isHeld && delay >= 1000) return;
        clearInterval(timer);
        run(...given);
      }, delay);
      return timer;
    };
    Object.assign(globalThis, { setTimeout });
  });
  await act();
  await page.evaluate(() => void Object.assign(globalThis, { isHeld: false }));
}

/** To fetch and keep the whole application is more work than most tests, which do without. */
function holdServiceWorker(): void {
  const { prototype } = globalThis.ServiceWorkerContainer ?? {}; // only a safe address has it
  if (!prototype) return;
  const register = Reflect.get(prototype, 'register') as ServiceWorkerContainer['register'];
  const isWanted = new Promise((keep) => Object.assign(globalThis, { keep }));
  prototype.register = async function (...given) {
    await Promise.race([isWanted, this.ready]);
    return register.apply(this, given);
  };
}

/** Until all of the application is there without a connection, also for who has only looked at it. */
export async function keptOnDevice(page: Page): Promise<void> {
  await page.evaluate(async () => {
    (globalThis as { keep?: () => void }).keep?.();
    const { active } = await navigator.serviceWorker.ready;
    for (let answer: unknown; answer !== 'kept';) {
      const { port1, port2 } = new MessageChannel();
      active?.postMessage({ keep: 'all' }, [port2]);
      answer = await new Promise((resolve) => {
        port1.onmessage = ({ data }) => resolve(data);
      });
    }
  });
  await page.reload(); // the first page was not served by the service worker yet
}

/** The next change sent to that path is carried out, and its reply never arrives. */
export async function loseReply(page: Page, path: string): Promise<void> {
  let isLost = false;
  await page.route(`**${path}`, async (route) => {
    if (isLost || route.request().method() === 'GET') return route.fallback();
    isLost = true;
    await route.fetch();
    await route.abort();
  });
}
