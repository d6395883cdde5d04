import { beforeEach, expect, test } from 'vitest';

import { createServer } from '../../app';
import { seed } from '../../shared/learners';
import { notify, type Notice } from '../../shared/notices';
import type { Routes } from '../../shared/routes';
import { issueToken } from '../../shared/tokens';
import type { Learner, World } from '../../shared/world';
import { Worlds } from '../../worlds';

let server: Routes;
let world: World;
let budi: Learner;

const tell = (title: string, kind: Notice['kind'] = 'social') =>
  notify(world, budi, { kind, title: { en: title, id: title } });

async function ask(path: string, method = 'GET', body?: object, who = budi) {
  const headers = { authorization: `Bearer ${issueToken(world, who)}` };
  const sent = body ? { body: JSON.stringify(body) } : {};
  const reply = await server.request(`/api/${path}`, { method, headers, ...sent });
  return (await reply.json()) as { data: unknown; total: number };
}
async function titles(query = '') {
  const { data, total } = await ask(`notifications?${query}`);
  const listed = data as { id: string; title: { en: string } }[];
  return { total, ids: listed.map(({ id }) => id), titles: listed.map(({ title }) => title.en) };
}

beforeEach(() => {
  const worlds = new Worlds();
  world = worlds.named('').world;
  server = createServer(worlds);
  budi = world.learnerByEmail('budi@velunkora.test') as Learner;
});

test('each learner reads, marks and throws away what they were told, the newest first', async () => {
  for (const title of ['first', 'second', 'third']) tell(title);
  const { ids } = await titles();
  expect(await titles('pageSize=2&page=2')).toMatchObject({ titles: ['first'], total: 3 });
  expect(await ask('notifications/mark-read', 'POST', { ids: [ids[0], 'no such'] })).toMatchObject({
    data: { count: 1 },
  });
  expect(await ask('user/home')).toMatchObject({ data: { unreadNotifications: 2 } });
  const dewi = world.learnerByEmail(seed.email) as Learner;
  await ask(`notifications/${ids[1]}`, 'DELETE', undefined, dewi);
  expect(await titles('unread=true')).toMatchObject({ titles: ['second', 'first'], total: 2 });
  await ask(`notifications/${ids[1]}`, 'DELETE');
  expect(await ask('notifications/mark-all-read', 'POST', {})).toMatchObject({
    data: { count: 1 },
  });
  expect(await titles()).toMatchObject({ titles: ['third', 'first'] });
});

test('what comes after a learner has marked all as read is not marked when the mark arrives late', async () => {
  for (const day of [1, 2, 3]) {
    const title = { en: `${day}`, id: `${day}` };
    notify(world, budi, { kind: 'social', title }, Date.UTC(2026, 0, day));
  }
  await ask('notifications/mark-all-read', 'POST', { until: '2026-01-02T12:00:00.000Z' });
  expect(await titles('unread=true')).toMatchObject({ titles: ['3'] });
});

test('nothing arrives of the kinds that a learner has switched off', async () => {
  budi.settings = { social: false, system: false };
  tell('a friend');
  tell('a new sign-in', 'system');
  expect(await titles()).toMatchObject({ titles: ['a new sign-in'] });
});
