import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { cdp } from 'vitest/browser';

import { RescuedChanges } from './rescued-changes';
import type { StorageProblem } from './storage-error';
import { StoreClient } from './store-client';

const windows: StoreClient[] = [];
const problems: (StorageProblem | null)[] = [];
const startWorker = () => new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' });

/** The store as another window of the application has it. */
function openWindow() {
  const client = new StoreClient(startWorker, (problem) => problems.push(problem));
  windows.push(client);
  return client.store;
}

afterEach(() => {
  for (const client of windows.splice(0)) client.close();
});

const change = (userId: string, clientMutationId: string) => ({
  userId,
  clientMutationId,
  kind: 'lesson.step',
  method: 'POST',
  path: '/x',
  payload: 'x'.repeat(1500),
  createdAt: 0,
});

test('windows that are used in turn share one store', async () => {
  const stores = [openWindow(), openWindow(), openWindow()];
  for (const round of [1, 2, 3]) {
    const queued = stores.map((store, at) =>
      store.insertOutboxEntry(change('a', `${at}-${round}`)),
    );
    await Promise.all(queued);
  }
  expect(await stores[0]?.countOutbox('a')).toMatchObject({ pending: 9, refused: 0 });
  expect(new Set(problems)).toEqual(new Set([null]));
});

/** As in Safari. */
function tellNoPageThatItSleeps(): void {
  const told = Object.getOwnPropertyDescriptor(Document.prototype, 'onfreeze') ?? {};
  Reflect.deleteProperty(Document.prototype, 'onfreeze');
  onTestFinished(() => void Object.defineProperty(Document.prototype, 'onfreeze', told));
}

const isFree = () =>
  navigator.locks.request('velunkora.store', { ifAvailable: true }, (lock) => lock !== null);

test('a page that is left while it opens the store does not keep it, and goes on when it is back', async () => {
  tellNoPageThatItSleeps();
  const code = `navigator.locks.request('velunkora.store', () => new Promise(() => {}));`;
  const address = URL.createObjectURL(new Blob([code], { type: 'text/javascript' }));
  const workers = [new Worker(address), startWorker()];
  const client = new StoreClient(
    () => workers.shift() as Worker,
    () => {},
  );
  const saved = client.store.insertOutboxEntry(change('h', 'early'));
  await expect.poll(isFree).toBe(false);
  dispatchEvent(new PageTransitionEvent('pagehide', { persisted: true }));
  await expect.poll(isFree).toBe(true);
  dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true }));
  expect(await saved).toMatchObject({ clientMutationId: 'early' });
  client.close();
});

test('where no page is told that it falls asleep, one out of sight lets go of the store', async () => {
  tellNoPageThatItSleeps();
  const store = openWindow();
  await store.countOutbox('g');
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  onTestFinished(() => hidden.mockRestore());
  document.dispatchEvent(new Event('visibilitychange', { bubbles: true }));
  await expect.poll(isFree).toBe(true);
  expect(await store.countOutbox('g')).toMatchObject({ pending: 0 }); // what comes late, too
  await expect.poll(isFree).toBe(true);
});

test('a failed operation tells why, and the store goes on', async () => {
  const store = openWindow();
  const tooShort = { ...change('b', 'short'), method: 'GO' };
  await expect(store.insertOutboxEntry(tooShort)).rejects.toMatchObject({
    name: 'StorageError',
    problem: 'failed',
    message: expect.stringContaining('• method: Must at least be 3 characters long.') as string,
  });
  expect(await store.countOutbox('b')).toMatchObject({ pending: 0, refused: 0 });
});

test('a store whose code has not arrived is told from one that fails', async () => {
  const client = new StoreClient(
    () => new Worker('/absent.js', { type: 'module' }),
    (problem) => problems.push(problem),
  );
  await expect(client.store.countOutbox('c')).rejects.toMatchObject({ problem: 'absent' });
  expect(problems.at(-1)).toBe('absent');
  client.close();
});

test('a private window that may keep no files is told so at the first refusal', async () => {
  const refuse = `let times = 0;
    navigator.storage.getDirectory = async () => {
      throw new DOMException('refusal ' + ++times, 'SecurityError');
    };`;
  const parts = [
    `data:text/javascript,${encodeURIComponent(refuse)}`,
    new URL('./worker.ts', import.meta.url).href,
  ];
  const code = parts.map((part) => `import ${JSON.stringify(part)};`).join('\n');
  const address = URL.createObjectURL(new Blob([code], { type: 'text/javascript' }));
  const client = new StoreClient(
    () => new Worker(address, { type: 'module' }),
    (problem) => problems.push(problem),
  );
  await expect(client.store.countOutbox('p')).rejects.toMatchObject({
    problem: 'unsupported',
    message: 'SecurityError: refusal 1',
  });
  client.close();
});

test('code that was fetched before it is needed, and has not arrived, troubles nobody', async () => {
  const worker = new Worker('/absent.js', { type: 'module' });
  const told: unknown[] = [];
  const client = new StoreClient(
    () => worker,
    (problem) => told.push(problem),
  );
  client.fetchCode();
  await new Promise((failed) => worker.addEventListener('error', failed));
  expect(told).toEqual([]);
  client.close();
});

test('a full device is told as such, and costs nothing that was saved', async () => {
  const store = openWindow();
  await store.insertOutboxEntry(change('d', 'before'));
  const { usage = 0 } = await navigator.storage.estimate();
  await setQuota(usage + 300_000);
  const large = { ...change('d', 'large'), payload: 'x'.repeat(2_000_000) };
  await expect(store.insertOutboxEntry(large)).rejects.toMatchObject({ problem: 'full' });
  expect(problems.at(-1)).toBe('full');
  await setQuota();
  await store.insertOutboxEntry(change('d', 'after'));
  expect(problems.at(-1)).toBeNull();
  expect(await store.countOutbox('d')).toMatchObject({ pending: 2, refused: 0 });
});

/** How much this page may store; as usual without a size. */
async function setQuota(quotaSize?: number): Promise<void> {
  const devTools = cdp() as { send(command: string, settings: object): Promise<unknown> };
  await devTools.send('Storage.overrideQuotaForOrigin', { origin: location.origin, quotaSize });
}

const path = '/velunkora_cache_v1.sqlite';

/** Where the browser's pool has its files, under names of its own. */
async function poolFolder(): Promise<FileSystemDirectoryHandle> {
  const root = await navigator.storage.getDirectory();
  const store = await root.getDirectoryHandle('velunkora-store', { create: true });
  return store.getDirectoryHandle('.opaque', { create: true });
}

/** Overwrites a part of the file, as a failing disk would. The first 4096 bytes belong to the browser's pool. */
async function damage(from: number, length: number): Promise<void> {
  const pool = await poolFolder();
  for await (const handle of pool.values()) {
    const file = handle as FileSystemFileHandle;
    const name = await (await file.getFile()).slice(0, 40).text();
    if (!name.startsWith(`${path}\0`)) continue;
    const writer = await file.createWritable({ keepExistingData: true });
    const data = new Uint8Array(length).fill(0x5a);
    await writer.write({ type: 'write', position: 4096 + from, data });
    await writer.close();
  }
}

test.each([
  ['one of its pages', 60 * 4096, 4096, 50, 59],
  ['its beginning', 0, 100, 60, 60],
])(
  'of a file that has lost %s, the rest of the queue is rescued',
  async (_, from, length, least, most) => {
    const store = openWindow();
    for (let n = 0; n < 60; n++) await store.insertOutboxEntry(change(`c${from}`, `c${from}-${n}`));
    windows.pop()?.close();
    // As soon as the browser has closed the file.
    await expect.poll(() => damage(from, length).then(() => 'damaged', String)).toBe('damaged');
    const { pending } = await openWindow().countOutbox(`c${from}`);
    expect(pending).toBeGreaterThanOrEqual(least);
    expect(pending).toBeLessThanOrEqual(most);
  },
);

test('changes that were rescued right before the application ended are there at the next start', async () => {
  await openWindow().insertOutboxEntry(change('f', 'made since'));
  windows.pop()?.close();
  const time = '2026-01-01T00:00:00.000Z';
  const row = {
    id: 1,
    user_id: 'f',
    client_mutation_id: 'rescued',
    kind: 'lesson.step',
    method: 'POST',
    path: '/x',
    payload: '{}',
    created_at: time,
  };
  await new RescuedChanges().add([row]);
  expect(await openWindow().countOutbox('f')).toMatchObject({ pending: 2, refused: 0 });
  expect(await new RescuedChanges().all()).toEqual([]);
});

test('a very first start that was cut short does no harm', async () => {
  await poolFolder();
  const root = await navigator.storage.getDirectory();
  const remove = () => root.removeEntry('velunkora-store', { recursive: true });
  // As soon as the browser has closed the files of the windows before.
  await expect.poll(() => remove().then(() => 'removed', String)).toBe('removed');
  await (await poolFolder()).getFileHandle('the only file so far', { create: true });
  await openWindow().insertOutboxEntry(change('e', 'first'));
});

test('the log of what has changed stays small, as the browser sets aside twice its size', async () => {
  const store = openWindow();
  for (let time = 0; time < 60; time++) {
    const body = String.fromCharCode(97 + (time % 26)).repeat(100_000);
    await store.writeContentCache(time, { path: '/page', body });
  }
  let size = 0;
  for await (const handle of (await poolFolder()).values()) {
    const file = await (handle as FileSystemFileHandle).getFile();
    if ((await file.slice(0, 40).text()).startsWith(`${path}-wal\0`)) ({ size } = file);
  }
  expect(size).toBeGreaterThan(0);
  expect(size).toBeLessThan(3_000_000);
});
