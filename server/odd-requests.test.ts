import { expect, test, vi } from 'vitest';

import { versusClientEvents } from '../src/features/play/live/client-events';
import { createServer } from './app';
import { seed } from './shared/learners';
import type { Json } from './shared/reply';
import { Arena } from './versus/arena';
import { QuickClock } from './versus/quick-clock';

const odd: readonly unknown[] = [
  null,
  true,
  -1,
  1e300,
  '',
  '__proto__',
  '\ud800',
  [null],
  [[{ toString: 1 }]],
  {},
  { toString: 1, valueOf: 1, length: -1 },
];

/** All that requests and live events carry. */
const fields =
  'answer answers cardId category challengeId character characters clientMutationId code count deck ' +
  'difficulty email enabled entries goal grammarPointId ids input inviteCode jlptLevel level levels limit ' +
  'matchId matchType message mistakes mode occurredAt passageId password questionId questionIndex receiverId ' +
  'scope selectedSenseId sessionId source text timezone token userId username wordId wordIds';

const bodyWith = (value: unknown): Json =>
  Object.fromEntries(fields.split(' ').map((name) => [name, value]));

test('no request makes the server fail, whatever it carries', async () => {
  const server = createServer();
  let world = 0;
  const signIn = async () => {
    const headers = { 'x-world': `${++world}` };
    const body = JSON.stringify(seed);
    const answer = await server.request('/auth/login', { method: 'POST', headers, body });
    const { data } = (await answer.json()) as { data: { token: string } };
    return { ...headers, authorization: `Bearer ${data.token}` };
  };
  let headers = await signIn();
  const failed = new Set<string>();
  for (const { method, path } of server.routes) {
    if (method === 'ALL' || path.startsWith('/test')) continue;
    const place = path.replaceAll(/:\w+/g, '__proto__');
    for (const body of odd.map(bodyWith)) {
      const sent = method === 'GET' ? {} : { body: JSON.stringify(body) };
      const { status } = await server.request(place, { method, headers, ...sent });
      if (status >= 500) failed.add(`${method} ${path}`);
    }
    // Some requests end the session, or the account.
    if ((await server.request('/auth/me', { headers })).status === 401) headers = await signIn();
  }
  expect([...failed]).toEqual([]);
});

test.each([
  ['http://localhost:4173', true],
  ['https://localhost', true],
  ['https://localhost.evil.test', false],
  ['https://evil.test', false],
  ['null', false],
])('whether a page of %s may read the mails: %s', async (origin, may) => {
  const { headers } = await createServer().request('/mails', { headers: { origin } });
  expect(headers.get('access-control-allow-origin')).toBe(may ? origin : null);
});

test.each(odd.map((value) => [value]))(
  'no live event ends a match, though it carries %j',
  (value) => {
    const body = bodyWith(value);
    const clock = new QuickClock();
    const tell = vi.fn<(player: object, event: string, payload: Json) => void>();
    const hasHeard = (event: string) => tell.mock.calls.some(([, told]) => told === event);
    const arena = new Arena({ clock, tell });
    const guest = { key: 'guest', userId: null, displayName: 'Guest', locale: 'en' } as const;
    const terms = { mode: 'SPEED_QUIZ', matchType: 'bot', jlptLevel: 'N5' };
    arena.receive(guest, 'versus:create', terms);
    arena.receive(guest, 'versus:ready', {});
    clock.runUntil(() => hasHeard('versus:start'));
    arena.receive(guest, 'versus:answer', { ...body, questionIndex: 0 });
    expect(hasHeard('versus:answer:result')).toBe(true);
    for (const event of versusClientEvents) {
      if (event !== 'versus:forfeit') arena.receive(guest, event, body);
    }
    clock.runUntil(() => hasHeard('versus:end'));
    const codes = tell.mock.calls.map(([, , { code }]) => code);
    expect(codes).not.toContain('INTERNAL');
  },
);
