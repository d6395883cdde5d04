import { expect, test, vi } from 'vitest';

import { versusClientEvents } from '../src/features/play/live/client-events';
import { createServer } from './app';
import { subjects } from './course/assessments';
import { places } from './course/outline';
import { passages } from './course/passages';
import { allClasses } from './features/juku/classroom';
import { beginFirstClass } from './features/juku/first-class';
import { translationPractice } from './features/translate/translation';
import { teacher } from './shared/learners';
import type { Json } from './shared/reply';
import { issueToken } from './shared/tokens';
import type { Learner, World } from './shared/world';
import { Arena } from './versus/arena';
import { QuickClock } from './versus/quick-clock';
import { Worlds } from './worlds';

const odd: readonly unknown[] = [
  {}, // finds out what else the server looks for
  null,
  true,
  -1,
  1e300,
  '',
  '__proto__',
  '\ud800',
  [null],
  [[{ toString: 1 }]],
  { toString: 1, valueOf: 1, length: -1 },
];

/** Whatever the server has looked for in what it was sent. */
const names = vi.hoisted(() => new Set<string>());

vi.mock('./shared/reply', async (load) => {
  const reply = await load<typeof import('./shared/reply')>();
  const watched = <T extends object>(value: T): T =>
    new Proxy(value, {
      get(target, name) {
        if (typeof name === 'string' && !Array.isArray(target)) names.add(name);
        const found: unknown = Reflect.get(target, name);
        return typeof found === 'object' && found ? watched(found) : found;
      },
    });
  const readJson = (text: string) => watched(reply.readJson(text));
  const bodyOf = async (context: Parameters<typeof reply.bodyOf>[0]) =>
    watched(await reply.bodyOf(context));
  return { ...reply, readJson, bodyOf };
});

const bodyWith = (value: unknown): Json =>
  Object.fromEntries([...names].map((name) => [name, value]));

/** In all places, and then in those below, in lists and in objects by turns. */
const bodies: readonly (() => Json)[] = [
  ...odd.map((value) => () => bodyWith(value)),
  ...odd.map((value, index) => () => {
    const below = bodyWith(value);
    return bodyWith(index % 2 === 0 ? below : [below]);
  }),
];

const queries =
  'count days deck lang level levels limit mode page pageSize q scope scopes script since status token ' +
  'types unread';

/** The same in an address. */
function queryWith(value: unknown): string {
  const text = typeof value === 'string' ? value : JSON.stringify(value);
  return `?${new URLSearchParams(queries.split(' ').map((name) => [name, text]))}`;
}

/** There are such things: else nobody would look at what comes with a request. */
async function existingPlaces(world: World): Promise<(path: string) => string> {
  await beginFirstClass(world);
  const [classroom] = allClasses(world);
  const ids: readonly (readonly [string, unknown])[] = [
    [':classId', classroom?.id],
    [':taskId', classroom?.tasks[0]?.id],
    ['assessments/:id', `assessments/${subjects[0]?.assessment.id}`],
    ['lessons/:id', `lessons/${places[0]?.lesson.id}`],
    ['reading/passages/:id', `reading/passages/${passages[0]?.id}`],
    ['translate/passages/:id', `translate/passages/${translationPractice.texts[0]?.id}`],
    [':step', 0],
  ];
  return (path) => ids.reduce((place, [name, id]) => place.replace(name, String(id)), path);
}

test('no request makes the server fail, whatever it carries', async () => {
  const worlds = new Worlds();
  const server = createServer(worlds);
  let count = 0;
  const signIn = async () => {
    const name = `${++count}`;
    const { world } = worlds.named(name);
    const existing = await existingPlaces(world);
    const learner = world.learnerByEmail(teacher.email) as Learner;
    const authorization = `Bearer ${issueToken(world, learner)}`;
    return { headers: { 'x-world': name, authorization }, existing };
  };
  let { headers, existing } = await signIn();
  const failed = new Set<string>();
  for (const { method, path } of server.routes) {
    if (method === 'ALL' || path.startsWith('/test')) continue;
    const ask = async (place: string, body?: string) => {
      const sent = { method, headers, ...(body && { body }) };
      const { status } = await server.request(place.replaceAll(/:\w+/g, '__proto__'), sent);
      if (status >= 500) failed.add(`${method} ${path}`);
    };
    await ask(path);
    if (method === 'GET') for (const value of odd) await ask(existing(path) + queryWith(value));
    else for (const body of bodies) await ask(existing(path), JSON.stringify(body()));
    // Some requests end the session, or the account.
    const { status } = await server.request('/auth/me', { headers });
    if (status === 401) ({ headers, existing } = await signIn());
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
