import { beforeEach, expect, test } from 'vitest';

import { localeControllerProvider } from '../account/locale';
import { ApiFailure, err, Ok } from '../network/failure';
import { networkClassProvider } from '../platform/connectivity';
import { MemoryStorage } from '../platform/memory-storage';
import { connectionProvider } from '../platform/online';
import { Prefs, prefsProvider } from '../platform/prefs';
import { Container } from '../state/container';
import { controller } from '../state/notifier';
import { override, provider } from '../state/provider';
import { PagedListController } from './paged-list-controller';

/** The server's rows, by what is looked for. */
let rows: Record<string, number[]>;
let line: Promise<unknown>;
let isOnline: boolean;
const asked: string[] = [];
let tellsTotal: boolean;

class Numbers extends PagedListController<{ readonly id: number }, string> {
  protected readonly pageSize = 3;
  build = () => this.begin('a');
  protected idOf = ({ id }: { readonly id: number }) => id;
  protected async fetchPage(query: string, page: number) {
    asked.push(`${query}${page}`);
    const all = rows[query] ?? [];
    const items = all.slice((page - 1) * 3, page * 3).map((id) => ({ id }));
    const answer = isOnline
      ? Ok(tellsTotal ? { items, total: all.length } : { items })
      : err(ApiFailure.network({ kind: 'offline' }));
    await line;
    return answer;
  }
  delete(id: number) {
    rows.a = (rows.a ?? []).filter((one) => one !== id);
    this.remove(id);
  }
}

const numbers = provider(
  'numbers',
  controller(() => new Numbers()),
);
let container: Container;
let list: Numbers;
const shown = () => list.state.items.map(({ id }) => id).join('');
const readAll = async () => {
  for (let left = 9; list.state.hasMore && left > 0; left--) await list.loadMore();
};

beforeEach(async () => {
  asked.length = 0;
  line = Promise.resolve();
  [isOnline, tellsTotal] = [true, true];
  rows = { a: [1, 2, 3, 4, 5, 6, 7, 8], b: [9] };
  container = new Container([
    override(networkClassProvider, () => 'wifi'),
    override(prefsProvider, () => new Prefs(new MemoryStorage())),
  ]);
  list = container.control(numbers);
  await list.refresh();
});

test.each([true, false])(
  'all pages are read, each once (the server counts: %s)',
  async (counts) => {
    tellsTotal = counts;
    await list.refresh();
    asked.length = 0;
    await Promise.all([list.loadMore(), list.loadMore()]);
    expect(shown()).toBe('123456');
    await readAll();
    await list.loadMore();
    expect([shown(), asked]).toEqual(['12345678', ['a2', 'a3']]);
  },
);

test.each([
  ['rows deleted here', () => [1, 2].forEach((id) => list.delete(id)), '345678'],
  ['rows deleted elsewhere', () => (rows.a = [3, 4, 5, 6, 7, 8]), '123678'],
  ['a page of new rows', () => (rows.a = [11, 12, 13, ...(rows.a ?? [])]), '12345678'],
  ['all gone', () => (rows.a = []), '123'],
])('%s leave nothing twice, and the list ends', async (_, happens, left) => {
  happens();
  await readAll();
  expect([shown(), list.state.hasMore]).toEqual([left, false]);
});

test('a late answer to an older query is dropped, also that of a further page', async () => {
  let answer = () => {};
  line = new Promise<void>((done) => (answer = done));
  const late = [list.loadMore(), list.load('a')];
  line = Promise.resolve();
  await list.load('b');
  answer();
  await Promise.all(late);
  expect(list.state).toMatchObject({ query: 'b', items: [{ id: 9 }], isLoadingMore: false });
});

test('what has been read stays when the next page fails, and that one is asked for again', async () => {
  isOnline = false;
  await list.loadMore();
  expect([shown(), list.state.failure?.is, list.state.hasMore]).toEqual(['123', 'network', true]);
  isOnline = true;
  await list.loadMore();
  expect([shown(), list.state.failure]).toEqual(['123456', null]);
});

test('a list that cannot be read again stays and says why; another one does not pass for it', async () => {
  isOnline = false;
  await list.refresh();
  expect([shown(), list.state.stale?.is, list.state.failure]).toEqual(['123', 'network', null]);
  await list.load('b');
  expect([shown(), list.state.stale, list.state.failure?.is]).toEqual(['', null, 'network']);
  isOnline = true;
  container.control(connectionProvider).tell(false);
  container.control(connectionProvider).tell(true);
  await expect.poll(shown).toBe('9');
});

test('rows on their way when the language changes are asked for again, but not when it stays', async () => {
  const locales = container.control(localeControllerProvider);
  asked.length = 0;
  locales.setUiLocale('en'); // the learner chooses what they have
  expect(asked).toEqual([]);
  list.clear('b');
  const late = list.load('b');
  locales.setUiLocale('id');
  await late;
  expect(asked).toEqual(['b1', 'b1']);
});
