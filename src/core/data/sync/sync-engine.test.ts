import { beforeEach, expect, test, vi } from 'vitest';

import { newCard } from '../../../../server/study/cards';
import { cardScopes } from '../../models/card-kinds';
import type { NetworkClass } from '../../models/sync';
import { ApiClient } from '../../network/client';
import { HeldClock } from '../../platform/held-clock';
import { MemoryStorage } from '../../platform/memory-storage';
import { Prefs } from '../../platform/prefs';
import { turnsOfOneWindow } from '../../platform/turns';
import { noWindowLine } from '../../platform/windows';
import type { Database } from '../database/database';
import { memoryStore } from '../database/memory-store';
import type { Store } from '../database/operations';
import { Answers } from '../outbox/answers';
import { saveGradedCard } from '../stores/card-store';
import { insertOutboxEntry } from '../stores/outbox-store';
import { pullableScopes, vitalScopes } from '../stores/pullable-scopes';
import { cards, outboxEntries } from '../tables/schema';
import { SyncEngine } from './sync-engine';
import { syncStatusOf } from './sync-status';

interface Sent {
  readonly path: string;
  readonly ids: readonly string[];
}

const day = 86_400_000;

let db: Database;
let store: Store;
let clock: HeldClock;
let network: NetworkClass;
let sent: Sent[];
/** When the changes with a path of their own were made, by their own account. */
let times: number[];
/** What the exchanges say of the connection. */
let reached: Set<boolean>;
let onTokenRead: () => void;
let answer: (request: Sent) => Response | Promise<Response>;
beforeEach(async () => {
  ({ db, store } = await memoryStore());
  clock = new HeldClock();
  network = 'wifi';
  sent = [];
  times = [];
  reached = new Set();
  answer = accept;
  onTokenRead = () => {};
});

const reply = (status: number, body: unknown) => new Response(JSON.stringify(body), { status });
const serverTime = '2026-01-15T08:00:00.000Z';

/** Takes every change, and has none. */
function accept({ path, ids }: Sent): Response {
  const results = ids.map((clientMutationId) => ({ clientMutationId, status: 'applied' }));
  const page = { changes: [], tombstones: [], cursor: '1', hasMore: false };
  return reply(200, {
    ok: true,
    data: { ...(path.includes('push') ? { results } : page), serverTime },
  });
}

function engine(): SyncEngine {
  const api = new ApiClient({
    baseUrl: 'http://server.test',
    clock,
    tokens: {
      read: async () => {
        onTokenRead();
        return null;
      },
      write: async () => {},
      replace: async () => false,
      clear: async () => {},
    },
    identity: () => ({ platform: 'android', buildNumber: 1 }),
    locale: () => 'en',
    onExchange: (isReached) => reached.add(isReached),
    fetch: async (address, { body, signal }) => {
      const { pathname } = new URL(address);
      const {
        entries = [],
        clientMutationId,
        occurredAt,
      } = JSON.parse(typeof body === 'string' ? body : '{}');
      if (occurredAt) times.push(Date.parse(occurredAt));
      const ids = clientMutationId
        ? [clientMutationId]
        : entries.map((entry: { clientMutationId: string }) => entry.clientMutationId);
      const request = { path: pathname, ids };
      sent.push(request);
      const aborted = new Promise<never>((_, reject) => signal?.addEventListener('abort', reject));
      return Promise.race([answer(request), aborted]);
    },
  });
  return new SyncEngine({
    userId: 'u1',
    answers: new Answers(noWindowLine),
    own: new Prefs(new MemoryStorage()),
    onTaken: () => {},
    store,
    api,
    clock,
    takeTurn: turnsOfOneWindow(),
    network: () => network,
    preferences: () => ({ dataSaver: false, policy: 'wifiOnly' }),
    isWanted: () => true,
  });
}

function queue(
  count: number,
  changes: Partial<Parameters<typeof insertOutboxEntry>[1]> = {},
): void {
  for (let index = 1; index <= count; index++) {
    const { clientMutationId = `m${index}` } = changes;
    insertOutboxEntry(db, {
      userId: 'u1',
      kind: 'review.word',
      method: 'POST',
      path: '/api/sync/push',
      payload: JSON.stringify({ clientMutationId }),
      createdAt: clock.now() + index,
      ...changes,
      clientMutationId,
    });
  }
}

const pushes = () => sent.filter(({ path }) => path === '/api/sync/push');
const left = () =>
  outboxEntries.select(db).map(({ clientMutationId, status }) => `${clientMutationId} ${status}`);

test.each([
  ['no connection', () => Promise.reject(new Error('offline'))],
  ['maintenance', () => reply(503, { ok: false, error: 'MAINTENANCE' })],
  ['a proxy without a server behind it', () => new Response('Not found', { status: 404 })],
  ['a guard before the server', () => new Response('Are you human?', { status: 403 })],
  ['a page in place of the server', () => new Response('<h1>Velunkora</h1>')],
  ['a token that has ended', () => reply(401, { ok: false, error: 'UNAUTHORIZED' })],
  ['a blocked account', () => reply(403, { ok: false, error: 'ACCOUNT_BANNED' })],
  ['a failing server', () => reply(500, {})],
  ['too many requests', () => reply(429, {})],
  ['a build that is too old', () => reply(426, { ok: false, error: 'UPGRADE_REQUIRED' })],
])('%s leaves everything waiting', async (_, failing) => {
  queue(2);
  queue(1, { clientMutationId: 'w1', path: '/api/collection' });
  answer = failing;
  const outcome = await engine().pushOutbox();
  expect([outcome.rejected, pushes().length]).toEqual([0, 1]);
  expect(left()).toEqual(['m1 pending', 'm2 pending', 'w1 pending']);
});

test('changes wait until the code that sends them has arrived', async () => {
  queue(1);
  vi.doMock('./push', () => Promise.reject(new Error('no line')));
  expect(await engine().pushOutbox()).toMatchObject({ accepted: 0, stillQueued: 1 });
  vi.doUnmock('./push');
  await clock.pass(1000);
  await expect.poll(left).toEqual([]);
});

test('a page in place of the server never refuses a change, whatever its status, for however long', async () => {
  queue(2, { createdAt: clock.now() - 9 * day });
  queue(1, { clientMutationId: 'w1', path: '/api/collection' });
  outboxEntries.update(db, {}, { attempts: 20 });
  for (let status = 200; status <= 520; status++) {
    answer = () =>
      new Response([204, 205, 304].includes(status) ? null : '<h1>Hi</h1>', { status });
    await engine().pushOutbox();
  }
  expect(left()).toEqual(['m1 pending', 'm2 pending', 'w1 pending']);
});

test('an answer that says yes and no more refuses nothing', async () => {
  queue(1);
  answer = () => reply(200, { ok: true });
  expect(await engine().pushOutbox()).toMatchObject({ rejected: 0, stillQueued: 1 });
});

test.each([
  ['a pull that went well', accept],
  ['a pull that does not read', () => reply(200, { ok: true, data: {} })],
])('a change that could not be sent is tried again after %s', async (_, answerPull) => {
  queue(1);
  answer = (request) =>
    request.path.includes('push') ? new Response('', { status: 404 }) : answerPull(request);
  await engine().syncNow();
  answer = accept;
  await clock.pass(1000);
  expect(left()).toEqual([]);
});

test.each([
  [400, 'bad_request'],
  [413, 'malformed'],
])('only the change that the server cannot take (%s) is refused', async (status, lastError) => {
  queue(4);
  answer = (request) =>
    request.ids.includes('m3') ? reply(status, { ok: false, error: 'BAD' }) : accept(request);
  expect(await engine().pushOutbox()).toMatchObject({ accepted: 3, rejected: 1, stillQueued: 0 });
  expect(pushes().map(({ ids }) => ids.length)).toEqual([4, 2, 2, 1, 1]);
  expect(outboxEntries.select(db)).toMatchObject([
    { clientMutationId: 'm3', status: 'rejected', attempts: 1, lastError },
  ]);
});

test('a change that the server does not mention is sent again', async () => {
  queue(2);
  answer = (request) => accept({ ...request, ids: ['m1'] });
  await engine().pushOutbox();
  expect(outboxEntries.select(db)).toMatchObject([
    { clientMutationId: 'm2', status: 'pending', attempts: 1, lastError: 'push.unanswered' },
  ]);
  answer = accept;
  await clock.pass(1000);
  expect(left()).toEqual([]);
});

test('each change goes where it was made for', async () => {
  queue(1);
  queue(1, {
    clientMutationId: 's1',
    kind: 'lesson.step',
    path: '/api/learn/lessons/a/steps/1/complete',
  });
  queue(1, { clientMutationId: 'x', kind: 'collect', path: '/api/collection', method: 'GET' });
  await engine().pushOutbox();
  expect(sent).toEqual([
    { path: '/api/sync/push', ids: ['m1'] },
    { path: '/api/learn/lessons/a/steps/1/complete', ids: ['s1'] },
  ]);
  expect(left()).toEqual(['x rejected']);
});

test.each([
  ['right', 0],
  ['a day behind', day],
])('by a clock that is %s, a step counts for the day on which it was done', async (_, late) => {
  const sync = engine();
  answer = (request) => {
    const response = accept(request);
    response.headers.set('date', new Date(clock.now() + late).toUTCString());
    return response;
  };
  const done = clock.now() + late;
  queue(1, { kind: 'lesson.step', path: '/api/learn/lessons/a/steps/1/complete' });
  await clock.pass(2 * day);
  await sync.pullChanges();
  await sync.pushOutbox();
  expect(times).toEqual([expect.closeTo(done, -4)]);
});

test('a change says to the millisecond when it was made, however often it is sent', async () => {
  const createdAt = clock.now();
  queue(1, { kind: 'lesson.step', path: '/api/learn/lessons/a/steps/1/complete', createdAt });
  const now = clock.now.bind(clock);
  let ticks = 0;
  vi.spyOn(clock, 'now').mockImplementation(() => now() + ticks++); // time passes while it is read
  await engine().pushOutbox();
  expect(times).toEqual([createdAt]);
});

test('work of which the server has had enough for today holds up no other work', async () => {
  queue(9, { kind: 'draw.attempt', path: '/api/draw/attempt' });
  queue(1, { kind: 'user.settings', path: '/api/user/settings', clientMutationId: 'theme' });
  const body = { ok: false, error: 'NO', code: 'QUOTA_EXHAUSTED' };
  answer = (request) => (request.path.includes('draw') ? reply(429, body) : accept(request));
  await engine().pushOutbox();
  expect([left().length, sent.length]).toEqual([9, 2]);
});

test.each([403, 404, 429])(
  'while no reviews are taken (%s), other work arrives',
  async (status) => {
    queue(1);
    queue(1, { clientMutationId: 'w1', path: '/api/collection' });
    const closed = reply(status, { ok: false, error: 'NO', code: 'NO' });
    answer = (request) => (request.path === '/api/sync/push' ? closed : accept(request));
    await engine().pushOutbox();
    expect(left()).toEqual(['m1 pending']);
  },
);

test.each([
  ['always fails over', 500, {}],
  ['has had enough of for today', 429, { ok: false, error: 'NO', code: 'QUOTA_EXHAUSTED' }],
  ['has had enough of, and says no more', 429, { ok: false, error: 'NO' }],
])('a change that the server %s lets the others pass', async (_, status, body) => {
  const path = '/api/collection';
  queue(2, { path });
  answer = (request) => (request.ids[0] === 'm1' ? reply(status, body) : accept(request));
  const sync = engine();
  for (let run = 0; run < 4; run++) await sync.pushOutbox();
  expect(left()).toEqual(['m1 pending']);
  expect(`${syncStatusOf(sync.status.snapshot)}`).toBe('SyncStatus.late(1)');
  const [late] = await sync.listLateWrites();
  expect([await sync.discardAllOutboxEntries(), left()]).toEqual([0, ['m1 pending']]);
  expect([await sync.discardOutboxEntry(late?.id ?? 0), left()]).toEqual([true, []]);
});

test('a feature that the server always fails over holds up no other, however much of it waits', async () => {
  queue(1, { clientMutationId: 'review' });
  outboxEntries.update(db, {}, { attempts: 9 }); // all have failed once, for a while
  for (let id = 1; id <= 250; id++) {
    const [kind, path] = [`grammar.choice ${id}`, '/api/grammar/collect'];
    queue(1, { kind, path, clientMutationId: `g${id}`, createdAt: clock.now() - day });
  }
  queue(1, { kind: 'user.settings', path: '/api/user/settings', clientMutationId: 'theme' });
  answer = (request) => (request.path.includes('grammar') ? reply(500, {}) : accept(request));
  for (let run = 0; run < 4; run++) await engine().pushOutbox();
  expect(left().filter((one) => !one.startsWith('g'))).toEqual([]);
});

test('what goes well beside a change that the server always fails over does not hurry its next try', async () => {
  const path = '/api/friends';
  queue(1, { path });
  answer = (request) => (request.path === path ? reply(500, {}) : accept(request));
  const sync = engine();
  for (let review = 1; review <= 20; review++) {
    queue(1, { clientMutationId: `r${review}` });
    await sync.pushOutbox();
    await clock.pass(10_000);
  }
  expect(sent.filter((request) => request.path === path).length).toBeLessThan(30);
});

test('what the server fails over keeps back only what comes after it in its feature', async () => {
  const failing = { path: '/api/failing' };
  queue(1, { kind: 'draw.attempt', clientMutationId: 'old', ...failing });
  outboxEntries.update(db, {}, { attempts: 99 });
  queue(1, { kind: 'friends', clientMutationId: 'request', ...failing });
  queue(1, { kind: 'friends', clientMutationId: 'withdrawal', path: '/api/friends' });
  queue(1, { kind: 'draw.attempt', clientMutationId: 'new', path: '/api/draw' });
  answer = (request) => (request.path === failing.path ? reply(500, {}) : accept(request));
  await engine().pushOutbox();
  expect(left()).toEqual(['old pending', 'request pending', 'withdrawal pending']);
});

test('a word is collected before it is paused, also while another one cannot be collected', async () => {
  const path = '/api/collection';
  queue(1, { kind: 'collection.collect', path });
  answer = (request) => (request.ids[0] === 'm1' ? reply(500, {}) : accept(request));
  for (let run = 0; run < 3; run++) await engine().pushOutbox();
  queue(1, { kind: 'collection.collect', path, clientMutationId: 'collect' });
  queue(1, { kind: 'collection.pause', path, clientMutationId: 'pause' });
  await engine().pushOutbox();
  expect(sent.slice(3).flatMap(({ ids }) => ids)).toEqual(['collect', 'pause', 'm1']);
});

test('a card is paused and begun anew in its place among the answers, however many there are', async () => {
  const path = '/api/collection/7';
  const pause = { kind: 'collection.pause', path, clientMutationId: 'pause' };
  const reset = { kind: 'collection.reset', path: `${path}/reset`, clientMutationId: 'reset' };
  queue(1, pause);
  queue(250);
  queue(1, reset);
  queue(1, { clientMutationId: 'later', createdAt: clock.now() + 999 });
  await engine().pushOutbox();
  const ids = sent.flatMap((request) => request.ids);
  expect([ids.length, ids[0], ids.slice(-3)]).toEqual([253, 'pause', ['m250', 'reset', 'later']]);
});

test('what was done with one card arrives in that order, also where the server fails over some of it', async () => {
  const path = '/api/collection/7';
  const payload = JSON.stringify({ wordId: 7, direction: 'jp_to_en' });
  queue(1, { clientMutationId: 'missed', payload });
  outboxEntries.update(db, {}, { attempts: 3 });
  queue(250); // of other cards
  queue(1, { kind: 'collection.reset', path: `${path}/reset`, clientMutationId: 'reset' });
  queue(1, { clientMutationId: 'known', payload });
  queue(1, { kind: 'collection.pause', path, clientMutationId: 'pause' });
  answer = (request) => {
    if (!request.ids.includes('reset')) return accept(request);
    answer = accept;
    return reply(500, {});
  };
  for (let run = 0; run < 2; run++) await engine().pushOutbox();
  const ids = sent.flatMap((request) => request.ids);
  expect(ids.slice(249)).toEqual(['m250', 'missed', 'reset', 'reset', 'known', 'pause']);
});

test('cards that come again while the server fails need few requests later', async () => {
  for (let wordId = 1; wordId <= 20; wordId++) {
    const payload = JSON.stringify({ wordId, direction: 'jp_to_en' });
    queue(1, { clientMutationId: `missed ${wordId}`, payload });
    outboxEntries.update(db, { clientMutationId: `missed ${wordId}` }, { attempts: 3 });
    queue(1, { clientMutationId: `known ${wordId}`, payload });
  }
  await engine().pushOutbox();
  expect(left()).toEqual([]);
  expect(sent.length).toBeLessThan(5);
});

test('the second half of a refused batch waits where the server fails over the first', async () => {
  queue(4);
  const failing = [reply(400, { ok: false, error: 'BAD' }), reply(500, {})];
  answer = (request) => failing.shift() ?? accept(request);
  await engine().pushOutbox();
  expect(sent.map(({ ids }) => ids.length)).toEqual([4, 2]);
});

test('a new beginning that was refused does not bring a pause before its word', async () => {
  const path = '/api/collection/7';
  queue(1, { kind: 'collection.reset', path: `${path}/reset` });
  outboxEntries.update(db, {}, { status: 'rejected' });
  queue(1, { kind: 'collection.collect', path: '/api/collection', clientMutationId: 'collect' });
  queue(1, { kind: 'collection.pause', path, clientMutationId: 'pause' });
  await engine().pushOutbox();
  expect(sent.flatMap(({ ids }) => ids)).toEqual(['collect', 'pause']);
});

test('a change that a bad line has cut a few times is not late, and keeps its place', async () => {
  const other = { path: '/api/lessons', kind: 'lesson.step' };
  queue(2, other);
  answer = (request) =>
    request.path === other.path ? Promise.reject(new TypeError('Cut')) : accept(request);
  const sync = engine();
  for (let run = 0; run < 5; run++) await sync.pushOutbox();
  expect(`${syncStatusOf(sync.status.snapshot)}`).toBe('SyncStatus.pending(2)');
  answer = accept;
  await sync.pushOutbox();
  expect(sent.slice(-2).flatMap(({ ids }) => ids)).toEqual(['m1', 'm2']);
});

test.each<[string, () => Response | Promise<Response>]>([
  ['refuses with a page of its own', () => new Response('<h1>No</h1>', { status: 403 })],
  ['refuses without the browser telling how', () => Promise.reject(new TypeError('No'))],
  ['calls closed', () => new Response('<h1>Later</h1>', { status: 503 })],
  ['never answers', () => new Promise(() => {})],
])('what something before the server %s holds up no other work', async (_, failing) => {
  queue(99);
  queue(1, { path: '/api/user/settings', method: 'PATCH', clientMutationId: 'theme' });
  queue(1, { path: '/api/friends/9', clientMutationId: 'friend' });
  const isHeldBack = ({ path, ids }: Sent) => path.includes('settings') || ids.length > 30;
  answer = (request) => (isHeldBack(request) ? failing() : accept(request));
  const sync = engine();
  sync.kickSync();
  await clock.pass(3_600_000);
  expect(left()).toEqual(['theme pending']);
  expect(`${syncStatusOf(sync.status.snapshot)}`).toBe('SyncStatus.late(1)');
  expect([...reached]).toEqual([true]); // else all pages are read again each time
});

test.each([
  ['refused, when it says so again', 'POST', 404, ['m1 pending', 'm1 pending', 'm1 rejected']],
  ['done, when it was to be deleted', 'DELETE', 404, ['m1 pending', 'm1 pending']],
  ['done, when it was deleted before', 'DELETE', 410, []],
])('a change to what the server does not find is %s', async (_, method, status, after) => {
  const path = '/api/friends/9';
  queue(1, { path, method });
  const missing = () => reply(status, { ok: false, error: 'Not found' });
  answer = (request) => (request.path === path ? missing() : accept(request));
  const found: string[] = [];
  for (let run = 0; run < 3; run++) {
    await engine().pushOutbox();
    found.push(...left());
  }
  expect(found).toEqual(after);
});

test('much that the server no longer finds is soon deleted, one after the other', async () => {
  for (let id = 1; id <= 10; id++) {
    queue(1, { path: `/api/friends/${id}`, method: 'DELETE', clientMutationId: `m${id}` });
  }
  const missing = () => reply(404, { ok: false, error: 'Not found' });
  answer = (request) => (request.path.includes('friends') ? missing() : accept(request));
  engine().kickSync();
  await clock.pass(120_000);
  expect(left()).toEqual([]);
});

const maintenance = { ok: true, data: { maintenance: { enabled: true } } };

test.each([
  ['finds nothing at all', () => reply(404, { ok: false, error: 'NO', code: 'NOT_FOUND' })],
  ['is being renewed', () => reply(200, maintenance)],
])('while the server %s, what it does not find waits, and holds up nothing', async (_, status) => {
  queue(1, { path: '/api/collection' });
  queue(1, { clientMutationId: 'm2', path: '/api/friends/9', method: 'DELETE' });
  queue(1, { clientMutationId: 'theme', path: '/api/user/settings' });
  const missing = () => reply(404, { ok: false, error: 'NO', code: 'NOT_FOUND' });
  answer = (request) => {
    if (request.path.includes('status')) return status();
    return request.path.includes('settings') ? accept(request) : missing();
  };
  for (let run = 0; run < 9; run++) await engine().pushOutbox();
  expect(left()).toEqual(['m1 pending', 'm2 pending']);
  answer = accept;
  await engine().pushOutbox();
  expect(left()).toEqual([]);
});

test('of many reviews, the server gets all but the one that it always fails over', async () => {
  queue(300);
  answer = (request) => (request.ids.includes('m7') ? reply(500, {}) : accept(request));
  await engine().syncNow();
  await clock.pass(4 * 3_600_000);
  expect(left()).toEqual(['m7 pending']);
});

test('what was being sent when the application ended is sent at the next start', async () => {
  queue(1);
  answer = () => new Promise(() => {});
  void engine().pushOutbox();
  await clock.pass(10);
  expect(left()).toEqual(['m1 inFlight']);
  answer = accept;
  const next = engine();
  await next.start();
  expect([left(), next.status.snapshot.pending]).toEqual([[], 0]);
});

test.each([
  ['goes well', accept, [['m1'], ['late']]],
  ['the server fails over', () => reply(500, {}), [['m1'], ['m1'], ['late']]],
])('a change queued during a push that %s is sent at its end', async (_, first, after) => {
  queue(1);
  const sync = engine();
  answer = (request) => {
    answer = accept;
    queue(1, { clientMutationId: 'late' });
    sync.kickSync();
    return first(request);
  };
  expect(await sync.pushOutbox()).toMatchObject({ stillQueued: 0 });
  expect(pushes().map(({ ids }) => ids)).toEqual(after);
});

test('a change queued while the last one is being counted is sent, too', async () => {
  queue(1);
  const { countOutbox } = store;
  let whileCounting = () => {
    whileCounting = () => {};
    queue(1, { clientMutationId: 'late' });
    sync.kickSync();
  };
  store = new Proxy(store, {
    get: (from, name: keyof Store) =>
      name === 'countOutbox'
        ? (userId: string) => countOutbox(userId).finally(() => whileCounting())
        : from[name],
  });
  const sync = engine();
  await sync.pushOutbox();
  await clock.pass(10);
  expect(left()).toEqual([]);
});

test('tries again less and less often, also when there is nothing to send', async () => {
  answer = () => reply(503, {});
  await engine().syncNow();
  const seen: number[] = [];
  for (const seconds of [1, 4, 15, 60, 300, 900, 900]) {
    await clock.pass(seconds * 1000 - 1);
    seen.push(sent.length);
    await clock.pass(1);
  }
  expect(seen).toEqual([1, 2, 3, 4, 5, 6, 7]);
});

test('without a connection nothing is sent, and everything once it is back', async () => {
  network = 'none';
  queue(1);
  const sync = engine();
  expect(await sync.syncNow()).toMatchObject({
    push: { skipped: 'offline' },
    pull: { skipped: 'offline' },
  });
  expect([sync.status.snapshot.pending, sent.length]).toEqual([1, 0]);
  network = 'cellular';
  sync.networkChanged('cellular');
  await clock.pass(10);
  const all = ['push', ...vitalScopes.map(() => 'pull')];
  expect(sent.map(({ path }) => path.split('/').at(-1))).toEqual(all);
  expect(sync.status.snapshot.pending).toBe(0);
  sync.networkChanged('wifi');
  await clock.pass(10);
  expect(sent).toHaveLength(all.length);
});

test('tells how many are on their way', async () => {
  queue(450);
  const sync = engine();
  const sending: number[] = [];
  sync.status.listen((snapshot) => sending.push(snapshot.sending));
  expect(await sync.pushOutbox()).toMatchObject({ accepted: 450, stillQueued: 0 });
  expect(sending).toEqual([200, 50, 0]);
});

test('nothing of a learner who has left is sent or noted', async () => {
  queue(1);
  const sync = engine();
  answer = (request) => {
    sync.stop();
    return accept(request);
  };
  await sync.pushOutbox();
  expect(left()).toEqual(['m1 pending']);
  expect(await sync.syncNow()).toMatchObject({
    push: { skipped: 'stopped' },
    pull: { skipped: 'stopped' },
  });
  expect(sent).toHaveLength(1);
});

test('cards that a pull has set back are fetched again once their review has arrived', async () => {
  queue(1);
  const data = { ...newCard({ wordId: 1, direction: 'jp_to_en' }, 'lesson') };
  const change = { scope: 'wordCards', id: '1:jp_to_en', updatedAt: serverTime, data };
  saveGradedCard(
    db,
    {
      userId: 'u1',
      kind: 'word',
      entityKey: change.id,
      clientMutationId: 'm1',
      grade: 'good',
      occurredAt: 0,
    },
    { due: 0 } as never,
  );
  answer = ({ path }) =>
    path.includes('push')
      ? reply(500, {})
      : reply(200, {
          ok: true,
          data: { changes: [change], tombstones: [], cursor: '1', hasMore: false, serverTime },
        });
  const sync = engine();
  const { pull } = await sync.syncNow();
  expect(pull.report.overPendingEvent).toBe(pullableScopes.length); // each gets the same page
  answer = accept;
  sent = [];
  await sync.pushOutbox();
  await clock.pass(10);
  expect(sent.map(({ path }) => path)).toEqual([
    '/api/sync/push',
    ...cardScopes.map(() => '/api/sync/pull'),
  ]);
});

test('nothing goes out with the token of whoever has come next', async () => {
  queue(1);
  const sync = engine();
  onTokenRead = () => sync.stop();
  await sync.pushOutbox();
  expect([sent, left()]).toEqual([[], ['m1 pending']]);
});

test('a pull brings the cards from after what was being sent', async () => {
  queue(1);
  const sync = engine();
  sync.kickSync();
  await sync.syncNow();
  expect(sent.findIndex(({ path }) => path.includes('pull'))).toBe(1);
  answer = async (request) => {
    answer = accept;
    queue(1);
    await sync.pushOutbox();
    return accept(request);
  };
  sent = [];
  await sync.pullChanges(['wordCards']);
  expect(sent.map(({ path }) => path.slice(10))).toEqual(['pull', 'push', 'pull']);
});

test('a new device goes on until it has all cards, also after a new start', async () => {
  let pages = 0;
  answer = () => {
    pages++;
    const cursor = String(pages);
    const data = newCard({ wordId: pages, direction: 'jp_to_en' }, 'lesson');
    const change = { scope: 'wordCards', id: `${pages}:jp_to_en`, updatedAt: serverTime, data };
    const page = { changes: [change], tombstones: [], cursor, hasMore: pages < 100, serverTime };
    return pages === 50 ? reply(503, {}) : reply(200, { ok: true, data: page });
  };
  const first = engine();
  await first.pullChanges(['wordCards']);
  await expect.poll(() => pages).toBe(50);
  first.stop();
  answer = (
    (before) => (request) =>
      pages < 100 ? before(request) : accept(request)
  )(answer);
  await engine().start();
  await expect.poll(() => cards.select(db)).toHaveLength(99);
});

test('a server that has always more, and gives nothing, is not asked on and on', async () => {
  const page = { changes: [], tombstones: [], cursor: '1', hasMore: true, serverTime };
  answer = () => reply(200, { ok: true, data: page });
  await engine().pullChanges(['wordCards']);
  const asked = sent.length;
  await clock.pass(10);
  expect(sent).toHaveLength(asked);
});

test('a refused change can be thrown away, and its cards are fetched anew', async () => {
  queue(2);
  answer = ({ path, ids }) =>
    path.includes('push')
      ? reply(200, {
          ok: true,
          data: {
            serverTime,
            results: ids.map((id) => ({ clientMutationId: id, status: 'rejected' })),
          },
        })
      : accept({ path, ids });
  const sync = engine();
  await sync.syncNow();
  const [first, second] = await sync.listQueuedWrites();
  expect([sync.status.snapshot.failed, first?.lastError]).toEqual([2, 'push.rejected']);
  expect(await sync.discardOutboxEntry(first?.id ?? 0)).toBe(true);
  expect(await sync.discardOutboxEntry(first?.id ?? 0)).toBe(false);
  expect(await store.readSyncCursor('u1', 'wordCards')).toBeNull();
  expect(await sync.listQueuedWrites()).toEqual([second]);
  expect([await sync.discardAllOutboxEntries(), sync.status.snapshot.failed]).toEqual([1, 0]);
});
