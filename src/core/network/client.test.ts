import { beforeEach, expect, test, vi } from 'vitest';

import { HeldClock } from '../platform/held-clock';
import { Level, onLogRecord, setLogLevel } from '../platform/log';
import { ApiClient, type ApiClientSettings } from './client';
import type { Fetch } from './engine';
import { PacingState } from './pacing';
import { parseHttpDate } from './retry-after';
import { readTokenClaims, tokenNeedsRenewal } from './token-claims';
import { InMemoryTokenStore } from './token-store';

interface Sent {
  readonly method: string;
  readonly path: string;
  readonly headers: Headers;
  readonly body: unknown;
}
type Reply = (sent: Sent) => Response | Promise<Response>;

const good = (data: unknown, headers: Record<string, string> = {}) =>
  Response.json({ ok: true, data }, { headers });
const hours = 3_600_000;

let clock: HeldClock;
let tokens: InMemoryTokenStore;
let sent: Sent[];
let reply: Reply;
let api: ApiClient;

beforeEach(() => {
  clock = new HeldClock();
  tokens = new InMemoryTokenStore();
  sent = [];
  reply = () => good(sent.length);
  api = new ApiClient({
    baseUrl: 'http://server.test',
    clock,
    tokens,
    identity: () => ({ platform: 'android', buildNumber: 102 }),
    locale: () => 'id',
    isVerbose: true,
    fetch: async (address, init) => {
      const one = {
        method: init.method ?? '',
        path: address.slice('http://server.test'.length),
        headers: new Headers(init.headers),
        body: init.body,
      };
      sent.push(one);
      return reply(one);
    },
  });
});

const get = (path = '/api/x', query = {}) => api.getCached(path, Number, query).then(String);

test('equal reads share one request and its answer, and an old answer is brought up to date', async () => {
  const both = await Promise.all([get('/api/x', { a: 1, b: 2 }), get('/api/x', { b: 2, a: 1 })]);
  expect([both, sent.length]).toEqual([['Ok(1)', 'Ok(1)'], 1]);
  await clock.pass(59_000);
  expect([await get('/api/x', { a: 1, b: 2 }), sent.length]).toEqual(['Ok(1)', 1]);
  await clock.pass(1000);
  expect(await get('/api/x', { a: 1, b: 2 })).toBe('Ok(1)');
  await clock.pass(0);
  expect([await get('/api/x', { a: 1, b: 2 }), sent.length]).toEqual(['Ok(2)', 2]);
});

test('an answer is good for as long as the one who asks says', async () => {
  const ask = () => api.getCached('/api/x', Number, {}, { cacheFor: 300_000 }).then(String);
  await ask();
  await clock.pass(299_000);
  expect([await ask(), sent.length]).toEqual(['Ok(1)', 1]);
  await clock.pass(1000);
  await ask();
  await clock.pass(0);
  expect(sent.length).toBe(2);
});

test('a change drops what was read under its path', async () => {
  await get('/api/collection', { page: 2 });
  await api.postJson('/api/collection', Number, { wordId: 1 });
  expect(await get('/api/collection', { page: 2 })).toBe('Ok(3)');
});

test('who reads again after a change is not answered with what was asked before it', async () => {
  let answerFirst: (response: Response) => void = () => {};
  reply = () => new Promise((resolve) => (answerFirst = resolve));
  const before = get();
  await clock.pass(0);
  reply = () => good('changed');
  await api.postJson('/api/x', String);
  const after = api.getFresh('/api/x', String);
  answerFirst(good(1));
  expect([await before, String(await after)]).toEqual(['Ok(1)', 'Ok(changed)']);
  expect(String(await api.getCached('/api/x', String))).toBe('Ok(changed)');
});

test('after a reset nobody is answered with what the last learner asked for', async () => {
  let answerFirst: (response: Response) => void = () => {};
  reply = () => new Promise((resolve) => (answerFirst = resolve));
  const before = get();
  await clock.pass(0);
  api.resetApiClient();
  reply = () => good(42);
  expect(await get()).toBe('Ok(42)');
  answerFirst(good(1));
  expect(await before).toBe('Ok(1)');
  expect(await get()).toBe('Ok(42)');
});

test('says which build asks, in which language and for whom', async () => {
  await tokens.write(token(clock.now(), 30 * 24 * hours));
  await get();
  expect(Object.fromEntries(sent[0]?.headers ?? [])).toMatchObject({
    'x-client-platform': 'android',
    'x-client-version': '102',
    'x-ui-locale': 'id',
    'accept-language': 'id',
    authorization: `Bearer ${await tokens.read()}`,
  });
});

test('a busy server is asked again twice, then the learner is told', async () => {
  reply = () => Response.json({ ok: false }, { status: 429, headers: { 'retry-after': '3' } });
  const answer = get();
  await clock.pass(6000);
  expect(await answer).toContain('ApiFailure.rateLimited');
  expect(sent).toHaveLength(3);
});

const inAnHour = (seconds: number) => new Date(clock.now() + hours + seconds * 1000).toUTCString();

test.each([
  ['a wait in the header', () => ({ 'retry-after': '3' }), {}, 3],
  ['a wait until a time by the server’s clock', () => ({ 'retry-after': inAnHour(5) }), {}, 5],
  ['a wait in the body', () => ({ 'retry-after': '9' }), { code: 'COOLDOWN', retryAfter: 2.4 }, 2],
  ['a quota that is filled again', () => ({ 'ratelimit-reset': '4' }), {}, 4],
  ['nothing said', () => ({}), {}, 1],
  ['too long a wait', () => ({ 'retry-after': '11' }), {}, null],
])('a busy server with %s', async (_, headers, body, seconds) => {
  const date = inAnHour(0); // the device's clock is an hour behind
  reply = () => {
    if (sent.length === 2) return good(7, { date });
    return Response.json({ ok: false, ...body }, { status: 429, headers: { date, ...headers() } });
  };
  const answer = get();
  await clock.pass((seconds ?? 1) * 1000 - 1);
  expect(sent).toHaveLength(1);
  await clock.pass(1);
  expect(await answer).toContain(seconds === null ? 'rateLimited' : 'Ok(7)');
});

test.each([
  ['a change', 'POST', 429],
  ['a read while a feature rests', 'GET', 503],
])('is not asked again: %s', async (_, method, status) => {
  reply = () => Response.json({ ok: false, code: 'COOLDOWN', retryAfter: 1 }, { status });
  await api.sendRequest(method, '/api/x');
  expect(sent).toHaveLength(1);
});

const apiOver = (fetch: Fetch, more: Partial<ApiClientSettings> = {}) =>
  new ApiClient({
    baseUrl: '',
    clock,
    identity: () => ({ platform: '', buildNumber: 0 }),
    locale: () => 'en',
    fetch,
    ...more,
  });

test('what goes on too long ends as a timeout, what does not arrive as unreachable', async () => {
  api = apiOver(
    (_, init) =>
      new Promise((_resolve, reject) =>
        init.signal?.addEventListener('abort', () => reject(new Error('aborted'))),
      ),
  );
  const answer = get();
  await clock.pass(20_000);
  expect(await answer).toContain('NetworkFailureKind.timeout');
});

test.each([
  ['the sign-in page of a wifi', new Response('<h1>Free wifi</h1>'), 'unreachable'],
  ['a guard before the server', new Response('No entry', { status: 403 }), 'unreachable'],
  ['a gateway without its server', new Response('<h1>Oh</h1>', { status: 502 }), 'status: 502'],
  ['half an answer', new Response('{"ok":true,"da'), 'unreachable'],
  ['no answer', null, 'unreachable'],
])('%s is told from what the server says', async (_, response, expected) => {
  const reached: boolean[] = [];
  const fetch = async () => response ?? Promise.reject(new Error('refused'));
  api = apiOver(fetch, { onExchange: (isReached) => reached.push(isReached) });
  expect(await get()).toContain(expected);
  expect(reached).toEqual([expected !== 'unreachable']);
  api = apiOver(() => Promise.reject(new Error('refused')), { isOnline: () => false });
  expect(await get()).toContain('NetworkFailureKind.offline');
});

test.each([
  [15_000, 'Ok(7)'],
  [20_000, 'NetworkFailureKind.timeout'],
])('a reply in parts, each after %i ms, ends as %s', async (pause, expected) => {
  const { readable, writable } = new TransformStream<Uint8Array, Uint8Array>();
  const writer = writable.getWriter();
  api = apiOver(async (_, { signal }) => {
    signal?.addEventListener('abort', () => void writer.abort(new Error('aborted')));
    return new Response(readable);
  });
  const answer = get();
  for (const part of ['{"ok":', 'true,', '"data":', '7}']) {
    await clock.pass(pause);
    await writer.write(new TextEncoder().encode(part)).catch(() => {});
  }
  await writer.close().catch(() => {});
  expect(await answer).toContain(expected);
});

test('learns the server’s clock from its replies', async () => {
  const serverTime = clock.now() + 3 * hours;
  reply = () => good(1, { date: new Date(serverTime).toUTCString() });
  await get();
  expect(api.serverNow()).toBe(serverTime);
  expect(`${api.skew}`).toMatch(/^ClockSkew\(10800s, sampled /);
});

test('a clock that is set back makes neither the server’s time earlier nor an old answer new', async () => {
  const time = clock.now();
  clock.set(time + 48 * hours);
  reply = () => good(sent.length, { date: new Date(time).toUTCString() });
  await get();
  clock.set(time + hours); // it is right from now on
  expect(api.serverNow()).toBe(time + hours);
  clock.set(time - hours);
  expect(api.serverNow()).toBe(time);
  await get();
  await clock.pass(0);
  expect(sent).toHaveLength(2);
});

const token = (iat: number, lifetime: number) =>
  `x.${btoa(JSON.stringify({ iat: iat / 1000, exp: (iat + lifetime) / 1000 }))}.x`;

test.each([
  ['before half its life', token(0, 30 * hours), 14 * hours, false],
  ['from half its life on', token(0, 30 * hours), 15 * hours, true],
  ['without an end', 'x.e30.x', 0, true],
  ['that cannot be read', 'secret', 0, true],
])('a token %s', (_, text, now, isDue) =>
  expect(tokenNeedsRenewal(readTokenClaims(text), now)).toBe(isDue),
);

test('a token is renewed once for all who wait for it', async () => {
  await tokens.write(token(clock.now() - 20 * hours, 30 * hours));
  const fresh = token(clock.now(), 30 * hours);
  reply = ({ path }) => good(path === '/auth/refresh' ? { token: fresh } : 1);
  await Promise.all([get('/api/a'), get('/api/b'), get('/api/c')]);
  expect(sent.filter(({ path }) => path === '/auth/refresh')).toHaveLength(1);
  expect(sent.at(-1)?.headers.get('authorization')).toBe(`Bearer ${fresh}`);
  expect(await tokens.read()).toBe(fresh);
});

test.each([
  ['signed out', () => tokens.clear(), null],
  ['given way to the next learner', () => tokens.write('next'), 'next'],
])('a token renewed for somebody who has %s is thrown away', async (_, change, left) => {
  await tokens.write(token(clock.now() - 20 * hours, 30 * hours));
  reply = async ({ path }) => {
    if (path === '/auth/refresh') await change();
    return good({ token: 'revived' });
  };
  await get();
  expect(await tokens.read()).toBe(left);
});

test('after a refused renewal the old token is used, and half a minute passes', async () => {
  await tokens.write('unreadable');
  reply = ({ path }) =>
    path === '/auth/refresh' ? Response.json({ ok: false }, { status: 401 }) : good(1);
  const renewals = () => sent.filter(({ path }) => path === '/auth/refresh').length;
  await get('/api/a');
  await get('/api/b');
  expect([renewals(), sent.at(-1)?.headers.get('authorization')]).toEqual([1, 'Bearer unreadable']);
  await clock.pass(30_000);
  await get('/api/c');
  expect(renewals()).toBe(2);
});

test('the log never holds a secret', async () => {
  const lines: string[] = [];
  setLogLevel(Level.all);
  const stop = onLogRecord(({ message }) => lines.push(message));
  await tokens.write(token(clock.now(), 30 * hours));
  await api.getFresh('/auth/email/verify', String, { token: 'abc123', page: 1 });
  stop();
  setLogLevel(Level.info);
  expect(lines.join('\n')).toContain('token=[redacted]&page=1');
  expect(lines.join('\n')).not.toMatch(/abc123|Bearer x/);
});

test('pacing spreads a burst, and leaves long waits to the server', () => {
  const pacing = new PacingState();
  const waits = Array.from({ length: 105 }, () => pacing.pacingDelay(1, 0));
  expect([95, 96, 103, 104].map((index) => waits[index])).toEqual([0, 250, 2000, 0]);
  expect(pacing.pacingDelay(0, 0)).toBe(0);
});

test.each([
  ['Tue, 22 Dec 2026 08:00:05 GMT', Date.UTC(2026, 11, 22, 8, 0, 5)],
  ['tue, 22 dec 2026 08:00:05 gmt', null],
  ['22 Dec 2026', null],
])('the date %s', (text, time) => expect(parseHttpDate(text)).toBe(time));

const refused = (error: string) => Response.json({ ok: false, error }, { status: 400 });

test('a server that takes nothing but the change gets it alone, and from then on at once', async () => {
  const alone: unknown[] = ['{"answers":[{"answer":1}]}', undefined];
  reply = ({ body }) => (alone.includes(body) ? good(1) : refused('UNKNOWN_FIELD'));
  const answers = [{ answer: 1, answeredAt: 'then' }];
  const change = { answers, occurredAt: 'now', clientMutationId: 'one' };
  for (const method of ['POST', 'DELETE']) {
    const send = (id: number) => api.sendMutation(method, `/api/x/${id}`, Number, change);
    expect(String(await send(1))).toBe('Ok(1)');
    sent = [];
    expect([String(await send(2)), sent.length]).toEqual(['Ok(1)', 1]);
  }
});

test.each([
  ['an empty body', '{}'],
  ['no body', undefined],
])('a change that says nothing more reaches a server that wants %s', async (_, wanted) => {
  reply = ({ body }) => (body === wanted ? good(1) : refused('UNKNOWN_FIELD'));
  expect(String(await api.postJson('/api/x', Number, { clientMutationId: 'one' }))).toBe('Ok(1)');
});

test('what is refused after another change has taught more goes through all words all the same', async () => {
  let refuseLate = () => {};
  const isLate = new Promise<void>((resolve) => (refuseLate = resolve));
  reply = async ({ body }) => {
    const told = String(body);
    if (!told.includes('occurredAt')) return told.includes('Id') ? good(1) : refused('NO_ID');
    if (told.includes('late')) await isLate;
    return refused('UNKNOWN_FIELD');
  };
  const send = (clientMutationId: string) =>
    api.postJson('/api/x', Number, { occurredAt: 'now', clientMutationId });
  const late = send('late');
  await send('one');
  refuseLate();
  expect(String(await late)).toBe('Ok(1)');
});

test('a change that is refused in any words is refused for the first reason, and teaches nothing', async () => {
  reply = () => refused(`${sent.length}`);
  const change = { word: 1, clientMutationId: 'one' };
  for (let tries = 0; tries < 2; tries++) {
    sent = [];
    expect(String(await api.postJson('/api/x', Number, change))).toContain('message: 1,');
    expect(sent[0]?.body).toBe(JSON.stringify(change));
  }
  sent = [];
  await api.postJson('/auth/login', Number, { password: 'wrong' });
  expect(sent.length).toBe(1);
});

test('fewer words are not said for who has left', async () => {
  reply = () => {
    api.resetApiClient();
    return refused('UNKNOWN_FIELD');
  };
  await api.postJson('/api/x', Number, { clientMutationId: 'one' });
  expect(sent.length).toBe(1);
});

test('a server that fails over fewer words has not taken them', async () => {
  const isWhole = ({ body }: Sent) => String(body).includes('occurredAt');
  reply = (one) => (isWhole(one) ? refused('UNKNOWN_FIELD') : new Response('', { status: 502 }));
  const change = { occurredAt: 'now', clientMutationId: 'one' };
  for (let tries = 0; tries < 2; tries++) await api.postJson('/api/x', Number, change);
  expect(sent.map(isWhole)).toEqual([true, false, true, false]);
});

test('a change that cannot be said in fewer words yet waits', async () => {
  vi.doMock('./fewer-words', () => Promise.reject(new Error('no line')));
  reply = () => refused('UNKNOWN_FIELD');
  const answer = await api.postJson('/api/x', Number, { clientMutationId: 'one' });
  vi.doUnmock('./fewer-words');
  expect(String(answer)).toContain('network');
});
