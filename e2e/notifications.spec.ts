import type { BrowserContext, CDPSession, Worker } from '@playwright/test';

import { wholeChromium } from '../scripts/chromium.mjs';
import { expect, keptOnDevice, seen, signIn, tell, test } from './fixtures';

const executablePath = wholeChromium();
test.use({ launchOptions: executablePath ? { executablePath } : { channel: 'chromium' } });

test('a notification shows what the server has told, and opens its page', async ({
  context,
  page,
  server,
}) => {
  test.slow();
  await context.grantPermissions(['notifications']);
  await signIn(page);
  await keptOnDevice(page);
  const message = await tell(server, 'Nadia wants to be friends', '/friends');
  const worker = await notifierOf(context);
  // Whoever is looking at the application needs no notification.
  await page.goto('about:blank');
  const looking = () =>
    worker.evaluate(async () => {
      const { clients } = globalThis as unknown as WorkerScope;
      return (await clients.matchAll({ includeUncontrolled: true })).length;
    });
  await expect.poll(looking).toBe(0);
  await deliver(await context.newCDPSession(page), new URL(worker.url()).origin, message);
  const shown = () =>
    worker.evaluate(async () => {
      const { registration } = globalThis as unknown as WorkerScope;
      return (await registration.getNotifications()).map(({ title }) => title);
    });
  await expect.poll(() => countShown(worker)).toBe(1);
  expect(await shown()).toEqual(['Nadia wants to be friends']);

  await page.goto('/learn');
  await expect(seen(page).getByRole('heading').first()).toBeVisible();
  await worker.evaluate(async () => {
    const { registration, ExtendableEvent } = globalThis as unknown as WorkerScope;
    const [notification] = await registration.getNotifications();
    dispatchEvent(Object.assign(new ExtendableEvent('notificationclick'), { notification }));
  });
  await expect(page).toHaveURL('/friends');
  expect(await shown()).toEqual([]);
  await page.goto('/notified?link=%2F%2Fevil.test&kind=social');
  await expect(page).toHaveURL('/notifications');
});

test('a newer reminder takes the place of the last one, and is heard as well', async ({
  context,
  page,
}) => {
  await context.grantPermissions(['notifications']);
  await page.goto('/');
  await keptOnDevice(page);
  const worker = await notifierOf(context);
  const remind = (title: string) =>
    page.evaluate(
      async (notify) => {
        const { active } = await navigator.serviceWorker.ready;
        active?.postMessage({ notify });
      },
      { title, kind: 'study_reminder' },
    );
  const shown = () =>
    page.evaluate(async () => {
      const notifications = await (await navigator.serviceWorker.ready).getNotifications();
      return notifications.map((one) => [one.title, Reflect.get(one, 'renotify')]);
    });
  await remind('2 cards are waiting');
  await expect.poll(() => countShown(worker)).toBe(1);
  await remind('3 cards are waiting');
  await expect.poll(() => countShown(worker)).toBe(2);
  expect(await shown()).toEqual([['3 cards are waiting', true]]);
});

interface WorkerScope {
  readonly clients: { matchAll(options: object): Promise<readonly object[]> };
  readonly registration: ServiceWorkerRegistration;
  readonly ExtendableEvent: typeof Event;
  shown: number;
}

/**
 * The service worker, which from now on counts what it has shown: Chromium forgets a notification when
 * somebody asks for it before it is.
 */
async function notifierOf(context: BrowserContext): Promise<Worker> {
  const worker = context.serviceWorkers()[0] ?? (await context.waitForEvent('serviceworker'));
  await worker.evaluate(() => {
    const scope = globalThis as unknown as WorkerScope;
    const { registration } = scope;
    const show = registration.showNotification.bind(registration);
    scope.shown = 0;
    registration.showNotification = async (...given) => {
      await show(...given);
      scope.shown++;
    };
  });
  return worker;
}

const countShown = (worker: Worker) =>
  worker.evaluate(() => (globalThis as unknown as WorkerScope).shown);

/** As the push service of the browser would. */
async function deliver(browser: CDPSession, origin: string, message: unknown): Promise<void> {
  const registered = new Promise<string>((found) =>
    browser.on('ServiceWorker.workerRegistrationUpdated', ({ registrations }) => {
      const own = registrations.find(({ scopeURL }) => scopeURL.startsWith(origin));
      if (own) found(own.registrationId);
    }),
  );
  await browser.send('ServiceWorker.enable');
  const registrationId = await registered;
  const data = JSON.stringify(message);
  await browser.send('ServiceWorker.deliverPushMessage', { origin, registrationId, data });
}
