import { beforeEach, expect, test } from 'vitest';

import type { SecureStore } from '../platform/secure-store';
import { turnsOfOneWindow } from '../platform/turns';
import { KeptSignIn } from './kept-sign-in';

const texts = new Map<string, string>();
const store: SecureStore = {
  read: async (key) => texts.get(key) ?? null,
  write: async (key, text) => void texts.set(key, text),
  delete: async (key) => void texts.delete(key),
};
beforeEach(() => texts.clear());

/** As a restarted application finds it. */
async function found() {
  const kept = new KeptSignIn(store);
  return [await kept.read(), (await kept.find())?.account?.id];
}

test('two windows that sign in at once never mix their learners', async () => {
  const [dewi, budi] = [new KeptSignIn(store), new KeptSignIn(store)];
  await Promise.all([dewi.write('token of Dewi'), budi.write('token of Budi')]);
  // The server has not answered Budi yet.
  await Promise.all([
    dewi.confirm({ id: 'Dewi' }),
    dewi.replace('token of Dewi', 'renewed token of Dewi'),
  ]);
  expect(await found()).toEqual(['token of Budi', undefined]);
  await budi.confirm({ id: 'Budi' });
  await budi.replace('token of Budi', 'renewed token of Budi');
  expect(await found()).toEqual(['renewed token of Budi', 'Budi']);
});

test('a sign-out in one window is not undone by another', async () => {
  const [first, second] = [new KeptSignIn(store), new KeptSignIn(store)];
  await first.write('token');
  (await second.reload())();
  await first.clear();
  await second.confirm({ id: 'Dewi' });
  await second.replace('token', 'renewed');
  expect(texts.size).toBe(0);
});

test('a token that is refused late takes no newer sign-in with it', async () => {
  const [first, second] = [new KeptSignIn(store), new KeptSignIn(store)];
  await first.write('refused token');
  (await second.reload())();
  await first.write('token');
  expect([await second.clear(), await found()]).toEqual([false, ['token', undefined]]);
});

test('a token that is refused while another window signs somebody in takes nothing with it', async () => {
  const turns = turnsOfOneWindow();
  const [first, second] = [new KeptSignIn(store, turns), new KeptSignIn(store, turns)];
  await first.write('refused token');
  (await second.reload())();
  const cleared = second.clear();
  await first.write('token');
  expect([await cleared, await found()]).toEqual([true, ['token', undefined]]);
});

test('who signed in with an earlier version stays signed in', async () => {
  texts.set('velunkora_token', 'eyJ.old.token');
  texts.set('velunkora_account', '{"id":"Dewi"}');
  for (let start = 1; start <= 2; start++) {
    expect([await found(), texts.size]).toEqual([['eyJ.old.token', 'Dewi'], 1]);
  }
});

test.each(['{"token":"x"', '{}', '{"signInId":"a","token":7}'])(
  'the damaged entry %s is removed',
  async (text) => {
    texts.set('velunkora_token', text);
    expect([await found(), texts.size]).toEqual([[null, undefined], 0]);
  },
);
