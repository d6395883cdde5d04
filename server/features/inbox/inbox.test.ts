import { expect, test } from 'vitest';

import { notify, type Notice } from '../../shared/notices';
import { budi, dewi, TestClient } from '../../shared/test-client';

const client = new TestClient(budi);
const { ask, become, send } = client;

const tell = (title: string, kind: Notice['kind'] = 'social') =>
  notify(client.world, client.learner(budi), { kind, title: { en: title, id: title } });

interface Told {
  readonly id: string;
  readonly title: { readonly en: string };
}
async function titles(query = '') {
  const { data, total } = await send<Told[]>(`/api/notifications?${query}`);
  return { total, ids: data.map(({ id }) => id), titles: data.map(({ title }) => title.en) };
}

test('each learner reads, marks and throws away what they were told, the newest first', async () => {
  for (const title of ['first', 'second', 'third']) tell(title);
  const { ids } = await titles();
  expect(await titles('pageSize=2&page=2')).toMatchObject({ titles: ['first'], total: 3 });
  expect(await ask('/api/notifications/mark-read', { ids: [ids[0], 'no such'] })).toMatchObject({
    count: 1,
  });
  expect(await ask('/api/user/home')).toMatchObject({ unreadNotifications: 2 });
  await become(dewi).send(`DELETE /api/notifications/${ids[1]}`);
  become(budi);
  expect(await titles('unread=true')).toMatchObject({ titles: ['second', 'first'], total: 2 });
  await ask(`DELETE /api/notifications/${ids[1]}`);
  expect(await ask('/api/notifications/mark-all-read', {})).toMatchObject({ count: 1 });
  expect(await titles()).toMatchObject({ titles: ['third', 'first'] });
});

test('what comes after a learner has marked all as read is not marked when the mark arrives late', async () => {
  for (const day of [1, 2, 3]) {
    const title = { en: `${day}`, id: `${day}` };
    notify(client.world, client.learner(budi), { kind: 'social', title }, Date.UTC(2026, 0, day));
  }
  await ask('/api/notifications/mark-all-read', { until: '2026-01-02T12:00:00.000Z' });
  expect(await titles('unread=true')).toMatchObject({ titles: ['3'] });
});

test('nothing arrives of the kinds that a learner has switched off', async () => {
  client.learner(budi).settings = { social: false, system: false };
  tell('a friend');
  tell('a new sign-in', 'system');
  expect(await titles()).toMatchObject({ titles: ['a new sign-in'] });
});
