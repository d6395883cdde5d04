import { expect, test } from 'vitest';

import { BrowserSecureStore } from './secure-store';

/** Everything that the browser keeps, as one text, and the keys that it would hand out. */
async function stored(): Promise<{ text: string; keys: CryptoKey[] }> {
  const request = indexedDB.open('velunkora-secure');
  await new Promise((done) => (request.onsuccess = done));
  const entries = request.result.transaction('entries').objectStore('entries').getAll();
  await new Promise((done) => (entries.onsuccess = done));
  request.result.close();
  const values = entries.result as (CryptoKey | { data: ArrayBuffer })[];
  const texts = values.map((value) =>
    value instanceof CryptoKey ? '' : new TextDecoder('latin1').decode(value.data),
  );
  return { text: texts.join(), keys: values.filter((value) => value instanceof CryptoKey) };
}

test('looking for a text on a new device finds none, and leaves nothing behind', async () => {
  expect(await new BrowserSecureStore().read('token')).toBeNull();
  expect(await indexedDB.databases()).toEqual([]);
});

test('a text lasts over a restart, and can be read nowhere else', async () => {
  await new BrowserSecureStore().write('token', 'a very secret text');
  expect(await new BrowserSecureStore().read('token')).toBe('a very secret text');
  const { text, keys } = await stored();
  expect(text).not.toContain('secret');
  expect(keys.map(({ extractable }) => extractable)).toEqual([false]);
});

test('two windows that begin together use one key', async () => {
  const [one, other] = [new BrowserSecureStore(), new BrowserSecureStore()];
  await Promise.all([one.write('a', '1'), other.write('b', '2')]);
  expect([await other.read('a'), await one.read('b')]).toEqual(['1', '2']);
});

test('what is deleted while it is being written stays deleted', async () => {
  const store = new BrowserSecureStore();
  const writing = store.write('token', 'x');
  await Promise.all([writing, store.delete('token')]);
  expect(await store.read('token')).toBeNull();
});
